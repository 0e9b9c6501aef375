using Engine;

// The boss that the guild calls into its hall.
public sealed partial class GuildHallManager
{
    private readonly RaidRankingDataCollection m_RaidRankingDataCollection = new();

    public FIELD_STATE CurrentState { get; private set; }
    public RemainTime CurrentStateRemainTime { get; private set; }

    /// <summary>Of the boss that is in the hall; null without one.</summary>
    public GuildBossRuleData? CurrentGuildBossRuleData { get; private set; }

    public E_GUILD_HALL_RAID_RESULT RaidResult { get; private set; }
    public uint RaidBattleSeconds { get; private set; }
    public FieldBossRewardGrade RaidGrade { get; private set; }

    /// <summary>In percent.</summary>
    public int RaidRating { get; private set; }
    public Reward RaidReward { get; private set; }

    private static MovieSceneManager Movies => MovieSceneManager.instance;

    public void SetState(FIELD_STATE state, float remainSec)
    {
        (CurrentState, CurrentStateRemainTime) = (state, remainSec);
        if (state is not (FIELD_STATE.GUILD_HALL_RAID_SCENE or FIELD_STATE.GUILD_HALL_RAID_PLAY))
            CurrentGuildBossRuleData = null;
        else if (FieldManager.instance.FieldBoss is var boss && boss.Exists())
            CurrentGuildBossRuleData = GuildBossRuleDataTable.instance.GetGuildBossRuleData(boss.MapObjectInfoData?.ObjectID ?? 0);

        if (state == FIELD_STATE.GUILD_HALL_RAID_SCENE && MovieOf(CurrentGuildBossRuleData?.StartMovieScene) is { } opening)
            Movies.PlayMoveScene(opening.GroupIndex, MovieSceneManager.PlayMode.StopAndPlay, ignoreCheckPlayed: true);

        if (state == FIELD_STATE.GUILD_HALL_RAID_PLAY)
            UIManager.instance.GetOrNew<UI_RemainTime>().SetRemainTime(remainSec);
        else
            UIManager.instance.Delete<UI_RemainTime>();
    }

    public RaidRankingDataCollection GetRaidRankingDataCollection() => m_RaidRankingDataCollection;

    public void ClearRaidRankingData()
    {
        m_RaidRankingDataCollection.Clear();
        (RaidRating, RaidGrade, RaidResult, RaidBattleSeconds, RaidReward) = (0, FieldBossRewardGrade.NONE, E_GUILD_HALL_RAID_RESULT.NONE, 0, default);
    }

    public void OnSC_GuildHallRaidResult(SC_GuildHallRaidResult reply)
    {
        UIManager.instance.Delete<UI_GuildRaidResultReward>();
        UIManager.instance.Delete<UI_GuildRaidResultRanking>();
        (RaidResult, RaidBattleSeconds, RaidGrade, RaidRating, RaidReward) = (reply.raidResult, reply.elapsedSec, reply.grade, reply.rating, reply.reward);
        m_RaidRankingDataCollection.Fill(reply.users);

        var movie = MovieOf(reply.raidResult switch
        {
            E_GUILD_HALL_RAID_RESULT.CLEARED => CurrentGuildBossRuleData?.WinMovieScene,
            E_GUILD_HALL_RAID_RESULT.FAILED_ALL_DIE => CurrentGuildBossRuleData?.LoseMovieScene,
            E_GUILD_HALL_RAID_RESULT.FAILED_TIME_OUT => CurrentGuildBossRuleData?.TimeoverMovieScene,
            _ => null,
        });
        if (movie is not null && Movies.PlayMoveScene(movie.GroupIndex, MovieSceneManager.PlayMode.StopAndPlay, ignoreCheckPlayed: true))
            Movies.OnMovieSceneComplete.Add(OnRaidEndMovieSceneComplete);
        else
            OnRaidEndMovieSceneComplete(0);
    }

    public void OnRaidEndMovieSceneComplete(int movie)
    {
        Movies.OnMovieSceneComplete.Remove(OnRaidEndMovieSceneComplete);
        var banner = UIManager.instance.GetOrNew<UI_DungeonPartyRaidResult>();
        banner.Completed.Clear();
        banner.Completed.Add(ShowRaidResultUI);
        banner.UpdateView(RaidResult);
    }

    public void ShowRaidResultUI()
    {
        UIManager.instance.Delete<UI_DungeonPartyRaidResult>();
        UIManager.instance.Open<UI_GuildRaidResultReward>().UpdateView();
    }

    private static MovieSceneData? MovieOf(int? index) => index is { } known ? MovieSceneDataTable.instance.GetMovieSceneFromPool(known) : null;
}
