/// <summary>Turns an item of full level into the one of the next grade, for gold and a material.</summary>
public class ItemGrowInfo_Upgrade : ItemGrowInfo_FixedMaterial
{
    public ItemGrowCostData? costData { get; set; }
    public ItemDataBlock.Handle materialData { get; set; }

    public int HasMaterialCount => IsMaterialKnown ? HeldCount(materialData.Index) : 0;
    public int NeedMaterialCount => IsMaterialKnown ? costData!.ItemCount : 0;
    public bool HasEnoughMaterial => IsMaterialKnown && IsObtainable(materialData.Index, NeedMaterialCount);
    public override bool CanGrow => base.CanGrow && HasEnoughMaterial;

    /// <summary>
    /// Both parts are needed, because a cost row can name an item that the pool does not give. This
    /// test is also what permits costData! in NeedMaterialCount.
    /// </summary>
    private bool IsMaterialKnown => costData is not null && materialData.IsNotNull;

    public ItemGrowCostData? GetCostData(InvenItemClient? item) => item is null ? null : GrowthRules.Loaded.UpgradeCost(item);

    public InvenItemClient? GetCostItemData() => InvenItemClient.Create(materialData);

    /// <summary>
    /// Accepts an item without a cost row too. The price is then 0, but CanGrow stays false because
    /// the material is unknown.
    /// </summary>
    public override Result SetMain_Check(InvenItemClient item)
    {
        costData = GetCostData(item);
        materialData = ItemDataTable.instance.GetItemFromPool(costData?.RefItemIndex ?? 0);
        return Result.Success;
    }

    public override long CalcMaterialsValue_Cost() => costData?.Coin ?? 0;

    /// <summary>
    /// Both fields go together, so no count or price of the former item is left behind.
    /// </summary>
    public override void Clear()
    {
        base.Clear();
        (costData, materialData) = (null, default);
    }

    /// <summary>The item of the next grade at level 1, with the options of this one.</summary>
    public InvenItemClient? GetExpectInvenItem()
    {
        // Gives null as well when no item can be created for the next grade.
        if (MainItem is not { } main || InvenItemClient.Create(ItemDataTable.instance.GetItemFromPool(main.itemData.nextGradeItemIndex), level: 1) is not { } expected)
            return null;

        // The options are copied into the new item's own collections, so the preview does not
        // share those of the main item.
        main.options.CopyTo(expected.options);
        main.bonus_options.CopyTo(expected.bonus_options);
        return expected;
    }

    /// <summary>
    /// A pet is measured against its own max_level, everything else against the common
    /// EquipmentMaxLevel.
    /// </summary>
    public bool CanUpgradeItem(InvenItemClient? item) =>
        item is not null && GrowthRules.CanUpgrade(item, item.itemData.Type == E_ITEM_TYPE.PET ? item.max_level : ItemOptionData.EquipmentMaxLevel);

    /// <summary>
    /// The chosen item leaves the list unless it is a pet. Without a main item the type is null, so
    /// everything that can be upgraded is shown.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) => CanUpgradeItem(item) && (item!.serial != MainSerial || MainItem?.itemData.Type is null or E_ITEM_TYPE.PET);

    /// <summary>
    /// Only the target is sent; the material and the price are not part of the request.
    /// </summary>
    public CS_ItemGrowUpgrade CreatePacket() => new() { targetItem = MainSerial };
}
