/*
 * Makes each hairstyle as a chain of calls on Strands, which ToShape ends by turning the locks
 * into one mesh. Places on the skull are pairs of degrees: the first goes around the head, with 0
 * at the face and 180 behind, and the second goes down from the crown. Nearly every style starts
 * from Capped, which covers the skull as far as Line, and lays locks, tufts, tails or plaits over
 * it. The lists hold functions, so a style is built only when it is called.
 */
namespace Modeller;

/// <summary>The hair that players can choose. It fits every face, so it is made for a plain skull.</summary>
public static class Hairs
{
    private static readonly Skull Plain = new();
    /// <summary>
    /// Where gathered hair meets, high behind the crown or at the nape. Gather and the Tail or
    /// Plait after it must name the same place, or the tail would hang apart from its hair.
    /// </summary>
    private static readonly (float, float) High = (180, 38), Low = (180, 96);

    /// <summary>
    /// Headgear.Hat takes the first of these for the hair below its brim, so another order changes
    /// the hat as well.
    /// </summary>
    public static readonly Func<Shape>[] Women = [Flowing, Ponytail, Bob, Plait, Pixie, Bun];
    public static readonly Func<Shape>[] Men = [Swept, Shoulder, Crest, Topknot, Cropped, Warrior];

    /// <summary>What is left to the bald, from ear to ear.</summary>
    public static Shape Tonsure() => new Strands(Plain).Comb(15, (68, 292), (66, 112), 0.034f, 0.01f, hang: 0.012f).ToShape();

    /// <summary>High on the forehead, round the ears, down to the nape.</summary>
    private static float Line(float around) => (MathF.Abs(around) > 180 ? 360 - MathF.Abs(around) : MathF.Abs(around)) switch
    {
        < 60 and var front => float.Lerp(53, 63, front / 60),
        < 84 and var temple => float.Lerp(63, 92, (temple - 60) / 24),
        < 112 and var ear => float.Lerp(92, 86, (ear - 84) / 28),
        < 140 and var behind => float.Lerp(86, 122, (behind - 112) / 28),
        _ => 124,
    };

    /// <summary>
    /// Line folds the angle onto one side first, so 288 counts as 72, halfway from temple to ear,
    /// and the cap ends there at 77.5 degrees. Both sides therefore get the same edge.
    /// </summary>
    private static Strands Capped(float lift = 0.007f, float brightness = 0.6f) => new Strands(Plain).Cap(Line, lift, brightness);

    /// <summary>
    /// Locks at the sides come in pairs, with the range and the drift both negated; change one and
    /// the other must follow. The two fringes drift apart, which leaves a parting near the middle.
    /// </summary>
    private static Shape Flowing() => Capped()
        .Comb(11, (108, 252), (12, 96), 0.036f, 0.014f, hang: 0.26f, curl: 0.006f)
        .Comb(8, (118, 242), (20, 100), 0.036f, 0.022f, hang: 0.2f, curl: 0.006f)
        .Comb(4, (34, 92), (8, 92), 0.034f, 0.013f, drift: 14, hang: 0.07f)
        .Comb(4, (-92, -34), (8, 92), 0.034f, 0.013f, drift: -14, hang: 0.07f)
        .Comb(3, (0, 24), (12, 68), 0.03f, 0.016f, drift: 44)
        .Comb(3, (-28, -8), (12, 68), 0.03f, 0.016f, drift: -36)
        .ToShape();

    /// <summary>
    /// The small egg covers the knot. Its 180 and 38 repeat High, so they must be moved together.
    /// </summary>
    private static Shape Ponytail() => Capped()
        .Gather(20, (-172, 172), Line, High)
        .Tail(9, High, 0.34f, 0.036f)
        .Comb(1, (58, 58), (52, 92), 0.02f, 0.012f, drift: 12, hang: 0.05f)
        .Comb(1, (-58, -58), (52, 92), 0.02f, 0.012f, drift: -12, hang: 0.05f)
        .Comb(4, (-30, 26), (30, 70), 0.026f, 0.014f, drift: 18)
        .Add(Shape.Egg(Plain.At(180, 38, 0.016f), new(0.02f), Strands.Shade(0.5f), Bones.Head))
        .ToShape();

    /// <summary>
    /// A range across the back is written past 180, as 72 to 288. From 72 to -72 it would cross the
    /// face instead. The fringe ends at 74, well below the hairline of 53, and so covers the
    /// forehead.
    /// </summary>
    private static Shape Bob() => Capped()
        .Comb(13, (72, 288), (10, 98), 0.038f, 0.016f, hang: 0.065f, thickness: 0.02f, flare: -0.35f)
        .Comb(9, (78, 282), (24, 94), 0.038f, 0.024f, hang: 0.045f, thickness: 0.02f, flare: -0.35f)
        .Comb(2, (58, 66), (8, 92), 0.034f, 0.015f, drift: 6, hang: 0.045f, flare: -0.3f)
        .Comb(2, (-66, -58), (8, 92), 0.034f, 0.015f, drift: -6, hang: 0.045f, flare: -0.3f)
        .Comb(7, (-48, 48), (10, 74), 0.03f, 0.017f)
        .ToShape();

    /// <summary>
    /// A range with two equal ends, such as 62 to 62, sets a single lock before the ear.
    /// </summary>
    private static Shape Plait() => Capped()
        .Gather(20, (-172, 172), Line, Low)
        .Comb(4, (4, 44), (14, 70), 0.03f, 0.015f, drift: 34)
        .Comb(3, (-40, -8), (14, 70), 0.03f, 0.015f, drift: -34)
        .Comb(1, (62, 62), (54, 96), 0.022f, 0.012f, drift: 10, hang: 0.05f)
        .Comb(1, (-62, -62), (54, 96), 0.022f, 0.012f, drift: -10, hang: 0.05f)
        .Plait(Low, 0.3f, 0.05f)
        .ToShape();

    /// <summary>
    /// The whole fringe drifts one way, so it is swept across the forehead without a parting.
    /// </summary>
    private static Shape Pixie() => Capped()
        .Comb(11, (96, 264), (6, 114), 0.034f, 0.014f)
        .Comb(3, (50, 88), (8, 96), 0.03f, 0.013f, drift: 8)
        .Comb(3, (-88, -50), (8, 96), 0.03f, 0.013f, drift: -8)
        .Comb(6, (-62, 22), (8, 74), 0.034f, 0.019f, drift: 34)
        .ToShape();

    private static Shape Bun() => Capped()
        .Gather(20, (-172, 172), Line, High)
        .Add(Shape.Egg(Plain.At(180, 36, 0.034f), new(0.044f, 0.042f, 0.04f), Strands.Shade(0.78f), Bones.Head, 2))
        .Tufts(8, (150, 26), (210, 26), new(0, -0.4f, -0.6f), 0.05f, 0.03f, Vector3.UnitX)
        .Comb(1, (64, 64), (56, 96), 0.02f, 0.012f, drift: 10, hang: 0.09f, curl: 0.006f)
        .Comb(1, (-64, -64), (56, 96), 0.02f, 0.012f, drift: -10, hang: 0.09f, curl: 0.006f)
        .Comb(3, (2, 34), (12, 68), 0.028f, 0.015f, drift: 40)
        .Comb(3, (-34, -6), (12, 68), 0.028f, 0.015f, drift: -40)
        .ToShape();

    /// <summary>
    /// The three rows of tufts go from the forehead back. The first stands steepest, and each one
    /// behind it leans further back, with its upward part falling from 1.5 to 0.2.
    /// </summary>
    private static Shape Swept() => Capped()
        .Comb(9, (100, 260), (8, 108), 0.034f, 0.012f)
        .Comb(4, (40, 92), (6, 78), 0.032f, 0.012f, drift: 10)
        .Comb(4, (-92, -40), (6, 78), 0.032f, 0.012f, drift: -10)
        .Tufts(10, (-50, 52), (54, 52), new(0.3f, 1.5f, -0.9f), 0.08f, 0.026f, Vector3.UnitX)
        .Tufts(9, (-58, 43), (62, 43), new(0.4f, 0.8f, -1.1f), 0.08f, 0.03f, Vector3.UnitX)
        .Tufts(7, (-80, 31), (80, 31), new(0.4f, 0.2f, -1.3f), 0.08f, 0.034f, Vector3.UnitX)
        .ToShape();

    private static Shape Shoulder() => Capped()
        .Comb(11, (96, 264), (12, 98), 0.036f, 0.013f, hang: 0.13f, curl: 0.004f)
        .Comb(7, (112, 248), (20, 100), 0.036f, 0.02f, hang: 0.1f, curl: 0.004f)
        .Comb(4, (42, 92), (8, 90), 0.034f, 0.014f, drift: 10, hang: 0.05f)
        .Comb(4, (-92, -42), (8, 90), 0.034f, 0.014f, drift: -10, hang: 0.05f)
        .Comb(3, (4, 26), (10, 72), 0.03f, 0.015f, drift: 48)
        .Comb(3, (-26, -4), (10, 72), 0.03f, 0.015f, drift: -48)
        .ToShape();

    /// <summary>
    /// The crest takes two rows because the angle around jumps from 0 to 180 at the crown: one
    /// climbs from the forehead, the other goes down to the nape.
    /// </summary>
    private static Shape Crest() => Capped(0.005f, 0.5f)
        .Tufts(5, (0, 50), (0, 6), new(0, 0.7f, -0.25f), 0.085f, 0.05f, Vector3.UnitZ)
        .Tufts(8, (180, 6), (180, 108), new(0, 0.25f, -0.5f), 0.08f, 0.05f, Vector3.UnitY)
        .Tufts(4, (24, 46), (156, 28), new(-0.5f, 0.8f, -0.5f), 0.05f, 0.04f, Vector3.UnitZ)
        .Tufts(4, (-24, 46), (-156, 28), new(0.5f, 0.8f, -0.5f), 0.05f, 0.04f, Vector3.UnitZ)
        .ToShape();

    /// <summary>
    /// The limit of 74 starts the gathered hair above the ears, where Line would reach 92, and
    /// leaves the sides to the cap alone.
    /// </summary>
    private static Shape Topknot() => Capped(0.005f, 0.52f)
        .Gather(14, (-108, 108), static around => MathF.Min(Line(around), 74), High, lift: 0.009f)
        .Add(Shape.Egg(Plain.At(180, 36, 0.02f), new(0.03f, 0.034f, 0.03f), Strands.Shade(0.85f), Bones.Head, 2))
        .Tail(4, High, 0.09f, 0.026f, 0.05f)
        .ToShape();

    private static Shape Cropped() => Capped(0.006f, 0.6f)
        .Comb(13, (74, 286), (8, 104), 0.03f, 0.007f, thickness: 0.01f)
        .Comb(11, (-74, 62), (10, 64), 0.026f, 0.012f, drift: 16)
        .Comb(7, (-70, 40), (4, 46), 0.03f, 0.02f, drift: 30)
        .ToShape();

    /// <summary>
    /// Starting at 52 all along, the hair is drawn back as a band over the crown. At 70 degrees
    /// around, Line is about 75, so the sides below show only the cap.
    /// </summary>
    private static Shape Warrior() => Capped(0.005f, 0.52f)
        .Gather(12, (-70, 70), static _ => 52, Low, lift: 0.011f)
        .Plait(Low, 0.2f, 0.045f)
        .ToShape();
}
