/*
 * Moves an actor over a set time by tween, for pushes, skills and the skill moves of other players
 * that the server reports. A local move is first shortened by a capsule cast against the layer
 * mask, then the tweens still running are completed and a new one is built. Its steps go through
 * the navigation agent when the actor is on the mesh, and otherwise change the position directly.
 * Callbacks attached to the tween keep the list of running tweens, switch collider passing and
 * agent, and at the end have the final position sent for actors that this client answers for.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>Why a timed move is made. Only a skill's move is reported to the server as such.</summary>
public enum enumMoveReason
{
    none = -1,
    baseValue = 0,
    skillMove = 1,
    sendImpact = 2,
    airborne = 3,
}

// Knock-backs and skill moves: tweens in the fixed step, tagged with this component.
public sealed partial class MovingController
{
    /// <summary>Casts start this far behind the actor, so that they meet what it already touches.</summary>
    private const float CastBackOff = 0.5f;

    /// <summary>A surface whose normal points up more than this is ground to walk on.</summary>
    private const float FlattestWall = 0.6f;

    private const float NetPlayerMoveDelay = 0.01f;

    /// <summary>
    /// Filled when a tween starts, not when it is built, so CompleteAliveTweens does not reach one
    /// that has yet to start.
    /// </summary>
    private readonly List<Tween> AliveTweens = [];
    /// <summary>
    /// Closest approach by kind of target, in metres: InitMinDistances divides the configured whole
    /// numbers by 100, so 150 becomes 1.5. The largest of them lengthens the cast towards a target.
    /// </summary>
    private float m_PvpMinDistance;
    private float m_EliteMobMinDistance;
    private float m_FieldBossMinDistance;
    private float m_NormalMobMinDistance;
    private float m_MaxMinDistance;

    public Tween? MoveUsingTweener(
        float dist, float time, float delay, Vector3 direction, int layerMask, Ease easeType, bool passCollider,
        Action? onPlay = null, Action? onComplete = null, LivingObject? target = null, enumMoveReason eMoveReason = enumMoveReason.baseValue) =>
        MoveUsingTweener(out _, dist, time, delay, direction, layerMask, easeType, passCollider, onPlay, onComplete, target, eMoveReason);

    /// <summary>Moves the actor as far as the layers of the mask let it; null while it is move-locked.</summary>
    /// <param name="direction">Zero means forward.</param>
    public Tween? MoveUsingTweener(
        out Vector3 targetPos, float dist, float time, float delay, Vector3 direction, int layerMask, Ease easeType, bool passCollider,
        Action? onPlay = null, Action? onComplete = null, LivingObject? target = null, enumMoveReason eMoveReason = enumMoveReason.baseValue)
    {
        // Set before the lock check, so a caller that gets null back still receives the actor's
        // current position.
        targetPos = Owner.Position;
        if (Actor.LivingData.MoveLock.IsLock)
            return null;

        Controller.m_pathTweenLayerMask = layerMask;
        if (direction == Vector3.Zero)
            direction = Owner.Forward;
        var heading = direction.Normalized();
        // An empty mask skips the cast, and the full distance is kept.
        if (layerMask != 0)
            dist = MathF.Min(dist, Reach(dist, heading, layerMask, target));
        targetPos += heading * dist;

        CompleteAliveTweens();
        // A player with an agent is moved by increments, so other movement during the tween is
        // kept. Other actors are drawn to a fixed point, and each step makes up for whatever
        // displaced them.
        var tween = Controller is PlayerController && NavMeshAgent.Exists() ? SlideBy(direction * dist, time) : SlideTo(targetPos, time);
        GenerateTweenCallback(tween.Delayed(delay).Eased(easeType), onPlay, onComplete, passCollider);
        // The server gets the end point after obstacles have shortened the move, not the one asked
        // for.
        if (eMoveReason == enumMoveReason.skillMove)
            SendSkillMove(targetPos, time);
        return tween;
    }

    public void MoveToUsingTweener(Vector3 targetPos, float time, float delay, int layerMask, Ease easeType, bool passCollider) =>
        MoveUsingTweener(Vector3.Distance(Owner.Position, targetPos), time, delay, DirectionTo(targetPos), layerMask, easeType, passCollider);

    /// <summary>Another player's skill move, as the server reports it.</summary>
    public Tween MoveUsingTweenerForNetPlayer(Vector3 targetPos, float time)
    {
        // No cast is made here: the reported end point is taken as it is, and colliders are passed
        // on the way.
        var tween = SlideTo(targetPos, time).Delayed(NetPlayerMoveDelay).Eased(Ease.Linear);
        GenerateTweenCallback(tween, OnNetPlayerMoving, null, passCollider: true);
        return tween;
    }

    /// <summary>Shortens a distance to the first obstacle. Without a target other actors are obstacles too.</summary>
    public void CalculateMoveAbleDistance(ref float dist, Vector3 dir, int layerMask)
    {
        foreach (var hit in CastCapsule(dir, dist + CastBackOff, layerMask))
        {
            if (IsObstacle(hit))
            {
                dist = hit.Distance;
                return;
            }
        }
    }

    /// <summary>Shortens a distance to the first wall or to the closest approach to the target; other actors are passed.</summary>
    public void CalculateMoveAbleDistance(ref float dist, Vector3 dir, int layerMask, LivingObject targetObject)
    {
        // The cast is lengthened because a target beyond the end of the move can still limit it.
        // With a distance of 4, a hit at 5 and a minimum of 2, the move is cut to 3.
        foreach (var hit in CastCapsule(dir, dist + m_MaxMinDistance, layerMask))
        {
            var actor = hit.Collider.Owner.Get<LivingObject>();
            // A hit on a living actor counts only if it is the target's solid collider, even when
            // the cast began inside it; Max then holds the result at 0 or more. Hits without an
            // actor go through IsObstacle.
            if (actor.Exists() ? actor == targetObject && !hit.Collider.IsTrigger : IsObstacle(hit))
            {
                dist = actor.Exists() ? MathF.Max(0, hit.Distance - MinDistanceTo(actor)) : hit.Distance;
                return;
            }
        }
    }

    public void GetCapsulePoint(out Vector3 point1, out Vector3 point2)
    {
        // The points lie a fifth of the height below and above the centre: 0.4 each way for a
        // height of 2. Without a capsule both fall on the actor's position.
        var (center, height) = m_CapsuleCollider.Exists() ? (m_CapsuleCollider.Center, m_CapsuleCollider.Height) : default;
        point1 = Owner.Position + center - Vector3.UnitY * (0.2f * height);
        point2 = point1 + Vector3.UnitY * (0.4f * height);
    }

    /// <summary>What the cast began in lies behind the actor, or is the actor; a slope ahead is walked up, and a trigger walked into.</summary>
    private static bool IsObstacle(in CastHit hit) => hit.Distance > 0 && hit.Normal.Y < FlattestWall && !hit.Collider.IsTrigger;

    private Vector3 DirectionTo(Vector3 position) => PhysicsUtility.GetDirection(Owner.Position, position, ignoreHeight: true);

    private float Reach(float dist, Vector3 dir, int layerMask, LivingObject? target)
    {
        if (target.Exists())
            CalculateMoveAbleDistance(ref dist, dir, layerMask, target);
        else
            CalculateMoveAbleDistance(ref dist, dir, layerMask);
        return dist;
    }

    private ReadOnlySpan<CastHit> CastCapsule(Vector3 dir, float distance, int layerMask)
    {
        // With no capsule there are no hits, so the callers leave the distance unshortened.
        if (!m_CapsuleCollider.Exists())
            return [];

        GetCapsulePoint(out var lower, out var upper);
        var backOff = dir * CastBackOff;
        return PhysicsUtility.CapsuleCastAll(lower - backOff, upper - backOff, m_CapsuleCollider.Radius, dir, distance, layerMask);
    }

    /// <summary>
    /// Kinds not named here give 0, which lets the move go right up to contact.
    /// </summary>
    private float MinDistanceTo(LivingObject target) => target switch
    {
        CharacterObject => m_PvpMinDistance,
        MonsterObject monster => monster.MonsterData.Record.Type switch
        {
            E_MOB_TYPE.FIELD_BOSS => m_FieldBossMinDistance,
            E_MOB_TYPE.BOSS or E_MOB_TYPE.USER_APPEARANCE_ELITE => m_EliteMobMinDistance,
            E_MOB_TYPE.MONSTER or E_MOB_TYPE.USER_APPEARANCE_NORMAL => m_NormalMobMinDistance,
            _ => 0,
        },
        _ => 0,
    };

    private void CompleteAliveTweens()
    {
        // Each tween leaves the list before it is stopped, because its callbacks may change the
        // list too; a foreach would break on that.
        while (AliveTweens is [var tween, ..])
        {
            AliveTweens.RemoveAt(0);
            tween.Stop(complete: true);
        }
    }

    private Tween SlideTo(Vector3 position, float time) => Tweens.To(
        this, static self => self.Owner.Position, static (self, value) => self.SlideStep(value - self.Owner.Position), position, time);

    /// <summary>In steps that add to whatever else moves the player meanwhile.</summary>
    private Tween SlideBy(Vector3 way, float time)
    {
        // Holds the eased share already covered, so each call moves only the difference. Going
        // from 0.25 to 0.4 on a way of 2 metres moves 0.3.
        var done = 0f;
        return Tweens.Value(0, 1, time, part =>
        {
            StepOnMesh(way * (part - done));
            done = part;
        });
    }

    /// <summary>Who dies in the middle of it has no agent any more, and would slide into a slope or off it.</summary>
    private void SlideStep(Vector3 step)
    {
        if (m_Parent.LivingObjectUtilityController.IsDead() && NavMeshAgent.Exists())
            StepOnMesh(step);
        else
            Translate(step);
    }

    private void StepOnMesh(Vector3 step)
    {
        // The agent is switched on just for this step and then put back as it was. Callers must
        // have made sure that an agent exists, since APINav is not checked here.
        var wasEnabled = APINav!.IsNavMeshEnable;
        APINav.AgentEableForMovingController(true);
        Translate(step);
        APINav.AgentEableForMovingController(wasEnabled);
    }

    private void GenerateTweenCallback(Tween tween, Action? onPlay, Action? onComplete, bool passCollider) => tween
        .Timed(TweenClock.Fixed)
        .Tagged(this)
        .WhenStarted(() =>
        {
            // Runs before the agent is enabled, which OnNetPlayerMoving relies on to clear the
            // obstacle first.
            onPlay?.Invoke();
            if (passCollider)
                SetPassCollider(true);
            AliveTweens.Add(tween);
            APINav?.AgentEableForMovingController(true);
        })
        .WhenComplete(() =>
        {
            // The caller's action comes before the clean-up, so it runs while collider passing is
            // still in force.
            onComplete?.Invoke();
            OnTweenEnded(tween);
        })
        .WhenEnded(() => OnTweenEnded(tween));

    private void OnTweenEnded(Tween tween)
    {
        SetPassCollider(false);
        AliveTweens.Remove(tween);
        // The clean-up above is done regardless; only the sending is skipped for a component no
        // longer live or in the pre-play.
        if (!IsLive || GameAppPrePlay.IsPrePlay)
            return;

        // Characters report only for the local player and arena enemy bots. In the second test the
        // ownership condition applies to monsters and bots alike.
        if (Actor is CharacterObject character && (character.IsPlayer() || character.CharacterType == CharacterTypes.ArenaEnemyBot))
            StartRoutine(CO_SendCharacterPosition(character));
        else if (Actor is MonsterObject or BotObject && Actor.IsPlayerOwnerObject())
            StartRoutine(CO_SendOwnedActorPosition());
    }

    private void OnNetPlayerMoving()
    {
        // Leaves when there is no navigation or the agent is already on.
        if (APINav is not { IsNavMeshEnable: false } navigation)
            return;

        // The obstacle goes off before the agent comes on, so the two are not active together.
        navigation.SetNavMeshObstacle(false);
        navigation.AgentEableForMovingController(true);
    }

    private void SendSkillMove(Vector3 targetPos, float time)
    {
        var skills = m_Parent.ActiveSkillController;
        var level = skills.SkillLevelDataCurrent;
        // Without a current skill level nothing is sent, but the tween runs all the same.
        if (!level.IsNull && !GameAppPrePlay.IsPrePlay)
            PacketFlow.CS_ActorMoveSkill(Actor.ActorID, level.Index, skills.GetSkillUid_Current(level.Index), targetPos, time);
    }

    private IEnumerator CO_SendCharacterPosition(CharacterObject character)
    {
        // The position is read after the wait, so it includes whatever else moved the actor in
        // this frame.
        yield return Wait.EndOfFrame;
        PacketFlow.Send_PN_CharacterMove(character.CharacterData.CharacterNumber, Owner.Position, Owner.Position);
    }

    private IEnumerator CO_SendOwnedActorPosition()
    {
        yield return Wait.EndOfFrame;
        if (Actor.IsBot)
            PacketFlow.CS_BotMove(Actor.ActorID, Owner.Position, Owner.WorldAngles, Owner.Position);
        else
            PacketFlow.Send_CS_MobMove(Actor.ActorID, Controller.AIState, Owner.Position, Owner.WorldAngles, Owner.Position, 0, 0);
    }
}
