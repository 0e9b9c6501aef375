public partial class ItemGrowInfo_SoulItemStrong : ItemGrowInfo_FixedMaterial
{
    public override long CalcMaterialsValue_Cost() => 0;

    /// <summary>
    /// False for each item, null included, so a list filtered by it comes out empty.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) => false;

    public CS_SoulItemEnchant CreatePacket() => new();
}
