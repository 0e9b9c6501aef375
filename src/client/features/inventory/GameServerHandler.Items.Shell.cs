/*
 * Binds item, sale and ticket packets to their handlers, one row for each packet type, in a method
 * marked with PacketRows. Its sale and ticket handlers bear the plain packet name, without a Recv_
 * prefix.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ItemShellRows()
    {
        Row<SC_UpdateCoinCash>(PacketFlow_Item.SC_UpdateCoinCash);
        Row<SC_ItemSell>(PacketFlow_Shop.SC_ItemSell);
        Row<SC_ItemListSell>(PacketFlow_Shop.SC_ItemListSell);
        Row<SC_ItemCountSell>(PacketFlow_Shop.SC_ItemCountSell);
        Row<SC_ItemUpdateSlot>(PacketFlow_Item.SC_ItemUpdateSlot);
        Row<SC_ItemLock>(PacketFlow_Item.SC_ItemLock);
        Row<SC_ItemRewardMail>(PacketFlow_Item.SC_ItemRewardMail);
        Row<SC_ItemCombine>(PacketFlow_Item.SC_ItemCombine);
        Row<SC_ItemCombineLimit>(PacketFlow_Item.SC_ItemCombineLimit);
        // Answers CS_ItemDecomposition; InventoryRows has no row for this packet.
        Row<SC_ItemDecomposition>(PacketFlow_Item.SC_ItemDecomposition);
        Row<SC_SealedItemOpenMulti>(PacketFlow_Item.SC_SealedItemOpenMulti);
        Row<SC_ExpiredItems>(PacketFlow_Item.SC_ExpiredItems);
        Row<SC_TicketSync>(PacketFlow_SpecialDungeon.SC_TicketSync);
        Row<SC_FieldUseItem>(PacketFlow_Item.SC_FieldUseItem);
    }
}
