/// <summary>Merges two items of one grade and full level into a new one of the next.</summary>
public sealed class ItemGrowInfo_Compose : ItemGrowInfo_SingleMaterial
{
    public override long CalcMaterialsValue_Cost() => MainItem is null ? 0 : GrowthRules.Loaded.ComposeCost(MainItem);

    public override bool IsVisible_In_Inventory(InvenItemClient? item) => item is { IsEquippedMainEthosWeapon: false }
        && (MainItem is null ? GrowthRules.CanCompose(item) : GrowthRules.ComposesWith(MainItem, item) && item != MaterialItem && !IsEquipped(item));

    public CS_ItemGrowCompose CreatePacket() => new() { itemSerialMain = MainSerial, itemSerialSub = MaterialSerial };
}
