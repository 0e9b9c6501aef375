/*
 * Runs the player's window on Raylib: it turns the library's polled state into RawInput and puts
 * the drawing of GlRenderer between the start and end of each frame. The constructor opens the
 * window first, since the handle and the kind of driver are known only then. ReadInput gathers
 * keys, letters and clicks, the last with the help of QuickClicks. EndFrame saves a requested
 * picture before the frame is shown. On Windows, the input method is steered through imm32.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>The player's window. One at a time; only the thread that opened it may use it.</summary>
public sealed partial class WindowDisplay : IDisplay
{
    /// <summary>
    /// Those that can be held. The others switch something, and may be reported as down long after they were let go: the left
    /// one in the row of digits turns a Japanese input method on.
    /// </summary>
    private static readonly Key[] Keys = [.. Enum.GetValues<Key>().Except([Key.None, Key.CapsLock, Key.NumLock, Key.Grave])];

    /// <summary>No OpenGL, none that is new enough, no fitting pixels, no display.</summary>
    private static readonly string[] HopelessErrors = ["Error: 65542", "Error: 65543", "Error: 65545", "Error: 65550"];

    /// <summary>
    /// Written by Placement and recognised by it at the next start; with another word, placements
    /// already kept would no longer be understood.
    /// </summary>
    private const string Maximised = "maximised";

    /// <summary>Drivers that draw with the processor.</summary>
    private static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "SwiftShader", "GDI Generic", "Basic Render", "Software"];

    /// <summary>
    /// Static because Hear, which sets it while the window opens, is called by native code without
    /// an instance.
    /// </summary>
    private static bool isSoftware;

    private readonly GlRenderer renderer;
    private readonly List<Key> pressed = [];
    private readonly List<char> typed = [];
    private readonly QuickClicks clicks = new(ButtonPresses.Source());
    /// <summary>
    /// The last size above zero. Starting at 1, they give a usable size even if the window has
    /// reported none yet.
    /// </summary>
    private int width = 1, height = 1, frameCap;
    private string? screenshot;
    /// <summary>
    /// The place last given to the input method, so that ComposeAt can skip a repeated one.
    /// </summary>
    private CompositionForm composing;

    /// <param name="smoothEdges">If not said, only with a graphics card.</param>
    public WindowDisplay(string title = "Twin Realms", int width = 1280, int height = 720, int frameCap = 60, bool? smoothEdges = null)
    {
        // Must come first: Hear sets isSoftware during this call, and the lines below read it or
        // need the window.
        Open(width, height, title);
        if (isSoftware)
            KeptMemory.Enable();
        SetWindowMinSize(640, 360);
        // Raylib closes the window on Escape unless told otherwise; without this the key could not
        // serve the game.
        SetExitKey(KeyboardKey.Null);
        WindowEvents.Listen();
        // Not idle, though false is the default: the setter detaches the input method on Windows.
        IsWriting = false;
        FrameCap = frameCap;
        renderer = new GlRenderer { SmoothsEdges = smoothEdges ?? !isSoftware };
    }

    // A minimised window may report that it has no size; what is laid out in it stays as it was.
    public int Width => GetRenderWidth() is > 0 and var now ? width = now : width;
    public int Height => GetRenderHeight() is > 0 and var now ? height = now : height;
    public bool CloseRequested => WindowShouldClose();
    public bool Focused => IsWindowFocused();
    public bool Minimised => IsWindowMinimized();
    public IRenderer Renderer => renderer;
    public bool HasGraphicsCard => !isSoftware;

    public bool FullScreen
    {
        get => IsWindowState(ConfigFlags.BorderlessWindowMode);
        set
        {
            // The library can only toggle, so setting the present value again would switch it
            // back.
            if (value != FullScreen)
                ToggleBorderlessWindowed();
        }
    }

    public string Placement
    {
        // Gives x, y, width and height in window units, such as "100 80 1280 720", which the
        // setter reads in the same order.
        get => FullScreen || Minimised ? "" : IsWindowMaximized() ? Maximised : $"{GetWindowPosition().X:0} {GetWindowPosition().Y:0} {GetScreenWidth()} {GetScreenHeight()}";
        set
        {
            // What cannot be used is ignored: too few parts, a size that is not positive, a place
            // on no screen. An unreadable number counts as 0. The point looked up is the middle of
            // the upper edge: "100 80 1280 720" asks for (740, 80).
            if (value == Maximised)
                MaximizeWindow();
            else if (Array.ConvertAll(value.Split(' '), static number => int.TryParse(number, out var parsed) ? parsed : 0) is [var x, var y, > 0 and var width, > 0 and var height]
                && FindScreen(new(x + width / 2, y)) is >= 0 and var screen)
            {
                SetWindowSize(width, height);
                SetWindowPosition(x, y);

                // The last screen was a larger one.
                if (width > GetMonitorWidth(screen) || height > GetMonitorHeight(screen))
                    MaximizeWindow();
            }
        }
    }

    public int FrameCap
    {
        get => frameCap;
        // Only sets the target; the waiting happens in EndDrawing.
        set => SetTargetFPS(frameCap = value);
    }

    public string Clipboard
    {
        get => GetClipboardText_() ?? "";
        set => SetClipboardText(value);
    }

    public unsafe bool IsWriting
    {
        get;
        set
        {
            const uint Default = 0x10;
            field = value;
            if (!OperatingSystem.IsWindows())
                return;

            var window = (nint)GetWindowHandle();
            // The default context brings the input method back for writing; a context of 0 takes
            // it from the window, so keys arrive as plain keys.
            if (value)
                _ = ImmAssociateContextEx(window, 0, Default);
            else
                _ = ImmAssociateContext(window, 0);
        }
    }

    public unsafe string TakeComposedWord(bool isLikely)
    {
        const uint Composed = 8, CompositionString = 0x15, Cancel = 4;
        // Only Linux has another way here, and it is tried only when a word is likely and the
        // window has the focus. On Windows isLikely plays no part.
        if (!OperatingSystem.IsWindows())
            return isLikely && Focused && OperatingSystem.IsLinux() ? WindowEvents.TakeSyllable() : "";

        var window = (nint)GetWindowHandle();
        var context = ImmGetContext(window);
        // Asked without a buffer, the system returns the length in bytes: 6 for three letters. An
        // error is negative and becomes an empty word.
        var word = new char[Math.Max(0, ImmGetCompositionStringW(context, Composed, null, 0)) / sizeof(char)];
        if (word.Length > 0)
        {
            fixed (char* letters = word)
                _ = ImmGetCompositionStringW(context, Composed, letters, (uint)word.Length * sizeof(char));
            // Cancelled, not completed: a completed word would also arrive as typed letters,
            // besides being returned here. It must be read before, as this empties it.
            _ = ImmNotifyIME(context, CompositionString, Cancel, 0);
        }
        _ = ImmReleaseContext(window, context);
        return new(word);
    }

    public unsafe void ComposeAt(Vector2 upperLeft)
    {
        const int AtPoint = 2;
        // The system counts from the top: at a height of 720, a point 700 up is 20 down.
        var place = new CompositionForm { Style = AtPoint, X = (int)upperLeft.X, Y = Height - (int)upperLeft.Y };
        if (!OperatingSystem.IsWindows() || place == composing)
            return;

        composing = place;
        var window = (nint)GetWindowHandle();
        var context = ImmGetContext(window);
        _ = ImmSetCompositionWindow(context, place);
        _ = ImmReleaseContext(window, context);
    }

    public void Resize(int width, int height) => SetWindowSize(width, height);

    public void ReadInput(RawInput input)
    {
        // Must come before the keys are read, because it keeps the present KeysDown as KeysBefore.
        input.ClearMoments();
        // The window counts in its own units, which a dense screen draws with several pixels each.
        var density = new Vector2(Width, Height) / Vector2.Max(Vector2.One, new(GetScreenWidth(), GetScreenHeight()));
        // With 2560 pixels on 1280 units the density is 2, and 100 units become pixel 200. The
        // divisor is at least 1, so a window without a size does not divide by zero.
        var mouse = GetMousePosition() * density;
        input.Mouse = new(mouse.X, Height - mouse.Y);
        input.Wheel = WindowEvents.TakeWheel();
        var down = (IsMouseButtonDown(MouseButton.Left) ? MouseButtons.Left : 0)
            | (IsMouseButtonDown(MouseButton.Right) ? MouseButtons.Right : 0)
            | (IsMouseButtonDown(MouseButton.Middle) ? MouseButtons.Middle : 0);
        // The presses from the system fill in what polling misses: a tap that is over already
        // leaves down empty, yet Show gives it one frame as held.
        input.ButtonsDown = clicks.Show(down, isHere: IsCursorOnScreen());

        foreach (var key in Keys)
        {
            input.KeysDown[key] = IsKeyDown((KeyboardKey)key);
            input.KeysRepeated[key] = IsKeyPressedRepeat((KeyboardKey)key);
        }
        pressed.Clear();
        typed.Clear();
        // Empties the library's queue, where 0 marks the end. It keeps the order of the presses,
        // which Type needs to match letters with keys, and also holds keys already let go.
        for (var key = GetKeyPressed(); key != 0; key = GetKeyPressed())
        {
            // Key ends at Menu, and KeySet has no room for numbers much beyond it.
            if (key > (int)Key.Menu)
                continue;
            input.KeysPressed[(Key)key] = true;
            pressed.Add((Key)key);
        }
        // A character above U+FFFF takes two chars in UTF-16, others one.
        Span<char> text = stackalloc char[2];
        for (var letter = WindowEvents.TakeLetter(); letter != 0; letter = WindowEvents.TakeLetter())
        {
            if (System.Text.Rune.TryCreate(letter, out var rune))
                typed.AddRange(text[..rune.EncodeToUtf16(text)]);
        }
        // Comes last, since Type asks IsAltHeld, which looks at the keys filled in above.
        input.Type(CollectionsMarshal.AsSpan(pressed), CollectionsMarshal.AsSpan(typed));
    }

    public void BeginFrame(Color background)
    {
        BeginDrawing();
        renderer.BeginFrame(background, Width, Height);
    }

    public void EndFrame()
    {
        renderer.EndFrame();
        if (screenshot is { } path)
        {
            // Cleared before saving, so a save that throws is not tried again in the next frame.
            screenshot = null;
            renderer.SaveScreen(path);
        }
        // Swaps the buffers, so the picture has to be taken before. It also waits for the frame
        // cap and collects the events that the next ReadInput sees.
        EndDrawing();
        StandAboveBars();
    }

    /// <summary>
    /// Only notes the path for EndFrame; a second call in the same frame replaces the first.
    /// </summary>
    public void SaveScreenshot(string path) => screenshot = path;

    public void Dispose()
    {
        // The renderer goes first, while the window's OpenGL context still exists.
        renderer.Dispose();
        CloseWindow();
    }

    /// <summary>
    /// The library keeps a full screen above everything: the program that the player changes to would stay hidden behind it.
    /// Windows takes its bar away by itself.
    /// </summary>
    private void StandAboveBars()
    {
        // Checked after each frame because the focus can change at any time: when the player
        // changes to another program, the flag is taken away, and it is set again when he returns.
        var isAbove = FullScreen && Focused && !OperatingSystem.IsWindows();
        if (isAbove == IsWindowState(ConfigFlags.TopmostWindow))
            return;

        if (isAbove)
            SetWindowState(ConfigFlags.TopmostWindow);
        else
            ClearWindowState(ConfigFlags.TopmostWindow);
    }

    /// <summary>-1 for a place on none.</summary>
    private static int FindScreen(Vector2 place) => Enumerable.Range(0, GetMonitorCount()).FirstOrDefault(
        screen => place - GetMonitorPosition(screen) is { X: >= 0, Y: >= 0 } inside && inside.X < GetMonitorWidth(screen) && inside.Y < GetMonitorHeight(screen), -1);

    private static unsafe void Open(int width, int height, string title)
    {
        // The driver is named among the library's notes.
        SetTraceLogLevel(TraceLogLevel.Info);
        SetTraceLogCallback(&Hear);
        // These flags are read when the window is made, so they must be set before InitWindow.
        SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow);
        InitWindow(width, height, title);
        // From here on the library writes its own notes again, so Hear can end the program only
        // while the window opens.
        SetTraceLogCallback(null);
        SetTraceLogLevel(TraceLogLevel.Warning);
    }

    /// <summary>Without a display or OpenGL 3.3 the library would go on and crash: the program ends here, and says why.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Hear(int level, sbyte* text, sbyte* values)
    {
        var message = Logging.GetLogMessage((nint)text, (nint)values);
        if (message.Contains("> Renderer:", StringComparison.Ordinal))
            isSoftware = Array.Exists(SoftwareRenderers, name => message.Contains(name, StringComparison.OrdinalIgnoreCase));
        // The driver's name comes in a mere note, so it has to be looked for before this return.
        if (level < (int)TraceLogLevel.Warning)
            return;

        if (!Array.Exists(HopelessErrors, message.Contains))
        {
            Log.Warning(message);
            return;
        }

        // 13 is the length of "Description: ", so only the words after it are logged.
        Log.Error($"the window could not be opened: {message[(message.IndexOf("Description: ", StringComparison.Ordinal) + 13)..]}");
        Environment.Exit(1);
    }

    [LibraryImport("imm32")] private static partial nint ImmGetContext(nint window);
    [LibraryImport("imm32")] private static partial int ImmReleaseContext(nint window, nint context);
    [LibraryImport("imm32")] private static unsafe partial int ImmGetCompositionStringW(nint context, uint index, char* text, uint size);
    [LibraryImport("imm32")] private static partial int ImmSetCompositionWindow(nint context, in CompositionForm form);
    [LibraryImport("imm32")] private static partial int ImmNotifyIME(nint context, uint action, uint index, uint value);
    [LibraryImport("imm32")] private static partial nint ImmAssociateContext(nint window, nint context);
    [LibraryImport("imm32")] private static partial int ImmAssociateContextEx(nint window, nint context, uint flags);

    /// <summary>
    /// Handed to the system as it lies in memory: seven ints in this order, 28 bytes. As a record
    /// it can also be compared by value in ComposeAt.
    /// </summary>
    private record struct CompositionForm(int Style, int X, int Y, int Left, int Top, int Right, int Bottom);
}
