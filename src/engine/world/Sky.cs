namespace Engine;

/// <summary>Keeps the model on its object around the main camera, beyond light and fog, as far away as a sky is.</summary>
[FrameOrder(1000)]
public sealed class Sky : Component
{
    protected internal override void WhenStarted()
    {
        var visual = Owner.Get<ModelVisual>();
        if (!visual.Exists())
            return;

        visual.CastsShadow = false;
        visual.Wear([.. visual.Materials.Select(static material =>
        {
            var painted = material.Copy();
            (painted.Shading, painted.IsFogged) = (Shading.Unlit, false);
            return painted;
        })]);
    }

    protected internal override void EachLateFrame()
    {
        var camera = Camera.Main;
        if (camera.Exists())
            Owner.Position = camera.Owner.Position;
    }
}
