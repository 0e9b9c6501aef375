using System.Diagnostics;

namespace Engine;

/// <summary>Shows the frames of a host on a display.</summary>
public sealed class WindowLoop(IDisplay display, Host host)
{
    private bool isFocused = true;
    private bool isMinimised;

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

            var now = Stopwatch.GetTimestamp();
            Step(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
    }
}
