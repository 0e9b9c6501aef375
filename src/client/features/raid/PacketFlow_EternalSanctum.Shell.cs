public static partial class PacketFlow_EternalSanctum
{
    /// <summary>
    /// Returns at once: no request goes out, no state changes.
    /// </summary>
    public static void CS_IndunTowerOccupationRewardInfo() { }
}
