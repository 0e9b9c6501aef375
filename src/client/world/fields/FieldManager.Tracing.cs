using System.Collections;
using System.Numerics;
using Engine;

// The player walks by himself: to a place, after somebody, or along his patrol. His controller notices the arrival.
public sealed partial class FieldManager
{
    private const float TraceRayHeight = 400, TraceRayLength = 600, TraceSampleRadius = 10;
    private const float TraceCheckSeconds = 0.3f, ArmsLength = 1.5f;

    private Routine? m_TraceTargetPositionCoroutine;
    private Routine? m_TraceTargetCoroutine;
    private long m_QuestTraceCoroutine;
    private Vector3? m_CurrentTracingPosition;

    public TracingType TracingType
    {
        get;
        private set
        {
            if (field != value)
                OnTracingChangedEvent.Do(field, value);
            field = value;
            if (value == TracingType.None)
                UI_MapChaseIndicator.Hide(true);
            else if (PlayerController.TryGetCurrent(out var controller))
                controller.BeginChangeover();
        }
    }

    public Vector3 TracePosition { get; private set; }
    public SceneObject? TraceObject { get; set; }
    public bool IsTracing => TracingType != TracingType.None;

    /// <summary>The player is led to the killer on whom he takes revenge.</summary>
    public bool IsPursuing => TraceObject.Exists() && TraceObject.Get<CharacterObject>() is var killer && IsRevengeTarget(killer);

    /// <summary>Automatic play takes this way up again after the player's hand.</summary>
    public bool IsLedToFoe => TracingType == TracingType.FieldBoss || IsPursuing && !ConflictManager.instance.IsPlayerEngaged;

    /// <summary>With the old kind and the new one.</summary>
    public XAction<TracingType, TracingType> OnTracingChangedEvent { get; } = new();
    public XAction<bool> OnPatrolStateChanged { get; } = new();

    // Both forget their listeners whenever a trace is cleared.
    public XAction OnTracingCompledEvent { get; } = new();
    public XAction OnTracingClearEvent { get; } = new();

    private static bool CanPlayerMove => PlayerController.TryGetCurrent(out var controller) && controller.APIMoving.CanMove();

    public bool IsPatrol() => TracingType == TracingType.Patrol;

    public bool CanTracePosition(Vector3 position) => CanNavigationByIntersectPosition(position, out _);

    /// <summary>The walkable ground under a point of the map; false where there is no ground.</summary>
    public bool CanNavigationByIntersectPosition(Vector3 position, out Vector3 destination)
    {
        destination = Vector3.Zero;
        if (!Physics.CastRay(position + Vector3.UnitY * TraceRayHeight, -Vector3.UnitY, TraceRayLength, SceneManager.instance.LayerMasks.Map, out var hit))
            return false;

        destination = UtilCode.Object3D.SamplePosition(hit.Point, out var walkable, TraceSampleRadius) ? walkable : hit.Point;
        return true;
    }

    /// <param name="offset">How far before the position to stop.</param>
    public bool StartTracePosition(Vector3 position, float offset, TracingType traceType)
    {
        ClearTracing(forceClear: false);
        StopCoroutine_TracePosition();
        if (!PlayerController.TryGetCurrent(out var controller) || !controller.StartNavigationByIntersectPosition(position, out var destination, offset))
            return false;

        TracePosition = destination;
        TracingType = traceType;
        m_TraceTargetPositionCoroutine = StartRoutine(WatchPosition(position));

        // The first check may have ended it already.
        return IsTracing;
    }

    public bool StartTracingStaticObject(SceneObject obj, float offset) => StartTracing(obj.Position, offset, TracingType.StaticObject, obj);

    public bool StartTracingFieldBoss(SceneObject obj) => CanPlayerMove && LeadToFieldBoss(obj.Position, obj);

    /// <summary>Leads to the boss's zone, and to the boss itself once it is there.</summary>
    public bool StartTracingFieldBoss(Zone fieldBossZone) => CanPlayerMove && LeadToFieldBoss(fieldBossZone.Owner.Position, null);

    public bool StartTracingBattleFieldBoss(SceneObject obj) => CanPlayerMove && StartTracing(obj.Position, 0, TracingType.BattleFieldBoss, obj);

    public void StartTraceMovingObject(SceneObject target)
    {
        if (LivingObject.IsNullOrDie(CharacterManager.instance.Player))
            return;

        OnTracingCompledEvent.Clear();
        StopTraceMovingObject(clearTracingType: false);
        StopCoroutine_TracePosition();
        TraceObject = target;
        TracingType = FieldBoss.Exists() && FieldBoss.Owner == target ? TracingType.FieldBoss : TracingType.MovingObject;
        m_TraceTargetCoroutine = StartRoutine(FollowTraceObject());
    }

    /// <summary>Automatic play leaves him there for a moment, unless the friend fights.</summary>
    public void GoUpTo(LivingObject friend)
    {
        StartTraceMovingObject(friend.Owner);
        OnTracingCompledEvent.Add(() =>
        {
            if (PlayerController.TryGetCurrent(out var controller))
                controller.StayToUse(friend);
        });
        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Tracking);
    }

    public bool StartTracingRevengeTarget(CharacterObject target)
    {
        if (!IsRevengeTarget(target) || LivingObject.IsNullOrDie(CharacterManager.instance.Player))
            return false;

        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.RevengeTarget);
        StartTraceMovingObject(target.Owner);
        OnTracingCompledEvent.Add(() => FightOut(target));
        UserDataStorage.BattleInfo.SetToPrimaryPlayType();
        return true;
    }

    /// <inheritdoc cref="IsLedToFoe"/>
    public void GoOnWith(TracingType way)
    {
        switch (way)
        {
            case TracingType.FieldBoss when IsFieldBossAlive:
                LeadOn(() => StartTracingFieldBoss(m_FieldBoss!.Owner));
                break;
            case TracingType.FieldBoss when !m_FieldBoss.Exists() && (IsFieldBossOpenHere || ConflictManager.instance.IsConflictBossEnabled):
                LeadOn(() => LeadToFieldBoss(TracePosition, null));
                break;
            case TracingType.FieldBoss:
                ReturnFromFieldBoss();
                break;
            case TracingType.MovingObject when CharacterManager.instance.GetCharacterObject(UserDataStorage.RevengeInfo.Value.RevengeTargetCharacterNumber) is var killer
                && !LivingObject.IsNullOrDie(killer):
                LeadOn(() => StartTracingRevengeTarget(killer));
                break;
        }
    }

    public void GoAndTalkToNPC(NPCObject? npc)
    {
        if (!npc.Exists() || !CanPlayerMove || !StartTracingStaticObject(npc.Owner, 0))
            return;

        // Not earlier: starting a trace clears the one before, and its label with it.
        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Tracking);
        OnTracingCompledEvent.Add(() => QuestManager.instance.TalkToNpcObject(npc, QuestManager.instance.GetTalkQuestProcessByNPC(npc)));
    }

    public void StartCoroutine_TraceQuestPosition(Vector3 position)
    {
        if (m_CurrentTracingPosition == position && m_Coroutine.IsRunning(m_QuestTraceCoroutine))
            return;

        StopCoroutine_TraceQuestPosition();
        m_CurrentTracingPosition = position;
        m_QuestTraceCoroutine = m_Coroutine.StartCoroutine(WatchQuestPosition(position));
    }

    public void StartTracingPatrol()
    {
        ForgetPatrol();
        ClearTracing(forceClear: false);
        if (!PlayerController.TryGetCurrent(out var controller))
            return;

        if (controller.IsManualTargetEnemy())
            controller.ClearManualTarget();
        if (!controller.StartPatrolByIntersectPosition(out var first))
            return;

        if (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual)
            SetPlayerAuto();
        TracePosition = first;
        TracingType = TracingType.Patrol;
        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Patrol);
        OnPatrolStateChanged.Do(true);
    }

    /// <summary>Adds the ground under a point of the map to the patrol path.</summary>
    public bool SetPatrolPosition(Vector3 position, ref int index) =>
        PlayerController.TryGetCurrent(out var controller) && controller.IsNavigationByIntersectPosition(position, out _, out index);

    public void ClearPatrolPath()
    {
        UserDataStorage.PatrolPathInformation.ClearAllPatrolPath();
        ClearTracing(forceClear: false);
    }

    public void OnTracingCompleted()
    {
        OnTracingCompledEvent.DoEach();
        ClearTracing(forceClear: true);
    }

    /// <summary>While nothing is traced, the callback waits for the next trace to be cleared.</summary>
    public bool ClearTracing(XAction.Func callback)
    {
        OnTracingClearEvent.Add(callback);
        return ClearTracing(forceClear: false);
    }

    /// <summary>Stops leading the player anywhere; false when there was nothing to stop.</summary>
    public bool ClearTracing(bool forceClear)
    {
        if (!forceClear && !IsTracing)
            return false;

        StopCoroutine_TracePosition();
        StopCoroutine_TraceQuestPosition();
        StopTrace();
        StopTraceMovingObject(clearTracingType: true);
        TraceObject = null;
        SetAutoTypeNone();
        if (!GameAppPrePlay.IsPrePlay && PacketFlow.TryGetScreen<UI_FieldMap_Popup>(out var map))
        {
            map.ClearTraceInfo();
            map.ClearFlagMarker();
        }
        OnTracingCompledEvent.Clear();
        OnTracingClearEvent.DoEach();
        OnTracingClearEvent.Clear();
        OnPatrolStateChanged.Do(false);
        return true;
    }

    public void StopTrace()
    {
        TracingType = TracingType.None;
        if (!PlayerController.TryGetCurrent(out var controller))
            return;

        controller.APINav.StopNavigation();
        controller.APINav.ClearNavigationSearchInfo();
    }

    public void StopTraceMovingObject(bool clearTracingType)
    {
        StopRoutine(m_TraceTargetCoroutine);
        m_TraceTargetCoroutine = null;
        if (clearTracingType)
            TracingType = TracingType.None;
    }

    public void StopCoroutine_TracePosition()
    {
        StopRoutine(m_TraceTargetPositionCoroutine);
        m_TraceTargetPositionCoroutine = null;
    }

    public void StopCoroutine_TraceQuestPosition()
    {
        m_CurrentTracingPosition = null;
        m_QuestTraceCoroutine = m_Coroutine.StopCoroutine(m_QuestTraceCoroutine);
    }

    public void SetAutoTypeNone()
    {
        if (PlayerController.TryGetCurrent(out var controller))
            controller.m_autoType = PlayerController.AutoType.None;
    }

    /// <summary>Who sets out fights by himself. Who only goes on keeps the play type that he has chosen on the way.</summary>
    private static void LeadOn(Action lead)
    {
        var playType = UserDataStorage.BattleInfo.PlayType;
        var chosen = playType.Value;
        lead();
        if (playType.Value != chosen)
            playType.Value = chosen;
    }

    private static bool IsRevengeTarget(CharacterObject? character) =>
        character.Exists() && character.CharacterData.CharacterNumber == UserDataStorage.RevengeInfo.Value.RevengeTargetCharacterNumber;

    /// <summary>Until one of them lies on the ground. Else his quest would lead him away between two blows.</summary>
    private static void FightOut(CharacterObject enemy)
    {
        if (!LivingObject.IsNullOrDie(enemy) && PlayerController.TryGetCurrent(out var controller) && controller.ManualTarget != enemy)
            controller.ManualTargeting(enemy);
    }

    private bool LeadToFieldBoss(Vector3 place, SceneObject? boss)
    {
        SetPatrolAside();
        if (!StartTracing(place, 0, TracingType.FieldBoss, boss))
            return false;

        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Tracking);
        return true;
    }

    private bool StartTracing(Vector3 position, float offset, TracingType type, SceneObject? target)
    {
        if (!StartTracePosition(position, offset, type))
            return false;

        TraceObject = target;
        return true;
    }

    /// <summary>Ends the trace when the player is on foot and the place can only be flown to.</summary>
    /// <param name="position">Moved to where he can get.</param>
    private bool GoesOn(ref Vector3 position)
    {
        if (!PlayerController.TryGetCurrent(out var controller) || controller.APIMoving.IsFlying || !SceneManager.instance.IsNeedWing()
            || controller.APINav.CanNavigation(ref position) == CanNavigationResults.Ok)
        {
            return true;
        }

        UI_BMessageLine.Show(TextDataTable.instance.GetText(TextEnum.WING_FLY_MESSAGE_03));
        OnTracingCompleted();
        return false;
    }

    public static Vector3 AimAt(SceneObject target) =>
        target.Get<CharacterObject>() is var character && character.Exists() && character.Controllers.MovingController.IsFlying
            ? character.Controllers.MovingController.FlyingTargetPosition
            : target.Position;

    private IEnumerator WatchPosition(Vector3 position)
    {
        while (GoesOn(ref position))
            yield return Wait.Seconds(TraceCheckSeconds);
    }

    private IEnumerator<float> WatchQuestPosition(Vector3 position)
    {
        while (GoesOn(ref position))
            yield return SimpleCoroutine.WaitForSeconds(TraceCheckSeconds);
    }

    private IEnumerator FollowTraceObject()
    {
        while (PlayerController.TryGetCurrent(out var controller) && TraceObject.Exists())
        {
            var aim = AimAt(TraceObject);
            if (!GoesOn(ref aim))
                yield break;

            // Beside another player, and not into him. Who goes to strike somebody goes on until he reaches him.
            if (TracingType == TracingType.MovingObject && !controller.HasReservedSkill)
            {
                var way = controller.Owner.Position - aim;
                if (way.Length() <= ArmsLength)
                    break;
                aim += Vector3.Normalize(way) * ArmsLength;
            }
            // Who strikes stands: he would slide along a little each time, and the server hears of steps only.
            if (controller.AIState is not (>= AIStateTypes.Attack and <= AIStateTypes.SpecialSkill02))
                controller.StartNavigationByPosition(aim, autoPosition: true);
            yield return Wait.Seconds(TraceCheckSeconds);
        }
        yield return null;
        OnTracingCompleted();
    }
}
