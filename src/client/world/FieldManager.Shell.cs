public partial class FieldManager
{
    /// <summary>
    /// Null until something assigns it, so readers have to check first.
    /// </summary>
    public MonsterObject? FieldBoss { get; set; }
    public bool AllowFieldBossBattle { get; set; }
    /// <summary>
    /// Assigning this does not raise OnEnableTraceBossChangedEvent; that is a separate step for
    /// whoever changes it.
    /// </summary>
    public bool EnableTraceBoss { get; set; }

    public bool IsFieldBossOpenState => false;

    public bool IsPlayerStayInFieldBossOpenScene => false;

    public bool IsHostileFieldBoss(MonsterObject monster) => false;

    public void OnPlayerEnterZone(Zone zone) { }

    public void OnPlayerExitZone(Zone zone) { }

    public bool IsFieldBossBattleState => false;

    public bool IsKindOfFieldBossBattle => false;

    public bool IsPlayerStayInHostileFieldBossZone => false;

    public bool IsFieldBossOpenAndInvolved => false;

    public FieldBossOpen? CurrentFieldBossOpen { get; private set; }

    public void TryQuitFieldBossBattle() { }

    private void OnFieldBossActive() { }

    private void ResetFieldBoss() { }

    private void OnFieldBossSceneLoaded(SceneData scene) { }

    private void UpdateFieldBoss() { }

    private void ClearInfiltrationInfo() { }

    public bool IsAllowFieldBossSupport => false;

    public XAction<bool> OnEnableTraceBossChangedEvent { get; } = new();

    /// <summary>
    /// Holds each zone number once, so adding one again changes nothing. It can be filled and
    /// emptied but not replaced, and changing it does not raise OnInfiltrationAlarmInfoChanged by
    /// itself.
    /// </summary>
    public HashSet<int> InfiltrationAlarmZoneSet { get; } = [];
    public XAction OnInfiltrationAlarmInfoChanged { get; } = new();

    public bool IsRingingInfiltrationAlarm() => false;

    /// <summary>
    /// Asks by data record, for callers that have no monster object at hand; it gives the same
    /// answer as the other overload.
    /// </summary>
    public bool IsHostileFieldBoss(MonsterDataRecordBlock.Handle record) => false;
}
