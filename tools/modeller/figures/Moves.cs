/*
 * Builds the poses and timed moves that two-legged figures share. Named stances grow out of one
 * neutral stance through Low, Both, Mix and with; moves then string them together as keyframes, or
 * compute a pose for any moment of a loop. OfHeroes and Reactions return lists of names and moves,
 * and Reactions takes the guard as a parameter, so monsters reuse it with their own. Static fields
 * are filled in textual order, so a stance has to stand above each field whose initialiser reads
 * it.
 */
namespace Modeller;

/// <summary>What everybody on two legs does, whatever he fights with.</summary>
public static class Moves
{
    /// <summary>
    /// The root of the other stances, which copy it, directly or through Ready, Lying and Kneeling,
    /// and change only what they name. Moved below them, it would still be unset when their
    /// initialisers read it.
    /// </summary>
    public static readonly Stance Stand = new();

    /// <summary>On guard, a blade held ahead.</summary>
    public static readonly Stance Ready = Stand.Low(0.07f) with
    {
        Twist = 14,
        Lean = 6,
        Right = new(68, 56, -118, -14, 10),
        Left = new(70, 60, -110, -16),
        FootL = new(0.19f, 0, 0.2f),
        FootR = new(0.2f, 0, -0.18f),
    };

    private static readonly Stance Shaken = Ready.Low(0.08f, -0.12f).Both(new(48, 60, -90, -35, 20)) with { Lean = -26, Nod = -12, Twist = -12 };
    private static readonly Stance Lying = Stand.Both(new(35, 12, -10, 0, 90)) with { Tumble = -88, Shift = new(0, -0.82f, -0.2f), FootL = new(0.2f, 0.1f, 0.06f), Cape = -14 };
    private static readonly Stance Thrown = Lying.Both(new(20, 40, -70, -30, 30)) with { Tumble = -62, Shift = new(0, -0.25f, -0.1f), Lean = 14, FootR = new(0.16f, 0.25f, 0.3f) };
    private static readonly Stance Sitting = Lying.Both(new(130, 20, -90, -20)) with { Tumble = -50, Lean = 60, Shift = new(0, -0.78f, -0.2f), FootL = new(0.18f, 0.35f, 0.3f), FootR = new(0.18f, 0.3f, 0.3f) };
    private static readonly Stance Kneeling = Stand.Low(0.48f).Both(new(62, 30, -80)) with { Lean = 30, FootL = new(0.16f, 0, 0.3f), FootR = new(0.15f, 0.06f, -0.4f) };
    /// <summary>
    /// Nod of -50 takes back most of the Tumble of 68, so the head looks ahead in flight.
    /// FlySecond_01 tumbles on to -292, which is 68 - 360: a full roll that comes out in this same
    /// attitude.
    /// </summary>
    private static readonly Stance Soaring = Stand.Both(new(104, 14, -60, -22)) with { Tumble = 68, Nod = -50, Cape = 6, FootL = new(0.1f, 0.1f, -0.15f), FootR = new(0.1f, 0.02f, -0.05f) };

    public static readonly Move Walk = Move.Loop(1.04f, static (part, pose) => Stride(part, pose, reach: 26, knee: 46, bounce: 0.02f, lean: 2, arm: 22, elbow: 16)).Steps();
    public static readonly Move Run = Move.Loop(0.58f, static (part, pose) => Stride(part, pose, reach: 52, knee: 92, bounce: 0.055f, lean: 15, arm: 42, elbow: 74)).Steps();

    public static readonly Move Cheer = Move.From(
        Stand, 1.8f,
        (0.3f, Stand.Low(0.1f) with { Right = new(40, 120, -100) }),
        (0.55f, Stand with { Right = new(-72, 10, -3, 0, 90), Lean = -8, Nod = -14 }),
        (1.3f, Stand with { Right = new(-66, 24, 5, 0, 90), Lean = -6, Nod = -10 }));

    /// <summary>How a fighter takes blows and falls.</summary>
    public static (string, Move)[] Reactions(Stance guard, string deathSound) =>
    [
        ("Hitten", Move.From(guard, 0.4f, (0.1f, guard.Mix(Shaken, 0.7f)))),
        ("KnockBack", Move.From(guard, 0.65f, (0.1f, Shaken), (0.35f, guard.Low(0.2f, -0.08f) with { Lean = 22 }))),
        ("KnockDown", Move.From(guard, 1.7f, (0.15f, Thrown), (0.35f, Lying), (0.85f, Lying), (1.1f, Sitting), (1.35f, Kneeling))),
        ("Stun", Move.Loop(1.6f, Dazed)),
        ("AirborneUp", Move.Keyed((0, Shaken), (0.25f, Thrown))),
        ("AirborneDown", Move.Keyed((0, Thrown), (0.35f, Thrown.Mix(Lying, 0.7f)))),
        ("AirborneBounce", Move.Keyed((0, Thrown.Mix(Lying, 0.7f)), (0.06f, Lying), (0.2f, Lying.Mix(Thrown, 0.3f)), (0.36f, Lying))),
        ("Raise", Move.Keyed((0, Lying), (0.4f, Sitting), (0.8f, Kneeling), (1.3f, guard))),
        ("Die", Move.Keyed((0, guard), (0.2f, Shaken), (0.6f, Kneeling with { Nod = 25 }), (1.05f, Lying), (1.15f, Lying.Mix(Thrown, 0.1f)), (1.3f, Lying)).Dying(deathSound)),
    ];

    /// <summary>What all heroes share; a class has its own guard, blows and skills.</summary>
    public static (string, Move)[] OfHeroes() =>
    [
        ("Idle", Breathing(Ready, 1.8f)),
        ("StandIdle", Breathing(Stand, 3)),
        ("Walk", Walk),
        ("Move", Run),
        ("Sprint", Move.Loop(0.5f, static (part, pose) => Stride(part, pose, reach: 60, knee: 105, bounce: 0.06f, lean: 26, arm: 55, elbow: 85)).Steps()),
        ("SprintIdle", Move.Keyed((0, Landing), (0.2f, Leaping), (0.45f, Leaping with { Shift = new(0, 0.36f, 0), Lean = 12 }), (0.7f, Landing)).With(new(0.02f, "OnStepR"), new(0.66f, "OnStepL"))),
        ("Dash", Move.Keyed((0, Ready), (0.1f, Blows.Rush(Ready))).With(new MotionEvent(0, "OnDashStart"))),
        ("Attack", Blows.Cut(Ready, 50)),
        .. Reactions(Ready, ""),
        ("Cheer", Cheer),
        ("Present", Cheer.Triggers(0.5f)),
        ("Wave", Move.From(Stand, 2, (0.4f, Waving(12)), (0.7f, Waving(-14)), (1, Waving(14)), (1.3f, Waving(-14)), (1.55f, Waving(8)))),
        ("Bow", Move.From(Stand, 2, (0.6f, Bowing), (1.2f, Bowing))),
        ("Flex", Move.From(Stand, 2.2f, (0.5f, Flexing), (0.8f, Flexing with { Twist = 8, Nod = 4 }), (1.5f, Flexing))),
        ("LookAround", Move.From(Stand, 3, (0.7f, Stand with { Twist = 40, Spin = 12 }), (1.2f, Stand with { Twist = 44, Spin = 12, Nod = -8 }), (2.1f, Stand with { Twist = -40, Spin = -12 }))),
        ("Harvest", Move.From(Stand, 1.5f, (0.35f, Kneeling), (0.6f, Picking(0)), (0.85f, Picking(1)), (1.1f, Kneeling)).Triggers(0.85f)),
        ("Gather", Move.Loop(1.1f, static (part, pose) => Picking(0.5f + 0.5f * MathF.Sin(part * MathF.Tau)).Apply(pose))),
        ("Charm", Move.From(Ready, 0.9f, (0.22f, Praying), (0.6f, Praying)).Triggers(0.25f)),
        ("Returning", Breathing(Stand.Both(new(38, 110, -70, 10, -35)) with { Nod = 20, Cape = 16 }, 2)),
        ("FlyStart_01", Move.Keyed((0, Stand), (0.25f, Kneeling), (0.5f, Stand.Aloft(0.3f) with { Nod = -25 }), (1, Soaring))),
        ("FlyLoop", Move.Loop(1.4f, static (part, pose) => (Soaring with { Shift = new(0, 0.07f * MathF.Sin(part * MathF.Tau), 0) }).Apply(pose))),
        ("FlySecond_01", Move.From(Soaring, 1.3f, (0.25f, Soaring with { Tumble = 85 }), (1.1f, Soaring with { Tumble = -292 }))),
        ("FlyEnd_01", Move.Keyed((0, Soaring), (0.5f, Stand.Aloft(0.1f) with { Tumble = -12 }), (0.8f, Kneeling), (1.2f, Stand))),
    ];

    /// <summary>
    /// Lays small waves over the given stance instead of replacing it, so it fits any guard. The
    /// hips move between 0 and 0.016 below the stance's own height, never above it, and Cape gains
    /// between 0 and 4.
    /// </summary>
    public static Move Breathing(Stance stance, float length) => Move.Loop(length, (part, pose) =>
    {
        // Sway trails breath by 0.8 radians, about an eighth of the cycle: breath peaks at part
        // 0.25, sway near 0.38. Both make one full turn over the loop, so its end meets its
        // beginning.
        var (breath, sway) = (MathF.Sin(part * MathF.Tau), MathF.Sin(part * MathF.Tau - 0.8f));
        (stance with
        {
            Hips = stance.Hips + new Vector3(0.008f * sway, -0.008f - 0.008f * breath, 0),
            Lean = stance.Lean + 1.5f * breath,
            Twist = stance.Twist + 2 * sway,
            Cape = stance.Cape + 2 + 2 * sway,
            Right = stance.Right with { Bend = stance.Right.Bend + 3 * sway },
            Left = stance.Left with { Bend = stance.Left.Bend + 3 * sway },
        }).Apply(pose);
    });

    private static readonly Stance Landing = Stand.Low(0.14f, 0.08f) with { Lean = 24, Cape = 40, Right = new(35, 85, -90), Left = new(125, 75, -90), FootL = new(0.12f, 0, 0.3f), FootR = new(0.13f, 0.3f, -0.45f) };
    private static readonly Stance Leaping = Stand.Aloft(0.3f) with { Lean = 20, Nod = -12, Cape = 55, Right = new(8, 60, -90), Left = new(150, 40, -90, -25), FootL = new(0.12f, 0.32f, 0.5f), FootR = new(0.13f, 0.5f, -0.45f) };
    private static readonly Stance Bowing = Stand with { Lean = 38, Nod = 16, Left = new(58, 105, -85, 0, -40) };
    private static readonly Stance Praying = Ready with { Left = new(-72, 14, -30, 12), Twist = -6, Lean = -6, Nod = -12 };
    private static readonly Stance Flexing = Stand.Both(new(0, 78, -120)) with { Lean = -7, Nod = -6 };

    private static Stance Waving(float tilt) => Stand with { Left = new(-48, 38, -85, 18 + tilt), Nod = -6, Twist = 8 };

    /// <summary>
    /// Pull runs from 0 to 1: Lean falls from 44 to 32 while the arm's second angle rises from 10
    /// to 90. Harvest uses the two ends as keys; Gather feeds in a sine squeezed into the same
    /// range.
    /// </summary>
    private static Stance Picking(float pull) => Kneeling with { Lean = 44 - 12 * pull, Left = new(52, 10 + 80 * pull, -90, 0) };

    private static void Dazed(float part, Pose pose)
    {
        var (sine, cosine) = MathF.SinCos(part * MathF.Tau);
        (Stand.Both(new(88, 8, -70)) with { Hips = new(0.06f * sine, -0.1f, 0.04f * cosine), Lean = 22 + 8 * cosine, Twist = 18 * sine, Nod = 24 }).Apply(pose);
    }

    /// <summary>One step with each foot; the left one comes down at the beginning, the right one in the middle.</summary>
    private static void Stride(float part, Pose pose, float reach, float knee, float bounce, float lean, float arm, float elbow)
    {
        Step(part, Bones.ThighL, Bones.ShinL, Bones.FootL);
        Step(part + 0.5f, Bones.ThighR, Bones.ShinR, Bones.FootR);
        var (sine, cosine) = MathF.SinCos(part * MathF.Tau);
        // Runs twice per cycle, once for each foot, so the body sinks with every step; the 0.6
        // puts the lowest point shortly before a foot lands.
        var twice = MathF.Cos(part * MathF.Tau * 2 + 0.6f);
        pose.Hips = new(0.012f * sine, -bounce * (0.5f + 0.5f * twice) - reach * 0.0007f, 0);
        // From here to the head the turns are balanced against each other. Added up along the
        // spine, the cosine terms give 7 - 6 - 8 = -7 at the chest, against the hips, and 0 at the
        // head, so the face keeps looking ahead. The lean sums to 1.2 times its value at the
        // chest, but to 0.3 at the head.
        pose[Bones.Hips] = new(lean * 0.4f, 7 * cosine, 2.5f * sine);
        pose[Bones.Spine] = new(lean * 0.5f, -6 * cosine, -2 * sine);
        pose[Bones.Chest] = new(lean * 0.3f, -8 * cosine, 0);
        pose[Bones.Head] = new(-lean * 0.9f, 7 * cosine, 0);
        // Negative is forward, as for the thighs, so each arm swings against the leg on its own
        // side: at part 0 the left leg is ahead and the left arm behind.
        pose[Bones.ArmL] = new(-arm * -cosine, 0, -9);
        pose[Bones.ArmR] = new(-arm * cosine, 0, 11);
        pose[Bones.ForearmL] = new(-elbow * (1 - 0.25f * cosine), 0, 0);
        pose[Bones.ForearmR] = new(-elbow * (0.8f + 0.2f * cosine), 0, 0);
        pose[Bones.HandR] = new(elbow * 0.55f, 0, 0);
        // The three cape bones swing in the rhythm of the steps, each later and wider than the one
        // above, by 3, 5 and 8, so a wave runs down the cloth.
        pose[Bones.Cape] = new(6 + lean * 0.9f + 3 * twice, 0, 2 * sine);
        pose[Bones.CapeMiddle] = new(4 + lean * 0.3f + 5 * MathF.Sin(part * MathF.Tau * 2), 0, 2 * cosine);
        pose[Bones.CapeEnd] = new(2 + lean * 0.2f + 8 * MathF.Sin(part * MathF.Tau * 2 - 0.9f), 0, 3 * sine);

        void Step(float phase, Bones thigh, Bones shin, Bones foot)
        {
            var (swing, ahead) = MathF.SinCos(phase * MathF.Tau);
            // Swing is negative in the second half of the phase, while the leg comes forward; only
            // then does the knee bend beyond 6. The Max is needed as well because a negative base
            // with the power 1.3 gives NaN.
            var bend = 6 + knee * MathF.Pow(MathF.Max(0, -swing), 1.3f);
            // At phase 0 Walk gives -26 * 0.88, about -23, the leg ahead; at 0.5 it gives about
            // +29, the leg behind. The last term hurries the thigh forward in mid-swing.
            var forward = -reach * (ahead - 0.12f) - MathF.Max(0, -swing) * reach * 0.35f;
            pose[thigh] = new(forward, 0, 0);
            pose[shin] = new(bend, 0, 0);
            pose[foot] = new(-(forward + bend) * 0.55f + MathF.Max(0, -ahead) * reach * 0.35f, 0, 0);
        }
    }
}
