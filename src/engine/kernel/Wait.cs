namespace Engine;

/// <summary>What a routine yields to go on later. Yielding null waits for the next frame.</summary>
public abstract class Wait
{
    public static readonly Wait FixedStep = new Marker();
    public static readonly Wait EndOfFrame = new Marker();

    /// <summary>Asked once per frame; the first no ends the wait.</summary>
    public abstract bool KeepWaiting { get; }

    /// <summary>Seconds of game time, and at least one frame.</summary>
    public static Wait Seconds(float seconds) => new Delay(seconds);

    public static Wait While(Func<bool> condition) => new Condition(condition, false);

    public static Wait Until(Func<bool> condition) => new Condition(condition, true);

    private sealed class Marker : Wait
    {
        public override bool KeepWaiting => false;
    }

    private sealed class Delay(float seconds) : Wait
    {
        private readonly double due = Clock.PreciseTime + seconds;

        public override bool KeepWaiting => Clock.PreciseTime < due;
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
