/*
 * Shows one moonstone with its options, completion, expiry and the buttons that are allowed for it
 * now. UpdateView sets the moonstone and draws everything; the click methods then pass it to the
 * host through the On events, so a moonstone must be set before they are used. Answers to a lock
 * or a reset come as events from the store and the manager, and are taken only if they concern the
 * moonstone on the card. Sealing, too, is started here, and OnSealComplete handles its end. The
 * other parts of the class add the totals and the result card.
 */
using System.Collections;
using Engine;

/// <summary>Everything about one moonstone. Its host carries out what the buttons ask for; only the lock and the reset it does itself.</summary>
[PlainTemplate(false)]
public sealed partial class UI_MoonstonePopupDetail : UIPopup
{
    /// <summary>
    /// The comparison moonstone only serves to find the slot in which the totals are compared.
    /// </summary>
    private InvenItemClient? m_MoonstoneInvenItemClient, m_ComparisonMoonstone;
    private Routine? m_ExpireTimeUpdateRoutine;

    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_NameText, m_MoonstoneSlotInfoText, m_MoonstoneEnchantLevelText, m_DescriptionText, m_ExpirationRemainTimeText;
    public UI_Gauge m_MoonstoneCompletionGauge;
    public SceneObject m_ExpirationInfoRootObject, m_SellButton, m_EquipButton, m_UnequipButton;
    public SceneObject m_DevelopmentCompletionButton, m_DevelopmentUpgradeButton, m_DevelopmentBonusEnchantButton, m_DevelopmentResetBonusEnchantButton;
    public Toggle m_LockToggle;

    /// <summary>One for each place of an option.</summary>
    public StatusRow[] m_StatusRows = [];

    public XAction<UI_MoonstonePopupDetail> OnClose { get; } = new();
    public XAction<UI_MoonstonePopupDetail, InvenItemClient> OnSell { get; } = new();
    public XAction<UI_MoonstonePopupDetail, InvenItemClient> OnEquip { get; } = new();
    public XAction<UI_MoonstonePopupDetail, InvenItemClient> OnUnequip { get; } = new();
    public XAction<UI_MoonstonePopupDetail, InvenItemClient> OnItemLockChanged { get; } = new();
    public XAction<UI_MoonstonePopupDetail, InvenItemClient> OnDevelopCompletion { get; } = new();
    public XAction<UI_MoonstonePopupDetail, InvenItemClient> OnDevelopUpgrade { get; } = new();
    public XAction<UI_MoonstonePopupDetail, InvenItemClient> OnDevelopBonusEnchant { get; } = new();
    public XAction<UI_MoonstonePopupDetail, InvenItemClient> OnDevelopDidResetBonusEnchant { get; } = new();

    public InvenItemClient? Moonstone => m_MoonstoneInvenItemClient;

    /// <summary>Counts from the next <see cref="UpdateView(ItemClient?, InvenItemClient?)"/>.</summary>
    public bool IsFunctionalButtonsHidden { get; set; }

    private static MoonstoneManager Manager => MoonstoneManager.instance;

    public override void OnAwake()
    {
        var store = UserDataStorage.ItemInventoryInfo.Value;
        // Adding and removing are given as a pair, so the listener is taken off the store when the
        // popup's life ends.
        WhileAlive.Add(() => store.Recv_SC_ItemLock += OnItemLocked, () => store.Recv_SC_ItemLock -= OnItemLocked);
        WhileAlive.Add(Manager.OnMoonstoneDevelopResetBonusEnchant, OnResetBonusEnchant);
    }

    public override bool OnDownBackButton()
    {
        // Going back takes the same way as the close button, so the host hears of it. True reports
        // the press as handled.
        OnClickClose();
        return true;
    }

    /// <summary>
    /// Forgets an earlier comparison moonstone, since null takes its place.
    /// </summary>
    public void UpdateView(ItemClient? itemClient) => UpdateView(itemClient, null);

    /// <param name="comparisonMoonstone">In a slot where this one would go too.</param>
    public void UpdateView(ItemClient? itemClient, InvenItemClient? comparisonMoonstone)
    {
        (m_MoonstoneInvenItemClient, m_ComparisonMoonstone) = (itemClient?.invenItemClient, comparisonMoonstone);
        // With nothing to show, the fields are still cleared but the card keeps its last drawing.
        if (m_MoonstoneInvenItemClient is not { } moonstone)
            return;

        UpdateViewMoonstoneInfo(moonstone);
        UpdateViewTotalScoreInfo(moonstone);
        UpdateViewBasicButtons(moonstone);
        UpdateViewDevelopmentButtons(moonstone);
    }

    /// <summary>
    /// Redraws only the totals, because nothing else on the card depends on the comparison.
    /// </summary>
    public void UpdateComparisonMoonstone(InvenItemClient? comparisonMoonstone)
    {
        m_ComparisonMoonstone = comparisonMoonstone;
        if (m_MoonstoneInvenItemClient is { } moonstone)
            UpdateViewTotalScoreInfo(moonstone);
    }

    public void OnClickClose() => OnClose.DoEach(this);

    public void OnClickSell() => OnSell.DoEach(this, m_MoonstoneInvenItemClient!);

    public void OnClickEquip() => OnEquip.DoEach(this, m_MoonstoneInvenItemClient!);

    public void OnClickUnequip() => OnUnequip.DoEach(this, m_MoonstoneInvenItemClient!);

    public void OnClickCompletion() => OnDevelopCompletion.DoEach(this, m_MoonstoneInvenItemClient!);

    public void OnClickUpgrade() => OnDevelopUpgrade.DoEach(this, m_MoonstoneInvenItemClient!);

    public void OnClickBonusEnchant() => OnDevelopBonusEnchant.DoEach(this, m_MoonstoneInvenItemClient!);

    public void OnClickSeal()
    {
        // Only a moonstone that is neither locked nor in a slot, and that the store allows to be
        // sealed, goes on to the seal popup. Otherwise the press does nothing.
        if (m_MoonstoneInvenItemClient is { isLock: false } moonstone && !Manager.IsEquippedMoonstone(moonstone) && UserDataStorage.ItemInventoryInfo.Value.CanSeal(moonstone.index))
            UI_ItemSeal_Popup.TrySealItem(moonstone);
    }

    /// <summary>The market may take it now, and no slot.</summary>
    public void OnSealComplete()
    {
        // The manager is told before the card may close. With some of the stack left, the card
        // stays open.
        Manager.ReportMoonstoneSealed(m_MoonstoneInvenItemClient!);
        if (m_MoonstoneInvenItemClient!.stack_count < 1)
            OnClickClose();
    }

    /// <summary>The toggle follows when the server has answered.</summary>
    public void OnClickLock()
    {
        // The request asks for the opposite of what the toggle shows: with both off, it asks for a
        // lock. If toggle and moonstone disagree, nothing is sent.
        if (m_LockToggle.IsOn == m_MoonstoneInvenItemClient!.isLock)
            PacketFlow_Item.CS_ItemLock(m_MoonstoneInvenItemClient, !m_LockToggle.IsOn);
    }

    public void OnClickResetBonusEnchant()
    {
        // The moonstone is taken at the press, so the answer to the question applies to it even if
        // the card shows another by then.
        var (price, moonstone, account) = (MoonstoneManager.ResetBonusEnchantCost, m_MoonstoneInvenItemClient, UserDataStorage.AccountInfo.Value);
        var cash = account.GetCurrency(CurrencyType.CharacterCash, 0);
        // The price is split when the character's own cash is too little but the whole balance is
        // enough. At a price of 100 with 30 of the character's and 150 in all, the box shows 70 of
        // the user's cash and 30 of the character's. If even the whole is too little, the full
        // price is shown and OK leads to the shop.
        var isShared = cash < price && price <= account.GetCurrency(E_PRICE_TYPE.CASH);
        var (title, question) = (TextEnum.UI_MOONSTONE_MSG_62.Text(), TextEnum.UI_MOONSTONE_MSG_61.Text());
        var box = isShared
            ? UI_BMessageBox.ShowButtonPrice(title, question, CurrencyType.UserCash, price - (int)cash, CurrencyType.CharacterCash, (int)cash, title)
            : UI_BMessageBox.ShowButtonPrice(title, question, CurrencyType.CharacterCash, price, CurrencyType.None, 0, title);
        box.OnOK = () =>
        {
            // The balance is read again on OK, because it may have changed while the question was
            // open.
            if (account.GetCurrency(E_PRICE_TYPE.CASH) < price)
                ShopManager.instance.ShowBuyDiamond();
            else
                Manager.RequestDevelopResetBonusEnchant(moonstone);
        };
    }

    private void UpdateViewMoonstoneInfo(InvenItemClient moonstone)
    {
        m_ItemSlotHolder.UpdateView(moonstone);
        ItemLooks.SetText(m_NameText, moonstone.item_name, moonstone.grade_color);
        m_DescriptionText.Text = moonstone.itemData.ItemDesc;
        // The text appears only while level is below enchant_level: 2 and 5 show a text with 5,
        // but 5 and 5 show nothing.
        m_MoonstoneEnchantLevelText.Text = moonstone.level < moonstone.enchant_level ? TextEnum.UI_MOONSTONE_MSG_13.Text(moonstone.enchant_level) : "";
        m_MoonstoneSlotInfoText.Text = MoonstoneManager.GetRegionText(moonstone);

        var most = MoonstoneManager.GetMaxCompletionOf(moonstone);
        // A maximum of 0 means there is no completion to show, so the gauge is hidden.
        m_MoonstoneCompletionGauge.SetActiveObject(most > 0);
        m_MoonstoneCompletionGauge.Initialize(moonstone.exp, most);

        // The row's position in the array is also the position of the option that is asked for.
        // Positions without an option come back as null, and Draw hides their rows.
        foreach (var (position, row) in m_StatusRows.Index())
            row.Draw(MoonstoneManager.GetMoonstoneStatExcludingBonusEnchant(moonstone, position), MoonstoneManager.GetMoonstoneBonusEnchantStat(moonstone, position));
        UpdateViewExpirationInfo(moonstone);
    }

    private void UpdateViewBasicButtons(InvenItemClient moonstone)
    {
        // At most one of equip and unequip is shown, and neither while the moonstone contents are
        // locked. Selling does not depend on that lock, but needs a moonstone that is in no slot,
        // not locked and worth a price.
        var (isEquipped, isLocked) = (Manager.IsEquippedMoonstone(moonstone), MoonstoneManager.IsMoonstoneContentsLocked);
        m_EquipButton.Active = !IsFunctionalButtonsHidden && !isLocked && !isEquipped;
        m_UnequipButton.Active = !IsFunctionalButtonsHidden && !isLocked && isEquipped;
        m_SellButton.Active = !IsFunctionalButtonsHidden && !isEquipped && !moonstone.isLock && moonstone.itemData.price > 0;
        m_LockToggle.Owner.Active = !IsFunctionalButtonsHidden;
        // The toggle is only brought in line with the moonstone here; notify: false keeps this
        // from counting as a change by the player.
        m_LockToggle.Switch(moonstone.isLock, notify: false);
    }

    private void UpdateViewDevelopmentButtons(InvenItemClient moonstone)
    {
        // The conditions shared by all four ways to develop. A moonstone that expires gets none of
        // them, and each button then adds its own test.
        var mayDevelop = !IsFunctionalButtonsHidden && !MoonstoneManager.IsMoonstoneContentsLocked && !MoonstoneManager.IsExpirableMoonstone(moonstone);
        m_DevelopmentCompletionButton.Active = mayDevelop && MoonstoneManager.IsCompletionDevelopable(moonstone);
        m_DevelopmentUpgradeButton.Active = mayDevelop && MoonstoneManager.IsUpgradable(moonstone);
        m_DevelopmentBonusEnchantButton.Active = mayDevelop && MoonstoneManager.IsBonusEnchantable(moonstone);
        m_DevelopmentResetBonusEnchantButton.Active = mayDevelop && MoonstoneManager.HasAnyBonusEnchant(moonstone);
    }

    private void UpdateViewExpirationInfo(InvenItemClient moonstone)
    {
        // The old countdown is stopped first. Otherwise two would write to the same label in turn,
        // each with its own end.
        StopRoutine(m_ExpireTimeUpdateRoutine);
        m_ExpirationInfoRootObject.Active = MoonstoneManager.IsExpirableMoonstone(moonstone);
        if (m_ExpirationInfoRootObject.Active)
            m_ExpireTimeUpdateRoutine = StartRoutine(CountDown(UtilCode.EpochToDateTime(moonstone.nEpochTimeExpire)));
    }

    private IEnumerator CountDown(DateTime end)
    {
        while (true)
        {
            var left = UtilCode.GetItemExpireRemainTimeText(end);
            m_ExpirationRemainTimeText.Text = $"<color=#FFFFFF>{TextEnum.UI_ITEM_EXPIRE_TERM.Text()}</color> {left}";
            // An empty remaining time means the end is reached. The label is written before the
            // check, so it keeps the heading without a time.
            if (left.Length == 0)
                yield break;
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>A card that was closed keeps its moonstone until it shows another.</summary>
    private bool Shows(InvenItemClient moonstone) => Owner.Active && moonstone.serial == m_MoonstoneInvenItemClient?.serial;

    private void OnItemLocked(InvenItemClient item, bool hasChanged, bool isUsed, bool isSold)
    {
        if (!Shows(item))
            return;

        // The same object has only changed its lock, so the buttons are enough. Another object
        // with the same serial replaces the one on the card, and everything is drawn from it.
        if (item == m_MoonstoneInvenItemClient)
            UpdateViewBasicButtons(item);
        else
            UpdateView(item);
        OnItemLockChanged.DoEach(this, item);
    }

    /// <summary>
    /// The card is drawn anew before the host is told, so the host finds it up to date.
    /// </summary>
    private void OnResetBonusEnchant(InvenItemClient moonstone)
    {
        if (!Shows(moonstone))
            return;

        UpdateView(moonstone);
        OnDevelopDidResetBonusEnchant.DoEach(this, moonstone);
    }

    /// <summary>An option, with what enchanting adds to it in front.</summary>
    [Record]
    public sealed class StatusRow
    {
        public SceneObject m_RowObject;
        public Label m_NameText, m_ValueText;

        public void Draw(StatusObjectData? stat, StatusObjectData? bonus)
        {
            // A row without an option is hidden and its old texts are left alone. With one, the
            // bonus is put in front of the value: a bonus of 5 on a value of 20 reads (+5) 20, if
            // both display as plain numbers.
            m_RowObject.Active = stat is not null;
            if (stat is not null)
                (m_NameText.Text, m_ValueText.Text) = (stat.Name, (bonus is null ? "" : $"<color=#28C31EFF>(+{bonus.GetDisplayString()})</color> ") + stat.GetDisplayString());
        }
    }
}
