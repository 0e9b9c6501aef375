/*
 * Binds four server messages, on costumes, used item sets and the growth of wings, to the methods
 * of PacketFlow_Item that receive them.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void CostumeRows()
    {
        Row<SC_CharacterCostumeSet>(PacketFlow_Item.SC_CharacterCostumeSet);
        Row<SC_CharacterCostumeSetHost>(PacketFlow_Item.SC_CharacterCostumeSetHost);
        Row<SC_CharacterSetUsedItemSet>(PacketFlow_Item.SC_CharacterSetCurrentItemSet);
        Row<SC_ItemWingGrowLv>(PacketFlow_Item.SC_ItemWingGrowLv);
    }
}
