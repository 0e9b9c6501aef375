using System.Numerics;

namespace Engine;

public enum ScrollLimit
{
    /// <summary>Can be pulled over its ends and springs back.</summary>
    Elastic,
    Hard,
    None,
}

/// <summary>
/// Moves its content within the box above the content. It needs something that takes hits, and usually a mask, there.
/// </summary>
public class ScrollArea : Component, IDragTarget, IWheelTarget
{
    private const float SlowDown = 0.135f;
    private const float SpringBack = 14f;

    /// <summary>The wheel pulls it this far over an end.</summary>
    private const float WheelPull = 12;

    private readonly Action<float> follow;
    private Pointer? dragging;
    private Vector2 pointerFrom, contentFrom;
    private Vector2 lastPlace;
    private (Vector2, Vector2, Vector2) told;

    public ScrollArea() => follow = _ => FollowBars();

    /// <summary>What is moved.</summary>
    public Box? Content;
    public bool Horizontal;
    public bool Vertical = true;
    public ScrollLimit Limit;

    /// <summary>Rolls on when it is let go.</summary>
    public bool Inertia = true;

    /// <summary>How far a notch of the wheel moves it.</summary>
    public float WheelStep = 60;
    [Optional] public ScrollBar? HorizontalBar;
    [Optional] public ScrollBar? VerticalBar;

    /// <summary>The position changed, by whomever: tells <see cref="Position"/> before the late hooks of the frame.</summary>
    public Signal<Vector2> OnChange = new();

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>The box through which the content is seen.</summary>
    public Box? View => Content.Exists() ? Content.Above : null;

    /// <summary>0, 0 shows the content's left and lower end, 1, 1 its right and upper one; beyond while it is pulled over.</summary>
    public Vector2 Position
    {
        get
        {
            var view = View;
            if (!view.Exists())
                return Vector2.Zero;

            var (seen, all) = (view.Rect, ContentArea());
            return new(Ratio(seen.X - all.X, all.Width - seen.Width), Ratio(seen.Y - all.Y, all.Height - seen.Height));
        }
        set
        {
            var view = View;
            if (!view.Exists())
                return;

            var (seen, all) = (view.Rect, ContentArea());
            var spare = all.Size - seen.Size;
            var share = new Vector2(spare.X > 0 ? value.X : Content!.Pivot.X, spare.Y > 0 ? value.Y : Content!.Pivot.Y);
            Move(seen.Min - share * spare - all.Min);
        }
    }

    public void Stop() => Velocity = Vector2.Zero;

    /// <summary>What only goes sideways leaves the wheel to an area around it that scrolls down.</summary>
    public bool TakesPointer(PointerEvent kind) => Enabled && Content.Exists() && (kind != PointerEvent.Wheel || Vertical || !LiesInVertical);

    public virtual void WhenDragPossible(Pointer pointer) => Stop();

    public virtual void WhenDragBegan(Pointer pointer)
    {
        var view = View;
        if (!view.Exists())
            return;

        dragging = pointer;
        (pointerFrom, contentFrom) = (view.FromScreen(pointer.Position), Content!.Place);
    }

    public virtual void WhenDragged(Pointer pointer)
    {
        var view = View;
        if (dragging != pointer || !view.Exists())
            return;

        Content!.Place = contentFrom + (view.FromScreen(pointer.Position) - pointerFrom) * Axes;
        var back = WayBack();
        if (Limit == ScrollLimit.Hard)
            Move(back);
        else if (Limit == ScrollLimit.Elastic)
            Move(new(back.X - Give(back.X, view.Width), back.Y - Give(back.Y, view.Height)));
    }

    public virtual void WhenDragEnded(Pointer pointer)
    {
        if (dragging == pointer)
            dragging = null;
        if (!Inertia)
            Stop();
    }

    public virtual void WhenWheeled(Pointer pointer)
    {
        var turned = Vertical ? new Vector2(-pointer.Wheel.X, -pointer.Wheel.Y) : new(pointer.Wheel.Y - pointer.Wheel.X, 0);
        Stop();
        Move(turned * WheelStep);
        if (Limit == ScrollLimit.None)
            return;

        var back = WayBack();
        Move(Limit == ScrollLimit.Hard ? back : back - Vector2.Clamp(back, new(-WheelPull), new(WheelPull)));
    }

    protected internal override void WhenEnabled()
    {
        CanvasSystem.Running?.ScrollAreas.Add(this);
        Listen(HorizontalBar, true);
        Listen(VerticalBar, true);
        if (Content.Exists())
            lastPlace = Content.Place;
    }

    protected internal override void WhenDisabled()
    {
        CanvasSystem.Running?.ScrollAreas.Remove(this);
        Listen(HorizontalBar, false);
        Listen(VerticalBar, false);
        dragging = null;
        Stop();
    }

    /// <summary>Rolls on, springs back and tells where it is now.</summary>
    internal void Settle()
    {
        var view = View;
        if (!view.Exists())
            return;

        var seconds = Clock.UnscaledDelta;
        if (dragging is not null && seconds > 0)
            Velocity = Vector2.Lerp(Velocity, (Content!.Place - lastPlace) / seconds, Math.Min(1, seconds * 10));
        else if (dragging is null)
            Roll(seconds);
        lastPlace = Content!.Place;

        var now = (Content.Place, Content.Size, view.Size);
        if (now == told)
            return;

        told = now;
        Show(HorizontalBar, Position.X, view.Width / Math.Max(ContentArea().Width, 1));
        Show(VerticalBar, Position.Y, view.Height / Math.Max(ContentArea().Height, 1));
        OnChange.Raise(Position);
    }

    private bool LiesInVertical => Owner.Parent is var parent && parent.Exists() && parent.GetAbove<ScrollArea>() is var around && around.Exists() && around.Vertical;

    private Vector2 Axes => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    private void Roll(float seconds)
    {
        if (Velocity != Vector2.Zero)
        {
            Velocity *= MathF.Pow(SlowDown, seconds);
            if (Velocity.LengthSquared() < 1)
                Stop();
            Move(Velocity * seconds);
        }

        var back = Limit == ScrollLimit.None ? Vector2.Zero : WayBack();
        if (back == Vector2.Zero)
            return;

        var step = Limit == ScrollLimit.Hard || back.LengthSquared() < 0.01f ? back : back * (1 - MathF.Exp(-SpringBack * seconds));
        Velocity = new(back.X == 0 ? Velocity.X : 0, back.Y == 0 ? Velocity.Y : 0);
        Move(step);
    }

    private void Move(Vector2 by)
    {
        by *= Axes;
        if (by != Vector2.Zero)
            Content!.Place += by;
    }

    /// <summary>The content in the coordinates of the box around it.</summary>
    private Rect ContentArea()
    {
        var (area, at, scale) = (Content!.Rect, Content.LocalPosition, Content.Owner.LocalScale);
        return new(at.X + area.X * scale.X, at.Y + area.Y * scale.Y, area.Width * scale.X, area.Height * scale.Y);
    }

    /// <summary>How far the content must move to fill the view again; a shorter one lies in it by its pivot.</summary>
    private Vector2 WayBack()
    {
        var (seen, all) = (View!.Rect, ContentArea());
        return Axes * new Vector2(
            Back(all.X - seen.X, all.Width, seen.Width, Content!.Pivot.X),
            Back(all.Y - seen.Y, all.Height, seen.Height, Content.Pivot.Y));

        static float Back(float start, float length, float room, float pivot)
        {
            var back = length <= room ? (room - length) * pivot - start : start > 0 ? -start : Math.Max(0, room - start - length);
            return MathF.Abs(back) < 1e-3f ? 0 : back;
        }
    }

    /// <summary>How far it gives way to a pull: less and less, and never a whole view.</summary>
    private static float Give(float pull, float room) =>
        room <= 0 ? 0 : (1 - 1 / (MathF.Abs(pull) * 0.55f / room + 1)) * room * MathF.Sign(pull);

    private static float Ratio(float passed, float spare) => spare > 1e-3f ? passed / spare : passed > 1e-3f ? 1 : 0;

    private void Listen(ScrollBar? bar, bool enabled)
    {
        if (!bar.Exists())
            return;

        if (enabled)
            bar.OnChange.Add(follow);
        else
            bar.OnChange.Remove(follow);
    }

    private void FollowBars()
    {
        Stop();
        var position = Position;
        Position = new(HorizontalBar.Exists() ? HorizontalBar.Value : position.X, VerticalBar.Exists() ? VerticalBar.Value : position.Y);
    }

    private static void Show(ScrollBar? bar, float value, float size)
    {
        if (!bar.Exists())
            return;

        bar.Size = size;
        bar.Set(value, notify: false);
    }
}
