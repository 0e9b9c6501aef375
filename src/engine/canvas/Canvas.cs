using System.Numerics;

namespace Engine;

/// <summary>Where a root canvas lies.</summary>
public enum CanvasMode
{
    /// <summary>Over the whole screen.</summary>
    Screen,

    /// <summary>Fills what a camera sees, at a distance, so that things in the world can stand before it.</summary>
    Camera,

    /// <summary>Where its object stands in the world.</summary>
    World,
}

/// <summary>
/// Draws the boxes on its object and below. A canvas within another one is drawn with it; given a layer of its own it
/// is drawn there, uncut by the masks around it, and is only drawn anew when something on it changes.
/// </summary>
public sealed partial class Canvas : CanvasPart
{
    /// <summary>Root canvases only.</summary>
    [Stored] public CanvasMode Mode { get; set => Set(ref field, value); }

    /// <summary>A name from <see cref="SortingLayers"/>; an inner canvas without one keeps its place among its siblings.</summary>
    [Stored] public string Layer { get; set => Set(ref field, value); } = "";

    /// <summary>Among canvases of one layer; the higher ones lie on top.</summary>
    [Stored] public int Order { get; set => Set(ref field, value); }

    /// <summary>Without it no pointer reaches what lies on it.</summary>
    [Stored] public bool TakesInput { get; set => Set(ref field, value); } = true;

    /// <summary>How far before the camera it lies.</summary>
    [Stored] public float Distance { get; set => Set(ref field, value); } = 100;

    /// <summary>The camera of a canvas that does not lie on the screen; <see cref="MainView"/> when missing.</summary>
    public View? View { get; set; }

    public static View? MainView { get; set; }

    /// <summary>The size for which screens are laid out. A screen of other proportions has more room along one side.</summary>
    public static readonly Vector2 Reference = new(1280, 720);

    /// <summary>The size of the window in pixels.</summary>
    public static Vector2 Pixels { get; private set; } = new(1280, 720);

    /// <summary>Pixels for each unit of a canvas on the screen.</summary>
    public static float Scale { get; private set; } = 1;

    /// <summary>What a canvas on the screen covers, in its own coordinates.</summary>
    public static Rect Area { get; private set; } = new(-640, -360, 1280, 720);

    /// <summary>Changes with <see cref="Area"/>.</summary>
    internal static int AreaVersion { get; private set; }

    /// <summary>The outermost canvas that an object lies on.</summary>
    public static Canvas? RootOf(SceneObject item)
    {
        Canvas? root = null;
        for (var node = item; node is not null; node = node.Parent)
            root = (node.Placement as Box)?.Canvas ?? root;
        return root;
    }

    /// <summary>Has the canvases drawn again on which an object lies, and lay when they were last drawn.</summary>
    internal static void Redraw(SceneObject item)
    {
        (item.Placement as Box)?.Redraw();
        for (var node = item; node is not null; node = node.Parent)
        {
            if (node.Placement is not Box { Canvas: { } canvas })
                continue;

            canvas.MarkStale();
            if (canvas.HasOwnLayer && node != item)
                return;
        }
    }

    /// <summary>Takes the size of the window; a minimised one has none.</summary>
    internal static void Fit(Vector2 pixels)
    {
        if (pixels == Pixels || pixels.X <= 0 || pixels.Y <= 0)
            return;

        Pixels = pixels;
        Scale = MathF.Min(pixels.X / Reference.X, pixels.Y / Reference.Y);
        Area = new Rect(-pixels.X / Scale / 2, -pixels.Y / Scale / 2, pixels.X / Scale, pixels.Y / Scale);
        AreaVersion++;
    }

    /// <summary>The point of the canvas, from its lower left corner, that appears at a pixel of the screen.</summary>
    public bool TryReach(Vector2 pixel, out Vector2 point)
    {
        point = pixel / Scale;
        if (Mode == CanvasMode.Screen)
            return true;
        if ((View ?? MainView) is not { Target: null } view)
            return false;

        var (origin, direction) = view.RayThrough((pixel / Pixels - view.Area.Min) / view.Area.Size);
        var facing = Vector3.Dot(direction, Owner.Forward);
        var distance = Vector3.Dot(Owner.Position - origin, Owner.Forward) / facing;
        if (!(distance > 0) || !float.IsFinite(distance))
            return false;

        var local = Owner.PointFromWorld(origin + direction * distance);
        point = new Vector2(local.X, local.Y) - Box.Rect.Min;
        return true;
    }

    /// <summary>The pixel at which a point of the world of this canvas' objects appears.</summary>
    public Vector2 ToScreen(Vector3 world)
    {
        if (Mode == CanvasMode.Screen || (View ?? MainView) is not { } view)
        {
            var local = Owner.PointFromWorld(world);
            return (new Vector2(local.X, local.Y) - Box.Rect.Min) * Scale;
        }
        var seen = view.WorldToViewport(world);
        return (view.Area.Min + new Vector2(seen.X, seen.Y) * view.Area.Size) * Pixels;
    }

    private protected override void Enter(bool enabled)
    {
        Box.Canvas = enabled ? this : null;
        CanvasSystem.Running?.Enter(this, enabled);
    }

    private protected override void WhenSet()
    {
        MarkStale();
        CanvasSystem.Running?.Reorder();
        Redraw(Owner);
    }

    /// <summary>A root canvas takes the size of the screen, or of what its camera sees.</summary>
    private void Fit()
    {
        if (Mode == CanvasMode.World)
            return;

        (Box.AnchorMin, Box.AnchorMax) = (new(0.5f), new(0.5f));
        Box.Pivot = new(0.5f);
        Box.Size = Area.Size;
        if (Mode == CanvasMode.Screen || (View ?? MainView) is not { } view)
            return;

        var (low, high) = (view.ViewportToWorld(new(0.5f, 0, Distance)), view.ViewportToWorld(new(0.5f, 1, Distance)));
        Owner.Position = (low + high) / 2;
        Owner.Rotation = Angles.Looking(view.Forward);
        Owner.Scale = new((high - low).Length() / Area.Height);
    }
}
