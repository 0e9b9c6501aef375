namespace Engine;

/// <summary>Shows the frames of a host on a display.</summary>
/// <param name="time">What the frames of <see cref="Run"/> go by.</param>
public sealed class WindowLoop(IDisplay display, Host host, Func<TimeSpan>? time = null)
{
    /// <summary>No frame takes so long: the computer slept, or the system had stopped the program.</summary>
    private static readonly TimeSpan Standstill = TimeSpan.FromSeconds(20);

    private readonly Func<TimeSpan> time = time ?? (static () => Uptime.Now);
    private bool isFocused = true;
    private int collections;

    /// <summary>Asked when the player closes the window. If not, it stays open.</summary>
    public Func<bool> MayClose { get; init; } = static () => true;

    /// <summary>One frame that covers <paramref name="seconds"/>.</summary>
    public void Step(double seconds)
    {
        display.BeginFrame(Color.Black);
        host.Step(seconds);
        display.EndFrame();
        if (InputSystem.Running?.Snapshot is { } input && (input.KeysPressed[Key.F11] || input.KeysPressed[Key.Enter] && input.IsAltHeld))
            display.FullScreen = !display.FullScreen;
    }

    /// <summary>Runs at the speed of real time, until the player closes the window or leaves the game. A minimised game goes on.</summary>
    public void Run()
    {
        var last = time();
        while (!host.IsQuitting)
        {
            if (display.CloseRequested && MayClose())
                host.Quit();
            if (display.Focused != isFocused)
                host.Focus(isFocused = display.Focused);
            if (IsMemoryLow())
                host.ReportLowMemory();

            var now = time();
            var hasStoodStill = now - last > Standstill;
            if (hasStoodStill)
                host.Pause(true);
            Step((now - last).TotalSeconds);
            if (hasStoodStill)
                host.Pause(false);
            last = now;
        }
    }

    /// <summary>The runtime looks at the machine's memory when it collects all garbage, which it does often when that runs out.</summary>
    private bool IsMemoryLow()
    {
        var count = GC.CollectionCount(GC.MaxGeneration);
        if (count == collections)
            return false;

        collections = count;
        var memory = GC.GetGCMemoryInfo();
        return memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;
    }
}
