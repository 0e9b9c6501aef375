public static partial class PacketFlow_ArenaPvp
{
    public static void Send_CS_ArenaPvpJoinNoMatch() { }

    /// <summary>
    /// The body is empty: the key is not read and no packet goes out.
    /// </summary>
    public static void Send_CS_ArenaPvpJoinMatch(long joinKey) { }
}

public static partial class PacketFlow_ArenaColosseum
{
    public static void Send_CS_ArenaColosseumJoinNoMatch() { }

    /// <summary>
    /// Returns at once; joinKey is not read.
    /// </summary>
    public static void Send_CS_ArenaColosseumJoinMatch(long joinKey) { }
}
