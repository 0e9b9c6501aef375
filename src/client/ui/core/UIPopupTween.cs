/*
 * Plays a popup's opening and closing as two tween sequences, built from the parameter lists on
 * its object. Open and Close first pass the state checks of the base class, then pause both
 * sequences, build the wanted one on first use and restart it. Its completion runs OnOpen or
 * OnClose, which set the end flags and raise the events. A sequence is built once and then kept,
 * so changing the lists after that has no effect on it.
 */
using System.Numerics;
using Engine;

public enum PopupTweenType
{
    /// <summary>The size of the contents.</summary>
    Grow = 0,

    /// <summary>Their alpha.</summary>
    Fade = 1,

    /// <summary>Their height on the screen.</summary>
    MoveY = 2,
}

[Record]
public struct PopupTweenParam
{
    public PopupTweenType type;

    /// <summary>Where it comes from when it opens, and goes to when it closes.</summary>
    public float value;
    /// <summary>
    /// Seconds. The tweens are all inserted at 0, so they run side by side and not in turn.
    /// </summary>
    public float duration;
    public Ease easeType;
}

/// <summary>How a <see cref="UIPopupTween"/> opens and closes.</summary>
[Addition]
public sealed class UIPopupTweenParam : Component
{
    public PopupTweenParam[] Open = [];
    public PopupTweenParam[] Close = [];
}

/// <summary>Opens and closes by size, alpha and height, as its <see cref="UIPopupTweenParam"/> says.</summary>
public abstract class UIPopupTween : UIPopupMoving
{
    private Sequence? m_OpenTweenSequence;
    private Sequence? m_CloseTweenSequence;
    private Group? m_CanvasGroup;

    public Box contents;

    /// <summary>Its owner shows and hides its object.</summary>
    public bool m_ManualActive;

    /// <summary>
    /// 0 until the first Open has built the sequence.
    /// </summary>
    public double GetOpenSequenceDuration => m_OpenTweenSequence?.Duration ?? 0;

    public override void Open()
    {
        if (!BeginOpening())
            return;

        if (!m_ManualActive)
            SetActiveObject(true);
        // Has to come before BuildOpening, which leaves out Fade entries when there is no group.
        if (!m_CanvasGroup.Exists())
            m_CanvasGroup = contents.Owner.Get<Group>() is var group && group.Exists() ? group : contents.Owner.Add<Group>();
        // A closing that still played would pull at the same values and end in OnClose, hiding
        // what has just been reopened.
        StopAll();
        m_OpenTweenSequence ??= BuildOpening();
        m_OpenTweenSequence.Restart();
    }

    /// <param name="delay">That of the first closing counts for all later ones.</param>
    public override void Close(float delay)
    {
        // Open fetches the group, so a popup that was never opened stops here. BeginClosing stands
        // last because it sets Closed, which must not happen when nothing will play.
        if (!contents.Exists() || !m_CanvasGroup.Exists() || !BeginClosing())
            return;

        StopAll();
        m_CloseTweenSequence ??= BuildClosing(delay);
        m_CloseTweenSequence.Restart();
    }

    /// <summary>Opens from the start, whether it is open, closing or hidden.</summary>
    public void Reopen()
    {
        // The flag stays true until a closing has ended; without this reset Open would return at
        // once.
        opened = false;
        Open();
    }

    public void StopAll()
    {
        m_OpenTweenSequence?.Pause();
        m_CloseTweenSequence?.Pause();
    }

    protected override void OnClose()
    {
        // Comes before the base call, which for an Instant popup deletes the object.
        if (!m_ManualActive)
            SetActiveObject(false);
        base.OnClose();
    }

    protected override void WhenDestroyed()
    {
        m_OpenTweenSequence?.Stop();
        m_CloseTweenSequence?.Stop();
    }

    private PopupTweenParam[] Params(bool opening)
    {
        var param = Owner.Get<UIPopupTweenParam>();
        return !param.Exists() ? [] : opening ? param.Open : param.Close;
    }

    /// <summary>
    /// Writes the start values straight to the contents, then tweens from there to the resting
    /// state. Later openings only restart the sequence.
    /// </summary>
    private Sequence BuildOpening()
    {
        var sequence = Tweens.Sequence();
        foreach (var param in Params(opening: true))
        {
            switch (param.type)
            {
                case PopupTweenType.Grow: contents.Owner.LocalScale = new(param.value, param.value, 1); break;
                case PopupTweenType.Fade when m_CanvasGroup.Exists(): m_CanvasGroup.Alpha = param.value; break;
                // Sets X to 0 too; the tween then changes Y alone.
                case PopupTweenType.MoveY: contents.Place = new(0, param.value); break;
            }
            // Rest is 0 for the height and 1 for size and alpha: a Grow of 0.8 opens from 0.8 to
            // 1, a MoveY of -50 from -50 to 0.
            Insert(sequence, param, param.type == PopupTweenType.MoveY ? 0 : 1);
        }
        sequence.Tagged(this).WhenComplete(OnOpen);
        return sequence;
    }

    private Sequence BuildClosing(float delay)
    {
        var sequence = Tweens.Sequence();
        foreach (var param in Params(opening: false))
            Insert(sequence, param, param.value);
        sequence.Tagged(this).Delayed(delay).WhenComplete(OnClose);
        return sequence;
    }

    private Tween RaiseTo(float height, float seconds) => Tweens.To(
        contents, static box => box.Place.Y, static (box, height) => box.Place = box.Place with { Y = height }, height, seconds);

    private void Insert(Sequence sequence, PopupTweenParam param, float to)
    {
        if (param.type == PopupTweenType.Grow)
            sequence.Insert(0, contents.Owner.ScaleTo(new Vector3(to, to, 1), param.duration));
        else if (param.type == PopupTweenType.Fade && m_CanvasGroup.Exists())
            sequence.Insert(0, m_CanvasGroup.FadeTo(to, param.duration));
        else if (param.type == PopupTweenType.MoveY)
            sequence.Insert(0, RaiseTo(to, param.duration));
    }
}
