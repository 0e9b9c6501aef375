/// <summary>Requests and replies of the arena.</summary>
public static partial class PacketFlow_ArenaPvp
{
    public static void Send_CS_ArenaPvpPreEnterLobby(long characterNumber) { }
}

/// <summary>Requests and replies of the colosseum.</summary>
public static partial class PacketFlow_ArenaColosseum
{
    public static void Send_CS_ArenaColosseumPreEnterLobby(long characterNumber) { }
}
