/*
 * Panel for polishing an item, which switches between feeding materials and paying for a step.
 * StepMaterial decides the mode and is worked out afresh from the main item and the tables at each
 * read, so no mode is stored that could go stale. Refresh_Develop shows and fills the container
 * for the mode, Refresh_Cost sets the buttons, and Refresh_Held redraws a step when holdings
 * change. Both modes end in the same CS_ItemPolishLevelup, but feeding passes through
 * AskForValuables and a step through SealExchange. Results return through the PacketFlow_Item
 * events.
 */
using Engine;

/// <summary>Polishing has two views: one feeds experience, the other pays for a step with a fixed material.</summary>
public sealed class UI_EquipDevelopment_Polishing : UI_EquipDevelopment_LevelupBase<ItemGrowInfo_Polishing>
{
    public Image m_ImageOptionIcon;
    public Label m_TextMaterialWarning;
    public SceneObject m_ContainerLevelupMode, m_ContainerUpgradeMode;
    public UpgradeModeContainer m_UpgradeMode = new();
    public SceneObject m_UpgradeButtonContainer;
    public Image m_ImgaeUpgradeIcon;
    public Label m_TextUpgradeValue;
    public Button m_ButtonChange;

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.itemPolishing;

    protected override string Message_Select_Main => TextEnum.ITEM_POLISH_3.Text();
    protected override string Message_Select_Material => TextEnum.ITEM_POLISH_2.Text();

    private static ItemPolishDataTable Table => ItemPolishDataTable.instance;
    private static PolishRules Rules => PolishRules.Loaded;

    /// <summary>Null unless the item stands at a step.</summary>
    private ItemPolishMaterialData? StepMaterial => GetGrowInfo.MainItem is { } main && Rules.IsAtStep(main) ? Table.GetUpgradeMaterialData(main) : null;

    public void OnClick_Grow()
    {
        // The step is tested first, since an item at a step must not go through the feeding
        // process. Without a main item StepMaterial is null too, and the click does nothing.
        if (StepMaterial is { } material)
            SendPacket_UpgradeMode(material);
        else if (GetGrowInfo.MainItem is not null)
            OnClickProcess_Impl();
    }

    public void OnClick_Change()
    {
        if (GetGrowInfo.MainItem is { } main)
            UIManager.instance.New<UI_PolishingOptionChange_Popup>().UpdateView(main);
    }

    protected override void AddEvent()
    {
        PacketFlow_Item.OnItemPolishLevelup.Add(ShowEffect);
        PacketFlow_Item.OnItemPolishOptionChangeCommit.Add(packetflow_OptionChangeCommited);
        PacketFlow_Item.OnItemPolishOptionOpen.Add(packetflow_OptionOpened);
    }

    protected override void RemoveEvent()
    {
        // Keep this list in line with AddEvent; a handler left behind would go on being called
        // after the panel stops listening.
        PacketFlow_Item.OnItemPolishLevelup.Remove(ShowEffect);
        PacketFlow_Item.OnItemPolishOptionChangeCommit.Remove(packetflow_OptionChangeCommited);
        PacketFlow_Item.OnItemPolishOptionOpen.Remove(packetflow_OptionOpened);
    }

    protected override long ExpOf(InvenItemClient item) => item.Polishing.Exp;

    protected override bool TakesMaterials(InvenItemClient main) => Rules.BlockOf(main) == PolishBlock.None;

    /// <summary>
    /// This asks about the socket being worked on, not the whole item. The test for a negative
    /// socket comes first, so IsMaxLevel is not asked about a socket that does not exist.
    /// </summary>
    protected override bool CheckItemMaxLevel(InvenItemClient item) => Table.GetWorkingOptionIndex(item.Polishing.Level) is var socket && (socket < 0 || item.Polishing.IsMaxLevel(socket));

    /// <summary>
    /// The send is passed as a callback, so GetGrowInfo is read when it runs and not when the
    /// question is put.
    /// </summary>
    protected override void SendPacket() => AskForValuables(() => PacketFlow_Item.CS_ItemPolishLevelup(GetGrowInfo));

    protected override void CreatePopUp(int serial)
    {
        base.CreatePopUp(serial);
        CreatePopUp().OnClickPolishOption(0);
    }

    /// <summary>The option's popup opens sealed items, too, and the materials chosen here stay chosen.</summary>
    protected override void OnFinishExchangeSealItem() => Refresh_Develop();

    protected override void Refresh_Develop()
    {
        // The base goes first, so that what the mode's own view writes to the shared slot, count
        // and description stands.
        base.Refresh_Develop();
        (m_ContainerUpgradeMode.Active, m_ContainerLevelupMode.Active) = (StepMaterial is not null, StepMaterial is null);
        if (StepMaterial is { } material)
            UpdateView_UpgradeMode(GetGrowInfo.MainItem!, material);
        else
            UpdateView_LevelupMode(GetGrowInfo.MainItem);
    }

    protected override void Refresh_Cost()
    {
        // The buttons come after the base, because a step hides the price image and sets the
        // button by its own material.
        base.Refresh_Cost();
        UpdateView_Buttons(GetGrowInfo.MainItem, StepMaterial);
    }

    protected override void Refresh_Held()
    {
        // Away from a step, this view shows no held amount, so there is nothing to redraw.
        if (StepMaterial is not { } material)
            return;

        UpdateView_UpgradeMode(GetGrowInfo.MainItem!, material);
        Refresh_Cost();
    }

    protected override void ShowStats(InvenItemClient expected) => PolishStats.Show(m_itemStatuses.m_statusTextList, GetGrowInfo.MainItem!, expected.Polishing.Level);

    protected override void ShowProgress(InvenItemClient expected, long exp)
    {
        // Without a working socket there is no last level to compare with, so the progress is left
        // as it is.
        if (GetGrowInfo.GetWorkingOptionIndex() is not (>= 0 and var socket))
            return;

        var (rows, main) = (Table.LevelDataDictionary, GetGrowInfo.MainItem!);
        // The level reached by this experience is capped at the expected one, so the text and
        // gauge cannot run past the preview.
        var row = rows[GetGrowInfo.GetLevelByAccumExp(exp, expected.Polishing.Level, main.grade)];
        GetGrowInfo.GetExpCurrentAndMax(exp, main.grade, out var current, out var span);
        // Both numbers are EachLevel values from the table, not the item's overall polishing
        // level, which is only the key to the row.
        m_levelText.Text = TextEnum.MESSAGE_UI_EquipDevelopment_Levelup_02.Text(row.EachLevel, rows[Rules.LevelsOf(socket).Max].EachLevel);
        m_TextMaterialWarning.ShowIf(row.NeedsMaterial);
        // At a level that needs the fixed material the gauge is emptied, since experience does not
        // carry the item past it.
        m_gauge.Initialize(row.NeedsMaterial ? 0 : current, span);
    }

    /// <summary>Null when the item takes polishing.</summary>
    private static string? WhyBlocked(InvenItemClient item) => Rules.BlockOf(item) switch
    {
        PolishBlock.ItemLevel => TextEnum.ITEM_POLISH_5.Text(item.max_level),
        PolishBlock.Complete => TextEnum.ITEM_POLISH_10.Text(),
        PolishBlock.SocketClosed => TextEnum.ITEM_POLISH_9.Text(),
        _ => null,
    };

    private static int Held(ItemPolishMaterialData material) => Store.GetPlayerInventory().GetStackableItemCount(material.RefItemIndex);

    private void SendPacket_UpgradeMode(ItemPolishMaterialData material)
    {
        // When CoversShortage returns true, no packet goes out from here.
        if (!SealExchange.CoversShortage((material.RefItemIndex, material.ItemCount)))
            PacketFlow_Item.CS_ItemPolishLevelup(GetGrowInfo);
    }

    private void UpdateView_LevelupMode(InvenItemClient? main)
    {
        m_materialCountText.Text = $"<color=#ffffff>{GetGrowInfo.MaterialItems.Count}</color>/{GetGrowInfo.Material_MaxCount}";
        // The main item is surely there inside the pattern, because GetWorkingOptionIndex gives -1
        // without one.
        var option = GetGrowInfo.GetWorkingOptionIndex() is >= 0 and var socket ? PolishSocket.Of(main!, socket).Option : null;
        m_ImageOptionIcon.ShowIf(option is not null);
        if (option is not null)
            ItemLooks.SetSprite(m_ImageOptionIcon, option.IconPolish);

        // The warning is cleared here only when there is no item; with one, ShowProgress decides
        // on it. A blocked item gets the reason in place of its stats.
        if (main is null)
            m_TextMaterialWarning.ShowIf(false);
        else if (WhyBlocked(main) is { } reason)
            (m_itemStatContainer.Active, m_textDesc.Text) = (false, reason);
    }

    private void UpdateView_UpgradeMode(InvenItemClient main, ItemPolishMaterialData material)
    {
        // This item is made from the table only to fill the slot; the amount held is counted
        // separately.
        SetSlotItem(m_materialSlot, InvenItemClient.Create(ItemDataTable.instance.GetItemFromPool(material.RefItemIndex)));
        m_materialCountText.Text = SealExchange.CountText(Held(material), material.ItemCount, (uint)material.RefItemIndex, needShowOnly: false);
        // A block on the item comes before a lack of material. The second text appears only when
        // none is held: with 2 of 5 the stats stay visible, and it is the button that reflects the
        // shortage.
        m_UpgradeMode.UpdateView(main, WhyBlocked(main) ?? (Held(material) > 0 ? null : TextEnum.ITEM_POLISH_11.Text()));
    }

    private void UpdateView_Buttons(InvenItemClient? main, ItemPolishMaterialData? material)
    {
        // Changing an option needs the first socket open; comparing with true also turns the
        // button off when there is no item.
        m_ButtonChange.Interactable = main?.Polishing.IsOpened(0) == true;
        // The button stays visible without an item and is hidden only for one that is blocked.
        m_doButton.ShowIf(main is null || TakesMaterials(main));
        m_UpgradeButtonContainer.Active = material is not null;
        // StepMaterial is derived from the main item, so a material here means that main is not
        // null.
        m_ExchangeItemToggle.ShowIf(material is not null && TakesMaterials(main!) && !MarketManager.IsMarketContentsOff());
        if (material is null)
            return;

        // Only a step gets this far. It is paid in material, so the price image gives way to the
        // material's icon and count.
        m_imgPrice.ShowIf(false);
        ItemLooks.SetSprite(m_ImgaeUpgradeIcon, ItemDataTable.instance.GetItemFromPool(material.RefItemIndex).IconName);
        m_TextUpgradeValue.Text = StringUtil.StringThousandsSeperate(material.ItemCount);
        // Held pieces and those that SealExchange counts are added up: 2 held and 3 from there are
        // enough for a need of 5.
        ShowButton(Held(material) + SealExchange.GetItemCount((uint)material.RefItemIndex) >= material.ItemCount);
    }

    /// <summary>
    /// The serial is not looked at; the panel redraws its own main item whichever item was changed.
    /// </summary>
    private void packetflow_OptionChangeCommited(int itemSerial) => Refresh_Develop();

    /// <summary>The next socket can be opened from the result's popup, with this panel still behind it.</summary>
    private void packetflow_OptionOpened(byte socket) => Refresh_Main();

    [Record]
    public sealed class UpgradeModeContainer
    {
        public Label m_TextBeforeGrade, m_TextAfterGrade, m_TextBlank;
        public UI_StatusText[] m_Status = [];

        /// <param name="explanation">Stands in place of the stats, if there is one.</param>
        public void UpdateView(InvenItemClient item, string? explanation)
        {
            // The table is read at the overall level, but the number shown is its EachLevel: a row
            // with EachLevel 10 shows 10 and 11.
            var level = Table.LevelDataDictionary[item.Polishing.Level].EachLevel;
            (m_TextBeforeGrade.Text, m_TextAfterGrade.Text, m_TextBlank.Text) = ($"{level}", $"{level + 1}", explanation ?? "");
            // The gain is worked out for the next overall level, which is what passing the step
            // brings.
            PolishStats.Show(m_Status, item, item.Polishing.Level + 1);
            // The lines are hidden after Show has run, so that nothing it does to them can bring
            // them back over the explanation.
            if (explanation is not null)
                System.Array.ForEach(m_Status, static line => line.SetActiveObject(false));
        }
    }
}
