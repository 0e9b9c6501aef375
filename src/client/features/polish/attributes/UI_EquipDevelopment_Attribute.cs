/*
 * Runs the panel that raises an attribute, on top of the shared level-up panel and the choices
 * kept in ItemGrowInfo_Attribute. The first item clicked in the bag becomes the main one, and
 * later clicks go to SetMaterial, which asks for an amount when a new stone is clicked. The popup
 * answers through AddStones, which records the stones and shows them. Refresh_Develop draws the
 * icon and lets Explain say why growth is blocked. AddEvent and RemoveEvent must stay a pair,
 * because they also switch the sorting of the bag, which is state shared outside this panel.
 */
using Engine;
using Result = ItemGrowInfo_Base.Result;

/// <summary>Raises an attribute as far as the item's own level and grade allow.</summary>
public sealed class UI_EquipDevelopment_Attribute : UI_EquipDevelopment_LevelupBase<ItemGrowInfo_Attribute>
{
    public Image m_AttributeIcon;

    public override ItemGrowTypes GetGrowType => ItemGrowTypes.ItemAttribute;

    protected override string Message_Select_Main => TextEnum.UI_ATTRIBUTE_UPGRADE_INFO_1.Text();
    protected override string Message_Select_Material => TextEnum.UI_ATTRIBUTE_UPGRADE_INFO_2.Text();

    private static ItemAttributeOptionLevelDataTable Levels => ItemAttributeOptionLevelDataTable.instance;
    private UI_StatusText m_Status => m_itemStatuses.m_statusTextList[0];

    public override void Init(bool refresh)
    {
        base.Init(refresh);
        m_textAutoSelectDesc.Text = TextEnum.UI_AUTOSELECT_ATTRIBUTE_DESC.Text();
    }

    protected override void AddEvent()
    {
        PacketFlow_Item.OnItemAttributeLevelup.Add(ShowEffect);
        SortStonesFirst(true);
    }

    protected override void RemoveEvent()
    {
        // Undoes what AddEvent did. Without it the shared comparer would go on putting stones
        // first, and the bag would keep the text of this panel.
        PacketFlow_Item.OnItemAttributeLevelup.Remove(ShowEffect);
        SortStonesFirst(false);
        DescribeBag("");
    }

    protected override long ExpOf(InvenItemClient item) => item.AttributeExp;

    /// <summary>
    /// The attribute is checked separately because CheckItemMaxLevel is false for an item without
    /// one.
    /// </summary>
    protected override bool TakesMaterials(InvenItemClient main) => main.AttributeOptionData is not null && !CheckItemMaxLevel(main);

    /// <summary>
    /// This is the limit set by the item's present level and grade, not only the end of the table.
    /// Without an attribute the comparison is with null and gives false.
    /// </summary>
    protected override bool CheckItemMaxLevel(InvenItemClient item) => AttributeRules.Loaded.IsHeldBack(item);

    protected override void OnClickInvenItem_Impl(InvenItemClient? item)
    {
        if (GetGrowInfo.MainItem is not null)
            SetMaterial(item);
        else if (item is not null)
            SetMain(item);
    }

    protected override void SetMaterial(InvenItemClient? item)
    {
        // Only a stone that is not yet chosen needs an amount. Equipment, null and stones already
        // chosen take the ordinary path of the base class.
        if (item is not { itemData.IsAttribuateStone: true } || GetGrowInfo.HasMaterial(item))
        {
            base.SetMaterial(item);
            return;
        }

        // Checked before the popup opens, so a stone that cannot be used brings its message rather
        // than a question about the amount.
        var usable = GetGrowInfo.GetExpectedAttriubteStoneCount(item, out var result);
        if (!Accepts(result))
            return;

        // The handler is static and shared by users of the popup, so it is set right before each
        // opening.
        UI_UseItemAmountManualPopup.OnUseItem = AddStones;
        UI_UseItemAmountManualPopup.TryUseItem(item, TextEnum.UI_ATTRIBUTE_ITEM_INFO_9.Text(), usable);
    }

    protected override void Refresh_Develop()
    {
        base.Refresh_Develop();
        var option = GetGrowInfo.MainItem?.AttributeOptionData;
        m_AttributeIcon.ShowIf(option is not null);
        // Cleared before the early return, and before Explain, which writes nothing when growth is
        // possible and the bag has items. Otherwise an earlier reason would stay on display.
        DescribeBag("");
        if (option is null)
            return;

        ItemLooks.SetSprite(m_AttributeIcon, option.AttributeIcon);
        Explain(GetGrowInfo.MainItem!, option.AttributeOptionGroupID, option.AttributeLevel);
    }

    protected override void ShowStats(InvenItemClient expected) => m_Status.ShowStat(StatOf(GetGrowInfo.MainItem!), StatOf(expected));

    /// <summary>
    /// The top level is taken from the expected item, whose level and grade decide it.
    /// </summary>
    protected override void ShowProgress(InvenItemClient expected, long exp) => ShowLevel(exp, AttributeRules.Loaded.TopLevel(expected), expected.grade);

    protected override void ShowErrorMessage(Result result)
    {
        base.ShowErrorMessage(result);
        if (result == Result.Attribute_Levelup_Required_ItemLevel)
            UI_BMessageBox.Show(TextEnum.UI_ATTRIBUTE_UPGRADE_POPUP_1);
    }

    protected override void SendPacket() => AskForValuables(() => PacketFlow_Item.CS_ItemAttributeGrowLv(GetGrowInfo));

    protected override void ShowResult(int serial)
    {
        CreatePopUp(serial);
        CreatePopUp().SetActiveAttributeEffect(true, serial);
    }

    /// <summary>
    /// Null for an item without an attribute, so the comparison in ShowStats may get null on either
    /// side.
    /// </summary>
    private static StatusObjectData? StatOf(InvenItemClient item) => item.AttributeOptionData is { } option ? StatusObjectData.Create(option.StatusIndex, option.StatusValue) : null;

    private static void SortStonesFirst(bool isOn)
    {
        // The flag is set on the comparer before the Store is given it, so that the new order
        // applies to this filtering.
        UI_CharacterInfo.comparer_complex.apply_attribute_stone = isOn;
        Store.SortForced = true;
        Store.SetFilterComplex(UI_CharacterInfo.comparer_complex, true);
    }

    private static void DescribeBag(string text)
    {
        // Does nothing while the bag screen is not there.
        if (PacketFlow.TryGetScreen<UI_CharacterInfo>(out var bag))
            bag.InventoryDesc(text);
    }

    private void AddStones(InvenItemClient stone, ushort count)
    {
        // The popup answers later, when the panel may be gone or the main item cleared. The checks
        // run from left to right, so in those cases no stone is added and no message appears.
        if (this.Exists() && GetGrowInfo.MainItem is not null && Accepts(GetGrowInfo.AddMaterialStone(stone, count)))
            ShowMaterial(LastMaterial);
    }

    /// <summary>Tells why the attribute cannot grow, or that the bag has nothing for it.</summary>
    private void Explain(InvenItemClient main, int group, int level)
    {
        // The final limits are tested first. An attribute at its highest level also counts as held
        // back, and would otherwise bring the advice about the item's level.
        if (Levels.IsMaxLevel(group, level) || Levels.IsMaxLevelByGrade(group, level, ItemLevelDataTable.instance.GetMaxLevelByGrade(main.grade, E_ITEM_GROW_TYPE.LEVUP_EQUIP)))
        {
            m_textDesc.Text = TextEnum.UI_ATTRIBUTE_UPGRADE_INFO_5.Text();
            DescribeBag(TextEnum.UI_ATTRIBUTE_UPGRADE_INFO_6.Text());
        }
        else if (CheckItemMaxLevel(main))
        {
            // The search passes over the rows of lower grades, which hold a better item back all the same.
            var itemLevel = Levels.GetLevelData(group, level)?.RequiredItemLevel ?? Levels.GetUpgradeNextLevel(main.level, (ItemGrades)main.grade, group);
            m_textDesc.Text = TextEnum.UI_ATTRIBUTE_UPGRADE_INFO_3.Text(itemLevel, level, Levels.GetRequiredAttributeLevel(main.level, group));
            DescribeBag(TextEnum.UI_ATTRIBUTE_UPGRADE_INFO_4.Text());
        }
        else if (Store.FilteredItemCount == 0)
        {
            // Reached only when the attribute can still grow, so the empty bag is the remaining
            // obstacle.
            DescribeBag(TextEnum.UI_ATTRIBUTE_UPGRADE_INFO_7.Text());
        }
    }
}
