using System.Numerics;
using Engine;

// A click or tap into the world: on an actor it chooses a target, on the ground or on what is there to be used it walks there.
public sealed partial class PlayerController
{
    private const float ClickReach = 300;

    /// <summary>Farther off, a click beside the ground means the sky.</summary>
    private const float EdgeReach = 30;

    /// <summary>By a click on a wall or into water nobody means to go so many times as far as in a straight line.</summary>
    private const float LongestDetour = 4;

    /// <summary>The ground that is so near behind it lies on the wall.</summary>
    private const float WallDepth = 1;

    /// <summary>A click that misses an actor by less than this still means it.</summary>
    private const float ClickSlack = 0.25f;
    private const float ArrivalDistance = 0.05f, UseDistance = 1.2f, UseSeconds = 5;

    /// <summary>
    /// So long the keys that were down at a click on the world, a quest, the recall or a way may stay down: whoever changes to the mouse lets go a little later.
    /// Unless he has pressed another one since.
    /// </summary>
    private const float ChangeoverSeconds = 0.5f;

    private float m_clickTime;
    private Vector3? m_clickedPoint;
    private Vector3 m_clickedFrom;
    private RemainTime m_changeoverTime;

    /// <summary>Seconds for which automatic play leaves him beside what he was sent or steered to, so that the player can press its button.</summary>
    private float m_useTime;

    /// <summary>The friend whom he has followed here, and helps in a fight.</summary>
    private LivingObject? m_followed;

    public bool IsWalkingToClick => m_clickedPoint is not null;

    /// <summary>By keys, or to a place that the player has clicked.</summary>
    public bool IsSteered => IsManualMoving || IsWalkingToClick;

    /// <summary>Stunned, rooted, busy with a chest or about to land: a click waits for the end of it.</summary>
    private bool IsHeldFast => m_aiState is AIStateTypes.Stun or AIStateTypes.FindItemLoop || IsLanding || m_Owner.LivingData.MoveLock.LockFlagEquals(MoveLockType.Hold) && !m_Owner.IsDie();

    private bool IsLanding => m_aiState == AIStateTypes.WingFly && Controllers.AnimationController.AnimState == AnimState.WingFlyEnd;

    private bool HasKeysDown => IsManualMoving || (m_pressedButtons & ~GameCommand.Button.Clear) != 0;

    /// <summary>Walks to a place on the map, or as near as there is a way. Any other order ends that.</summary>
    public void GoTo(Vector3 target)
    {
        if (!m_CanChangeToManualBattle || !APIMoving.CanMove() && !IsHeldFast)
            return;

        StopBeingLed();

        // What was asked for before no longer counts as another order. A skill that waits for the end of the present one still comes first.
        m_manualButtonInput = false;
        (m_clickedPoint, m_clickedFrom, m_useTime, m_followed) = (target, Owner.Position, 0, null);
        BeginChangeover();
    }

    /// <summary>What leads him from now on is newer than the keys that are down.</summary>
    public void BeginChangeover() => m_changeoverTime = HasKeysDown ? ChangeoverSeconds : 0;

    /// <summary>The keys that were down are not up yet. When they are, what they asked for is forgotten.</summary>
    private bool IsChangingOver()
    {
        if (m_changeoverTime == 0 || HasKeysDown)
            return m_changeoverTime > 0;

        (m_changeoverTime, m_manualButtonInput) = (0, false);
        return false;
    }

    private void On_SimpleTap(Gesture gesture)
    {
        if (CameraController.instance is var camera && !camera.Exists() || !GameAppPrePlay.IsPrePlay && GameApp.instance.OpeningQueue.HasJustRead || BoxOpenDirector.IsOnStage)
            return;

        var isAgain = Clock.UnscaledTime - m_clickTime < AgainSeconds;
        m_clickTime = Clock.UnscaledTime;
        var actor = camera.PressedActor;
        if (actor.Exists() && !(actor is ControllableObject vehicle && !vehicle.Player.Exists()))
        {
            // Who hammers on an enemy wants to strike him, not to drop him again. A click that falls beside one who moves only leads there until the next.
            if (isAgain && actor == m_manualTarget)
            {
                if (IsAutoTypeManualTarget)
                    m_clickedPoint = null;
            }
            else if (!actor.IsDie())
            {
                ManualTargeting(actor);
            }
            return;
        }
        if (!InputManager.instance.Enabled)
            return;

        // Beside a hall or a bridge there is none: he goes up to the edge.
        var (origin, direction) = camera.PressedRay;
        var isOnGround = Physics.CastRay(origin, direction, ClickReach, Scene.LayerMasks.Map, out CastHit ground);
        var distance = isOnGround ? ground.Distance : (Owner.Position.Y - origin.Y) / direction.Y;
        var thing = actor.Exists() ? actor.Owner : PickThing(origin, direction, isOnGround ? distance : ClickReach);
        if (thing.Exists())
            GoUpTo(thing);
        else if (isOnGround || distance is > 0 and < EdgeReach)
            GoTo(FindGoal(origin, direction, distance));
    }

    /// <summary>Where a click meets the ground. From a wall, water or a slope, or far from where anybody can walk, the last place on the straight way there to which he may mean to go.</summary>
    private Vector3 FindGoal(Vector3 origin, Vector3 direction, float distance)
    {
        var point = origin + distance * direction;
        var way = point - Owner.Position;
        var isOnWall = Physics.CastRay(origin, direction, distance - WallDepth, Scene.LayerMasks.MapObject, out CastHit _)
            && Physics.CastRay(Owner.Position + Vector3.UnitY, way.Normalized(), way.Length(), Scene.LayerMasks.MapObject, out CastHit _);
        if (!isOnWall && UtilCode.Object3D.SamplePosition(point, out _, WallDepth))
            return point;

        while (!IsWorthTheWay(point) && Vector3.Distance(point, Owner.Position) > 1)
            point -= way.Normalized();
        return point;
    }

    private bool IsWorthTheWay(Vector3 point) => UtilCode.Object3D.SamplePosition(point, out var ground, NavigationController.GoalSampleRadius)
        && UtilCode.Object3D.CalculatePathDistance(APINav.NavMeshAgent, ground, useWayPointSystem: false) is >= 0 and var length
        && length <= LongestDetour * Vector3.Distance(ground, Owner.Position);

    /// <summary>Whoever clicks on a gate, or beyond it, wants to go through. Others are only led around something that way.</summary>
    private bool IsOnClickedWay(Vector3 gate) => Vector3.Distance(gate, NearestOnWay(m_clickedFrom, m_clickedPoint!.Value, gate)) < GateRadius;

    /// <summary>The first NPC, portal or thing to use along a ray.</summary>
    private SceneObject? PickThing(Vector3 origin, Vector3 direction, float reach)
    {
        foreach (var hit in PhysicsUtility.SphereCastAll(origin, ClickSlack, direction, reach, Scene.LayerMasks.NPC))
        {
            // The reach within which an NPC talks is on his layer, too.
            if (!hit.Collider.IsTrigger && !IsSeenThrough(hit, origin))
                return hit.Collider.Owner;
        }
        return null;
    }

    /// <summary>What the camera stands in, and the light of a portal before the player's character: the click means the ground behind it.</summary>
    private bool IsSeenThrough(in CastHit hit, Vector3 eye) => hit.Distance == 0
        || hit.Collider.Owner.GetAbove<EventObject>().Exists() && Vector3.Distance(eye, hit.Collider.Owner.Position) < Vector3.Distance(eye, Owner.Position);

    /// <summary>Stops on this side of it, near enough to use it or to be in it. The attack's key is for that then, no longer for the enemy whom he chose before.</summary>
    private void GoUpTo(SceneObject thing)
    {
        if (IsManualTargetEnemy())
            ManualTargeting(null);
        var way = Owner.Position - thing.Position;
        GoTo(thing.Position + way.Normalized() * MathF.Min(way.Length(), UseDistance));
        m_useTime = UseSeconds;
    }

    /// <summary>Automatic play leaves him the time to press a button here.</summary>
    public void StayToUse(LivingObject? friend = null) => (m_clickedPoint, m_useTime, m_followed) = (Owner.Position, UseSeconds, friend);

    /// <summary>He goes for the enemy with whom the friend fights.</summary>
    private bool HelpsFriend()
    {
        if (!m_followed.Exists())
            return false;

        m_AutoTargetOutOfSkillRange = m_followed.Controllers.AggroController.FindOpponent(UseSeconds, enemy => enemy is not CharacterObject || MayAttack(enemy));
        return m_AutoTargetOutOfSkillRange.Exists();
    }

    /// <summary>
    /// The first living actor along a ray. The one who picks stands in front of much: he is picked only when hit squarely with nobody else near.
    /// </summary>
    internal static LivingObject? PickActor(LivingObject picker, Vector3 origin, Vector3 direction)
    {
        foreach (var hit in PhysicsUtility.SphereCastAll(origin, ClickSlack, direction, ClickReach, Scene.LayerMasks.LivingObject))
        {
            if (!hit.Collider.IsTrigger && hit.Collider.Owner.Get<LivingObject>() is var actor && actor.Exists() && actor != picker && !actor.IsDie())
                return actor;
        }
        return Physics.CastRay(origin, direction, ClickReach, Scene.LayerMasks.LivingObject, out CastHit square) && square.Collider.Owner == picker.Owner ? picker : null;
    }

    /// <summary>False when there is no clicked point to walk to any more.</summary>
    private bool WalkToClickedPoint()
    {
        if (m_clickedPoint is not { } point || IsChangingOver())
            return false;

        if (IsManualMoving || m_manualButtonInput || !APIMoving.CanMove() && !IsHeldFast || MovieSceneManager.instance.WaitMovieScene)
        {
            StopNavigation();
            return false;
        }

        // A click during an action waits for its end, or for the moment from which it may be cut short.
        if (IsHeldFast || !IsFootState(m_aiState) && m_aiState != AIStateTypes.Returning)
        {
            Release(GameCommand.Button.Attack);
            m_moveDir = DirectionTo(point);
            return true;
        }

        NavigateTo(point, useWayPoint: false);
        if (APINav.GetNavigationRemainingDistance() <= APINav.CalcStopDistance(ArrivalDistance))
        {
            StopNavigation();
            if (!PlaysByItself || (m_useTime -= Clock.Delta) <= 0 || OpeningQueue.IsInFight || HelpsFriend() || CanTakeUpFieldQuest && Quests.IsGoalHere)
                return false;

            m_clickedPoint = point;
            return true;
        }

        // Others are told the way that he takes, which may lead around something.
        m_moveDir = Owner.Forward.Heading();
        return true;
    }
}
