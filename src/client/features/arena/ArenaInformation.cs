/// <summary>What the client knows of the player's standing in one arena between its matches.</summary>
public abstract class ArenaInformation(string baseScoreKey)
{
    /// <summary>
    /// Null means not yet read. DefaultScore fills it at first use and keeps it, so the config
    /// table must be loaded before anything asks for a score.
    /// </summary>
    private int? m_DefaultScore;

    /// <summary>
    /// The four holders are made once and never replaced; only their Value changes, so a binding
    /// outlives ForgetRecord.
    /// </summary>
    public SourceValue<ArenaRecord> RecordInfo { get; } = new(new());
    public SourceValue<ArenaRank> RankInfo { get; } = new(new());
    public SourceValue<ArenaReward> RewardInfo { get; } = new(new());
    public SourceValue<ArenaRangeRanker> RangeRankerInfo { get; } = new(new());

    /// <summary>Scores travel relative to it; every one that is shown has it added.</summary>
    public int DefaultScore => m_DefaultScore ??= CommonConfigDataTable.instance.FindIntValue(baseScoreKey, 0);

    public abstract ArenaSeason Season { get; }
    /// <summary>
    /// 0 until SetRankInfo has run, and again after ForgetRecord, so GetLeagueData may then find no
    /// row.
    /// </summary>
    public int LeagueIndex => RankInfo.Value.LeagueIndex;
    /// <summary>
    /// Already the shown score, as SetRecordInfo has added DefaultScore. Passing it to ToShownScore
    /// would add the base twice.
    /// </summary>
    public int RankScore => RecordInfo.Value.RankScore;

    public abstract ArenaLeagueData? GetLeagueData(int leagueIndex);

    /// <summary>How many marks the league has.</summary>
    public abstract int GetLeagueLevelMax(int leagueIndex);

    /// <summary>Never below 0.</summary>
    public int ToShownScore(int rankScore) => Math.Max(rankScore + DefaultScore, 0);

    /// <summary>The next character's record comes with its first visit.</summary>
    public void ForgetRecord() => (RecordInfo.Value, RankInfo.Value) = (new(), new());

    /// <summary>
    /// Lets others announce a season whose fields were changed in place. The subclass raises the
    /// event, as it holds the SeasonInfo with the exact type.
    /// </summary>
    public void NotifySeason() => OnSeasonChanged();

    /// <summary>Tells a new fighter where he begins, once in each season. Until he has fought he has no league for others.</summary>
    public void WelcomeToLeague(E_ARENA_TYPE arena, ArenaLeagueData league, TextEnum message)
    {
        const float Seconds = 5;
        // The season number comes from RankInfo, so SetRankInfo must have run before; otherwise 0
        // is compared and stored.
        var (local, season) = (UserDataStorage.AccountLocalInfo, RankInfo.Value.RankSeasonNum);
        if (local.GetArenaSeason(arena) == season)
            return;
        // Stored before the message is shown, so a second call in the same season returns at the
        // test above. The mark is kept for each arena apart.
        local.SetArenaSeason(arena, season);
        UI_SystemMessage.Show(message.Text(league.LeagueName), TextDataTable.instance.GetSoundKey(message) ?? "", useQueue: true, Seconds);
    }

    protected abstract void OnSeasonChanged();

    /// <summary>The season record.</summary>
    public sealed class ArenaRecord
    {
        public int RecordSeasonNum { get; private set; }
        public int WinCount { get; private set; }
        public int DrawCount { get; private set; }
        public int LoseCount { get; private set; }
        public int WinningStreak { get; private set; }
        public int RankScore { get; private set; }
        public int ParticipationCount { get; private set; }
        public int CurrentSeasonNum { get; private set; }
        public DateTime CurrentSeasonEndTime { get; private set; }

        /// <summary>Before the last change.</summary>
        public int OldRankScore { get; private set; }

        /// <summary>
        /// The score arrives relative to the base and is stored as shown. With a base of 1000, -30
        /// becomes 970, and -1200 becomes 0 instead of -200.
        /// </summary>
        public void SetRecordInfo(ArenaInformation parent, in ArenaCharSeasonRecord record)
        {
            (RecordSeasonNum, WinCount, DrawCount, LoseCount) = (record.seasonNum, record.win, record.draw, record.lose);
            (WinningStreak, ParticipationCount, RankScore) = (record.winStreak, record.participationCount, parent.ToShownScore(record.rankScore));
        }

        /// <summary>
        /// The old score gets the same base as the new one, so the two can be compared: with a base
        /// of 1000, 20 and 45 become 1020 and 1045, still 25 apart.
        /// </summary>
        public void SetSeasonInfo(ArenaInformation parent, int currentSeasonNumber, int currentSeasonEndServerTime, int oldRankScore) =>
            (CurrentSeasonNum, CurrentSeasonEndTime, OldRankScore) =
                (currentSeasonNumber, UtilCode.EpochToDateTime(currentSeasonEndServerTime), oldRankScore + parent.DefaultScore);
    }

    /// <summary>The rank of the season, and the league.</summary>
    public sealed class ArenaRank
    {
        public int RankSeasonNum { get; private set; }
        public E_ARENA_LEAGUE LeagueType { get; private set; }
        public int Ranking { get; private set; }
        public int RankingOfLeague { get; private set; }
        public int TotalRankerCount { get; private set; }
        public int TotalRankerCountOfLeague { get; private set; }

        /// <summary>The row of the league table; 0 before the first answer.</summary>
        public int LeagueIndex { get; private set; }

        /// <summary>Before the last change.</summary>
        public int OldLeagueIndex { get; private set; }

        /// <summary>
        /// Sets only what the rank itself carries. OldLeagueIndex and TotalRankerCount keep their
        /// values until SetLeagueInfo is called.
        /// </summary>
        public void SetRankInfo(in ArenaCharSeasonRank rank) =>
            (RankSeasonNum, LeagueType, LeagueIndex, Ranking, RankingOfLeague, TotalRankerCountOfLeague) =
                (rank.seasonNum, rank.league, (int)rank.leagueIndex, rank.rankNum, rank.rankNumOfLeague, rank.totalRankerCountOfLeague);

        public void SetLeagueInfo(int oldLeagueIndex, int totalRankerCount) => (OldLeagueIndex, TotalRankerCount) = (oldLeagueIndex, totalRankerCount);
    }

    /// <summary>The parts of the ranking that have come, by league and place.</summary>
    public sealed class ArenaRangeRanker
    {
        /// <summary>
        /// Sorted by place, so GetAll gives the right order even when parts come out of order.
        /// </summary>
        private readonly Dictionary<E_ARENA_LEAGUE, SortedDictionary<int, ArenaCharRanker>> m_Rankers = [];
        /// <summary>
        /// Null while no part is held; then a part of whatever snapshot is accepted.
        /// </summary>
        private int? m_LastSnapshotIndex;

        /// <returns>False for a part of another snapshot: all are forgotten then, and must be asked for anew.</returns>
        public bool SetRangeRankerInfo(int snapshotIndex, E_ARENA_LEAGUE leagueType, int rangeBegin, ArenaCharRanker[] rankers)
        {
            if (m_LastSnapshotIndex is { } last && last != snapshotIndex)
            {
                // Clear also forgets the index, and the part at hand is not stored. With snapshot
                // 3 held, a part of 4 returns False; when it is asked for again, 4 is accepted.
                Clear();
                return false;
            }

            // The first part begins anew: there may be fewer rankers than before.
            m_LastSnapshotIndex = snapshotIndex;
            // A later part of a league not seen yet also starts a dictionary. Other leagues keep
            // their parts.
            if (rangeBegin <= 1 || !m_Rankers.TryGetValue(leagueType, out var league))
                m_Rankers[leagueType] = league = [];
            // The key is the place, not the array index: a part from 11 with three rankers fills
            // 11, 12 and 13. A place that comes twice takes the newer ranker.
            for (var i = 0; i < rankers.Length; i++)
                league[rangeBegin + i] = rankers[i];
            return true;
        }

        /// <summary>Those of a league with their places, the first first.</summary>
        public IReadOnlyCollection<KeyValuePair<int, ArenaCharRanker>> GetAll(E_ARENA_LEAGUE type) => m_Rankers.GetValueOrDefault(type) ?? [];

        /// <summary>
        /// Counts the rankers that have come so far, not all of the league;
        /// TotalRankerCountOfLeague has that number.
        /// </summary>
        public int GetCount(E_ARENA_LEAGUE type) => GetAll(type).Count;

        public void Clear()
        {
            m_Rankers.Clear();
            m_LastSnapshotIndex = null;
        }
    }

    /// <summary>The seasons' rewards.</summary>
    public sealed class ArenaReward
    {
        private readonly List<ArenaCharSeasonReward> m_Rewards = [];

        /// <summary>
        /// Appends, so several messages add up to one list. Before a list is sent anew Clear is
        /// needed, or a serial stands twice and the searches find only its first entry.
        /// </summary>
        public void AddReward(ArenaCharSeasonReward[] rewards) => m_Rewards.AddRange(rewards);

        public void SetRewardReceived(long[] receivedRewardSerials)
        {
            foreach (var serial in receivedRewardSerials)
            {
                // FindIndex gives -1 for an unknown serial, which is passed over. The with
                // expression makes a changed copy, so it has to be put back into the list.
                if (m_Rewards.FindIndex(reward => reward.rewardSn == serial) is >= 0 and var found)
                    m_Rewards[found] = m_Rewards[found] with { rewardStatus = E_ARENA_REWARD_STATUS.RECEIVED };
            }
        }

        public ArenaCharSeasonReward? Get(long serial) => m_Rewards.FindIndex(reward => reward.rewardSn == serial) is >= 0 and var found ? m_Rewards[found] : null;

        /// <summary>
        /// Deferred: the filter runs while the caller enumerates. Take a copy with ToList before
        /// calling AddReward, SetRewardReceived or Clear in such a loop, since a changed list makes
        /// its enumerator throw.
        /// </summary>
        public IEnumerable<ArenaCharSeasonReward> GetUnreceived(E_ARENA_REWARD_WHY? why = null) =>
            m_Rewards.Where(reward => reward.rewardStatus != E_ARENA_REWARD_STATUS.RECEIVED && (why is null || reward.rewardWhy == why));

        public void Clear() => m_Rewards.Clear();
    }
}

public sealed class ArenaPVPInformation() : ArenaInformation(CommonConfigData.Keys.ArenaPvpBaseRankScore)
{
    public SourceValue<ArenaPVPSeason> SeasonInfo { get; } = new(new());
    public override ArenaSeason Season => SeasonInfo.Value;

    /// <summary>What several rewards of one kind come to; null for none.</summary>
    public RewardItem? SumRewards(long[] serials)
    {
        // Both OfType calls drop nulls: first serials without a reward, then rewards without a
        // table row. Unknown ones thus add nothing to the sum.
        var rows = serials.Select(RewardInfo.Value.Get).OfType<ArenaCharSeasonReward>()
            .Select(static reward => ArenaPVPRewardDataTableAdapter.instance.Get(reward.rewardDataIndex)).OfType<ArenaPVPRewardData>().ToList();
        // Type and reference come from the first row alone, so the caller must pass rewards of one
        // kind. Rows of 100 and 150 make one item of 250; no rows give null.
        return rows is [var first, ..]
            ? RewardItem.CreateRewardItem(
                first.RewardType, first.RewardRefIndex, rows.Sum(static row => row.RewardAmount), CharacterManager.instance.SelectedCharacterIndex.Value, isUnique: false)
            : null;
    }

    public override ArenaLeagueData? GetLeagueData(int leagueIndex) => ArenaPVPLeagueDataTableAdapter.instance.Get(leagueIndex);

    public override int GetLeagueLevelMax(int leagueIndex) => ArenaPVPLeagueDataTableAdapter.instance.GetLeagueLevelMax(leagueIndex);

    /// <summary>
    /// The season object stays the same, so listeners must be told outright; no new Value is
    /// assigned.
    /// </summary>
    protected override void OnSeasonChanged() => SeasonInfo.NotifyValueChange(ParameterType.None);
}

public sealed class ArenaColosseumInformation() : ArenaInformation(CommonConfigData.Keys.ArenaColosseumBaseRankScore)
{
    public SourceValue<ArenaColosseumSeason> SeasonInfo { get; } = new(new());
    public override ArenaSeason Season => SeasonInfo.Value;

    public override ArenaLeagueData? GetLeagueData(int leagueIndex) => ArenaColosseumLeagueDataTableAdapter.instance.Get(leagueIndex);

    public override int GetLeagueLevelMax(int leagueIndex) => ArenaColosseumLeagueDataTableAdapter.instance.GetLeagueLevelMax(leagueIndex);

    protected override void OnSeasonChanged() => SeasonInfo.NotifyValueChange(ParameterType.None);
}
