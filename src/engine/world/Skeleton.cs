using System.Numerics;

namespace Engine;

/// <summary>
/// The bones of a figure, moved by the animator beside it. All models below follow them by the names of their bones, so a
/// figure of many parts is posed once a frame.
/// </summary>
public sealed class Skeleton : Component
{
    [Stored]
    public ModelData? Model
    {
        get;
        set
        {
            field = value;
            Pose = value is null ? null : new SkeletonPose(value.Skeleton);
        }
    }

    internal SkeletonPose? Pose { get; private set; }

    /// <summary>The pose that what hangs below an animator shares; null when that has no skeleton beside it.</summary>
    internal static SkeletonPose? Beside(Animator? animator) =>
        animator.Exists() && animator.Owner.Get<Skeleton>() is var skeleton && skeleton.Exists() ? skeleton.Pose : null;
}

/// <summary>Where the bones of a skeleton are within their model; worked out at most once a frame, and only when asked.</summary>
internal sealed class SkeletonPose
{
    private readonly BonePose[] bones;
    private int posedIn = -1;

    public SkeletonPose(SkeletonData data)
    {
        Data = data;
        bones = new BonePose[data.Bones.Length];
        Places = new Matrix4x4[bones.Length];
        data.Rest(bones);
        data.Place(bones, Places);
    }

    public SkeletonData Data { get; }
    public Matrix4x4[] Places { get; }

    /// <summary>The last frame in which a model was drawn in this pose.</summary>
    public int DrawnIn { get; set; } = int.MinValue;

    public void Follow(Animator? animator)
    {
        if (posedIn == Clock.Frame || !animator.Exists() || !animator.IsReady)
            return;

        posedIn = Clock.Frame;
        animator.Pose(Data, bones);
        Data.Place(bones, Places);
    }
}
