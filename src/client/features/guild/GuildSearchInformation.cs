/*
 * Holds the client's picture of other guilds and keeps it in step with the server. Request methods
 * send a packet and return at once; the matching response methods later write the lists, and the
 * changes to rankings and applications end in Notify, which tells those who listen to
 * GuildSearchInfo. Search results and rankings grow page by page, with page 1 starting them
 * afresh. One flag, m_sendGuildMine, links a ranking request to its answer, so the order of those
 * calls matters.
 */
using Engine;

/// <summary>What the player sees of other guilds: those that look for members, the rankings, one that he opened, and his own applications.</summary>
public sealed class GuildSearchInformation
{
    /// <summary>The rankings, by the place of their lists.</summary>
    public enum RANK_TYPE
    {
        /// <summary>
        /// The values index both m_guildRankingInfoList and m_rankingCounts, so another ranking
        /// needs a longer array in each, and a case in GetRankType.
        /// </summary>
        WEEK = 0,
        TOTAL = 1,
        GUILDDUNGEON = 2,
    }

    private readonly List<GuildInfo> m_guildAdvertiseSearchResult = [];
    private readonly GuildAdvertiseSearchResultComparer m_GuildAdvertiseSearchResultComparer = new();
    private readonly List<GuildJoinReqInfo> m_guildJoinReqInfoList = [];
    private readonly List<GuildRankScoreAdditional>[] m_guildRankingInfoList = [[], [], []];

    /// <summary>What the server has of each, not what is loaded.</summary>
    private readonly int[] m_rankingCounts = new int[3];

    /// <summary>
    /// Number 0 means that no guild is loaded.
    /// </summary>
    private GuildInfo m_otherGuildInfo;
    private GuildInfo? m_picked;
    /// <summary>
    /// Set from the request for the player's own page until its answer, because SC_GuildRankBoard
    /// does not say which of the two requests it answers.
    /// </summary>
    private bool m_sendGuildMine;

    /// <summary>Of the guild that the player is about to found.</summary>
    public E_GUILD_CATEGORY[] GuildCategoriesForCreate { get; set; } = [];

    public int ResultCount => m_guildAdvertiseSearchResult.Count;
    /// <summary>
    /// As the server reports it, so it can exceed ResultCount until further pages have come.
    /// </summary>
    public int TotalAdvertiseCount { get; private set; }
    public int GuildJoinReqInfoCount => m_guildJoinReqInfoList.Count;

    /// <summary>
    /// ClearList leaves this count standing; RankingListCount tells how many rows are loaded.
    /// </summary>
    public int TotalRankingCount => m_rankingCounts[(int)RANK_TYPE.TOTAL];
    public int WeekRankingCount => m_rankingCounts[(int)RANK_TYPE.WEEK];
    public int GuildDungeonRankingCount => m_rankingCounts[(int)RANK_TYPE.GUILDDUNGEON];
    public int RankingListCount => ListOf(RANK_TYPE.TOTAL).Count;
    public int WeekListCount => ListOf(RANK_TYPE.WEEK).Count;
    public int GuildDungeonListCount => ListOf(RANK_TYPE.GUILDDUNGEON).Count;

    public void ReqGuildSearchNew(string guildName, int page, bool checkQualify)
    {
        // The pick is dropped at once, while the old results stay until page 1 of the new search
        // arrives.
        m_picked = null;
        PacketFlow_Guild.Send_CS_GuildAdvertiseSearch(guildName, page, checkQualify);
    }

    /// <summary>A page that comes again replaces what it brought the first time.</summary>
    public void OnRecvAdvertiseSearch(int page, GuildInfo[] resultList, int totalAdvertiseCount)
    {
        TotalAdvertiseCount = totalAdvertiseCount;
        // Page 1 starts a new result. If it brings guilds 5 and 6 and page 2 brings 6 and 7, the
        // list ends as 5, 6, 7, with 6 overwritten in its place.
        if (page == 1)
            m_guildAdvertiseSearchResult.Clear();
        foreach (ref var guild in resultList.AsSpan())
        {
            // Copied out because a lambda cannot capture the ref variable.
            var number = guild.guildNo;
            if (m_guildAdvertiseSearchResult.FindIndex(known => known.guildNo == number) is >= 0 and var index)
                m_guildAdvertiseSearchResult[index] = guild;
            else
                m_guildAdvertiseSearchResult.Add(guild);
        }
    }

    /// <summary>Those that share most with the choice come first; equal ones keep their order.</summary>
    public void SortSearchInfoByGuildCategories(IEnumerable<E_GUILD_CATEGORY> categories)
    {
        // The comparer is shared and reads this choice, so it must be set before the ordering
        // runs.
        m_GuildAdvertiseSearchResultComparer.TargetGuildCategories = categories;
        // Order is stable, which List.Sort is not. The array is filled here, before Clear, since
        // the query reads the very list that is emptied next.
        GuildInfo[] sorted = [.. m_guildAdvertiseSearchResult.Order(m_GuildAdvertiseSearchResultComparer)];
        m_guildAdvertiseSearchResult.Clear();
        m_guildAdvertiseSearchResult.AddRange(sorted);
    }

    public bool GetSearchInfo(int index, out GuildInfo info) => TryGet(m_guildAdvertiseSearchResult, index, out info);

    /// <summary>Keeps the guild itself: the list may come anew while the player looks at it.</summary>
    public void PickGuild(GuildInfo? guild) => m_picked = guild;

    public bool GetJoinGuildInfo(out GuildInfo info)
    {
        // With nothing picked this gives a zeroed guild, so callers must look at the returned
        // value first.
        info = m_picked.GetValueOrDefault();
        return m_picked.HasValue;
    }

    /// <param name="showGuildUI">Opens the guild screen for it.</param>
    public void ReqGuildGuildSearchDetailInfo(long guildNo, bool showGuildUI)
    {
        // Marks the old guild as gone while the answer is under way; the other fields keep their
        // old values until then.
        m_otherGuildInfo.guildNo = 0;
        PacketFlow_Guild.Send_CS_GuildSearchDetailInfo(guildNo, showGuildUI);
    }

    public void ResponseGuildGuildSearchDetailInfo(in GuildInfo guildInfo)
    {
        m_otherGuildInfo = guildInfo;
        var hasScreen = PacketFlow.TryGetScreen<UI_GuildSystem>(out var screen);
        if (hasScreen)
            screen!.ShowGuildMain(true);

        // A screen that opens for nothing else may still load. One that was closed meanwhile shows the own guild the next time.
        if (GuildManager.instance is var manager && manager.Exists())
            manager.IsOtherGuildDetailInfo = hasScreen || manager.IsOnlyShowOtherGuild;
    }

    public GuildInfo GetOherGuildInfo() => m_otherGuildInfo;

    /// <param name="targetCharNum">A member whom the player has met; 0 for none.</param>
    public bool RequestJoinGuildReq(long guildId, long targetCharNum)
    {
        // The first check that fails shows its message and ends in false. True means that the
        // request was sent, not that the guild took the player. Without a selected realm the coin
        // counts as 0, which passes only if the fee is not above 0.
        if (targetCharNum != 0 && !DomainManager.instance.IsUserSameServerAsPlayer(targetCharNum))
            UI_BMessageBox.Show(TextEnum.MATCHING_MSG_07);
        else if ((UserDataStorage.AccountInfo.Value.SelectedRealm?.Coin ?? 0) < CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildJoinGold, 0))
            UI_BMessageBox.Show(TextEnum.GUILD_JOIN_07);
        else if (GuildJoinReqInfoCount >= (int)E_GUILD.MAX_JOIN_REQ_COUNT || IsAlreadyJoinReqGuild(guildId))
            UI_BMessageBox.Show(TextEnum.GUILD_JOIN_08);
        else
        {
            PacketFlow_Guild.Send_CS_GuildJoinReq(guildId);
            return true;
        }
        return false;
    }

    public void ResponseJoinGuildReq(SC_GuildJoinReqReg reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
            return;

        // The balance comes from the reply and is stored before the notice, so listeners read the
        // new amount.
        UserDataStorage.AccountInfo.Value.UpdateCoin(reply.retCoin);
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        if (reply.joinType == E_GUILD_JOIN_TYPE.AUTO)
        {
            GuildManager.ForgetOtherGuild();
            TrelkAdsHandler.instance.TrackingEvent(TrelkAdsDefine.ADJUST_JOIN_GUILD);
        }
        else
        {
            // Any join type but AUTO leaves an application waiting. It is stored before the notice
            // and before the tab opens, so both find it in the list.
            m_guildJoinReqInfoList.Add(reply.guildJoinReqInfo);
            Notify();
            if (PacketFlow.TryGetScreen<UI_GuildSystem>(out var screen))
                screen.GoGuildJoin(UI_GuildJoin.TabType.RequestedJoin);
        }
        UI_BMessageLine.Show((reply.joinType == E_GUILD_JOIN_TYPE.AUTO ? TextEnum.GUILD_INFIELD_05 : TextEnum.GUILD_INFIELD_04).Text());
        GuildManager.OnGuildJoinRequest.DoEach(reply.joinType);
    }

    public void RequestGuildJoinReqList() => PacketFlow_Guild.Send_CS_GuildJoinReqList();

    public void ResponseJoinGuildReqList(IEnumerable<GuildJoinReqInfo> joinReqList)
    {
        // The answer is the whole list, so it replaces what was there instead of adding to it.
        m_guildJoinReqInfoList.Clear();
        m_guildJoinReqInfoList.AddRange(joinReqList);
        Notify();
    }

    public void RequestGuildJoinReqCancel(long guildNo) => PacketFlow_Guild.Send_CS_GuildJoinReqCancel(guildNo);

    /// <summary>The application is over, whoever ended it.</summary>
    public void ResponseGuildJoinReqCancel(long guildNo)
    {
        if (m_guildJoinReqInfoList.FindIndex(request => request.guildNo == guildNo) is >= 0 and var index)
            m_guildJoinReqInfoList.RemoveAt(index);
        // Sent even when the guild was not in the list.
        Notify();
    }

    /// <summary>Asked at each change of the target, so it allocates nothing.</summary>
    public bool IsAlreadyJoinReqGuild(long guildId)
    {
        // A plain loop, because a lambda that captures guildId would allocate on each call.
        foreach (var request in m_guildJoinReqInfoList)
        {
            if (request.guildNo == guildId)
                return true;
        }
        return false;
    }

    /// <summary>
    /// A slot outside the list gives a zeroed request instead of an exception.
    /// </summary>
    public GuildJoinReqInfo GetGuildJoinReqInfoBySlotIndex(int slot) => TryGet(m_guildJoinReqInfoList, slot, out var request) ? request : default;

    public void RequestGuildCreateCheck(string name, IEnumerable<E_GUILD_CATEGORY> guildCategories)
    {
        var account = UserDataStorage.AccountInfo.Value;
        var cost = CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildCreateRuby, 0);
        // The character's cash counts first and the realm's cash must cover the rest. At a cost of
        // 500 with 200 on the character, 300 is enough and 299 opens the purchase. If the
        // character alone covers the cost, the right side is 0 or less.
        if ((account.SelectedRealm?.UserCash ?? 0) < cost - account.SelectedCharacterCash)
            ShopManager.instance.ShowBuyDiamond();
        else if (ForbiddenKeywordHelper.HasForbiddenWordInNickname(name).Count > 0 || ForbiddenKeywordHelper.HasForbiddenWordInChat(name).Count > 0)
            UI_BMessageBox.Show(TextEnum.GUILD_HARD_51);
        else if (!GuildManager.CheckGuildNameLength(name))
            UI_BMessageBox.Show(TextEnum.GUILD_JOIN_13);
        else
        {
            // Kept here because the check packet carries the name alone, while CS_GuildCreate
            // needs the categories later. The copy also shields them from later changes to the
            // caller's collection.
            GuildCategoriesForCreate = [.. guildCategories];
            PacketFlow_Guild.Send_CS_GuildCreateCheck(name);
        }
    }

    public void ResponseGuildCreate(long remainDiamondPaid, long remainDiamondFree, long remainRuby)
    {
        GuildManager.ForgetOtherGuild();
        // Drops the applications too, which ClearList alone would keep.
        ClearGuildSearchInfo();
        UserDataStorage.AccountInfo.Value.SetCurrencies(
            (CurrencyType.UserCashPaid, remainDiamondPaid), (CurrencyType.UserCashFree, remainDiamondFree), (CurrencyType.CharacterCash, remainRuby));
        UserDataStorage.GuildInfo.NotifyValueChange(ParameterType.None);
    }

    public void ReqGuildRankBoard(int page, E_RANK_INDEX rankIndex)
    {
        // An ordinary page must not be taken for the player's own, which would empty the list and
        // raise OnGuildSearchMine.
        m_sendGuildMine = false;
        PacketFlow_Guild.Send_CS_GuildRankBoard(page, rankIndex);
    }

    /// <summary>Asks for the page that the player's guild is on.</summary>
    public void ReqGuildRankListMine(E_RANK_INDEX rankIndex)
    {
        m_sendGuildMine = true;
        PacketFlow_Guild.Send_CS_GuildRankListMine(rankIndex);
    }

    public void ReqGuildRankSearch(int page, string guildName, E_RANK_INDEX rankIndex)
    {
        m_sendGuildMine = false;
        PacketFlow_Guild.Send_CS_GuildRankListSearch(page, guildName, rankIndex);
    }

    public void ResponseGuildRankBoard(int page, GuildRankScoreAdditional[] entries, int topBoardTotalCount, E_RANK_INDEX rankIndex)
    {
        if (GetRankType(rankIndex) is not { } type)
            return;

        // The player's own page may be any page, so it replaces the list whatever its number: if
        // it is page 7, the list then holds that page alone.
        if (page == 1 || m_sendGuildMine)
            ListOf(type).Clear();
        if (m_sendGuildMine)
        {
            if (entries.Length == 0)
                UI_BMessageBox.Show(TextEnum.GUILD_RANK_03);
            // Raised while the list is still empty, since AddRanking runs below. Listeners get the
            // number of rows received, not the rows in the list.
            GuildManager.OnGuildSearchMine.DoEach(entries.Length);
        }
        // Reset after both uses above, so that the next page is added to this one.
        m_sendGuildMine = false;
        AddRanking(type, page, entries, topBoardTotalCount);
    }

    public void ResponseGuildRankSearch(int page, GuildRankScoreAdditional[] entries, int topBoardTotalCount, E_RANK_INDEX rankIndex)
    {
        // Searching covers the weekly and total rankings; an answer for another index changes
        // nothing.
        if (GetRankType(rankIndex) is not { } type || type == RANK_TYPE.GUILDDUNGEON)
            return;

        if (page == 1)
        {
            ListOf(type).Clear();
            // An empty later page just means there is no more to add, so the message is kept for
            // page 1.
            if (entries.Length == 0)
                UI_BMessageBox.Show(TextEnum.GUILD_JOIN_01);
        }
        AddRanking(type, page, entries, topBoardTotalCount);
    }

    public bool GetTotalRankingInfo(int index, out GuildRankScoreAdditional entry) => TryGet(ListOf(RANK_TYPE.TOTAL), index, out entry);

    public bool GetWeekRankingInfo(int index, out GuildRankScoreAdditional entry) => TryGet(ListOf(RANK_TYPE.WEEK), index, out entry);

    public bool GetGuildDungeonRankingInfo(int index, out GuildRankScoreAdditional entry) => TryGet(ListOf(RANK_TYPE.GUILDDUNGEON), index, out entry);

    /// <summary>Where the guild stands in the loaded list; -1 when it does not.</summary>
    public int GetMineGuildIndex(RANK_TYPE rankType, long myGuildNo) => ListOf(rankType).FindIndex(entry => entry.member.guildNo == myGuildNo);

    /// <summary>
    /// Leaves the applications and the opened guild alone.
    /// </summary>
    public void ClearList()
    {
        m_picked = null;
        m_guildAdvertiseSearchResult.Clear();
        foreach (var ranking in m_guildRankingInfoList)
            ranking.Clear();
    }

    public void ClearGuildSearchInfo()
    {
        m_guildJoinReqInfoList.Clear();
        ClearList();
    }

    private static void Notify() => UserDataStorage.GuildSearchInfo.NotifyValueChange(ParameterType.None);

    /// <summary>
    /// Null marks a ranking that has no list here, and both response methods then return before
    /// they touch any state.
    /// </summary>
    private static RANK_TYPE? GetRankType(E_RANK_INDEX rankIndex) => rankIndex switch
    {
        E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK => RANK_TYPE.WEEK,
        E_RANK_INDEX.GUILD_RANK => RANK_TYPE.TOTAL,
        E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK => RANK_TYPE.GUILDDUNGEON,
        _ => null,
    };

    /// <summary>
    /// The struct constraint makes the default a zeroed value, not null.
    /// </summary>
    private static bool TryGet<T>(List<T> list, int index, out T entry) where T : struct
    {
        var isThere = UtilCode.CheckListIndexIsValid(list.Count, index);
        entry = isThere ? list[index] : default;
        return isThere;
    }

    private List<GuildRankScoreAdditional> ListOf(RANK_TYPE type) => m_guildRankingInfoList[(int)type];

    /// <summary>Guilds without a master are gone.</summary>
    private void AddRanking(RANK_TYPE type, int page, GuildRankScoreAdditional[] entries, int topBoardTotalCount)
    {
        // Counts the whole board, so it can exceed the loaded rows, also because rows without a
        // master are skipped below.
        m_rankingCounts[(int)type] = topBoardTotalCount;
        var ranking = ListOf(type);
        foreach (var entry in entries)
        {
            if (entry.masterUserNo == 0)
                continue;
            // A guild can move between pages while they load. Removing its old row first keeps it
            // in the list once, with the newest data.
            ranking.RemoveAll(known => known.member.guildNo == entry.member.guildNo);
            ranking.Add(entry);
        }
        // Pages can come in any order, so the comparer decides the places, not the arrival. Both
        // notices follow the sort, so listeners see the finished list.
        ranking.Sort(new GuildRankingComparer());
        GuildManager.OnGuildRankRequest.DoEach(page);
        Notify();
    }
}
