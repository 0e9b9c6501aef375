/*
 * Runs the enchant panel: choosing a main item fills the material slot, the counts, the scroll
 * toggle and the success rate, and a confirmed click sends the enchant packet. The answer arrives
 * through PacketFlow_Item.OnItemMagicEnchant, which starts the card presentation; ShowResult then
 * shows the old and the new level and offers the same item again while it has a next level. Scroll
 * use is held twice: in the model for the current attempt, and in a static field as the player's
 * wish. The methods that read enchantData do so without a null check, so they need a main item
 * that was accepted.
 */
using Engine;

/// <summary>Tries to raise an item's enchant level, again and again.</summary>
public sealed class UI_EquipDevelopment_Strong : UI_EquipDevelopment_FixedMaterial<ItemGrowInfo_Strong>
{
    /// <summary>The player's last choice, for the whole run.</summary>
    private static bool use_scroll;

    /// <summary>
    /// Taken when the main item is set; ShowResult compares it with the level that the store holds
    /// after the answer.
    /// </summary>
    private int m_prev_enchant_level;

    public SceneObject m_description;
    public Label m_magicDustCount;
    public SceneObject m_use_scroll_container;
    public Toggle m_use_scroll;
    public Label m_scrollCount;
    public Label m_scrollName;
    public Label m_textScroll;
    public SceneObject m_EventTag;
    public SceneObject m_ChangeRateImage;
    public Label m_EnchantRateText;
    public Label m_PreviousRate;
    public Label m_CurrentRate;
    public Label m_textFail;
    public SceneObject m_itemStatContainer;
    public UI_ItemStatusList m_itemStatuses;
    public CardPresentation m_EffectProperties = new();

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.ItemStrong;

    protected override GrowthPresentation Presentation => m_EffectProperties;

    public static string CountInfo(int current, int needed) => SealExchange.CountText(current, needed, itemIndex: 0, needShowOnly: false);

    public override void Init(bool refresh)
    {
        base.Init(refresh);
        m_magicDustCount.Text = m_scrollCount.Text = m_scrollName.Text = m_EnchantRateText.Text = m_CurrentRate.Text = m_textFail.Text = "";
        m_itemStatContainer.Active = m_use_scroll_container.Active = m_textScroll.Owner.Active = false;
        m_description.Active = true;
        // m_PreviousRate needs no clearing above, as this hides its owner.
        ShowEventMarks(false);
    }

    public void OnUseScrollChanged()
    {
        UseScroll(m_use_scroll.IsOn);
        // Read back from the model, not from the toggle, so that the wish holds what the model
        // accepted.
        use_scroll = GetGrowInfo.use_scroll;
    }

    protected override void AddEvent()
    {
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterEnchant);
        PacketFlow_Item.OnItemMagicEnchant.Add(ShowEffect);
    }

    /// <summary>
    /// Must name the same handler as AddEvent, or the panel would go on reacting to answers after
    /// it has unregistered.
    /// </summary>
    protected override void RemoveEvent() => PacketFlow_Item.OnItemMagicEnchant.Remove(ShowEffect);

    protected override void SetMain_Success()
    {
        var (model, row) = (GetGrowInfo, GetGrowInfo.enchantData!);
        m_prev_enchant_level = model.MainItem!.enchant_level;
        SetSlotItem(m_materialSlot, InvenItemClient.Create(model.materialData));
        (m_itemStatContainer.Active, m_description.Active) = (true, false);
        m_itemStatuses.UpdateView_StatusCompareStep(model.GetExpectInvenItem(), model.MainItem, 1, enchant: true, isEthosEquip: false);

        ShowCounts();
        m_scrollName.Text = $"{model.HasScrollName} {TextEnum.MAGIC_ENCHANT_USE_SCROLL_2.Text()}";
        m_use_scroll_container.Active = row.OffersScroll;
        UseScroll(row.OffersScroll && use_scroll);
        ShowChance(row);
    }

    protected override void OnFinishExchangeSealItem()
    {
        // ShowCounts dereferences enchantData, which needs a main item.
        if (GetGrowInfo.MainItem is not null)
            ShowCounts();
    }

    protected override void OnClickProcess_Impl()
    {
        var row = GetGrowInfo.enchantData!;
        // A true result ends the click here, before any question or packet. With the toggle off
        // the scroll cost goes in as 0: where a row costs 3 scrolls, the call asks for 3 with the
        // toggle on and for none with it off.
        if (SealExchange.CoversShortage((row.magicdust_index, row.magicdust_cost), (row.required_scroll_index, GetGrowInfo.use_scroll ? row.required_scroll_cost : 0)))
            return;

        // Who has used up the scrolls that he wants takes a risk now that he did not take before.
        var (isUnprotected, question) = (use_scroll && row.OffersScroll && !GetGrowInfo.use_scroll, TextEnum.MESSAGE_UI_EquipDevelopment_Strong_05.Text());
        UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE.Text(), isUnprotected ? $"{m_textFail.Text}\n{question}" : question).OnOK = SendPacket;
    }

    protected override void OnEffectMidway() { }

    protected override void ShowResult(int serial)
    {
        var item = Store.GetInvenItemClient(serial);
        CreatePopUp(serial);
        // The popup is filled before ChooseAgain, as setting a main item again overwrites
        // m_prev_enchant_level. An item gone from the store gets no comparison of levels, and null
        // is passed on for it below, as for one without a next level.
        if (item is not null)
            CreatePopUp().ShowStrongResult(m_prev_enchant_level, item.enchant_level);
        ChooseAgain(GetGrowInfo.HasNextLevel(item) ? item : null);
    }

    protected override void OnEffectEnded(InvenItemClient item)
    {
        base.OnEffectEnded(item);
        if (CharacterManager.instance.Player is var player && player.Exists())
            player.UpdateEquipEffect(E_CHARACTER_EQUIP_SLOT.WEAPON);
    }

    private void ShowCounts()
    {
        var (model, row) = (GetGrowInfo, GetGrowInfo.enchantData!);
        m_magicDustCount.Text = SealExchange.CountText(model.HasMaterialCount, model.NeedMaterialCount, (uint)row.magicdust_index, needShowOnly: false);
        m_scrollCount.Text = SealExchange.CountText(model.HasScrollCount, model.NeedScrollCount, (uint)row.required_scroll_index, needShowOnly: false);
    }

    /// <summary>
    /// Toggle and label follow the value read back from the model, not the one asked for. Switching
    /// without notify keeps this from coming back as a choice of the player, which would overwrite
    /// the static wish.
    /// </summary>
    private void UseScroll(bool wanted)
    {
        GetGrowInfo.use_scroll = wanted;
        m_use_scroll.Switch(GetGrowInfo.use_scroll, notify: false);
        m_textScroll.Owner.Active = GetGrowInfo.use_scroll;
    }

    private void ShowChance(MagicEnchantData row)
    {
        var isEvent = Events.IsEventContent(E_EVENT_TYPE.MAGIC_ENCHANT_RATE_UP);
        // An event that leaves this row's chance as it was shows no marks. With a ratio of 30 and
        // an event chance of 45, the old 30 appears beside the 45; if both are 30, the current
        // rate stands alone.
        ShowEventMarks(isEvent && row.Chance(isEvent) != row.enchant_ratio);
        m_EnchantRateText.Text = TextEnum.MESSAGE_UI_EquipDevelopment_Strong_01_Event.Text();
        m_PreviousRate.Text = TextEnum.MESSAGE_UI_EquipDevelopment_Strong_02_Event.Text(row.enchant_ratio);
        m_CurrentRate.Text = TextEnum.MESSAGE_UI_EquipDevelopment_Strong_03_Event.Text(row.Chance(isEvent));
        // OnClickProcess_Impl puts this text in front of its question when the wished scroll is
        // not in use.
        m_textFail.Text = row.enchant_penalty == 0 ? "" : TextEnum.MESSAGE_UI_EquipDevelopment_Strong_02.Text(row.enchant_penalty);
    }

    private void ShowEventMarks(bool show) => m_EventTag.Active = m_ChangeRateImage.Active = m_PreviousRate.Owner.Active = show;

    private void SendPacket()
    {
        Refresh_Develop();
        PacketFlow_Item.CS_ItemMagicEnchant(GetGrowInfo);
    }
}
