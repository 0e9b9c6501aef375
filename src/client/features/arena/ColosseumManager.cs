using Engine;
using static FIELD_STATE;

/// <summary>
/// Runs a match of either arena on the client: the way into it and out again here, its phases and its result in the other parts.
/// What differs between the arenas is up to the <see cref="ArenaModeController"/>.
/// </summary>
public sealed partial class ColosseumManager : SingletonBehaviour<ColosseumManager>
{
    private readonly CommandLock m_Commands = new();

    public ArenaPvpModeController ArenaPvpModeController { get; } = new();
    public ArenaColosseumModeController ArenaColosseumModeController { get; } = new();

    /// <summary>Null outside an arena.</summary>
    public ArenaModeController? CurrentModeController { get; private set; }

    /// <summary>The last request was for a party's match.</summary>
    public bool IsManualMatch { get; set; }

    /// <summary>The same match is asked for again when the player is back in the field.</summary>
    public bool IsRetrying { get; set; }

    public E_ARENA_TYPE PreviousArenaType { get; private set; }
    public ArenaPlayType PreviousArenaPlayType { get; private set; }

    /// <summary>The player stands in the arena.</summary>
    public XAction SetMinimapAngle { get; } = new();

    public bool DomainGroupMatching => DomainManager.instance.DomainGroupMatching;

    /// <summary>Looks for a match of the running season.</summary>
    public void RequestArenaMatch(E_ARENA_TYPE arenaType, ArenaPlayType arenaPlayType, bool manualMatch)
    {
        if (PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD)
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.OtherContentsStart, Request);
        else
            Request();

        void Request()
        {
            if (ControllerOf(arenaType) is not { } controller || controller.GetRule(arenaPlayType) is not { } rule)
            {
                UI_BMessageBox.Show(TextEnum.MSG_COMMON_08, TextEnum.MapAnnounceTable_7002043);
                return;
            }

            var match = PartyMatchingManager.instance;
            if (match.IsPartyMatching)
            {
                UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, controller.ReplaceMatchingText).OnOK = () =>
                    match.EndMatchFor(() => RequestArenaMatch(arenaType, arenaPlayType, manualMatch));
                return;
            }

            (IsManualMatch, controller.RuleData) = (manualMatch, rule);
            if (manualMatch)
                match.StartManualMatchingUI(controller.MatchType, rule.MapIndex, rule.FeeAmount, (int)rule.PlayType, (uint)rule.Index);
            else
                match.StartAutoMatch(controller.MatchType, rule.MapIndex, (int)rule.PlayType);
        }
    }

    /// <summary>An accepted invitation brings its own rule.</summary>
    public void SetRuleData(PartyMatchingManager.PartyMatchTypes type, ArenaRuleData? ruleData)
    {
        if (type == PartyMatchingManager.PartyMatchTypes.ArenaColosseum)
            ArenaColosseumModeController.RuleData = ruleData;
    }

    /// <summary>Asks the server to let the player into the match.</summary>
    public void EnterArena(E_ARENA_TYPE arenaType, long joinKey)
    {
        BeginEntry(arenaType);
        CurrentModeController?.SendJoin(joinKey);
    }

    public void OnJoinReceived(ClientHostEntryInfo entry) => HostEntry.Await(entry, SetMinimapAngle.DoEach, CancelColosseum);

    public void OnSceneLoaded(SceneData loadedSceneData)
    {
        if (CurrentModeController is not { IsControllableScene: true } controller)
            return;

        controller.OnStart();
        if (CurrentFieldState == FIELD_IDLE)
            m_Commands.Lock();
    }

    /// <summary>The player was not let in.</summary>
    public void CancelColosseum()
    {
        StopListening();
        Clock.Scale = 1;
        CurrentModeController = null;
        UnlockButtons();
    }

    /// <summary>Back to the field. Outside an arena it does nothing.</summary>
    /// <param name="isByUI">The player has pressed a button.</param>
    public void ExitColosseum(bool isByUI)
    {
        if (CurrentModeController is not { } controller)
            return;

        if (isByUI)
            UI_ScreenLock.Lock(ScreenLockKeys.WAIT_CHANGE_SERVER, SecondsToLeave, null, UI_ScreenLock.LockMessageTypes.Normal);
        CurrentFieldState = FIELD_IDLE;
        (PreviousArenaType, PreviousArenaPlayType) = (controller.ArenaType, controller.IsRankGame ? ArenaPlayType.RANKED_MATCH : ArenaPlayType.NORMAL_MATCH);
        CurrentModeController = null;
        Clock.Scale = 1;
        UnlockButtons();
        StopListening();
        SceneManager.instance.GoToPrevField();
    }

    private const float SecondsToLeave = 10;

    private ArenaModeController? ControllerOf(E_ARENA_TYPE type) => type switch
    {
        E_ARENA_TYPE.PVP => ArenaPvpModeController,
        E_ARENA_TYPE.COLOSSEUM => ArenaColosseumModeController,
        _ => null,
    };

    private void BeginEntry(E_ARENA_TYPE arenaType)
    {
        CurrentModeController = ControllerOf(arenaType);
        ResetMatch();
        CurrentFieldState = FIELD_IDLE;
        SceneManager.instance.OnSceneJoinComplete.Remove(OnSceneJoinComplete);
        SceneManager.instance.OnSceneJoinComplete.Add(OnSceneJoinComplete);
    }

    private void OnSceneJoinComplete()
    {
        SceneManager.instance.OnSceneJoinComplete.Remove(OnSceneJoinComplete);
        if (CurrentFieldState == FIELD_IDLE)
            m_Commands.Lock();
        if (CurrentFieldState is not (ARENA_READY or ARENA_PLAY))
            CurrentModeController?.ShowEnterReadyUI();
    }

    private void StopListening()
    {
        SceneManager.instance.OnSceneJoinComplete.Remove(OnSceneJoinComplete);
        MovieSceneManager.instance.OnMovieSceneComplete.Remove(OnEndingMovieComplete);
    }

    /// <summary>Drops every other reason to stand still too: a stun does not outlast its round.</summary>
    private void UnlockButtons()
    {
        if (!m_Commands.IsLocked)
            return;

        m_Commands.Unlock();
        if (CharacterManager.instance.Player is var player && player.Exists())
        {
            player.LivingData.ActionLock.Clear();
            player.LivingData.MoveLock.Clear();
        }
    }
}
