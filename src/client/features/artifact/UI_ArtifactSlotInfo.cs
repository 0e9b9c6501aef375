/*
 * Shows a chosen slot at a given level and lets the player try for the next. The caller passes the
 * level in and the panel remembers it, so Refresh can redraw the same state after a change of
 * items or of the sealed exchange, even when the manager already has a newer level. Each redraw
 * starts with the button disabled, and ShowNext enables it only if price, material and
 * IsEnchanting allow. A click asks for confirmation and leaves the final check to ArtifactManager.
 */
using Engine;

/// <summary>A slot of an artifact: its level and the next one, with what that takes.</summary>
public sealed class UI_ArtifactSlotInfo : BComponent
{
    private UI_ItemInfo_Popup? m_popupInstance;
    /// <summary>
    /// What is on show now. The level can lag behind the manager's while an attempt's effect plays.
    /// </summary>
    private int m_artifactIndex, m_slotIndex, m_level;

    public Label m_artifactName, m_slotName, m_description, m_requireItemAmount, m_statusName, m_currentLevel, m_currentValue, m_nextLevel, m_nextValue, m_difference;
    public Label m_enchantDesc, m_enchantProbablity, m_excuteType, m_price, m_lockedCondition, m_txtPrice, m_txtPriceDiscount, m_txtBubble;
    public Image m_toNext, m_priceType, m_eventPriceType;
    public SceneObject m_excuteGroup, m_lockedGroup, m_plainPrice, m_eventDiscount, m_bubbleEvent, m_PanelRight;
    public Button m_enchant;
    public Toggle m_ExchangeItemToggle;
    public UI_ItemSlotHolder m_requireItemIcon;
    public UI_ItemInfo_Popup m_popupPrefab;
    public Color m_enoughTextColor = Color.White, m_notEnoughTextColor = Color.FromRgb(0xFF0000);

    /// <summary>An attempt is being shown; the next one waits for its result.</summary>
    public bool IsEnchanting
    {
        get;
        set
        {
            field = value;
            // Can only switch the button off. When the flag turns false the button stays as it is,
            // and the next UpdateView decides whether it can be pressed.
            m_enchant.Interactable &= !value;
        }
    }

    private static ExchangeSealItemInfomation SealExchange => UserDataStorage.ExchangeSealItemInfo.Value;
    private static InGameEventInformation Events => UserDataStorage.InGameEventInfo.Value;
    private static InventoryOfCharacter Inventory => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();

    /// <summary>
    /// Null at the highest level, and also before a slot with rows was chosen.
    /// </summary>
    private ArtifactEnchantData? Next => ArtifactDataTable.instance.Get(m_artifactIndex, m_slotIndex, m_level + 1);

    public void UpdateView(int artifactIndex, int slotIndex, int level)
    {
        // Not when only gold or the bag has changed: the hero may go on fighting while the player reads.
        if ((m_artifactIndex, m_slotIndex, m_level) != (artifactIndex, slotIndex, level))
            CloseItemPopup();
        (m_artifactIndex, m_slotIndex, m_level) = (artifactIndex, slotIndex, level);
        // Off until proven otherwise: both the early return below and the highest level leave
        // without reaching ShowNext.
        m_enchant.Interactable = false;
        if (ArtifactDataTable.instance.Get(artifactIndex, slotIndex) is not { } slot || ArtifactDataTable.instance.Get(artifactIndex, slotIndex, level) is not { } current)
            return;

        m_artifactName.Text = ArtifactDataTable.instance.Get(artifactIndex)?.Name ?? "";
        (m_slotName.Text, m_description.Text) = (slot.SlotName, slot.Description);
        (m_currentLevel.Text, m_currentValue.Text) = (LevelText(level), current.Stat.GetDisplayString());

        // At the highest level this is null. The parts about a next step are then hidden, while
        // material and stat name fall back on the current row.
        var next = Next;
        m_nextLevel.Owner.Active = m_nextValue.Owner.Active = m_difference.Owner.Active = m_toNext.Owner.Active = next is not null;
        m_requireItemAmount.Owner.Active = next is not null;
        ShowMaterial((next ?? current).RequireItemIndex);
        m_ExchangeItemToggle.Owner.Active = next is not null && !MarketManager.IsMarketContentsOff();
        m_statusName.Text = (next ?? current).Stat.Name;
        m_enchantDesc.Text = (next is null ? TextEnum.ARTIFACT_PROB_DONE : TextEnum.ARTIFACT_PROB).Text();
        // Left blank at the highest level and for a probability of 0.
        m_enchantProbablity.Text = next is { Probability: > 0 } ? TextEnum.ARTIFACT_PROB_FORMAT.Text(next.Probability) : "";
        if (next is null)
            m_excuteGroup.Active = m_lockedGroup.Active = false;
        else
            ShowNext(current, next);
    }

    public void Refresh() => UpdateView(m_artifactIndex, m_slotIndex, m_level);

    /// <summary>When sealed materials have to be opened first, the player sees what he has then, and presses again.</summary>
    public void OnClickEnchant()
    {
        // When CoversShortage answers true, the click ends here without asking; otherwise the
        // player confirms first. Level, material and price are judged again by CanEnchant after
        // the confirmation, as they can change while the box is open.
        if (IsEnchanting || Next is not { } next || SealExchange.CoversShortage((next.RequireItemIndex, next.RequireItemAmount)))
            return;

        // Copied so that the confirmation raises the slot that was clicked, even if another is
        // chosen before OK is pressed.
        var (artifact, slot) = (m_artifactIndex, m_slotIndex);
        UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.ARTIFACT_TRY).OnOK = () => ArtifactManager.instance.EnchantArtifact(artifact, slot);
    }

    public void OnClickToggleExchangeUse()
    {
        // Stored in the shared exchange information, not in this panel, so WhenEnabled can restore
        // the toggle from it. The redraw follows because the count and the button draw on that
        // information.
        SealExchange.Use = m_ExchangeItemToggle.IsOn;
        Refresh();
    }

    public void ShowItemPopup(InvenItemClient? item)
    {
        // A click on an icon without an item arrives here as null and closes the popup.
        if (item is null)
        {
            CloseItemPopup();
            return;
        }
        // The popup is copied from its prefab on first use and afterwards only hidden and shown,
        // so the closing handler is added once for each copy.
        if (!m_popupInstance.Exists())
        {
            m_popupInstance = m_popupPrefab.ShowCopy(m_PanelRight);
            m_popupInstance.OnRequestClosing.Add(_ => CloseItemPopup());
        }
        m_popupInstance.SetActiveObject(true);
        m_popupInstance.UpdateView(item, false, false, false);
    }

    public void CloseItemPopup()
    {
        if (m_popupInstance.Exists())
            m_popupInstance.SetActiveObject(false);
    }

    protected override void WhenCreated() => m_requireItemIcon.AddOnClick(item => ShowItemPopup(item?.invenItemClient));

    protected override void WhenEnabled()
    {
        // Brings the toggle in line with the stored choice without a notification, as the player
        // has not changed anything.
        m_ExchangeItemToggle.Switch(SealExchange.Use, notify: false);
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => Refresh());
        // Needs its counterpart in WhenDisabled, unlike the listener above, which is tied to
        // WhileShown. Without it the handler would be added again at each showing.
        SealExchange.AddOnFinish(Refresh);
    }

    protected override void WhenDisabled()
    {
        SealExchange.DeleteOnFinish(Refresh);
        CloseItemPopup();
    }

    private static string LevelText(int level) => $"{TextEnum.MESSAGE_UI_RuneRelicSlot_01.Text()}{level}";

    private void ShowMaterial(int item) =>
        m_requireItemIcon.UpdateView(Inventory.GetStackableItem(item) ?? InvenItemClient.Create(ItemDataTable.instance.GetItemFromPool(item), level: 1));

    private void ShowNext(ArtifactEnchantData current, ArtifactEnchantData next)
    {
        var held = Inventory.GetStackableItemCount(next.RequireItemIndex);
        m_requireItemAmount.Text = SealExchange.CountText(held, next.RequireItemAmount, (uint)next.RequireItemIndex, needShowOnly: false);
        (m_nextLevel.Text, m_nextValue.Text) = (LevelText(next.SlotLevel), next.Stat.GetDisplayString());
        // The gain of one step: 30 now and 45 next shows the text for 15. The name and format come
        // from the next row's status.
        m_difference.Text = StatusObjectData.GetDisplayString_RichText(StatusObjectData.Create(next.SlotStatus, next.SlotStatusValue - current.SlotStatusValue).GetDisplayString(), isPositive: true);

        // Compares with the level the next step asks for: with 30 required, level 29 shows the
        // locked group and level 30 the button.
        var isLocked = CharacterManager.instance.GetSelectedCharacterObjectData()?.Level < next.RequireCharacterLevel;
        (m_lockedGroup.Active, m_excuteGroup.Active) = (isLocked, !isLocked);
        m_lockedCondition.Text = TextEnum.ARTIFACT_REQUIRE_LEVEL_FORMAT.Text(next.RequireCharacterLevel);
        // A slot at level 0 is not active yet, so its first step is called activating.
        m_excuteType.Text = (current.SlotLevel == 0 ? TextEnum.ARTIFACT_ACTIVATE : TextEnum.ARTIFACT_ENCHANT).Text();
        // ShowPrice stands first because it also fills in the price labels; behind a false
        // condition it would be skipped. Sealed materials count here, so 3 held and 2 sealed
        // enable the button for a need of 5, whereas CanEnchant counts only those held.
        m_enchant.Interactable = ShowPrice(next) && !IsEnchanting && held + SealExchange.GetItemCount((uint)next.RequireItemIndex) >= next.RequireItemAmount;
    }

    /// <summary>False when the player cannot pay it.</summary>
    private bool ShowPrice(ArtifactEnchantData next)
    {
        // Both come from the same event: whether it runs picks the layout, and the price is what
        // the player pays now.
        var (isDiscounted, price) = (Events.IsEventContent(E_EVENT_TYPE.ARTIFACT_ENCHANT_COST), ArtifactManager.GetPrice(next));
        var canPay = UserDataStorage.AccountInfo.Value.GetCurrency(next.PriceType) >= price;
        (m_plainPrice.Active, m_eventDiscount.Active, m_bubbleEvent.Active) = (!isDiscounted, isDiscounted, isDiscounted);
        // The full price goes to both layouts, and the reduced one only to the discount label. The
        // colour set below judges the price that is really due.
        m_price.Text = m_txtPrice.Text = StringUtil.StringThousandsSeperate(next.Price);
        m_txtPriceDiscount.Text = StringUtil.StringThousandsSeperate(price);
        m_price.Color = m_txtPriceDiscount.Color = canPay ? m_enoughTextColor : m_notEnoughTextColor;
        m_txtBubble.Text = TextEnum.MESSAGE_UI_EVENT_DISCOUNT3.Text(Events.GetDiscount(E_EVENT_TYPE.ARTIFACT_ENCHANT_COST));
        m_priceType.Sprite = m_eventPriceType.Sprite = GameResourceManager.instance.GetSpriteFromPool(UtilCode.GetIconName(next.PriceType));
        return canPay;
    }
}
