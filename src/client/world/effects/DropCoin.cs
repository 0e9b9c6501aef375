/*
 * Takes a coin through four timed steps: a hidden wait, a hop, the end of the hop and the flight
 * to the attacker. Create requests the effect, and its callback finds the DropCoin and starts it
 * with Init. EachFrame runs the current step when it is due, and the number returned decides
 * whether that step repeats or the following one is scheduled. The curve modifier drives the hop,
 * while EndHit moves the body itself. End leaves the coin idle and offscreen until Init starts it
 * again.
 */
using System.Numerics;
using Engine;

/// <summary>A coin that hops out of a slain monster and then flies into the player.</summary>
[Addition]
public sealed class DropCoin : Component
{
    /// <summary>
    /// EachFrame advances by adding 1, so the numeric order is the order in which the steps run.
    /// </summary>
    public enum Sequence
    {
        Ready = 0,
        StartDelay = 1,
        EndDelay = 2,
        StartHit = 3,
        EndHit = 4,
        Start = StartDelay,
        End = EndHit,
    }

    public const string COIN_DROP_AUDIO_KEY = "SFX#MAP_EFFECT#COIN_DROP";

    // What a step answers, beside the seconds until the next one.
    private const float LOOP = 0;
    /// <summary>
    /// Only LOOP is treated apart. This value puts the next step's time in the past, so it runs in
    /// the next frame; after the last step, End is called.
    /// </summary>
    private const float END = -1;
    private const float NEXT = 0.00001f;

    private const float LongestFlight = 3;
    private const float GoalHeight = 0.7f;
    private const float SquaredPickUpDistance = 2;
    private static readonly Vector3 OFFSCREEN = new(100000);

    private SceneObject? m_attacker;
    private float m_LimitTime;
    private float m_CurrentVelocity;
    private Sequence m_CurrentSequence;
    /// <summary>
    /// The largest value keeps the coin idle: no step is due until Init sets the current time.
    /// </summary>
    private float m_NextUpdateTime = float.MaxValue;

    public AnimationCurveModifier m_curveModifier;
    public Effect m_CoinEffect;
    public SceneObject m_CoinBody;
    public float m_velocity;
    public float m_acceleration;
    public float m_startDelayTimeMin;
    public float m_startDelayTimeMax;
    public float m_endDelayTimeMin;
    public float m_endDelayTimeMax;

    /// <summary>The chance that it hops away from the player, within <see cref="m_angleRandom"/> degrees, and not just anywhere.</summary>
    public float m_DirectionRatio;
    public float m_angleRandom;

    public static void Create(LivingObject target, LivingObject? attacker) => EffectManager.instance.CreateEffectAsync(
        EffectIndex.EFFECT_COIN, attacker, target.Owner, CreateOptions.IgnoreConfig, CreateEffectCompleted, LOAD_PRIORITY.EFFECT);

    public static void CreateEffectCompleted(string effectName, Effect? effect, EffectCreateParam param)
    {
        // Without an attacker the coin heads for the helper, which Create sets to the slain
        // target's own object.
        if (effect.Exists() && effect.Owner.Get<DropCoin>() is var coin && coin.Exists())
            coin.Init(param.Owner.Exists() ? param.Owner.Owner : param.Helper);
    }

    public void Init(SceneObject? attacker) => (m_attacker, m_NextUpdateTime, m_CurrentSequence) = (attacker, Clock.Time, Sequence.Start);

    protected override void EachFrame()
    {
        if (Clock.Time < m_NextUpdateTime)
            return;

        var delay = m_CurrentSequence switch
        {
            Sequence.StartDelay => StartDelay(),
            Sequence.EndDelay => EndDelay(),
            Sequence.StartHit => StartHit(),
            _ => EndHit(),
        };
        if (delay == LOOP)
            return;

        if (m_CurrentSequence == Sequence.End)
            End();
        else
            (m_CurrentSequence, m_NextUpdateTime) = (m_CurrentSequence + 1, Clock.Time + delay);
    }

    private float StartDelay()
    {
        m_curveModifier.Stop();
        m_CoinBody.LocalPosition = OFFSCREEN;
        // A delay of 0 would be read as LOOP and repeat this step for ever, hence the lower bound.
        return Math.Max(NEXT, Between(m_startDelayTimeMin, m_startDelayTimeMax));
    }

    private float EndDelay()
    {
        m_CoinBody.LocalPosition = Vector3.Zero;
        m_curveModifier.Reset();
        m_curveModifier.Play();
        if (!m_attacker.Exists())
            return END;

        ChooseHeading(Owner.Position - m_attacker.Position);
        // The wait is cut to the length of the hop. That length includes the time factor which
        // Reset draws only once, so a reused coin keeps it.
        return Math.Max(NEXT, Math.Min(Between(m_endDelayTimeMin, m_endDelayTimeMax), m_curveModifier.Length));
    }

    /// <summary>The hop runs along +x of its object.</summary>
    private void ChooseHeading(Vector3 away)
    {
        var hop = m_curveModifier.Owner;
        // A ratio of 0 always gives a random heading, a ratio of 1 always the one away from the
        // attacker.
        if (Between(0, 1) >= m_DirectionRatio)
        {
            hop.LocalAngles = new(0, Between(0, 360), 0);
            return;
        }

        // Turning +x towards (x, z) takes the negative of this angle: for away = (0, 0, 1) yaw is
        // 90, and the parent is turned to -90 plus the spread. Height plays no part.
        var yaw = MathF.Atan2(away.Z, away.X) * Angles.ToDegrees;
        // A random heading left from an earlier run would otherwise add to the parent's.
        hop.LocalRotation = Quaternion.Identity;
        hop.Parent!.WorldAngles = new(0, Between(-m_angleRandom, m_angleRandom) - yaw, 0);
    }

    private float StartHit()
    {
        // The curve must not go on moving the coin while EndHit steers it.
        m_curveModifier.Stop();
        (m_LimitTime, m_CurrentVelocity) = (Clock.Time + LongestFlight, m_velocity);
        return NEXT;
    }

    private float EndHit()
    {
        if (!m_attacker.Exists())
            return END;

        var way = m_attacker.Position.AddOffset(0, GoalHeight, 0) - m_CoinBody.Position;
        // The squared distance of 2 means about 1.41 units. The time limit ends a chase that never
        // gets that close.
        if (way.LengthSquared() < SquaredPickUpDistance || Clock.Time > m_LimitTime)
        {
            EffectManager.instance.RemoveUsing(EffectIndex.EFFECT_COIN, m_CoinEffect, null, activeInPool: true);
            return END;
        }

        m_CurrentVelocity += m_acceleration * Clock.Delta;
        // Goes speed times frame time along the way, at most all of it, so it cannot overshoot: at
        // speed 10 and 0.02 seconds it covers 0.2 units, a tenth of a way 2 long. The check above
        // rules out a length of zero.
        m_CoinBody.Position += way * Math.Min(1, m_CurrentVelocity * Clock.Delta / way.Length());
        return LOOP;
    }

    /// <summary>It stays active in the pool, so its body must be out of sight.</summary>
    private void End()
    {
        (m_CurrentSequence, m_NextUpdateTime) = (Sequence.Ready, float.MaxValue);
        m_curveModifier.Stop();
        m_CoinBody.LocalPosition = OFFSCREEN;
    }

    private static float Between(float min, float max) => float.Lerp(min, max, Chance.Source.NextSingle());
}
