public static partial class PacketFlow_DimensionRaid
{
    public static void CS_DimensionRaidJoin(uint hostIndex, long joinKey, bool isReconnect) { }
}

public static partial class PacketFlow_EternalSanctum
{
    public static void Send_CS_IndunTowerAbort() { }

    public static void CS_IndunTowerOccupationRewardInfo() { }
}
