/*
 * Registers a PacketFlow_Rune handler for each rune message listed; a new message needs its own
 * row here to be handled in the same way.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void RuneRows()
    {
        Row<SC_RuneEquip>(PacketFlow_Rune.SC_Equip);
        Row<SC_RuneUnequip>(PacketFlow_Rune.SC_UnEquip);
        Row<SC_RuneReinforce>(PacketFlow_Rune.SC_Reinforce);
        Row<SC_RuneReinforceInit>(PacketFlow_Rune.SC_RuneReinforceInit);
        Row<SC_RuneCompose>(PacketFlow_Rune.SC_Compose);
        Row<SC_RuneUpgrade>(PacketFlow_Rune.SC_Upgrade);
        Row<SC_RuneRelicList>(PacketFlow_Rune.SC_RelicList);
    }
}
