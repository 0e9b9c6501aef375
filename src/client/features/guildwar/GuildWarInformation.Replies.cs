// What the server's messages change here.
public sealed partial class GuildWarInformation
{
    private const float MessageSeconds = 5;

    public void ResponseGuildWarInfo(SC_GuildWarInfo reply)
    {
        (GuildWarInfo, GuildWarMatchInfo, PreSeasonbundleRank) = (reply.reqInfo, reply.matchingInfo, reply.preSeasonbundleRank);
        (NowSeasonBundleRating, NowSeasonBundleIndex) = (reply.nowSeasonBundleRating, reply.nowSeasonBundle);
        // The list object stays the same and gets new contents; matchups missing from the reply
        // are gone afterwards.
        Replace(m_guildWarMatchupDataList, reply.matchupDatas);
        Replace(m_preSeasonMatchupDataList, reply.preSeasonMatchupDatas);
    }

    public void ResponseGuildWarReq(GuildWarReqInfo reqInfo)
    {
        // Asked before GuildWarInfo is replaced below. The message is shown for an application not
        // known so far, and only if it is for the inning whose window is open now.
        var isNew = !IsApplied(reqInfo.reqSeason, reqInfo.reqRound, reqInfo.reqInning);
        if (isNew && Innings.GetCurrentData()?.IsOf(reqInfo.reqSeason, reqInfo.reqRound, reqInfo.reqInning) == true)
            UI_SystemMessage.Show(TextEnum.GuildMemberInformation_7004085, useQueue: false, MessageSeconds);
        GuildWarInfo = reqInfo;
    }

    /// <summary>
    /// Read by position through GuildWarRewardType, so it needs the season bundle at 0, the season
    /// at 1 and the round at 2.
    /// </summary>
    public void ResponseGuildWarRewardInfo(GuildWarRewardRecvInfo[] received) => GuildWarRewardInfo = received;

    public void ResponseGuildWarMatchingInfoDelivery(GuildWarMatchingInfo matchingInfo) => GuildWarMatchInfo = matchingInfo;

    public void ResponseGuildWarMatchupDataDelivery(GuildWarMatchupData matchupData)
    {
        NowSeasonBundleRating = matchupData.resultRating;
        // A season that belongs to no bundle leaves the bundle index as it was.
        if (GuildWarSeasonBundleDataTable.instance.GetDataBySeason(matchupData.season) is { } bundle)
            NowSeasonBundleIndex = bundle.SeasonBundle;

        // Season, round and inning together identify a war. A repeated delivery replaces the old
        // entry, so GetSeasonScore does not count that war twice.
        var index = m_guildWarMatchupDataList.FindIndex(old => (old.season, old.round, old.inning) == (matchupData.season, matchupData.round, matchupData.inning));
        if (index < 0)
            m_guildWarMatchupDataList.Add(matchupData);
        else
            m_guildWarMatchupDataList[index] = matchupData;
    }

    /// <param name="charNo">0 for all who are in the game.</param>
    public void ResponseGuildWarInviteMember(long charNo)
    {
        if (PacketFlow.TryGetScreen<UI_GuildWarInfo_Popup>(out var popup))
            popup.SetMemberInvite(charNo);
        UserDataStorage.GuildInfo.NotifyValueChange(ParameterType.None);
    }

    public void ResponseGuildWarRewardReceive(GuildWarRewardType rewardType, RewardToInvenResult rewards)
    {
        // The reward info must have come before, and the type must be a position in it, so MAX is
        // not allowed. The entry supplies the season and round for the title.
        var received = GuildWarRewardInfo![(int)rewardType];
        var title = rewardType switch
        {
            GuildWarRewardType.SEASON_BUNDLE => TextEnum.GuildMemberInformation_7004061.Text(),
            GuildWarRewardType.SEASON => TextEnum.GuildMemberInformation_7004018.Text(GuildWarSeasonDataTable.instance.GetDay(received.season)),
            GuildWarRewardType.ROUND => TextEnum.GuildMemberInformation_7004017.Text(GuildWarSeasonDataTable.instance.GetDay(received.season), received.round),
            _ => "",
        };
        var items = new RewardResultData(rewards, CharacterManager.instance.SelectedCharacterIndex.Value).RewardItems;
        // Takes the first character title whose row is in the table; without one the popup's
        // message stays empty.
        var won = items.Where(static item => item.info.Type == E_REWARD_TYPE.CHARACTER_TITLE)
            .Select(static item => CharacterTitleDataTable.instance.GetCharacterTitleDataByIndex(item.info.RefIndex)).FirstOrDefault(static row => row is not null);
        var message = won is null ? "" : TextEnum.GuildMemberInformation_7004062.Text(UtilCode.ConvertColorToHex(won.NameColor), won.Name);
        var popup = UIManager.instance.GetOrNew<UI_RewardsPopup>();
        popup.Open();
        popup.UpdateView(items, NounSubstitutionUtil.instance.Do(message).text, title, "Icon_Achievement_Guild", 0);
    }

    public void ResponseGuildWarSeasonBundleRank(SC_GuildWarSeasonBundleRank reply)
    {
        (GuildWarSeasonBundleRank, RankSeasonBundleIndex) = (reply.seasonBundleRankMyGuild, reply.seasonBundle);
        var entries = reply.seasonBundleRankInfo;
        // Empty entries mean unranked only when the player asked for his own guild; an ordinary
        // page may be empty without the message.
        var isUnranked = m_sendGuildMine && entries.Length == 0;
        // An unranked guild keeps the list that is there. The guild's own page or page 1 starts a
        // new list, and later pages are added: 3 joins 1 and 2, while the own guild's page 7
        // stands alone.
        if (isUnranked)
            UI_BMessageBox.Show(TextEnum.GUILD_RANK_03);
        else if (m_sendGuildMine || reply.page <= 1)
            m_ranking.Clear();
        if (m_sendGuildMine && !isUnranked)
            GuildManager.OnGuildSearchMine.DoEach(entries.Length);
        // The flag belongs to one request, so the next reply counts as an ordinary page again.
        m_sendGuildMine = false;

        if (!isUnranked)
            m_ranking.Add(reply.page, entries, reply.totalCount);
        // Raised after the entries are in, so that listeners find them, and for an unranked guild
        // too.
        GuildManager.OnGuildRankRequest.DoEach(reply.page);
        Notify();
    }

    public void ResponseGuildWarSeasonBundleRankSearch(SC_GuildWarSeasonBundleRankSearch reply)
    {
        // A search replaces the pages gathered so far, hence the fixed page 1 in the event.
        m_ranking.ShowOnly(reply.seasonBundleRankInfo);
        GuildManager.OnGuildRankRequest.DoEach(1);
        Notify();
    }

    public void ResponseGuildWarHallOfFameBoard(SC_GuildWarHallOfFameBoard reply)
    {
        // Cleared before the result is looked at, so a first page that fails leaves the board
        // empty.
        if (reply.page <= 1)
            m_hallOfFame.Clear();
        if (reply.result == E_RESULT.SUCCESSED)
        {
            MyGuildHallOfFameBoardInfo = reply.hallOfFameMyGuild;
            m_hallOfFame.Add(reply.page, reply.hallOfFame, reply.totalSize);
        }
        else if (reply.result == E_RESULT.FAILED_NEED_ADJUST_HALL_OF_FAME_BOARD)
        {
            UI_BMessageBox.Show(TextEnum.GuildMemberInformation_15000012);
        }
        // Listeners are told of the page whatever the result was.
        GuildManager.OnGuildWarHallOfFame.DoEach(reply.seasonBundle, reply.page);
        Notify();
    }

    public void ResponseGuildWarHallOfFameBoardSearch(SC_GuildWarHallOfFameBoardSearch reply)
    {
        m_hallOfFame.ShowOnly(reply.hallOfFameInfo);
        GuildManager.OnGuildWarHallOfFame.DoEach(0, 1);
    }

    public void ResponseGuildWarPersonalRecord(GuildWarPersonalRecord[] records)
    {
        // The records must be in place before the sort, because the comparers look up each
        // member's wins, losses or battles in them. This sort overload also sets the order back to
        // ASC.
        Replace(m_guildWarPersonalRecordList, records);
        SortGuildWarMemberList(GuildWarMemberSortType);
        Notify();
    }

    public void ResponseGuildWarCommander(long guildNo, GuildWarCommander[] commanders)
    {
        m_GuildWarCommanderInfos[guildNo] = commanders;
        // Applies to the player's own guild alone: when the selected character has no commander
        // type there, the remaining recall time is dropped.
        if (guildNo == Guild.Guild.guildNo && GetGuildWarCommanderType(UserDataStorage.AccountInfo.Value.SelectedCharacterNumber, guildNo) == GuildWarCommanderType.NONE)
            GuildWarManager.instance.RecallCoolRemainTime = null;
        OnGuildWarCommanderChanged.DoEach(guildNo, commanders);
    }

    public void ResponseGuildWarMatchupDataDetail(SC_GuildWarMatchupDataDetail reply)
    {
        // Stored first, since the popup is told only which kind of view to show and not given the
        // packet.
        GuildWarMatchupDataDetailPacket = reply;
        UIManager.instance.GetOrNew<UI_GuildWarEnemyInfo_Popup>().UpdateView(UI_GuildWarEnemyInfo_Popup.ENTER_TYPE.DETAIL);
    }

    private static void Notify() => UserDataStorage.GuildWarInfo.NotifyValueChange(ParameterType.None);

    /// <summary>
    /// The array must not be null: AddRange would throw when the list is already emptied.
    /// </summary>
    private static void Replace<T>(List<T> list, T[] with)
    {
        list.Clear();
        list.AddRange(with);
    }
}
