/*
 * Places the guild in the calendar of seasons, rounds and innings, and finds the rewards the
 * player can still take. UpdateReward first lets UpdateSeasonData set the present season and
 * round, then checks the bundle rank, the season and the round against the matchups and rewards
 * that the server's replies have stored. Announce keeps a mark on the device so that a popup is
 * raised once. Apart from this, GetGuildWarRemainTime builds the countdown line from the same
 * tables and sets IsMatching on its way.
 */
using Engine;
using static GuildWarMatchupResult;

// Where in the calendar the guild is, and which rewards it has earned.
public sealed partial class GuildWarInformation
{
    /// <summary>What the line about the next step counts down to.</summary>
    public enum eGuildWarTimeType
    {
        /// <summary>
        /// Comes with an empty text: the window found has already closed, or the running season has
        /// no innings.
        /// </summary>
        NONE = 0,

        /// <summary>Guilds may apply.</summary>
        GUILDWAR_JOIN = 1,
        /// <summary>
        /// A window is open, and the text counts down to its end.
        /// </summary>
        GUILDWAR_JOIN_CLOSE = 2,
        /// <summary>
        /// The guild has applied and its enemy is not settled yet.
        /// </summary>
        GUILDWAR_MATCH = 3,
        /// <summary>
        /// The enemy is known, and the text counts down to the battle.
        /// </summary>
        GUILDWAR_READY_PLAY = 4,
        /// <summary>
        /// The countdown to the guild's own battle has run out.
        /// </summary>
        GUILDWAR_PLAY = 5,

        /// <summary>There is nothing ahead.</summary>
        GUILDWAR_FINISH = 6,
    }

    /// <summary>Seasons have fewer rounds.</summary>
    private const int RoundsInMark = 100;

    /// <summary>
    /// Season scores count the first list alone; the search for a win that earns a reward can take
    /// in both.
    /// </summary>
    private readonly List<GuildWarMatchupData> m_guildWarMatchupDataList = [], m_preSeasonMatchupDataList = [];
    private int m_curInning;

    /// <summary>The guild's inning is being paired.</summary>
    public bool IsMatching { get; private set; }
    /// <summary>
    /// 0 when no inning was found to follow; the same holds for the round.
    /// </summary>
    public int CurSeasonIndex { get; private set; }
    public int CurRoundIndex { get; private set; }

    /// <summary>The inning for which guilds may apply now.</summary>
    public GuildWarTimeTableData? GuildTimeTable { get; private set; }
    /// <summary>
    /// Can also hold an inning that is over: UpdateSeasonData puts the last one here between
    /// seasons, or when a season has no window left.
    /// </summary>
    public GuildWarTimeTableData? NextGuildTimeTable { get; private set; }

    /// <summary>The one that guilds may apply for now, else the next.</summary>
    public GuildWarTimeTableData? InningAhead => GuildTimeTable ?? NextGuildTimeTable;

    /// <summary>Of a season or a round, when the player has earned one; otherwise MAX.</summary>
    public GuildWarRewardType RewardType { get; private set; } = GuildWarRewardType.MAX;

    /// <summary>The player has earned one for his guild's place.</summary>
    public bool RankReward { get; private set; }

    /// <summary>By <see cref="GuildWarRewardType"/>: it is still to be announced.</summary>
    public bool[] ShowRewardPopup { get; } = new bool[(int)GuildWarRewardType.MAX];

    private static GuildWarTimeTableDataTable Innings => GuildWarTimeTableDataTable.instance;

    /// <summary>All zero when there was none.</summary>
    public GuildWarMatchupData GetMatchupData(int season, int round, int inning) => Find(m_guildWarMatchupDataList, season, round, inning);

    /// <summary>
    /// Adds to the four counters instead of setting them, so the caller passes zeros for a plain
    /// count. A matchup with the result NONE is counted nowhere.
    /// </summary>
    public void GetSeasonScore(int curSeason, ref int win, ref int lose, ref int draw, ref int winByDefault)
    {
        foreach (var matchup in m_guildWarMatchupDataList)
        {
            if (matchup.season != curSeason)
                continue;
            win += matchup.result == WIN ? 1 : 0;
            lose += matchup.result == DEFEATED ? 1 : 0;
            draw += matchup.result == DRAW ? 1 : 0;
            winByDefault += matchup.result == WIN_BY_DEFAULT ? 1 : 0;
        }
    }

    public void SetPreSeasonBundleRank(int rank)
    {
        PreSeasonbundleRank = rank;
        // The rank decides on the reward for the bundle, so the rewards have to be worked out
        // again.
        UpdateReward();
    }

    /// <summary>An inning under that rule is being paired or fought, if its window closed at that time.</summary>
    public static bool IsMatchingTime(DateTime reqTime, int ruleIndex) =>
        reqTime <= Now && (GuildWarRuleDataTable.instance.GetData(ruleIndex) is not { } rule || reqTime.AddSeconds(rule.TotalSeconds) > Now);

    /// <summary>The line about the next step.</summary>
    public eGuildWarTimeType GetGuildWarRemainTime(out string text)
    {
        (IsMatching, text) = (false, "");
        // An open window goes before everything else, even the guild's own battle; then come the
        // next window and the running season.
        if (Innings.GetCurrentData() is { } window)
        {
            var left = window.CloseDate - Now;
            // Keeps a negative time out of the text.
            if (left < TimeSpan.Zero)
                return eGuildWarTimeType.NONE;
            // From one day up the days stand alone: 2 days and 5 hours show as 2 days, 5 hours as
            // hours, minutes and seconds.
            text = left.Days > 0 ? TextEnum.GuildMemberInformation_7004065.Text(left.Days) : TextEnum.GuildMemberInformation_7004066.Text(left.Hours, left.Minutes, left.Seconds);
            return eGuildWarTimeType.GUILDWAR_JOIN_CLOSE;
        }
        if (Innings.GetNextData() is { } next)
            return GuildWarPlayTime(out text, next);

        if (GuildWarSeasonDataTable.instance.GetCurrentData() is { } season)
        {
            if (Innings.GetFirstDataBySeason(season.Season) is not { } first)
                return eGuildWarTimeType.NONE;
            // The season's windows have begun and none is ahead. The last inning is handed on as a
            // fallback: unless a battle or a pairing comes first, its past opening leads to the
            // finish text.
            if (first.OpenDate < Now)
                return GuildWarPlayTime(out text, Innings.GetLastDataBySeason(season.Season)!);
            if (first.OpenDate > Now)
                return CountDownToWindow(out text, first);
        }
        text = TextEnum.GuildMemberInformation_7004068.Text();
        return eGuildWarTimeType.GUILDWAR_FINISH;
    }

    /// <summary>The part of the line that is about the guild's own battle, or else about the next window.</summary>
    public eGuildWarTimeType GuildWarPlayTime(out string text, GuildWarTimeTableData nextTimeTableData)
    {
        var match = GuildWarMatchInfo;
        // Skipped when the enemy is unknown or the tables lack the inning or its rule; the pairing
        // is then looked at instead.
        if (KnowsEnemy() && Innings.GetData(match.season, match.round, match.inning) is { } inning && GuildWarRuleDataTable.instance.GetData(inning.RuleIndex) is { } rule)
        {
            // With a match start at 20:00 and 600 SecondsToPlay the countdown runs to 20:10.
            var left = inning.MatchStartDate.AddSeconds(rule.SecondsToPlay) - Now;
            var isFought = left < TimeSpan.Zero;
            text = isFought ? TextEnum.GUILDWAR_UI_19.Text() : TextEnum.GuildMemberInformation_7004069.Text(left.Hours, left.Minutes, left.Seconds);
            return isFought ? eGuildWarTimeType.GUILDWAR_PLAY : eGuildWarTimeType.GUILDWAR_READY_PLAY;
        }

        // The match info is still open when its state is REQ, and also when it belongs to another
        // inning, such as the one before.
        if (Innings.GetPlayData() is { } play && IsApplied(play.Season, play.Round, play.Inning) && IsMatchingTime(play.CloseDate, play.RuleIndex)
            && (match.state == GuildWarMatchupState.REQ || !play.IsOf(match.season, match.round, match.inning)))
        {
            // GetGuildWarRemainTime sets this back to false at its start, so it tells what the
            // latest call found.
            IsMatching = true;
            text = TextEnum.GuildMemberInformation_7004067.Text();
            return eGuildWarTimeType.GUILDWAR_MATCH;
        }
        return CountDownToWindow(out text, nextTimeTableData);
    }

    /// <summary>Finds the present season, round and inning.</summary>
    public void UpdateSeasonData(DateTime now)
    {
        (GuildTimeTable, NextGuildTimeTable) = (Innings.GetCurrentData(), Innings.GetNextData());
        // An open window settles season, round and inning at once.
        if (GuildTimeTable is not null)
        {
            Follow(GuildTimeTable);
        }
        else if (NextGuildTimeTable is { } next)
        {
            Follow(next);
            // The next window's inning stays the present one if its season has begun or is not in
            // the table.
            if (GuildWarSeasonDataTable.instance.GetData(next.Season) is not { } season || season.SeasonStartDate <= now)
                return;

            // The next window belongs to a season that has not begun: the last one is still the present.
            var last = Math.Max(next.Season - 1, 1);
            // With season 5 still to begin, the last inning of season 4 becomes the present.
            // Before season 1, Math.Max keeps the index at 1.
            Follow(NextGuildTimeTable = Innings.GetLastDataBySeason(last));
            // Set again because Follow makes it 0 if that season has no innings.
            CurSeasonIndex = last;
        }
        else if (GuildWarSeasonDataTable.instance.GetCurrentData() is { } running)
        {
            // A season is running with no window open or ahead. Until its first match starts, its
            // first inning counts as the current one; after that the last inning of the whole
            // table is followed.
            if (Innings.GetFirstDataBySeason(running.Season) is { } first && first.MatchStartDate > now)
                Follow(GuildTimeTable = first);
            else
                Follow(NextGuildTimeTable = Innings.GetLastData());
        }
        else
        {
            // No season is running either: before the first one its first inning is followed,
            // after that the last inning of all.
            Follow(GuildWarSeasonDataTable.instance.GetFirstData() is { } first && first.SeasonStartDate > now ? Innings.GetFirstDataBySeason(first.Season) : Innings.GetLastData());
        }
    }

    /// <summary>Finds what the player has earned and not taken yet. Only the latest of each kind counts.</summary>
    public void UpdateReward()
    {
        // Reset first, so that each early return below leaves "no reward".
        RewardType = GuildWarRewardType.MAX;
        var now = Now;
        // Must run before the checks, which read CurSeasonIndex and CurRoundIndex.
        UpdateSeasonData(now);
        if (GuildWarRewardInfo is not { } received || Guild.GetInfo(UserDataStorage.AccountInfo.Value.SelectedCharacterNumber) is not { } member)
            return;

        // The checks compare this with the end of each span: a member who joined after that end
        // earns nothing for it.
        var join = UtilCode.EpochToDateTime(member.joinEpochTime);
        CheckReward_Rank(join, now);
        if (GuildWarSeasonDataTable.instance.GetData(CurSeasonIndex) is not { } season || PlayEndOf(Innings.GetLastDataBySeason(CurSeasonIndex)) is not { } lastPlayEnd)
            return;

        var hasPlayed = lastPlayEnd < now;
        // In season 5 this is 5 once its last battle is over or the season has ended, and 4 until
        // then.
        var preSeason = hasPlayed || season.SeasonEndDate < now ? CurSeasonIndex : CurSeasonIndex - 1;
        if (preSeason != received[(int)GuildWarRewardType.SEASON].season && IsPreviousSeasonReward(preSeason))
            CheckReward_Season(preSeason, join, now, hasPlayed);
        // RewardType holds one value, so a season's reward goes before a round's.
        if (RewardType == GuildWarRewardType.SEASON)
            return;

        var isFirst = CurRoundIndex == 1;
        var hasOneRound = Innings.GetLastRoundNum(CurSeasonIndex) == 1;
        // In season 5, round 3 looks at season 5, and an unfinished round 1 at season 4. A season
        // of one round counts itself once it is played.
        var roundSeason = hasOneRound && hasPlayed || !isFirst ? CurSeasonIndex : CurSeasonIndex - 1;
        // An unfinished round 3 gives round 2, and an unfinished round 1 the last round of the
        // season before. Once the season's last battle is over, the present round itself counts.
        var preRound = hasPlayed ? CurRoundIndex : isFirst ? Innings.GetLastRoundNum(roundSeason) : CurRoundIndex - 1;
        var last = received[(int)GuildWarRewardType.ROUND];
        if ((last.season, last.round) != (roundSeason, preRound))
            CheckReward_Round(roundSeason, preRound, join, now);
    }

    public void CheckReward_Rank(DateTime joinEpochTime, DateTime now)
    {
        RankReward = false;
        var bundles = GuildWarSeasonBundleDataTable.instance;
        // MaxValue serves as the number of the bundle's last season, whose end closes the bundle.
        if (GuildWarRewardInfo is not { } received || bundles.GetDataBySeason(CurSeasonIndex) is not { } bundle || EndOf((int)bundle.MaxValue) is not { } end)
            return;

        // While bundle 3 runs the reward is for bundle 2; after its end it is for 3.
        var target = end > now ? bundle.SeasonBundle - 1 : bundle.SeasonBundle;
        // Three things are needed: this bundle's reward has not been taken, the rank falls into a
        // grade, and the bundle's end is known.
        if (received[(int)GuildWarRewardType.SEASON_BUNDLE].seasonBundle < target
            && GuildWarSeasonBundleGradeDataTable.instance.GetDataByRank(bundle.RankRewardIndex, PreSeasonbundleRank) is not null
            && EndOf(bundles.GetLastSeason(target)) is { } targetEnd)
        {
            RankReward = targetEnd < now && targetEnd > joinEpochTime;
        }

        // Numbers below 1 have no end, so before the first bundle is over there is no reward.
        static DateTime? EndOf(int season) => season < 1 ? null : GuildWarSeasonDataTable.instance.GetData(season)?.SeasonEndDate;
    }

    /// <summary>
    /// One win is enough, and a win by default counts.
    /// </summary>
    public bool IsPreviousSeasonReward(int preSeason) =>
        preSeason > 0 && m_preSeasonMatchupDataList.Concat(m_guildWarMatchupDataList).Any(matchup => matchup.season == preSeason && IsWin(matchup));

    /// <summary>
    /// The last parameter is a yes or no: when the last battle is over, the reward need not wait
    /// for the season's end date.
    /// </summary>
    public void CheckReward_Season(int preSeason, DateTime joinEpochTime, DateTime now, bool lastPlayEndTime)
    {
        if (GuildWarSeasonDataTable.instance.GetData(preSeason) is { } season && (lastPlayEndTime || season.SeasonEndDate < now) && season.SeasonEndDate > joinEpochTime)
            Announce(GuildWarRewardType.SEASON, preSeason);
    }

    /// <summary>
    /// For the present season the list of earlier matchups is left out.
    /// </summary>
    public bool IsPreviousSeasonRound(int preSeason, int preRound, bool isCurSeason) => preSeason > 0 && preRound > 0
        && (isCurSeason ? m_guildWarMatchupDataList : m_preSeasonMatchupDataList.Concat(m_guildWarMatchupDataList))
            .Any(matchup => matchup.season == preSeason && matchup.round == preRound && IsWin(matchup));

    public void CheckReward_Round(int preSeason, int preRound, DateTime joinEpochTime, DateTime now)
    {
        // A round is over when the battle time of its last inning has run out, counted from the
        // match start by the rule's TotalSeconds.
        if (IsPreviousSeasonRound(preSeason, preRound, preSeason == CurSeasonIndex)
            && PlayEndOf(Innings.GetData(preSeason, preRound, Innings.GetLastInning(preSeason, preRound))) is { } end && end < now && end > joinEpochTime)
        {
            // Season and round in one number: season 5, round 12 gives 512.
            Announce(GuildWarRewardType.ROUND, (preSeason * RoundsInMark) + preRound);
        }
    }

    private static bool IsWin(GuildWarMatchupData matchup) => matchup.result is WIN or WIN_BY_DEFAULT;

    private static GuildWarMatchupData Find(List<GuildWarMatchupData> matchups, int season, int round, int inning) =>
        matchups.Find(matchup => (matchup.season, matchup.round, matchup.inning) == (season, round, inning));

    /// <summary>
    /// Null when the inning or its rule is missing, which makes the callers give no reward.
    /// </summary>
    private static DateTime? PlayEndOf(GuildWarTimeTableData? inning) =>
        inning is not null && GuildWarRuleDataTable.instance.GetData(inning.RuleIndex) is { } rule ? inning.MatchStartDate.AddSeconds(rule.TotalSeconds) : null;

    private static eGuildWarTimeType CountDownToWindow(out string text, GuildWarTimeTableData inning)
    {
        var left = inning.OpenDate - Now;
        // An opening that is now or past has nothing left to count, so the finish text takes its
        // place.
        if (left <= TimeSpan.Zero)
        {
            text = TextEnum.GuildMemberInformation_7004068.Text();
            return eGuildWarTimeType.GUILDWAR_FINISH;
        }
        text = left.Days > 0 ? TextEnum.GuildMemberInformation_7004063.Text(left.Days) : TextEnum.GuildMemberInformation_7004064.Text(left.Hours, left.Minutes, left.Seconds);
        return eGuildWarTimeType.GUILDWAR_JOIN;
    }

    /// <summary>
    /// Null sets all three to 0, so nothing of an earlier season stays behind.
    /// </summary>
    private void Follow(GuildWarTimeTableData? inning) => (CurSeasonIndex, CurRoundIndex, m_curInning) = (inning?.Season ?? 0, inning?.Round ?? 0, inning?.Inning ?? 0);

    /// <summary>Each is announced once on this device.</summary>
    private void Announce(GuildWarRewardType type, int mark)
    {
        // Set before the mark is compared, so a reward announced earlier can still be found here.
        RewardType = type;
        var key = GuildManager.GetPrefKeyByGuildWarReward(type);
        if (Preferences.Get(key, 0) == mark)
            return;
        ShowRewardPopup[(int)type] = true;
        // Stored as soon as the popup is asked for, so the next UpdateReward does not ask again.
        // One mark is kept for each type, the latest.
        Preferences.Set(key, mark);
    }
}
