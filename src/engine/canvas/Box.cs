using System.Numerics;

namespace Engine;

/// <summary>
/// A rectangle within the rectangle above it, x to the right and y up. It hangs on a part of that rectangle, from
/// <see cref="AnchorMin"/> to <see cref="AnchorMax"/>. All members are views of one state and right at once, also while
/// the object is inactive; without a parent it is measured as if it lay on the screen.
/// </summary>
public sealed class Box : Placement
{
    private Vector2 size;
    private int sizedFor = -1;

    /// <summary>From 0, 0 at the parent's lower left to 1, 1 at its upper right.</summary>
    [Stored] public Vector2 AnchorMin { get; set => Resize(ref field, value); } = new(0.5f);
    [Stored] public Vector2 AnchorMax { get; set => Resize(ref field, value); } = new(0.5f);

    /// <summary>The point that is placed, and about which the box turns and grows: 0, 0 is its own lower left.</summary>
    [Stored] public Vector2 Pivot { get; set => Set(ref field, value); } = new(0.5f);

    /// <summary>Where the pivot lies, counted from the same point of the anchored part.</summary>
    [Stored] public Vector2 Place { get; set => Set(ref field, value); }

    /// <summary>How much larger it is than the part that it hangs on; its whole size when the anchors are one point.</summary>
    [Stored] public Vector2 ExtraSize { get; set => Resize(ref field, value); } = new(100);

    [Stored] public float Depth { get; set => Set(ref field, value); }

    /// <summary>Setting it keeps the anchors.</summary>
    public Vector2 Size
    {
        get
        {
            if (sizedFor == Canvas.AreaVersion)
                return size;

            var span = AnchorMax - AnchorMin;
            size = span == Vector2.Zero ? ExtraSize : ExtraSize + span * ParentRect.Size;
            sizedFor = Canvas.AreaVersion;
            return size;
        }
        set => ExtraSize = value - (AnchorMax - AnchorMin) * ParentRect.Size;
    }

    public float Width
    {
        get => Size.X;
        set => Size = new(value, Size.Y);
    }

    public float Height
    {
        get => Size.Y;
        set => Size = new(Size.X, value);
    }

    /// <summary>Its lower left corner, counted from <see cref="AnchorMin"/>. Setting it leaves the other corner.</summary>
    public Vector2 LowerLeft
    {
        get => Place - ExtraSize * Pivot;
        set => SetCorners(value, UpperRight);
    }

    /// <summary>Its upper right corner, counted from <see cref="AnchorMax"/>. Setting it leaves the other corner.</summary>
    public Vector2 UpperRight
    {
        get => Place + ExtraSize * (Vector2.One - Pivot);
        set => SetCorners(LowerLeft, value);
    }

    /// <summary>The rectangle in its own coordinates, where the pivot is 0, 0.</summary>
    public Rect Rect => new(-Size.X * Pivot.X, -Size.Y * Pivot.Y, Size.X, Size.Y);

    /// <summary>The box that it lies in; missing for an outermost one.</summary>
    public Box? Above => Owner.Parent?.Placement as Box;

    public override Vector3 LocalPosition
    {
        get => new(Anchor + Place, Depth);
        set
        {
            if (LocalPosition == value)
                return;

            Place = new Vector2(value.X, value.Y) - Anchor;
            Depth = value.Z;
        }
    }

    /// <summary>What else its object has for the canvas; each part enters itself while it is enabled.</summary>
    internal Canvas? Canvas { get; set; }
    internal Graphic? Graphic { get; set; }
    internal Recoloring? Recoloring { get; set; }
    internal Group? Group { get; set; }
    internal Mask? Mask { get; set; }
    internal LayoutGroup? Layout { get; set; }

    /// <summary>The canvas that came by when it was last drawn, and its count then.</summary>
    internal Canvas? ShownBy { get; set; }
    internal int ShownIn { get; set; }

    private Rect ParentRect => Owner.Parent is null ? Canvas.Area : Above?.Rect ?? default;

    private Vector2 Anchor
    {
        get
        {
            var around = ParentRect;
            return around.Min + (AnchorMin + (AnchorMax - AnchorMin) * Pivot) * around.Size;
        }
    }

    /// <summary>The box of an object, made when it has none; the object stays where code put it.</summary>
    public static Box Of(SceneObject item)
    {
        if (item.Placement is Box box)
            return box;

        var place = item.LocalPosition;
        box = item.Add<Box>();
        if (place != Vector3.Zero)
            box.LocalPosition = place;
        return box;
    }

    /// <summary>Covers its parent but for a margin.</summary>
    public void Cover(float margin = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        SetCorners(new(margin), new(-margin));
    }

    /// <summary>A pixel of the screen in its own coordinates.</summary>
    public Vector2 FromScreen(Vector2 pixel)
    {
        var world = Canvas.RootOf(Owner) is { } canvas && canvas.TryReach(pixel, out var point)
            ? canvas.Owner.PointToWorld(new(point + canvas.Box.Rect.Min, 0))
            : new Vector3(Canvas.Area.Min + pixel * Canvas.Area.Size / Canvas.Pixels, 0);
        var local = Owner.PointFromWorld(world);
        return new(local.X, local.Y);
    }

    /// <summary>The pixel at which a point in its own coordinates appears.</summary>
    public Vector2 ToScreen(Vector2 point)
    {
        var world = Owner.PointToWorld(new(point, 0));
        return Canvas.RootOf(Owner) is { } canvas
            ? canvas.ToScreen(world)
            : (new Vector2(world.X, world.Y) - Canvas.Area.Min) * Canvas.Pixels / Canvas.Area.Size;
    }

    /// <summary>The area of the screen, in pixels, around a rectangle in its own coordinates.</summary>
    public Rect AreaOnScreen(Rect local)
    {
        var (a, b) = (ToScreen(local.Min), ToScreen(local.Max));
        return Rect.Between(Vector2.Min(a, b), Vector2.Max(a, b));
    }

    /// <summary>Whether a pixel of the screen lies within it.</summary>
    public bool IsAt(Vector2 pixel) => Rect.Contains(FromScreen(pixel));

    protected internal override void WhenMoved()
    {
        sizedFor = -1;
        Redraw();
        Layout?.WhenResized();
    }

    /// <summary>Has the canvas drawn again if it shows this box.</summary>
    internal void Redraw()
    {
        Canvas?.MarkStale();
        if (ShownBy is { } canvas && ShownIn == canvas.Passes)
            canvas.MarkStale();
    }

    private void SetCorners(Vector2 lowerLeft, Vector2 upperRight)
    {
        var extra = upperRight - lowerLeft;
        (Place, ExtraSize) = (lowerLeft + extra * Pivot, extra);
    }

    private void Set<T>(ref T stored, T value) where T : IEquatable<T>
    {
        if (stored.Equals(value))
            return;

        stored = value;
        Owner.MarkMoved();
    }

    private void Resize(ref Vector2 stored, Vector2 value)
    {
        if (stored == value)
            return;

        stored = value;
        Owner.MarkMoved();
        Above?.Layout?.MarkStale();
    }
}
