/*
 * Ties packets about a character's public info, slots and vigor to their handlers; both vigor
 * packets go to PacketFlow_Vigor.Recv.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void CharacterStatusRows()
    {
        Row<SC_CharacterPublicInfo>(PacketFlow_Friend.Recv_SC_CharacterPublicInfo);
        Row<SC_CharacterSlotStatusNoti>(PacketFlow.SC_CharacterSlotStatusNoti);
        Row<SC_CharacterVigor>(PacketFlow_Vigor.Recv);
        Row<SC_ResetCharacterVigor>(PacketFlow_Vigor.Recv);
    }
}
