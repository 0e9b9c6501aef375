public static partial class PacketFlow_Guild
{
    /// <summary>
    /// The body is empty, so the war data stays as it was.
    /// </summary>
    public static void Recv_SC_GuildWarInfo(SC_GuildWarInfo reply) { }

    public static void Recv_SC_GuildWarProgressNotify(SC_GuildWarProgressNotify reply) { }

    public static void Recv_SC_GuildWarMatchupDataDetail(SC_GuildWarMatchupDataDetail reply) { }

    /// <summary>
    /// Does not look at the result, so acceptance and refusal end alike, with no message.
    /// </summary>
    public static void Recv_SC_GuildWarReq(SC_GuildWarReq reply) { }

    public static void Recv_SC_GuildWarReqInfoDelivery(SC_GuildWarReqInfoDelivery reply) { }

    /// <summary>
    /// Compares no guild number and ends no call.
    /// </summary>
    public static void Recv_SC_GuildWarMatchingInfoDelivery(SC_GuildWarMatchingInfoDelivery reply) { }

    public static void Recv_SC_GuildWarMatchupDataDelivery(SC_GuildWarMatchupDataDelivery reply) { }

    /// <summary>
    /// Opens no invite box and keeps no join key.
    /// </summary>
    public static void Recv_SC_GuildWarInvite(SC_GuildWarInvite reply) { }

    public static void Recv_SC_GuildWarInviteMember(SC_GuildWarInviteMember reply) { }

    /// <summary>
    /// Starts no loading and passes nothing to GuildWarManager.
    /// </summary>
    public static void Recv_SC_GuildWarJoin(SC_GuildWarJoin reply) { }

    public static void Recv_SC_GuildWarMatchupPlayInfo(SC_GuildWarMatchupPlayInfo reply) { }

    public static void Recv_SC_GuildWarMatchupResult(SC_GuildWarMatchupResult reply) { }

    public static void Recv_SC_GuildWarSetCommander(SC_GuildWarSetCommander reply) { }

    public static void Recv_SC_GuildWarRewardInfo(SC_GuildWarRewardInfo reply) { }

    /// <summary>
    /// Leaves inventory and reward state untouched and raises no reward update.
    /// </summary>
    public static void Recv_SC_GuildWarRewardReceive(SC_GuildWarRewardReceive reply) { }

    public static void Recv_SC_GuildWarSeasonBundleRank(SC_GuildWarSeasonBundleRank reply) { }

    /// <summary>
    /// A guild that is not found and one that is give the same outcome: nothing happens.
    /// </summary>
    public static void Recv_SC_GuildWarSeasonBundleRankSearch(SC_GuildWarSeasonBundleRankSearch reply) { }

    public static void Recv_SC_GuildWarHallOfFameBoard(SC_GuildWarHallOfFameBoard reply) { }

    public static void Recv_SC_GuildWarHallOfFameBoardSearch(SC_GuildWarHallOfFameBoardSearch reply) { }

    /// <summary>
    /// The record is copied neither to the war data nor to the member info.
    /// </summary>
    public static void Recv_SC_GuildWarPersonalRecord(SC_GuildWarPersonalRecord reply) { }
}
