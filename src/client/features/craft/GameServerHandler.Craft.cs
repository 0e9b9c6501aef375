/*
 * Ties each craft packet type from the server to the PacketFlow_Item method that handles it, so
 * replies and notices reach the crafting state and screens.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void CraftRows()
    {
        Row<SC_CharacterCraft>(PacketFlow_Item.SC_CharacterCraft);
        Row<SC_CraftItem>(PacketFlow_Item.SC_CraftItem);
        Row<SC_CompleteToCraftItem>(PacketFlow_Item.SC_CompleteToCraftItem);
        Row<SC_CancelToCraftItem>(PacketFlow_Item.SC_CancelToCraftItem);
        Row<SC_CompleteToCraftItemImmediately>(PacketFlow_Item.SC_CompleteToCraftItemImmediately);
        Row<SC_CraftItemCondition>(PacketFlow_Item.SC_CraftItemCondition);
    }
}
