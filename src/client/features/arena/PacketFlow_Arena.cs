/// <summary>Requests and replies of the arena.</summary>
public static partial class PacketFlow_ArenaPvp
{
    /// <summary>
    /// The body is empty, so a call sends no packet and leaves characterNumber unread.
    /// </summary>
    public static void Send_CS_ArenaPvpPreEnterLobby(long characterNumber) { }

    public static void Send_CS_ArenaPvpJoinNoMatch() { }

    public static void Send_CS_ArenaPvpJoinMatch(long joinKey) { }
}

/// <summary>Requests and replies of the colosseum.</summary>
public static partial class PacketFlow_ArenaColosseum
{
    /// <summary>
    /// Has no effect: nothing is sent and no lock is taken.
    /// </summary>
    public static void Send_CS_ArenaColosseumPreEnterLobby(long characterNumber) { }

    public static void Send_CS_ArenaColosseumJoinNoMatch() { }

    public static void Send_CS_ArenaColosseumJoinMatch(long joinKey) { }
}

public static partial class PacketFlow
{
    /// <summary>
    /// Sends at once and takes no lock, so two quick calls put two packets on the way.
    /// </summary>
    public static void CS_ChangeTierIconShowType(E_TIER_ICON_SHOW_TYPE type) =>
        NetworkManager.instance.SendToGameServer(new CS_ChangeTierIconShowType { tierIconShowType = type });
}
