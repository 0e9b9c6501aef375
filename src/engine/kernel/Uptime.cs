using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A clock that nobody sets, and that goes on while the computer sleeps: on some systems a stopwatch stands still then.</summary>
public static partial class Uptime
{
    /// <summary>Time since some moment before the program's start.</summary>
    public static TimeSpan Now
    {
        get
        {
            const int LinuxBootTime = 7, MacMonotonic = 6;
            var clock = OperatingSystem.IsLinux() ? LinuxBootTime : OperatingSystem.IsMacOS() ? MacMonotonic : (int?)null;
            return clock is { } id && GetTime(id, out var time) == 0
                ? new(time.Seconds * TimeSpan.TicksPerSecond + time.Nanoseconds / TimeSpan.NanosecondsPerTick)
                : Stopwatch.GetElapsedTime(0);
        }
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    [DefaultDllImportSearchPaths(DllImportSearchPath.SafeDirectories)]
    private static partial int GetTime(int clock, out Time time);

    private readonly struct Time
    {
        public readonly long Seconds, Nanoseconds;
    }
}
