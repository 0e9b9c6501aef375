/// <summary>
/// Defines the messages with which client and server settle a weekday dungeon: the data of the day,
/// the start, the abort and the result of a run. The requests for the data and for the abort add no
/// fields of their own. SC_WeekDayDungeonInfo feeds the selection screen through its UIData, and
/// SC_WeekDayDungeonResult gives the result popup its wave count.
/// </summary>
public sealed class CS_WeekDayDungeonInfo() : Packet(CSID.CS_WeekDayDungeonInfo);

/// <summary>Days count from Sunday, here and below.</summary>
public sealed class SC_WeekDayDungeonInfo() : Packet(CSID.SC_WeekDayDungeonInfo)
{
    public E_RESULT result;
    public byte dayOfWeek;
    public int[] openedDungeons = [];
    public TicketSyncInfo todayTicket;
    public TicketSyncInfo otherDaysTicket;
    public WeekdayDungeonEntryRule entryRule;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        // After a failure only the result is serialized and the other fields keep their defaults,
        // so check it before using them. The order of the calls below is the layout of the
        // message.
        if (result != E_RESULT.SUCCESSED)
            return;
        se.Serialize(ref dayOfWeek);
        se.SerializeVector(ref openedDungeons);
        todayTicket.Serialize(se);
        otherDaysTicket.Serialize(se);
        entryRule.Serialize(se);
    }
}

public sealed partial class CS_WeekDayDungeonStart() : Packet(CSID.CS_WeekDayDungeonStart)
{
    public byte dayOfWeek;
    public byte playDayOfWeek;
    public uint playMapIndex;
    public int reqUseUserCash;
}

public sealed partial class SC_WeekDayDungeonStart() : Packet(CSID.SC_WeekDayDungeonStart)
{
    public E_RESULT result;
    public TicketSyncInfo ticketInfo;
    public long remainCoin;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public long remainOpal;
    public long remainHonor;
    public ClientHostEntryInfo clientHostEntryInfo;
}

public sealed class CS_WeekDayDungeonAbort() : Packet(CSID.CS_WeekDayDungeonAbort);

public sealed partial class SC_WeekDayDungeonResult() : Packet(CSID.SC_WeekDayDungeonResult)
{
    public bool isCleared;
    public int clearedWave;
    public int playedTimeSec;
    public int nPlayerDead;
}
