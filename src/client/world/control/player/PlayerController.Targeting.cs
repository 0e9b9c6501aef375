/*
 * Keeps the two targets of the player and tells the screens when they change. ManualTargeting
 * handles a pick and passes it to TakeManualTarget, which stores it in ManualTarget; while that
 * target lives, UpdateAutoTarget leaves the automatic one alone. UpdateReleaseDistanceManualTarget
 * drops a pick that is too far away or cannot be reached. Changes are announced through
 * AutoTargetChangedEvent, whichever of the two targets they concern. Separately, the monsters that
 * attacked are remembered by id, and FindTopPriorityTargetMonster chooses one of them and stays
 * with it.
 */
using System.Numerics;
using Engine;

// The manual target is the one that the player picked. Without one, the automatic target is the enemy most nearly in front.
public sealed partial class PlayerController
{
    /// <summary>In metres.</summary>
    private const float BladeReach = 4;

    /// <summary>
    /// Holds ids and not objects, so a monster that is gone is simply not found by ActorManager and
    /// is then struck off.
    /// </summary>
    private readonly HashSet<uint> m_AttackerMonsterActorIdSet = [];
    private LivingObject? m_manualTarget;
    private LivingObject? m_autoTarget;
    /// <summary>
    /// Outlives the target itself: UpdateAutoTarget changes it only when it finds a monster, and
    /// reads it in raids after the target is lost.
    /// </summary>
    private E_MOB_TYPE m_LastAutoTargetType;
    private LivingObject? m_TopPriorityTargetPlayer;
    private LivingObject? m_TopPriorityTargetMonster;

    /// <summary>Raised with the target that the screens are to show.</summary>
    public XAction<LivingObject?> AutoTargetChangedEvent { get; } = new();

    public LivingObject? AutoTarget => m_autoTarget;

    public LivingObject? ManualTarget
    {
        get => m_manualTarget;
        set
        {
            // Setting the same target again ends here, so the colosseum gets no report without a
            // change.
            if (value == m_manualTarget)
                return;

            var previous = m_manualTarget;
            m_manualTarget = value;
            if (Scene.IsArenaColosseumScene())
                ReportColosseumTarget(previous, value);
        }
    }

    /// <summary>Whether a monster that belongs to a realm is on the player's side.</summary>
    public static bool IsFriendRelation(MonsterObject? monster) =>
        monster.Exists() && (E_REALM)monster.MonsterData.Record.Realm is E_REALM.TARSK or E_REALM.HOLLIN
        && CharacterManager.instance.Player is var player && player.Exists() && player.Controllers.BattleStateController.IsFriendRelationWith(monster);

    public bool IsManualTargetExist() => m_manualTarget.Exists() && (int)m_manualTarget.LivingData.Health.Value != 0;

    public bool IsManualTargetEnemy() => IsManualTargetExist() && Controllers.BattleStateController.IsEnemyRelationWith(m_manualTarget!);

    /// <summary>An enemy stands beside him, or he has chosen one. One whom only an arrow or a spell would hit keeps him from nothing.</summary>
    public bool HasFoeInReach => IsManualTargetExist() ? IsManualTargetEnemy()
        : m_autoTarget.Exists() && Vector3.Distance(Owner.Position, m_autoTarget.Owner.Position) <= BladeReach;

    /// <summary>Picks a target. None, the present one again and the player himself drop it.</summary>
    public void ManualTargeting(LivingObject? target)
    {
        // These picks are ignored before anything is touched, so the present target, route and
        // reservation stay as they are.
        if (!Scene.Exists() || Scene.IsArenaPvpScene() || target is ControllableObject vehicle && !vehicle.Player.Exists())
            return;

        if (!target.Exists() || target.Owner != FieldManager.instance.TraceObject)
            KeepWay();
        Controllers.ReservationController?.ReleaseReservation();
        // A second pick of the same target works as a switch: the first pick of A stores A, the
        // next one turns the local target into null, and the steps below then clear the gauge, the
        // ring and the route.
        if (!target.Exists() || target == m_manualTarget || target == m_Owner
            || target is CharacterObject { CharacterType: CharacterTypes.Preview or CharacterTypes.FieldPreview })
        {
            (target, ManualTarget, m_moveDir) = (null, null, Vector3.Zero);
            LeaveManualTargetMode();
        }

        // The target is passed on explicitly because m_manualTarget still holds the previous one
        // here; TakeManualTarget stores the new one further down.
        UpdateTopGaugeUI(target);
        UpdateTargetingUI(target);
        if (!target.Exists())
        {
            APINav.StopNavigation();
            AutoTargetChangedEvent.Do(null);
            return;
        }

        m_AutoTargetOutOfSkillRange = null;
        // Other kinds of object get the gauge and the ring but do not become the manual target, so
        // the event below carries whatever m_manualTarget already held.
        if (target.LivingObjectType is LivingObjectTypes.Character or LivingObjectTypes.ControllableObject or LivingObjectTypes.Monster)
            TakeManualTarget(target);
        Controllers.BattleStateController.RefreshBattleState(false);
        AutoTargetChangedEvent.Do(m_manualTarget);
    }

    /// <summary>
    /// Unlike a pick of nothing, this does not itself touch the gauge or the ring. With the manual
    /// target gone, UpdateAutoTarget passes its first test again and can set both.
    /// </summary>
    public void ClearManualTarget()
    {
        if (PlayType.Value != BattlePlayType.Manual)
            LeaveManualTargetMode();
        // A reserved skill implies that there is a ReservationController, which is why no null
        // test follows.
        if (HasReservedSkill)
            Controllers.ReservationController!.ReleaseReservation();
        APINav.StopNavigation();
        ManualTarget = null;
        AutoTargetChangedEvent.Do(null);
    }

    public void ClearAutoTarget()
    {
        // Raised before the fields are cleared, so a listener that reads AutoTarget during the
        // call still sees the old target.
        AutoTargetChangedEvent.Do(null);
        HideTargetStatus();
        UpdateTargetingUI(null);
        m_autoTarget = m_AutoTargetOutOfSkillRange = null;
    }

    public override void OnTargetChanged(LivingObject? oldTarget, LivingObject? newTarget)
    {
        // The old target is unmarked before the new one is marked, and this happens even when
        // there is no new target.
        if (oldTarget.Exists())
            oldTarget.OnPlayerTarget(false);
        if (!newTarget.Exists())
            return;

        newTarget.OnPlayerTarget(true);
        if (newTarget.LivingObjectType == LivingObjectTypes.Monster && !GameAppPrePlay.IsPrePlay)
            RelayAction(AIStateTypes.None, newTarget, Owner.Forward);
    }

    /// <summary>The first player who attacks keeps the place.</summary>
    public void SetTopPriorityTargetPlayer(LivingObject attacker)
    {
        // Later attackers are ignored until ResetTopPriorityTargetPlayer is called or the first
        // one no longer exists.
        if (!m_TopPriorityTargetPlayer.Exists())
            m_TopPriorityTargetPlayer = attacker;
    }

    public void ResetTopPriorityTargetPlayer() => m_TopPriorityTargetPlayer = null;

    public void AddAttackerMonster(LivingObject? attacker)
    {
        // An ActorID of 0 is not stored; ReportColosseumTarget likewise uses 0 for no target.
        if (attacker.Exists() && attacker.ActorID != 0)
            m_AttackerMonsterActorIdSet.Add(attacker.ActorID);
    }

    public void RemoveAttackerMonster(LivingObject? attacker)
    {
        if (!attacker.Exists())
            return;

        m_AttackerMonsterActorIdSet.Remove(attacker.ActorID);
        // The remembered choice must go with the id, or FindTopPriorityTargetMonster would keep
        // returning this monster while it lives.
        if (m_TopPriorityTargetMonster == attacker)
            m_TopPriorityTargetMonster = null;
    }

    public void ClearAttackerMonsters()
    {
        m_TopPriorityTargetMonster = null;
        m_AttackerMonsterActorIdSet.Clear();
    }

    /// <summary>A living monster that has hurt the player in this fight; the same one for as long as it lives.</summary>
    public LivingObject? FindTopPriorityTargetMonster()
    {
        if (!LivingObject.IsNullOrDie(m_TopPriorityTargetMonster))
            return m_TopPriorityTargetMonster;

        foreach (var id in m_AttackerMonsterActorIdSet)
        {
            // Dead and missing monsters are removed on the way. HashSet allows Remove during its
            // own enumeration, but an Add inside this loop would make it throw.
            if (ActorManager.instance.Get(id) is var attacker && !LivingObject.IsNullOrDie(attacker))
                return m_TopPriorityTargetMonster = attacker;
            m_AttackerMonsterActorIdSet.Remove(id);
        }
        // Reached only after each id has been struck off, so the set is empty here.
        return m_TopPriorityTargetMonster = null;
    }

    /// <summary>By hand he strikes whom he has beside him, and another one only if he faces that one. In a fight with somebody beside him he draws no monster that rests.</summary>
    public override LivingObject? API_FindTargetMonster(float dist)
    {
        const float Before = 0.5f, Beside = 2;
        var target = base.API_FindTargetMonster(dist);
        // Automatic play takes the base class's choice unchanged; the preferences below are for
        // play by hand.
        if (IsAutoBattle || !target.Exists())
            return target;

        // A target that he faces and that is already fighting somebody is taken at once, without a
        // look at who stands beside him.
        var isFaced = API.CheckAttackTargetAngle(target, Before);
        if (isFaced && !IsAtRest(target))
            return target;

        // The second search goes no further than 2, or than dist if that is shorter. Say the first
        // target is faced but resting: a fighting monster beside him replaces it, a resting one
        // does not. If the first target is not faced, whoever is beside him wins, resting or not.
        var beside = base.API_FindTargetMonster(MathF.Min(dist, Beside));
        return beside.Exists() && !(isFaced && IsAtRest(beside)) ? beside : target;

        // Only a monster without a target of its own is at rest; a player character never is.
        static bool IsAtRest(LivingObject actor) => actor is MonsterObject && !actor.TargetObject.Exists();
    }

    private static void ReportColosseumTarget(LivingObject? previous, LivingObject? target)
    {
        var (oldId, newId) = (previous.Exists() ? previous.ActorID : 0, target.Exists() ? target.ActorID : 0);
        // From nobody to actor 12 is NEW_TARGETING, from 12 to 15 CHANGE_TARGETING, and from 15 to
        // nobody UNTARGETING. The new id is tested first, so two zeros would also give
        // UNTARGETING.
        var change = newId == 0 ? ArenaTargetingStatusType.UNTARGETING : oldId == 0 ? ArenaTargetingStatusType.NEW_TARGETING : ArenaTargetingStatusType.CHANGE_TARGETING;
        PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumTargetingCount(newId, oldId, change);
        // The report above goes out for each change, but the squad chat hears only of characters
        // outside the squad. A dropped target is null and ends here too.
        if (target is not CharacterObject enemy || PartyManager.instance.IsPlayerSquadMember(enemy))
            return;

        var line = NounSubstitutionUtil.instance.Do(TextDataTable.instance.GetTextFormat(TextEnum.UI_BossStatus_7002037, enemy.Name)).text;
        // When groups are matched across domains, the enemy's server name is put in brackets
        // before the line.
        if (ColosseumManager.instance.DomainGroupMatching)
            line = $"[{DomainManager.instance.GetServerNameByCharacterNumber(enemy.CharacterData.CharacterNumber)}]{line}";
        ChatManager.instance.Send_CS_ChatRequest(ChatRequestType.SQUAD, line, false);
    }

    private void TakeManualTarget(LivingObject target)
    {
        // The mode is switched only where the scene leaves the play type open and play is not
        // already manual; the target is stored in either case.
        if (!Scene.IsLockStartBattlePlayTypeData() && PlayType.Value != BattlePlayType.Manual)
        {
            m_clickedPoint = null;
            EnterManualTargetMode();
        }
        ManualTarget = target;
        // A friend is not attacked, so the walk stops. An enemy character under the war mode lock
        // stays the target, and the player is only shown a message.
        if (IsFriendly(target))
            APINav.StopNavigation();
        else if (target is CharacterObject && m_Owner.LivingData.PkLock.HasLockFlag(PkLockType.WarModePk))
            UI_BMessageLine.Show(TextEnum.WarModeNeededForAutoAttack.Text());
    }

    /// <summary>
    /// Monsters are judged by realm alone: the same realm, a neutral monster, or the guardians and
    /// sub-realm of the player's own side are friendly. For a TARSK player, TARSK_GUARDIAN is a
    /// friend and HOLLIN_GUARDIAN is not. Everyone else is judged by the battle state.
    /// </summary>
    private bool IsFriendly(LivingObject target) => target.LivingObjectType != LivingObjectTypes.Monster
        ? Controllers.BattleStateController.IsFriendRelationWith(target)
        : target.Realm == m_Owner.Realm || (m_Owner.Realm, target.Realm) is (_, E_REALM.NEUTRAL)
            or (E_REALM.TARSK, E_REALM.TARSK_GUARDIAN or E_REALM.TARSK_SUB) or (E_REALM.HOLLIN, E_REALM.HOLLIN_GUARDIAN or E_REALM.HOLLIN_SUB);

    /// <summary>The enemy within the dash distance of the basic attack that is most nearly in front.</summary>
    private LivingObject? FindTargetInDashRange() =>
        Controllers.ActiveSkillController.AttackLevelDatas is [{ IsNull: false } attack, ..] ? API_FindTargetMonster(attack.DistanceDash) : null;

    private void UpdateAutoTarget()
    {
        // A living manual target has priority, and without attack data there is no dash distance
        // to search by. In both cases the last automatic target stays.
        if (IsManualTargetExist() || Controllers.ActiveSkillController.AttackLevelDatas.Count == 0)
            return;

        var target = FindTargetInDashRange();
        if (target.Exists() && !GameAppPrePlay.IsPrePlay)
        {
            // The gauge is left alone while a boss may need it: when the boss screen is up, a
            // field boss battle is on or the player stands in a boss zone.
            if (!Scene.IsArenaPvpScene() && !UI_BossStatus.IsUIShowing() && !FieldManager.instance.IsKindOfFieldBossBattle && !FindBossZone().Exists())
                ShowTargetStatus(target);
            // Raised on each call that finds a target, even the same one, so listeners must cope
            // with repeats.
            AutoTargetChangedEvent.Do(target);
        }
        else
        {
            // In a raid the screens keep showing the boss.
            if (!Scene.IsRaidTypeScene() || m_LastAutoTargetType != E_MOB_TYPE.FIELD_BOSS)
                AutoTargetChangedEvent.Do(target);
            HideTargetStatus();
        }

        UpdateTargetingUI(target);
        // Stored after the event, so during the event AutoTarget is still the previous target.
        m_autoTarget = target;
        if (target is MonsterObject monster)
            m_LastAutoTargetType = monster.MonsterData.Record.Type;
    }

    private void UpdateReleaseDistanceManualTarget()
    {
        if (!m_manualTarget.Exists())
            return;

        var limit = GameAppPrePlay.IsPrePlay ? GameAppPrePlay.instance.ManualTargetReleaseDistance : GameApp.instance.ManualTargetReleaseDistance;
        // The distance includes height, and a target at exactly the limit is kept.
        if (Vector3.Distance(Owner.Position, m_manualTarget.Owner.Position) > limit || IsShutOut)
            ClearManualTarget();
    }

    /// <summary>He was led to the chosen enemy and runs on the spot, as before a closed gate.</summary>
    private bool IsShutOut => (IsAutoTypeManualTarget || HasReservedSkill) && m_aiState == AIStateTypes.Move && APINav.IsAtDeadEnd
        && Controllers.ReservationController is { } reservation && reservation.IsOutOfReach(HasReservedSkill ? reservation.ReservedSkillType : ActiveSkillTypes.Attack1);
}
