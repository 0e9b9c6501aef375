namespace Engine;

/// <summary>
/// A part of the engine with work in every frame: canvas, physics, navigation, tweens, animators, drawing. The host
/// calls each moment on all systems, in the order in which they were given to it.
/// </summary>
public abstract class HostSystem
{
    /// <summary>Reads devices and finished work at the beginning of a frame.</summary>
    public virtual void Begin() { }

    /// <summary>Delivers pointer and key events.</summary>
    public virtual void Point() { }

    public virtual void FixedStep() { }

    /// <summary>Moves navigation agents.</summary>
    public virtual void Travel() { }

    /// <summary>Advances tweens, after routines and timers.</summary>
    public virtual void Tween() { }

    /// <summary>Advances animators and particles.</summary>
    public virtual void Animate() { }

    /// <summary>Brings scroll rectangles to rest, before the late hooks.</summary>
    public virtual void Settle() { }

    public virtual void Layout() { }

    public virtual void Draw() { }

    /// <summary>A tree changed its place in the hierarchy, its order or its activity, or is about to leave its parent.</summary>
    public virtual void HierarchyChanged(SceneObject top) { }

    public virtual void End() { }

    /// <summary>The host stops: give back devices.</summary>
    public virtual void Close() { }
}

/// <summary>A system that others find by its class.</summary>
public abstract class HostSystem<TSelf> : HostSystem where TSelf : HostSystem<TSelf>
{
    protected HostSystem() => Running = (TSelf)this;

    /// <summary>That of the running host; missing when it runs without one.</summary>
    public static TSelf? Running { get; private set; }

    public override void Close()
    {
        if (Running == this)
            Running = null;
    }
}
