using System.Numerics;
using Engine;

namespace Brask;

// Elements of screens. The setters leave an element alone that looks so already.
public static partial class Extension
{
    public static void SafeSetText(this Label label, string text)
    {
        if (label.Text != text)
            label.Text = text;
    }

    public static void SafeSetAlignment(this Label label, Align align) => label.Align = align;

    public static void SafeSetColor(this Graphic graphic, Color color) => graphic.Color = color;

    public static void SafeSetLocalScale(this Box? element, Vector3 scale)
    {
        if (element.Exists())
            element.Owner.LocalScale = scale;
    }

    public static void Show(this Group group, bool blocksRaycasts) => (group.Alpha, group.TakesHits) = (1, blocksRaycasts);

    public static void Hide(this Group group, bool blocksRaycasts) => (group.Alpha, group.TakesHits) = (0, blocksRaycasts);

    /// <summary>Makes a label as large as its text without any breaks but its own.</summary>
    public static void FitToText(this Label label) => label.Box.ExtraSize = label.Measure(label.Text) + Vector2.One;

    /// <summary>The element as it lies on a screen of the given size: its centre, counted from the lower left, and its size.</summary>
    public static Rect GetScreenRect(this Box element, float referenceWidth, float referenceHeight)
    {
        var reference = new Vector2(referenceWidth, referenceHeight) / Canvas.Pixels;
        var (low, high) = (element.ToScreen(element.Rect.Min) * reference, element.ToScreen(element.Rect.Max) * reference);
        var center = (low + high) / 2;
        return new(center.X, center.Y, high.X - low.X, high.Y - low.Y);
    }

    /// <summary>Puts an element on another one, moved by an offset, and back into the boundary where it looks out of it.</summary>
    public static void SetRelatedPosition(this Box target, Box anchor, Vector2 offset, Box? boundary = null)
    {
        var place = WorldRect(anchor).Center;
        target.Owner.Position = new(place, target.Owner.Position.Z);
        target.Place += offset;
        if (!boundary.Exists())
            return;

        // In one that is too small the right and the lower edge are kept.
        var (own, around) = (WorldRect(target), WorldRect(boundary));
        var x = own.Right > around.Right ? around.Right - own.Right : Math.Max(0, around.X - own.X);
        var y = own.Y < around.Y ? around.Y - own.Y : Math.Min(0, around.Top - own.Top);
        target.Owner.Position += new Vector3(x, y, 0);
    }

    /// <summary>Scrolls until an element is seen; one that is larger than the view ends in its middle. False when it was seen already.</summary>
    /// <param name="allowOverlap">A part of it is enough.</param>
    public static bool EnsureTargetVisible(this ScrollArea scroll, Box target, bool allowOverlap)
    {
        var view = scroll.View;
        if (!view.Exists())
            return false;

        var (seen, item) = (view.Rect, RectWithin(view, target));
        var shift = new Vector2(
            Shift(seen.X, seen.Right, item.X, item.Right, allowOverlap),
            Shift(seen.Y, seen.Top, item.Y, item.Top, allowOverlap));
        if (shift == Vector2.Zero)
            return false;

        scroll.Content!.Place += shift;
        return true;
    }

    private static float Shift(float seenFrom, float seenTo, float from, float to, bool allowOverlap)
    {
        var isBefore = allowOverlap ? to < seenFrom : from < seenFrom;
        var isBehind = allowOverlap ? from > seenTo : to > seenTo;
        return (isBefore, isBehind) switch
        {
            (true, true) => (seenFrom - from + seenTo - to) / 2,
            (true, false) => seenFrom - from,
            (false, true) => seenTo - to,
            _ => 0,
        };
    }

    private static Rect WorldRect(Box element) => Around(element.Owner.PointToWorld(new(element.Rect.Min, 0)), element.Owner.PointToWorld(new(element.Rect.Max, 0)));

    private static Rect RectWithin(Box view, Box element)
    {
        var world = WorldRect(element);
        return Around(view.Owner.PointFromWorld(new(world.Min, 0)), view.Owner.PointFromWorld(new(world.Max, 0)));
    }

    private static Rect Around(Vector3 low, Vector3 high) => Rect.Between(new(low.X, low.Y), new(high.X, high.Y));
}
