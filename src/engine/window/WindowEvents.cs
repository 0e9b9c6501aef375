using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Hears of every letter and every turn of the wheel. The window library keeps no more than sixteen letters of a frame, and an
/// input method delivers a whole sentence at once; of the wheel it keeps the last turn only. So GLFW, below it, tells them here.
/// </summary>
internal static unsafe partial class WindowEvents
{
    /// <summary>Milliseconds for an input method to answer. Those for Korean take twenty; those for Japanese keep their word.</summary>
    private const int LongestWait = 100;

    private static readonly Queue<int> letters = [];
    private static Vector2 turned;

    /// <summary>The next character that came, or 0.</summary>
    public static int TakeLetter() => letters.TryDequeue(out var letter) ? letter : Raylib.GetCharPressed();

    /// <summary>Notches since it was last asked.</summary>
    public static Vector2 TakeWheel()
    {
        var all = turned + Raylib.GetMouseWheelMoveV();
        turned = Vector2.Zero;
        return all;
    }

    /// <summary>
    /// A Korean input method of X11 completes its syllable at a key that it has no use for, and gives it as if it had been typed. A loss of the focus is
    /// no way: some drop it then.
    /// </summary>
    public static string TakeSyllable()
    {
        const int KeyPress = 2, Pause = 0xFF13;
        var x = XOpenDisplay(0);
        if (x == 0)
            return "";

        _ = XGetInputFocus(x, out var window, out _);
        var key = stackalloc int[48];
        (key[21], key[22]) = (XKeysymToKeycode(x, Pause), 1);
        *(nint*)(key + 8) = window;
        for (key[0] = KeyPress; key[0] <= KeyPress + 1; key[0]++)
            _ = XSendEvent(x, window, 0, 0, key);
        _ = XCloseDisplay(x);
        SpinWait.SpinUntil(static () =>
        {
            Raylib.PollInputEvents();
            return letters.Count > 0;
        }, LongestWait);
        var syllable = string.Concat(letters.Select(static letter => new System.Text.Rune(letter)));
        letters.Clear();
        return syllable;
    }

    /// <summary>Takes the places of the library's own listeners in the window that it has opened.</summary>
    public static void Listen()
    {
        var window = FindWindow();
        if (window == 0)
            return;

        // They stand at the same place in all builds but the one for Windows. Between the two is that for keys.
        var listeners = (nint*)(window + (OperatingSystem.IsWindows() ? 0x338 : 0x330));
        if (!IsOfLibrary(listeners[0]) || !IsOfLibrary(listeners[2]))
            return;

        listeners[0] = (nint)(delegate* unmanaged[Cdecl]<nint, double, double, void>)&WhenTurned;
        listeners[2] = (nint)(delegate* unmanaged[Cdecl]<nint, uint, void>)&WhenTyped;
    }

    /// <summary>Another version may keep something else there. Then the library goes on listening.</summary>
    private static bool IsOfLibrary(nint listener)
    {
        const long Size = 1 << 24;
        var library = NativeLibrary.Load(Raylib.NativeLibName, typeof(Raylib).Assembly, null);
        return Math.Abs(listener - NativeLibrary.GetExport(library, nameof(Raylib.GetCharPressed))) < Size;
    }

    /// <summary>GLFW's own record of the window, which hangs on what the system knows as the window.</summary>
    private static nint FindWindow()
    {
        var window = (nint)Raylib.GetWindowHandle();
        if (OperatingSystem.IsWindows())
            return GetPropW(window, "GLFW");
        if (OperatingSystem.IsMacOS())
            _ = object_getInstanceVariable(objc_msgSend(window, sel_registerName("delegate")), "window", out window);
        return window;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void WhenTurned(nint window, double right, double up) => turned += new Vector2((float)right, (float)up);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void WhenTyped(nint window, uint letter) => letters.Enqueue((int)letter);

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)] private static partial nint GetPropW(nint window, string name);
    [LibraryImport("libX11.so.6")] private static partial nint XOpenDisplay(nint name);
    [LibraryImport("libX11.so.6")] private static partial int XCloseDisplay(nint display);
    [LibraryImport("libX11.so.6")] private static partial int XGetInputFocus(nint display, out nint window, out int revertTo);
    [LibraryImport("libX11.so.6")] private static partial byte XKeysymToKeycode(nint display, nint symbol);
    [LibraryImport("libX11.so.6")] private static partial int XSendEvent(nint display, nint window, int propagate, nint mask, int* data);
    [LibraryImport("/usr/lib/libobjc.dylib", StringMarshalling = StringMarshalling.Utf8)] private static partial nint sel_registerName(string name);
    [LibraryImport("/usr/lib/libobjc.dylib")] private static partial nint objc_msgSend(nint receiver, nint selector);
    [LibraryImport("/usr/lib/libobjc.dylib", StringMarshalling = StringMarshalling.Utf8)] private static partial nint object_getInstanceVariable(nint item, string name, out nint value);
}
