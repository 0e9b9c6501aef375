/// <summary>Raises the highest level of an item, which takes copies of it or essences.</summary>
public sealed class ItemGrowInfo_OverLevel() : ItemGrowInfo_MultiMaterial(GrowthRules.MostOverLevelMaterials)
{
    /// <summary>
    /// The count has to match exactly; one material too many blocks the operation just as one too
    /// few does.
    /// </summary>
    public override bool CanGrow => base.CanGrow && MaterialItems.Count == GetNeedMaterialCount();

    public int GetMaxLevel(InvenItemClient? item) => InvenItemClient.GetMaxLevel(item);

    public int GetNeedMaterialCount() => GetNeedMaterialCount(MainItem);

    public int GetNeedMaterialCount(InvenItemClient? item) => item is null ? 0 : GrowthRules.Loaded.OverLevelMaterialCount(item);

    public override Result SetMain_Check(InvenItemClient item)
    {
        // The constructor's limit is only a starting value. Each main item brings its own here,
        // the same number that CanGrow compares with.
        Material_MaxCount = GetNeedMaterialCount(item);
        return Result.Success;
    }

    /// <summary>
    /// Counts the essences already chosen plus this one: with two in the list, AllowsEssences is
    /// asked about three. Other materials skip the question.
    /// </summary>
    public override Result AddMaterial_Check(InvenItemClient item) =>
        IsEssence(item) && MainItem is not null && !GrowthRules.AllowsEssences(MainItem, MaterialItems.Count(IsEssence) + 1) ? Result.OverLevel_Essence_Full : Result.Success;

    public override long CalcMaterialsValue_Cost() => MainItem is null ? 0 : GrowthRules.Loaded.OverLevelCost(MainItem)?.Coin ?? 0;

    public InvenItemClient? GetExpectInvenItem()
    {
        var expected = MainItem is null ? null : InvenItemClient.Create(MainItem);
        // The preview rises only when the materials suffice and the cap is not reached. With three
        // needed and two chosen, it shows the present over_level.
        if (expected is { over_level: < GrowthRules.MaxOverLevel } && MaterialItems.Count >= GetNeedMaterialCount())
            expected.over_level++;
        return expected;
    }

    public override bool IsVisible_In_Inventory(InvenItemClient? item) => item is not null
        && (MainItem is null ? GrowthRules.CanOverLevel(item) : GrowthRules.FeedsOverLevel(MainItem, item) && !IsEquipped(item) && item.IsEthosEmptyEquipWeaponSlot);

    /// <summary>
    /// Passes the constant maximum and not Material_MaxCount, which changes with the main item.
    /// </summary>
    public CS_ItemGrowOverLv CreatePacket() => new() { itemSerialMain = MainSerial, itemSerialMaterialArr = MaterialSerials(GrowthRules.MostOverLevelMaterials) };

    private static bool IsEssence(InvenItemClient item) => item.itemData.Type == E_ITEM_TYPE.ESSENCE_OVERLV;
}
