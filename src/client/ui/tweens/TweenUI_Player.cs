/*
 * Runs the open, idle and close phases of the TweenUI on the same object, one at a time. Enabling
 * or starting it triggers the opening if type says so; other code can call the phases itself. Each
 * goes through Play, which keeps the tween in currentTweener for the next phase to stop, and
 * onOpenComplete picks what follows a completed opening.
 */
using Engine;

/// <summary>Plays the phases of the tween beside it.</summary>
[Addition]
public sealed class TweenUI_Player : BComponent
{
    public enum PlayType
    {
        Manual = 0,

        /// <summary>Whenever it appears.</summary>
        OnEnable = 1,

        /// <summary>When it first appears.</summary>
        Start = 2,
    }

    public enum OnOpenComplete
    {
        None = 0,
        Idle = 1,
        Close = 2,
    }

    private TweenUI? uiTweener;
    private Tween? currentTweener;

    public PlayType type;
    public OnOpenComplete onOpenComplete = OnOpenComplete.Idle;

    /// <summary>Seconds from opening to the end of closing; -1 when it has no end.</summary>
    public float Length => onOpenComplete == OnOpenComplete.Idle
        ? -1
        : Tweener.OpenParam.Delay + Tweener.OpenParam.Duration + Tweener.CloseParam.Delay + Tweener.CloseParam.Duration;

    /// <summary>
    /// Looked up at first use, and again once the cached one is gone; the object must have a
    /// TweenUI.
    /// </summary>
    private TweenUI Tweener => uiTweener.Exists() ? uiTweener : uiTweener = Owner.Get<TweenUI>()!;

    public Tween PlayOpen() => Play(Tweener.DOOpen, Tweener.OpenParam).WhenComplete(() =>
    {
        if (onOpenComplete == OnOpenComplete.Close)
            PlayClose();
        else if (onOpenComplete == OnOpenComplete.Idle)
            PlayIdle();
    });

    public Tween PlayIdle() => Play(Tweener.DOIdle, Tweener.IdleParam);

    public Tween PlayClose() => Play(Tweener.DOClose, Tweener.CloseParam);

    protected override void WhenEnabled()
    {
        if (type == PlayType.OnEnable)
            PlayOpen();
    }

    protected override void WhenStarted()
    {
        if (type == PlayType.Start)
            PlayOpen();
    }

    private Tween Play(Func<Tween> phase, ITweenParam param)
    {
        // The old tween stops before phase() makes the new one, so that two phases do not drive
        // the element together.
        currentTweener?.Stop();
        return currentTweener = phase().Delayed(param.Delay);
    }
}
