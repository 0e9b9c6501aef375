/// <summary>Moves the random options of one costume, the material, to another. The material is chosen first.</summary>
public sealed class ItemGrowInfo_OptionTransfer : ItemGrowInfo_SingleMaterial
{
    public const string PriceKey = "AvatarTurnOverRuby";

    public int Cost => CommonConfigDataTable.instance.FindIntValue(PriceKey, 0);

    public override E_PRICE_TYPE CostType => E_PRICE_TYPE.CASH;
    public override bool HasMaterialSocket => false;

    public bool CanItemOptionTransfer(InvenItemClient? item) => item is { CanOptionTransfer: true };

    public override long CalcMaterialsValue_Cost() => Cost;

    /// <summary>
    /// A null material fails the pattern in CanItemOptionTransfer, so HasRandomOption is read only
    /// from a real item.
    /// </summary>
    public override Result SetMaterial_Check(InvenItemClient? material) =>
        CanItemOptionTransfer(material) && material!.HasRandomOption ? Result.Success : Result.OptionTransfer_Substandard;

    /// <summary>
    /// Without a material the right side is null, which equals no sub type, so every item is
    /// refused until the material is there.
    /// </summary>
    public override Result SetMain_Check(InvenItemClient item) =>
        CanItemOptionTransfer(item) && item.itemData.SubType == MaterialItem?.itemData.SubType ? Result.Success : Result.OptionTransfer_Substandard;

    /// <summary>
    /// Before a material is chosen, this lists the givers: unequipped items with random options.
    /// Afterwards it lists receivers of the same sub type, which may be equipped and need no
    /// options.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) => item is not null && GrowthRules.TakesPartInTransfer(item) && item != MainItem && (MaterialItem is { } source
        ? item != source && item.itemData.SubType == source.itemData.SubType
        : item.HasRandomOption && !IsEquipped(item));
}
