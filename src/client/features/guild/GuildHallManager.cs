/*
 * Keeps who is in the hall of the player's guild and how many raids the guild has used. The
 * Refresh methods ask the server; the matching On...Received methods store the answer and raise a
 * signal, on which windows redraw themselves. Without a guild nothing is sent and the members are
 * cleared at once. The raid count is valid until its reset time, which is checked whenever a count
 * arrives and by a daily callback.
 */
using Engine;

/// <summary>The hall of the player's own guild: who is in it, the way into it, and what happens there.</summary>
public sealed partial class GuildHallManager : Singleton<GuildHallManager>
{
    private int m_GuildHallRaidCount;

    /// <summary>In server epoch seconds.</summary>
    private int m_GuildHallRaidCountNextResetTime;

    /// <summary>
    /// The daily check lets the count fall to 0 for a player who stays online past the reset and
    /// gets no new message.
    /// </summary>
    public GuildHallManager() => TimeScheduleManager.instance.AddCallbackPerDay(CheckGuildHallRaidCount);

    public GuildHallMemberInfoCollection GuildHallMemberInfos { get; } = new();
    public XAction OnGuildHallMemberInfoChanged { get; } = new();
    /// <summary>
    /// Both replies set it, but only the member list also fills GuildHallMemberInfos, so after an
    /// info reply the two can differ.
    /// </summary>
    public int GuildHallMemberCount { get; private set; }

    public XAction OnGuildHallRaidCountChanged { get; } = new();

    /// <summary>How many of this week's bosses have been called.</summary>
    public string GuildHallRaidCountText { get; private set; } = "";
    /// <summary>
    /// With a limit of 0 this is true even before the first raid.
    /// </summary>
    public bool IsGuildHallRaidBossSummonLimited => m_GuildHallRaidCount >= RaidsOfWeek;

    private static long GuildNumber => UserDataStorage.GuildInfo.Value.Guild.guildNo;
    private static int RaidsOfWeek => CommonConfigDataTable.instance.FindIntValue("GuildRaidTicketUseLimitWeekly", 0);

    public void RefreshGuildHallInfo()
    {
        if (GuildNumber != 0)
            PacketFlow_GuildHall.CS_GuildHallInfo(GuildNumber);
        else
            ClearMembers();
    }

    /// <summary>
    /// Brings the names as well, where RefreshGuildHallInfo brings the number of members and the
    /// raid count.
    /// </summary>
    public void RefreshGuildHallMemberInfo()
    {
        if (GuildNumber != 0)
            PacketFlow_GuildHall.CS_GuildHallMemberList(GuildNumber);
        else
            ClearMembers();
    }

    /// <param name="reply">Null when none came in time.</param>
    public void OnGuildHallInfoReceived(SC_GuildHallInfo? reply)
    {
        // The members are emptied so that no old number stays on show; the raid count is kept.
        if (reply is null)
        {
            ClearMembers();
            return;
        }
        GuildHallMemberCount = reply.memberCount;
        SetGuildHallRaidCount(reply.guildHallRaidCount, reply.guildHallRaidCountNextResetTime);
        OnGuildHallMemberInfoChanged.DoEach();
    }

    public void OnGuildHallMemberListReceived(SC_GuildHallMemberList reply)
    {
        // List and count are both replaced before the signal, so listeners see them agree.
        GuildHallMemberInfos.Fill(reply.members);
        GuildHallMemberCount = reply.members.Length;
        OnGuildHallMemberInfoChanged.DoEach();
    }

    public void SetGuildHallRaidCount(int count, int nextResetTime)
    {
        (m_GuildHallRaidCount, m_GuildHallRaidCountNextResetTime) = (count, nextResetTime);
        // Needs the new reset time in place. A count of 3 with a limit of 5 reads 3/5, or 0/5 if
        // that time has already passed.
        CheckGuildHallRaidCount();
    }

    public void CheckGuildHallRaidCount()
    {
        // Without a network manager there is no server time to compare with, and the count stays.
        // The reset time is not moved on here, so later checks give 0 again until a new one is
        // set.
        if (NetworkManager.instance.Exists() && NetworkManager.instance.serverTime.IsPast(m_GuildHallRaidCountNextResetTime))
            m_GuildHallRaidCount = 0;
        SetGuildHallRaidCountText();
    }

    public void SetGuildHallRaidCountText()
    {
        GuildHallRaidCountText = $"{m_GuildHallRaidCount}/{RaidsOfWeek}";
        OnGuildHallRaidCountChanged.DoEach();
    }

    private void ClearMembers()
    {
        GuildHallMemberCount = 0;
        GuildHallMemberInfos.Fill([]);
        OnGuildHallMemberInfoChanged.DoEach();
    }
}

/// <summary>A member who is in the hall.</summary>
public sealed class GuildHallMemberInfo
{
    public GuildHallMemberInfo(int index, GuildHallMember member) => SetGuildHallMember(index, member);

    /// <summary>Counts from 1.</summary>
    public string Index { get; private set; } = "";
    public long CharacterNumber { get; private set; }
    public string Nickname { get; private set; } = "";

    /// <summary>
    /// Also used to refill an existing row, so it sets all the fields. The index counts from 0:
    /// index 0 reads 1.
    /// </summary>
    public void SetGuildHallMember(int index, GuildHallMember member) =>
        (Index, CharacterNumber, Nickname) = ($"{index + 1}", member.charNo, member.nick);
}

/// <summary>Those who are in the hall, in the server's order.</summary>
public sealed class GuildHallMemberInfoCollection : IDataSource
{
    private readonly List<GuildHallMemberInfo> m_members = [];

    public int GetTotalCount() => m_members.Count;

    /// <summary>
    /// An index outside the list gives null and does not throw.
    /// </summary>
    public object? GetData(int index) => m_members.ElementAtOrDefault(index);

    /// <summary>
    /// Rows are reused, so an object taken from here may stand for another member after the next
    /// call.
    /// </summary>
    public void Fill(GuildHallMember[] members)
    {
        foreach (var (index, member) in members.Index())
        {
            if (index < m_members.Count)
                m_members[index].SetGuildHallMember(index, member);
            else
                m_members.Add(new(index, member));
        }
        // Cuts the rows left over. With 5 rows and 3 members it removes 2 from index 3; with 2
        // rows and 3 members the loop has added one and nothing is removed. The count cannot be
        // negative, since the loop leaves at least one row for each member.
        m_members.RemoveRange(members.Length, m_members.Count - members.Length);
    }
}
