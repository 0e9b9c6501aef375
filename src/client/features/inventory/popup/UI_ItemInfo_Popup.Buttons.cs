/*
 * Decides which buttons the item popup shows and which can be pressed. UpdateView_Button does this
 * for an ordinary item and hands over to UpdateViewButtonPet on the pet page. SetSelectButton and
 * UpdateReceiveInfo put the popup into a special mode, recognised later by their buttons being
 * active, while UpdateViewMarketSale shows the sale button in place of the usual rows. A change in
 * the inventory comes in through OnItemInventoryInfoChanged, which brings lock, count, stats and
 * buttons up to date.
 */
using Engine;
using static E_ITEM_TYPE;

// Which buttons an item has.
public sealed partial class UI_ItemInfo_Popup
{
    /// <summary>
    /// Pet equipment of this grade gets no sell button, and OverLevelGoals looks at items of
    /// exactly this grade.
    /// </summary>
    private const int TopGrade = 6;

    public SceneObject m_allButtons, m_bottomButtons;

    /// <summary>By <see cref="ItemGrowTypes"/>.</summary>
    public SceneObject[] m_ButtonItemGrow = [];
    public SceneObject m_ButtonSell, m_ButtonEquip, m_ButtonReceive, m_ButtonUse, m_ButtonCraft;
    public SceneObject m_ButtonCombine, m_ButtonCombine_Disable, m_ButtonSelect, m_ButtonRelease;
    public Label m_buttonEquipText, m_SoulItemEnchantBtnText;
    public Button m_ButtonEthosWeaponEquip, m_ButtonOverLevelBook;
    public Image m_ImageOverLevelBookAttentionIndicator;
    public Button m_MarketSaleRegisterButton;

    public void UpdateView_Button(InvenItemClient item)
    {
        // An active select, release or receive button means a special mode is on. Without this
        // exit the next inventory change would bring the ordinary buttons back.
        if (m_ButtonSelect.Active || m_ButtonRelease.Active || m_ButtonReceive.Active || item.IsInfoViewItem)
            return;

        if (IsPetPage)
        {
            UpdateViewButtonPet(item);
            return;
        }

        var data = item.itemData;
        // With no character selected nothing counts as worn.
        var isWorn = Selected?.Equipments is { } worn && (worn.Items.IsEquipped(item) || worn.Costumes.IsEquipped(item) || worn.SoulItem.IsEquipped(item));
        SetEquipButton(isWorn, SuitsClass(data));
        m_SoulItemEnchantBtnText.Text = Texts.GetText(TextEnum.AccountInformation_5212);
        // A grow button needs a model that exists, is unlocked and accepts this item. Pets get
        // none here.
        ShowGrowButtons(type => data.Type != PET && UserDataStorage.GetItemGrowInfo(type) is { isLock_Content: false } model && model.IsVisible_In_Inventory(item));
        // With 10 pieces needed, a stack of 7 shows the disabled button and a stack of 10 the live
        // one. A locked, worn or foreign item shows neither.
        ShowCombineButton(data.Type == PARTICLE && !isWorn && !item.isLock && IsOwned(item), item.stack_count >= data.UseParticleNum);
        m_ButtonSell.Active = !SceneManager.instance.IsLobbyScene() && CanSell(item, isWorn);
        m_ButtonEquip.Active = data.Type is COSTUME or SOUL_ITEM_EQUIP || (data.Type == EQUIP && !item.IsEquippedMainEthosWeapon);
        m_ButtonUse.Active = data.IsOpenable();
        m_ButtonCraft.Active = IsActivatedDesign(data);
        m_ButtonEthosWeaponEquip.Owner.Active = data.Type == EQUIP && IsEthosWeapon(item);
    }

    public void UpdateViewButtonPet(InvenItemClient item)
    {
        // This method can be called directly, so it checks the page itself.
        if (!IsPetPage)
            return;

        var data = item.itemData;
        // An item the player does not own becomes NONE, which fails each type test below and so
        // leaves every button hidden.
        var type = IsOwned(item) ? data.Type : NONE;
        var isWorn = type == PET_EQUIP && PetManager.instance.IsEquippedItem(item);
        // Must come before the assignments below. It also clears the craft and ethos buttons,
        // which this method does not set.
        HideSingleButtons();
        SetEquipButton(isWorn, suitsClass: true);
        m_ButtonEquip.Active = type == PET_EQUIP;
        m_ButtonUse.Active = type == PET_USE || (type != NONE && data.SubType is E_ITEM_SUB_TYPE.USE_PET_EXPUP or E_ITEM_SUB_TYPE.PET_UPGRADE_STONE);
        // Reads the use button, so it must follow the line that sets it. Unworn pet equipment
        // sells at grade 5 but not at grade 6.
        m_ButtonSell.Active = data.price > 0 && (m_ButtonUse.Active || type is PET_MATERIAL or PET_PARTICLE || (type == PET_EQUIP && !isWorn && item.grade < TopGrade));
        // A locked stack shows the disabled button here, whereas an ordinary locked particle shows
        // none.
        ShowCombineButton(type == PET_PARTICLE, !item.isLock && item.stack_count >= data.UseParticleNum);
        // The ordinary level-up and upgrade buttons stand in for the pet equipment models, so the
        // types are mapped by hand and the rest stay hidden.
        ShowGrowButtons(growType => type == PET_EQUIP && growType switch
        {
            ItemGrowTypes.ItemLevelup => UserDataStorage.GetItemGrowInfo(ItemGrowTypes.PetEquipLevelup) is ItemGrowInfo_PetEquipLevelup model && model.CanLevelUp(item),
            ItemGrowTypes.ItemUpgrade => UserDataStorage.GetItemGrowInfo(ItemGrowTypes.PetEquipUpgrade) is ItemGrowInfo_PetEquipUpgrade model && model.CanUpgradeItem(item),
            _ => false,
        });
    }

    public void SetSelectButton(bool isSelect)
    {
        // Exactly one of the two buttons is left showing. The bottom row is switched on even if
        // HasActions is false.
        HideSingleButtons();
        (m_bottomButtons.Active, m_ButtonSelect.Active, m_ButtonRelease.Active) = (true, isSelect, !isSelect);
    }

    public void UpdateReceiveInfo(RewardItem? reward)
    {
        if (reward is null)
            return;

        // Kept so that OnClickReceive can hand the reward to its subscribers.
        m_item = reward;
        HideSingleButtons();
        m_bottomButtons.Active = m_ButtonReceive.Active = true;
        m_ButtonUse.Active = OnUse.IsUseThis();
    }

    public void UpdateViewMarketSale(ItemClient itemClient)
    {
        UpdateView(itemClient, false, false, false);
        // Has to follow UpdateView, so that the usual rows end up hidden.
        ShowButtonRows(false);
        m_MarketSaleRegisterButton.Owner.Active = true;
        // A locked or used item still shows the button, but it cannot be pressed.
        m_MarketSaleRegisterButton.Interactable = invenItemClient is { isLock: false } item && !IsInUse(item);
    }

    public void UpdateView_OverLevelBookButton()
    {
        var goals = OverLevelGoals();
        m_ButtonOverLevelBook.Owner.Active = goals.Count > 0;
        m_ImageOverLevelBookAttentionIndicator.Owner.Active = goals.Exists(goal => goal.State == AchieveState.Done && SuitsClass(goal.ItemData));
    }

    /// <summary>
    /// A price of 0 rules out a sale. Materials and usable items need nothing more; anything else
    /// must also be unworn, unlocked and free of the ties that IsInUse tests.
    /// </summary>
    private static bool CanSell(InvenItemClient item, bool isWorn) => item.itemData.price != 0 && (item.itemData.Type is MATERIAL or USE
        || (!isWorn && !IsInUse(item) && item is { isLock: false, IsEquippedMainEthosWeapon: false, IsEthosEmptyEquipWeaponSlot: true }));

    /// <summary>
    /// True for an item that holds soul stones, a stone set into an item, a thing worn by the
    /// selected character, or a member of a preset.
    /// </summary>
    internal static bool IsInUse(InvenItemClient item) => item.EquippedSoulStoneCount > 0 || item.SoulStoneOwner is not null
        || (Selected?.Equipments is { } worn && (worn.Items.IsEquipped(item) || worn.Costumes.IsEquipped(item))) || PresetHandler.IsEquipedInPresets(item);

    /// <summary>
    /// Returns an empty list while the button rows are hidden, so ShowButtonRows must have run
    /// before the book button is updated.
    /// </summary>
    private List<AchieveData> OverLevelGoals()
    {
        if (invenItemClient is not { grade: TopGrade } item || Limits.IsContentLockOverLevelBook() || !IsOwned(item)
            || IndicatorManager.AchieveIndicatorInformation.IsContentLimited || !m_allButtons.Active)
            return [];

        return [.. AchieveManager.instance.AchieveListByType[(int)AchieveTurnType.Forever].Select(entry => entry.Data).Where(goal =>
            goal.record.ShowUIType == E_SHOW_UI_TYPE.EQUIP_ITEM_GROWLV && goal.ItemData.IsNotNull && goal.ItemData.Index == item.index)];
    }

    private void OnAchieveIndicatorChanged(IndicatorState state) => UpdateView_OverLevelBookButton();

    private void OnItemInventoryInfoChanged(InvenItemInformation store, ParameterType change)
    {
        if (invenItemClient is not { } item)
            return;

        // Compares before switching, so a change to some other item brings no message.
        if (m_lock.IsOn != item.isLock)
        {
            // Switched silently, so that following the store is not taken for a click by the
            // player.
            m_lock.Switch(item.isLock, notify: false);
            UI_BMessageLine.Show(Texts.GetText(item.isLock ? TextEnum.MESSAGE_UI_ItemInfo_Popup_01 : TextEnum.MSG_ETC_05));
        }
        // An item that cannot stack has no count to redraw.
        if (item.itemData.MaxStack > 1)
            m_uiHolder.UpdateView(item);
        UpdateTotalStat();
        UpdateView_Button(item);
    }

    private void ShowButtonRows(bool show) => m_allButtons.Active = m_bottomButtons.Active = show && HasActions;

    private void ShowGrowButtons(Func<ItemGrowTypes, bool> isShown)
    {
        // The array index is the grow type. The smaller length is used because the array may be
        // shorter than the enum, and unassigned entries are skipped.
        for (var i = 0; i < Math.Min(m_ButtonItemGrow.Length, (int)ItemGrowTypes.length); i++)
        {
            if (m_ButtonItemGrow[i].Exists())
                m_ButtonItemGrow[i].Active = isShown((ItemGrowTypes)i);
        }
    }

    private void ShowCombineButton(bool show, bool isEnough) => (m_ButtonCombine.Active, m_ButtonCombine_Disable.Active) = (show && isEnough, show && !isEnough);

    private void HideSingleButtons()
    {
        m_ButtonSell.Active = m_ButtonEquip.Active = m_ButtonReceive.Active = m_ButtonUse.Active = false;
        m_ButtonCombine.Active = m_ButtonCombine_Disable.Active = m_ButtonCraft.Active = m_ButtonEthosWeaponEquip.Owner.Active = false;
    }

    /// <summary>
    /// The wrong class outweighs being worn when the caption is chosen. It also dims text and image
    /// to alpha 128 of 255, about half, and blocks the button.
    /// </summary>
    private void SetEquipButton(bool isWorn, bool suitsClass)
    {
        var caption = !suitsClass ? TextEnum.AccountInformation_100366 : isWorn ? TextEnum.AccountInformation_100365 : TextEnum.AccountInformation_15000130;
        m_buttonEquipText.Text = Texts.GetText(caption);
        m_buttonEquipText.Color = m_ButtonEquip.Get<Image>()!.Color = Extension.FromBytes(255, 255, 255, (byte)(suitsClass ? 255 : 128));
        m_ButtonEquip.Get<Button>()!.Interactable = suitsClass;
    }
}
