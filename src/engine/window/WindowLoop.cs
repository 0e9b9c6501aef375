using System.Diagnostics;

namespace Engine;

/// <summary>Shows the frames of a host on a display.</summary>
public sealed class WindowLoop(IDisplay display, Host host)
{
    private bool isFocused = true;
    private bool isMinimised;
    private int collections;

    /// <summary>One frame that covers <paramref name="seconds"/>.</summary>
    public void Step(double seconds)
    {
        display.BeginFrame(Color.Black);
        host.Step(seconds);
        display.EndFrame();
        if (InputSystem.Running?.Snapshot is { } input && (input.KeysPressed[Key.F11] || IsAltEnter(input)))
            display.FullScreen = !display.FullScreen;
    }

    private static bool IsAltEnter(RawInput input) => input.KeysPressed[Key.Enter] && (input.KeysDown[Key.LeftAlt] || input.KeysDown[Key.RightAlt]);

    /// <summary>Runs at the speed of real time, until the player closes the window or leaves the game.</summary>
    public void Run()
    {
        var last = Stopwatch.GetTimestamp();
        while (!host.IsQuitting)
        {
            if (display.CloseRequested)
                host.Quit();
            if (display.Focused != isFocused)
                host.Focus(isFocused = display.Focused);
            if (display.Minimised != isMinimised)
                host.Pause(isMinimised = display.Minimised);
            if (IsMemoryLow())
                host.ReportLowMemory();

            var now = Stopwatch.GetTimestamp();
            Step(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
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
