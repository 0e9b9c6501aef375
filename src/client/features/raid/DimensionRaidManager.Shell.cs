public partial class DimensionRaidManager : Singleton<DimensionRaidManager>
{
    /// <summary>
    /// A constant, so the answer doesn't depend on Context or CurrentRaidState.
    /// </summary>
    public bool IsLobbyScene => false;

    public enum RaidStates
    {
        None = 0,
        Wait = 1,
        MovieScene = 2,
        Ready = 3,
        Play = 4,
        End = 5,
    }

    public sealed partial record RaidContext(uint? HostIndex, long? JoinKey, bool? ReconnectInvite);

    /// <summary>
    /// Starts as null and can be set only from within the manager, so readers have to allow for
    /// there being no context.
    /// </summary>
    public RaidContext? Context { get; private set; }
    /// <summary>
    /// The holder has no setter: it stays the same object for the manager's lifetime and only the
    /// value in it changes.
    /// </summary>
    public SourceValue<RaidStates> CurrentRaidState { get; } = new();

    public void Exit(bool openPage) { }

    public void Clear() { }

    public void OnUpdate() { }

    public int DimensionRaidLobbyMapIndex => 0;

    public void SetMasterNickName(string nick) { }

    public void SetServerInfo(uint hostIndex, int serverIndex, long joinKey) { }

    public void SetReconnectInvite(bool isReconnect) { }

    public void Join(SC_DimensionRaidJoin reply) { }

    public void OnResult(SC_DimensionRaidPlayResult notice) { }

    public void OnReward(SC_DimensionRaidReward notice) { }

    public void OnStatusNotify(SC_DimensionRaidStatusNotify notice) { }

    /// <summary>
    /// None is 0, so a RaidContext whose EnterMode was not set reads as None and not as UI.
    /// </summary>
    public enum EnterModes
    {
        None = 0,
        UI = 1,
        Portal = 2,
    }

    public void FieldStateChange(FIELD_STATE state, float remainSec) { }
}
