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
    [LibraryImport("/usr/lib/libobjc.dylib", StringMarshalling = StringMarshalling.Utf8)] private static partial nint sel_registerName(string name);
    [LibraryImport("/usr/lib/libobjc.dylib")] private static partial nint objc_msgSend(nint receiver, nint selector);
    [LibraryImport("/usr/lib/libobjc.dylib", StringMarshalling = StringMarshalling.Utf8)] private static partial nint object_getInstanceVariable(nint item, string name, out nint value);
}
