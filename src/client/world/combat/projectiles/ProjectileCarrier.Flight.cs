/*
 * Moves a projectile from its launch to its return. Init places it, turns its launch values into
 * world directions and, for an arc, works out the rising speed. EachFrame then moves it, checks
 * whether the flight is over and sweeps for hits, in that order, so that the sweep reaches up to
 * the new position. Once isExpired is set, later frames only count ExpiredDelay down and hand the
 * carrier back to the manager.
 */
using System.Numerics;
using Engine;

public sealed partial class ProjectileCarrier
{
    private const float Gravity = 9.8f;

    /// <summary>Ground up to so far above an arc's shell counts as hit.</summary>
    private const float LandingRay = 100;

    /// <summary>An arc that has found no ground so long after it was due gives up.</summary>
    private const float LongestFall = 3;

    private Effect? effect;
    private bool isExpired;

    /// <summary>Where the next sweep starts.</summary>
    private Vector3 lastLocation;
    private float risingSpeed;
    private float arcSeconds;
    private float flownSeconds;

    private static SceneLayerMaskCollection LayerMasks => SceneManager.instance.LayerMasks;

    /// <summary>Begins the flight, after all properties are set.</summary>
    public void Init()
    {
        collisionKeys.Clear();
        SetExpired(false);
        (isSoundPlayed, flownSeconds) = (false, 0);
        // Must precede the aiming below: AimPointOf picks the body link nearest to Owner.Position,
        // which would otherwise still be an old position.
        Owner.Position = StartLocation;

        var attackerRotation = Attacker.Exists() ? Attacker.Owner.Rotation : Quaternion.Identity;
        var launchRotation = Target.Exists() ? Looking(AimPointOf(Target).Position - StartLocation) : attackerRotation;
        // Both vectors are rotated in place, so a second Init without setting them anew would
        // rotate them twice.
        Acceleration = Vector3.Transform(Acceleration, attackerRotation);
        Velocity = Vector3.Transform(Velocity, launchRotation);
        if (MovingType == MovingTypes.Parabola)
            BeginArc(launchRotation);
        else if (RotateType == RotateTypes.OnStart)
            Owner.Rotation = Looking(Velocity);

        if (effect.Exists())
            effect.Play(Attacker);
    }

    protected override void WhenCreated() => effect = Owner.Get<Effect>();

    protected override void EachFrame()
    {
        if (isExpired)
        {
            FadeOut();
            return;
        }

        if (MovingType == MovingTypes.Parabola)
            FlyArc();
        else
            FlyStraight();
        CheckExpiry();
        if (MovingType == MovingTypes.Parabola)
            CheckLanding();

        if (Has(ExpiredTypes.Hit))
            CheckSingleHit();
        else if (Clock.Time - lastCollisionTime > CollisionCheckInterval)
            CheckMultiHit();
    }

    /// <summary>The arc moves in its own frame, so it stands upright and faces where it was aimed.</summary>
    private void BeginArc(Quaternion launchRotation)
    {
        Owner.Rotation = Looking(Vector3.Transform(Vector3.UnitZ, launchRotation) with { Y = 0 });
        // The speed solves rise * t - g * t * t / 2 = DeltaY. With distance 10, speed 5 and DeltaY
        // 0, the arc lasts 2 s and starts at 0 / 2 + 2 * 9.8 / 2 = 9.8 upwards; after 2 s its
        // height is 19.6 - 19.6 = 0. A speed of zero gives infinity or NaN, which becomes 0 and
        // makes CheckLanding end the flight in its first frame.
        arcSeconds = MovingDistance / ParabolaVelocity;
        if (!float.IsFinite(arcSeconds) || arcSeconds <= 0)
            arcSeconds = 0;
        else
            risingSpeed = DeltaY / arcSeconds + arcSeconds * Gravity * 0.5f;
    }

    private void FlyArc()
    {
        flownSeconds += Clock.Delta;
        if (arcSeconds == 0)
            return;

        risingSpeed -= Gravity * Clock.Delta;
        Owner.Position += (Owner.Up * risingSpeed + Owner.Forward * ParabolaVelocity) * Clock.Delta;
    }

    private void FlyStraight()
    {
        Velocity += Acceleration * Clock.Delta;
        Owner.Position += Velocity * Clock.Delta;
        if (RotateType == RotateTypes.OnUpdate)
            Owner.Rotation = Looking(Velocity);
    }

    private void CheckExpiry()
    {
        // Time runs down only where the Distance flag is absent, and ExpiredTime itself is the
        // counter.
        if (Has(ExpiredTypes.Distance))
        {
            if (Vector3.DistanceSquared(StartLocation, Owner.Position) >= squaredExpiredDistance)
                Expire(ExplosionTypes.ExpiredDistance);
        }
        else if (Has(ExpiredTypes.Time) && (ExpiredTime -= Clock.Delta) <= 0)
        {
            Expire(ExplosionTypes.ExpiredTime);
        }
    }

    private void CheckLanding()
    {
        // The ray ends at the projectile, so ground it has sunk through in one step is still found
        // above it.
        if (arcSeconds == 0 || Physics.CastRay(Owner.Position.AddOffset(0, LandingRay, 0), -Vector3.UnitY, LandingRay, LayerMasks.Map, out CastHit _))
            Expire(ExplosionTypes.ExpiredDistance);
        else if (flownSeconds > arcSeconds + LongestFall)
            Expire(ExplosionTypes.None);
    }

    private void Expire(ExplosionTypes cause)
    {
        // ExplosionTypes.None matches no flag, so an arc that gives up ends without exploding.
        if ((ExplosionType & cause) != 0)
            Explode(Owner.Position);
        SetExpired(true);
    }

    private void SetExpired(bool expired)
    {
        if (isExpired == expired)
            return;

        isExpired = expired;
        if (!effect.Exists())
            return;

        foreach (var visual in effect.Visuals)
            visual.Enabled = !expired;
        if (expired)
            ExpiredDelay = Math.Max(ExpiredDelay, effect.StopEmitting());
    }

    private void FadeOut()
    {
        // Without a current manager nothing is returned, and the next frame tries again.
        ExpiredDelay -= Clock.Delta;
        if (ExpiredDelay <= 0)
            ProjectileManager.Current?.Return(Name, this);
    }

    private bool Has(ExpiredTypes type) => (ExpiredType & type) != 0;

    private SceneObject AimPointOf(LivingObject actor)
    {
        var point = PhysicsUtility.GetNearestTransform(Owner.Position, actor.BodyLinks);
        if (!point.Exists())
            point = actor.GetEffectHelper(EffectAttachTypes.UserHit, actor, null, false);
        return point.Exists() ? point : actor.Owner;
    }

    private static Quaternion Looking(Vector3 direction) => direction.LengthSquared() > 1e-10f ? Angles.Looking(direction) : Quaternion.Identity;
}
