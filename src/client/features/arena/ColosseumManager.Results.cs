/*
 * Collects what arrives about a match and decides when the player sees it. A round result is
 * stored by SetRoundInfo and waits in a flag until EachFrame calls ShowRoundResult, which uses it
 * up. The outcome, the reward, the rank, the record and the end of the film may come in any order:
 * each one calls ShowRewardIfReady, and the last one needed opens the screen. ResetMatch clears
 * these marks, so it has to run before the next match brings its own.
 */
using Engine;

// The sides of a match, their scores, and what the player gets for it.
public sealed partial class ColosseumManager
{
    /// <summary>
    /// Written by each round result and then by the match outcome. The ending film and the round
    /// result screen read whichever came last.
    /// </summary>
    private E_REALM m_LastWinRealm;
    private ArenaMatchOutcome? m_Outcome;
    private RewardToInvenResult? m_Reward;
    private UI_Colosseum_Message m_MessageBox;

    /// <summary>The score of the round was announced once.</summary>
    private bool m_IsFirstKillMessage;
    /// <summary>
    /// Both stay set until ResetMatch, which keeps the reward screen to one showing.
    /// </summary>
    private bool m_EndingMovieCompleted, m_RewardShown;

    /// <summary>The fighters of each side, Tarsk's first.</summary>
    public ArenaPlayerChar[][] PlayerCharacterList { get; private set; } = [[], []];

    /// <summary>The side that the player is on, whatever his realm is.</summary>
    public E_REALM PlayerTeam { get; private set; }
    public E_REALM EnemyTeam => PlayerTeam switch
    {
        E_REALM.NONE => E_REALM.NONE,
        E_REALM.TARSK => E_REALM.HOLLIN,
        _ => E_REALM.TARSK,
    };

    /// <summary>The player's side, then the other one.</summary>
    public int[] Score { get; } = new int[2];

    /// <summary>The rounds that each has won.</summary>
    public int[] RoundScore { get; } = new int[2];

    public bool InvalidGame { get; private set; }
    public int MatchTime => m_Outcome?.MatchTime ?? 0;

    public bool NewRecordReceived { get; private set; }
    public bool NewRankReceived { get; private set; }
    /// <summary>
    /// Unlike the two marks above, this one is cleared as soon as its result is shown, ready for
    /// the next round.
    /// </summary>
    public bool NewRoundResultReceived { get; private set; }

    public void ResetMatch()
    {
        System.Array.Clear(Score);
        System.Array.Clear(RoundScore);
        m_Clock.Start(0, 0);
        (PlayerTeam, m_LastWinRealm, m_Outcome, m_Reward) = (E_REALM.NONE, E_REALM.NONE, null, null);
        InvalidGame = NewRecordReceived = NewRankReceived = NewRoundResultReceived = false;
        m_EndingMovieCompleted = m_RewardShown = m_IsFirstKillMessage = false;
        // A film that was cut off may have left its handler behind, which would then answer to a
        // film of the next match.
        MovieSceneManager.instance.OnMovieSceneComplete.Remove(OnEndingMovieComplete);
        // BeginEntry sets the controller before it calls ResetMatch, so the new one is
        // initialized.
        CurrentModeController?.Initialize();
    }

    /// <summary>The player's side stays the one of the first list.</summary>
    public void SetPlayerList(ArenaPlayerChar[][] players)
    {
        PlayerCharacterList = players;
        if (PlayerTeam == E_REALM.NONE)
        {
            // A list without the player leaves the team at NONE, and the next list tries again.
            var own = CharacterManager.instance.SelectedCharacterNumber.Value;
            PlayerTeam = players.SelectMany(static side => side).FirstOrDefault(fighter => fighter.CharNo == own)?.RealmAsTeam ?? E_REALM.NONE;
        }
        CurrentModeController?.RefreshEnterReadyUI();
    }

    public void SetScoreInfo(ArenaScore[] scores)
    {
        foreach (var side in scores)
        {
            var squad = PartyManager.instance.GetSquadByKey(side.partyJoinKey);
            // Place 0 belongs to the player's squad, whatever the order in the message. Any other
            // squad goes to place 1.
            var place = squad == PartyManager.instance.PlayerSquad ? 0 : 1;
            // Compared before the new score is stored below. From 2 to 3 announces 3, and another
            // message with 3 says nothing.
            if (place == 0 && Score[0] != side.goalScore)
                MapAnnounceTable.instance.OnColosseumOurScore(side.goalScore);
            (Score[place], RoundScore[place]) = (side.goalScore, side.winRound);
        }

        // The first score message of a round announces the sum of both sides, such as 1 for 1 to
        // 0. ARENA_READY opens the way for the next one.
        if (m_IsFirstKillMessage || CurrentModeController is not { AnnouncesTotalScore: true })
            return;
        m_IsFirstKillMessage = true;
        MapAnnounceTable.instance.OnColosseumTotalScore(scores.Sum(static side => side.goalScore));
    }

    public void SetRoundInfo(E_REALM winRealm, bool invalidGame)
    {
        const float InvalidSeconds = 2;
        (m_LastWinRealm, InvalidGame, NewRoundResultReceived) = (winRealm, invalidGame, true);
        if (invalidGame)
            ShowMessage(TextEnum.MapAnnounceTable_7002056.Text(), InvalidSeconds);
        // Passes 1 when the winner is the player's side and 0 for any other realm, also after the
        // message about an invalid game.
        MapAnnounceTable.instance.OnColosseumWinOrDefeat(winRealm == PlayerTeam ? 1 : 0);
    }

    /// <summary>A line over the match.</summary>
    public void ShowMessage(string message, float duration)
    {
        // The kept box may have been deleted along with other screens, so it is fetched again when
        // it is gone.
        if (!m_MessageBox.Exists())
            m_MessageBox = UIManager.instance.GetOrNew<UI_Colosseum_Message>();
        m_MessageBox.Show(message, duration);
    }

    public void SetMatchResult(ArenaMatchOutcome outcome)
    {
        (m_Outcome, m_LastWinRealm, InvalidGame) = (outcome, outcome.WinRealm, outcome.IsInvalidGame);
        ShowRewardIfReady();
    }

    public void SetMatchReward(RewardToInvenResult invenResult)
    {
        m_Reward = invenResult;
        ShowRewardIfReady();
    }

    public void OnNewRecordReceived()
    {
        NewRecordReceived = true;
        ShowRewardIfReady();
    }

    public void OnNewRankReceived()
    {
        NewRankReceived = true;
        ShowRewardIfReady();
    }

    private void ShowRoundResult(ArenaModeController controller)
    {
        if (!NewRoundResultReceived)
            return;

        NewRoundResultReceived = false;
        Clock.Scale = 1;
        // The callback runs later, when SetMatchResult may already have replaced the field, so it
        // keeps its own copy.
        var winner = m_LastWinRealm;
        controller.ShowRoundResultUI(winner, () => controller.ShowScoreUI(winner));
    }

    private void OnEndingMovieComplete(int movieSceneIndex)
    {
        MovieSceneManager.instance.OnMovieSceneComplete.Remove(OnEndingMovieComplete);
        // Has to come before ShowRewardIfReady, or the reward screen would be deleted with the
        // rest.
        UIManager.instance.DeleteAll();
        m_EndingMovieCompleted = true;
        ShowRewardIfReady();
        // In ARENA_LEAVE with nothing to show, this is the way out. In ARENA_AWARDS the player
        // stays, as the missing packets may still come.
        if (CurrentFieldState == FIELD_STATE.ARENA_LEAVE && !m_RewardShown)
            ExitColosseum(isByUI: false);
    }

    /// <summary>Once a match, when everything has come that the screen shows.</summary>
    private void ShowRewardIfReady()
    {
        if (m_RewardShown || !m_EndingMovieCompleted || m_Outcome is not { } outcome || m_Reward is not { } reward || CurrentModeController is not { } controller)
            return;
        // A ranked match also waits for rank and record. With the film, outcome, reward and rank
        // there, the record opens the screen.
        if (controller.IsRankGame && !(NewRankReceived && NewRecordReceived))
            return;

        // Set before the screens open, so that a call from inside them or a later packet does not
        // open them twice.
        m_RewardShown = true;
        controller.ShowRewardUI(outcome, reward);
        controller.ShowPenaltyMessageBox(outcome);
    }
}
