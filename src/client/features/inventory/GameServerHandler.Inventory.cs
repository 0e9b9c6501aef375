/*
 * Binds the packets about items, coins, sales and tickets that come from the server to the static
 * methods that handle them. Each row pairs one packet type with one handler, and the PacketRows
 * attribute marks the method that holds the rows. Most handlers are in PacketFlow_Item, the sale
 * answers go to PacketFlow_Shop.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void InventoryRows()
    {
        Row<SC_InvenItem>(PacketFlow_Item.SC_InvenItem);
        Row<SC_UpdateCoinCash>(PacketFlow_Item.SC_UpdateCoinCash);
        Row<SC_ItemUpdateSlot>(PacketFlow_Item.SC_ItemUpdateSlot);
        Row<SC_ItemRewardMail>(PacketFlow_Item.SC_ItemRewardMail);
        Row<SC_ExpiredItems>(PacketFlow_Item.SC_ExpiredItems);
        Row<SC_FieldUseItem>(PacketFlow_Item.SC_FieldUseItem);
        Row<SC_ItemLock>(PacketFlow_Item.SC_ItemLock);
        Row<SC_ItemCombine>(PacketFlow_Item.SC_ItemCombine);
        Row<SC_ItemCombineLimit>(PacketFlow_Item.SC_ItemCombineLimit);
        Row<SC_SealedItemOpenMulti>(PacketFlow_Item.SC_SealedItemOpenMulti);
        Row<SC_CharacterWingCollectionGet>(PacketFlow_Item.SC_CharacterWingCollectionGet);
        Row<SC_CharacterWingCollectionSet>(PacketFlow_Item.SC_CharacterWingCollectionSet);
        Row<SC_ItemAttributeCollectionInit>(PacketFlow_Item.SC_ItemAttributeCollectionInit);
        Row<SC_ItemAttributeCollectionActive>(PacketFlow_Item.SC_ItemAttributeCollectionActive);
        // The handler's name differs from the packet's, so a search for the packet name alone does
        // not find it.
        Row<SC_CharacterSetUsedItemSet>(PacketFlow_Item.SC_CharacterSetCurrentItemSet);
        Row<SC_ItemSell>(PacketFlow_Shop.Recv_SC_ItemSell);
        Row<SC_ItemListSell>(PacketFlow_Shop.Recv_SC_ItemListSell);
        Row<SC_ItemCountSell>(PacketFlow_Shop.Recv_SC_ItemCountSell);
        // This handler sits in PacketFlow itself.
        Row<SC_RewardToInvenResult>(PacketFlow.SC_RewardToInvenResult);
        Row<SC_TicketSync>(PacketFlow_SpecialDungeon.Recv_SC_TicketSync);
    }
}
