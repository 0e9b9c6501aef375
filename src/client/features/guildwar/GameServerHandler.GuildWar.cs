/*
 * Ties the guild war and guild dungeon packets from the server to the methods that receive them,
 * one row for each packet type. The type argument says which packet is meant, and the method
 * beside it is where that packet goes. The rows hold no logic of their own, so a change to how a
 * packet is handled belongs in PacketFlow_Guild or PacketFlow_GuildDungeon.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    /// <summary>
    /// A new guild war packet needs its own row here as well as a receiver.
    /// </summary>
    [PacketRows]
    private void GuildWarRows()
    {
        Row<SC_GuildWarInfo>(PacketFlow_Guild.Recv_SC_GuildWarInfo);
        Row<SC_GuildWarProgressNotify>(PacketFlow_Guild.Recv_SC_GuildWarProgressNotify);
        Row<SC_GuildWarMatchupDataDetail>(PacketFlow_Guild.Recv_SC_GuildWarMatchupDataDetail);
        Row<SC_GuildWarReq>(PacketFlow_Guild.Recv_SC_GuildWarReq);
        Row<SC_GuildWarReqInfoDelivery>(PacketFlow_Guild.Recv_SC_GuildWarReqInfoDelivery);
        // Easily confused with the next row: this one is about matching, that one about matchup
        // data, and each has its own receiver.
        Row<SC_GuildWarMatchingInfoDelivery>(PacketFlow_Guild.Recv_SC_GuildWarMatchingInfoDelivery);
        Row<SC_GuildWarMatchupDataDelivery>(PacketFlow_Guild.Recv_SC_GuildWarMatchupDataDelivery);
        Row<SC_GuildWarInvite>(PacketFlow_Guild.Recv_SC_GuildWarInvite);
        Row<SC_GuildWarInviteMember>(PacketFlow_Guild.Recv_SC_GuildWarInviteMember);
        Row<SC_GuildWarJoin>(PacketFlow_Guild.Recv_SC_GuildWarJoin);
        Row<SC_GuildWarMatchupPlayInfo>(PacketFlow_Guild.Recv_SC_GuildWarMatchupPlayInfo);
        Row<SC_GuildWarMatchupResult>(PacketFlow_Guild.Recv_SC_GuildWarMatchupResult);
        Row<SC_GuildWarSetCommander>(PacketFlow_Guild.Recv_SC_GuildWarSetCommander);
        Row<SC_GuildWarRewardInfo>(PacketFlow_Guild.Recv_SC_GuildWarRewardInfo);
        Row<SC_GuildWarRewardReceive>(PacketFlow_Guild.Recv_SC_GuildWarRewardReceive);
        // The plain ranking and its search are separate packets with separate receivers, as are
        // the hall of fame board and its search below.
        Row<SC_GuildWarSeasonBundleRank>(PacketFlow_Guild.Recv_SC_GuildWarSeasonBundleRank);
        Row<SC_GuildWarSeasonBundleRankSearch>(PacketFlow_Guild.Recv_SC_GuildWarSeasonBundleRankSearch);
        Row<SC_GuildWarHallOfFameBoard>(PacketFlow_Guild.Recv_SC_GuildWarHallOfFameBoard);
        Row<SC_GuildWarHallOfFameBoardSearch>(PacketFlow_Guild.Recv_SC_GuildWarHallOfFameBoardSearch);
        Row<SC_GuildWarPersonalRecord>(PacketFlow_Guild.Recv_SC_GuildWarPersonalRecord);
    }

    [PacketRows]
    private void GuildDungeonRows()
    {
        // In this group the receiver bears the same name as its packet type, without the Recv_ of
        // the war rows.
        Row<SC_GuildDungeonInfo>(PacketFlow_GuildDungeon.SC_GuildDungeonInfo);
        Row<SC_GuildDungeonScoreBoard>(PacketFlow_GuildDungeon.SC_GuildDungeonScoreBoard);
        Row<SC_GuildDungeonFieldStateResponse>(PacketFlow_GuildDungeon.SC_GuildDungeonFieldStateResponse);
        Row<SC_GuildDungeonResultResponse>(PacketFlow_GuildDungeon.SC_GuildDungeonResultResponse);
        Row<SC_GuildDungeonRewardInfo>(PacketFlow_GuildDungeon.SC_GuildDungeonRewardInfo);
        Row<SC_GuildDungeonRewardReceive>(PacketFlow_GuildDungeon.SC_GuildDungeonRewardReceive);
        Row<SC_GuildDungeonNotify>(PacketFlow_GuildDungeon.SC_GuildDungeonNotify);
    }
}
