using System.Numerics;
using Engine;
using Keys = ClientConfigData.Keys;

/// <summary>Carries out an actor's movement: steps in a direction, placements, timed moves, airborne arcs and the sprint.</summary>
public sealed partial class MovingController : Component
{
    private const float DETECTION_RANGE = 5;
    private const float StandingDrag = 20;

    /// <summary>From this speed on the move animation plays at its normal rate.</summary>
    private const float NormalMoveSpeed = 6.5f;

    private static readonly Vector3 RAYCAST_DIRECTION = -Vector3.UnitY;
    private static readonly Vector3 RAYCAST_OFFSET = -Vector3.UnitY;

    private ControllerCollection m_Parent = null!;
    private Body? m_Rigidbody;
    private CapsuleCollider? m_CapsuleCollider;
    private int m_OriginalLayer = -1;
    private float m_ActorSpeed;
    private bool isMoving;

    /// <summary>Metres a second; 0 outside the move state, and for actors that cannot sprint.</summary>
    public float ActorSpeed => isMoving ? m_ActorSpeed : 0;

    public NavigationAgent? NavMeshAgent => APINav?.NavMeshAgent;

    private LivingObject Actor => m_Parent.Owner;
    private BController Controller => m_Parent.BController!;
    private NavigationController? APINav => m_Parent.NavigationController;
    private AnimationController? Animation => m_Parent.AnimationController;
    private bool IsOnMesh => NavMeshAgent is var agent && agent.Exists() && agent.IsOnMesh;
    private float MovingSpeed => Actor.LivingData.StatusCurrent.GetValue(StatusData.StatusTypes.MovingSpeed);

    /// <summary>Finds the ground from one unit above a position to four below it; without any, the result is the position.</summary>
    public static bool GetGroundPosition(out Vector3 result, Vector3 position)
    {
        var isHit = Physics.CastRay(position - RAYCAST_OFFSET, RAYCAST_DIRECTION, DETECTION_RANGE, SceneManager.instance.LayerMasks.MapCollision, out CastHit ground);
        result = isHit ? ground.Point : position;
        return isHit;
    }

    /// <summary>Binds it to an actor; a pooled actor is bound again.</summary>
    public void Init(ControllerCollection parent)
    {
        Unbind();
        m_Parent = parent;
        (m_Rigidbody, m_CapsuleCollider) = (Owner.Get<Body>(), Owner.Get<CapsuleCollider>());
        if (m_OriginalLayer == -1)
            m_OriginalLayer = Owner.Layer;
        SetNavigationEnable(true);

        Actor.LivingData.OnStatusCurrentUpdate.Add(UpdateSpeed);
        Animation?.OnStateChanged.Add(OnAnimStateChanged);
        MeasureCollider();
        InitMovement();
        InitMinDistances();
        if (Actor.LivingObjectType == LivingObjectTypes.Character || Actor.LivingObjectType == LivingObjectTypes.Bot && Controller.IsHumanoid)
            InitSprint();

        (m_IsOnAir, m_DefaultAirborneData) = (false, AirborneDataTable.instance.GetItemFromPool(DEFAULT_AIRBORNE_DATA_INDEX));
        UpdateSpeed();
    }

    public CapsuleCollider? GetCapsuleCollider() => m_CapsuleCollider;

    /// <summary>Who drives a vehicle cannot: a way that he was sent on then would be lost.</summary>
    public bool CanMove() => !m_Parent.LivingObjectUtilityController.IsDead() && Controller.AIState != AIStateTypes.ControllableObjectBoarding
        && Actor.LivingData.MoveLock.IsUnlock && Actor.LivingData.ClientControlLock.IsUnlock;

    /// <summary>Passes the move speed stat on to the agent and to the move animation.</summary>
    public void UpdateSpeed()
    {
        if (APINav is null || Animation is null || !m_Parent.BController.Exists())
            return;

        var (state, speed) = (Controller.AIState, MovingSpeed);
        var isWalking = state is AIStateTypes.Move or AIStateTypes.Chase;
        if (isWalking || state.IsAIStateAttackAndSkill())
            APINav.SetSpeed(speed);
        if (isWalking)
            Animation.SetBaseSpeed(MathF.Min(1, 1 + 0.5f * (MathF.Max(speed, 0.5f) / NormalMoveSpeed - 1)));
    }

    public void Move(Vector3 dir) => Move(dir, MovingSpeed);

    public void MoveWithSpeedRatio(Vector3 dir, float speedRatio) => Move(dir, MovingSpeed * speedRatio);

    /// <summary>One frame's step along a unit vector. Whatever stands in the way at head height stops it.</summary>
    public void Move(Vector3 dir, float speed)
    {
        m_ActorSpeed = speed;
        Animation?.SetMoveAnimationBlendRatioWithCurrentSpeed(speed);

        var way = speed * Clock.Delta;
        if (m_CapsuleCollider.Exists() && DistanceToObstacle(dir, way, m_CapsuleCollider) is > 0 and var distance)
            way = MathF.Min(way, MathF.Max(0, distance - m_CapsuleCollider.Radius));
        Translate(dir * way);
    }

    public void SetPosition(Vector3 position)
    {
        // A character touches nothing until the host has let the player in: before that nobody is where he belongs.
        if (m_CapsuleCollider.Exists() && (Actor.LivingObjectType != LivingObjectTypes.Character || GameAppPrePlay.IsPrePlay || ClientLoading.isHostLoadComplete))
            m_CapsuleCollider.Enabled = true;

        SetNavigationEnable(false);
        Owner.Position = position;
        SetNavigationEnable(true);
    }

    public void SetAngle(Vector3 angle) => Owner.WorldAngles = angle;

    public void LookAtDir(Vector3 dir) => Owner.LookAlong(dir);

    public void LookAtTargetSmooth(Quaternion a, Quaternion b, float t) => Owner.Rotation = Quaternion.Slerp(a, b, Math.Clamp(t, 0, 1));

    public void SetNavigationEnable(bool enable) => APINav?.SetEnable(enable);

    public void SetPassCollider(bool enable) => APINav?.SetPassCollider(enable);

    public void InitMovement()
    {
        if (m_Rigidbody.Exists())
            (m_Rigidbody.Velocity, m_Rigidbody.Drag) = (Vector3.Zero, StandingDrag);
    }

    /// <summary>Freezes the actor and takes it out of collisions and navigation, until <see cref="StartMoving"/>.</summary>
    public void StopMoving()
    {
        if (m_Rigidbody.Exists())
            (m_Rigidbody.Frozen, m_Rigidbody.Falls) = (Axes.All, false);
        if (m_CapsuleCollider.Exists())
        {
            Owner.Layer = SceneManager.instance.LayerMasks.IgnoreAllLayerIndex;
            if (!GameAppPrePlay.IsPrePlay && Actor is CharacterObject character && character.IsPlayer())
            {
                AreaManager.instance.AreaEntrance.ClearCharacterAreaData(character);
                ZoneManager.instance.ClearPlayerZone();
            }
        }
        SetNavigationEnable(false);
    }

    public void StartMoving()
    {
        if (m_Rigidbody.Exists())
            (m_Rigidbody.Frozen, m_Rigidbody.Falls) = (Axes.None, !NavMeshAgent.Exists());
        if (m_CapsuleCollider.Exists())
        {
            Owner.Layer = m_OriginalLayer;
            if (Actor.IsPlayer() && ClientLoading.isHostLoadComplete)
                RefreshCollider();
        }
        SetNavigationEnable(true);
    }

    public void ClearMoving() => (m_MovingSlowly, m_AllowSprint) = (false, true);

    /// <summary>Makes the triggers that the actor stands in report it again.</summary>
    public void RefreshCollider()
    {
        if (!m_CapsuleCollider.Exists())
            return;

        if (Actor is CharacterObject character)
            character.ForgetFieldMaterials();
        m_CapsuleCollider.Enabled = true;
        m_CapsuleCollider.MeetAgain();
    }

    /// <param name="startState">The state that was entered.</param>
    /// <param name="endState">The state that was left.</param>
    public bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        if (startState == endState || !m_EnableSprint)
            return false;

        if (startState == AIStateTypes.Move)
            OnEnterMoveState();
        if (endState is AIStateTypes.Move or AIStateTypes.Dash)
            OnExitMoveState();
        return false;
    }

    protected override void EachFrame()
    {
        m_SimpleCoroutine.Update();
        if (isMoving && m_Rigidbody.Exists() && m_CapsuleCollider.Exists() && !SceneManager.instance.IsArenaScene())
            UpdateSprintMoving();
    }

    protected override void WhenDestroyed() => Unbind();

    private void Unbind()
    {
        if (m_Parent is null)
            return;

        Actor.LivingData?.OnStatusCurrentUpdate.Remove(UpdateSpeed);
        Animation?.OnStateChanged.Remove(OnAnimStateChanged);
        Actor.OnFieldMaterialChanged.Remove(UpdateGroundEffect);
    }

    /// <summary>The capsule stays off until the actor is placed.</summary>
    private void MeasureCollider()
    {
        if (!m_CapsuleCollider.Exists())
            return;

        m_CapsuleCollider.Enabled = false;
        if (!m_Parent.BController.Exists())
            return;

        var (height, radius) = (m_CapsuleCollider.Height, m_CapsuleCollider.Radius);
        (Controller.m_origianlColliderHeight, Controller.m_originalColliderRadius) = m_CapsuleCollider.Axis == CapsuleAxis.Y ? (height, radius) : (radius * 2, height / 2);
        Controller.m_originalColliderCenterY = m_CapsuleCollider.Center.Y;
    }

    private void InitMinDistances()
    {
        m_PvpMinDistance = Metres(Keys.PVP_MIN_DISTANCE);
        m_EliteMobMinDistance = Metres(Keys.EliteMob_MIN_DISTANCE);
        m_FieldBossMinDistance = Metres(Keys.FieldBoss_MIN_DISTANCE);
        m_NormalMobMinDistance = Metres(Keys.NormalMob_MIN_DISTANCE);
        m_MaxMinDistance = MathF.Max(MathF.Max(m_PvpMinDistance, m_EliteMobMinDistance), MathF.Max(m_FieldBossMinDistance, m_NormalMobMinDistance));

        static float Metres(string key) => ClientConfigDataTable.instance.FindIntValue(key, 0) / 100f;
    }

    /// <summary>
    /// 0 when nothing solid is in the way. Other actors are met when the bodies touch; the player's companions let everybody through.
    /// On the navigation mesh its edge stands for the walls: it may lead a little way into one, which would then let nobody out.
    /// </summary>
    private float DistanceToObstacle(Vector3 dir, float way, CapsuleCollider body)
    {
        var masks = SceneManager.instance.LayerMasks;
        var solid = IsOnMesh ? masks.LivingObject : masks.AllCollision;
        foreach (var hit in PhysicsUtility.RaycastAll(Owner.Position.AddOffset(0, body.Height, 0), dir, way + body.Radius, solid))
        {
            if (hit.Collider.IsTrigger || hit.Collider.Owner.Get<BotObject>() is var bot && bot.Exists() && bot.IsPlayerCompanion)
                continue;
            if (hit.Distance <= way || (masks.LivingObject & 1 << hit.Collider.Owner.Layer) != 0)
                return hit.Distance;
        }
        return 0;
    }

    /// <summary>An actor on the navigation mesh slides along its edges and so never leaves it.</summary>
    private void Translate(Vector3 step)
    {
        if (IsOnMesh)
            NavMeshAgent!.Move(step);
        else
            Owner.Position += step;
    }
}
