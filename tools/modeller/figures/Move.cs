namespace Modeller;

/// <summary>
/// How a body stands at one moment. Bones are turned in degrees: about x, limbs swing back and the body bends forward; about
/// z, the right arm goes outwards.
/// </summary>
public sealed class Pose
{
    private readonly Dictionary<Bones, Vector3> angles = [];
    private readonly Dictionary<Bones, Quaternion> rotations = [];

    /// <summary>How far the hips are from their place.</summary>
    public Vector3 Hips { get; set; }

    /// <summary>Of the hips, and with them of the whole body.</summary>
    public Vector3 Scale { get; set; } = Vector3.One;

    public Vector3 this[Bones bone]
    {
        get => angles.GetValueOrDefault(bone);
        set => angles[bone] = value;
    }

    /// <summary>Turns a bone of the right side further, and its twin as in a mirror.</summary>
    public void TurnBoth(Bones right, float x, float y = 0, float z = 0)
    {
        this[right] += new Vector3(x, y, z);
        this[Rig.Opposite(right)] += new Vector3(x, -y, -z);
    }

    public void Rotate(Bones bone, Quaternion rotation) => rotations[bone] = Quaternion.Normalize(rotation);

    public Quaternion Rotation(Bones bone) => rotations.GetValueOrDefault(bone, Quaternion.Identity) * Angles.ToRotation(this[bone]);
}

/// <summary>A few numbers that say how a body stands, and that can be blended.</summary>
public interface IKeyPose<T> where T : IKeyPose<T>
{
    T Mix(T other, float part);

    /// <summary>The same after whole turns as far as another has spun, so that nothing unwinds.</summary>
    T After(T other);

    void Apply(Pose pose);
}

/// <summary>A movement of a figure.</summary>
/// <param name="At">Sets the pose at a part of its length, from 0 to 1.</param>
public sealed record Move(float Length, Action<float, Pose> At)
{
    private const float Rate = 30;

    /// <summary>From the last blow of an action until something else may cut it short.</summary>
    private const float Recovery = 0.12f;

    public bool Loops { get; init; }
    public MotionEvent[] Events { get; init; } = [];

    public static Move Loop(float length, Action<float, Pose> at) => new(length, at) { Loops = true };

    /// <summary>Goes from pose to pose, gently out of each and into the next, and ends with the last. Times are seconds.</summary>
    public static Move Keyed<T>(params (float At, T Pose)[] keys) where T : IKeyPose<T> => new(keys[^1].At, (part, pose) =>
    {
        var time = part * keys[^1].At;
        var next = Math.Max(1, Array.FindIndex(keys, key => key.At >= time));
        var t = Math.Clamp((time - keys[next - 1].At) / (keys[next].At - keys[next - 1].At), 0, 1);
        keys[next - 1].Pose.Mix(keys[next].Pose, t * t * (3 - 2 * t)).Apply(pose);
    });

    /// <summary>Leaves a pose and comes back to it.</summary>
    public static Move From<T>(T home, float length, params (float At, T Pose)[] keys) where T : IKeyPose<T> =>
        Keyed([(0, home), .. keys, (length, home.After(keys[^1].Pose))]);

    public Move With(params MotionEvent[] events) => this with { Events = [.. Events, .. events] };

    /// <summary>Marks the triggers of a skill: number 0 takes aim at once, these follow, and one more ends the action.</summary>
    public Move Triggers(params float[] times) =>
        With([.. times.Prepend(0).Append(times[^1] + Recovery).Select(static (time, index) => new MotionEvent(time, "OnCustomTrigger", index))]);

    /// <summary>The left foot comes down at the beginning, the right one in the middle.</summary>
    public Move Steps() => With(new(0.02f, "OnStepL"), new(Length / 2 + 0.02f, "OnStepR"));

    public Move Dying(string sound) => With(new MotionEvent(0, "OnDieStart", Text: sound));

    /// <summary>Slower for a factor above 1.</summary>
    public Move Stretched(float factor) =>
        this with { Length = Length * factor, Events = Array.ConvertAll(Events, item => item with { Time = item.Time * factor }) };

    public (float[] Times, Pose[] Poses) Sample()
    {
        var frames = (int)MathF.Ceiling(Length * (Length > 2.2f ? Rate / 2 : Rate));
        var times = Enumerable.Range(0, frames + 1).Select(frame => Length * frame / frames).ToArray();
        return (times, Array.ConvertAll(times, time =>
        {
            var pose = new Pose();
            At(Math.Min(time / Length, 1), pose);
            return pose;
        }));
    }
}
