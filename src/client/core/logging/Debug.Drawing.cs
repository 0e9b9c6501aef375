using System.Diagnostics;
using System.Numerics;
using Engine;

// Lines in the scene, for whoever looks for a fault.
public static partial class Debug
{
    private const float LineWidth = 0.03f;

    private static readonly Mesh Bar = Primitives.Box();
    private static readonly Material Ink = new() { Shading = Shading.Unlit, Blending = Blending.Transparent, IsFogged = false };
    private static readonly Material InkOnTop = new() { Shading = Shading.Unlit, Blending = Blending.Transparent, IsFogged = false, IsOnTop = true };

    /// <inheritdoc cref="DrawLine"/>
    public static void DrawRay(Vector3 start, Vector3 dir, Color? color = null, float duration = 0, bool depthTest = true) =>
        DrawLine(start, start + dir, color, duration, depthTest);

    /// <param name="color">White by default.</param>
    /// <param name="duration">In seconds; 0 for one frame.</param>
    /// <param name="depthTest">What stands before the line hides it.</param>
    public static void DrawLine(Vector3 start, Vector3 end, Color? color = null, float duration = 0, bool depthTest = true)
    {
        if (start == end)
            return;

        var line = new SceneObject("DebugLine")
        {
            Position = (start + end) / 2,
            Rotation = Angles.Looking(end - start),
            LocalScale = new(LineWidth, LineWidth, Vector3.Distance(start, end)),
        };
        var bar = line.Add<MeshVisual>();
        bar.Show(Bar, depthTest ? Ink : InkOnTop);
        bar.Color = color ?? Color.White;
        line.Add<Expiry>().Time = Clock.Time + duration;
    }

    /// <summary>Stops in the debugger, if one is attached.</summary>
    public static void Break()
    {
        if (Debugger.IsAttached)
            Debugger.Break();
    }

    /// <summary>Whatever is drawn is seen for one frame at least.</summary>
    private sealed class Expiry : Component
    {
        private readonly int firstFrame = Clock.Frame;

        public float Time { get; set; }

        protected override void EachFrame()
        {
            if (Clock.Frame > firstFrame && Clock.Time >= Time)
                Owner.Destroy();
        }
    }
}
