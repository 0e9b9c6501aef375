/*
 * Checks how the game's loop and its window react to the desktop: standing still, full screen,
 * focus, typing, resizing and being minimised. The first tests use a NoDisplay and a prepared
 * clock or input. The others open a real window in a fresh process and are skipped without a
 * display. Three of those play the part of the desktop: they open their own connection to the X
 * server, find the window by its title and send it events or change a property, and then step
 * frames to see what arrived.
 */
using System.Runtime.InteropServices;
using Engine;

namespace Tests;

/// <summary>What the desktop does to a window, and what the game makes of it.</summary>
[Collection("Host")]
public partial class WindowTests
{
    /// <summary>
    /// Writes one entry for each frame and each pause, so the list shows how they follow one
    /// another, and quits in the third frame.
    /// </summary>
    private sealed class Sleeper : Component
    {
        public List<string> Told { get; } = [];

        protected override void WhenPaused(bool paused) => Told.Add(paused ? "sleeps" : "wakes");

        protected override void EachFrame()
        {
            Told.Add($"{Clock.UnscaledDelta:0}");
            if (Clock.Frame == 3)
                Host.Current.Quit();
        }
    }

    [Fact]
    public void A_game_that_stood_still_is_told_so_and_makes_up_for_the_time()
    {
        // The readings of the clock in seconds: one at the start and one for each of three frames.
        // A further reading would throw, because the queue is empty by then.
        var time = new Queue<int>([0, 1, 29_000, 29_001]);
        using var host = new Host();
        var sleeper = new SceneObject("sleeper").Add<Sleeper>();
        new WindowLoop(new NoDisplay { Minimised = true }, host, () => TimeSpan.FromSeconds(time.Dequeue())).Run();
        // The long gap of 28999 s arrives whole in one unscaled frame, with the pause told before
        // it and the waking after it.
        Assert.Equal(["1", "sleeps", "28999", "wakes", "1"], sleeper.Told);
    }

    /// <param name="held">Alt is still down at the end of the frame.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Alt_and_enter_turn_to_full_screen_and_write_nothing(bool held)
    {
        using var display = new NoDisplay();
        using var host = new Host(live: false, new InputSystem(display, new RawInput()));
        var input = display.NextInput;
        // Both keys are pressed within one frame. If Alt is not held, it is already up again when
        // the frame is handled, and the pair must count all the same.
        input.KeysDown[Key.LeftAlt] = held;
        input.Press(Key.LeftAlt);
        input.Press(Key.Enter);
        new WindowLoop(display, host).Step(0.02);
        Assert.True(display.FullScreen);
        Assert.Equal(0, Input.Typed.Length);
    }

    [Fact]
    public void A_minimised_game_goes_on()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay && OperatingSystem.IsLinux(), "needs an X server; ./test brings one");
        FreshProcess.Run(Minimise, "", seconds: 60);
    }

    [Fact]
    public void Who_changes_to_another_program_sees_it_before_the_full_screen()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay && OperatingSystem.IsLinux(), "needs an X server; ./test brings one");
        FreshProcess.Run(ChangeProgram, "", seconds: 60);
    }

    [Fact]
    public void All_that_is_typed_and_turned_in_a_long_frame_arrives_and_no_switch_stays_down()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay && OperatingSystem.IsLinux(), "needs an X server; ./test brings one");
        FreshProcess.Run(Type, "", seconds: 60);
    }

    [Fact]
    public void A_window_that_is_dragged_to_another_size_keeps_no_old_pictures()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(Drag);
    }

    private static void Drag()
    {
        const int Megabyte = 1 << 20;
        using var display = new WindowDisplay(width: 1000, height: 600, frameCap: 0, smoothEdges: true);
        using var host = EngineHost.Start(display);
        var loop = new WindowLoop(display, host);
        new SceneObject("camera") { Tag = Camera.MainTag }.Add<Camera>().Background = Color.Black;
        // A few sizes first, so that what is allocated once is already in the measure. The 40 that
        // follow may then add less than 100 MB to the whole process.
        DragBy(5);
        var before = Environment.WorkingSet / Megabyte;
        DragBy(40);
        Assert.True(Environment.WorkingSet / Megabyte < before + 100, $"{before} MB have become {Environment.WorkingSet / Megabyte}");

        void DragBy(int steps)
        {
            for (var i = 0; i < steps; i++)
            {
                display.Resize(display.Width + 2, display.Height + 2);
                loop.Step(0.02);
                loop.Step(0.02);
            }
        }
    }

    private static unsafe void ChangeProgram(string argument)
    {
        const string Title = "To be left";
        const int FocusIn = 9;
        using var display = new WindowDisplay(Title, 320, 180) { FullScreen = true };
        // In full screen the window lies above all others only while it has the focus. FocusIn + 1
        // is the event for losing it, after which the other program must be visible.
        Assert.True(IsAboveAfter(FocusIn));
        Assert.False(IsAboveAfter(FocusIn + 1));
        Assert.True(IsAboveAfter(FocusIn));

        bool IsAboveAfter(int kind)
        {
            var x = XOpenDisplay(0);
            var window = FindWindow(x, Title);
            // Room for an X event as 64-bit systems lay it out: the kind is the first int, and the
            // window begins at byte 32, which is int 8.
            var data = stackalloc int[48];
            data[0] = kind;
            *(nint*)(data + 8) = window;
            _ = XSendEvent(x, window, 0, 0, data);
            // Closing the connection also sends what is still buffered, so the event is on its way
            // before the frame begins.
            _ = XCloseDisplay(x);
            display.BeginFrame(Color.Black);
            display.EndFrame();
            return Raylib_cs.Raylib.IsWindowState(Raylib_cs.ConfigFlags.TopmostWindow);
        }
    }

    private static unsafe void Type(string argument)
    {
        const string Title = "To be typed in";
        const int KeyPress = 2, ButtonPress = 4, CapsLock = 0xFFE5, IsOn = 2, WheelUp = 4;
        using var display = new WindowDisplay(Title, 320, 180);
        var input = new RawInput();
        var x = XOpenDisplay(0);
        var window = FindWindow(x, Title);
        Send(KeyPress, XKeysymToKeycode(x, CapsLock), 1);
        // The release carries the state in which Caps Lock is on.
        Send(KeyPress + 1, XKeysymToKeycode(x, CapsLock), 1, IsOn);
        // Twenty presses, releases and wheel turns, each round with its own time, all sent before
        // the window handles a single frame.
        for (var i = 2; i < 22; i++)
        {
            Send(KeyPress, XKeysymToKeycode(x, 'a'), i);
            Send(KeyPress + 1, XKeysymToKeycode(x, 'a'), i);
            Send(ButtonPress, WheelUp, i);
        }
        _ = XCloseDisplay(x);

        display.BeginFrame(Color.Black);
        display.EndFrame();
        display.ReadInput(input);
        Assert.Equal((new string('a', 20), 20), (string.Concat(input.Typed), input.Wheel.Y));
        // Caps Lock was pressed and released between two frames: the press must be seen, and the
        // key must not count as held.
        Assert.True(input.KeysPressed[Key.CapsLock] && input.KeysDown.IsEmpty);

        // A syllable that an input method gives up at a click comes once.
        x = XOpenDisplay(0);
        Send(KeyPress, XKeysymToKeycode(x, 'b'), 22);
        Send(KeyPress + 1, XKeysymToKeycode(x, 'b'), 22);
        _ = XCloseDisplay(x);
        // Taking the word also removes it from the input, so the ReadInput that follows finds
        // nothing typed.
        Assert.Equal("b", display.TakeComposedWord(isLikely: true));
        display.ReadInput(input);
        Assert.Empty(input.Typed);

        void Send(int kind, int what, int time, int state = 0)
        {
            // Keys and buttons share this layout: time at int 14, state at 20, the key code or
            // button at 21, and at 22 the mark for the same screen.
            var data = stackalloc int[48];
            (data[0], data[14], data[20], data[21], data[22]) = (kind, time, state, what, 1);
            *(nint*)(data + 8) = window;
            _ = XSendEvent(x, window, 0, 0, data);
        }
    }

    private static void Minimise(string argument)
    {
        const string Title = "To be minimised";
        using var display = new WindowDisplay(Title, 320, 180);
        using var host = new Host();
        var loop = new WindowLoop(display, host);
        loop.Step(0.02);
        TellMinimised(Title);
        // The news reaches the window some frames later, so frames are stepped until it does, with
        // a limit that turns waiting forever into a failure.
        for (var frames = 0; !display.Minimised; frames++)
        {
            Assert.True(frames < 500, "the window was not minimised");
            loop.Step(0.02);
        }
        var before = Clock.Frame;
        for (var i = 0; i < 10; i++)
            loop.Step(0.02);
        // Frames still count while minimised, and the size stays what it was.
        Assert.Equal((before + 10, 320, 180), (Clock.Frame, display.Width, display.Height));
    }

    /// <summary>What a window manager does to a window that it has hidden; there is none here.</summary>
    private static unsafe void TellMinimised(string title)
    {
        var display = XOpenDisplay(0);
        // 3 is the iconic state and 0 says that there is no icon window. X takes values of format
        // 32 as C longs, hence nint and not int.
        var state = stackalloc nint[] { 3, 0 };
        var kind = XInternAtom(display, "WM_STATE", 0);
        _ = XChangeProperty(display, FindWindow(display, title), kind, kind, 32, 0, state, 2);
        _ = XCloseDisplay(display);
    }

    private static unsafe nint FindWindow(nint display, string title)
    {
        // Looks only at direct children of the root. That is enough where no window manager puts
        // windows into frames of its own.
        _ = XQueryTree(display, XDefaultRootWindow(display), out _, out _, out var windows, out var count);
        for (var i = 0; i < count; i++)
        {
            if (XFetchName(display, windows[i], out var name) != 0 && Marshal.PtrToStringUTF8(name) == title)
                return windows[i];
        }
        throw new InvalidOperationException($"There is no window \"{title}\".");
    }

    /// <summary>
    /// The library is loaded at the first call, so the tests that are skipped elsewhere do not need
    /// it. Pointers, window ids and C longs are all passed as nint.
    /// </summary>
    [LibraryImport("libX11.so.6")] private static partial nint XOpenDisplay(nint name);
    [LibraryImport("libX11.so.6")] private static partial int XCloseDisplay(nint display);
    [LibraryImport("libX11.so.6")] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport("libX11.so.6")] private static unsafe partial int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint* children, out uint count);
    [LibraryImport("libX11.so.6")] private static partial int XFetchName(nint display, nint window, out nint name);
    [LibraryImport("libX11.so.6")] private static partial byte XKeysymToKeycode(nint display, nint symbol);
    /// <summary>
    /// With an empty mask the X server delivers the event to the program that made the window,
    /// whatever events it has asked for.
    /// </summary>
    [LibraryImport("libX11.so.6")] private static unsafe partial int XSendEvent(nint display, nint window, int propagate, nint mask, int* data);
    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)] private static partial nint XInternAtom(nint display, string name, int onlyIfExists);
    [LibraryImport("libX11.so.6")] private static unsafe partial int XChangeProperty(nint display, nint window, nint property, nint type, int format, int mode, nint* data, int count);
}
