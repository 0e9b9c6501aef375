/*
 * Runs a small state machine on the client. OnStateTimer looks for a target from Idle or IdleMove
 * and starts the chase; UpdateChase goes over to the attack once the target is in reach, and
 * MonsterAI.UpdateAction returns to Idle when it has ended. Without a target, UpdateIdle and
 * UpdateIdleMove alternate between waiting and strolling around the spawn point. Both use
 * m_idleMoveStateChangeTime, measured from the start of the present state.
 */
using System.Numerics;
using Engine;

/// <summary>The tutorial's monster, which needs no server: it strolls, finds a target, chases and attacks. The script starts its AI.</summary>
[NamedController(IsSpare = true)]
public class MonsterController_TutorialTypeA : BController
{
    private const float StrollMeshReach = 5, StrollArrival = 0.5f, SearchRange = 200;

    /// <summary>
    /// When off, no search, stroll or chase begins and a running chase turns to Idle; a stroll or
    /// attack under way still runs to its end.
    /// </summary>
    [Optional] public bool AllowAutoPlay = true;

    /// <summary>
    /// Half the side of the square around the spawn point in which goals are drawn. At 0, also used
    /// when the monster has no map data, it does not stroll.
    /// </summary>
    private float m_idleMoveRange;

    /// <summary>Seconds until the next stroll, and the longest that one lasts.</summary>
    private float m_idleMoveStateChangeTime;
    private Vector3 m_idleMoveTargetPos;

    public int TutorialIndex { get; set; }

    /// <summary>With the monster and its <see cref="TutorialIndex"/>.</summary>
    public XAction<MonsterController_TutorialTypeA, int> OnStateToDie { get; } = new();

    private bool IsStrollTimeOver => Clock.Time > API.StateStartTime + m_idleMoveStateChangeTime;

    public override void InitData()
    {
        base.InitData();
        var monster = (MonsterObject)m_Owner;
        MonsterAI.TakeSpawnPoint(this, monster);
        m_idleMoveRange = monster.MapObjectInfoData?.IdleMoveRange ?? 0;
    }

    public bool IsNavigationMoveState() => MonsterAI.IsNavigationMoveState(AIState);

    protected override void WhenStarted()
    {
        base.WhenStarted();
        MonsterAI.ApplyDefaults(this);
        m_idleMoveStateChangeTime = Between(6, 10);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        if (m_Owner.Exists())
            m_Owner.OwnerCharacterNumber = 0;
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (APINav.IsNavigationRunning() && !IsNavigationMoveState())
            APINav.StopNavigation();
        // The three Specialize states are updated here in addition to those that
        // MonsterAI.HasUpdate names.
        if (MonsterAI.HasUpdate(AIState) || AIState is >= AIStateTypes.Specialize01 and <= AIStateTypes.Specialize03)
            UpdateState();
    }

    protected override bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        // The parameter startState is the state being entered, so this is raised as dying begins.
        if (startState == AIStateTypes.Die)
            OnStateToDie.Do(this, TutorialIndex);
        return true;
    }

    protected override void OnStateTimer()
    {
        if (!AllowAutoPlay || AIState is not (AIStateTypes.Idle or AIStateTypes.IdleMove))
            return;

        // Without a basic attack no search is made, but a target set from elsewhere is still
        // chased. An attack distance of 3 searches up to 203.
        if (!m_Owner.TargetObject.Exists() && MonsterAI.BasicAttack(this) is { IsNotNull: true } attack)
            API.FindLivingObject_Neareast_AsTarget(attack.Distance + SearchRange, LivingObjectUtilityController.FindTargetOption.Targetable);
        if (m_Owner.TargetObject.Exists())
            API.SetAiState(AIStateTypes.Chase);
    }

    protected override void UpdateIdle()
    {
        if (!AllowAutoPlay || m_Owner.TargetObject.Exists() || m_idleMoveRange <= 0 || !IsStrollTimeOver)
            return;

        var offset = new Vector3(Between(-m_idleMoveRange, m_idleMoveRange), 0, Between(-m_idleMoveRange, m_idleMoveRange));
        // Measured from the spawn point, so that strolls do not add up and lead away; only the
        // height is the monster's own. If no mesh is near, the wait stays over and the next update
        // draws another goal.
        if (!UtilCode.Object3D.SamplePosition(m_spawnPos with { Y = Owner.Position.Y } + offset, out m_idleMoveTargetPos, StrollMeshReach))
            return;

        // Limits the stroll that starts now and is then the wait after it.
        m_idleMoveStateChangeTime = Between(6, 10);
        API.SetAiState(AIStateTypes.IdleMove);
    }

    protected override void UpdateIdleMove()
    {
        var way = m_idleMoveTargetPos - Owner.Position;
        // Stopping at 0.5 or nearer also keeps a zero vector out of Normalize below.
        if (IsStrollTimeOver || way.Length() <= StrollArrival)
        {
            API.SetAiState(AIStateTypes.Idle);
            return;
        }

        API.LookAtPos(m_idleMoveTargetPos);
        APIMoving.MoveWithSpeedRatio(Vector3.Normalize(way), 0.5f);
    }

    /// <summary>Nobody tells this monster where to go.</summary>
    protected override void UpdateMove() => API.SetAiState(AIStateTypes.Idle);

    protected override void UpdateChase()
    {
        var target = m_Owner.TargetObject;
        if (!AllowAutoPlay)
        {
            API.SetAiState(AIStateTypes.Idle);
        }
        else if (!target.Exists() || !target.Owner.Active)
        {
            API.ClearTarget();
            // Move lasts only until its next update, which sets Idle, and from there the timer can
            // search again.
            API.SetAiState(AIStateTypes.Move);
        }
        else if (API.CanAttack(target, MonsterAI.BasicAttack(this)))
        {
            API.SetAiState(AIStateTypes.Attack);
        }
        else
        {
            APINav.ResumeNavigation();
            APINav.StartNavigation(target.Owner.Position, false);
        }
    }

    protected override void UpdateAttack() => UpdateSkill();

    protected override void UpdateSkill()
    {
        base.EachFrame();
        MonsterAI.UpdateAction(this, MonsterAI.LookAtSpeed);
    }

    /// <summary>
    /// The draw runs from 0 up to but not including 1: for 6 and 10, a draw of 0.25 gives 7.
    /// </summary>
    private static float Between(float least, float most) => least + Chance.Source.NextSingle() * (most - least);
}
