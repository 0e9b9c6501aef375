/*
 * Holds a counted reference to the camera's command buffer while the main camera sees this
 * surface. Each late frame compares need with possession, and Hold takes or releases the reference
 * only when they differ; disabling releases it too.
 */
using Engine;

/// <summary>Asks for the picture of what lies behind, as long as its water is in view.</summary>
public sealed class RefractWater : Component
{
    private Visual? surface;
    private CommandBufferRef? held;

    private static bool CameraEnabled => CameraController.instance is var controller && controller.Exists() && controller.CameraSwitch.Exists();

    protected override void WhenCreated() => surface = Owner.Get<Visual>();

    protected override void EachLateFrame()
    {
        var camera = Camera.Main;
        var isSeen = CameraEnabled && surface.Exists() && camera.Exists() && surface.IsSeenBy(camera);
        if (isSeen != held.Exists())
            Hold(isSeen);
    }

    protected override void WhenDisabled() => Hold(false);

    private void Hold(bool needed)
    {
        // Each AddRef is paired with one Release here, before the field is overwritten.
        if (held.Exists())
            held.Release();
        held = needed ? CameraController.instance.CameraSwitch!.CommandBuffer : null;
        if (held.Exists())
            held.AddRef();
    }
}
