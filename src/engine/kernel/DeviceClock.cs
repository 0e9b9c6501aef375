namespace Engine;

/// <summary>The date and time of the device; tests put their own in its place.</summary>
public static class DeviceClock
{
#pragma warning disable RS0030 // the one place that reads it
    private static Func<DateTime> source = () => DateTime.UtcNow;

    public static DateTime UtcNow => source();

    public static DateTime Now => UtcNow.ToLocalTime();

    public static void Set(Func<DateTime>? utcNow) => source = utcNow ?? (() => DateTime.UtcNow);
#pragma warning restore RS0030
}
