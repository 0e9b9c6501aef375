using Engine;

/// <summary>
/// A popup that takes its time to open and to close. It goes from closed to opening, open, closing and closed again;
/// opening it while it is on its way changes nothing.
/// </summary>
public abstract class UIPopupMoving : UIPopup
{
    /// <summary>The opening has ended.</summary>
    public XAction OnOpenEvent { get; } = new();

    /// <summary>The closing has ended.</summary>
    public XAction OnCloseEvent { get; } = new();

    public bool OpenTweenEnd { get; private set; }
    public bool CloseTweenEnd { get; private set; }

    /// <summary>Deletes itself when it has closed. The others stay loaded and can be opened again.</summary>
    public virtual bool Instant => false;

    /// <summary>It has begun to open and not ended to close.</summary>
    protected bool opened { get; set; }

    public override bool OnDownBackButton() => false;

    public override void Close() => Close(0);

    public abstract void Close(float delay);

    /// <summary>The end of the opening.</summary>
    protected virtual void OnOpen()
    {
        OnOpenEvent.DoEach();
        OpenTweenEnd = true;
    }

    /// <summary>The end of the closing.</summary>
    protected virtual void OnClose()
    {
        OnCloseEvent.DoEach();
        opened = OpenTweenEnd = false;
        CloseTweenEnd = true;
        if (!Instant)
            return;

        if (UIManager.instance is var screens && screens.Exists())
            screens.Delete(uiFrame);
        else
            Owner.Destroy();
    }

    /// <summary>False when it is on its way or open already.</summary>
    protected bool BeginOpening()
    {
        Closed = CloseTweenEnd = false;
        if (opened)
            return false;

        opened = true;
        return true;
    }

    /// <summary>False when it is on its way or closed already.</summary>
    protected bool BeginClosing()
    {
        if (Closed)
            return false;

        Closed = true;
        return true;
    }
}
