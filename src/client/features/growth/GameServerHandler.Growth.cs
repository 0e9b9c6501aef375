/*
 * Ties the server's replies about item growth to the code that takes them. In each row the type
 * argument is the packet class and the method passed in is its handler in PacketFlow_Item, so a
 * reply and its handler meet only in that row. The rows decide nothing about the outcome of an
 * operation; that is left to the handlers.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void GrowthRows()
    {
        // Packet and handler names need not agree: SC_ItemGrowLv goes to SC_ItemLevelup and
        // SC_ItemPolishGrowLv to SC_ItemPolishLevelup. Follow the row, not the name, to find a
        // handler.
        Row<SC_ItemGrowLv>(PacketFlow_Item.SC_ItemLevelup);
        Row<SC_ItemGrowOverLv>(PacketFlow_Item.SC_ItemOverLevel);
        Row<SC_ItemGrowCompose>(PacketFlow_Item.SC_ItemCompose);
        Row<SC_ItemGrowUpgrade>(PacketFlow_Item.SC_ItemUpgrade);
        Row<SC_ItemSoulStoneAttach>(PacketFlow_Item.SC_ItemSoulStoneAttach);
        Row<SC_ItemSoulStoneDetach>(PacketFlow_Item.SC_ItemSoulStoneDetach);
        Row<SC_SoulStoneGrowLv>(PacketFlow_Item.SC_SoulStoneGrowLv);
        Row<SC_ItemMagicEnchant>(PacketFlow_Item.SC_ItemMagicEnchant);
        Row<SC_ItemSuccession>(PacketFlow_Item.SC_ItemSuccession);
        Row<SC_SoulStoneUpgrade>(PacketFlow_Item.SC_SoulStoneUpgrade);
        Row<SC_SoulStoneCarve>(PacketFlow_Item.SC_SoulStoneCarve);
        Row<SC_SoulStoneCarveRollback>(PacketFlow_Item.SC_SoulStoneCarveRollback);
        Row<SC_ItemOptionTransfer>(PacketFlow_Item.SC_ItemOptionTransfer);
        Row<SC_ChangeRandomOption>(PacketFlow_Item.SC_ItemChangeRandomOption);
        Row<SC_ChangeRandomOptionRollback>(PacketFlow_Item.SC_ItemChangeRandomOptionRollback);
        Row<SC_ItemPolishGrowLv>(PacketFlow_Item.SC_ItemPolishLevelup);
        Row<SC_ItemPolishOptionOpen>(PacketFlow_Item.SC_ItemPolishOptionOpen);
        Row<SC_ItemPolishOptionChange>(PacketFlow_Item.SC_ItemPolishOptionChange);
        Row<SC_ItemPolishOptionChangeCommit>(PacketFlow_Item.SC_ItemPolishOptionChangeCommit);
        Row<SC_ItemAttributeGrowLv>(PacketFlow_Item.SC_ItemAttributeGrowLv);
        Row<SC_ItemAttributeSuccession>(PacketFlow_Item.SC_ItemAttributeSuccession);
        Row<SC_ItemEthosAttach>(PacketFlow_Item.SC_ItemEthosAttach);
        Row<SC_ItemEthosDetach>(PacketFlow_Item.SC_ItemEthosDetach);
        Row<SC_ItemDecomposition>(PacketFlow_Item.SC_ItemDecomposition);
        // Unlike the attach and detach replies above, this packet has no result code, so its
        // handler gets a list of states and no verdict.
        Row<SC_ItemEthosAttachment>(PacketFlow_Item.SC_ItemEthosAttachment);
        Row<SC_SoulItemEnchant>(PacketFlow_Item.SC_SoulItemEnchant);
        Row<SC_ItemWingGrowLv>(PacketFlow_Item.SC_ItemWingGrowLv);
    }
}
