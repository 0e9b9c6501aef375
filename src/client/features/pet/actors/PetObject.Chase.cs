using System.Numerics;
using Engine;

// How a pet keeps up with its owner: along the points where he has been, walking beside him, running behind him, and faster when he dashes.
public sealed partial class PetObject
{
    private const int MAX_CHASE_SIZE = 8, MIN_WAYPOINT_WALK = 2;
    private const float DELTA_RANGE = 1, WARP_RANGE = 5, DASH_CHASE_RANGE = 3, WalkRange = 0.75f, GroundReach = 5;
    private const float SPEED_CHASE = 5, SPEED_WALK = 1, DASH_CHASE_VALUE = 2, MARGIN = 1.25f;
    private const float EVADE_DELAY = 1, EvadeSpeed = 0.65f, PaceOfSpeed = 8, Patience = 0.3f;

    private readonly Queue<Vector3> m_ChaseQueue = new(MAX_CHASE_SIZE + 1);
    private Vector3 m_TargetPos, m_LastPos, m_OwnerPostion;
    private AIStateTypes m_Aistate = AIStateTypes.Idle;
    private float m_OwnerSpeed, m_Chasepeed, m_EvadeDelay;
    private bool m_Walk;

    /// <summary>The owner's speed without the jumps that positions from the server make.</summary>
    private float m_steadySpeed;

    /// <summary>Seconds since the owner has moved.</summary>
    private float m_standing;

    /// <summary>Seconds since something has stood in its way.</summary>
    private float m_heldUp;

    /// <summary>Other players stand still for a frame now and then.</summary>
    private bool HasOwnerStopped => m_standing > 0.25f;

    /// <summary>Off for a pet that stays where it was put.</summary>
    public bool ChaseEnabled { get; set; } = true;

    /// <summary>Jumps to the owner's side; not while he evades, which would look like a jump through the enemy.</summary>
    public void Warp()
    {
        if (m_EvadeDelay > 0 || !m_Owner.Exists())
            return;

        m_TargetPos = m_LastPos = MakeWaitPostion(m_Owner);
        (Owner.Position, Owner.Rotation) = (m_TargetPos, m_Owner.Owner.Rotation);
        InitAI();
    }

    public void InitAI() => Enter(AIStateTypes.Idle);

    /// <summary>Shows for one frame where it will run, for whoever looks for a fault.</summary>
    public void DebugDrawPath()
    {
        foreach (var point in m_ChaseQueue)
            Debug.DrawLine(point, point + Vector3.UnitY, new(1, 0, 0));
    }

    private void StartChase(CharacterObject owner)
    {
        m_OwnerPostion = owner.Owner.Position;
        m_OwnerSpeed = m_Chasepeed = m_steadySpeed = owner.LivingData.MovingSpeed;
        (m_Walk, m_EvadeDelay) = (false, 0);
        Warp();
    }

    private void Follow(CharacterObject owner, float seconds)
    {
        if (ChaseEnabled && OwnerPoint(owner) is var point && Vector3.Distance(point, m_LastPos) > DELTA_RANGE)
        {
            m_ChaseQueue.Enqueue(m_LastPos = point);
            if (m_ChaseQueue.Count > MAX_CHASE_SIZE)
                m_ChaseQueue.Dequeue();
        }
        Act(owner, seconds);

        var place = owner.Owner.Position;
        if (seconds > 0)
            m_Chasepeed = Vector3.Distance(m_OwnerPostion, place) / seconds;
        m_OwnerPostion = place;
        m_steadySpeed += (m_Chasepeed - m_steadySpeed) * Math.Min(1, seconds * PaceOfSpeed);
        m_standing = m_Chasepeed < SPEED_WALK ? m_standing + seconds : 0;
        var evades = owner.Controllers?.BController is var controller && controller.Exists() && controller.AIState == AIStateTypes.Evade;
        m_EvadeDelay = evades ? EVADE_DELAY : Math.Max(0, m_EvadeDelay - seconds);
    }

    private void Act(CharacterObject owner, float seconds)
    {
        var isOwnerFast = m_steadySpeed > m_OwnerSpeed * MARGIN;
        switch (m_Aistate)
        {
            case AIStateTypes.Idle when m_ChaseQueue.Count > 0:
                Enter(AIStateTypes.Move);
                break;
            case AIStateTypes.Idle:
                IdleWithEmotion(seconds);
                break;
            case AIStateTypes.Move when isOwnerFast && m_EvadeDelay == 0:
                Enter(AIStateTypes.Dash);
                break;
            case AIStateTypes.Move when Chase(owner, seconds):
                break;
            case AIStateTypes.Move when !HasOwnerStopped:
                // It has caught up, and goes along until there is a new point: else it would stop at each of them, or turn back to the last one.
                Run(owner, owner.Owner.Forward, m_Chasepeed, seconds);
                m_TargetPos = Owner.Position;
                break;
            case AIStateTypes.Move:
                InitAI();
                break;
            case AIStateTypes.Dash when !isOwnerFast:
                m_ChaseQueue.Clear();
                m_TargetPos = MakeWaitPostion(owner);
                Enter(AIStateTypes.Move);
                break;
            case AIStateTypes.Dash:
                Dash(owner, seconds);
                break;
        }
    }

    private void Enter(AIStateTypes state)
    {
        m_Aistate = state;
        if (state == AIStateTypes.Dash)
        {
            PlaySfx(PETSTATE.Sprint);
            return;
        }

        m_Walk = false;
        if (state == AIStateTypes.Idle)
        {
            m_EmotionDelay = 0;
            m_ChaseQueue.Clear();
        }
        ChangeAnimState(state == AIStateTypes.Idle ? AnimState.Idle : AnimState.Move);
    }

    /// <summary>False when there is nothing left to run after.</summary>
    private bool Chase(CharacterObject owner, float seconds)
    {
        var distance = Vector3.Distance(Owner.Position, m_TargetPos);
        if (distance < DELTA_RANGE)
        {
            if (!m_ChaseQueue.TryDequeue(out var next))
                return false;
            m_TargetPos = next;
        }
        else if (distance > WARP_RANGE)
        {
            Warp();
        }

        if (HasOwnerStopped && m_ChaseQueue.Count > MIN_WAYPOINT_WALK)
            Warp();
        if (Vector3.Distance(Owner.Position, m_TargetPos) < DELTA_RANGE)
            return false;

        var walks = m_ChaseQueue.Count <= MIN_WAYPOINT_WALK && Vector3.Distance(owner.Owner.Position, Owner.Position) < WalkRange;
        var speed = walks ? SPEED_WALK : Math.Max(SPEED_CHASE, m_EvadeDelay > 0 ? m_Chasepeed * EvadeSpeed : m_Chasepeed);
        var place = Owner.Position;
        Run(owner, m_TargetPos - place, speed, seconds);
        m_heldUp = Vector3.Distance(place, Owner.Position) < speed * seconds / 4 ? m_heldUp + seconds : 0;
        if (m_heldUp > Patience)
        {
            m_heldUp = 0;
            Warp();
            return true;
        }
        if (walks != m_Walk)
            ChangeAnimState(walks ? AnimState.Walk : AnimState.Move);
        m_Walk = walks;
        return true;
    }

    private void Dash(CharacterObject owner, float seconds)
    {
        if (m_Walk)
        {
            m_Walk = false;
            ChangeAnimState(AnimState.Move);
        }

        m_ChaseQueue.Clear();
        m_TargetPos = OwnerPoint(owner);
        var way = m_TargetPos - Owner.Position;
        if (way.Length() < DELTA_RANGE)
            Run(owner, owner.Owner.Forward, m_Chasepeed, seconds);
        else
            Run(owner, way, way.Length() > DASH_CHASE_RANGE ? m_Chasepeed * DASH_CHASE_VALUE : m_Chasepeed, seconds);
    }

    private void Run(CharacterObject owner, Vector3 way, float speed, float seconds)
    {
        Owner.Position = OnGround(owner, Owner.Position + Vector3.Normalize(way) * speed * seconds);
        way.Y = 0;
        if (way != Vector3.Zero)
            Owner.Rotation = Quaternion.Slerp(Angles.Looking(way), Owner.Rotation, Math.Min(seconds, 1));
    }

    /// <summary>The player's own pet runs beside him, that of others in their steps.</summary>
    private static Vector3 OwnerPoint(CharacterObject owner) => owner.CharacterType == CharacterTypes.Player ? MakeWaitPostion(owner) : owner.Owner.Position;

    private static Vector3 MakeWaitPostion(CharacterObject owner) => OnGround(owner, owner.Owner.Position + owner.Owner.Right);

    private static Vector3 OnGround(CharacterObject owner, Vector3 place) =>
        owner.CharacterType == CharacterTypes.Player && UtilCode.Object3D.SamplePosition(place, out var ground, GroundReach) ? ground : place;
}
