public static partial class PacketFlow_PVP
{
    /// <summary>
    /// The notice is accepted and changes nothing; the method gives the packet row a handler to
    /// name.
    /// </summary>
    public static void SC_RevengeInfo(SC_RevengeInfo notice) { }

    public static void SC_RevengeAdd(SC_RevengeAdd notice) { }

    public static void SC_RevengeMemoryAdd(SC_RevengeMemoryAdd reply) { }

    public static void SC_RevengeMemoryRemove(SC_RevengeMemoryRemove reply) { }

    public static void SC_RevengeListSummary(SC_RevengeListSummary reply) { }

    public static void SC_RevengeListLive(SC_RevengeListLive reply) { }

    /// <summary>
    /// No honor is added and no screen opens.
    /// </summary>
    public static void SC_KillPlayerReward(SC_KillPlayerReward notice) { }
}
