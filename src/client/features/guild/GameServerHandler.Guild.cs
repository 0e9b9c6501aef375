/*
 * Ties guild packets for gifted buffs, name changes and shop rewards to their handlers in
 * PacketFlow_Guild.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void GuildRows()
    {
        Row<SC_GuildMemberGiftBuff>(PacketFlow_Guild.Recv_SC_GuildMemberGiftBuff);
        Row<SC_GuildChangeName>(PacketFlow_Guild.Recv_SC_GuildChangeName);
        Row<SC_ItemShopGuildReward>(PacketFlow_Guild.SC_ItemShopGuildReward);
    }
}
