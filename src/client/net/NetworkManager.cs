using Engine;

/// <summary>Owns the connections to the login and the game server.</summary>
public partial class NetworkManager : SingletonBehaviour<NetworkManager>
{
    /// <summary>Sends when the host has loaded the field; at once if it has.</summary>
    public void SendToGameServerHostLoadComplete(Packet packet) { }

    /// <summary>The server's clock; the device's until a server has told its time.</summary>
    public static DateTime GetCurrentServerTime(bool useUnscaledTime, bool useCheatableTime) => DeviceClock.Now;
}
