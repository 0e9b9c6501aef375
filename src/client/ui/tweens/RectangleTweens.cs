/*
 * Moves, turns or scales a rectangle, or colours a text, from a start value to an end value.
 * RectangleTween picks the moment and the target, and its subclasses do the work in Play: stop the
 * running tween, write the start value, run to the end. TweenTextColor stands outside of this and
 * plays on each enabling.
 */
using System.Numerics;
using Engine;

/// <summary>What the tweens of a rectangle share: they play once, or whenever the element appears.</summary>
public abstract class RectangleTween : UITween
{
    public bool PlayOnEnable;

    /// <summary>The rectangle to animate; its own when missing.</summary>
    [Optional] public Box? m_refRectTrm;

    protected Box Target => m_refRectTrm.Exists() ? m_refRectTrm : rectTransform;

    public abstract void Play();

    /// <summary>
    /// PlayOnEnable selects one of the two callbacks, so the first appearance doesn't play the
    /// tween twice.
    /// </summary>
    protected override void WhenStarted()
    {
        if (!PlayOnEnable)
            Play();
    }

    protected override void WhenEnabled()
    {
        if (PlayOnEnable)
            Play();
    }
}

public sealed class TweenPosition : RectangleTween
{
    public Vector3 m_From;
    public Vector3 m_To;

    /// <summary>Another value plays the tween again.</summary>
    public Vector3 from
    {
        get => m_From;
        set => Change(ref m_From, value);
    }

    /// <inheritdoc cref="from"/>
    public Vector3 to
    {
        get => m_To;
        set => Change(ref m_To, value);
    }

    public override void Play()
    {
        Tweens.StopOn(Target);
        // Only X and Y reach the element, but a new Z alone still counts as a change in the
        // setters and plays again.
        Target.Place = new(m_From.X, m_From.Y);
        Run(Target.MoveTo(new(m_To.X, m_To.Y), m_durationTime));
    }

    public void ResetPosition() => Play();

    /// <summary>
    /// Stores first, as Play reads the fields. An equal value does nothing; setting both ends to
    /// new values plays twice, the second time from the start again. Writing m_From or m_To
    /// directly plays nothing.
    /// </summary>
    private void Change(ref Vector3 stored, Vector3 value)
    {
        if (stored == value)
            return;

        stored = value;
        Play();
    }
}

public sealed class TweenRotate : RectangleTween
{
    public Turn rotateMode;
    public Vector3 from;
    public Vector3 to;

    public override void Play()
    {
        var element = Target.Owner;
        Tweens.StopOn(element);
        // These are world angles, so the turn of a parent isn't added to them.
        element.WorldAngles = from;
        Run(element.TurnTo(to, m_durationTime, rotateMode));
    }
}

public sealed class TweenScale : RectangleTween
{
    public Vector3 from;
    public Vector3 to;

    public override void Play()
    {
        var element = Target.Owner;
        Tweens.StopOn(element);
        element.LocalScale = from;
        Run(element.ScaleTo(to, m_durationTime));
    }
}

/// <summary>Colours a text whenever it appears.</summary>
public class TweenTextColor : UITween
{
    public Color from = Color.White;
    public Color to = Color.White;
    public Label m_text;

    protected override void WhenEnabled()
    {
        Tweens.StopOn(m_text);
        m_text.Color = from;
        Run(m_text.ColorTo(to, m_durationTime));
    }
}

/// <summary>The same for a text with tags.</summary>
public sealed class TweenRichTextColor : TweenTextColor;
