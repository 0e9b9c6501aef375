/*
 * Describes the figure's movements as functions from a part of their length, 0 to 1, to a pose,
 * and writes them out as clips. Idle and Stride work the pose out from sines, so that it ends as
 * it began; the others go through Keyed, which blends between fixed poses. Write samples a Move at
 * a steady rate, with a new Pose for each frame, and passes turns and hip places to the GlbWriter.
 * The fixed poses build on one another: a base such as Stand or Lunge comes first, then single
 * bones are overwritten.
 */
namespace Modeller;

/// <summary>How a body stands at one moment: turns of bones in degrees, and how far the hips are from their place.</summary>
public sealed class Pose
{
    public Dictionary<Bones, Vector3> Turns { get; } = [];
    public Vector3 Hips { get; set; }

    /// <summary>
    /// A bone that was never set reads as zero, so += also works on it, as Idle does with the cape.
    /// </summary>
    public Vector3 this[Bones bone]
    {
        get => Turns.GetValueOrDefault(bone);
        set => Turns[bone] = value;
    }
}

/// <summary>
/// A movement of the figure. About x, limbs swing back and the body bends forward; about z, the right arm goes outwards.
/// </summary>
public sealed record Move(float Length, Action<float, Pose> At)
{
    /// <summary>
    /// Frames in a second.
    /// </summary>
    private const float Rate = 24;

    /// <summary>
    /// Takes the rest places of the bones, indexed by the number of the bone; only the entry of the
    /// hips is read.
    /// </summary>
    public void Write(string name, GlbWriter writer, Vector3[] rest)
    {
        // Rounds the frames up and holds the last one at Length, so a clip ends exactly there. For
        // 0.42 s, 10.08 becomes 11, which gives 12 frames, the last at 0.42 s and not at 11 / 24 =
        // 0.458 s.
        var times = Enumerable.Range(0, (int)MathF.Ceiling(Length * Rate) + 1).Select(frame => MathF.Min(frame / Rate, Length)).ToArray();
        var poses = times.Select(time =>
        {
            // A new pose for every frame, since a movement sets only some of the bones and the
            // rest must be zero.
            var pose = new Pose();
            At(time / Length, pose);
            return pose;
        }).ToArray();
        // A bone that stays at zero in all frames is left out of the clip. One that turns in any
        // frame gets a rotation for each of them, to match the times.
        var turns = Enum.GetValues<Bones>().Where(bone => Array.Exists(poses, pose => pose[bone] != Vector3.Zero))
            .ToDictionary(static bone => (int)bone, bone => Array.ConvertAll(poses, pose => Angles.ToRotation(pose[bone])));
        // The pose holds only how far the hips are moved, the clip needs their place, so the rest
        // place is added. The hips are the only bone with places, and they are written even if
        // they never move.
        var places = new Dictionary<int, Vector3[]>
        {
            [(int)Bones.Hips] = Array.ConvertAll(poses, pose => rest[(int)Bones.Hips] + pose.Hips),
        };
        writer.AddClip(name, times, turns, places);
    }
}

public static class Moves
{
    /// <summary>
    /// The first number is the length in seconds, those of the keys are parts of it: Attack strikes
    /// at 0.46 * 0.75 = 0.345 s. Naming a pose twice in a row holds it, as Loosed from 0.52 to 0.7.
    /// Keyed movements begin at Ready and return to it, except Die, which ends Lying.
    /// </summary>
    public static readonly Dictionary<string, Move> All = new()
    {
        ["Idle"] = new(3, Idle),
        ["Walk"] = new(1.04f, (part, pose) => Stride(part, pose, reach: 26, knee: 46, bounce: 0.02f, lean: 2, arm: 22, elbow: 16)),
        ["Run"] = new(0.66f, (part, pose) => Stride(part, pose, reach: 46, knee: 88, bounce: 0.055f, lean: 13, arm: 42, elbow: 74)),
        ["Attack"] = Keyed(0.75f, (0, Ready), (0.3f, Raised), (0.46f, Struck), (0.62f, Followed), (1, Ready)),
        ["Shoot"] = Keyed(0.95f, (0, Ready), (0.26f, Aimed), (0.46f, Drawn), (0.52f, Loosed), (0.7f, Loosed), (1, Ready)),
        ["Cast"] = Keyed(0.95f, (0, Ready), (0.34f, Summoned), (0.5f, Thrust), (0.7f, Thrust), (1, Ready)),
        ["Hit"] = Keyed(0.42f, (0, Ready), (0.28f, Shaken), (1, Ready)),
        ["Die"] = Keyed(1.5f, (0, Ready), (0.2f, Shaken), (0.5f, Sunken), (0.82f, Lying), (0.88f, Bouncing), (1, Lying)),
    };

    private static void Idle(float part, Pose pose)
    {
        var breath = MathF.Sin(part * MathF.Tau);
        // Follows the breath by 0.8 radians, about 0.38 s of the 3 s, so that the body does not
        // move all at once.
        var sway = MathF.Sin(part * MathF.Tau - 0.8f);
        // Has to come first: Stand sets its bones outright and would wipe out what is added below.
        Stand(pose);
        pose.Hips += new Vector3(0.008f * sway, -0.004f - 0.005f * breath, 0);
        pose[Bones.Spine] += new Vector3(0.8f * breath, 1.5f * sway, 0);
        pose[Bones.Chest] += new Vector3(-2 * breath, 0, 0);
        pose[Bones.Head] += new Vector3(1.5f * breath, 4 * sway, 0);
        pose[Bones.ArmL] += new Vector3(1.5f * breath, 0, -1.5f * breath);
        pose[Bones.ArmR] += new Vector3(1.5f * breath, 0, 1.5f * breath);
        pose[Bones.Cape] += new Vector3(2 + 2 * sway, 0, 0);
        pose[Bones.CapeMiddle] += new Vector3(2 * breath, 0, 0);
        pose[Bones.CapeEnd] += new Vector3(3 * sway, 0, 2 * breath);
    }

    /// <summary>One step with each foot; the left one comes down at the beginning, the right one in the middle.</summary>
    private static void Stride(float part, Pose pose, float reach, float knee, float bounce, float lean, float arm, float elbow)
    {
        // Both legs run through the same cycle, half of it apart.
        Step(part, Bones.ThighL, Bones.ShinL, Bones.FootL);
        Step(part + 0.5f, Bones.ThighR, Bones.ShinR, Bones.FootR);
        var (sine, cosine) = MathF.SinCos(part * MathF.Tau);
        // Swings twice in a cycle, once for each step. The 0.6 puts the lowest point of the hips
        // about 0.05 of the cycle before each foot comes down.
        var twice = MathF.Cos(part * MathF.Tau * 2 + 0.6f);
        // The hips only ever sink, and more so with a longer reach: when running, by 46 * 0.0007 =
        // 0.032 and up to 0.055 more.
        pose.Hips = new(0.012f * sine, -bounce * (0.5f + 0.5f * twice) - reach * 0.0007f, 0);
        // From here to the head the turns about y cancel out, 7 - 6 - 8 + 7 = 0, while the body
        // twists against the hips. Change one of them and the others have to make up for it. The
        // head also takes back 0.9 of the lean that hips, spine and chest share.
        pose[Bones.Hips] = new(lean * 0.4f, 7 * cosine, 2.5f * sine);
        pose[Bones.Spine] = new(lean * 0.5f, -6 * cosine, -2 * sine);
        pose[Bones.Chest] = new(lean * 0.3f, -8 * cosine, 0);
        pose[Bones.Head] = new(-lean * 0.9f, 7 * cosine, 0);
        // Each arm swings against the leg on its side: at the beginning the left thigh is in front
        // and the left arm behind.
        pose[Bones.ArmL] = new(-arm * -cosine, 0, -9);
        pose[Bones.ArmR] = new(-arm * cosine, 0, 11);
        pose[Bones.ForearmL] = new(-elbow * (1 - 0.25f * cosine), 0, 0);
        pose[Bones.ForearmR] = new(-elbow * (0.8f + 0.2f * cosine), 0, 0);
        pose[Bones.HandR] = new(elbow * 0.55f, 0, 0);
        pose[Bones.Cape] = new(6 + lean * 2.1f + 3 * twice, 0, 2 * sine);
        pose[Bones.CapeMiddle] = new(4 + lean * 0.8f + 5 * MathF.Sin(part * MathF.Tau * 2), 0, 2 * cosine);
        pose[Bones.CapeEnd] = new(4 + lean * 0.6f + 8 * MathF.Sin(part * MathF.Tau * 2 - 0.9f), 0, 3 * sine);

        void Step(float phase, Bones thigh, Bones shin, Bones foot)
        {
            // The cosine tells how far the leg is ahead. The sine is negative in the second half
            // of the cycle, when the leg comes forward again with its knee bent.
            var (swing, ahead) = MathF.SinCos(phase * MathF.Tau);
            // The Max keeps the base from going below zero, where a power of 1.3 would give NaN. A
            // walking knee goes from 6 on the ground to 6 + 46 = 52 in mid-swing.
            var bend = 6 + knee * MathF.Pow(MathF.Max(0, -swing), 1.3f);
            // Negative is forward. When walking, the thigh is at -26 * 0.88 = -22.9 as the foot
            // comes down, and at 26 * 1.12 = 29.1 half a cycle later.
            var forward = -reach * (ahead - 0.12f) - MathF.Max(0, -swing) * reach * 0.35f;
            pose[thigh] = new(forward, 0, 0);
            pose[shin] = new(bend, 0, 0);
            // Takes back 0.55 of what thigh and shin have turned, which keeps the foot nearer to
            // level; the second term acts only while the leg is behind.
            pose[foot] = new(-(forward + bend) * 0.55f + MathF.Max(0, -ahead) * reach * 0.35f, 0, 0);
        }
    }

    /// <summary>
    /// The base of Idle, Ready, Summoned and Shaken. It leaves the spine, the left hand and the
    /// cape alone, so those stay zero unless the caller sets them.
    /// </summary>
    private static void Stand(Pose pose)
    {
        pose.Hips = new(0, -0.012f, 0);
        pose[Bones.Hips] = new(0, -8, 0);
        pose[Bones.Chest] = new(0, 5, 0);
        pose[Bones.Head] = new(0, 4, 0);
        pose[Bones.ThighL] = new(-7, 0, -5);
        pose[Bones.ShinL] = new(9, 0, 1);
        pose[Bones.FootL] = new(-2, 0, 4);
        pose[Bones.ThighR] = new(4, 12, 6);
        pose[Bones.ShinR] = new(6, 0, 0);
        pose[Bones.FootR] = new(-9, 0, -5);
        pose[Bones.ArmL] = new(5, 0, -11);
        pose[Bones.ForearmL] = new(-20, 0, 4);
        pose[Bones.ArmR] = new(8, 0, 13);
        pose[Bones.ForearmR] = new(-24, 0, -4);
        pose[Bones.HandR] = new(14, 0, 0);
    }

    private static void Ready(Pose pose)
    {
        Stand(pose);
        pose[Bones.ForearmR] = new(-34, 0, -4);
        pose[Bones.Cape] = new(3, 0, 0);
    }

    private static void Raised(Pose pose)
    {
        // Struck uses the same lunge, so between the two the legs keep their turns, and the blow
        // comes from the hips: 0.2 forwards, and round from 12 to -16 degrees.
        Lunge(pose, -0.06f, -0.04f, 12);
        pose[Bones.Spine] = new(-6, 20, 0);
        pose[Bones.Chest] = new(-9, 24, 0);
        pose[Bones.Head] = new(4, -36, 0);
        pose[Bones.ArmR] = new(-150, 10, 32);
        pose[Bones.ForearmR] = new(-62, 0, 0);
        pose[Bones.HandR] = new(-28, 0, 0);
        pose[Bones.ArmL] = new(-48, 0, -18);
        pose[Bones.ForearmL] = new(-46, 0, 0);
        pose[Bones.Cape] = new(8, 0, 0);
    }

    private static void Struck(Pose pose)
    {
        Lunge(pose, -0.13f, 0.16f, -16);
        pose[Bones.Spine] = new(14, -16, 0);
        pose[Bones.Chest] = new(12, -24, 0);
        pose[Bones.Head] = new(-14, 34, 0);
        pose[Bones.ArmR] = new(-72, -18, 4);
        pose[Bones.ForearmR] = new(-8, 0, 0);
        pose[Bones.HandR] = new(46, 0, 0);
        pose[Bones.ArmL] = new(42, 0, -36);
        pose[Bones.ForearmL] = new(-30, 0, 0);
        pose[Bones.Cape] = new(32, 0, 0);
        pose[Bones.CapeMiddle] = new(18, 0, 0);
    }

    private static void Followed(Pose pose)
    {
        // Keeps the legs, the head and the left arm of the blow; only the right arm, the chest and
        // the cape go on.
        Struck(pose);
        pose[Bones.ArmR] = new(-30, -30, -16);
        pose[Bones.HandR] = new(30, 0, 0);
        pose[Bones.Chest] = new(16, -32, 0);
        pose[Bones.Cape] = new(18, 0, 0);
        pose[Bones.CapeEnd] = new(22, 0, 0);
    }

    /// <summary>Sideways, the bow arm towards the target.</summary>
    private static void Aimed(Pose pose)
    {
        // Hips and chest turn 38 + 22 = 60 degrees to the side, and the head turns 56 back, so it
        // still looks almost straight ahead.
        Lunge(pose, -0.05f, 0, 38);
        pose[Bones.Chest] = new(0, 22, 0);
        pose[Bones.Head] = new(0, -56, 0);
        pose[Bones.ArmL] = new(-86, -62, 0);
        pose[Bones.ForearmL] = new(-4, 0, 0);
        pose[Bones.HandL] = new(86, 0, 0);
        pose[Bones.ArmR] = new(-80, -50, 0);
        pose[Bones.ForearmR] = new(-40, 0, 0);
    }

    private static void Drawn(Pose pose)
    {
        // Drawn and Loosed both start from Aimed, so the legs and the bow arm stay as they are
        // while the right arm works.
        Aimed(pose);
        pose[Bones.ArmR] = new(-84, 24, 0);
        pose[Bones.ForearmR] = new(-138, 0, 0);
        pose[Bones.Chest] = new(-3, 26, 0);
    }

    private static void Loosed(Pose pose)
    {
        Drawn(pose);
        pose[Bones.ArmR] = new(-76, 56, 0);
        pose[Bones.ForearmR] = new(-100, 0, 0);
    }

    private static void Summoned(Pose pose)
    {
        Stand(pose);
        pose.Hips = new(0, 0.01f, -0.04f);
        pose[Bones.Spine] = new(-8, 10, 0);
        pose[Bones.Chest] = new(-8, 8, 0);
        pose[Bones.Head] = new(-14, -8, 0);
        pose[Bones.ArmR] = new(-118, 0, 16);
        pose[Bones.ForearmR] = new(-34, 0, 0);
        pose[Bones.HandR] = new(128, 0, 0);
        pose[Bones.ArmL] = new(-64, 0, -46);
        pose[Bones.ForearmL] = new(-50, 0, 0);
        pose[Bones.Cape] = new(12, 0, 0);
    }

    private static void Thrust(Pose pose)
    {
        Lunge(pose, -0.09f, 0.1f, -8);
        pose[Bones.Spine] = new(8, -8, 0);
        pose[Bones.Chest] = new(8, -14, 0);
        pose[Bones.Head] = new(-10, 20, 0);
        pose[Bones.ArmR] = new(-84, -6, 0);
        pose[Bones.ForearmR] = new(-12, 0, 0);
        pose[Bones.HandR] = new(124, 0, 0);
        pose[Bones.ArmL] = new(30, 0, -30);
        pose[Bones.ForearmL] = new(-26, 0, 0);
        pose[Bones.Cape] = new(24, 0, 0);
        pose[Bones.CapeMiddle] = new(14, 0, 0);
    }

    /// <summary>
    /// Sets the hips and both legs outright, so it must be called before a pose changes any of
    /// them.
    /// </summary>
    private static void Lunge(Pose pose, float down, float ahead, float turn)
    {
        pose.Hips = new(0, down, ahead);
        pose[Bones.Hips] = new(3, turn, 0);
        pose[Bones.ThighL] = new(-34, 0, -5);
        pose[Bones.ShinL] = new(44, 0, 0);
        pose[Bones.FootL] = new(-12, 0, 0);
        pose[Bones.ThighR] = new(24, 8, 7);
        pose[Bones.ShinR] = new(18, 0, 0);
        pose[Bones.FootR] = new(-30, 0, 0);
    }

    private static void Shaken(Pose pose)
    {
        Stand(pose);
        pose.Hips = new(0, -0.05f, -0.08f);
        pose[Bones.Spine] = new(-12, -8, 0);
        pose[Bones.Chest] = new(-12, -10, 0);
        pose[Bones.Head] = new(-16, 12, 6);
        pose[Bones.ArmL] = new(-24, 0, -38);
        pose[Bones.ForearmL] = new(-58, 0, 0);
        pose[Bones.ArmR] = new(-12, 0, 42);
        pose[Bones.ForearmR] = new(-50, 0, 0);
        pose[Bones.ThighL] = new(-20, 0, -5);
        pose[Bones.ShinL] = new(32, 0, 0);
    }

    private static void Sunken(Pose pose)
    {
        // Does not begin with Stand, so forearms and spine-to-cape bones that are not named here
        // blend back towards zero. The hips drop by 0.5 while the knees fold by 112 and 100
        // degrees.
        pose.Hips = new(0, -0.5f, -0.06f);
        pose[Bones.Hips] = new(-8, 0, 4);
        pose[Bones.Spine] = new(14, 0, 0);
        pose[Bones.Chest] = new(16, 0, 5);
        pose[Bones.Head] = new(28, 0, 8);
        pose[Bones.ThighL] = new(-18, 0, -8);
        pose[Bones.ShinL] = new(112, 0, 0);
        pose[Bones.FootL] = new(40, 0, 0);
        pose[Bones.ThighR] = new(-6, 0, 8);
        pose[Bones.ShinR] = new(100, 0, 0);
        pose[Bones.FootR] = new(40, 0, 0);
        pose[Bones.ArmL] = new(-8, 0, -12);
        pose[Bones.ArmR] = new(-4, 0, 14);
        pose[Bones.HandR] = new(30, 0, 0);
    }

    private static void Lying(Pose pose)
    {
        pose.Hips = new(0.04f, -0.83f, 0.1f);
        // The body bends forward with positive numbers, so -86 lays it on its back; the hips sink
        // by 0.83 to match.
        pose[Bones.Hips] = new(-86, 0, 0);
        pose[Bones.Chest] = new(-3, 4, 0);
        pose[Bones.Head] = new(4, 26, 0);
        pose[Bones.ThighL] = new(-14, 0, -12);
        pose[Bones.ShinL] = new(28, 0, 0);
        pose[Bones.FootL] = new(20, 0, 0);
        pose[Bones.ThighR] = new(2, 0, 14);
        pose[Bones.ShinR] = new(4, 0, 0);
        pose[Bones.FootR] = new(24, 0, 0);
        pose[Bones.ArmL] = new(6, 0, -58);
        pose[Bones.ForearmL] = new(-14, 0, 0);
        pose[Bones.ArmR] = new(8, 0, 70);
        pose[Bones.ForearmR] = new(-8, 0, 0);
        pose[Bones.HandR] = new(20, 0, 0);
        pose[Bones.Cape] = new(-14, 0, 0);
    }

    private static void Bouncing(Pose pose)
    {
        Lying(pose);
        // Adds to the place Lying has just set: -0.83 becomes -0.8, and the last key lets the body
        // down again.
        pose.Hips += new Vector3(0, 0.03f, 0);
        pose[Bones.Chest] = new(5, 4, 0);
        pose[Bones.Head] = new(14, 20, 0);
    }

    /// <summary>Goes from pose to pose, gently out of each and into the next.</summary>
    private static Move Keyed(float length, params (float At, Action<Pose> Pose)[] keys) => new(length, (part, pose) =>
    {
        // Finds the first key at or after this part; the one before it is where the blend begins.
        // The Max serves part 0, where the first key itself is found. Keys must rise from 0 to 1,
        // and no two may share a time, or the division below would be by zero.
        var next = Math.Max(1, Array.FindIndex(keys, key => key.At >= part));
        var (from, to) = (new Pose(), new Pose());
        keys[next - 1].Pose(from);
        keys[next].Pose(to);
        var t = Math.Clamp((part - keys[next - 1].At) / (keys[next].At - keys[next - 1].At), 0, 1);
        // Slow at both ends: a quarter of the way gives 0.0625 * 2.5 = 0.156, half of it stays
        // 0.5.
        t = t * t * (3 - 2 * t);
        pose.Hips = Vector3.Lerp(from.Hips, to.Hips, t);
        // Blends the angles themselves, number by number, so an arm going from -150 to -72 passes
        // through all those between. Bones that are zero in both poses are set too, and Write
        // drops them.
        foreach (var bone in Enum.GetValues<Bones>())
            pose[bone] = Vector3.Lerp(from[bone], to[bone], t);
    });
}
