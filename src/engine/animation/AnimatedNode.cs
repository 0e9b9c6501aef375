namespace Engine;

/// <summary>Moves its own object as the animator beside it says. At rest it leaves the object to others.</summary>
public sealed class AnimatedNode : Component
{
    internal const string BoneName = "Node";

    private static readonly SkeletonData Skeleton = new([new(BoneName, -1, BonePose.Identity)]);

    private BonePose shown = BonePose.Identity;

    protected internal override void EachLateFrame()
    {
        if (Owner.Get<Animator>() is var animator && !animator.Exists() || !animator.Enabled)
            return;

        var pose = BonePose.Identity;
        animator.Pose(Skeleton, new(ref pose));
        if (pose.Position != shown.Position || pose.Rotation != shown.Rotation)
            (Owner.LocalPosition, Owner.LocalRotation, shown) = (pose.Position, pose.Rotation, pose);
    }
}
