using Engine;
using static FIELD_STATE;

/// <summary>
/// The skirmish of the two realms: here its phases, its scores and its end; its hours, the way in and out, and the areas of its
/// ground in the other parts.
/// </summary>
public sealed partial class SiegeSkirmishManager : SingletonBehaviour<SiegeSkirmishManager>
{
    private readonly CommandLock m_commands = new();

    /// <summary>The skirmish that is being joined or fought; between two, the one that opens next.</summary>
    public SiegeSkirmishRuleData? SelectRuleData { get; set; }

    public FIELD_STATE CurrentFieldState { get; private set; } = IDLE;
    public RemainTime StateRemainTime { get; private set; } = RemainTime.Zero;
    public int TarskScore { get; private set; }
    public int HollinScore { get; private set; }

    /// <summary>What the player has chosen to be good at; 0 for nothing yet.</summary>
    public int SpecializeIndex { get; set; }

    /// <summary>With the scores of Tarsk and Hollin.</summary>
    public XAction<int, int> OnRealmScoreUpdated { get; } = new();

    public XAction<FIELD_STATE> OnSiegeSkirmishStateChanagedCallback { get; } = new();

    private static UIManager Screens => UIManager.instance;

    public void SetState(FIELD_STATE state, float remainTime)
    {
        StateRemainTime = remainTime;
        if (state == CurrentFieldState)
            return;
        CurrentFieldState = state;
        SiegeSkirmishStateChanged(state);
    }

    public void onRecv_SC_SiegeSkirmishScoreBoard(SC_SiegeSkirmishScoreBoard packet)
    {
        (TarskScore, HollinScore) = (packet._tarskScore, packet._hollinScore);
        OnRealmScoreUpdated.DoEach(TarskScore, HollinScore);
    }

    public void onRecv_SC_SiegeSkirmishPlayResult(SC_SiegeSkirmishPlayResult packet)
    {
        if (ControllableObjectManager.instance.PlayerControllableObject is var vehicle && vehicle.Exists() && vehicle.IsPlayer())
        {
            vehicle.PlayerToExtricate();
            vehicle.Owner.Active = false;
        }

        var hasWon = CharacterManager.instance.Player is var player && player.Exists() && packet.winRealm == player.Realm;
        PlayMoveScene((hasWon ? SelectRuleData?.CutsceneVictory : SelectRuleData?.CutsceneDefeat) ?? 0, MovieSceneManager.PlayMode.StopAndPlay, _ => ShowResult(packet));
    }

    /// <summary>Forgets the skirmish. Its hours go on.</summary>
    public void Clear()
    {
        CommandUnlock();
        (CurrentFieldState, StateRemainTime, TarskScore, HollinScore) = (IDLE, RemainTime.Zero, 0, 0);
        m_isJoined = false;
        ClearAreas();
        SelectRuleData = NextRule;
    }

    private void SiegeSkirmishStateChanged(FIELD_STATE state)
    {
        if (state == SIEGE_SKIRMISH_CUTSCENE)
            PlayMoveScene(SelectRuleData?.CutsceneStart ?? 0, MovieSceneManager.PlayMode.StopAndPlay, _ => CommandUnlock());
        else
            CommandUnlock();
        if (state == SIEGE_SKIRMISH_PLAY)
            Screens.GetOrNewAsync<UI_SiegeSkirmish_Result>(static (_, screen) => ((UI_SiegeSkirmish_Result)screen).ShowStartEffect());
        OnSiegeSkirmishStateChanagedCallback.DoEach(state);
    }

    /// <summary>Nobody acts meanwhile. Without such a cut-scene it goes on at once.</summary>
    private void PlayMoveScene(int sceneIdx, MovieSceneManager.PlayMode playMode, Action<int> complete)
    {
        if (MovieSceneDataTable.instance.GetMovieSceneFromPool(sceneIdx) is null)
        {
            complete(sceneIdx);
            return;
        }
        CommandLock();
        MovieSceneManager.instance.PlayMoveScene(sceneIdx, playMode, complete, ignoreCheckPlayed: true);
    }

    private void ShowResult(SC_SiegeSkirmishPlayResult packet)
    {
        CommandUnlock();
        // He has left meanwhile.
        if (!SceneManager.instance.IsSiegeSkirmishScene())
            return;
        new global::CommandLock().Lock(leavesInput: true);
        global::CommandLock.StandStill();
        PartyRaidController.HideScreens();
        HideUI<DirectionCrossPad>();
        HideUI<Brask.UI.BattleRadar.UI_SiegeSkirmish_Radar>();
        HideUI<UI_SiegeSkirmish_Gauge>();
        Screens.GetOrNewAsync<UI_SiegeSkirmish_Result>((_, screen) => ((UI_SiegeSkirmish_Result)screen).SiegeSkirmishPlayResult(packet));
    }

    private static void HideUI<T>() where T : UIBase => Screens.GetLoadedUI<T>().ShowIf(false);

    private void CommandLock()
    {
        m_commands.Lock();
        global::CommandLock.StandStill();
    }

    private void CommandUnlock() => m_commands.Unlock();
}
