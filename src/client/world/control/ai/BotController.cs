/*
 * Runs the state routines of a bot: standing, walking, chasing, dashing and attacking. EachFrame
 * calls UpdateState, and the routines pass control on by setting the next AI state: Idle leads to
 * Chase or Move, Chase to an attack, and Arrive back to Idle. Before acting, most of them check
 * the move lock and the distance to the owner. The target and MoveToPosFromServer are the shared
 * state they steer by, set by the owner's decisions or by reports through SetActionFromServer.
 */
using System.Numerics;
using Engine;
using static AIStateTypes;

/// <summary>
/// A bot keeps near its owner and fights what he fights. Its owner's client chooses its targets and reports what it does;
/// on the other clients the same state routines run on those reports.
/// </summary>
public abstract partial class BotController : NetObjectController
{
    public const int AI_TYPE_INVALID = -1, AI_TYPE_BOT_PATROL = 7;

    private const float IdleDelaySeconds = 0.1f, DissolveSeconds = 2, RadiiToArrive = 3;
    /// <summary>
    /// The fifth frame in a row without movement counts as being stuck.
    /// </summary>
    private const int MostFramesInPlace = 4;

    private Vector3 m_prevLocation;
    private int m_countRunInPlace;

    /// <summary>The server tells it where to walk.</summary>
    public bool IsPatrolType => Record.AiType == AI_TYPE_BOT_PATROL;

    protected static CharacterObject? Player => CharacterManager.instance.Player;

    protected bool IsOwned => m_Owner.IsPlayerOwnerObject();
    protected bool IsMoveLocked => m_Owner.LivingData.MoveLock.IsLock;

    /// <summary>
    /// The cast requires the bot's living data to be BotObjectData; other data throws.
    /// </summary>
    protected BotData Record => ((BotObjectData)m_Owner.LivingData).Record;
    private AnimationController Animation => m_Owner.Controllers.AnimationController;
    /// <summary>
    /// A dead target counts as none, though its id may still be set.
    /// </summary>
    protected LivingObject? LivingTarget => GetMoveToTargetActor() is var target && LivingObject.IsNullOrDie(target) ? null : target;

    public override void InitData()
    {
        base.InitData();
        // Needs the collider radius, so it follows the base call. A radius of 0.4 gives a
        // tolerance of 1.2.
        Tolerence = RadiiToArrive * m_originalColliderRadius;
    }

    public override void Deploy(Vector3 position)
    {
        // The helper may change the position by reference, so it has to run before the base places
        // the bot.
        DeployHelper.Deploy(ref position, this);
        base.Deploy(position);
    }

    public override void SetActionFromServer(AIStateTypes state, LivingObject? livingObject, Vector3 forward, Vector3 position, AIStateTypes afterActionState)
    {
        // Set before the state, because a reported Dash reads it to know what follows.
        m_aiStateAfterDash = afterActionState;

        // A report of its way names no target, and without one its combo would end with the first blow.
        MoveToTargetActorID = livingObject.Exists() ? livingObject.ActorID : 0;
        // The target is in place before the state starts, so the new state begins with it.
        // SetTargetActor is bypassed, and with it the packet that it sends.
        API.SetTarget(livingObject);
        API.SetAiState(state);
    }

    public void OnNotifyActorDead(LivingObject actor)
    {
        // The death of someone other than its target leaves the running combo alone.
        if (API.GetTarget() == actor)
            Animation.ClearAttackAnimFlag();
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        API.IdleDelayTime = IdleDelaySeconds;
        API_SetDieStateAndActive(false, 0);
        API_SetUseDissolveEffect(true, DissolveSeconds);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        // Navigation belongs to Chase; a path left over from it would go on pulling the bot in
        // other states.
        if (m_aiState is not (None or Chase) && APINav.IsNavigationRunning())
            APINav.StopNavigation();
        // State routines wait until there is an animator and the body is active.
        if (Animation.Animator.Exists() && m_Owner.BaseObject!.Active)
            UpdateState();
    }

    protected override void UpdateIdle()
    {
        APINav.StopNavigation();

        // One that is only held in place still fights what it can reach.
        if (IsMoveLocked ? !m_Owner.LivingData.MoveLock.LockFlagEquals(MoveLockType.Hold) : TryFollowOwnerCharacterIfHaveTo(inFight: false))
            return;

        var target = LivingTarget;
        if (target.Exists())
        {
            m_Owner.TargetObject = target;
            // If room must be made, the attack is not tried and the bot goes to Chase. When
            // locked, TryAttack still runs, but a failure leaves it standing instead of chasing.
            if (!IsMoveLocked && MustMakeRoom(target) || !TryAttack(target) && !IsMoveLocked)
                API.SetAiState(Chase);
        }
        else if (!IsMoveLocked && HasWayToGo)
        {
            API.SetAiState(Move);
        }
    }

    protected override void UpdateMove()
    {
        if (!IsFreeToWalk(inFight: false))
            return;

        // An inactive target does not lead to Chase, which would send the bot straight back to
        // Move.
        if (GetMoveToTargetActor() is var target && target.Exists() && target.Owner.Active)
        {
            m_Owner.TargetObject = target;
            // Having no goal and making no headway end the walk alike, so a blocked bot does not
            // push on for ever.
            API.SetAiState(Chase);
        }
        else if (!HasWayToGo || !KeepWalkingTo(MoveToPosFromServer!.Value))
        {
            Arrive();
        }
    }

    protected override void UpdateChase()
    {
        if (!IsFreeToWalk(inFight: true))
            return;

        var target = LivingTarget;
        if (!target.Exists())
        {
            // A target that died or vanished on the way ends the chase, and Idle decides what
            // comes next.
            ClearMoving();
            API.SetAiState(Idle);
            return;
        }
        if (!target.Owner.Active)
        {
            API.SetAiState(Move);
            return;
        }

        m_Owner.TargetObject = target;
        // The attack waits while there is room to take, so the bot steps aside first and strikes
        // afterwards.
        if (FindRoomToTake() is null && TryAttack(target))
            return;

        // Reached with no room to take when the attack failed, in which case the target's own
        // position is the goal.
        var goal = FindRoomToTake() ?? target.Owner.Position;
        WalkTo(goal);
        UpdateMoveToServer(goal);
    }

    /// <summary>
    /// m_aiStateAfterDash was set by TryAttack or by a report before the dash began.
    /// </summary>
    protected override void UpdateDash() => API.CheckIdleStateAndSetNextState(m_aiStateAfterDash);

    protected override void UpdateAttack()
    {
        // The distance check comes first, so a bot that has to return does not start another blow.
        if (!TryFollowOwnerCharacterIfHaveTo(inFight: true))
            UpdateCombo(API.FirstAttackLevel);
    }

    protected override void UpdateSkill()
    {
        if (!TryFollowOwnerCharacterIfHaveTo(inFight: true))
            base.UpdateSkill();
    }

    /// <summary>False when it makes no headway.</summary>
    protected bool KeepWalkingTo(Vector3 goal)
    {
        // Walks and reports before measuring, so the result compares this frame's position with
        // that of the last call.
        WalkTo(goal);
        UpdateMoveToServer(goal);
        return !CheckRunInPlace();
    }

    protected void Arrive()
    {
        (MoveToPosFromServer, m_countRunInPlace) = (null, 0);
        // Goal and frame count are cleared before Idle, which would otherwise find the old goal
        // and walk again.
        API.SetAiState(Idle);
    }

    private bool IsFreeToWalk(bool inFight)
    {
        // Has a side effect besides its answer: a locked bot is put to Idle, and one too far away
        // is sent back by the follow check. The caller must return on false, as the state may have
        // changed.
        if (IsMoveLocked)
            API.SetAiState(Idle);
        return !IsMoveLocked && !TryFollowOwnerCharacterIfHaveTo(inFight);
    }

    private bool CheckRunInPlace()
    {
        // Any real movement sets the count back to 0, so short stops do not add up. Five still
        // calls in a row bring it to 5, above the limit of 4.
        var isInPlace = Vector3.Distance(Owner.Position, m_prevLocation) < 1e-5f;
        (m_prevLocation, m_countRunInPlace) = (Owner.Position, isInPlace ? m_countRunInPlace + 1 : 0);
        return m_countRunInPlace > MostFramesInPlace;
    }
}

/// <summary>A bot with a character's body, which sprints and raises dust like one.</summary>
[NamedController]
public class HumanoidBotController : BotController
{
    protected override void WhenStarted()
    {
        base.WhenStarted();
        // Added after the base start, so that APIMoving hears of this bot's state changes.
        AIStateChanged.Add(APIMoving.OnStateChanged);
    }
}
