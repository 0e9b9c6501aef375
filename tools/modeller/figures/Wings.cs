/*
 * Builds a feathered wing, skinned to a small rig of its own, and writes it to a file with five
 * movements. The public saves differ in colours and dyes; the private Save pairs the shape Wing
 * returns and hands it to Rig. Shoulder and Wrist place both bones and mesh, so moving them moves
 * the two together.
 */
namespace Modeller;

/// <summary>Feathered wings that are worn on the back, with bones and movements of their own.</summary>
public static class Wings
{
    private static readonly Vector3 Shoulder = new(0.06f, 0, -0.03f), Wrist = new(0.48f, 0.36f, -0.1f);

    /// <summary>
    /// Static fields are set in the order they are written, so this must stay below Shoulder and
    /// Wrist, or it would read zeros.
    /// </summary>
    private static readonly Rig Rig = new(new(Bones.Hips, Bones.Root, Vector3.Zero), new(Bones.WingR, Bones.Hips, Shoulder), new(Bones.WingTipR, Bones.WingR, Wrist));

    public static void Save(string path) => Save(path, Wing(Look.Hex("F6F2E8"), Look.Hex("E8C070")));

    public static void SaveNight(string path) => Save(path, Wing(Look.Hex("39468E"), Look.Hex("F0D48A")));

    /// <summary>For costumes, which dye them.</summary>
    public static void SaveDyed(string path) => Save(path, Wing(new(1, 1, 1), new(0.6f, 0.6f, 0.6f)).Dyed(Dye.Cloth), (Color.White, Color.White, Color.White));

    private static void Save(string path, Shape wing, (Color, Color, Color)? dyes = null) => Rig.Save(
        path,
        [("SkinnedMesh", wing.Paired())],
        [
            ("Idle", Beating(3.4f, back: 62, fold: -52, beat: 3)),
            ("CombatIdle", Beating(1.9f, back: 28, fold: -14, beat: 7)),
            ("Fly", Beating(0.7f, back: 8, fold: 0, beat: 34)),
            ("FlySecond", Sweep()),
            ("Die", Sink()),
        ],
        crease: 30,
        dyes: dyes);

    private static Shape Wing(Color feathers, Color tips)
    {
        var wing = Shape.Tube(5, tips, new(Shoulder.X, Shoulder.Y, Shoulder.Z, 0.045f, Bones.WingR), new(Wrist.X, Wrist.Y, Wrist.Z, 0.035f, Bones.WingR));
        for (var i = 0; i < 10; i++)
        {
            var length = 0.22f + i * 0.028f;
            // Paint must come before Turn and Move, as its test needs Y to run along the unturned
            // feather.
            var feather = Shape.Egg(new(0, -length * 0.9f, 0), new(0.07f, length, 0.014f), feathers, i < 5 ? Bones.WingR : Bones.WingTipR)
                .Paint((place, color) => place.Y < -length * 1.5f ? tips : color);
            // Feathers 0 to 4 are spread along the arm, from 1/6 to 5/6 of the way; from 5 on, Min
            // keeps the root at the wrist, where WingTipR sits. Their angles run from 0 to 20
            // degrees, then from 33 to 109.
            wing.Add(feather.Turn(0, 0, i < 5 ? i * 5 : i * 19 - 62).Move(Vector3.Lerp(Shoulder, Wrist, MathF.Min(1, (i + 1) / 6f))));
        }
        return wing;
    }

    /// <summary>One wide stroke: far back, all the way to the front, and out again.</summary>
    private static Move Sweep() => new(0.9f, static (part, pose) =>
    {
        // The sine is 0 at half time, so the weaker return joins without a jump: 8 + 62 = 70
        // degrees at a quarter, 8 - 46.5 = -38.5 at three quarters.
        var stroke = MathF.Sin(part * MathF.Tau) * (part < 0.5f ? 1 : 0.75f);
        pose.TurnBoth(Bones.WingR, 0, 8 + 62 * stroke, 12 * MathF.Sin(part * MathF.PI));
        pose.TurnBoth(Bones.WingTipR, 0, -30 * MathF.Cos(part * MathF.Tau), 0);
    });

    /// <summary>They lose their hold and come to lie on the back.</summary>
    private static Move Sink() => new(1.1f, static (part, pose) =>
    {
        // Quick at first, then settling: at half time 1 - 0.5 * 0.5 * 0.5 = 0.875 of the fall is
        // done. The 28 and -14 below are CombatIdle's back and fold, so the fall begins near that
        // pose.
        var fallen = 1 - MathF.Pow(1 - part, 3);
        pose.TurnBoth(Bones.WingR, 0, 28 + 40 * fallen, -58 * fallen);
        pose.TurnBoth(Bones.WingTipR, 0, 0, -14 - 30 * fallen);
    });

    private static Move Beating(float length, float back, float fold, float beat) => Move.Loop(length, (part, pose) =>
    {
        var (sine, cosine) = MathF.SinCos(part * MathF.Tau);
        pose.TurnBoth(Bones.WingR, 0, back + beat * sine);
        // The negative cosine trails the sine by a quarter of a beat, so the tip follows the arm,
        // at 0.6 of its swing. Both make one full turn per loop, so its end meets its start.
        pose.TurnBoth(Bones.WingTipR, 0, -beat * 0.6f * cosine, fold);
    });
}
