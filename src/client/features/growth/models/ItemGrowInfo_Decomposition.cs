/*
 * Models the breaking up of an item. SetMain_Check looks up the item's row in the decomposition
 * table and keeps it together with the reward built from it. CalcMaterialsValue_Cost multiplies
 * the price in that row by DecompositionCount, whereas CreatePacket takes its count as an
 * argument, so a caller has to pass the same number to both. Clear drops the row and the reward.
 */
using System.Diagnostics.CodeAnalysis;

/// <summary>Breaks an item, or some of a stack, into the reward that the table names for it.</summary>
public sealed class ItemGrowInfo_Decomposition : ItemGrowInfo_Base
{
    public ItemDecompositionData? ItemDecompositionData { get; private set; }
    public RewardItem? RewardItem { get; private set; }

    /// <summary>Outlasts <see cref="Clear"/>.</summary>
    public int DecompositionCount { get; set; }

    public override Result SetMain_Check(InvenItemClient item)
    {
        // Both properties are assigned only after this test, so a refused item leaves them as they
        // were.
        if (ItemDecompositionDataTable.instance.GetData(item) is not { } row)
        {
            CrashReporter.instance.LogException(new InvalidDataException($"[ItemDecompositionData] not found index : {item.index}"));
            return Result.Decomposition_No_Table;
        }

        (ItemDecompositionData, RewardItem) = (row, GetRewardItem(item));
        return Result.Success;
    }

    /// <summary>
    /// The cast comes before the product, which is therefore computed in 64 bits: 50,000 pieces at
    /// 100,000 each make 5,000,000,000, more than an int holds.
    /// </summary>
    public override long CalcMaterialsValue_Cost() => MainItem is null ? 0 : (long)(ItemDecompositionData?.DecompositionPrice ?? 0) * DecompositionCount;

    public override void Clear()
    {
        base.Clear();
        (ItemDecompositionData, RewardItem) = (null, null);
    }

    public RewardItem? GetRewardItem(InvenItemClient? item) => ItemDecompositionDataTable.instance.GetData(item) is { } row
        ? RewardItem.CreateRewardItem(row.RewardType, row.RewardRefIndex, row.RewardAmount, Selected?.CharacterTableIndex ?? 0, isUnique: false)
        : null;

    public bool CanDecompositionItem(InvenItemClient item) => CanDecompositionItem(item, out _);

    /// <summary>
    /// The row is assigned before the other tests, so data can be set although the answer is false,
    /// for example for an item that is equipped.
    /// </summary>
    public bool CanDecompositionItem(InvenItemClient item, [NotNullWhen(true)] out ItemDecompositionData? data) =>
        (data = ItemDecompositionDataTable.instance.GetData(item)) is not null && GrowthRules.CanDecompose(item, data) && item.IsEthosEmptyEquipWeaponSlot && !IsEquipped(item);

    /// <summary>
    /// The order of the arms matters: a pet stays listed even when it is the main item, because its
    /// arm comes before the comparison with MainItem.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) => item is not null && CanDecompositionItem(item) && item.itemData.Type switch
    {
        E_ITEM_TYPE.COSTUME => false,
        E_ITEM_TYPE.PET => true,
        E_ITEM_TYPE.SOULSTONE when item.SoulStoneOwner is not null => false,
        _ => item != MainItem,
    };

    /// <param name="itemSerials">Null for the main item.</param>
    public CS_ItemDecomposition CreatePacket(int itemCount, List<int>? itemSerials) =>
        new() { itemSerialVec = [.. (itemSerials ?? [MainSerial]).Select(serial => new DecompositionItem { itemSerial = serial, itemCount = itemCount })] };
}
