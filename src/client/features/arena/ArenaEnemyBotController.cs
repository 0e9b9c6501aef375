using System.Numerics;
using Engine;
using static AIStateTypes;

/// <summary>
/// Fights for a character whom nobody plays: he runs to his opponent, uses the last of his skills that is ready, or else his
/// combo. One client of the host thinks for him; the others see what it reports, as of any player.
/// </summary>
public sealed class ArenaEnemyBotController : BController
{
    private const float IdleDelaySeconds = 0.1f, DieSeconds = 3, DissolveSeconds = 2, ReportInterval = 0.2f, PostReach = 4, GroundReach = 10;

    private float m_lastReport;

    /// <summary>Where he goes while he chases nobody.</summary>
    public Vector3? Post { get; set; }

    public bool IsAtPost => Post is not { } post || Vector3.DistanceSquared(Owner.Position, post) < PostReach * PostReach;

    private ActiveSkillController Skills => m_Owner.Controllers.ActiveSkillController;
    private bool IsMoveLocked => m_Owner.LivingData.MoveLock.IsLock;
    private long CharacterNumber => ((CharacterObject)m_Owner).CharacterData.CharacterNumber;

    /// <summary>An arena's fight and a hunt have to begin; on a field he comes to fight. In a conflict and in a siege others find him his targets.</summary>
    private static bool MayFight => SceneManager.instance.CurrentScene?.Type switch
    {
        SceneData.SceneType.Field => ConflictManager.instance.CurrentConflictStateType != E_CONFLICT_EVENT_STATE.IN_PROGRESS,
        SceneData.SceneType.GenocideDungeon or SceneData.SceneType.SiegeSkirmish or SceneData.SceneType.BattleField
            or SceneData.SceneType.ArenaColosseum or SceneData.SceneType.ArenaPvp
            or SceneData.SceneType.EternalSanctum_Guild or SceneData.SceneType.GuildDungeon => SceneManager.instance.IsFightOn,
        _ => false,
    };

    public override LivingObject? API_FindTargetMonster(float dist) => API.GetTarget();

    /// <summary>The server leads him in straight lines while no client moves him: he may be taken over in the middle of a river.</summary>
    public override void API_SetPosition(Vector3 position) =>
        base.API_SetPosition(UtilCode.Object3D.SamplePosition(position, out var ground, GroundReach) ? ground : position);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (MapObjectManager.instance.EnemyBotPosDataDic.Values.FirstOrDefault() is { } place)
            API_SetPosition(place.Position, place.Angle);
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        API.IdleDelayTime = IdleDelaySeconds;
        API_SetDieStateAndActive(true, DieSeconds);
        API_SetUseDissolveEffect(true, DissolveSeconds);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (APINav.IsNavigationRunning() && m_aiState != Chase)
            APINav.StopNavigation();
        if (m_aiState is Idle or IdleDelay or Chase or (>= Attack and <= Skill04) or (>= Specialize01 and <= Specialize03) or Hitten or KnockBack or KnockDown or Die or Ending)
            UpdateState();
    }

    protected override void UpdateChase()
    {
        DropLostTarget();
        var place = API.GetTarget().Exists() ? FindRoomToTake() ?? API.GetTargetPosition() : Post;
        if (IsMoveLocked || place is not { } goal || FindRoomToTake() is null && API.CanAttackTarget(API.FirstAttackLevel, 0) || (!API.GetTarget().Exists() && IsAtPost))
        {
            APINav.StopNavigation();
            API.SetAiState(Idle);
            return;
        }

        if (!APINav.IsNavigationRunning())
            APINav.ResumeNavigation();
        APINav.StartNavigation(goal, useWayPoint: false);
        ReportMove();
    }

    /// <summary>The animator leads the combo.</summary>
    protected override void UpdateAttack()
    {
        var animator = m_Owner.Controllers.AnimationController.Animator;
        if (!animator.Exists())
        {
            API.SetAiState(Idle);
            return;
        }

        var playing = animator.State().Hash;
        for (var step = Attack; step <= Attack4; step++)
        {
            if (step == m_aiState || playing != GetAIStateHash(step))
                continue;

            (m_preAIState, m_aiState, m_stateChanged) = (m_aiState, step, true);
            AskForNextComboStep(animator, step);
        }
        if (API.GetTarget() is var target && LivingObject.IsNullOrDie(target) || !API.CanAttackTarget(API.FirstAttackLevel, 0))
            m_Owner.Controllers.AnimationController.ClearAttackAnimFlag();
        if (!IsEnteringComboStep(animator) && playing == AnimatorHash.Idle && !API.GetAniFlag(AnimatorHash.Attack))
            API.SetAiState(Idle);
    }

    protected override bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        ReportAction(startState);
        if (startState.IsAttack())
            Skills.UseSkill(startState);
        if (startState != Idle)
            return false;

        // He takes a breath after each blow.
        if (endState is Attack or (>= Skill01 and <= Skill04))
        {
            API.SetAiState(IdleDelay);
            return true;
        }
        DropLostTarget();
        if (!API.GetTarget().Exists())
            return false;

        Decide(API.GetTarget()!);
        return true;
    }

    protected override void OnStateTimer()
    {
        if (m_aiState != Idle)
            return;

        // He may have been rooted, or unable to strike, when he decided last.
        DropLostTarget();
        if (API.GetTarget() is var target && target.Exists())
        {
            Decide(target);
        }
        else if (MayFight && FindOpponent() is var opponent && opponent.Exists())
        {
            API.SetTarget(opponent);
            API.SetAiState(Chase);
        }
    }

    /// <summary>The nearest of the other side: on a hunting ground and in a raid a monster, on a battlefield and in a skirmish also one.</summary>
    private LivingObject? FindOpponent()
    {
        var type = SceneManager.instance.GetSceneType();
        var huntsOnly = type is SceneData.SceneType.GenocideDungeon or SceneData.SceneType.EternalSanctum_Guild or SceneData.SceneType.GuildDungeon;
        var monster = huntsOnly || type is SceneData.SceneType.BattleField or SceneData.SceneType.SiegeSkirmish ? MonsterManager.instance.FindPreyOf(m_Owner) : null;
        if (huntsOnly)
            return monster;

        var opponent = CharacterManager.instance.CharacterList
            .Where(character => !LivingObject.IsNullOrDie(character) && m_Owner.Controllers.BattleStateController.IsEnemyRelationWith(character))
            .MinBy(DistanceTo);
        return monster.Exists() && (!opponent.Exists() || DistanceTo(monster) < DistanceTo(opponent)) ? monster : opponent;

        float DistanceTo(LivingObject other) => (other.Owner.Position - Owner.Position).LengthSquared();
    }

    /// <summary>Somebody else was quicker, the time is up, or the player has gone away from a monster, which hides it. Who sits in a war engine is hidden, too, and still a target.</summary>
    private void DropLostTarget()
    {
        if (API.GetTarget() is var target && (LivingObject.IsNullOrDie(target) || target is MonsterObject { Owner.Active: false } || !SceneManager.instance.IsFightOn))
            API.ClearTarget();
    }

    private void Decide(LivingObject target)
    {
        if (!IsMoveLocked && MustMakeRoom(target))
        {
            API.SetAiState(Chase);
            return;
        }

        var distance = API.GetDistanceFromTarget();
        var skill = ActiveSkillTypes.Skill04;
        while (skill >= ActiveSkillTypes.Skill01 && !API.IsActiveSkillAvailable(skill))
            skill--;

        if (skill >= ActiveSkillTypes.Skill01 && Skills.SkillLevelDatas.ElementAtOrDefault(skill - ActiveSkillTypes.Skill01) is { IsNotNull: true } level && API.CanAttackTarget(level, distance))
        {
            API.SetAiState(skill.ToAiStateTypes());
            Skills.UseSkill(skill.ToAiStateTypes());
        }
        else if (target.IsDie())
        {
            API.ClearTarget();
        }
        else if (API.CanAttackTarget(API.FirstAttackLevel, distance))
        {
            API.SetAiState(Attack);
        }
        else if (!IsMoveLocked)
        {
            API.SetAiState(Chase);
        }
    }

    private void ReportMove()
    {
        if (Clock.UnscaledTime - m_lastReport < ReportInterval)
            return;

        m_lastReport = Clock.UnscaledTime;
        var lead = NetObjectController.LeadAt(m_Owner.LivingData.MovingSpeed);
        PacketFlow.Send_PN_CharacterMove(CharacterNumber, Owner.Position, Owner.Position + Owner.Forward * lead);
    }

    private void ReportAction(AIStateTypes state)
    {
        if (state is >= Attack and <= Skill04 && API.GetTarget() is var target && target.Exists())
            CustomPacket.Send_CP_PlayerActionToActor(CharacterNumber, state, target.ActorID, Owner.Forward, Owner.Position, None);
        else if (state == Idle)
            PacketFlow.Send_PN_CharacterMove(CharacterNumber, Owner.Position, Owner.Position);
    }
}
