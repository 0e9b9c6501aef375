/*
 * Builds the clips of a creature from its gait, its softness and the way it falls. Gait writes a
 * cyclic movement into a Pose; Gaits loops it for standing, walking and running, and Moves joins
 * these loops to reactions, falls, an attack and skills. The attacks are timed bearings that start
 * from Rest and know nothing of the plan. Acting and Firm then fit them to it by wrapping At: the
 * move writes its pose first, a hovering plan adds its gait, and the squash is toned down last.
 */
namespace Modeller;

/// <summary>How creatures of one build move about and fall.</summary>
/// <param name="Gait">Adds to a pose, at an angle within its cycle and an effort from 0 (at rest) to 1 (running).</param>
/// <param name="Cycle">Seconds of one cycle when it runs.</param>
/// <param name="Fallen">How it lies on the ground.</param>
public sealed record BodyPlan(Action<float, float, Pose> Gait, float Cycle, Bearing Fallen)
{
    private static readonly Bearing Rest = new();

    /// <summary>Keeps its gait up while it acts.</summary>
    private bool Hovers { get; init; }

    /// <summary>How much of a squash its body shows.</summary>
    private float Softness { get; init; }

    public static readonly BodyPlan Blob = new(Hop, 0.55f, new() { Squash = 0.72f, Nod = 40 }) { Softness = 1 };
    /// <summary>
    /// Softness stays 0 here, so Firm cancels the squash of shared bearings such as flinch, and
    /// only their turns and shifts show.
    /// </summary>
    public static readonly BodyPlan FourLegs = new(Trot, 0.42f, new() { Roll = 86, Shift = new(0, -0.4f, 0), Jaw = 20, Nod = 15, Wings = -35 });
    public static readonly BodyPlan Crawler = new(Scuttle, 0.3f, new() { Roll = 180, Shift = new(0, -0.12f, 0), Tail = -65 });
    /// <summary>
    /// The cycle is tied to the Stun loop in Moves: 1.44 s holds exactly four beats of 0.36 s, so
    /// the wings meet their own start when the loop closes. Change both together.
    /// </summary>
    public static readonly BodyPlan Flyer = new(Flap, 0.36f, new() { Pitch = -85, Shift = new(0, -1.1f, 0), Wings = -10 }) { Hovers = true, Softness = 0.4f };

    /// <summary>Draws back, and snaps this far ahead.</summary>
    public static Move Bite(float lunge = 0.5f) => Move.From(
        Rest, 1.2f,
        (0.38f, new Bearing { Shift = new(0, -0.06f, -0.16f), Pitch = -8, Nod = -18, Jaw = 38, Paws = 25, Tail = 12, Squash = 0.3f }),
        (0.52f, new Bearing { Shift = new(0, lunge * 0.16f, lunge), Pitch = 8, Nod = 14, Squash = -0.2f }),
        (0.72f, new Bearing { Shift = new(0, -0.03f, lunge * 0.72f), Nod = 8, Squash = 0.15f })).Triggers(0.48f);

    public static Move Pounce => Move.From(
        Rest, 1.6f,
        (0.55f, new Bearing { Shift = new(0, -0.12f, -0.2f), Nod = 10, Tail = 30, Jaw = 15 }),
        (0.78f, new Bearing { Shift = new(0, 0.6f, 0), Pitch = -22, Paws = 70, Jaw = 40 }),
        (1, new Bearing { Shift = new(0, -0.08f, 0.2f), Pitch = 6, Nod = 18 })).Triggers(0.62f, 0.97f);

    /// <summary>Rears up for some time and comes down with all its weight.</summary>
    public static Move Stomp(float rear) => Move.From(
        Rest, rear + 0.8f,
        (rear - 0.15f, new Bearing { Pitch = -52, Paws = 60, Jaw = 35, Wings = 35, Squash = -0.25f }),
        (rear + 0.03f, new Bearing { Shift = new(0, -0.1f, 0.1f), Pitch = 4, Nod = 16, Wings = -25, Squash = 0.35f })).Triggers(rear);

    /// <summary>Draws breath for some time and lets it out in pulses.</summary>
    public static Move Spit(float draw, int pulses = 1)
    {
        var sent = new Bearing { Shift = new(0, -0.05f, 0.14f), Pitch = 4, Nod = 12, Jaw = 42, Wings = -15, Squash = 0.35f };
        // With draw = 1 and pulses = 3 this is 1.9 s, the move lasts 2.35 s and the triggers fall
        // at 1, 1.3 and 1.6. There must be at least one pulse, or this key would come before the
        // one at draw + 0.03.
        var end = draw + pulses * 0.3f;
        return Move.From(Rest, end + 0.45f, (draw - 0.12f, new Bearing { Shift = new(0, 0.03f, -0.15f), Pitch = -20, Nod = -25, Paws = 25, Wings = 30, Squash = -0.3f }), (draw + 0.03f, sent), (end, sent))
            .Triggers([.. Enumerable.Range(0, pulses).Select(pulse => draw + pulse * 0.3f)]);
    }

    public static Move Sting => Move.From(
        Rest, 1.5f,
        (0.6f, new Bearing { Shift = new(0, 0, -0.15f), Tail = -35, Paws = 30 }),
        (0.74f, new Bearing { Shift = new(0, 0.08f, 0.35f), Pitch = 14, Tail = 52 }),
        (1, new Bearing { Shift = new(0, 0.05f, 0.3f), Pitch = 10, Tail = 46 })).Triggers(0.7f);

    public static Move Sweep => Move.From(
        Rest, 2.2f,
        (0.85f, new Bearing { Spin = -35, Shift = new(0, -0.08f, 0), Tail = 18, Wings = 25 }),
        (1.55f, new Bearing { Spin = 360, Shift = new(0, 0.05f, 0.2f), Wings = -15 })).Triggers(1.15f);

    /// <summary>Paws the ground, then runs ahead with its head down.</summary>
    public static Move Ram => Move.From(
        Rest, 1.7f,
        (0.25f, new Bearing { Nod = 25, Paws = 20 }),
        (0.7f, new Bearing { Shift = new(0, -0.08f, -0.25f), Nod = 30, Tail = 40 }),
        (0.95f, new Bearing { Shift = new(0, 0.12f, 0.1f), Nod = 30, Paws = 50 }),
        (1.15f, new Bearing { Pitch = -18, Nod = -30, Paws = 20 })).Triggers(0.75f, 1.05f);

    /// <param name="size">Larger creatures step more slowly.</param>
    public (string, Move)[] Moves(float size, string deathSound, Move attack, params Move[] skills)
    {
        var flinch = new Bearing { Shift = new(0, 0, -0.18f), Pitch = -14, Nod = -22, Jaw = 25, Paws = 15, Squash = 0.3f };
        // AirborneUp ends in this pose and AirborneDown begins with it, then ends in Fallen, where
        // AirborneBounce and Raise begin, so the clips join without a jump. They use Firm rather
        // than Acting, which keeps a falling flyer from beating its wings.
        var thrown = Fallen.Mix(flinch, 0.5f);
        return
        [
            .. Gaits(size),
            ("Stun", Acting(Move.Loop(1.44f, static (part, pose) => new Bearing { Nod = 25, Jaw = 15, Roll = 9 * MathF.Sin(part * MathF.Tau), Squash = 0.2f }.Apply(pose)))),
            ("Hitten", Acting(Move.From(Rest, 0.4f, (0.1f, Rest.Mix(flinch, 0.7f))))),
            ("KnockBack", Acting(Move.From(Rest, 0.65f, (0.12f, flinch)))),
            ("KnockDown", Firm(Move.From(Rest, 1.6f, (0.12f, flinch), (0.36f, Fallen), (1.1f, Fallen)))),
            ("AirborneUp", Firm(Move.Keyed((0, flinch), (0.25f, thrown)))),
            ("AirborneDown", Firm(Move.Keyed((0, thrown), (0.35f, Fallen)))),
            ("AirborneBounce", Firm(Move.From(Fallen, 0.35f, (0.15f, Fallen.Mix(thrown, 0.5f))))),
            ("Raise", Firm(Move.Keyed((0, Fallen), (0.7f, Rest)))),
            ("Die", Firm(Move.Keyed((0, Rest), (0.2f, flinch), (0.65f, Fallen), (0.78f, Fallen.Mix(thrown, 0.2f)), (0.95f, Fallen))).Dying($"SFX#Fight#Die{deathSound}")),
            .. Monster.Actions(Acting(attack), [.. skills.Select(Acting)]),
        ];
    }

    public (string, Move)[] Gaits(float size)
    {
        // The square root gives a creature of size 4 twice the cycle: 0.42 s becomes 0.84 s. Size
        // must be above 0.
        var cycle = Cycle * MathF.Sqrt(size);
        return [("Idle", Going(Hovers ? cycle * 1.5f : 1.8f, 0)), ("Walk", Going(cycle * 1.8f, 0.5f)), ("Move", Going(cycle, 1))];
    }

    /// <summary>
    /// Wrap a move only once, or a flyer's gait is added twice. Beats are counted in the plain
    /// Cycle, whatever the size: a 1.2 s bite holds 1.2 / 0.36, about 3.3 of them.
    /// </summary>
    public Move Acting(Move move) => !Hovers ? Firm(move) : Firm(move with
    {
        At = (part, pose) =>
        {
            move.At(part, pose);
            Gait(part * move.Length / Cycle * MathF.Tau, 0, pose);
        },
    });

    /// <summary>
    /// Has to run after the move has written its pose, whose scale it pulls towards 1. With a
    /// Softness of 0.4, a scale of 0.7 becomes 0.88.
    /// </summary>
    private Move Firm(Move move) => move with
    {
        At = (part, pose) =>
        {
            move.At(part, pose);
            pose.Scale = Vector3.Lerp(Vector3.One, pose.Scale, Softness);
        },
    };

    private Move Going(float length, float effort) => Move.Loop(length, (part, pose) => Gait(part * MathF.Tau, effort, pose));

    private static void Hop(float angle, float effort, Pose pose)
    {
        var squash = MathF.Cos(angle) * (0.06f + 0.18f * effort);
        pose.Scale = new(1 + squash * 0.6f, 1 - squash, 1 + squash * 0.6f);
        // The lift stays 0 while the cosine is above 0.3, so the body is still squashed on the
        // ground before it leaves. Dividing by 1.3 brings the peak, at a cosine of -1, to 0.42 at
        // full effort.
        pose.Hips = new(0, 0.42f * effort * MathF.Max(0, 0.3f - MathF.Cos(angle)) / 1.3f, 0);
        pose[Bones.Head] = new(MathF.Sin(angle) * (3 + 8 * effort), 0, 0);
    }

    private static void Trot(float angle, float effort, Pose pose)
    {
        // Diagonal legs form a pair, the second pair half a cycle after the first. The hind legs
        // run 0.5 radians ahead of the front ones.
        Leg(Bones.ArmL, angle);
        Leg(Bones.ThighR, angle + 0.5f);
        Leg(Bones.ArmR, angle + MathF.PI);
        Leg(Bones.ThighL, angle + MathF.PI + 0.5f);
        var (sine, cosine) = MathF.SinCos(angle);
        pose.Hips = new(0, -0.01f + 0.008f * sine - 0.04f * effort * MathF.Abs(cosine), 0);
        pose[Bones.Head] = new(3 * cosine + 10 * effort, 5 * sine * (1 - effort), 0);
        pose[Bones.Jaw] = new(5 + 4 * sine + 8 * effort, 0, 0);
        pose[Bones.Tail] = pose[Bones.TailEnd] = new(10 * effort, 12 * sine, 0);
        pose.TurnBoth(Bones.WingR, 0, 0, (6 + 14 * effort) * sine);

        void Leg(Bones upper, float phase)
        {
            pose[upper] = new(-44 * effort * MathF.Cos(phase), 0, 0);
            // Relies on the lower joint following the upper one in Bones. It bends only while the
            // sine is negative, as the upper joint returns from 44 to -44 at full effort.
            pose[upper + 1] = new(60 * effort * MathF.Max(0, -MathF.Sin(phase)), 0, 0);
        }
    }

    private static void Scuttle(float angle, float effort, Pose pose)
    {
        Bones[] legs = [Bones.FrontLegR, Bones.MiddleLegR, Bones.ThighR];
        for (var i = 0; i < legs.Length; i++)
        {
            // Neighbours on one side are half a cycle apart, and the two sides lift on opposite
            // signs of the sine. So the first and last legs of one side rise with the middle leg
            // of the other, while three stay down.
            var (lift, swing) = MathF.SinCos(angle + i * MathF.PI);
            pose[legs[i]] = new Vector3(0, -26 * swing, 18 * MathF.Max(0, -lift)) * effort;
            pose[Rig.Opposite(legs[i])] = new Vector3(0, -26 * swing, -18 * MathF.Max(0, lift)) * effort;
        }
        pose.Hips = new(0, 0.012f * MathF.Sin(angle), 0);
        pose[Bones.Tail] = pose[Bones.TailEnd] = new(4 * MathF.Sin(angle), 0, 0);
        pose.TurnBoth(Bones.ArmR, -6 * MathF.Cos(angle), 5 * MathF.Sin(angle));
    }

    /// <summary>
    /// Adds to hips and tail where the other gaits assign, because Acting runs it over a move's
    /// finished pose. The wing tips turn a quarter cycle apart from the wings.
    /// </summary>
    private static void Flap(float angle, float effort, Pose pose)
    {
        pose.Hips += new Vector3(0, -0.06f * MathF.Sin(angle), 0);
        pose[Bones.Hips] += new Vector3(28 * effort, 0, 0);
        pose[Bones.Tail] += new Vector3(8 * MathF.Cos(angle), 0, 10 * MathF.Sin(angle));
        pose.TurnBoth(Bones.WingR, 0, 0, 38 * MathF.Sin(angle));
        pose.TurnBoth(Bones.WingTipR, 0, 0, -28 * MathF.Cos(angle));
    }
}
