public static partial class PacketFlow_ArenaColosseum
{
    public static void Send_CS_ArenaColosseumPreEnterLobby(long characterNumber) { }

    public static void Send_CS_ArenaColosseumEnterLobby() { }

    public static void Send_CS_ArenaColosseumJoinNoMatch() { }

    public static void Send_CS_ArenaColosseumJoinMatch(long joinKey) { }

    public static void Send_CS_ArenaColosseumTargetingCount(uint targetActorId, uint unTargetActorId, ArenaTargetingStatusType type) { }
}
