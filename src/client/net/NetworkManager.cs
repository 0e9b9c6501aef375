using Engine;

public partial class NetworkManager
{
    /// <summary>The server's clock; the device's until a server has told its time.</summary>
    public static DateTime GetCurrentServerTime(bool useUnscaledTime, bool useCheatableTime) => DeviceClock.Now;
}
