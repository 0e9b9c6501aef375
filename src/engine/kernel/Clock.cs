namespace Engine;

/// <summary>The clocks of the running host. All but <see cref="RealTime"/> stand still within a frame.</summary>
public static class Clock
{
    /// <summary>The longest game time that one frame may cover; a hitch slows the game instead of tearing it.</summary>
    public const float LongestFrame = 1f / 3f;

    private static double gameTime, unscaledTime;
    private static TimeSpan frameBegan;
    private static bool runsByItself;

    /// <summary>Seconds of game time, scaled.</summary>
    public static float Time => (float)gameTime;
    public static float Delta { get; private set; }
    public static float UnscaledTime => (float)unscaledTime;
    public static float UnscaledDelta { get; private set; }
    public static double PreciseTime => gameTime;

    /// <summary>Seconds since the start, read live, with the origin and rate of <see cref="UnscaledTime"/>.</summary>
    public static double RealTime => runsByItself ? unscaledTime + (Uptime.Now - frameBegan).TotalSeconds : unscaledTime;

    public static int Frame { get; private set; }

    /// <summary>Speed of game time: 0 stops it, 1 is normal.</summary>
    public static float Scale { get; set; } = 1f;

    /// <summary>Length of a fixed step, in seconds of game time.</summary>
    public static float FixedStep { get; set; } = 0.02f;

    internal static void Reset(bool live)
    {
        gameTime = unscaledTime = 0;
        Delta = UnscaledDelta = 0;
        Frame = 0;
        Scale = 1f;
        runsByItself = live;
        frameBegan = Uptime.Now;
    }

    internal static void Advance(double seconds)
    {
        Frame++;
        frameBegan = Uptime.Now;
        UnscaledDelta = (float)seconds;
        unscaledTime += seconds;
        Delta = Math.Min(UnscaledDelta, LongestFrame) * Scale;
        gameTime += Delta;
    }
}
