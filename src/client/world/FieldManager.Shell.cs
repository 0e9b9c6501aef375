using System.Numerics;
using Engine;

public partial class FieldManager
{
    public MonsterObject? FieldBoss { get; set; }
    public SceneObject? TraceObject { get; set; }
    public bool AllowFieldBossBattle { get; set; }
    public bool EnableTraceBoss { get; set; }

    public bool IsFieldBossOpenState => false;

    public bool IsPlayerStayInFieldBossOpenScene => false;

    public bool IsHostileFieldBoss(MonsterObject monster) => false;

    public void OnPlayerEnterZone(Zone zone) { }

    public void OnPlayerExitZone(Zone zone) { }

    public bool CanTrace(Vector3 position) => SceneManager.GetPositionOnMap(position, out Vector3 _, 400);

    public void StartTracePosition(Vector3 position, float stoppingDistance, TracingType type) { }

    public TracingType TracingType { get; set; }

    public Vector3 TracePosition { get; set; }

    public bool IsFieldBossBattleState => false;

    public bool IsKindOfFieldBossBattle => false;

    public bool CanNavigationByIntersectPosition(Vector3 position, out Vector3 destination) => SceneManager.GetPositionOnMap(position, out destination, 400);

    public void OnTracingCompleted() { }

    public void StartCoroutine_TraceQuestPosition(Vector3 position) { }

    public void StopCoroutine_TraceQuestPosition() { }

    public bool IsPlayerStayInHostileFieldBossZone => false;
    public void StartTracingFieldBoss(SceneObject boss) { }

    public bool IsTracing => TracingType != TracingType.None;
}
