namespace Modeller;

/// <summary>A pose of a creature of any build, in degrees; what it has no bone for does nothing.</summary>
public sealed record Bearing : IKeyPose<Bearing>
{
    public Vector3 Shift { get; init; }

    /// <summary>Lowers the front; below 0 it rears.</summary>
    public float Pitch { get; init; }
    public float Roll { get; init; }
    public float Spin { get; init; }
    public float Nod { get; init; }
    public float Jaw { get; init; }

    /// <summary>Lifts the tail, and curls one that stands up forward.</summary>
    public float Tail { get; init; }

    /// <summary>Raises front legs or claws.</summary>
    public float Paws { get; init; }
    public float Wings { get; init; }

    /// <summary>Flattens a soft body by this part; below 0 it stretches.</summary>
    public float Squash { get; init; }

    public Bearing After(Bearing other) => this with { Spin = MathF.Round(other.Spin / 360) * 360 };

    public Bearing Mix(Bearing other, float part) => new()
    {
        Shift = Vector3.Lerp(Shift, other.Shift, part),
        Pitch = float.Lerp(Pitch, other.Pitch, part),
        Roll = float.Lerp(Roll, other.Roll, part),
        Spin = float.Lerp(Spin, other.Spin, part),
        Nod = float.Lerp(Nod, other.Nod, part),
        Jaw = float.Lerp(Jaw, other.Jaw, part),
        Tail = float.Lerp(Tail, other.Tail, part),
        Paws = float.Lerp(Paws, other.Paws, part),
        Wings = float.Lerp(Wings, other.Wings, part),
        Squash = float.Lerp(Squash, other.Squash, part),
    };

    public void Apply(Pose pose)
    {
        pose.Hips = Shift;
        pose.Scale = new(1 + Squash * 0.6f, 1 - Squash, 1 + Squash * 0.6f);
        pose[Bones.Hips] = new(Pitch, Spin, Roll);
        pose[Bones.Head] = new(Nod - Pitch * 0.4f, 0, 0);
        pose[Bones.Jaw] = new(Jaw, 0, 0);
        pose[Bones.Tail] = new(Tail, 0, 0);

        // Legs stay upright, and fold as far as the body sinks.
        var fold = MathF.Acos(Math.Clamp(1 + Shift.Y / 0.58f, 0.8f, 1)) / Angles.ToRadians;
        pose.TurnBoth(Bones.ArmR, fold - Pitch - Paws);
        pose.TurnBoth(Bones.ForearmR, Paws * 0.5f - 2 * fold);
        pose.TurnBoth(Bones.ThighR, -fold - Pitch);
        pose.TurnBoth(Bones.ShinR, 2 * fold);
        pose.TurnBoth(Bones.WingR, 0, 0, Wings);
        pose.TurnBoth(Bones.WingTipR, 0, 0, Wings * 0.5f);
    }
}
