/*
 * Follows a raid from the state of the field to the windows with its result. SetState keeps the
 * rule data of the present boss, plays the opening film and runs the countdown. The result message
 * is stored in LastRaid, then leads through the closing film to a banner, and from the banner to
 * the reward window with the ranking. The closing film comes from the rule data, so it can be
 * found only while the state has not yet left the raid.
 */
using Engine;
using static SystemDefine.SpecialSpriteNames;

// The boss that the guild calls into its hall.
public sealed partial class GuildHallManager
{
    public FIELD_STATE CurrentState { get; private set; }
    public RemainTime CurrentStateRemainTime { get; private set; }

    /// <summary>Of the boss that is in the hall; null without one.</summary>
    public GuildBossRuleData? CurrentGuildBossRuleData { get; private set; }

    /// <summary>Of the last fight, until its result has been seen.</summary>
    public SC_GuildHallRaidResult? LastRaid { get; private set; }

    private static MovieSceneManager Movies => MovieSceneManager.instance;

    public void SetState(FIELD_STATE state, float remainSec)
    {
        (CurrentState, CurrentStateRemainTime) = (state, remainSec);
        // Outside the two raid states there is no boss, so its rules are dropped. Inside them, a
        // boss that cannot be found yet leaves the former value standing, and the next call tries
        // again.
        if (state is not (FIELD_STATE.GUILD_HALL_RAID_SCENE or FIELD_STATE.GUILD_HALL_RAID_PLAY))
            CurrentGuildBossRuleData = null;
        else if (FieldManager.instance.FieldBoss is var boss && boss.Exists())
            CurrentGuildBossRuleData = GuildBossRuleDataTable.instance.GetGuildBossRuleData(boss.MapObjectInfoData?.ObjectID ?? 0);

        if (state == FIELD_STATE.GUILD_HALL_RAID_SCENE)
        {
            // It does not wait until the master has closed the bag with the horn.
            if (UserDataStorage.GuildInfo.Value.ChecktGuildAuthMaster())
                UIManager.instance.PageController.BackToFirst();
            if (MovieOf(CurrentGuildBossRuleData?.StartMovieScene) is { } opening)
                Movies.PlayMoveScene(opening.GroupIndex, MovieSceneManager.PlayMode.StopAndPlay, ignoreCheckPlayed: true);
        }

        // The countdown belongs to the fight alone; a change to any other state removes it.
        if (state == FIELD_STATE.GUILD_HALL_RAID_PLAY)
            UIManager.instance.GetOrNew<UI_RemainTime>().SetRemainTime(remainSec);
        else
            UIManager.instance.Delete<UI_RemainTime>();
    }

    /// <summary>
    /// After this ShowRaidResultUI opens nothing, and the banner is given NONE.
    /// </summary>
    public void ClearRaidRankingData() => LastRaid = null;

    public void OnSC_GuildHallRaidResult(SC_GuildHallRaidResult reply)
    {
        // These windows belong to the raid before, so they go before its result is replaced.
        UIManager.instance.Delete<UI_GuildRaidResultReward>();
        UIManager.instance.Delete<UI_GuildRaidResultRanking>();
        // Stored before the film starts, because the banner and the reward window read it from
        // here when their turn comes.
        LastRaid = reply;

        var movie = MovieOf(reply.raidResult switch
        {
            E_GUILD_HALL_RAID_RESULT.CLEARED => CurrentGuildBossRuleData?.WinMovieScene,
            E_GUILD_HALL_RAID_RESULT.FAILED_ALL_DIE => CurrentGuildBossRuleData?.LoseMovieScene,
            E_GUILD_HALL_RAID_RESULT.FAILED_TIME_OUT => CurrentGuildBossRuleData?.TimeoverMovieScene,
            _ => null,
        });
        // Without a film, or when it does not start, the banner comes at once; otherwise it waits
        // for the end of the film.
        if (movie is not null && Movies.PlayMoveScene(movie.GroupIndex, MovieSceneManager.PlayMode.StopAndPlay, ignoreCheckPlayed: true))
            Movies.OnMovieSceneComplete.Add(WhenOver);
        else
            OnRaidEndMovieSceneComplete(0);

        // Nobody tells of a forced end: then it is another film that is over, and too late for the result.
        void WhenOver(int ended)
        {
            // Taken off whichever film has ended, so that the handler runs once and cannot answer
            // for a later raid.
            Movies.OnMovieSceneComplete.Remove(WhenOver);
            if (ended == movie.GroupIndex)
                OnRaidEndMovieSceneComplete(ended);
        }
    }

    /// <summary>
    /// The argument is not read: it is there to fit the film's signal, and the path without a film
    /// passes 0.
    /// </summary>
    public void OnRaidEndMovieSceneComplete(int movie)
    {
        var banner = UIManager.instance.GetOrNew<UI_DungeonPartyRaidResult>();
        // GetOrNew may return a banner used before. Without clearing, its old handler would show
        // the rewards a second time.
        banner.Completed.Clear();
        banner.Completed.Add(ShowRaidResultUI);
        banner.UpdateView(LastRaid?.raidResult ?? E_GUILD_HALL_RAID_RESULT.NONE);
    }

    public void ShowRaidResultUI()
    {
        UIManager.instance.Delete<UI_DungeonPartyRaidResult>();
        if (LastRaid is { } raid)
            UIManager.instance.Open<UI_GuildRaidResultReward>().UpdateView(raid, OutcomeOf(raid));
    }

    /// <summary>Whoever is no member any more is left out. Each has a place of his own; among equals the player is first.</summary>
    private static RaidOutcome OutcomeOf(SC_GuildHallRaidResult raid)
    {
        List<PartyRaidMemberInformation> members = [];
        foreach (var user in raid.users)
        {
            // Left out before the sum is taken, so the ratios are shares of what the remaining
            // members scored.
            if (UserDataStorage.GuildInfo.Value.GetInfo((long)user.charNo) is not { } member)
                continue;
            members.Add(new()
            {
                CharacterNumber = member.charNo,
                CharacterTableIndex = member.charIndex,
                CharacterName = member.char_nick,
                RaidRankingInfo =
                {
                    Score = user.score,
                    AttackDamageAmount = user.attackDamageAmount,
                    AttackedDamageAmount = user.attackedDamageAmount,
                    HealAmount = user.healAmount,
                    DeathCount = user.deathCount,
                },
            });
        }

        // Score decides first. In the second key true sorts before false, which puts the player
        // ahead of others with the same score.
        members = [.. members.OrderByDescending(static member => member.RaidRankingInfo.Score).ThenByDescending(static member => member.IsPlayer)];
        var sum = members.Sum(static member => member.RaidRankingInfo.Score);
        // Places count from 0. Scores of 2 and 1 make a sum of 3 and ratios of 0.66 and 0.33,
        // which need not add up to 1. A sum of 0 gives everyone 0 and avoids the division.
        foreach (var (place, member) in members.Index())
        {
            // Rounded down: nobody who had help reads 100%.
            var figures = member.RaidRankingInfo;
            (figures.Ranking, figures.ScoreRatio) = (place, sum > 0 ? figures.Score * 100 / sum / 100f : 0);
        }
        // The result is cast by number, so both enums must keep the same values. 125 seconds read
        // 02:05; from 100 minutes on, the minutes simply take a third digit.
        return new(members, null, raid.rating, (PartyRaidResult)raid.raidResult, $"{raid.elapsedSec / 60:00}:{raid.elapsedSec % 60:00}")
        {
            Title = TextEnum.GUILD_HIDEOUT_Raid_Title,
            Icon = GuildHallRaidIcon,
        };
    }

    /// <summary>
    /// No index, as when no boss rules are known, gives no film and no lookup.
    /// </summary>
    private static MovieSceneData? MovieOf(int? index) => index is { } known ? MovieSceneDataTable.instance.GetMovieSceneFromPool(known) : null;
}
