/*
 * Keeps the player's duel season on screen by binding four pieces of arena data, each with a
 * handler that redraws its own part. The league gauge needs both the score and the league, so the
 * record handler and the rank handler both end in UpdateLeagueIndicator. The cover of the start
 * button also depends on the clock, so UpdateLock sets itself a timer besides running on season
 * changes. PlaceInLeague is static and public because the colosseum's lobby draws its gauge with
 * it too.
 */
using System.Globalization;
using Engine;

/// <summary>The player's season in the duel: his league and score, the hours of play, and the reward that waits.</summary>
public sealed class UI_ArenaScore : BComponent
{
    public UI_LeagueBadge m_League;
    public Label m_PreLeague;
    public Label m_NextLeague;
    public Label m_WinLoseText;
    public Label m_WinningStreakText;
    public Label m_RankingText;
    public Label m_RankScoreText;
    public Label m_SeasonPeriodText;
    public Label m_OpenTimeText;

    /// <summary>Where the score lies in the league.</summary>
    public UI_GaugeSimple m_LeagueIndicator;
    public SceneObject m_LeagueRankRewardIndicator;
    public SceneObject m_NoLeagueRankRewardObject;

    /// <summary>Covers the start button while no match is open.</summary>
    public SceneObject m_StartMatchDisableObject;

    private static ArenaPVPInformation Arena => UserDataStorage.ArenaPvpInfo;
    private static ArenaPVPLeagueDataTableAdapter Leagues => ArenaPVPLeagueDataTableAdapter.instance;

    public void OnClickLeagueReward()
    {
        // Without an unreceived reward the player gets a notice and no request is sent.
        if (!Arena.RewardInfo.Value.GetUnreceived(E_ARENA_REWARD_WHY.LEAGUE_RANK).Any())
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_Arena_100258);
            return;
        }

        LatePresses.TakeAsOne();
        PacketFlow_ArenaPvp.Send_CS_ArenaPvpSeasonRewardReceive(CharacterManager.instance.SelectedCharacterNumber.Value, E_ARENA_REWARD_WHY.LEAGUE_RANK, static serials =>
        {
            // An answer without serials opens no popup.
            if (serials.Length > 0)
                UI_BMessageBox_ItemReward.ShowReceivedRankingReward(serials);
        });
    }

    public void OnClickLeagueInfo() => UIManager.instance.GetOrNew<UI_ArenaLeagueInfo_Popup>();

    protected override void WhenStarted()
    {
        WhileAlive.Bind(Arena.SeasonInfo, OnSeasonChanged);
        WhileAlive.Bind(Arena.RecordInfo, OnRecordChanged);
        WhileAlive.Bind(Arena.RankInfo, OnRankChanged);
        WhileAlive.Bind(Arena.RewardInfo, OnRewardChanged);
    }

    protected override void WhenDestroyed()
    {
        // The league popup is opened from this panel and must not outlive it. The manager is
        // tested first, as it may be gone already.
        if (UIManager.instance.Exists())
            UIManager.instance.Delete<UI_ArenaLeagueInfo_Popup>();
    }

    /// <summary>Where the score lies between a league's bounds, from 0 to 1; null when the league has no room to say so.</summary>
    public static float? PlaceInLeague(int score, ArenaLeagueData league)
    {
        // A score at or below the base score, or a league whose end lies below its begin (such as
        // an end of 0 for no upper bound), gives the middle.
        var (begin, end, middle) = (league.AdjustedBeginScore, league.AdjustedEndScore, league.BaseScore);
        if (score <= middle || end < begin)
            return 0.5f;

        // Everybody begins in the middle of the lowest league.
        var (position, width) = begin == 0 ? (score - middle, end - middle) : (score - begin, end - begin);
        // With bounds 1500 to 2000 and a base of 1000, a score of 1600 gives 100 / 500 = 0.2. In
        // the lowest league, from 0 to 1500 with base 1000, a score of 1250 gives 250 / 500 = 0.5,
        // which is moved into the upper half as 0.75. A width of 0 gives NaN, hence null, when the
        // score is right on the bound; a score above it gives infinity, which is clamped to 1.
        var ratio = position / (float)width;
        return float.IsNaN(ratio) ? null : Math.Clamp(begin == 0 ? ratio * 0.5f + 0.5f : ratio, 0, 1);
    }

    private static string Format(DateTime time) =>
        $"{time.ToString(TextEnum.UI_Arena_17004691.Text(), CultureInfo.InvariantCulture)} {time:HH:mm}";

    private void OnSeasonChanged(ArenaPVPSeason season, ParameterType parameter)
    {
        var (open, close) = (season.RankedMatchOpenServerDate, season.RankedMatchCloseServerDate);
        // The closing date is written only when it differs from the opening date.
        m_OpenTimeText.Text = $"{Format(open)} - {(open.Date == close.Date ? $"{close:HH:mm}" : Format(close))}";
        UpdateLock();
    }

    /// <summary>Comes again when the matches open or close, and each minute, as a device may have slept.</summary>
    private void UpdateLock()
    {
        // A season change can come while a timer is pending; cancelling it keeps a single chain of
        // timers.
        CancelTimer(UpdateLock);
        var (season, now) = (Arena.Season, NetworkManager.ServerNow);
        m_StartMatchDisableObject.Active = season.IsRankedMatchLocked;
        var next = now < season.RankedMatchOpenServerDate ? season.RankedMatchOpenServerDate : season.RankedMatchCloseServerDate;
        // With 150 seconds to go it waits 60, 60 and 30. The lower bound avoids a zero wait just
        // before the moment. After closing time no timer is set, and the next season change starts
        // the chain again.
        if (now < next)
            After((float)Math.Clamp((next - now).TotalSeconds, 0.1, 60), UpdateLock);
    }

    private void OnRecordChanged(ArenaInformation.ArenaRecord record, ParameterType parameter)
    {
        m_WinLoseText.Text = TextEnum.UI_Arena_100251.Text(record.WinCount, record.LoseCount);
        m_WinningStreakText.Text = TextEnum.UI_Arena_100252.Text(record.WinningStreak);
        m_RankScoreText.Text = TextEnum.MESSAGE_UI_ArenaRankingListPageItem_01.Text(record.RankScore);
        m_SeasonPeriodText.Text = TextEnum.UI_Arena_100253.Text(Format(record.CurrentSeasonEndTime));
        UpdateLeagueIndicator();
    }

    private void OnRankChanged(ArenaInformation.ArenaRank rank, ParameterType parameter)
    {
        // The total is tested as well because it is the divisor below. Rank 5 of 200 gives 2.5
        // percent.
        var isRanked = rank is { RankingOfLeague: > 0, TotalRankerCountOfLeague: > 0 };
        m_RankingText.Text = isRanked ? TextEnum.UI_Arena_100254.Text(rank.RankingOfLeague, rank.RankingOfLeague * 100f / rank.TotalRankerCountOfLeague) : "-";

        var league = Leagues.Get(rank.LeagueIndex);
        m_League.Show(league, league is null ? 0 : Leagues.GetLeagueLevelMax(league.Index), SceneDataTable.SelectedRealm);
        // Neighbouring leagues are found by index, one lower and one higher; at either end the
        // lookup finds none and the label is blank.
        m_PreLeague.Text = Leagues.Get(rank.LeagueIndex - 1) is { } lower ? $"◀ {lower.LeagueName}" : "";
        m_NextLeague.Text = Leagues.Get(rank.LeagueIndex + 1) is { } higher ? $"{higher.LeagueName} ▶" : "";
        WelcomeToLeague(league);
        UpdateLeagueIndicator();
    }

    private static void WelcomeToLeague(ArenaLeagueData? league)
    {
        // Greets only a character whose stored league is still 0. The index is stored before the
        // greeting, so later rank changes don't repeat it.
        if (league is null || CharacterManager.instance.GetSelectedCharacterObjectData() is not { ArenaPvpLeague: 0 } character)
            return;
        character.ArenaPvpLeague = (uint)league.Index;
        Arena.WelcomeToLeague(E_ARENA_TYPE.PVP, league, TextEnum.UI_Arena_17004670);
    }

    private void OnRewardChanged(ArenaInformation.ArenaReward reward, ParameterType parameter)
    {
        // The two objects are opposites, so just one of them shows. The result is also passed on
        // to the shared indicator state.
        var waits = reward.GetUnreceived(E_ARENA_REWARD_WHY.LEAGUE_RANK).Any();
        (m_LeagueRankRewardIndicator.Active, m_NoLeagueRankRewardObject.Active) = (waits, !waits);
        IndicatorManager.ArenaIndicatorInformation.SetHasLeagueRankReward(waits);
    }

    private void UpdateLeagueIndicator()
    {
        // The gauge is hidden both when the league is unknown and when PlaceInLeague gives null;
        // the 0 set in that case is not seen.
        var place = Leagues.Get(Arena.LeagueIndex) is { } league ? PlaceInLeague(Arena.RankScore, league) : null;
        m_LeagueIndicator.Owner.Active = place is not null;
        (m_LeagueIndicator.CurValue, m_LeagueIndicator.MaxValue) = (place ?? 0, 1);
        m_LeagueIndicator.UpdateView();
    }
}
