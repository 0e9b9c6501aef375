namespace Modeller;

/// <summary>An arm that swings in a plane through its shoulder. All in degrees.</summary>
/// <param name="Angle">Within the plane: 0 points ahead, 90 down, −90 up.</param>
/// <param name="Bend">Of the elbow.</param>
/// <param name="Wrist">At −90 the hand is straight and a blade stands across the arm; at −20 the blade continues it.</param>
/// <param name="Tilt">Leans the top of the plane outwards: at 90 the arm sweeps level from its own side, at −90 from the other.</param>
/// <param name="Out">Turns the plane outwards.</param>
public readonly record struct Arm(float Angle, float Bend = 20, float Wrist = -90, float Tilt = -10, float Out = 0)
{
    public Arm Mix(Arm other, float part) => new(
        float.Lerp(Angle, other.Angle, part), float.Lerp(Bend, other.Bend, part), float.Lerp(Wrist, other.Wrist, part),
        float.Lerp(Tilt, other.Tilt, part), float.Lerp(Out, other.Out, part));
}

/// <summary>A pose of the human figure. Arms keep their direction however the trunk turns, and feet stay where they are put.</summary>
public sealed record Stance : IKeyPose<Stance>
{
    private const float LegBone = 0.42f;

    /// <summary>Moves the hips above the feet.</summary>
    public Vector3 Hips { get; init; } = new(0, -0.015f, 0);

    /// <summary>Moves the whole body, feet included.</summary>
    public Vector3 Shift { get; init; }

    /// <summary>Turns the trunk to the right.</summary>
    public float Twist { get; init; }

    /// <summary>Bends the trunk forward.</summary>
    public float Lean { get; init; }
    public float Nod { get; init; }
    public float Cape { get; init; } = 3;

    /// <summary>Turns the whole body to the right.</summary>
    public float Spin { get; init; }

    /// <summary>Turns the whole body forward about its hips.</summary>
    public float Tumble { get; init; }
    public Arm Right { get; init; } = new(84, 24, -85);
    public Arm Left { get; init; } = new(84, 22, -85);

    /// <summary>Outwards, up and ahead.</summary>
    public Vector3 FootR { get; init; } = new(0.16f, 0, -0.06f);
    public Vector3 FootL { get; init; } = new(0.15f, 0, 0.08f);

    public Stance Mirrored => this with { Right = Left, Left = Right, FootR = FootL, FootL = FootR, Twist = -Twist, Spin = -Spin, Hips = Hips with { X = -Hips.X } };

    public Stance Both(Arm arm) => this with { Right = arm, Left = arm };

    /// <summary>Sinks down, the weight ahead or behind.</summary>
    public Stance Low(float down, float ahead = 0) => this with { Hips = new(0, -down, ahead) };

    /// <summary>A long step with the left foot.</summary>
    public Stance Lunge(float down = 0.17f) => Low(down, 0.14f) with { FootL = new(0.17f, 0, 0.48f), FootR = new(0.18f, 0, -0.34f), Cape = 18 };

    /// <summary>Off the ground, the knees drawn up.</summary>
    public Stance Aloft(float height) => Low(0) with { Shift = new(0, height, 0), FootL = new(0.13f, 0.42f, 0.16f), FootR = new(0.14f, 0.28f, -0.25f), Cape = 45 };

    public Stance After(Stance other) => this with { Spin = MathF.Round(other.Spin / 360) * 360, Tumble = MathF.Round(other.Tumble / 360) * 360 };

    public Stance Mix(Stance other, float part) => new()
    {
        Hips = Vector3.Lerp(Hips, other.Hips, part),
        Shift = Vector3.Lerp(Shift, other.Shift, part),
        Twist = float.Lerp(Twist, other.Twist, part),
        Lean = float.Lerp(Lean, other.Lean, part),
        Nod = float.Lerp(Nod, other.Nod, part),
        Cape = float.Lerp(Cape, other.Cape, part),
        Spin = float.Lerp(Spin, other.Spin, part),
        Tumble = float.Lerp(Tumble, other.Tumble, part),
        Right = Right.Mix(other.Right, part),
        Left = Left.Mix(other.Left, part),
        FootR = Vector3.Lerp(FootR, other.FootR, part),
        FootL = Vector3.Lerp(FootL, other.FootL, part),
    };

    public void Apply(Pose pose)
    {
        var body = Turn(Tumble, Spin, 0);
        var (hips, bend) = (Turn(Lean * 0.25f, Twist * 0.35f, 0), Turn(Lean * 0.375f, Twist * 0.325f, 0));
        var chest = hips * bend * bend;
        pose.Hips = Vector3.Transform(Hips, Turn(0, Spin, 0)) + Shift;
        pose.Rotate(Bones.Hips, body * hips);
        pose.Rotate(Bones.Spine, bend);
        pose.Rotate(Bones.Chest, bend);
        pose.Rotate(Bones.Head, Quaternion.Inverse(chest) * Turn(Lean * 0.35f + Nod, Twist * 0.2f, 0));
        pose[Bones.Cape] = new(MathF.Max(Cape - Lean, MathF.Min(Cape, 0)), 0, 0);
        pose[Bones.CapeMiddle] = pose[Bones.CapeEnd] = new(Cape * 0.2f - MathF.Max(Lean, 0) * 0.2f, 0, 0);
        Reach(pose, chest, Right, 1, Bones.ArmR);
        Reach(pose, chest, Left, -1, Bones.ArmL);
        Plant(pose, hips, FootR, 1, Bones.ThighR);
        Plant(pose, hips, FootL, -1, Bones.ThighL);
    }

    private static Quaternion Turn(float x, float y, float z) => Angles.ToRotation(new(x, y, z));

    private static void Reach(Pose pose, Quaternion chest, Arm arm, float side, Bones upper)
    {
        var plane = Turn(0, side * arm.Out, -side * arm.Tilt);
        Chain(pose, chest, upper, In(arm.Angle + arm.Bend / 2 - 90), In(arm.Angle - arm.Bend / 2 - 90), In(arm.Angle + arm.Wrist));

        Quaternion In(float angle) => plane * Turn(angle, 0, 0);
    }

    private void Plant(Pose pose, Quaternion hips, Vector3 foot, float side, Bones thigh)
    {
        var joint = new Vector3(0, 0.98f, 0) + Hips + Vector3.Transform(new(side * 0.095f, -0.04f, 0), hips);
        var way = new Vector3(side * (foot.X - 0.02f), foot.Y + 0.1f, foot.Z) - joint;
        var knee = MathF.Acos(MathF.Min(way.Length() / (2 * LegBone), 1)) / Angles.ToRadians;
        var swing = -MathF.Asin(way.Z / way.Length()) / Angles.ToRadians;
        var plane = Turn(0, 0, MathF.Atan2(way.X, -way.Y) / Angles.ToRadians);
        Chain(pose, hips, thigh, plane * Turn(swing - knee, 0, 0), plane * Turn(swing + knee, 0, 0), Turn(MathF.Min(foot.Y * 120, 40), side * 10, 0));
    }

    /// <summary>Gives bones that follow each other their rotations within the model.</summary>
    private static void Chain(Pose pose, Quaternion parent, Bones first, params ReadOnlySpan<Quaternion> rotations)
    {
        foreach (var rotation in rotations)
        {
            pose.Rotate(first++, Quaternion.Inverse(parent) * rotation);
            parent = rotation;
        }
    }
}
