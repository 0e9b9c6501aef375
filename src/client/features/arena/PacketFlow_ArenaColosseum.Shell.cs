public static partial class PacketFlow_ArenaColosseum
{
    public static void Send_CS_ArenaColosseumTargetingCount(uint targetActorId, uint unTargetActorId, ArenaTargetingStatusType type) { }
}
