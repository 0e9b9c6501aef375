using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A driver that draws with the processor asks for the same memory in each frame. Unless told otherwise, the C library gives
/// it back to the system every time, which takes longer than the drawing.
/// </summary>
internal static partial class KeptMemory
{
    private const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3;
    private const int Megabyte = 1 << 20;

    public static void Enable()
    {
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            _ = SetOption(TrimThreshold, 512 * Megabyte);
            _ = SetOption(TopPad, 64 * Megabyte);
            _ = SetOption(MapThreshold, 32 * Megabyte);
        }
        catch (Exception missing) when (missing is EntryPointNotFoundException or DllNotFoundException)
        {
            // Another C library, which has no such habit.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    [DefaultDllImportSearchPaths(DllImportSearchPath.SafeDirectories)]
    private static partial int SetOption(int option, int value);
}
