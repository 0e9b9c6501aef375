namespace Server;

/// <summary>Stored counts that begin anew each day. Setting the device's date back does not bring a day back.</summary>
internal abstract class DayCounts : IDated
{
    /// <summary>The <see cref="ServerClock.Day"/> that they belong to.</summary>
    public int Day { get; set; }

    public void KeepTo(ServerClock clock) => Day = Math.Min(Day, clock.Day);
}
