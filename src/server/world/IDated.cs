namespace Server;

/// <summary>
/// Stored state that remembers when something happened. The server's clock never goes back while it runs, but the device's date
/// may have been wrong the last time, or a developer had moved the clock ahead.
/// </summary>
internal interface IDated
{
    /// <summary>
    /// Called when it is loaded. What lies ahead of the clock has happened just now: today's reward stays taken, and the next
    /// one does not wait until the clock has caught up.
    /// </summary>
    void KeepTo(ServerClock clock);
}
