public static partial class PacketFlow_ArenaPvp
{
    /// <summary>
    /// The body is empty: nothing is sent and characterNumber is not read.
    /// </summary>
    public static void Send_CS_ArenaPvpPreEnterLobby(long characterNumber) { }

    public static void Send_CS_ArenaPvpEnterLobby() { }

    public static void Send_CS_ArenaPvpJoinNoMatch() { }

    /// <summary>
    /// Returns without using joinKey.
    /// </summary>
    public static void Send_CS_ArenaPvpJoinMatch(long joinKey) { }
}
