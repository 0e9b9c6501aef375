/// <summary>One attempt to raise a soul item's level. It can be made at a soul keeper only.</summary>
public sealed class ItemGrowInfo_SoulItemStrong : ItemGrowInfo_Enchant
{
    private const int WingGrade = 6;

    /// <summary>The row of the main item's next level.</summary>
    public SoulItemEnchantDataBlock.Handle EnchantData { get; set; }
    /// <summary>
    /// The item row of the material that EnchantData names. SetMain_Check sets the two together and
    /// Clear resets them together; if either is missing, Step is null.
    /// </summary>
    public ItemDataBlock.Handle MaterialData { get; set; }

    /// <summary>Stays off without enough scrolls, and outlasts <see cref="Clear"/>.</summary>
    public bool CanUseLuckyScroll { get; set => field = value && HasEnoughScrolls; }

    /// <summary>
    /// Being at the keeper is asked at each read, so the answer can change while the same item
    /// stays selected.
    /// </summary>
    public override bool CanGrow => base.CanGrow && UIPage_SoulItemInventory.IsAtKeeper;

    protected override E_CONTENT_TYPE Content => E_CONTENT_TYPE.SOUL_ITEM_ENCHANT;

    protected override Needs? Step => EnchantData.IsNull || MaterialData.IsNull
        ? null
        : new(EnchantData.MaterialItemIndex, EnchantData.MaterialItemCount, EnchantData.ScrollItemIndex, EnchantData.ScrollItemCount);

    /// <summary>
    /// Wings need grade 6; each other subtype follows the common lowest grade.
    /// </summary>
    public int GetMinGrade(E_ITEM_SUB_TYPE subType) => subType == E_ITEM_SUB_TYPE.EQUIP_WING ? WingGrade : GrowthRules.LowestEnchantGrade;

    public bool HasNextLevel(InvenItemClient? item) => item is not null && NextLevelOf(item).IsNotNull;

    /// <summary>
    /// Looks up the row for the next level before it assigns anything, so a refused item leaves the
    /// earlier rows in place.
    /// </summary>
    public override Result SetMain_Check(InvenItemClient item)
    {
        if (NextLevelOf(item) is not { IsNotNull: true } row)
            return Result.Enchant_No_Table;

        (EnchantData, MaterialData) = (row, ItemDataTable.instance.GetItemFromPool(row.MaterialItemIndex));
        return Result.Success;
    }

    /// <summary>
    /// Zero while no main item has set a row.
    /// </summary>
    public override long CalcMaterialsValue_Cost() => EnchantData.IsNull ? 0 : EnchantData.GoldCost;

    /// <summary>
    /// Back to null handles, after which Step is null and the cost 0.
    /// </summary>
    public override void Clear()
    {
        base.Clear();
        (EnchantData, MaterialData) = (default, default);
    }

    /// <summary>
    /// Offers soul equipment that is unlocked, has no expiry time above 0 and can still rise. The
    /// main item is left out so that it cannot be picked twice.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) =>
        item is { itemData.Type: E_ITEM_TYPE.SOUL_ITEM_EQUIP, isLock: false, nEpochTimeExpire: < 1 } && HasNextLevel(item) && item != MainItem;

    /// <summary>
    /// The material is found by its table index and sent as the serial of its stack, while level
    /// and count come straight from EnchantData; SetMain_Check must therefore have succeeded first.
    /// </summary>
    public CS_SoulItemEnchant CreatePacket() => new()
    {
        itemSerial = MainSerial,
        nextEnchantLevel = EnchantData.EnchantLevel,
        materialItemSerial = Store.GetPlayerInventory().GetStackableItem(EnchantData.MaterialItemIndex)?.serial ?? InvenItemClient.Invalid_Serial,
        materialItemCount = EnchantData.MaterialItemCount,
        isUseScroll = CanUseLuckyScroll,
    };

    /// <summary>
    /// Asks for exactly one level above the present one; an item at the top finds no row, which the
    /// callers see as a null handle.
    /// </summary>
    private static SoulItemEnchantDataBlock.Handle NextLevelOf(InvenItemClient item) =>
        SoulItemEnchantDataTable.instance.GetData(item.itemData.SubType, item.itemData.Index, item.enchant_level + 1);
}
