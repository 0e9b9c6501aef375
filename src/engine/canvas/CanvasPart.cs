namespace Engine;

/// <summary>What an object has for the canvas beside its box. It counts while it is enabled.</summary>
public abstract class CanvasPart : Component
{
    /// <summary>The rectangle of its object, made when there is none.</summary>
    public Box Box => field.Exists() ? field : field = Box.Of(Owner);

    /// <summary>Enters itself in the box, or takes itself out.</summary>
    private protected abstract void Enter(bool enabled);

    protected internal override void WhenEnabled()
    {
        Enter(true);
        Canvas.Redraw(Owner);
    }

    protected internal override void WhenDisabled()
    {
        Enter(false);
        Canvas.Redraw(Owner);
    }

    /// <summary>For setters: has the canvas drawn again, if the value differs.</summary>
    private protected bool Set<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return false;

        stored = value;
        WhenSet();
        return true;
    }

    // Makes no box: a template may be about to bring one.
    private protected virtual void WhenSet() => (Owner.Placement as Box)?.Redraw();
}
