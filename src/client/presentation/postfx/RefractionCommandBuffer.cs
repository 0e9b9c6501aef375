/*
 * Hands a camera a render texture through its Behind property, with m_Cameras as the record of
 * which camera holds which copy. UpdateCommandBuffer makes the copy for the camera that
 * GetMainCamera picks, and AddCommandBuffer attaches it. While the component is enabled,
 * FollowSize replaces a copy before a draw when its size no longer fits. A new override camera or
 * resolution only clears the copies, so UpdateCommandBuffer must run again to make one.
 */
using Engine;

/// <summary>Keeps a smaller copy of what a camera sees before transparent things are drawn, for those that bend what lies behind them.</summary>
public sealed class RefractionCommandBuffer : Component
{
    public enum Resolution
    {
        None = 0,
        Full = 1,
        Half = 2,
        Quarter = 3,
    }

    /// <summary>The cameras that fill a copy for this component.</summary>
    private readonly Dictionary<Camera, RenderTexture> m_Cameras = [];
    /// <summary>
    /// The copy made last. It outlives RemoveCommandBuffer, so that WhenEnabled can attach it again
    /// without making a new one.
    /// </summary>
    private RenderTexture? commandBuffer;
    private Camera? m_OverrideCamera;
    private Resolution m_targetResolution;

    /// <summary>Takes the copy from this camera instead of the main one.</summary>
    public Camera? OverrideCamera
    {
        get => m_OverrideCamera;
        set
        {
            Cleanup();
            m_OverrideCamera = value;
        }
    }

    public Resolution TargetResolution
    {
        get => m_targetResolution;
        set
        {
            if (m_targetResolution == value)
                return;

            m_targetResolution = value;
            Cleanup();
        }
    }

    /// <summary>
    /// The override wins, then the camera that the controller has switched to, then Camera.Main.
    /// The answer can change between calls and may be null.
    /// </summary>
    public Camera? GetMainCamera()
    {
        if (m_OverrideCamera.Exists())
            return m_OverrideCamera;

        var controller = CameraController.instance;
        return controller.Exists() && controller.CameraSwitch.Exists() && controller.CameraSwitch.Current.Exists()
            ? controller.CameraSwitch.Current
            : Camera.Main;
    }

    /// <summary>Lets the camera of the moment fill a copy, even while this component is off.</summary>
    public void UpdateCommandBuffer()
    {
        if (m_targetResolution == Resolution.None)
        {
            Cleanup();
            return;
        }
        var camera = GetMainCamera();
        // A camera that has a copy keeps it. A changed resolution still gets through, because its
        // setter has emptied m_Cameras.
        if (!camera.Exists() || m_Cameras.ContainsKey(camera))
            return;

        commandBuffer = NewCopy(camera);
        AddCommandBuffer();
    }

    public void Cleanup()
    {
        foreach (var (camera, copy) in m_Cameras)
        {
            copy.Free();
            if (camera.Exists())
                camera.Behind = null;
        }
        m_Cameras.Clear();
    }

    public void AddCommandBuffer()
    {
        var camera = GetMainCamera();
        if (commandBuffer is not null && camera.Exists())
            camera.Behind = m_Cameras[camera] = commandBuffer;
    }

    public void RemoveCommandBuffer()
    {
        var camera = GetMainCamera();
        // Remove is true only for a camera in m_Cameras, so Behind is left alone on one that got
        // no copy here.
        if (camera.Exists() && m_Cameras.Remove(camera))
            camera.Behind = null;
    }

    protected override void WhenEnabled()
    {
        Camera.WillDraw.Add(FollowSize);
        var camera = GetMainCamera();
        if (camera.Exists() && !m_Cameras.ContainsKey(camera))
            AddCommandBuffer();
    }

    protected override void WhenDisabled()
    {
        Camera.WillDraw.Remove(FollowSize);
        RemoveCommandBuffer();
    }

    protected override void WhenDestroyed() => Cleanup();

    private RenderTexture NewCopy(Camera camera)
    {
        var (width, height) = SizeFor(camera);
        return new(width, height, isBright: true, hasDepth: false);
    }

    private (int Width, int Height) SizeFor(Camera camera)
    {
        var size = new PassTarget(camera.Target, camera.Area).Size;
        var part = m_targetResolution switch { Resolution.Quarter => 4, Resolution.Half => 2, _ => 1 };
        // The cast comes before the division, so 1921 × 1081 at Quarter gives 480 × 270. A side
        // shorter than the divisor would give 0 and is raised to 1.
        return (Math.Max(1, (int)size.X / part), Math.Max(1, (int)size.Y / part));
    }

    /// <summary>The window may have another size than when the copy was made.</summary>
    private void FollowSize(Camera camera)
    {
        if (!m_Cameras.TryGetValue(camera, out var copy) || SizeFor(camera) == (copy.Width, copy.Height))
            return;

        copy.Free();
        camera.Behind = m_Cameras[camera] = commandBuffer = NewCopy(camera);
    }
}
