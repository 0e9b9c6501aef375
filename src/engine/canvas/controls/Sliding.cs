using System.Numerics;

namespace Engine;

/// <summary>The way on which a value grows.</summary>
public enum Toward
{
    Right,
    Left,
    Up,
    Down,
}

/// <summary>What sliders and scroll bars share: a handle that is dragged along a track.</summary>
public abstract class Sliding : Control, IDragTarget
{
    private Vector2 grip;
    private float value;

    /// <summary>Raised for every real change, by the player or by code.</summary>
    public Signal<float> OnChange = new();

    /// <summary>Lies in the track, whose length it runs along by its anchors.</summary>
    [Optional] public Box? Handle;
    [Stored] public Toward Toward { get; set; }

    [Stored]
    public float Value
    {
        get => value;
        set => Set(value);
    }

    private protected bool IsUpright => Toward is Toward.Up or Toward.Down;
    private protected bool IsReversed => Toward is Toward.Left or Toward.Down;

    /// <summary>Where the handle's lower end lies, and how much of the track it takes.</summary>
    private protected abstract (float From, float Length) Span { get; }

    /// <param name="notify">Without it nobody is told.</param>
    public void Set(float wanted, bool notify = true)
    {
        // The ends of a template that is being filled may not be there yet.
        if (MayNotify)
            wanted = Fit(wanted);
        if (value == wanted || float.IsNaN(wanted))
            return;

        value = wanted;
        ShowValue();
        if (notify && MayNotify)
            OnChange.Raise(value);
    }

    public override void WhenPressed(Pointer pointer)
    {
        base.WhenPressed(pointer);
        if (!IsUsable || !Handle.Exists())
            return;

        // A handle is held where it was caught; a press beside it brings it there.
        grip = Handle.IsAt(pointer.Position) ? Handle.Rect.Center - Handle.FromScreen(pointer.Position) : Vector2.Zero;
        Follow(pointer);
    }

    public virtual void WhenDragBegan(Pointer pointer) { }

    public virtual void WhenDragged(Pointer pointer) => Follow(pointer);

    public virtual void WhenDragEnded(Pointer pointer) { }

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        Set(value, notify: false);
        ShowValue();
    }

    /// <summary>The nearest value that it can have.</summary>
    private protected abstract float Fit(float wanted);

    /// <summary>Takes a place on the track, 0 to 1, as the new value.</summary>
    private protected abstract void MoveTo(float middle);

    /// <summary>Puts the handle where the value is.</summary>
    private protected virtual void ShowValue()
    {
        if (Handle.Exists())
            Stretch(Handle, Span.From, Span.Length);
    }

    private protected void Stretch(Box box, float from, float length)
    {
        if (IsReversed)
            from = 1 - from - length;
        if (IsUpright)
            (box.AnchorMin, box.AnchorMax) = (new(box.AnchorMin.X, from), new(box.AnchorMax.X, from + length));
        else
            (box.AnchorMin, box.AnchorMax) = (new(from, box.AnchorMin.Y), new(from + length, box.AnchorMax.Y));
    }

    private void Follow(Pointer pointer)
    {
        var track = Handle.Exists() ? Handle.Above : null;
        if (!IsUsable || !track.Exists() || track.Width == 0 || track.Height == 0)
            return;

        var at = (track.FromScreen(pointer.Position) + grip - track.Rect.Min) / track.Size;
        var along = IsUpright ? at.Y : at.X;
        MoveTo(IsReversed ? 1 - along : along);
    }
}
