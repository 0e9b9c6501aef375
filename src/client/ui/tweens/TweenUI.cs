/*
 * Gives an object an opening, an idle and a closing animation of its alpha, colour, place, angles
 * or scale. TweenUIType writes the three phases once in terms of Set, which jumps to a value, and
 * To, which returns a tween towards it; each subclass supplies this pair for its property. Opening
 * ends at defaultValue and idling starts there. The caller gets the tween and has to end an idle
 * one before closing, or both would write the same property.
 */
using System.Numerics;
using Engine;

/// <summary>
/// Animates one property of its object through three phases: it opens towards the value at rest, sways from there while
/// it is shown, and closes. <see cref="TweenUI_Sequence"/> plays the phases of several together.
/// </summary>
[Addition]
public abstract class TweenUI : BComponent
{
    public abstract ITweenParam OpenParam { get; set; }
    public abstract ITweenParam IdleParam { get; set; }
    public abstract ITweenParam CloseParam { get; set; }

    /// <summary>Each phase starts at once; whoever plays it sees to its delay.</summary>
    public abstract Tween DOOpen();

    public abstract Tween DOIdle();

    public abstract Tween DOClose();
}

public abstract class TweenUIType<T> : TweenUI where T : struct, ITweenParam
{
    /// <summary>Its value is the one at rest.</summary>
    public T defaultValue;
    public T open;
    public T idle;
    public T close;

    /// <summary>
    /// The setter unboxes, so it takes only a T: another record type throws an
    /// InvalidCastException, and null a NullReferenceException.
    /// </summary>
    public override ITweenParam OpenParam { get => open; set => open = (T)value; }
    public override ITweenParam IdleParam { get => idle; set => idle = (T)value; }
    public override ITweenParam CloseParam { get => close; set => close = (T)value; }

    public override Tween DOOpen()
    {
        // Jumps to the open value, then runs to the one at rest with the timing of open; the
        // timing inside defaultValue isn't read.
        Set(open);
        return To(defaultValue, open.Duration).Eased(open.Ease);
    }

    public override Tween DOIdle()
    {
        Set(defaultValue);
        // It has no end of its own, so nothing can wait for it to complete. One way takes
        // idle.Duration, there and back twice that.
        return To(idle, idle.Duration).Eased(idle.Ease).Looped(Tween.Endless, LoopKind.BackAndForth);
    }

    /// <summary>
    /// There is no Set here: closing starts from wherever the value stands, so it doesn't jump when
    /// it comes in the middle of a sway.
    /// </summary>
    public override Tween DOClose() => To(close, close.Duration).Eased(close.Ease);

    protected abstract void Set(in T param);

    protected abstract Tween To(in T param, float seconds);
}

public sealed class TweenUI_CanvasAlpha : TweenUIType<TweenParam_Float>
{
    private Group? group;

    /// <summary>
    /// The close value stays at 0, so without other settings it closes to clear from full alpha.
    /// </summary>
    public TweenUI_CanvasAlpha() => defaultValue.Value = open.Value = idle.Value = 1;

    /// <summary>
    /// Kept after the first search, looked up again if it was destroyed, and added when the object
    /// has none.
    /// </summary>
    private Group Group => group.Exists() ? group : group = Owner.Get<Group>() is var found && found.Exists() ? found : Owner.Add<Group>();

    protected override void Set(in TweenParam_Float param) => Group.Alpha = param.Value;

    protected override Tween To(in TweenParam_Float param, float seconds) => Group.FadeTo(param.Value, seconds);
}

public sealed class TweenUI_Color : TweenUIType<TweenParam_Color>
{
    public TweenUI_Color() => defaultValue.Value = open.Value = idle.Value = close.Value = Color.White;

    protected override void Set(in TweenParam_Color param)
    {
        if (Owner.Get<Image>() is var image && image.Exists())
            image.Color = param.Value;
    }

    /// <summary>Without an image only the time passes.</summary>
    protected override Tween To(in TweenParam_Color param, float seconds) =>
        Owner.Get<Image>() is var image && image.Exists() ? image.ColorTo(param.Value, seconds) : Tweens.Sequence().AppendPause(seconds);
}

/// <summary>
/// The values start at zero and the place in the layout isn't read, so an element that rests
/// elsewhere needs its defaultValue set.
/// </summary>
public sealed class TweenUI_Move : TweenUIType<TweenParam_Vector2>
{
    protected override void Set(in TweenParam_Vector2 param) => rectTransform.Place = param.Value;

    protected override Tween To(in TweenParam_Vector2 param, float seconds) => rectTransform.MoveTo(param.Value, seconds);
}

public sealed class TweenUI_Rotate : TweenUIType<TweenParam_Vector3>
{
    protected override void Set(in TweenParam_Vector3 param) => Owner.LocalAngles = param.Value;

    protected override Tween To(in TweenParam_Vector3 param, float seconds) => Owner.TurnLocalTo(param.Value, seconds);
}

public sealed class TweenUI_Scale : TweenUIType<TweenParam_Float>
{
    /// <summary>
    /// With 1 for all four, a phase that nobody has set leaves the size as it is.
    /// </summary>
    public TweenUI_Scale() => defaultValue.Value = open.Value = idle.Value = close.Value = 1;

    protected override void Set(in TweenParam_Float param) => Owner.LocalScale = new(param.Value, param.Value, 0);

    protected override Tween To(in TweenParam_Float param, float seconds) => Owner.ScaleTo(new Vector3(param.Value), seconds);
}
