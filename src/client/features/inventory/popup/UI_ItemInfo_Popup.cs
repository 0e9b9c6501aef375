/*
 * Shows one item or reward at a time and refreshes it while the popup is open. The UpdateView
 * overloads lead to two fills, one with four arguments for items and one for a RewardItem; both
 * start with Begin and, given something to show, finish by fitting the scroll area. The item fill
 * stores its flags so that Refill can repeat it when an event arrives. Its steps keep a fixed
 * order, since later ones read or narrow what earlier ones have set. WhenEnabled subscribes to the
 * events, and WhenDisabled removes the handlers not held by WhileShown.
 */
using Engine;
using static E_ITEM_TYPE;

/// <summary>Everything about one item. A screen embeds a copy, carries out what its buttons ask for, and hides it on <see cref="OnRequestClosing"/>.</summary>
public sealed partial class UI_ItemInfo_Popup : UIPopup
{
    /// <summary>
    /// Stays set while the popup is hidden, so that WhenEnabled can resume the item's countdown.
    /// </summary>
    private ItemClient? m_item;
    /// <summary>
    /// Goes to the status list beside the shown item. SetOriginalItem merely stores it, so it has
    /// to be called before UpdateView, and again for the next showing, because WhenDisabled drops
    /// it.
    /// </summary>
    private InvenItemClient? m_OriginalItem;
    /// <summary>
    /// This and the two flags below hold the arguments of the last item fill, which Refill passes
    /// back.
    /// </summary>
    private bool m_ShowFunctionButtons = true;
    private bool m_IsForPictorial, m_IsShowDescription;

    public UI_ItemSlotHolder m_uiHolder;
    public Label m_Name, m_Kind, m_uiItemLevel;
    public UI_Gauge m_uiGaugeExp;
    public Toggle m_lock;
    public SceneObject m_ItemInfo, m_SoulItemInfo, m_InfoEtc;
    public SceneObject[] m_EquipLine = [];
    public Label m_SoulItemInfoLabelText, m_SoulItemInfoValueText, m_InfoEtcText;
    public UI_ItemStatusList m_uiStatusList;
    public UI_ItemInfo_Popup_StatusScrollFitter m_StatusScrollFitter;
    public LocaleText m_UiOptionTransferExplainText;
    [Optional] public Button? m_ButtonClose_Entire;

    public bool IsPetPage { get; set; }

    /// <summary>False in a host that listens to none of the buttons.</summary>
    public bool HasActions { get; set; } = true;

    public InvenItemClient? invenItemClient => m_item?.invenItemClient;

    private static TextDataTable Texts => TextDataTable.instance;
    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    private static ContentLimitInformation Limits => UserDataStorage.ContentLimitInfo.Value;
    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();
    /// <summary>
    /// Gives 0 when no character is selected, so callers need no null check.
    /// </summary>
    private static int SelectedClass => Selected?.CharacterTableIndex ?? 0;

    public void SetOriginalItem(InvenItemClient? originalItem) => m_OriginalItem = originalItem;

    public void ActiveEntireCloseButton(bool active)
    {
        if (m_ButtonClose_Entire.Exists())
            m_ButtonClose_Entire.Enabled = active;
    }

    /// <summary>
    /// Without an invenItemClient only Begin takes effect. Otherwise the order counts:
    /// UpdateLockAndHint and UpdateDescription set controls that UpdateDetails reads, and the
    /// buttons are filled only when a character is selected.
    /// </summary>
    public void UpdateView(ItemClient? itemClient, bool showFunctionButtons, bool isForPictorial, bool isShowDescription)
    {
        (m_ShowFunctionButtons, m_IsForPictorial, m_IsShowDescription) = (showFunctionButtons, isForPictorial, isShowDescription);
        Begin(itemClient);
        if (invenItemClient is not { } item)
            return;

        // This writes to the item itself, so a level of 0 becomes 1 for whoever holds the same
        // object, and the texts below start from 1.
        item.level = Math.Max(item.level, 1);
        UpdateHeader(item);
        UpdateLevel(item);
        if (Selected is not null)
            UpdateView_Button(item);
        UpdateTotalStatArea(item);
        m_uiStatusList.UpdateView_Status(item, m_OriginalItem, isForPictorial);
        UpdateSkills(item);
        UpdateLockAndHint(item);
        UpdateDescription(item);
        UpdatePetSection(item);
        // Has to come before UpdateEnchant, which can only take the enchant area away again.
        ShowEquipmentSections(item.itemData.Type == EQUIP);
        UpdateEnchant(item);
        ShowButtonRows(showFunctionButtons);
        m_ButtonSoulStoneTooltip.Active = item.EquippedSoulStoneCount > 0;
        UpdateView_OverLevelBookButton();
        // Follows UpdateDescription because it moves that text to the short label when links show,
        // and checks m_InfoEtc before it lists box contents.
        UpdateDetails(item);
        // Comes last, since the sections switched on and off above change what has to fit.
        m_StatusScrollFitter.StartFitSize();
    }

    public void UpdateView(int itemSerial, bool ShowFunctionButtons)
    {
        // This call shows the button rows by itself, so the caller's choice has to be applied
        // after it.
        UpdateViewByItemSerial(itemSerial);
        ShowButtonRows(ShowFunctionButtons);
    }

    public void UpdateViewByItemSerial(int itemSerial) => UpdateView(Store.GetInvenItemClient(itemSerial), true, false, false);

    public void UpdateViewByInventorySlotIndex(int inventorySlotIndex) => UpdateView(Store.GetInSortedItem(inventorySlotIndex), true, false, false);

    /// <summary>
    /// Creates an item from table data instead of taking one from the inventory. The pictorial flag
    /// keeps the totals area off, and the function buttons are off too.
    /// </summary>
    public void UpdateViewForPictorial(ItemDataBlock.Handle itemData, int itemLevel) => UpdateView(InvenItemClient.Create(itemData, itemLevel), false, true, false);

    /// <summary>Shows a reward that need not be an item, such as gold or a ticket.</summary>
    public void UpdateView(RewardItem? reward)
    {
        Begin(reward);
        m_ButtonSoulStoneTooltip.Active = m_uiTotalStatArea.Active = false;
        if (reward is null)
            return;

        var showedCount = reward.show_stack_count;
        // The header is drawn without a stack count. The reward object belongs to the caller, so
        // its own setting is put back right after.
        reward.show_stack_count = false;
        UpdateHeader(reward);
        reward.show_stack_count = showedCount;

        ShowEquipmentSections(false);
        ShowButtonRows(false);
        m_uiStatusList.Disabled_Status();
        // Must be written before SetLinkToContentsData, which may move this text to the short
        // label.
        m_InfoEtcText.Text = reward.info.Type.ToDisplayDescString((E_TICKET_TYPE)reward.info.RefIndex);
        m_InfoEtc.Active = m_InfoEtcText.Text != "";
        m_ShowLinkToContents = false;
        if (reward.invenItemClient is { } item)
        {
            // Only a reward that carries an inventory item gets links or a design. As in
            // UpdateDetails, both are gathered before SetLinkToContentsData decides what to show.
            CollectLinks(item);
            m_CraftData = FindDesignThatTakes(reward.info.RefIndex, E_ATTRIBUTE_OPTION_TYPE.NONE);
            SetLinkToContentsData();
        }
        m_StatusScrollFitter.StartFitSize();
    }

    /// <summary>True if it is the item shown.</summary>
    public bool NotifyValueChanged(int itemSerial, int itemCount)
    {
        // With nothing shown the left side is null, which differs from any serial, so the answer
        // is false.
        if (invenItemClient?.serial != itemSerial)
            return false;

        // A count of 0 means the item is used up, so there is nothing left to show. Any other
        // count reads the item from the inventory again, with the buttons on and the other two
        // flags off.
        if (itemCount == 0)
            Close();
        else
            UpdateViewByItemSerial(itemSerial);
        return true;
    }

    protected override void WhenEnabled()
    {
        // The SealExchange and IndicatorManager handlers are not registered through WhileShown, so
        // WhenDisabled takes them off by hand. Another handler of that kind needs its own removal
        // there, or it would still be called while the popup is hidden and be added again at the
        // next showing.
        WhileShown.Add(SeasonEventManager.instance.OnChangeeSeasonEventState, OnSeasonChanged);
        SealExchange.AddOnFinish(OnFinishExchangeSealItem);
        WhileShown.BindStatus(_ => UpdateTotalStat());
        WhileShown.Add(CharacterManager.instance.OnCharacterSetItemChanged, _ => UpdateTotalStat());
        WhileShown.Add(PacketFlow_Item.OnItemPolishOptionOpen, packetFlow_PolishOptionOpen);
        WhileShown.Add(PacketFlow_Item.OnEthosEquip, OnEthosEquip);
        WhileShown.Add(PacketFlow_Awaken.OnAwakenJobChange, OnClickClose);
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, OnItemInventoryInfoChanged);
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.CommonCurrency, ShowCarvingCost);
        IndicatorManager.AddIndicatorStateChangeListener(IndicatorTarget.Achieve, OnAchieveIndicatorChanged, false);

        foreach (var links in (ReadOnlySpan<UI_ScrollViewTemplate>)[m_ScrollViewGet, m_ScrollViewUse])
        {
            links.Initialize();
            links.SetOnClickSlot(OnClickSlot);
        }
        m_ExchangeItemToggle.Owner.Active = !ContentsSwitchManager.instance.IsOff(ContentsSwitchDefine.MarketStr);
        // The toggle only mirrors SealExchange.Use here, so it is set without reporting a change.
        m_ExchangeItemToggle.Switch(SealExchange.Use, notify: false);
        HideTooltips();
        m_ETCRewardItemInfo.Active = false;

        // A countdown ends when another page hides the popup.
        if (invenItemClient is { } item && m_expireTime > Now)
            StartCountdown(item);
    }

    protected override void WhenDisabled()
    {
        SealExchange.DeleteOnFinish(OnFinishExchangeSealItem);
        IndicatorManager.RemoveIndicatorStateChangeListener(IndicatorTarget.Achieve, OnAchieveIndicatorChanged);

        HideTooltips();
        m_OriginalItem = null;
        SetObjectHide();
    }

    private static bool IsOwned(InvenItemClient item) => CharacterManager.instance.IsPlayerNumber(item.owner_character);

    /// <summary>
    /// Class index 0 suits every class; any other is checked against the selected class through the
    /// lineup.
    /// </summary>
    private static bool SuitsClass(ItemDataBlock.Handle data) =>
        data.refUsingCharacterClassIndex == 0 || UtilCode.IsContainCharIndexInLineUp(SelectedClass, data.refUsingCharacterClassIndex);

    private static bool IsActivatedDesign(ItemDataBlock.Handle data) => data is { Type: CRAFT_DESIGN, SubType: E_ITEM_SUB_TYPE.ACTIVATE_CRAFT_DESIGN };

    private static bool IsEthosWeapon(InvenItemClient item) => item.itemData.SubType == E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON;

    private static Sprite? SpriteNamed(string name) => GameResourceManager.instance.GetSpriteFromPool(name);

    /// <summary>
    /// Returns just the opening tag, so the caller has to add the closing one. The arms are tried
    /// from the top: 50 and above gets the first colour, 30 to 49 the second, anything lower the
    /// third.
    /// </summary>
    private static string LevelTag(int level) => level switch
    {
        >= 50 => "<color=#00D2A9>",
        >= 30 => "<color=#FFA000>",
        _ => "<color=#FAF0DC>",
    };

    private void OnSeasonChanged(SeasonEventServerData season) => Refill();

    /// <summary>
    /// Tooltips survive a refill of the same item and go when another one arrives. The controls
    /// switched off here, such as the lock, come back only if a later step finds a reason, so none
    /// is carried over from the previous item.
    /// </summary>
    private void Begin(ItemClient? item)
    {
        if (item != m_item)
            HideTooltips();
        m_item = item;
        m_MarketSaleRegisterButton.Owner.Active = false;
        m_lock.Owner.Active = m_SoulStoneCraft_Ask.Active = m_after_option.Active = false;
        m_groupUpgrade.Active = true;
    }

    private void Refill()
    {
        if (m_item is not null)
            UpdateView(m_item, m_ShowFunctionButtons, m_IsForPictorial, m_IsShowDescription);
    }

    /// <summary>
    /// Refills only if the changed weapon is the one shown. The button rows keep their present
    /// state, which is read from m_allButtons and not from the stored flag.
    /// </summary>
    private void OnEthosEquip(int mainSerial)
    {
        if (invenItemClient?.serial == mainSerial)
            UpdateView(m_item, m_allButtons.Active, false, false);
    }

    private void UpdateHeader(ItemClient item)
    {
        m_uiHolder.SetActiveObject(true);
        m_uiHolder.UpdateView(item);
        (m_Name.Text, m_Name.Color) = (item.item_name, ItemDataTable.GetGradeColor(item));
        // Only equipment has a kind line; the blank text clears the one of an earlier item.
        m_Kind.Text = item.invenItemClient is { itemData.Type: EQUIP } gear ? $"{gear.grade_text}  {ItemDataTable.GetItemTypeText(gear.itemData.SubType)}" : "";
    }

    private void UpdateLevel(InvenItemClient item)
    {
        // Each LevelTag is closed by its own argument, so level and maximum are coloured apart:
        // for 35 of 60, the 35 takes the middle colour and the 60 the top one.
        m_uiItemLevel.Text = Texts.GetTextFormat(TextEnum.ItemLevelOfMax, LevelTag(item.level), item.level, "</color>", LevelTag(item.max_level), item.max_level, "</color>");
        ItemLevelDataTable.instance.GetExpCurrentAndMax(item.exp, item.grade, out var exp, out var span, item.itemData.SubType.GetGrowTypeFromSubType());
        m_uiGaugeExp.Initialize(exp, span);

        m_SoulItemInfo.Active = item.itemData.Type == SOUL_ITEM_EQUIP;
        m_SoulItemInfoLabelText.Text = Texts.GetText(TextEnum.UI_ItemInfo_Popup_5211);
        // If the table has no row for this enchant level, the number appears without a colour.
        m_SoulItemInfoValueText.Text = SoulItemEnchantDataTable.instance.GetData(item.itemData.SubType, item.itemData.Index, item.enchant_level) is { IsNotNull: true } reached
            ? $"<color=#{reached.UINumberHexColor}>{item.enchant_level}</color>"
            : $"{item.enchant_level}";
    }

    private void UpdateLockAndHint(InvenItemClient item)
    {
        var data = item.itemData;
        // The lock is offered only together with the function buttons, for an item the player owns
        // that is neither MATERIAL nor USE and does not stack beyond one.
        m_lock.Owner.Active = m_ShowFunctionButtons && IsOwned(item) && data is { Type: not (MATERIAL or USE), MaxStack: <= 1 };
        // Set without notification, so that showing an item is not taken for the player switching
        // its lock.
        m_lock.Switch(item.isLock, notify: false);

        m_UiOptionTransferExplainText.SetLocaleKey((int)TextEnum.UI_ItemInfo_Popup_17004349);
        m_UiOptionTransferExplainText.Owner.Active = IsOwned(item) && !item.HasRandomOption && GrowthRules.TakesOptions(item);
    }

    private void UpdateDescription(InvenItemClient item)
    {
        var type = item.itemData.Type;
        m_InfoEtc.Active = m_IsShowDescription || type is USE or ESSENCE or ESSENCE_OVERLV or COSTUME_ESSENCE or PET_ESSENCE or MATERIAL or PARTICLE
            || type.IsPetMaterialType() || type.IsSoulItemMaterialType();
        var text = m_InfoEtc.Active ? item.itemData.ItemDesc : "";
        ItemUseLimitData? limit = null;
        // An empty text ends the condition before the lookup, so the use button stays enabled and
        // limit stays null. The code below reads limit only when isLocked is true.
        var isLocked = text.Length > 0 && ItemUseLimitDataTable.instance.IsContentLock(item.index, out limit);
        m_ButtonUse.Get<Button>()!.Interactable = !isLocked;
        // The var pattern matches any value and only names it; the guide text is added if the
        // content limit table has an entry for it.
        if (isLocked && (E_CONTENT_TYPE)limit!.CondContentLimitType is var content && ContentLimitDataTable.instance.GetData(content) is not null)
            text = $"{text}\n<color=#FF5045>{Limits.GetContentGuideText(content)}</color>";
        m_InfoEtcText.Text = text;
    }

    /// <summary>
    /// Sets the sections in both directions, so equipment shown after a reward gets them back.
    /// </summary>
    private void ShowEquipmentSections(bool show)
    {
        m_uiEnchantArea.Active = m_uiItemLevel.Owner.Active = m_uiGaugeExp.Owner.Active = m_ItemInfo.Active = show;
        foreach (var line in m_EquipLine)
            line.Active = show;
    }
}
