using System.Numerics;

namespace Engine;

/// <summary>Keeps its object on a bone of the model above it: what a figure holds, wears or leaves a trail with.</summary>
[FrameOrder(1000)]
public sealed class OnBone : Component
{
    public string Bone = "";

    protected internal override void EachLateFrame()
    {
        var model = Owner.GetAbove<ModelVisual>();
        if (!model.Exists() || !model.TryGetBone(Bone, out var place))
            return;

        Matrix4x4.Decompose(place, out _, out var rotation, out var position);
        Owner.Position = position;
        Owner.Rotation = rotation;
    }
}
