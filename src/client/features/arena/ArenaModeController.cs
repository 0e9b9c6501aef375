using Engine;

/// <summary>What one arena does in its own way. This is what both have in common.</summary>
public abstract class ArenaModeController
{
    private UI_Colosseum_Score? m_UIScore;
    private UI_Colosseum_Countdown? m_UICountDown;

    public abstract E_ARENA_TYPE ArenaType { get; }

    /// <summary>The match's name.</summary>
    public abstract string ArenaTypeString { get; }
    public abstract PartyMatchingManager.PartyMatchTypes MatchType { get; }
    public abstract TextEnum ReplaceMatchingText { get; }
    public abstract int PlayerCountPerTeam { get; }

    /// <summary>The player stands in its arena.</summary>
    public abstract bool IsControllableScene { get; }

    /// <summary>False while the result is on the screen: its buttons lead out.</summary>
    public abstract bool CanExitArena { get; }
    public virtual bool AnnouncesTotalScore => false;

    /// <summary>Of the match that is asked for or played.</summary>
    public ArenaRuleData? RuleData { get; set; }
    public bool IsRankGame => RuleData?.PlayType == ArenaPlayType.RANKED_MATCH;

    protected abstract ArenaInformation Info { get; }
    protected abstract TextEnum ScorePenaltyText { get; }
    protected abstract ArenaLobby Lobby { get; }

    private static UIManager Screens => UIManager.instance;

    /// <summary>Takes the rule of the running season; null between the seasons.</summary>
    public ArenaRuleData? SetRuleData(ArenaPlayType arenaPlayType) => RuleData = GetRule(arenaPlayType);

    public ArenaRuleData? GetRule(ArenaPlayType arenaPlayType) => Info.Season.GetRule(arenaPlayType);

    public abstract void SendJoin(long joinKey);

    /// <summary>A match begins anew.</summary>
    public virtual void Initialize() => CloseCountDownUI();

    /// <summary>The arena is loaded.</summary>
    public virtual void OnStart() { }

    public virtual void OnStateChanged(FIELD_STATE preState, FIELD_STATE currentState) { }

    /// <summary>The line-up before the first round.</summary>
    public void ShowEnterReadyUI()
    {
        if (m_UIScore.Exists())
            return;
        m_UIScore = Screens.GetOrNew<UI_Colosseum_Score>();
        m_UIScore.Show(E_REALM.NONE, PlayerCountPerTeam, showScore: false);
    }

    public void RefreshEnterReadyUI()
    {
        if (m_UIScore.Exists())
            m_UIScore.Refresh();
    }

    public void CloseEnterReadyUI() => CloseScoreUI();

    public void ShowCountDownUI()
    {
        if (!m_UICountDown.Exists())
            m_UICountDown = Screens.GetOrNew<UI_Colosseum_Countdown>();
    }

    public void CloseCountDownUI()
    {
        if (m_UICountDown.Exists())
            Screens.Delete<UI_Colosseum_Countdown>();
    }

    public void ShowRoundResultUI(E_REALM winRealm, Action onCloseCallback) => Screens.GetOrNew<UI_Colosseum_Result>().UpdateView(winRealm, onCloseCallback);

    public virtual void ShowScoreUI(E_REALM winRealm)
    {
        if (m_UIScore.Exists())
            return;
        m_UIScore = Screens.GetOrNew<UI_Colosseum_Score>();
        m_UIScore.Show(winRealm, PlayerCountPerTeam, showScore: true);
    }

    public void CloseScoreUI()
    {
        if (m_UIScore.Exists())
            Screens.Delete<UI_Colosseum_Score>();
    }

    public abstract void ShowRewardUI(ArenaMatchOutcome outcome, RewardToInvenResult reward);

    /// <summary>Tells a player who has left an earlier match what that cost him.</summary>
    public void ShowPenaltyMessageBox(ArenaMatchOutcome outcome)
    {
        var date = UtilCode.EpochToDateTime(outcome.LastPenaltyServerTime);
        Tell(outcome.PenaltyArenaCoin, TextEnum.ArenaModeController_7002057);
        Tell(outcome.PenaltyRankScore, ScorePenaltyText);

        void Tell(int penalty, TextEnum what)
        {
            if (penalty == 0)
                return;

            var message = TextEnum.ArenaModeController_7002063.Text(what.Text(), Math.Abs(penalty), date.Month, date.Day);
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), NounSubstitutionUtil.instance.Do(message).text);
        }
    }

    public void ShowStartMovie(E_REALM playerTeam)
    {
        if (RuleData is { } rule)
            PlayMovie(playerTeam == E_REALM.TARSK ? rule.StartMovieTarsk : rule.StartMovieHollin);
    }

    /// <summary>A draw ends as a win of the player's own side.</summary>
    public virtual void ShowEndMovie(E_REALM winRealm, E_REALM playerTeam)
    {
        var side = winRealm == E_REALM.NONE ? playerTeam : winRealm;
        if (RuleData is { } rule && side != E_REALM.NONE)
            PlayMovie(side == E_REALM.HOLLIN ? rule.WinMovieHollin : rule.WinMovieTarsk);
    }

    protected static void PlayMovie(int index)
    {
        if (index != 0)
            MovieSceneManager.instance.PlayMoveScene(index, MovieSceneManager.PlayMode.StopAndPlay, ignoreCheckPlayed: true);
    }

    /// <summary>For who comes to the lobby with another scene: the server tells what it shows while that loads.</summary>
    public void AskForLobby()
    {
        Lobby.AskForSeason(CharacterManager.instance.SelectedCharacterNumber.Value);
        Lobby.Enter();
    }

    /// <summary>Opens the lobby when the server has told all that it shows.</summary>
    protected void GotoLobby()
    {
        if (!CanGoToLobby(Lobby.Content))
            return;

        Lobby.OnSeasonKnown.Remove(EnterLobby);
        Lobby.OnSeasonKnown.Add(EnterLobby);
        Lobby.AskForSeason(CharacterManager.instance.SelectedCharacterNumber.Value);
    }

    /// <summary>False for a player who may not go to the lobby now; he is told why.</summary>
    private static bool CanGoToLobby(E_CONTENT_TYPE content)
    {
        if (!UtilCode.IsFirstTouch)
            return false;
        if (UserDataStorage.ContentLimitInfo.Value.IsContentLock(content, 0, 0))
        {
            ContentLimitManager.instance.ShowContentGuide(content, false);
            return false;
        }
        if (PartyPlayManager.instance.IsMatching)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.BATTLEFIELD_MSG_115);
            return false;
        }
        return true;
    }

    private void EnterLobby()
    {
        const float SecondsToOpen = 10;
        Lobby.OnSeasonKnown.Remove(EnterLobby);
        Lobby.OnAllKnown.Remove(OpenLobby);
        Lobby.OnAllKnown.Add(OpenLobby);
        UI_ScreenLock.Lock(Lobby.ScreenLock, SecondsToOpen, null, UI_ScreenLock.LockMessageTypes.Normal);
        Lobby.Enter();
    }

    private void OpenLobby()
    {
        Lobby.OnAllKnown.Remove(OpenLobby);
        UI_ScreenLock.Unlock(Lobby.ScreenLock);
        if (Info.GetLeagueData(Info.LeagueIndex) is not null)
            Lobby.Open();
    }
}

/// <summary>The way into an arena's lobby: its requests, and the events that follow their answers.</summary>
public sealed record ArenaLobby(
    E_CONTENT_TYPE Content, string ScreenLock, XAction OnSeasonKnown, XAction OnAllKnown, Action<long> AskForSeason, Action Enter, Action Open);
