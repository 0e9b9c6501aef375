/// <summary>The members of the player's guild, of one that he looks at, the applicants, and who attended today.</summary>
public sealed partial class GuildInformation
{
    /// <summary>
    /// The request locks with this key and the reply unlocks with it, so both have to use the same
    /// one.
    /// </summary>
    private const string SearchMemberLock = ScreenLockKeys.LOAD_SEARCH_GUILD_MEMBER;

    /// <summary>
    /// Sort keys that need nothing but a comparer. BASE and LOGIN_TIME are built in
    /// SortGuildMemberList itself, and a key found in neither place leaves the server's order.
    /// </summary>
    private static readonly Dictionary<E_GUILD_MEMBER_SORT_TYPE, IComparer<GuildMemberInformation>> MemberComparers = new()
    {
        [E_GUILD_MEMBER_SORT_TYPE.CLASS] = new GuildMemberComparer_Class(),
        [E_GUILD_MEMBER_SORT_TYPE.LEVEL] = new GuildMemberComparer_Level(),
        [E_GUILD_MEMBER_SORT_TYPE.BATTLE_POINT] = new GuildMemberComparer_BattlePoint(),
        [E_GUILD_MEMBER_SORT_TYPE.WEEKLY_POINT] = new GuildMemberComparer_WeeklyPoint(),
        [E_GUILD_MEMBER_SORT_TYPE.ACTIVE_POINT] = new GuildMemberComparer_ActivePoint(),
        [E_GUILD_MEMBER_SORT_TYPE.TOTAL_POINT] = new GuildMemberComparer_TotalPoint(),
    };

    /// <summary>
    /// A key that is absent here is sorted with those online first, see SortJoinReqUserList.
    /// </summary>
    private static readonly Dictionary<E_GUILD_JOIN_SORT_TYPE, IComparer<GuildSupportInformation>> ApplicantComparers = new()
    {
        [E_GUILD_JOIN_SORT_TYPE.JOIN_TIME] = new JoinReqUserComparer_JoinTime(),
        [E_GUILD_JOIN_SORT_TYPE.CLASS] = new JoinReqUserComparer_Class(),
        [E_GUILD_JOIN_SORT_TYPE.LEVEL] = new JoinReqUserComparer_Level(),
        [E_GUILD_JOIN_SORT_TYPE.BATTLE_POINT] = new JoinReqUserComparer_BattlePoint(),
    };

    /// <summary>
    /// The source for the sorted list, which holds the same objects. A changed member therefore
    /// shows in both at once, but his place is only right again after the next SortGuildMemberList.
    /// </summary>
    private readonly List<GuildMemberInformation> m_memberList = [];
    private readonly List<GuildMemberInformation> m_searchMemberList = [];
    private readonly List<GuildMemberInformation> m_sortedMemberList = [];
    private readonly List<GuildSupportInformation> m_joinReqUserInfoList = [];
    private readonly List<GuildSupportInformation> m_sortedJoinReqUserInfoList = [];
    private readonly List<GuildAttendanceInfo> m_attendMemberList = [];
    /// <summary>
    /// Rebuilt from m_attendMemberList and m_memberList together, so it also holds members who have
    /// not attended, with time 0.
    /// </summary>
    private readonly List<GuildAttendanceInfo> m_sortAttendMemberList = [];

    /// <summary>In the server's order.</summary>
    public List<GuildMemberInformation> MemberList => m_memberList;
    public int MemberListCount => m_memberList.Count;
    public int SortedMemberListCount => m_sortedMemberList.Count;
    public E_GUILD_MEMBER_SORT_TYPE GuildMemberSortType { get; private set; }

    /// <summary>Ascending order shows the largest first.</summary>
    public E_GUILD_MEMBER_ORDER_TYPE GuildMemberOrderType { get; set; }

    public int SearchMemberListCount => m_searchMemberList.Count;

    public int JoinReqUserInfoListCount => m_joinReqUserInfoList.Count;
    public int SortedJoinReqUserInfoListCount => m_sortedJoinReqUserInfoList.Count;
    public E_GUILD_JOIN_SORT_TYPE JoinReqUserSortType { get; private set; }
    public E_GUILD_MEMBER_ORDER_TYPE JoinReqUserOrderType { get; private set; }

    /// <summary>How many have attended today.</summary>
    public int AttendMemberList => m_attendMemberList.Count;

    /// <summary>Then he can't donate yet. The founder can.</summary>
    public bool HasJoinedToday => GetInfo(OwnNumber) is { } own && own.joinEpochTime > m_guild.guildCreateTime
        && UtilCode.EpochToDateTime(own.joinEpochTime) >= GuildLooks.NextDay(CommonConfigData.Keys.GuildAttendStartHour).AddDays(-1);

    public int GetGuildMemberCount() => m_sortedMemberList.Count;

    /// <summary>
    /// The type of the argument picks the lookup: a long is a character number, an int is a place
    /// in the sorted list. A character number kept in an int would quietly choose the other
    /// overload. Gives null for a number that is not among the members.
    /// </summary>
    public GuildMemberInformation? GetInfo(long charNo) => m_memberList.Find(member => member.charNo == charNo);

    /// <summary>By the place in the sorted list.</summary>
    public GuildMemberInformation? GetInfo(int index) => UtilCode.CheckListIndexIsValid(m_sortedMemberList.Count, index) ? m_sortedMemberList[index] : null;

    /// <summary>
    /// Counts places in the server's order, unlike GetInfo(int), which uses the sorted one. The
    /// index must be below MemberListCount, or the list throws.
    /// </summary>
    public long GetCharNo(int index) => m_memberList[index].charNo;

    public bool GetConnect(int index) => m_memberList[index].isConnect;

    /// <summary>
    /// A number that is not among the members counts as offline.
    /// </summary>
    public bool GetConnectByCharNo(long characterNumber) => GetInfo(characterNumber)?.isConnect == true;

    public int GetConnectCount() => m_memberList.Count(static member => member.isConnect);

    public int GetMemberTypeExcellent() => m_memberList.Count(static member => member.guildMemberType == E_GUILD_MEMBER_TYPE.EXCELLENT);

    /// <summary>
    /// Null while the members are not loaded, so callers have to allow for it.
    /// </summary>
    public GuildMemberInformation? GetMaster() => GetInfo(m_guild.masterCharNo);

    public List<GuildMemberInformation> GetSubMasterList() => m_memberList.FindAll(member => IsGuildSubMaster(member.charNo));

    /// <summary>The strongest sub-master; 0 for none.</summary>
    public long GetGuildWarSubMaster() => GetGuildSubMasterCount() == 0 ? 0
        : m_memberList.Where(static member => member.guildMemberType == E_GUILD_MEMBER_TYPE.SUBMASTER).MaxBy(static member => member.BattlePoint)?.charNo ?? 0;

    public int GetOtherGuildMemberCount() => m_searchMemberList.Count;

    /// <summary>
    /// The index has to be below SearchMemberListCount; there is no check as in GetInfo(int).
    /// </summary>
    public GuildMemberInformation GetOtherInfo(int index) => m_searchMemberList[index];

    /// <summary>
    /// A failed or empty reply leaves the members of the guild looked at before, so whoever wants
    /// an empty list has to call this.
    /// </summary>
    public void ClearSearchMemberList() => m_searchMemberList.Clear();

    /// <summary>
    /// Reads the sorted applicants. An index out of range gives false and null and does not throw.
    /// </summary>
    public bool GetInfo(int index, out GuildSupportInformation? applicant)
    {
        applicant = UtilCode.CheckListIndexIsValid(m_sortedJoinReqUserInfoList.Count, index) ? m_sortedJoinReqUserInfoList[index] : null;
        return applicant is not null;
    }

    /// <returns>When he attended; 0 when he did not.</returns>
    public int GetInfo(int index, ref GuildAttendanceInfo attendance)
    {
        // Out of range, the caller's attendance keeps what it held, so only the returned 0 tells
        // that nothing was read.
        if (!UtilCode.CheckListIndexIsValid(m_sortAttendMemberList.Count, index))
            return 0;
        attendance = m_sortAttendMemberList[index];
        return attendance.attendTime;
    }

    /// <summary>
    /// Searches the sorted list, where members who have not attended stand with time 0. They and
    /// unknown numbers both give 0.
    /// </summary>
    public int GetAttendTime(long charNo) => m_sortAttendMemberList.Find(attendance => attendance.charNo == charNo).attendTime;

    public bool RequestGuildMemberInfoList() => PacketFlow_Guild.Send_CS_GuildMemberInfoList();

    /// <summary>
    /// The lock stays up until ResponseGuildSearchMemberList lifts it, which it does for a failed
    /// reply as well.
    /// </summary>
    public void RequestGuildSearchMemberList(long guildNo)
    {
        PacketFlow_Guild.Send_CS_GuildSearchMemberList(guildNo);
        UI_ScreenLock.Lock(SearchMemberLock);
    }

    public void RequestGuildMemberAttendanceList() => PacketFlow_Guild.Send_CS_GuildMemberAttendanceList();

    public void RequestGuildJoinReqUserList() => PacketFlow_Guild.Send_CS_GuildJoinReqUserList();

    /// <summary>Members who are known keep what is known of them online.</summary>
    public void ResponseGuildMemberInfoList(GuildMemberInfo[] memberArray)
    {
        // An empty reply keeps the members there are and tells nobody.
        if (memberArray.Length == 0)
            return;

        // Built aside because GetInfo searches m_memberList for the old entries. Clearing that
        // first would make each member a new object and lose his online state. Whoever is not in
        // the reply drops out when the lists are exchanged.
        List<GuildMemberInformation> members = [];
        foreach (ref var info in memberArray.AsSpan())
        {
            var member = GetInfo(info.charNo);
            if (member is null)
                (member = new()).SetInfo(info);
            else
                member.UpdateInfo(info);
            members.Add(member);
        }
        m_memberList.Clear();
        m_memberList.AddRange(members);
        NotifyMembers();
    }

    /// <summary>
    /// Records of characters who are not members are skipped. The list is sorted again afterwards,
    /// since a record may change what it is sorted by.
    /// </summary>
    public void ResponseGuildWarMemberInfo(IEnumerable<GuildWarPersonalRecord> records)
    {
        foreach (var record in records)
            GetInfo(record.charNo)?.UpdateInfo(record);
        NotifyMembers();
    }

    public void ResponseGuildMemberListLive(SC_GuildMemberListLive reply)
    {
        UpdateLive(m_memberList, reply.userInfoLiveArr);
        NotifyMembers();
    }

    public void ResponseGuildMemberListSummary(SC_GuildMemberListSummary reply)
    {
        UpdateSummary(m_memberList, reply.charInfoSummaryArr);
        NotifyMembers();
    }

    /// <summary>A failed reply leaves the list; whoever waits goes on.</summary>
    public void ResponseGuildSearchMemberList(SC_GuildSearchMemberList reply)
    {
        if (reply.result == E_RESULT.SUCCESSED && reply.memberArr.Length > 0)
        {
            m_searchMemberList.Clear();
            foreach (ref var info in reply.memberArr.AsSpan())
            {
                var member = new GuildMemberInformation();
                member.SetInfo(info);
                m_searchMemberList.Add(member);
            }
        }
        GuildManager.OnGuildSearchMemberList.DoEach();
        UI_ScreenLock.Unlock(SearchMemberLock);
    }

    public void ResponseGuildMemberAttendanceList(GuildAttendanceInfo[] memberArray)
    {
        // Unlike the member list, an empty reply does clear this one: then nobody has attended
        // today.
        m_attendMemberList.Clear();
        m_attendMemberList.AddRange(memberArray);
        SortAttendanceMemberList();
        Notify();
    }

    public void AddGuildMember(GuildMemberInformation member)
    {
        if (GetInfo(member.charNo) is null)
        {
            m_memberList.Add(member);
            SortGuildMemberList();
        }
        // Gives the new member his entry with time 0 in the sorted attendance, which is rebuilt
        // from m_memberList.
        if (!m_attendMemberList.Exists(attendance => attendance.charNo == member.charNo))
            SortAttendanceMemberList();
        Notify();
    }

    /// <summary>He is a member no longer, whatever the reason.</summary>
    public void ResponseGuildKick(long charNo)
    {
        // The guild's record keeps its sub-masters apart from the member list, so removing the
        // member alone would leave him there. This goes first, while GetInfo still finds him, and
        // sends a notice of its own before the one at the end.
        if (IsGuildSubMaster(charNo))
            ResponseGuildSubMasterRemove(charNo);
        RemoveMember(charNo);
        SortGuildMemberList();
        RemoveAttendMember(charNo);
        // By now he has to be out of both source lists. If he were still in m_memberList, this
        // sort would put him back as a member who has not attended.
        SortAttendanceMemberList();
        Notify();
    }

    public void RemoveMember(long charNo) => RemoveFirst(m_memberList, member => member.charNo == charNo);

    public void RemoveAttendMember(long charNo) => RemoveFirst(m_attendMemberList, attendance => attendance.charNo == charNo);

    /// <summary>
    /// Changes the entry and nothing else: the caller has to sort and notify. An unknown number is
    /// ignored.
    /// </summary>
    public void SetMemberTypeChange(long charNo, E_GUILD_MEMBER_TYPE type)
    {
        if (GetInfo(charNo) is { } member)
            member.guildMemberType = type;
    }

    /// <summary>
    /// The weekly points decide the order of ordinary members under BASE, so the caller has to sort
    /// after this.
    /// </summary>
    public void SetDonationPoint(long charNo, int totalDonationPoint, int thisWeekDonationPoint)
    {
        if (GetInfo(charNo) is { } member)
            (member.totalDonationPoint, member.weeklyDonationPoint) = (totalDonationPoint, thisWeekDonationPoint);
    }

    /// <summary>
    /// Replaces the whole list, and an empty array empties it, unlike ResponseGuildMemberInfoList.
    /// </summary>
    public void ResponseGuildJoinReqUserList(GuildJoinReqRecvInfo[] reqUserArr)
    {
        m_joinReqUserInfoList.Clear();
        foreach (ref var info in reqUserArr.AsSpan())
            AddApplicant(info);
        NotifyApplicants();
    }

    public void GuildJoinReqUserAdd(SC_GuildActionDelivery notice)
    {
        // The number of requests is kept by GuildManager, apart from the list here, so a new
        // applicant has to be entered in both.
        GuildManager.instance.AddReqRecvCount(1);
        AddApplicant(new()
        {
            userNo = notice.reqUserNo,
            charNo = notice.reqCharNo,
            char_nick = notice.reqCharNick,
            charIndex = notice.reqCharIndex,
            charLevel = notice.reqCharLevel,
            charAtk = notice.reqCharAtk,
            charDef = notice.reqCharDef,
            reqTime = notice.reqTime,
            lastLogoutEpochTime = notice.reqCharLastLogoutEpochTime,
        });
        NotifyApplicants();
    }

    /// <summary>The notice to all managers counts him off.</summary>
    public void ResponseGuildJoinAccept(long charNo)
    {
        RemoveJoinReqUserInfo(charNo);
        NotifyApplicants();
    }

    /// <summary>
    /// Lowers the count and then takes the applicant off the list. ResponseGuildDelivery comes here
    /// for another's accept, reject and cancel alike. If an accept has removed him before, the
    /// second removal finds nothing, and only the count falls, say from 3 to 2.
    /// </summary>
    public void ResponseGuildJOinReject(long charNo)
    {
        GuildManager.instance.AddReqRecvCount(-1);
        ResponseGuildJoinAccept(charNo);
    }

    public void RemoveJoinReqUserInfo(long charNo) => RemoveFirst(m_joinReqUserInfoList, applicant => applicant.charNo == charNo);

    /// <summary>
    /// Who is online may decide the order, so the list is sorted again, but no notice follows as in
    /// NotifyApplicants.
    /// </summary>
    public void ResponseGuildJoinReqRecvListLive(SC_GuildJoinReqRecvListLive reply)
    {
        UpdateLive(m_joinReqUserInfoList, reply.userInfoLiveArr);
        SortJoinReqUserList();
    }

    public void ResponseGuildJoinReqRecvListSummary(SC_GuildJoinReqRecvListSummary reply)
    {
        UpdateSummary(m_joinReqUserInfoList, reply.charInfoSummaryArr);
        SortJoinReqUserList();
    }

    /// <summary>
    /// Used after the data has changed: it keeps the player's key and direction, where passing true
    /// would turn the list over at each update.
    /// </summary>
    public void SortGuildMemberList() => SortGuildMemberList(GuildMemberSortType, order: false);

    /// <param name="order">The player has chosen the key: choosing the same one again turns the list over.</param>
    public void SortGuildMemberList(E_GUILD_MEMBER_SORT_TYPE sortType, bool order)
    {
        // With false, neither key nor direction is stored: the given key serves for this one
        // rebuild, in the direction already set.
        if (order)
            (GuildMemberSortType, GuildMemberOrderType) = (sortType, NextOrder(sortType == GuildMemberSortType, GuildMemberOrderType));

        SetSorted(m_sortedMemberList, GuildMemberOrderType, sortType switch
        {
            E_GUILD_MEMBER_SORT_TYPE.BASE => LeadersFirst(),
            E_GUILD_MEMBER_SORT_TYPE.LOGIN_TIME => OnlineFirst(m_memberList, new GuildMemberComparer_LoginTime()),
            _ => MemberComparers.GetValueOrDefault(sortType) is { } comparer ? m_memberList.Order(comparer) : m_memberList,
        });
    }

    public void SortJoinReqUserList() => SortJoinReqUserList(JoinReqUserSortType, order: false);

    /// <inheritdoc cref="SortGuildMemberList(E_GUILD_MEMBER_SORT_TYPE, bool)"/>
    public void SortJoinReqUserList(E_GUILD_JOIN_SORT_TYPE sortType, bool order)
    {
        if (order)
            (JoinReqUserSortType, JoinReqUserOrderType) = (sortType, NextOrder(sortType == JoinReqUserSortType, JoinReqUserOrderType));

        // Here a key without a comparer means those online first, while the member list falls back
        // to the server's order.
        SetSorted(m_sortedJoinReqUserInfoList, JoinReqUserOrderType, ApplicantComparers.GetValueOrDefault(sortType) is { } comparer
            ? m_joinReqUserInfoList.Order(comparer)
            : OnlineFirst(m_joinReqUserInfoList, new JoinReqUserComparer_LoginTime()));
    }

    /// <summary>Those who attended, the earliest first, and then all others.</summary>
    public void SortAttendanceMemberList()
    {
        // The attendees have to be in before the loop, since GetAttendTime searches this same
        // list. If members 7 and 8 exist and only 7 attended, at 500, the result is 7 with 500 and
        // then 8 with 0.
        m_sortAttendMemberList.Clear();
        m_sortAttendMemberList.AddRange(m_attendMemberList.Order(new GuildAttendanceComparer()));
        foreach (var member in m_memberList)
        {
            if (GetAttendTime(member.charNo) < 1)
                m_sortAttendMemberList.Add(new() { charNo = member.charNo });
        }
    }

    /// <summary>
    /// A new key starts ascending, and the same key alternates. LEVEL, LEVEL, LEVEL, CLASS gives
    /// ASC, DESC, ASC, ASC when another key was set before.
    /// </summary>
    private static E_GUILD_MEMBER_ORDER_TYPE NextOrder(bool isSameKey, E_GUILD_MEMBER_ORDER_TYPE order) =>
        isSameKey && order == E_GUILD_MEMBER_ORDER_TYPE.ASC ? E_GUILD_MEMBER_ORDER_TYPE.DESC : E_GUILD_MEMBER_ORDER_TYPE.ASC;

    /// <summary>
    /// The sequence may be lazy and is read after the list is cleared, so it must not draw on that
    /// same list. Descending turns the whole result over, groups included: master, sub-master, a, b
    /// becomes b, a, sub-master, master, and those online come last.
    /// </summary>
    private static void SetSorted<T>(List<T> list, E_GUILD_MEMBER_ORDER_TYPE order, IEnumerable<T> sorted)
    {
        list.Clear();
        list.AddRange(sorted);
        if (order == E_GUILD_MEMBER_ORDER_TYPE.DESC)
            list.Reverse();
    }

    /// <summary>
    /// Those online keep the order of the given list; the comparer sorts only those offline.
    /// </summary>
    private static IEnumerable<T> OnlineFirst<T>(List<T> list, IComparer<T> offlineOrder) where T : GuildCharacterInformation =>
        list.Where(static entry => entry.isConnect).Concat(list.Where(static entry => !entry.isConnect).Order(offlineOrder));

    /// <summary>
    /// Each entry is first set offline, so the reply has to name all who are online: with entries
    /// 1, 2, 3 and a record for 2, 1 and 3 end offline. An entry without a character number gets no
    /// record.
    /// </summary>
    private static void UpdateLive<T>(List<T> entries, UserInfoSummaryLive[] records) where T : GuildCharacterInformation
    {
        foreach (var entry in entries)
        {
            entry.SetOffline();
            if (entry.charNo > 0 && System.Array.FindIndex(records, record => record.charNo == entry.charNo) is >= 0 and var index)
                entry.Update(records[index]);
        }
    }

    /// <summary>
    /// Unlike UpdateLive, an entry without a record keeps what it had, so a partial reply does no
    /// harm.
    /// </summary>
    private static void UpdateSummary<T>(List<T> entries, CharacterInfoSummary[] records) where T : GuildCharacterInformation
    {
        foreach (var entry in entries)
        {
            if (entry.charNo > 0 && System.Array.FindIndex(records, record => record.charNo == entry.charNo) is >= 0 and var index)
                entry.Update(records[index]);
        }
    }

    /// <summary>
    /// Removes one entry at most, and no match is no error, so a removal may be repeated.
    /// </summary>
    private static void RemoveFirst<T>(List<T> list, Predicate<T> match)
    {
        if (list.FindIndex(match) is >= 0 and var index)
            list.RemoveAt(index);
    }

    /// <summary>The master, the sub-masters, and then those who have donated most this week.</summary>
    private IEnumerable<GuildMemberInformation> LeadersFirst()
    {
        var master = GetMaster();
        // Leaves the master out by reference, so he does not appear twice even if he also counts
        // as a sub-master. Without a master this keeps everyone.
        var others = m_memberList.Where(member => member != master);
        // The sub-masters keep the server's order among themselves; only the ordinary members go
        // through the comparer.
        return (master is null ? [] : new[] { master })
            .Concat(others.Where(member => IsGuildSubMaster(member.charNo)))
            .Concat(others.Where(member => !IsGuildSubMaster(member.charNo)).Order(new GuildMemberComparer_WeeklyPoint()));
    }

    /// <summary>
    /// Only adds. The callers end with NotifyApplicants, so a whole array is sorted once and not
    /// for each applicant.
    /// </summary>
    private void AddApplicant(in GuildJoinReqRecvInfo info)
    {
        var applicant = new GuildSupportInformation();
        applicant.SetInfo(info);
        m_joinReqUserInfoList.Add(applicant);
    }

    /// <summary>
    /// Sorts before it notifies, because whoever reads the sorted list on the notice would
    /// otherwise get the old order.
    /// </summary>
    private void NotifyMembers()
    {
        SortGuildMemberList();
        Notify();
    }

    private void NotifyApplicants()
    {
        SortJoinReqUserList();
        Notify();
    }

    /// <summary>
    /// Also resets keys and directions, which later sorts would otherwise take over. The search
    /// list stays, since it belongs to the guild looked at and has its own clear.
    /// </summary>
    private void ClearMembers()
    {
        (GuildMemberSortType, GuildMemberOrderType) = (E_GUILD_MEMBER_SORT_TYPE.BASE, E_GUILD_MEMBER_ORDER_TYPE.ASC);
        (JoinReqUserSortType, JoinReqUserOrderType) = (E_GUILD_JOIN_SORT_TYPE.JOIN_TIME, E_GUILD_MEMBER_ORDER_TYPE.ASC);
        m_memberList.Clear();
        m_sortedMemberList.Clear();
        m_joinReqUserInfoList.Clear();
        m_sortedJoinReqUserInfoList.Clear();
        m_attendMemberList.Clear();
        m_sortAttendMemberList.Clear();
    }
}
