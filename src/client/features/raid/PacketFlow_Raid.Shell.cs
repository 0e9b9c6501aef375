public static partial class PacketFlow_DimensionRaid
{
    /// <summary>
    /// Returns at once whatever the arguments, so a caller must not count on a join reply following
    /// from it.
    /// </summary>
    public static void CS_DimensionRaidJoin(uint hostIndex, long joinKey, bool isReconnect) { }

    /// <summary>
    /// Sends nothing either; the invitation's state is left to the caller.
    /// </summary>
    public static void CS_DimensionRaidInviteCancel(uint hostIndex, int gameServerIndex) { }
}

public static partial class PacketFlow_DimensionRaid
{
    /// <summary>
    /// The message itself is not passed on: the manager learns just that matching has started.
    /// </summary>
    public static void Recv_SC_DimensionRaidMatchingStart(SC_DimensionRaidMatchingStart message) => PartyPlayManager.instance.SC_DimensionRaidMatchingStart();

    public static void Recv_SC_DimensionRaidMatchingResult(SC_DimensionRaidMatchingResult message) => PartyPlayManager.instance.SC_DimensionRaidMatchingResult(message);

    public static void Recv_SC_DimensionRaidInvite(SC_DimensionRaidInvite message) => PartyPlayManager.instance.SC_DimensionRaidInvite(message);

    public static void Recv_SC_DimensionRaidJoin(SC_DimensionRaidJoin message) => PartyPlayManager.instance.SC_DimensionRaidJoin(message);

    public static void Recv_SC_DimensionRaidPlayResult(SC_DimensionRaidPlayResult message) => PartyPlayManager.instance.SC_DimensionRaidPlayResult(message);

    /// <summary>
    /// Takes the message and drops it, so its row in the handler still has a receiver.
    /// </summary>
    public static void Recv_SC_DimensionRaidPlayInfo(SC_DimensionRaidPlayInfo message) { }

    /// <summary>
    /// The manager's method has another name here, PlayReward instead of Reward; search for both
    /// when following this message.
    /// </summary>
    public static void Recv_SC_DimensionRaidReward(SC_DimensionRaidReward message) => PartyPlayManager.instance.SC_DimensionRaidPlayReward(message);

    /// <summary>
    /// Dropped, as are the personal record and both detail messages below: no ranking data is kept
    /// from them.
    /// </summary>
    public static void Recv_SC_DimensionRaidRankingRecord(SC_DimensionRaidRankingRecord message) { }

    public static void Recv_SC_DimensionRaidPersonalRecord(SC_DimensionRaidPersonalRecord message) { }

    public static void Recv_SC_DimensionRaidRankingRecordDetail(SC_DimensionRaidRankingRecordDetail message) { }

    public static void Recv_SC_DimensionRaidPersonalRecordDetail(SC_DimensionRaidPersonalRecordDetail message) { }

    /// <summary>
    /// Here too the name changes on the way, from StatusNotify to PlayStatusNotify.
    /// </summary>
    public static void Recv_SC_DimensionRaidStatusNotify(SC_DimensionRaidStatusNotify message) => PartyPlayManager.instance.SC_DimensionRaidPlayStatusNotify(message);
}
