public partial class ColosseumManager : SingletonBehaviour<ColosseumManager>
{
    public FIELD_STATE CurrentFieldState { get; private set; } = FIELD_STATE.IDLE;

    /// <summary>
    /// Null when no arena is in use, so readers have to test it before they reach for the rule.
    /// </summary>
    public ArenaModeController? CurrentModeController { get; private set; }

    public bool IsPlaying => false;
    public bool IsRetrying { get; set; }
    public bool IsManualMatch { get; set; }
    public E_ARENA_TYPE PreviousArenaType { get; private set; }
    public ArenaPlayType PreviousArenaPlayType { get; private set; }

    public void ExitColosseum(bool isByUI) { }

    public void ResetMatch() { }

    public void OnReconnectToServer() { }

    public void OnSceneJoinComplete() { }

    public void OnSceneLoaded(SceneData scene) { }

    public void EnterArena(E_ARENA_TYPE type, long joinKey) { }

    public void RequestArenaMatch(E_ARENA_TYPE type, ArenaPlayType playType, bool isManual) { }

    public bool DomainGroupMatching => false;

    public float ElapsedSeconds => 0;

    public bool NoTouch => true;

    public void SetArenaState(FIELD_STATE state, float remainSec) { }

    public void ShowMessage(string message, float duration) { }

    /// <summary>
    /// Made once with the manager and has no setter, so what a controller holds lasts into the next
    /// match unless it is cleared.
    /// </summary>
    public ArenaPvpModeController ArenaPvpModeController { get; } = new();

    public ArenaColosseumModeController ArenaColosseumModeController { get; } = new();

    public void SetRuleData(PartyMatchingManager.PartyMatchTypes kind, ArenaRuleData? rule) { }
}

public partial class ArenaModeController
{
    /// <summary>
    /// Null means that no rule is chosen, and the phase changes and the frame update then do
    /// nothing.
    /// </summary>
    public ArenaRuleData? RuleData { get; init; }
    public E_ARENA_TYPE ArenaType { get; init; }

    public bool IsRankGame => false;

    /// <summary>
    /// Gives null for whatever season and play type, so a caller must be ready to go on without a
    /// rule.
    /// </summary>
    public ArenaRuleData? SetRuleData(object season, ArenaPlayType playType) => null;
}

public partial class ArenaRuleData
{
    /// <summary>
    /// Fixed when the rule is created, while the delay and the fee below can still change for
    /// everyone who holds the same rule.
    /// </summary>
    public int MapIndex { get; init; }

    public int ResurrectDelayTime { get; set; }

    public ArenaFeeType FeeType { get; set; }
}

public partial class ArenaPvpModeController : ArenaModeController
{
    public CharacterObject? EnemyCharacter => null;

    public void GotoArenaPvpMenu() => UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.ARENA_PVP);
}
