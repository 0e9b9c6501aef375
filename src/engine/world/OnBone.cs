using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps its object on a bone of the <see cref="Skeleton"/> above it: an attach point for what a figure holds, wears or
/// leaves a trail with. One that carries nothing rests while the figure is not drawn.
/// </summary>
[FrameOrder(1000)]
public sealed class OnBone : Component
{
    public string Bone = "";

    /// <summary>From the bone, in its own directions.</summary>
    public Vector3 Offset;

    private (SkeletonPose? Pose, string? Name, int Index) found;

    protected internal override void EachLateFrame()
    {
        var animator = Owner.GetAbove<Animator>();
        if (Skeleton.Beside(animator) is not { } pose)
            return;

        if (found.Pose != pose || found.Name != Bone)
            found = (pose, Bone, pose.Data.IndexOf(Bone));
        else if (Owner.Children.Count == 0 && pose.DrawnIn < Clock.Frame - 1)
            return;

        if (found.Index < 0)
            return;

        pose.Follow(animator);
        var place = pose.Places[found.Index] * animator!.Owner.ToWorld;
        Owner.Position = Vector3.Transform(Offset, place);
        if (Matrix4x4.Decompose(place, out _, out var rotation, out _))
            Owner.Rotation = rotation;
    }
}
