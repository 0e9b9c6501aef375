namespace Engine;

/// <summary>What a routine yields to go on later. Yielding null waits for the next frame.</summary>
public abstract class Wait
{
    public static readonly Wait FixedStep = new Marker();
    public static readonly Wait EndOfFrame = new Marker();

    /// <summary>Asked once per frame; the first no ends the wait.</summary>
    public abstract bool KeepWaiting { get; }

    /// <summary>Seconds of game time from when a routine yields it, and at least one frame. It may be kept and yielded again.</summary>
    public static Wait Seconds(float seconds) => new Delay(seconds);

    public static Wait While(Func<bool> condition) => new Condition(condition, false);

    public static Wait Until(Func<bool> condition) => new Condition(condition, true);

    /// <summary>A routine yields it.</summary>
    internal virtual void Begin() { }

    private sealed class Marker : Wait
    {
        public override bool KeepWaiting => false;
    }

    private sealed class Delay(float seconds) : Wait
    {
        private double due;

        public override bool KeepWaiting => Clock.PreciseTime < due;

        internal override void Begin() => due = Clock.PreciseTime + seconds;
    }

    private sealed class Condition(Func<bool> test, bool ends) : Wait
    {
        public override bool KeepWaiting => test() != ends;
    }
}

/// <summary>Work that goes on beside the frames: a load, a download. A routine may yield it.</summary>
public abstract class Operation : Wait
{
    public abstract bool IsDone { get; }
    public virtual float Progress => IsDone ? 1f : 0f;
    public sealed override bool KeepWaiting => !IsDone;
}
