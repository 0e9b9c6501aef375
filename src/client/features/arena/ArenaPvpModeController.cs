/*
 * Runs the client's part of a duel, from the lobby to the result window. OnStart notes the
 * player's score and rank, OnStateChanged finds the opponent and swaps the windows, and
 * ShowRewardUI sets the noted values against the new ones. The opponent's character is looked up
 * through the line-up of ColosseumManager and cached; ShowEndMovie arranges for it to be destroyed
 * when the movie ends, while its data stays until the next Initialize.
 */
using Engine;
using static FIELD_STATE;

/// <summary>The duel: one against one.</summary>
public sealed class ArenaPvpModeController : ArenaModeController
{
    /// <summary>
    /// ShowEndMovie picks one of these from the player's point of view.
    /// </summary>
    private const int WinMovie = 501, LoseMovie = 502, DrawMovie = 503;

    /// <summary>
    /// Only a cache. The character may be destroyed elsewhere, so each use asks Exists first.
    /// </summary>
    private CharacterObject? m_EnemyCharacter;
    /// <summary>
    /// Set in OnStart and read in ShowRewardUI, when Arena already holds the new values.
    /// </summary>
    private int m_PreviousRankScore, m_PreviousRank;

    public override E_ARENA_TYPE ArenaType => E_ARENA_TYPE.PVP;
    public override string ArenaTypeString => TextEnum.ARENA_PVP.Text();
    public override PartyMatchingManager.PartyMatchTypes MatchType => PartyMatchingManager.PartyMatchTypes.ArenaPvp;
    public override TextEnum ReplaceMatchingText => TextEnum.MESSAGE_UI_Unregist_05;
    public override int PlayerCountPerTeam => 1;
    public override bool IsControllableScene => SceneManager.instance.IsArenaPvpScene();
    /// <summary>
    /// The player can't leave while the result window is on the screen.
    /// </summary>
    public override bool CanExitArena => !PacketFlow.TryGetScreen<UI_GameResult_BattleArena>(out _);

    /// <summary>Outlasts the character itself.</summary>
    public CharacterObjectData? EnemyCharacterData { get; private set; }

    /// <summary>
    /// Reading this has effects: it may fill the cache and it refreshes EnemyCharacterData. It
    /// gives nothing as long as the line-up has no opponent or his character isn't there.
    /// </summary>
    public CharacterObject? EnemyCharacter
    {
        get
        {
            if (!m_EnemyCharacter.Exists() && FindEnemy() is { } enemy)
                m_EnemyCharacter = CharacterManager.instance.GetCharacterObject(enemy.CharNo);
            // Asked again, as the lookup above may have found nothing; the data of an earlier
            // character then stays.
            if (m_EnemyCharacter.Exists())
                EnemyCharacterData = m_EnemyCharacter.CharacterData;
            return m_EnemyCharacter;
        }
    }

    protected override ArenaInformation Info => Arena;
    protected override TextEnum ScorePenaltyText => TextEnum.ArenaModeController_17002175;

    /// <summary>
    /// Built once with the controller. An initializer can't reach the instance, so only static
    /// methods and a static lambda are handed over.
    /// </summary>
    protected override ArenaLobby Lobby { get; } = new(
        E_CONTENT_TYPE.ARENA_PVP, ScreenLockKeys.OPEN_ARENA_PVP, PacketFlow_ArenaPvp.OnRecv_SC_ArenaPvpPreEnterLobby, PacketFlow_ArenaPvp.OnRecv_SC_ArenaPvpReward,
        PacketFlow_ArenaPvp.Send_CS_ArenaPvpPreEnterLobby, PacketFlow_ArenaPvp.Send_CS_ArenaPvpEnterLobby,
        static () => UIManager.instance.PageController.Open<UIPage_ArenaPvp>(isPrevUIHide: true, UIPageBase.UIPageType.UIPage_ArenaPvp));

    private static ArenaPVPInformation Arena => UserDataStorage.ArenaPvpInfo;

    /// <summary>The opponent's entry in the line-up.</summary>
    public static ArenaPlayerChar? FindEnemy() =>
        ColosseumManager.instance.PlayerCharacterList.SelectMany(static side => side).FirstOrDefault(static fighter => fighter.RealmAsTeam == ColosseumManager.instance.EnemyTeam);

    public override void SendJoin(long joinKey) => ClientLoading.Send_CS_ArenaPvpJoinMatch(joinKey);

    public void GotoArenaPvpMenu() => GotoLobby();

    public override void Initialize()
    {
        base.Initialize();
        // Called directly here, as a clean-up: it takes off a handler left from an earlier match
        // and destroys that match's opponent.
        RemoveEnemyCharacterAfterMovie();
        EnemyCharacterData = null;
    }

    /// <summary>
    /// Has to run before the match's result reaches Arena, or the result window would show no
    /// change.
    /// </summary>
    public override void OnStart() => (m_PreviousRankScore, m_PreviousRank) = (Arena.RecordInfo.Value.RankScore, Arena.RankInfo.Value.RankingOfLeague);

    public override void OnStateChanged(FIELD_STATE preState, FIELD_STATE currentState)
    {
        // The read is made for its effect, which is to cache the opponent early. Leaving this
        // state cuts a running movie short, except on a jump straight to the awards.
        if (currentState == ARENA_ENTER_SCENE)
            _ = EnemyCharacter;
        else if (preState == ARENA_ENTER_SCENE && currentState != ARENA_AWARDS)
            MovieSceneManager.instance.ForceEnd();

        // One whose line was down may come back to the fight.
        if (currentState is not (ARENA_READY or ARENA_PLAY))
            return;
        if (PacketFlow.TryGetScreen<UI_ArenaReady>(out var lineUp))
            lineUp.Close();
        // Reached in ARENA_READY and again in ARENA_PLAY, so it takes the window that is there and
        // makes one only if there is none.
        UIManager.instance.GetOrNew<UI_PlayArenaStatus>();
    }

    /// <summary>One round says it all.</summary>
    public override void ShowScoreUI(E_REALM winRealm)
    {
        // The pattern also fails when there is no rule, so the score shows only from two rounds to
        // win upwards.
        if (RuleData is { ModeWinRoundCount: > 1 })
            base.ShowScoreUI(winRealm);
    }

    public override void ShowRewardUI(ArenaMatchOutcome outcome, RewardToInvenResult reward)
    {
        // Made disabled and opened last, so that it is filled before it shows.
        var result = UIManager.instance.New<UI_GameResult_BattleArena>(enable: false);
        // The draw is tested first: with no winner the next test would count as a defeat.
        result.SetMatchResult(outcome.WinRealm == E_REALM.NONE ? E_ARENA_MATCH_RESULT.DRAW
            : outcome.WinRealm == ColosseumManager.instance.PlayerTeam ? E_ARENA_MATCH_RESULT.WIN
            : E_ARENA_MATCH_RESULT.LOSE);
        result.UpdateView(m_PreviousRankScore, m_PreviousRank, reward);
        result.Open();

        var rank = Arena.RankInfo.Value;
        // League rows are numbered from 1, so 0 means no earlier league. From 3 to 4 goes on to
        // the message, from 0 to 4 or from 4 to 4 stops here.
        if (rank.OldLeagueIndex == rank.LeagueIndex || rank.OldLeagueIndex == 0)
            return;
        // The character carries its own copy of the league, which has to follow the new rank.
        if (CharacterManager.instance.Player is var player && player.Exists())
            player.CharacterData.ArenaPvpLeague = (uint)rank.LeagueIndex;
        UI_BMessageBox_Degrade.Show(ArenaType, Arena.GetLeagueData(rank.OldLeagueIndex), Arena.GetLeagueData(rank.LeagueIndex));
    }

    public override void ShowEndMovie(E_REALM winRealm, E_REALM playerTeam)
    {
        // Removed before it is added, so a second call doesn't register the handler twice.
        MovieSceneManager.instance.OnMovieSceneEndEvent.Remove(RemoveEnemyCharacterAfterMovie);
        MovieSceneManager.instance.OnMovieSceneEndEvent.Add(RemoveEnemyCharacterAfterMovie);
        PlayMovie(winRealm == E_REALM.NONE ? DrawMovie : winRealm == playerTeam ? WinMovie : LoseMovie);
    }

    private void RemoveEnemyCharacterAfterMovie()
    {
        // Takes itself off, so it runs for one movie only and doesn't remove the opponent of the
        // next match.
        MovieSceneManager.instance.OnMovieSceneEndEvent.Remove(RemoveEnemyCharacterAfterMovie);
        if (m_EnemyCharacter.Exists())
            CharacterManager.instance.DestroyCharacter(m_EnemyCharacter.Owner, true);
        // The next read of EnemyCharacter then searches the line-up anew.
        m_EnemyCharacter = null;
    }
}
