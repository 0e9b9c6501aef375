/*
 * Binds the moonstone packets that come from the server to their handlers in PacketFlow_Moonstone,
 * one row for each packet type, gathered in a method that PacketRows marks.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void MoonstoneRows()
    {
        Row<SC_MoonstoneSlotList>(PacketFlow_Moonstone.SC_MoonstoneSlotList);
        Row<SC_MoonstoneEquip>(PacketFlow_Moonstone.SC_MoonstoneEquip);
        Row<SC_MoonstoneBonusEnchant>(PacketFlow_Moonstone.SC_MoonstoneBonusEnchant);
        Row<SC_MoonstoneGrowUpgrade>(PacketFlow_Moonstone.SC_MoonstoneGrowUpgrade);
        Row<SC_MoonstoneGrowCompletion>(PacketFlow_Moonstone.SC_MoonstoneGrowCompletion);
        Row<SC_MoonstoneBonusEnchantReset>(PacketFlow_Moonstone.SC_MoonstoneBonusEnchantReset);
    }
}
