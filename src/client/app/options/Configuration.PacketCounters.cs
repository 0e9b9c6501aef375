/// <summary>How many messages travelled, for the developer's options screen. Worker threads count too, so count atomically.</summary>
public partial class Configuration
{
    public static long PacketSendNum;
    public static long PacketReceiveNum;

    /// <summary>Sent and received in the last seconds; the session actor begins anew every ten.</summary>
    public static long PacketTimeNum;
}
