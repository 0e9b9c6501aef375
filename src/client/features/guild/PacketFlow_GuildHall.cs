/// <summary>Requests and replies about the guild's hall; <see cref="GuildHallManager"/> makes sense of them.</summary>
public static class PacketFlow_GuildHall
{
    /// <summary>
    /// Looked up at each use, so the class holds no state of its own.
    /// </summary>
    private static GuildHallManager Hall => GuildHallManager.instance;

    /// <summary>
    /// A second call while the first is unanswered is dropped, not queued, even if it asks for
    /// another guild. The screen stays usable meanwhile, as only the packet is locked.
    /// </summary>
    public static void CS_GuildHallInfo(long guildNumber)
    {
        if (PacketLock<CS_GuildHallInfo>.IsLock)
            return;
        // Set before sending, so that the handler is in place for the whole wait.
        PacketLock<CS_GuildHallInfo>.OnTimeOver = OnCS_GuildHallInfoTimeOver;
        PacketFlow.LockAndSend(new CS_GuildHallInfo { guildNo = guildNumber }, useScreenLock: false);
    }

    /// <summary>
    /// Passes null to the manager as the sign that no answer came in time; its receiver therefore
    /// has to accept null.
    /// </summary>
    public static void OnCS_GuildHallInfoTimeOver() => Hall.OnGuildHallInfoReceived(null);

    /// <summary>
    /// The manager works on the reply while the lock is still held, the reverse of the reservation
    /// and the join. A request for the info made from inside that call is therefore dropped by the
    /// IsLock check.
    /// </summary>
    public static void SC_GuildHallInfo(SC_GuildHallInfo reply)
    {
        Hall.OnGuildHallInfoReceived(reply);
        PacketLock<CS_GuildHallInfo>.Unlock();
    }

    /// <summary>
    /// No lock is taken, so its handler only passes the reply on.
    /// </summary>
    public static void CS_GuildHallMemberList(long guildNumber) => NetworkManager.instance.SendToGameServer(new CS_GuildHallMemberList { guildNo = guildNumber });

    public static void SC_GuildHallMemberList(SC_GuildHallMemberList reply) => Hall.OnGuildHallMemberListReceived(reply);

    public static void CS_GuildHallReservation(long guildNumber) => PacketFlow.LockAndSend(new CS_GuildHallReservation { guildNo = guildNumber });

    public static void SC_GuildHallReservation(SC_GuildHallReservation reply)
    {
        PacketLock<CS_GuildHallReservation>.Unlock();
        Hall.OnGuildHallReservationReceived(reply);
    }

    public static void CS_GuildHallJoin(long guildNumber, uint hostIndex) =>
        PacketFlow.LockAndSend(new CS_GuildHallJoin { guildNo = guildNumber, hostIndex = hostIndex });

    /// <summary>
    /// The lock goes first, then the common loading code learns the result and the map, and only
    /// then the hall manager acts on the reply. Both receive the result, so failures reach them
    /// too.
    /// </summary>
    public static void SC_GuildHallJoin(SC_GuildHallJoin reply)
    {
        PacketLock<CS_GuildHallJoin>.Unlock();
        ClientLoading.Recv_SC_JoinField_Common(reply.eResult, reply.clientHostEntryInfo.mapIndex, channelFailed: false);
        Hall.OnGuildHallJoinReceived(reply);
    }

    /// <summary>
    /// Reports what the selected character does at a region. The region type is fixed to AREA, so
    /// the index has to be one of an area.
    /// </summary>
    public static void CS_GuildHallPvpRegion(uint regionIndex, E_REGION_ACTION regionAction) => NetworkManager.instance.SendToGameServer(new CS_GuildHallPvpRegion
    {
        charNo = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber,
        regionType = E_REGION_TYPE.AREA,
        regionIndex = regionIndex,
        regionAction = regionAction,
    });

    public static void SC_GuildHallPvpRegion(SC_GuildHallPvpRegion reply) => Hall.OnGuildHallPvpRegionReceived(reply);

    public static void SC_GuildHallPvpScoreBoard(SC_GuildHallPvpScoreBoard reply) => Hall.OnSC_GuildHallPvpScoreBoard(reply);

    public static void SC_GuildHallRaidResult(SC_GuildHallRaidResult reply) => Hall.OnSC_GuildHallRaidResult(reply);
}
