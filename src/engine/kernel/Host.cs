/*
 * Drives the engine one frame at a time through Step, which runs the systems, component hooks,
 * routines and timers in a fixed order. Components enter through Register when they are created
 * and leave through Unregister when their life ends, which keeps Loaded and the three hook lists
 * in line. New components and doomed objects wait in two queues, each entry with the Intent of its
 * request, and Step empties them at set points of the frame. Host.Current is the one shared entry
 * to all this.
 */
namespace Engine;

/// <summary>
/// The running engine. It knows no window, sound card or clock: whoever drives it calls <see cref="Step"/>, a test by
/// hand, the player's window once per picture. There is one host at a time; a new one starts from nothing.
/// </summary>
public sealed class Host : IDisposable
{
    private static Host? current;

    private readonly HostSystem[] systems;
    private readonly FrameHooks fixedHooks = new(static component => component.EachFixedStep());
    private readonly FrameHooks frameHooks = new(static component => component.EachFrame());
    private readonly FrameHooks lateHooks = new(static component => component.EachLateFrame());
    private readonly List<(Component Component, Intent Intent)> starting = [];
    private readonly List<(EngineObject Target, Intent Intent)> leaving = [];
    private readonly Stack<List<SceneObject>> objectLists = [];
    /// <summary>
    /// Game time not yet covered by fixed steps; the remainder is carried into the next frame.
    /// </summary>
    private double fixedTimeLeft;

    /// <param name="live">Real time runs on by itself between the steps, as it does for a player.</param>
    public Host(bool live = false, params HostSystem[] systems)
    {
        // The old host must go while it is still current, since Dispose does nothing for any
        // other. The new systems already exist here, and the base Close of HostSystem<TSelf>
        // clears Running only if it still points to the system being closed.
        current?.Dispose();
        current = this;
        this.systems = systems;
        MainThread.Claim();
        Work.Forget();
        Clock.Reset(live);
        Intent.Reset();
    }

    public static Host Current => current ?? throw new InvalidOperationException("no host is running");

    public static bool IsRunning => current is not null;

    /// <summary>Someone asked to end the program; whoever drives the host stops after this frame.</summary>
    public bool IsQuitting { get; private set; }

    internal RoutineRunner Routines { get; } = new();
    internal Timers Timers { get; } = new();

    /// <summary>The system of a class; an error when the host runs without it.</summary>
    public T System<T>() where T : HostSystem
    {
        foreach (var system in systems)
        {
            if (system is T found)
                return found;
        }
        throw new InvalidOperationException($"this host runs without {typeof(T).Name}");
    }

    /// <summary>One frame that covers <paramref name="seconds"/>.</summary>
    public void Step(double seconds)
    {
        Clock.Advance(seconds);
        Scenes.ChangeWhenReady();
        MainThread.RunPosted();
        Each(static system => system.Begin());

        using (Intent.User.Resume())
            Each(static system => system.Point());
        FixedSteps();
        Each(static system => system.Travel());

        // Has to come before the frame hooks, because FrameHooks.Run skips a component that has
        // not started. One that is enabled during those hooks gets its first frame in the next
        // step.
        StartNew();
        frameHooks.Run();

        Routines.Resume(null);
        Timers.Fire();
        Each(static system => system.Tween());
        Each(static system => system.Animate());

        Each(static system => system.Settle());
        lateHooks.Run();

        Each(static system => system.Layout());
        Each(static system => system.Draw());
        Routines.Resume(Wait.EndOfFrame);
        Each(static system => system.End());
        DestroyLeaving();
    }

    public void Pause(bool paused) => Tell(component => component.WhenPaused(paused));

    public void Focus(bool focused) => Tell(component => component.WhenFocused(focused));

    public void ReportLowMemory() => Tell(static component => component.WhenMemoryLow());

    public void Quit()
    {
        if (IsQuitting)
            return;

        // Set before the hooks run, so that a hook which calls Quit again returns at once.
        IsQuitting = true;
        Tell(static component => component.WhenQuitting());
    }

    public void Dispose()
    {
        if (current != this)
            return;

        Scenes.Reset();
        Each(static system => system.Close());
        Loaded.Reset();
        // Cleared last: a component that ends its life still reaches Unregister through
        // Host.Current.
        current = null;
    }

    internal void Register(Component component)
    {
        Loaded.Add(component);
        if (component.Class.HasFixedStep)
            fixedHooks.Add(component);
        if (component.Class.HasFrame)
            frameHooks.Add(component);
        if (component.Class.HasLateFrame)
            lateHooks.Add(component);
    }

    /// <summary>
    /// The conditions must mirror those in Register, as FrameHooks.Remove looks up the list of the
    /// class's order and throws when there is none.
    /// </summary>
    internal void Unregister(Component component)
    {
        Loaded.Remove(component);
        Timers.Cancel(component, null);
        if (component.Class.HasFixedStep)
            fixedHooks.Remove(component);
        if (component.Class.HasFrame)
            frameHooks.Remove(component);
        if (component.Class.HasLateFrame)
            lateHooks.Remove(component);
    }

    internal void StartLater(Component component) => starting.Add((component, Intent.Current));

    internal void DestroyLater(EngineObject target)
    {
        leaving.Add((target, Intent.Current));
        if (target is not SceneObject item)
            return;

        // The object lives on until the end of the frame, but systems hear of it now and can drop
        // it from their work.
        item.IsLeaving = true;
        RaiseMoved(item);
    }

    internal void RaiseMoved(SceneObject top)
    {
        foreach (var system in systems)
            system.HierarchyChanged(top);
    }

    /// <summary>
    /// The caller owns the list until ReturnObjects, which empties it for reuse; nested walks each
    /// get their own.
    /// </summary>
    internal List<SceneObject> RentObjects() => objectLists.TryPop(out var list) ? list : [];

    internal void ReturnObjects(List<SceneObject> list)
    {
        list.Clear();
        objectLists.Push(list);
    }

    private void FixedSteps()
    {
        fixedTimeLeft += Clock.Delta;
        // With a step of 0.02, a frame of 0.05 runs two steps and leaves 0.01. The step must be
        // above 0, or the loop would not end.
        while (fixedTimeLeft >= Clock.FixedStep)
        {
            fixedTimeLeft -= Clock.FixedStep;
            fixedHooks.Run();
            Routines.Resume(Wait.FixedStep);
            Each(static system => system.FixedStep());
        }
    }

    private void StartNew()
    {
        // What a start hook creates starts in the same pass, before the first frame hook.
        for (var i = 0; i < starting.Count; i++)
        {
            var (component, intent) = starting[i];
            using var scope = intent.Resume();
            // Does nothing if the component was disabled meanwhile; Sync queues it again when it
            // next goes live.
            component.Start();
        }
        starting.Clear();
    }

    private void DestroyLeaving()
    {
        // Count is read anew each time, so what a destroy hook dooms goes in this pass too. A
        // component or asset queued twice is harmless, since its second DestroyNow returns at
        // once.
        for (var i = 0; i < leaving.Count; i++)
        {
            var (target, intent) = leaving[i];
            using var scope = intent.Resume();
            target.DestroyNow();
        }
        leaving.Clear();
    }

    private void Each(Action<HostSystem> moment)
    {
        foreach (var system in systems)
        {
            try
            {
                moment(system);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }

    private static void Tell(Action<Component> hook)
    {
        // A copy, because a hook may create or destroy components and so change the lists in
        // Loaded.
        var listeners = new List<Component>();
        Loaded.All(listeners);
        foreach (var component in listeners)
        {
            if (component.IsLive)
                component.Call(hook);
        }
    }
}
