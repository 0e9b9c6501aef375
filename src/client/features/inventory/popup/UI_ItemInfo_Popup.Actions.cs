/*
 * Handles the clicks of the item popup. Most handlers pass the shown inventory item to their
 * subscribers through Raise, often after a check of the awakening state; locking, tooltips and the
 * pet synergy are dealt with here. Closing has two routes: CloseSelf closes the popup itself,
 * while CloseProcess tells the host through OnRequestClosing and then the delegate. While a
 * carving result awaits its answer, OnClickClose asks the player first.
 */
using Engine;
using ItemEvent = XAction<UI_ItemInfo_Popup, InvenItemClient>;

// What the buttons do. Most only tell the host.
public sealed partial class UI_ItemInfo_Popup
{
    private UI_ItemPolishingTooltip? m_PolishingTooltipInstance;
    private UI_SoulStoneTooltip? m_soulstoneTooltip_instance;

    public UI_ItemPolishingTooltip m_PolishTooltipTemplate;
    public UI_SoulStoneTooltip m_soulstoneTooltip_template;
    public SceneObject m_ButtonSoulStoneTooltip, m_soulstoneTooltip_container;

    public delegate void OnClickCloseDelegate();

    /// <summary>
    /// Holds one callback that a later assignment replaces, and it runs after the OnRequestClosing
    /// subscribers.
    /// </summary>
    public OnClickCloseDelegate? m_clickCloseDelegate { get; set; }

    public XAction<UI_ItemInfo_Popup> OnRequestClosing { get; } = new();
    /// <summary>
    /// Carries a reward instead of an inventory item, so it does not go through Raise.
    /// </summary>
    public XAction<UI_ItemInfo_Popup, RewardItem?> OnReceive { get; } = new();
    public ItemEvent OnLevelup { get; } = new();
    public ItemEvent OnUpgrade { get; } = new();
    public ItemEvent OnCompound { get; } = new();
    public ItemEvent OnTranscend { get; } = new();
    public ItemEvent OnEnchant { get; } = new();
    public ItemEvent OnSuccession { get; } = new();
    public ItemEvent OnSoulStoneEquip { get; } = new();
    public ItemEvent OnSoulStoneLevelUp { get; } = new();
    public ItemEvent OnSoulStoneUpgrade { get; } = new();
    public ItemEvent OnSoulStoneCraft { get; } = new();
    public ItemEvent OnDecomposition { get; } = new();
    public ItemEvent OnPolishing { get; } = new();
    public ItemEvent OnOptionTransfer { get; } = new();
    public ItemEvent OnAttribute { get; } = new();
    public ItemEvent OnOptionChange { get; } = new();
    public ItemEvent OnEthosWeaponEquip { get; } = new();
    public ItemEvent OnSoulItemEnchant { get; } = new();
    public ItemEvent OnWingLevelup { get; } = new();
    public ItemEvent OnSell { get; } = new();
    public ItemEvent OnEquip { get; } = new();
    public ItemEvent OnUse { get; } = new();
    public ItemEvent OnCombine { get; } = new();
    public ItemEvent OnSeal { get; } = new();
    public ItemEvent OnSelect { get; } = new();
    public ItemEvent OnRelease { get; } = new();
    public ItemEvent OnMarketSaleRegister { get; } = new();

    public void OnClickItemLevelUp() => Raise(OnLevelup, when: MayAct());
    public void OnClickItemUpgrade() => Raise(OnUpgrade, when: MayAct());
    public void OnClickItemCompound() => Raise(OnCompound, when: MayAct());
    public void OnClickItemTranscend() => Raise(OnTranscend, when: MayAct());
    public void OnClickEnchant() => Raise(OnEnchant, when: MayAct());
    public void OnClickSuccession() => Raise(OnSuccession, when: MayAct());
    public void OnClickSoulStoneEquip() => Raise(OnSoulStoneEquip, when: MayAct());
    public void OnClickSoulStoneLevelUp() => Raise(OnSoulStoneLevelUp, when: MayAct());
    public void OnClickSoulStoneUpgrade() => Raise(OnSoulStoneUpgrade, when: MayAct());
    public void OnClickSoulStoneCraft() => Raise(OnSoulStoneCraft, when: MayAct());
    public void OnClickItemDecomposition() => Raise(OnDecomposition, when: MayAct());
    public void OnClickItemPolish() => Raise(OnPolishing, when: MayAct());
    /// <summary>
    /// A handler that passes no condition reaches its subscribers whenever an inventory item is
    /// shown.
    /// </summary>
    public void OnClickOptionTransfer() => Raise(OnOptionTransfer);
    public void OnClickAttribute() => Raise(OnAttribute);
    public void OnClickOptionChange() => Raise(OnOptionChange, when: MayAct());
    public void OnClickEthosWeaponEquip() => Raise(OnEthosWeaponEquip);
    public void OnClickSoulItemEnchant() => Raise(OnSoulItemEnchant, when: MayAct());
    public void OnClickWingLevelUp() => Raise(OnWingLevelup);
    public void OnClickSell() => Raise(OnSell, when: MayAct());
    public void OnClickEquip() => Raise(OnEquip, when: MayDress());
    public void OnClickUse() => Raise(OnUse);
    public void OnClickCombine() => Raise(OnCombine, when: MayAct());
    public void OnClickSeal() => Raise(OnSeal, when: MayAct());
    public void OnClickSelect() => Raise(OnSelect);
    public void OnClickRelease() => Raise(OnRelease, when: MayDress());
    public void OnClickMarketSaleRegister() => Raise(OnMarketSaleRegister);

    public void OnClickReceive()
    {
        // UpdateReceiveInfo stores the reward in m_item. If something else is shown, the cast
        // gives null and subscribers get that.
        if (MayAct())
            OnReceive.DoEach(this, m_item as RewardItem);
    }

    public void OnClickLock()
    {
        if (!MayAct() || invenItemClient is not { } item)
            return;

        // Asks for the opposite of what the toggle shows. OnItemInventoryInfoChanged switches the
        // toggle when the item in the store has changed.
        PacketFlow_Item.CS_ItemLock(item, !m_lock.IsOn);
        if (m_MarketSaleRegisterButton.Owner.Active)
            m_MarketSaleRegisterButton.Interactable = !m_lock.IsOn && !IsInUse(item);
    }

    public void OnClickPolishOption(int buttonIndex)
    {
        // A true answer from AskToOpen ends the click, so the tooltip opens on false alone.
        if (invenItemClient is { } item && !PolishSocket.AskToOpen(item, buttonIndex))
            ShowTooltip(ref m_PolishingTooltipInstance, m_PolishTooltipTemplate).UpdateView(item);
    }

    public void OnClickSoulStoneView() => ShowTooltip(ref m_soulstoneTooltip_instance, m_soulstoneTooltip_template).UpdateView(invenItemClient);

    public void OnClickOverLevelBook() => UIManager.instance.PageController.Open<UIPage_ItemOverLevelBook>();

    public void OnClickPetEquipSynergyInfo()
    {
        // Without a synergy entry for this item no popup is created.
        if (invenItemClient is { } item && PetDataTable.instance.GetPetEquipSynergyDataByEquipItemIndex(item.itemData.Index) is { } synergy)
            UIManager.instance.New<UI_PetSynergy_Popup>().UpdateView(synergy);
    }

    public void OnClickClose()
    {
        // This object is active while a carved result is undecided. Otherwise the popup closes at
        // once.
        if (!m_SoulStoneCraft_Ask.Active)
        {
            CloseProcess();
            return;
        }

        // Cancelling the box leaves the popup and the question open. OK counts as keeping the
        // carved result.
        UI_BMessageBox.ShowOkCancel(TextEnum.AccountInformation_15000134).OnOK = () =>
        {
            CloseProcess();
            // Runs after the host has been told, and still reads invenItemClient, so a closing
            // listener must not clear the item.
            OnClickSoulStoneApply();
        };
    }

    /// <summary>
    /// Takes the same path as the close button, so the back button cannot skip the carving
    /// question.
    /// </summary>
    public override bool OnDownBackButton()
    {
        OnClickClose();
        return true;
    }

    /// <summary>An embedded popup has no frame of its own to close, so its host is asked.</summary>
    public override void Close()
    {
        if (Owner.Get<UIFrame>().Exists())
            CloseSelf();
        else
            CloseProcess();
    }

    /// <summary>
    /// Goes round the override above. An OnRequestClosing listener that called Close on an embedded
    /// popup would raise the same request again without end.
    /// </summary>
    public void CloseSelf() => base.Close();

    /// <summary>
    /// Guards actions that change an item. MayDress makes the same check with another message, for
    /// equipping and releasing.
    /// </summary>
    private static bool MayAct() => UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40);

    private static bool MayDress() => UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_38);

    /// <summary>
    /// The condition is an argument, so the caller's check has already run when the item is tested.
    /// With no inventory item nothing is raised.
    /// </summary>
    private void Raise(ItemEvent action, bool when = true)
    {
        if (when && invenItemClient is { } item)
            action.DoEach(this, item);
    }

    private void CloseProcess()
    {
        OnRequestClosing.DoEach(this);
        m_clickCloseDelegate?.Invoke();
    }

    /// <summary>
    /// Makes the copy at first use and keeps it in the caller's field through the ref. Testing
    /// Exists instead of null also replaces a copy that has since been destroyed. Both tooltips
    /// share one container, so they are hidden first.
    /// </summary>
    private T ShowTooltip<T>(ref T? tooltip, T template) where T : BComponent
    {
        HideTooltips();
        if (!tooltip.Exists())
            tooltip = template.ShowCopy(m_soulstoneTooltip_container);
        // Needed for a reused copy, which HideTooltips has just switched off.
        tooltip.SetActiveObject(true);
        return tooltip;
    }

    private void HideTooltips()
    {
        if (m_PolishingTooltipInstance.Exists())
            m_PolishingTooltipInstance.SetActiveObject(false);
        if (m_soulstoneTooltip_instance.Exists())
            m_soulstoneTooltip_instance.SetActiveObject(false);
    }

    /// <summary>
    /// The item's stats are redrawn in any case, the buttons if a character is selected, and the
    /// tooltip if a copy was ever made, even a hidden one.
    /// </summary>
    private void packetFlow_PolishOptionOpen(byte atIndex)
    {
        if (invenItemClient is not { } item)
            return;

        if (Selected is not null)
            UpdateView_Button(item);
        UpdateTotalStatArea(item);
        if (m_PolishingTooltipInstance.Exists())
            m_PolishingTooltipInstance.UpdateView(item);
    }
}
