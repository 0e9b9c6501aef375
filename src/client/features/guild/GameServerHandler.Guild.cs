namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void GuildRows()
    {
        Row<SC_GuildMemberGiftBuff>(PacketFlow_Guild.Recv_SC_GuildMemberGiftBuff);
    }
}
