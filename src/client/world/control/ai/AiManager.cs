/*
 * Answers the server's requests for an actor's walk with a path over the client's navigation mesh.
 * Both handlers get speed and kind from TryGetWalker, and the random one also picks the target
 * itself. ReplyActorMovePathResult finds the path, and CreateMovePathNodes cuts it into nodes,
 * each a place with the milliseconds it takes to get there. Acceleration, read from the config
 * table at each use, changes how far a step goes, while a full step keeps its half second.
 */
using System.Numerics;
using Engine;
using Keys = CommonConfigData.Keys;

/// <summary>Plans walks for the server, which has no navigation mesh, and cuts them into timed nodes.</summary>
public sealed class AiManager : SingletonBehaviour<AiManager>
{
    private const int StepMilliseconds = 500, RandomTries = 5, AllAreas = -1;
    private const float StepSeconds = StepMilliseconds / 1000f, MeshReach = 10, RayHeight = 1400;

    /// <summary>
    /// Reused from request to request, so the corners are copied out before they are worked on.
    /// </summary>
    private readonly NavigationPath m_TempPath = new();

    public static bool USE_ACCELERATION_FOR_MOB => Config.FindIntValue(Keys.UseAccelerationForMob, 0) != 0;
    public static bool USE_ACCELERATION_FOR_NPC => Config.FindIntValue(Keys.UseAccelerationForNpc, 0) != 0;
    public static bool USE_ACCELERATION_FOR_BOT => Config.FindIntValue(Keys.UseAccelerationForBot, 0) != 0;
    public static float ACCELERATION_MIN_DISTANCE => Config.FindFloatValue(Keys.AccelerationMinDistance, 0);
    public static float ACCELERATION_MAX_DISTANCE => Config.FindFloatValue(Keys.AccelerationMaxDistance, 0);
    public static float ACCELERATION_MIN_RATE => Config.FindFloatValue(Keys.AccelerationMinRate, 1);
    public static float ACCELERATION_MAX_RATE => Config.FindFloatValue(Keys.AccelerationMaxRate, 1);
    public static float ACCELERATION_RANGE_DISTANCE => ACCELERATION_MAX_DISTANCE - ACCELERATION_MIN_DISTANCE;
    public static float ACCELERATION_RANGE_RATE => ACCELERATION_MAX_RATE - ACCELERATION_MIN_RATE;
    /// <summary>
    /// The rate gained per unit of distance: distances 2 and 10 with rates 1 and 2 give 1 / 8 =
    /// 0.125. Equal distances give 0 instead of a division by zero.
    /// </summary>
    public static float ACCERLERATION_SLOPE => ACCELERATION_RANGE_DISTANCE == 0 ? 0 : ACCELERATION_RANGE_RATE / ACCELERATION_RANGE_DISTANCE;

    private static CommonConfigDataTable Config => CommonConfigDataTable.instance;

    /// <summary>False, and no answer, when the actor or its agent is not here.</summary>
    public bool OnSC_ActorMovePathReq(SC_ActorMovePathReq request)
    {
        if (!TryGetWalker(request.actorId, out var speed, out var kind))
            return false;

        ReplyActorMovePathResult(request.posOrigin.ToVector3(), request.posTarget.ToVector3(), request.actorId, request.requestSeq, speed, kind);
        // True means that the walker was found; the reply may still be left out when there is no
        // path.
        return true;
    }

    /// <inheritdoc cref="OnSC_ActorMovePathReq"/>
    public bool OnSC_ActorRandomMovePathReq(SC_ActorRandomMovePathReq request)
    {
        if (!TryGetWalker(request.actorId, out var speed, out var kind))
            return false;

        var origin = request.posOrigin.ToVector3();
        ReplyActorMovePathResult(origin, RandomSpotAround(origin, request.moveRange), request.actorId, request.requestSeq, speed, kind);
        return true;
    }

    public void ReplyActorMovePathResult(
        Vector3 inPositionFrom, Vector3 inPositionTo, uint inActorIDToMove, uint inRequestSequenceFromServer, float inVelocity,
        LivingObjectTypes inLivingObjectType)
    {
        if (!Navigation.FindPath(inPositionFrom, inPositionTo, AllAreas, m_TempPath) || m_TempPath.Count == 0)
            return;
        // An NPC or bot whose partial path is a single corner gets no answer, where a monster gets
        // a stop node. The "or" belongs to the pattern, so the path condition holds for both
        // kinds.
        if (m_TempPath is { Status: PathStatus.Partial, Count: 1 } && inLivingObjectType is LivingObjectTypes.NPC or LivingObjectTypes.Bot)
            return;

        var corners = new Vector3[m_TempPath.Count];
        m_TempPath.CopyTo(corners);
        var reply = CreateActorMovePathRespPacket(inActorIDToMove, inRequestSequenceFromServer);
        if (corners.Length > 1)
            CreateMovePathNodes(reply, corners, inVelocity, inLivingObjectType);
        else
            CreateStopPathNode(reply, corners[0]);
        PacketFlow_Actor.CS_ActorMovePathRes(reply);
    }

    public static CS_ActorMovePathResp CreateActorMovePathRespPacket(uint inActorIDToMove, uint inRequestSequenceFromServer) =>
        new() { actorId = inActorIDToMove, requestSeq = inRequestSequenceFromServer };

    /// <summary>A node every half second and at every corner. A walk that needs too many is answered with its beginning.</summary>
    public static void CreateMovePathNodes(
        CS_ActorMovePathResp inPacketToReply, Vector3[] inPositionCorner, float inVelocity, LivingObjectTypes inLivingObjectType)
    {
        // At speed 4 without acceleration a step is 2. Corners at 0, 5 and 6 on a line then give
        // nodes at 2, 4, 5 and 6, with delays of 500, 500, 250 and 250: a corner ends its node
        // early, and the next step starts from there.
        var remaining = CalculateRemainDistances(inPositionCorner);
        var accelerates = IsNeededToAcceleration(inLivingObjectType);
        var (current, next, count) = (inPositionCorner[0], 1, 0);
        while (count < CS_ActorMovePathResp.MAX_NODE && next < inPositionCorner.Length)
        {
            var leg = inPositionCorner[next] - current;
            var length = leg.Length();
            var step = accelerates
                ? CalculateMaxDistancePerMoveByAcceleration(inVelocity, length + remaining[next])
                : CalculateMaxDistancePerMove(inVelocity, length + remaining[next]);
            // At speed 0 the remaining nodes would all repeat one place. Nodes made so far are
            // kept; if there are none, the stop node below is the answer.
            if (step <= 0)
                break;

            // The corner index moves on only when the corner is within one step. A point between
            // corners is put onto the mesh, and the next leg is measured from where it landed.
            // Length is above 0 where it divides, being greater than step.
            current = length > step ? OnMesh(current + leg / length * step) : inPositionCorner[next++];
            inPacketToReply.pathNodes[count++] = new() { destPos = current.ToPos3D(), delayMsec = (ushort)(Math.Min(length / step, 1) * StepMilliseconds) };
        }

        inPacketToReply.nPathNode = (byte)count;
        if (count == 0)
            CreateStopPathNode(inPacketToReply, current);
    }

    public static void CreateStopPathNode(CS_ActorMovePathResp inPacketToReply, Vector3 inPositionToStop)
    {
        // The delay keeps its default, as there is no way to go.
        inPacketToReply.pathNodes[0] = new() { destPos = inPositionToStop.ToPos3D() };
        inPacketToReply.nPathNode = 1;
    }

    /// <summary>For each corner after the first, the length of the path from there on.</summary>
    public static float[] CalculateRemainDistances(Vector3[] inPositionCorner)
    {
        // Filled from the end: legs of 3, 4 and 5 give 0, 9, 5, 0. The first entry stays 0 and is
        // not read, because the walk starts towards corner 1.
        var remaining = new float[inPositionCorner.Length];
        for (var i = remaining.Length - 2; i > 0; i--)
            remaining[i] = remaining[i + 1] + Vector3.Distance(inPositionCorner[i], inPositionCorner[i + 1]);
        return remaining;
    }

    public static bool IsNeededToAcceleration(LivingObjectTypes inLivingObjectType) => inLivingObjectType switch
    {
        LivingObjectTypes.Monster => USE_ACCELERATION_FOR_MOB,
        LivingObjectTypes.NPC => USE_ACCELERATION_FOR_NPC,
        LivingObjectTypes.Bot => USE_ACCELERATION_FOR_BOT,
        _ => false,
    };

    public static float CalculateMaxDistancePerMove(float inDefaultVelocity, float inRemainDistance) => inDefaultVelocity * StepSeconds;

    /// <summary>
    /// The rate follows the distance left to the end of the path, held at the minimum and maximum
    /// outside the range. With distances 2 and 10 and rates 1 and 2, 6 left gives 1 + 4 * 0.125 =
    /// 1.5, so speed 4 makes a step of 3 instead of 2.
    /// </summary>
    public static float CalculateMaxDistancePerMoveByAcceleration(float inDefaultVelocity, float inRemainDistance)
    {
        var rate = inRemainDistance <= ACCELERATION_MIN_DISTANCE ? ACCELERATION_MIN_RATE
            : inRemainDistance >= ACCELERATION_MAX_DISTANCE ? ACCELERATION_MAX_RATE
            : ACCELERATION_MIN_RATE + (inRemainDistance - ACCELERATION_MIN_DISTANCE) * ACCERLERATION_SLOPE;
        return inDefaultVelocity * StepSeconds * rate;
    }

    private static bool TryGetWalker(uint actorId, out float speed, out LivingObjectTypes kind)
    {
        (speed, kind) = (0, LivingObjectTypes.None);
        var actor = ActorManager.instance.Get(actorId);
        var agent = actor.Exists() ? actor.Controllers.NavigationController?.NavMeshAgent : null;
        if (!actor.Exists() || !agent.Exists())
            return false;

        speed = agent.Speed;
        // A patrolling bot counts as an NPC, and so follows the NPC's acceleration setting.
        kind = actor.Controllers.BController is BotController { IsPatrolType: true } ? LivingObjectTypes.NPC : actor.LivingObjectType;
        return true;
    }

    /// <summary>The origin itself when no spot is found that the player could walk to.</summary>
    private static Vector3 RandomSpotAround(Vector3 origin, float range)
    {
        var player = CharacterManager.instance.Player;
        // Without a player nothing can be tested, so no try is made and the origin is returned.
        for (var i = 0; i < RandomTries && player.Exists(); i++)
        {
            var turn = Angles.ToRotation(new Vector3(0, Chance.Source.Next(360), 0));
            // The distance, from 0 up to the range, is drawn evenly, so spots lie denser near the
            // origin.
            var offset = Vector3.Transform(new Vector3(Chance.Source.NextSingle() * range, 0, 0), turn);
            var spot = SceneManager.GetPositionOnMap(origin + offset, RayHeight);
            // The spot goes in by reference, so what is returned is the place as CanNavigation
            // leaves it.
            if (FieldManager.instance.CanTracePosition(spot) && player.Controllers.NavigationController.CanNavigation(ref spot) == CanNavigationResults.Ok)
                return spot;
        }
        return origin;
    }

    /// <summary>
    /// A point with no mesh within reach is used as it is, so the walk still gets its node.
    /// </summary>
    private static Vector3 OnMesh(Vector3 point) => UtilCode.Object3D.SamplePosition(point, out var onMesh, MeshReach) ? onMesh : point;
}
