public static partial class PacketFlow_BattleField
{
    public static void Recv_SC_GatheredPacket(SC_GatheredPacket notice) { }

    public static void Recv_SC_BattleFieldRandomSpawnNotice(SC_RandomSpawnNotice notice) { }

    public static void Recv_SC_BattleFieldRandomSpawnAmount(SC_RandomSpawnAmount notice) { }
}
