using System.Numerics;
using Engine;
using FindTargetOption = LivingObjectUtilityController.FindTargetOption;

// Where the automatic modes walk. Every step gives the destination anew, which costs nothing while it stays the same.
public sealed partial class PlayerController
{
    private const float AnyDistance = 1_000_000;
    private const float QuestZoneSampleRadius = 5;
    private const float GateRadius = 4;

    // Those who shoot stop at this share of their reach.
    private const int ArcherIndex = 1000002, MagicianIndex = 1000003;
    private const float ShootingRangeRatio = 0.75f;

    // How far from the way of a patrol he goes up to enemies: a camp that it passes is some 16 m wide.
    private const float PatrolWidth = 14;

    private List<Zone> m_zonePathList = [];
    private int m_zonePathListIndex;
    private int m_PatrolPathListIndex;

    /// <summary>How far he has come on his way to the present point of his patrol.</summary>
    private Vector3 m_patrolledTo;

    /// <summary>On the way to the first point of a patrol, where nothing is fought.</summary>
    private bool m_IsPatrolForceMoving;

    /// <summary>The reach of the basic attack, with its dash.</summary>
    private float m_playerSkillDistCheck;

    private static PatrolPathInformation Patrol => UserDataStorage.PatrolPathInformation;

    private bool CanTravel => !IsMoveLocked && Controllers.ReturnController is not { IsReturnCasting: true };

    public void SetPlayerSkillDistCheck()
    {
        if (Controllers.ActiveSkillController.AttackLevelDatas is [{ IsNull: false } attack, ..])
            m_playerSkillDistCheck = IsDashAvailable ? attack.DistanceDash : attack.Distance;
    }

    /// <summary>The character only hunts, or walks by itself to somewhere else: a fight or its way may lead through a gate that it has no business with.</summary>
    public bool IsPassingBy(Vector3 gate) => !IsManualMoving && (m_clickedPoint is not null ? !IsOnClickedWay(gate)
        : PlaysByItself && (!IsSentSomewhere || APINav.IsNavigationRunning() && Vector3.Distance(APINav.GetDestination(), gate) > GateRadius));

    /// <summary>Hunting for a quest is no journey: its way to a portal has a state of its own.</summary>
    private bool IsSentSomewhere => IsAutoTypePosition || IsAutoTypeQuest && m_autoQuestState == AutoQuestState.GoToPortal;

    public void SetPathList(List<Zone> zones) => (m_zonePathList, m_zonePathListIndex) = (zones, 0);

    public Zone? GetCurrentPathZone() => m_zonePathListIndex < m_zonePathList.Count ? m_zonePathList[m_zonePathListIndex] : null;

    public Vector3? GetCurrentPathPosition() => GetCurrentPathZone() is var zone && zone.Exists() ? zone.Owner.Position : null;

    public bool CheckNextZonePath() => m_zonePathListIndex != m_zonePathList.Count - 1 || AreaManager.instance.CheckNextPath();

    public void SetNextZonePath()
    {
        if (++m_zonePathListIndex < m_zonePathList.Count)
            return;

        AreaManager.instance.MoveNextPath();
        SetPathList(AreaManager.instance.ZonePathList);
    }

    public Vector3? GetCurrentPatrolPathPosition() => m_PatrolPathListIndex < Patrol.GetPatrolPathCount() ? Patrol.GetPatrolPathByIndex(m_PatrolPathListIndex) : null;

    public void StartNavigation(CharacterObject destObj) => NavigateTo(destObj.Owner.Position, useWayPoint: true);

    public void StartNavigationByNearestMonster()
    {
        if (API_FindTargetMonster(AnyDistance) is var monster && monster.Exists())
            Approach(monster, monster.Owner.Position);
    }

    public void StartNavigationByCurrentPathPos() => TravelTo(GetCurrentPathPosition());

    public void StartPatrolByCurrentPathPos() => TravelTo(GetCurrentPatrolPathPosition());

    public void StartNavigationByQuest()
    {
        if (QuestManager.instance.GetTargetZone() is var zone && zone.Exists() && !Scene.IsLockStartBattlePlayTypeData())
            TraceQuestPosition(UtilCode.Object3D.SamplePosition(zone.Owner.Position, out var ground, QuestZoneSampleRadius) ? ground : zone.Owner.Position);
    }

    public void StartNavigationByNPC(NPCObject npc) => TraceQuestPositionOnFoot(npc.Owner.Position);

    public void StartNavigationByPortal(PortalEventObject portal) => TraceQuestPositionOnFoot(portal.Owner.Position);

    /// <param name="offset">How far before the position to stop.</param>
    public void StartNavigationByPosition(Vector3 position, bool autoPosition, float offset = 0)
    {
        if (autoPosition)
        {
            (m_autoType, m_clickedPoint) = (AutoType.Position, null);
            Controllers.ReturnController?.EndReturn(canceled: true);

            // Who only walks up to an enemy has not been sent elsewhere.
            if (!HasReservedSkill)
                (m_wasLedToConflict, m_interruptedWay) = (false, TracingType.None);
        }
        NavigateTo(position + (Owner.Position - position).Normalized() * offset, useWayPoint: true);

        // Who has been struck down sets out when he is on his feet again.
        if (IsMoveLocked || m_aiState is >= AIStateTypes.Hitten and <= AIStateTypes.Airborne)
            StopNavigation();
    }

    /// <summary>Walks to the ground under a point of the map; false where there is none.</summary>
    public bool StartNavigationByIntersectPosition(Vector3 position, out Vector3 destination, float offset = 0)
    {
        if (!FindGroundUnder(position, out destination))
            return false;

        StopNavigation();
        StartNavigationByPosition(destination, autoPosition: true, offset);
        return true;
    }

    /// <summary>Adds the ground under a point of the map to the patrol path.</summary>
    public bool IsNavigationByIntersectPosition(Vector3 position, out Vector3 destination, out int index, float offset = 0)
    {
        index = -1;
        if (!FindGroundUnder(position, out destination))
            return false;
        if (Patrol.SetPatrolPath(destination, out index))
            return true;

        UI_BMessageLine.Show(TextDataTable.instance.GetText(TextEnum.UI_Patrol_Msg_02));
        return false;
    }

    /// <param name="position">The first point of the patrol.</param>
    public bool StartPatrolByIntersectPosition(out Vector3 position)
    {
        StopNavigation();
        Patrol.SortPatrolPath();
        m_PatrolPathListIndex = 0;
        var first = GetCurrentPatrolPathPosition();
        position = first ?? Vector3.Zero;
        if (first is null)
            return false;

        (m_autoType, m_IsPatrolForceMoving, m_interruptedWay) = (AutoType.Patrol, true, TracingType.None);
        NavigateTo(position, useWayPoint: true);
        return true;
    }

    private static bool FindGroundUnder(Vector3 position, out Vector3 ground)
    {
        ground = Vector3.Zero;
        return FieldManager.instance is var field && field.Exists() && field.CanNavigationByIntersectPosition(position, out ground);
    }

    private Vector3 DirectionTo(Vector3 point) => (point - Owner.Position).Heading();

    private bool HasArrived(float margin) => APINav.GetRemainingDistance() <= APINav.CalcStopDistance(margin);

    private void NavigateTo(Vector3 destination, bool useWayPoint)
    {
        APINav.ResumeNavigation();
        APINav.StartNavigation(destination, useWayPoint);
        m_moveDir = DirectionTo(destination);
    }

    /// <summary>Walks up to an enemy, but not into it, and faces it: he strikes whoever is in front.</summary>
    private void Approach(LivingObject enemy, Vector3 destination)
    {
        if (Vector3.Distance(Owner.Position, enemy.Owner.Position) > m_colliderRadius + enemy.ColliderRadius + MIN_DIST_BETWEEN_NOBJECT)
        {
            NavigateTo(destination, useWayPoint: false);
            return;
        }

        StopNavigation();
        API.LookAtPos(enemy.Owner.Position);
    }

    private void TravelTo(Vector3? destination)
    {
        if (destination is { } point && CanTravel)
            NavigateTo(point, useWayPoint: true);
    }

    private void TraceQuestPosition(Vector3 position)
    {
        NavigateTo(position, useWayPoint: true);
        FieldManager.instance.StartCoroutine_TraceQuestPosition(position);
    }

    /// <summary>Gives the quest up when its goal can only be flown to.</summary>
    private void TraceQuestPositionOnFoot(Vector3 position)
    {
        var reachable = position;
        if (!Scene.IsNeedWing() || APINav.CanNavigation(ref reachable) == CanNavigationResults.Ok)
        {
            TraceQuestPosition(position);
            return;
        }

        UI_BMessageLine.Show(TextDataTable.instance.GetText(TextEnum.WING_FLY_MESSAGE_03));
        QuestManager.instance.ClearUserTargetQuest();
    }

    /// <summary>Who plays by hand or has chosen an enemy strikes nobody else back, and goes on through a fight: it would hold him for long.</summary>
    private bool IsHeldBySpeech => !GameAppPrePlay.IsPrePlay && !m_Owner.LivingData.ClientControlLock.IsLock
        && (IsAutoTypeQuest && Quests.IsWaitQuestEvent || GameApp.instance.OpeningQueue.IsSpeaking && !IsSpeechForQuest && (m_autoBattle && !IsManualTargetEnemy() || !OpeningQueue.IsInFight));

    /// <summary>Who has come to talk to somebody is the one for whom the talk waits, and who has opened a page for his quest waits for that.</summary>
    private bool IsSpeechForQuest => IsAutoTypeQuest
        && m_autoQuestState is AutoQuestState.TalkToNpc or AutoQuestState.WaitIInfiltrateUI or AutoQuestState.WaitSpecialDungeonUI or AutoQuestState.WaitQuestUI;

    /// <summary>He stands still until his quest has said or asked what it has to, which may wait behind a page or a call. Only on his way he passes monsters by.</summary>
    private bool WaitsForQuest =>
        IsAutoTypeQuest && (Quests.IsWaitQuestEvent || m_autoQuestState == AutoQuestState.TalkToNpc) || WaitsForPage;

    /// <summary>The page where the player decides how his quest goes on is open, or has yet to find its place.</summary>
    public bool WaitsForPage => IsAutoTypeQuest && (m_autoQuestState == AutoQuestState.UpdateTargetQuest && !IsHuntingPlayers || IsAtQuestPage);

    /// <summary>He has asked to leave: what he gives up with that must not lead him back.</summary>
    private static bool IsLeaving => PacketFlow.IsLeavingHost || PacketLock<CS_JoinField>.IsLock || !ClientLoading.isHostLoadComplete;

    /// <summary>In a dungeon automatic play goes on with its quest after whatever the player did by hand.</summary>
    private static bool CanTakeUpDungeonQuest =>
        Scene.IsDungeonScene() && !IsLeaving && !Quests.IsDungeonQuestStopped && Quests.UserTargetQuest is null
            && Quests.QuestOfDungeon?.GetCurQuestProcess() is { IsComplete: false } step && Quests.CanTargetQuestProcess(step);

    /// <summary>So it does in a field, unless he was on his way to a conflict or fights there.</summary>
    private bool CanTakeUpFieldQuest =>
        IsInQuestField && !m_wasLedToConflict && !ConflictManager.instance.IsPlayerEngaged && !FieldManager.instance.HasJoinedFieldBossBattle && Quests.IsUserTargetQuestInterrupted;

    /// <summary>Where there is nothing to hunt, he would stand until somebody comes.</summary>
    private bool IsLeftInTown => Quests.IsRewardLeft && !API_FindTargetMonster(AnyDistance).Exists();

    private bool UpdateNavigation()
    {
        if (IsHeldBySpeech)
        {
            // The way to an enemy would take the place of the one that he was sent on.
            if (IsAutoTypePosition)
                StopNavigation();
            else
                UpdateNextTargetAutoNavigation();
            return true;
        }

        // A character that the server steers walks to the position that it was given.
        switch (m_Owner.LivingData.ClientControlLock.IsLock ? AutoType.Position : m_autoType)
        {
            case AutoType.Quest:
                return UpdateQuestAutoNavigation();
            case AutoType.Path:
                UpdateAutoNavigation();
                break;
            case AutoType.NearMonster:
                UpdateNearMonsterAutoNavigation();
                break;
            case AutoType.Position:
                UpdatePositionAutoNavigation();
                break;
            case var _ when IsManualTargetEnemy():
                UpdateManualTargetEnemyAutoNavigation();
                break;
            case AutoType.Patrol:
                UpdateAutoPatrol();
                break;
            case AutoType.SpecialDungeon:
                UpdateSpecialDungeonAutoNavigation();
                break;
            case var _ when m_interruptedWay != TracingType.None:
                var way = m_interruptedWay;
                m_interruptedWay = TracingType.None;
                FieldManager.instance.GoOnWith(way);
                break;
            case var _ when CanTakeUpDungeonQuest:
                Quests.SetUserTargetQuest(Quests.QuestOfDungeon!, userClick: false);
                break;
            case var _ when CanTakeUpFieldQuest:
                Quests.GoOnWithUserTargetQuest();
                break;
            case var _ when Quests.IsCutOff && GameApp.instance.OpeningQueue.CanAsk(isWanted: false):
                Quests.TravelBack();
                break;
            case var _ when IsLeftInTown:
                Quests.LeaveTown();
                break;
            default:
                UpdateNextTargetAutoNavigation();
                break;
        }
        return true;
    }

    private void UpdatePositionAutoNavigation()
    {
        var field = FieldManager.instance;
        var hasArrived = field.TracingType switch
        {
            TracingType.Position => HasArrived(MIN_DIST_BETWEEN_NOBJECT),
            // Left on, the mode would lead him back there after every fight, also into whoever stands there by then.
            TracingType.None => IsAutoTypePosition && HasArrived(MIN_DIST_BETWEEN_NOBJECT),
            TracingType.StaticObject => HasArrived(MIN_DIST_BETWEEN_NPC),
            // Who goes to strike the boss goes on until he reaches it.
            TracingType.FieldBoss or TracingType.BattleFieldBoss when !HasReservedSkill => HasArrived(MIN_DIST_BETWEEN_FIELDBOSS),
            _ => false,
        };
        if (!hasArrived)
        {
            StartNavigationByPosition(APINav.GetDestination(), autoPosition: false);
            return;
        }

        StopNavigation();
        m_autoType = AutoType.None;
        if (!field.IsTracing)
            return;

        var hasComeForBoss = field.TracingType == TracingType.FieldBoss;
        // Not where a monster was that somebody else has slain.
        if (field.TracingType == TracingType.StaticObject && field.TraceObject.Exists())
            StayToUse();
        field.OnTracingCompleted();
        API.LookAtPos(field.TracePosition);
        if (hasComeForBoss && !LivingObject.IsNullOrDie(field.FieldBoss) && field.FieldBoss != m_manualTarget && Controllers.BattleStateController.IsEnemyRelationWith(field.FieldBoss))
            ManualTargeting(field.FieldBoss);
    }

    private void UpdateAutoNavigation()
    {
        if (!HasArrived(MIN_DIST_BETWEEN_NOBJECT) || AdvanceZonePath())
            StartNavigationByCurrentPathPos();
    }

    /// <summary>After the last zone it stops and answers false.</summary>
    private bool AdvanceZonePath()
    {
        var hasNext = CheckNextZonePath();
        if (hasNext)
            SetNextZonePath();
        else
            StopNavigation();
        return hasNext;
    }

    private void UpdateNearMonsterAutoNavigation()
    {
        if (MonsterManager.instance.MonstersByFieldObjectID.Count == 0)
            StopNavigation();
        SetNearMonsterAutoControl(PlayType.Value, ParameterType.None);
    }

    private void UpdateManualTargetEnemyAutoNavigation()
    {
        var destination = m_manualTarget!.Owner.Position;
        var (way, range) = (destination - Owner.Position, ShootingRangeRatio * m_playerSkillDistCheck);
        if (Character.CharacterData.CharacterTableIndex is ArcherIndex or MagicianIndex && way.Length() > range
            && UtilCode.Object3D.SamplePosition(Owner.Position + way.Normalized() * range, out var nearer, MIN_DIST_BETWEEN_NOBJECT))
        {
            destination = nearer;
        }
        Approach(m_manualTarget, destination);
    }

    private void UpdateAutoPatrol()
    {
        var point = GetCurrentPatrolPathPosition() ?? Owner.Position;
        m_patrolledTo = NearestOnWay(m_patrolledTo, point, Owner.Position);
        if (m_IsPatrolForceMoving)
            m_AutoTargetOutOfSkillRange = null;
        if (m_AutoTargetOutOfSkillRange.Exists())
        {
            UpdateNextTargetAutoNavigation();
            return;
        }

        if (Vector3.Distance(Owner.Position, point) <= APINav.CalcStopDistance(MIN_DIST_BETWEEN_NOBJECT) || APINav.IsAtDeadEnd)
            CheckNextPatrolPath();
        StartPatrolByCurrentPathPos();
    }

    /// <summary>Who patrols goes up only to those beside the rest of his way to the next point, not around a wall or water, and to no boss.</summary>
    private bool IsOffPatrol(LivingObject enemy)
    {
        if (!IsAutoTypePatrol)
            return false;

        var (place, point) = (enemy.Owner.Position, GetCurrentPatrolPathPosition() ?? Owner.Position);
        var isAhead = Patrol.GetPatrolPathCount() == 1 || Vector3.Dot(place - m_patrolledTo, point - m_patrolledTo) > 0;
        return !isAhead || enemy is MonsterObject { MobType: E_MOB_TYPE.BOSS or E_MOB_TYPE.FIELD_BOSS }
            || Vector3.Distance(place, NearestOnWay(m_patrolledTo, point, place)) > PatrolWidth
            || UtilCode.Object3D.CalculatePathDistance(APINav.NavMeshAgent, place, useWayPointSystem: false) > Vector3.Distance(place, Owner.Position) + PatrolWidth;
    }

    private static Vector3 NearestOnWay(Vector3 from, Vector3 to, Vector3 place)
    {
        var way = to - from;
        return from + way * Math.Clamp(Vector3.Dot(place - from, way) / Math.Max(way.LengthSquared(), 1), 0, 1);
    }

    private void CheckNextPatrolPath()
    {
        var count = Patrol.GetPatrolPathCount();
        var isLast = m_PatrolPathListIndex + 1 >= count;
        (m_PatrolPathListIndex, m_IsPatrolForceMoving) = isLast ? (0, count > 1) : (m_PatrolPathListIndex + 1, false);
    }

    private void UpdateSpecialDungeonAutoNavigation()
    {
        if (IndunManager.instance.DungeonState != DungeonProgressState.DungeonInProgressState)
            return;
        if (Scene.IsEternalSanctumScene())
        {
            UpdateNextTargetAutoNavigation();
            return;
        }

        // One zone a frame: a path that loops may have nothing left to clear.
        if (GetCurrentPathZone() is var zone && !zone.Exists())
            return;
        if (zone.IsCleared || zone.Waves.Count == 0)
            AdvanceZonePath();
        else if (!zone.IsPlayerInZone)
            StartNavigationByCurrentPathPos();
        else if (zone.GetNearestAttackableMonsterInZone(m_Owner) is var monster && monster.Exists())
            StartNavigationByPosition(monster.Owner.Position, autoPosition: false);
        else
            StopNavigation();
    }

    private void UpdateNextTargetAutoNavigation()
    {
        var target = m_AutoTargetOutOfSkillRange;
        if (target.Exists() && IsInAutoTargetRange(target) && API.IsTargetable(target, FindTargetOption.Targetable, DecisionTargetTypes.Enemy))
        {
            Approach(target, target.Owner.Position);
            return;
        }

        m_AutoTargetOutOfSkillRange = null;
        if (SiegeManager.instance.Post is { } post && Vector3.Distance(Owner.Position, post) > MIN_DIST_BETWEEN_NPC)
            NavigateTo(post, useWayPoint: false);
        else
            StopNavigation();
    }
}
