/*
 * Pairs the dungeon packets that come from the server with the static methods that receive them.
 * Each Row call names a packet type and passes its handler as a method group, so nothing is
 * handled while the rows are being listed. The handlers are divided between PacketFlow_Indun and
 * PacketFlow_SpecialDungeon.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void DungeonRows()
    {
        Row<SC_IndunJoin>(PacketFlow_Indun.Recv_SC_IndunJoin);
        // Some handlers carry the packet's own name and others add Recv_, so search for both forms
        // when tracing a packet.
        Row<SC_IndunResult>(PacketFlow_Indun.SC_IndunResult);
        Row<SC_IndunInfo>(PacketFlow_Indun.SC_IndunInfo);
        Row<SC_IndunAccrueRewardGet>(PacketFlow_Indun.SC_IndunAccrueRewardGet);
        Row<SC_IndunEntryReset>(PacketFlow_Indun.SC_IndunEntryReset);
        Row<SC_IndunPlayPause>(PacketFlow_Indun.SC_IndunPlayPause);
        Row<SC_IndunHistory>(PacketFlow_Indun.Recv_SC_IndunHistory);
        Row<SC_GenocideDungeonInfo>(PacketFlow_Indun.Recv_SC_GenocideDungeonInfo);
        Row<SC_GenocideDungeonJoinMatchNotify>(PacketFlow_Indun.Recv_SC_GenocideDungeonJoinMatchNotify);
        Row<SC_GenocideDungeonBuffBuy>(PacketFlow_Indun.Recv_SC_GenocideDungeonBuffBuy);
        Row<SC_GenocideDungeonFieldState>(PacketFlow_Indun.Recv_SC_GenocideDungeonFieldState);
        Row<SC_GenocideDungeonResultConfirm>(PacketFlow_Indun.Recv_SC_GenocideDungeonResultConfirm);
        Row<SC_GenocideDungeonNoti>(PacketFlow_Indun.Recv_SC_GenocideDungeonNoti);
        // From here on the handlers belong to PacketFlow_SpecialDungeon, even for this packet with
        // its SC_Indun prefix.
        Row<SC_IndunAccrueRewardStatus>(PacketFlow_SpecialDungeon.Recv_SC_IndunAccrueRewardStatus);
        Row<SC_WeekDayDungeonInfo>(PacketFlow_SpecialDungeon.Recv_SC_WeekDayDungeonInfo);
        Row<SC_WeekDayDungeonStart>(PacketFlow_SpecialDungeon.Recv_SC_WeekDayDungeonStart);
        Row<SC_WeekDayDungeonResult>(PacketFlow_SpecialDungeon.Recv_SC_WeekDayDungeonResult);
    }
}
