namespace Engine;

public enum LoopKind
{
    Restart,
    BackAndForth,

    /// <summary>Each pass goes on from where the last one ended.</summary>
    Incremental,
}

public enum TweenClock
{
    Game,
    Unscaled,

    /// <summary>Game time in fixed steps, for what moves bodies.</summary>
    Fixed,
}

/// <summary>
/// A value on its way. It runs from the moment it is made until it completes or is stopped; it may then be played again
/// from the start value that it found the first time. It ends silently when its target or tag is destroyed.
/// </summary>
public abstract class Tween
{
    public const int Endless = -1;

    private const double Rounding = 1e-5;

    private Action? whenStarted, whenUpdated, whenComplete, whenEnded;
    private double time, shownAt;
    private Intent intent = Intent.Current;
    private int loops = 1;
    private int pass;
    private bool isPaused, hasStarted, isComplete, isBroken;

    /// <summary>What it animates, if it is an object.</summary>
    public object? Target { get; private set; }

    /// <summary>By what it can be found with others: the component they work for, or a name.</summary>
    public object? Tag { get; private set; }
    public float Delay { get; private set; }
    public Ease Ease { get; private set; }
    public LoopKind LoopKind { get; private set; }
    public TweenClock Clock { get; private set; }

    public bool IsPlaying => IsRunning && !isPaused;

    /// <summary>Seconds from the start to completion, with the delay and all loops.</summary>
    public double Duration => Delay + Total;

    /// <summary>Seconds since the delay was over.</summary>
    public double Elapsed => Math.Clamp(time - Delay, 0, Total);

    /// <summary>Seconds of one pass.</summary>
    public abstract double Length { get; }

    internal bool IsRunning { get; private set; }
    internal bool IsListed { get; set; }

    /// <summary>The frame in which it began to play; its time runs from the next one on.</summary>
    internal int BeganIn { get; private set; }

    internal virtual bool IsAbandoned => Target is EngineObject { IsDestroyed: true } || Tag is EngineObject { IsDestroyed: true };

    private double Total => loops == Endless ? double.PositiveInfinity : Length * loops;

    public Tween On(object? target)
    {
        Target = target;
        return this;
    }

    public Tween Tagged(object? tag)
    {
        Tag = tag;
        return this;
    }

    public Tween Delayed(float seconds)
    {
        Delay = Math.Max(0, seconds);
        return this;
    }

    public Tween Eased(Ease ease)
    {
        Ease = ease;
        return this;
    }

    /// <param name="times">Passes in all; <see cref="Endless"/> never ends, 0 counts as one.</param>
    public Tween Looped(int times = Endless, LoopKind kind = LoopKind.Restart)
    {
        loops = times < 0 ? Endless : Math.Max(1, times);
        LoopKind = kind;
        return this;
    }

    public Tween Timed(TweenClock clock)
    {
        Clock = clock;
        return this;
    }

    /// <summary>Called when the delay is over. Each of these calls takes the place of an earlier one.</summary>
    public Tween WhenStarted(Action? action)
    {
        whenStarted = action;
        return this;
    }

    public Tween WhenUpdated(Action? action)
    {
        whenUpdated = action;
        return this;
    }

    public Tween WhenComplete(Action? action)
    {
        whenComplete = action;
        return this;
    }

    /// <summary>Called when it no longer runs, complete or stopped.</summary>
    public Tween WhenEnded(Action? action)
    {
        whenEnded = action;
        return this;
    }

    /// <summary>Goes on after a pause; begins anew when it had ended.</summary>
    public void Play()
    {
        isPaused = false;
        if (!IsRunning)
            Restart();
    }

    public void Pause() => isPaused = true;

    /// <summary>Goes back to the start value and begins again, delay included.</summary>
    public void Restart()
    {
        Rewind();
        intent = Intent.Current;
        (time, isPaused, IsRunning) = (0, false, true);
        BeganIn = Engine.Clock.Frame;
        (TweenSystem.Running ?? throw new InvalidOperationException("this host runs without tweens")).Enlist(this);
    }

    /// <summary>Ends it where it is, or at its end with all that belongs to completion. An endless one has no end to go to.</summary>
    public void Stop(bool complete = false)
    {
        if (!IsRunning)
            return;

        if (complete && !double.IsInfinity(Duration))
        {
            Seek(Duration);
            return;
        }

        IsRunning = false;
        Call(whenEnded);
    }

    /// <summary>Ends it without a word: its target is gone, or a sequence takes it over.</summary>
    internal void Drop() => IsRunning = false;

    internal void Advance(double seconds)
    {
        if (!isPaused)
            Seek(time + seconds);
    }

    /// <summary>Shows what it is like some seconds after it began to play.</summary>
    internal void Seek(double seconds)
    {
        time = seconds;
        var played = seconds - Delay;
        if (played < -Rounding)
        {
            if (hasStarted)
                Rewind();
            return;
        }

        var isOver = played >= Total - Rounding;
        if (isOver && isComplete)
            return;

        var wasRunning = IsRunning;
        if (!hasStarted)
        {
            hasStarted = true;
            Guard(static tween => tween.Begin());
            Call(whenStarted);
        }
        if (IsRunning == wasRunning)
        {
            ShowAt(played, isOver);
            Call(whenUpdated);
        }

        // Its own calls may have stopped it.
        isComplete = isOver && IsRunning == wasRunning;
        if (!isComplete)
            return;

        IsRunning = false;
        Call(whenComplete);
        if (isComplete && !IsRunning)
            Call(whenEnded);
    }

    /// <summary>Back to before the start, showing the start value if it is known.</summary>
    internal void Rewind()
    {
        if (hasStarted || isComplete)
            Guard(static tween => tween.Reset());
        (hasStarted, isComplete, pass) = (false, false, 0);
    }

    private protected virtual void Begin() { }

    /// <summary>Shows the start value again.</summary>
    private protected abstract void Reset();

    /// <param name="seconds">From 0 to <see cref="Length"/>, running down on the way back.</param>
    private protected abstract void Show(int pass, double seconds);

    /// <summary>A pass is over and another one follows.</summary>
    private protected virtual void EndPass(int pass, bool wasBack) { }

    private void ShowAt(double played, bool isOver)
    {
        var length = Length;
        var now = isOver ? loops - 1 : length > 0 ? (int)(played / length) : 0;
        if (now != pass)
            Guard(static tween => tween.EndPass(tween.pass, tween.IsBack));

        pass = now;
        var seconds = isOver || length <= 0 ? length : pass == 0 ? played : played - pass * length;
        shownAt = IsBack ? length - seconds : seconds;
        Guard(static tween => tween.Show(tween.pass, tween.shownAt));
    }

    private bool IsBack => LoopKind == LoopKind.BackAndForth && pass % 2 == 1;

    private void Call(Action? action)
    {
        using var scope = intent.Resume();
        try
        {
            action?.Invoke();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, Owner);
        }
    }

    /// <summary>A value that cannot be set costs only itself: the tween's time and calls go on.</summary>
    private void Guard(Action<Tween> step)
    {
        if (isBroken || IsAbandoned)
            return;

        try
        {
            step(this);
        }
        catch (Exception exception)
        {
            isBroken = true;
            Log.Exception(exception, Owner);
        }
    }

    private EngineObject? Owner => (Target is EngineObject ? Target : Tag) as EngineObject;
}
