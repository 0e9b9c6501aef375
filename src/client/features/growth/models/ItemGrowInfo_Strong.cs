/// <summary>One attempt to raise an item's enchant level, for gold, magic dust and, if the player likes, scrolls.</summary>
public sealed class ItemGrowInfo_Strong : ItemGrowInfo_Enchant
{
    /// <summary>The row of the main item's next level.</summary>
    public MagicEnchantData? enchantData { get; private set; }
    public ItemDataBlock.Handle materialData { get; private set; }

    /// <summary>Stays off without enough scrolls.</summary>
    public bool use_scroll { get; set => field = value && HasEnoughScrolls; }

    /// <summary>
    /// Builds an item without a valid serial just to read its name.
    /// </summary>
    public string HasScrollName => Row is null ? "" : InvenItemClient.Create((uint)Row.required_scroll_index, InvenItemClient.Invalid_Serial)?.Name ?? "";

    protected override E_CONTENT_TYPE Content => E_CONTENT_TYPE.MAGICENCHANT;

    /// <summary>
    /// Null unless both the row and its dust item are known. The counts in the base class then fall
    /// to 0 and CanGrow to false.
    /// </summary>
    protected override Needs? Step => Row is null ? null : new(Row.magicdust_index, Row.magicdust_cost, Row.required_scroll_index, Row.required_scroll_cost);

    /// <summary>
    /// The price does not go through here: CalcMaterialsValue_Cost reads enchantData itself and so
    /// does not depend on the dust item.
    /// </summary>
    private MagicEnchantData? Row => materialData.IsNull ? null : enchantData;

    public int GetMinGrade(E_ITEM_SUB_TYPE subType) => GrowthRules.LowestEnchantGrade;

    /// <summary>
    /// The grade limit is the same for each sub type, since GetMinGrade ignores its argument. A
    /// missing table row marks the end of the levels.
    /// </summary>
    public bool HasNextLevel(InvenItemClient? item) => item is not null && item.grade >= GetMinGrade(item.itemData.SubType) && NextLevelOf(item) is not null;

    /// <summary>
    /// Tests only for a row of the next level; the grade limit and CanEnchant are applied by
    /// IsVisible_In_Inventory.
    /// </summary>
    public override Result SetMain_Check(InvenItemClient item)
    {
        if (NextLevelOf(item) is not { } row)
            return Result.Enchant_No_Table;

        (enchantData, materialData) = (row, ItemDataTable.instance.GetItemFromPool(row.magicdust_index));
        return Result.Success;
    }

    public override long CalcMaterialsValue_Cost() => enchantData?.gold_cost ?? 0;

    /// <summary>
    /// Setting use_scroll to false never reaches the scroll check in its setter, so the reset works
    /// although the row is already gone.
    /// </summary>
    public override void Clear()
    {
        base.Clear();
        (enchantData, materialData, use_scroll) = (null, default, false);
    }

    public override bool IsVisible_In_Inventory(InvenItemClient? item) => item is not null && GrowthRules.CanEnchant(item) && HasNextLevel(item) && item != MainItem;

    public CS_ItemMagicEnchant CreatePacket() => new() { itemSerial = MainSerial, useScroll = use_scroll };

    /// <summary>
    /// The table is keyed by the level to be reached: an item at enchant level 4 gets the row of
    /// level 5.
    /// </summary>
    private static MagicEnchantData? NextLevelOf(InvenItemClient item) => MagicEnchantDataTable.instance.GetData(item.itemData.SubType, item.enchant_level + 1);
}
