namespace Engine;

/// <summary>Records one channel into a buffer, until it is stopped or the buffer is full.</summary>
public abstract class Microphone
{
    /// <summary>The machine's own, or what a test puts in its place; null where nothing can record.</summary>
    public static Microphone? Current { get; set; }

    /// <summary>False while the system has yet to ask its user.</summary>
    public virtual bool IsPermitted => true;

    /// <summary>How many samples the buffer holds by now.</summary>
    public abstract int Position { get; }

    /// <summary>False when there is no device.</summary>
    /// <param name="rate">Samples a second.</param>
    public abstract bool Start(float[] buffer, int rate);

    public abstract void Stop();
}
