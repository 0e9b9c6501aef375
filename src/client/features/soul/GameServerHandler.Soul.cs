/*
 * Binds three soul messages to their handlers in PacketFlow_Awaken; a handler without a row here
 * is not reached through this table.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void SoulRows()
    {
        Row<SC_CharacterSoulItemUnequipAllSet>(PacketFlow_Awaken.SC_CharacterSoulItemUnequipAllSet);
        Row<SC_CharacterSoulSphereEnchant>(PacketFlow_Awaken.SC_CharacterSoulSphereEnchant);
        Row<SC_SoulItemEnchantTopLevelCharacterList>(PacketFlow_Awaken.Recv_SC_SoulItemEnchantTopLevelCharacterList);
    }
}
