using System.Diagnostics;
using Engine;

namespace Tests;

/// <summary>Tests see the same date and hour whenever they run: openings, limits and greetings depend on them.</summary>
public static class TestDate
{
    /// <summary>A Wednesday's noon.</summary>
    public static readonly DateTime Start = new(2030, 1, 2, 12, 0, 0);

    /// <summary>The device's clock shows that time now, and runs on.</summary>
    public static void Set(DateTime now)
    {
        var running = Stopwatch.StartNew();
        Follow(() => now + running.Elapsed);
    }

    public static void Follow(Func<DateTime> now) => DeviceClock.Set(() => DateTime.SpecifyKind(now(), DateTimeKind.Local).ToUniversalTime());
}
