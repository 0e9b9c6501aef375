/// <summary>
/// Gives the growth operations for soul stones, polishing, attributes, option change and ethos
/// weapons a common base, with a cost of 0 and no item visible in the bag. The request methods of
/// PacketFlow_Item get their packets from the derived models, which create them with default
/// fields.
/// </summary>
public abstract class ItemGrowInfo_Unbuilt : ItemGrowInfo_Base
{
    /// <summary>
    /// With a cost of 0, HasEnoughPrice holds for any balance that is not negative.
    /// </summary>
    public override long CalcMaterialsValue_Cost() => 0;

    /// <summary>
    /// tab_Click asks this, so an item coming from another tab is not handed to such an operation.
    /// </summary>
    public override bool IsVisible_In_Inventory(InvenItemClient? item) => false;
}

public partial class ItemGrowInfo_SoulStoneEquip : ItemGrowInfo_Unbuilt
{
    public CS_ItemSoulStoneAttach CreateAttachPacket() => new();

    public CS_ItemSoulStoneDetach CreateDetachPacket() => new();
}

public partial class ItemGrowInfo_SoulStoneLevelup : ItemGrowInfo_Unbuilt
{
    public CS_SoulStoneGrowLv CreatePacket() => new();
}

public partial class ItemGrowInfo_SoulStoneUpgrade : ItemGrowInfo_Unbuilt
{
    public CS_SoulStoneUpgrade CreatePacket() => new();
}

public partial class ItemGrowInfo_SoulStoneCraft : ItemGrowInfo_Unbuilt
{
    public CS_SoulStoneCarve CreatePacket(bool isRetryCarve) => new();
}

public partial class ItemGrowInfo_Polishing : ItemGrowInfo_Unbuilt
{
    public CS_ItemPolishGrowLv CreatePacket() => new();
}

public partial class ItemGrowInfo_Attribute : ItemGrowInfo_Unbuilt
{
    public CS_ItemAttributeGrowLv CreatePacket() => new();
}

public partial class ItemGrowInfo_OptionChange : ItemGrowInfo_Unbuilt;

public partial class ItemGrowInfo_EthosEquip : ItemGrowInfo_Unbuilt;

public partial class UI_OptionChange_Popup : UIPopup
{
    public void Init(int itemSerial) { }
}
