/// <summary>Requests and replies of the dimension raids.</summary>
public static partial class PacketFlow_DimensionRaid
{
    public static void CS_DimensionRaidJoin(uint hostIndex, long joinKey, bool isReconnect) { }
}

/// <summary>Requests and replies of the eternal sanctum.</summary>
public static partial class PacketFlow_EternalSanctum
{
    public static void Send_CS_IndunTowerAbort() { }
}
