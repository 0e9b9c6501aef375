/*
 * Moves actors as the server reports it: walks, warps, flights and the pushes of skills. The
 * handlers find the actor or its controller by id and drop messages whose positions contain NaN or
 * infinity, before such values reach a transform or the navigation. Actors driven from the network
 * take the server's positions directly, while the player follows a walk only when his own control
 * is locked. Path requests are checked in the same way and passed to AiManager. Destination and
 * Push do the shared work of finding a reachable goal and playing a knock-back.
 */
using System.Numerics;
using Engine;

// Walks, warps, flights and knock-backs that the server reports.
public static partial class PacketFlow_Actor
{
    private const float MeshReach = 10, SlideSeconds = 0.2f;

    /// <summary>In place of a height: the victim is in the air already.</summary>
    private const float OnAir = -1;

    /// <summary>The message is pooled.</summary>
    public static void SC_ActorMove(SC_ActorMove notice)
    {
        if (!TryGetController(notice.actorId, out BController? controller) || !AreFinite(notice.pos, notice.posTarget))
            return;

        // A network actor takes start, goal and target. The player's own movement is decided in
        // this client, so he follows only while his control is locked, for example to the walkable
        // point that Destination finds.
        if (controller is NetObjectController driven)
            driven.SetMoveToFromServer(notice.pos.ToVector3(), Destination(notice, controller), notice.targetActorId);
        else if (controller is PlayerController && controller.m_Owner.LivingData.ClientControlLock.IsLock)
            FieldManager.instance.StartTracePosition(Destination(notice, controller), 0, TracingType.Position);
    }

    public static void SC_ActorWarp(SC_ActorWarp notice)
    {
        if (!TryGetActor(notice.actorId, out LivingObject? actor) || !AreFinite(notice.warpedPos))
            return;

        // A driver leaves his vehicle before he is moved, so that the warp applies to him alone.
        if (actor is CharacterObject driver)
            ControllableObjectManager.instance.LetOut(driver);
        var (position, controller, map) = (notice.warpedPos.ToVector3(), actor.Controllers.BController, MapObjectManager.instance);
        controller.SetPositionFromServer(notice.warpedPos, notice.warpedPos, true);
        controller.Deploy(position);
        actor.Controllers.NavigationController?.ClearNavigationSearchInfo();
        // Gives the direction of a nearby field boss warp point. For characters, the start
        // position found at the end can replace it.
        if (map.GetNearestFieldBossWarpPosData(position) is { } warpPoint)
            actor.Owner.WorldAngles = warpPoint.Angle;

        if (controller is NetObjectController driven)
        {
            // The same point as start and goal, with no target, replaces a walk that was under way
            // and would lead the actor off again.
            driven.SetMoveToFromServer(position, position, 0);
            actor.Controllers.ReturnController?.EndReturnState(canceled: true);
            MovieSceneManager.instance.ShowUp_ConflictFieldBoss(actor);
        }
        // The zone of a field boss is refreshed after the boss stands at its new place.
        if (actor is MonsterObject { MobType: E_MOB_TYPE.FIELD_BOSS } boss && boss.m_zone.Exists())
            boss.m_zone.RefreshCollider();

        // Arena scenes use party spawn positions in place of the usual start positions; the
        // nearest one supplies the angle for the final warp.
        var startType = SceneManager.instance.IsArenaScene() ? MapObjectData.DataType.PartySpawnPos : MapObjectData.DataType.StartPos;
        if (actor is CharacterObject && map.GetNearestPosData(position, startType) is { } start)
            controller.API_Warp(position, start.Angle);
    }

    public static void SC_ActorFlyingMove(SC_ActorFlyingMove notice)
    {
        if (!CharacterManager.instance.Player.Exists() || !TryGetController(notice.actorId, out NetObjectController? controller) ||
            !AreFinite(notice.pos, notice.posTarget))
        {
            return;
        }

        var moving = controller.APIMoving;
        // Only the first notice of a flight starts it; later ones find IsFlying set and just
        // update the two positions.
        if (!moving.IsFlying && controller.AIState != AIStateTypes.WingFly)
            StartFakeFlight(controller, notice.flightObjectIndex);
        // Still false if no route was found or the actor flies on its own, and then the reported
        // positions are ignored.
        if (!moving.IsFakeFlying)
            return;

        moving.FakeFlyingCurrentPosition = notice.pos.ToVector3();
        moving.FakeFlyingTargetPosition = notice.posTarget.ToVector3();
    }

    public static void SC_ActorRandomMovePathReq(SC_ActorRandomMovePathReq request)
    {
        if (AreFinite(request.posOrigin))
            AiManager.instance.OnSC_ActorRandomMovePathReq(request);
    }

    public static void SC_ActorMovePathReq(SC_ActorMovePathReq request)
    {
        if (AreFinite(request.posOrigin, request.posTarget))
            AiManager.instance.OnSC_ActorMovePathReq(request);
    }

    public static void SC_ActorClientStateBySkill(SC_ActorClientStateBySkill notice)
    {
        // Everything is checked before the first change, so a bad message leaves the victim
        // untouched. The height is tested too, as it selects the kind of push.
        if (notice.eResult != E_RESULT.SUCCESSED || !TryGetActor(notice.victimActorId, out LivingObject? victim) ||
            !IsAIState(notice.clientState) || !AreFinite(notice.currentPos, notice.targetPos) || !float.IsFinite(notice.height))
        {
            return;
        }

        // The attacker's client had not heard yet that he has taken off.
        if (victim.CompareAIState(AIStateTypes.WingFly))
            return;

        // A state of 0 leaves the victim's AI state as it is.
        if (notice.clientState != 0)
            victim.SetAiState((AIStateTypes)notice.clientState);
        var controller = victim.Controllers.BController;
        // Sets the starting point that the attacker's client reported, so the push runs from there
        // to the target.
        controller.API_SetPosition(notice.currentPos.ToVector3());
        controller.SetPositionFromServer(notice.targetPos, notice.targetPos, false);
        Push(victim, notice.targetPos.ToVector3(), notice.delay, notice.height);
    }

    /// <summary>Moves an actor as a blow has done in another client: through the air, or with the height 0 along the ground.</summary>
    internal static void Push(LivingObject actor, Vector3 target, float delay, float height)
    {
        var (moving, walls) = (actor.Controllers.MovingController, SceneManager.instance.LayerMasks.MapCollision);
        if (!moving.Exists())
            return;

        // A height of 2 throws the actor up, -1 moves one who is in the air already, and 0 slides
        // him along the ground within 0.2 seconds. Any other negative height slides as well.
        if (height > 0)
            moving.AirborneToUsingTween(target, delay, walls, MovingController.DEFAULT_AIRBORNE_DATA_INDEX, false, height);
        else if (height == OnAir)
            moving.AirborneToUsingTween_OnAir(target, delay, walls, false);
        else
            moving.MoveToUsingTweener(target, SlideSeconds, delay, walls, Ease.OutQuad, false);
    }

    /// <summary>
    /// Tries for a walkable point within 10 units of the goal, then of the reported position, and
    /// otherwise answers with where the actor stands, so that he stays put.
    /// </summary>
    private static Vector3 Destination(SC_ActorMove notice, BController controller) =>
        UtilCode.Object3D.SamplePosition(notice.posTarget.ToVector3(), out var onMesh, MeshReach) ||
        UtilCode.Object3D.SamplePosition(notice.pos.ToVector3(), out onMesh, MeshReach)
            ? onMesh
            : controller.Owner.Position;

    private static void StartFakeFlight(NetObjectController controller, int flightObjectIndex)
    {
        // Without a route it returns before touching a flag, and the caller recognises this by
        // IsFakeFlying.
        if (!AirRouteManager.instance.TryChooseRoute(flightObjectIndex, out _, out var route))
            return;

        var moving = controller.APIMoving;
        // Both flags belong together: IsFlying keeps the next notice from starting the flight
        // again, and IsFakeFlying lets it update the positions.
        moving.IsFlying = true;
        moving.IsFakeFlying = true;
        moving.LastAgentState = true;
        // The flight's goal is the last landing point, so the route needs at least one.
        moving.FlyingTargetPosition = route.SegmentsLanding[^1];
        controller.API.SetAiState(AIStateTypes.WingFly);
        controller.m_Owner.Controllers.AnimationController.SetAnimState(AnimState.WingFlyLoop);
    }
}
