using System.Collections;

namespace Engine;

/// <summary>
/// Behaviour of a scene object. The hooks come in this order: created, enabled, started (before its first frame), each
/// frame, disabled, destroyed. Switching <see cref="Enabled"/> off stops the frame hooks only: events, calls and
/// timers still arrive.
/// </summary>
public abstract class Component : EngineObject
{
    private SceneObject? owner;
    private bool enabled = true;

    internal ComponentClass Class { get; private set; } = null!;
    internal bool WasCreated { get; private set; }
    internal bool IsRunning { get; private set; }
    internal bool HasStarted { get; private set; }
    internal List<Routine>? Routines { get; set; }

    /// <summary>Later ones have higher numbers. Given by <see cref="Loaded"/>.</summary>
    internal int Number { get; set; }

    /// <summary>The scene object that it belongs to.</summary>
    public SceneObject Owner => owner ?? throw new InvalidOperationException($"{GetType().Name} was never added to a scene object");

    public override string Name
    {
        get => Owner.Name;
        set => Owner.Name = value;
    }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;

            enabled = value;
            if (WasCreated)
                Sync();
        }
    }

    /// <summary>Enabled, and its object active in the scene.</summary>
    public bool IsLive => enabled && !IsDestroyed && owner is { IsLive: true };

    protected internal virtual void WhenCreated() { }
    protected internal virtual void WhenEnabled() { }
    protected internal virtual void WhenStarted() { }
    protected internal virtual void EachFixedStep() { }
    protected internal virtual void EachFrame() { }
    protected internal virtual void EachLateFrame() { }
    protected internal virtual void WhenDisabled() { }
    protected internal virtual void WhenDestroyed() { }

    /// <summary>For a base class that tidies up after its heirs: comes before their own hook, which need not call it.</summary>
    protected internal virtual void BeforeDisabled() { }
    protected internal virtual void BeforeDestroyed() { }

    /// <summary>The window was minimised (true) or came back.</summary>
    protected internal virtual void WhenPaused(bool paused) { }
    protected internal virtual void WhenFocused(bool focused) { }
    protected internal virtual void WhenQuitting() { }
    protected internal virtual void WhenMemoryLow() { }

    public override void Destroy()
    {
        if (!IsDestroyed)
            Host.Current.DestroyLater(this);
    }

    public override void DestroyNow()
    {
        if (IsDestroyed)
            return;

        Owner.Detach(this);
        EndLife();
    }

    /// <summary>Runs a stepwise routine; its first step runs inside this call. It ends with its object's deactivation.</summary>
    public Routine StartRoutine(IEnumerator steps) => Host.Current.Routines.Start(this, steps);

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutines()
    {
        if (Routines is null)
            return;

        // One that ends may stop others.
        for (var i = Routines.Count - 1; i >= 0; i = Math.Min(i, Routines.Count) - 1)
            Routines[i].StopWithOthers();
    }

    /// <summary>Calls once after some seconds of game time, also while the object is inactive.</summary>
    public void After(float seconds, Action action) => Host.Current.Timers.Add(this, seconds, 0, action);

    /// <summary>Calls after <paramref name="first"/> seconds of game time, then every <paramref name="period"/>.</summary>
    public void Every(float first, float period, Action action)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(period);
        Host.Current.Timers.Add(this, first, period, action);
    }

    public bool HasTimer(Action action) => Host.Current.Timers.Has(this, action);

    public void CancelTimer(Action action) => Host.Current.Timers.Cancel(this, action);

    public void CancelTimers() => Host.Current.Timers.Cancel(this, null);

    internal void Attach(SceneObject target, ComponentClass kind)
    {
        owner = target;
        Class = kind;
    }

    internal void Create()
    {
        if (WasCreated || IsDestroyed)
            return;

        WasCreated = true;
        Host.Current.Register(this);
        Call(static self => self.WhenCreated());
    }

    /// <summary>Brings the running state in line with the enabled flag and the object's activity.</summary>
    internal void Sync()
    {
        var live = IsLive;
        if (live == IsRunning || !WasCreated)
            return;

        IsRunning = live;
        if (live && !HasStarted)
            Host.Current.StartLater(this);
        if (live)
            Call(static self => self.WhenEnabled());
        else
            CallDisabled();
    }

    internal void Start()
    {
        if (HasStarted || !IsRunning)
            return;

        HasStarted = true;
        if (Class.HasStart)
            Call(static self => self.WhenStarted());
    }

    internal void EndLife()
    {
        if (IsDestroyed)
            return;

        StopRoutines();
        if (WasCreated)
        {
            if (IsRunning)
            {
                IsRunning = false;
                CallDisabled();
            }
            Call(static self => self.BeforeDestroyed());
            Call(static self => self.WhenDestroyed());
            Host.Current.Unregister(this);
        }
        IsDestroyed = true;
    }

    private void CallDisabled()
    {
        Call(static self => self.BeforeDisabled());
        Call(static self => self.WhenDisabled());
    }

    /// <summary>A hook that fails is logged, and all others go on.</summary>
    internal void Call(Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, this);
        }
    }
}
