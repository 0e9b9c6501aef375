public static partial class PacketFlow_BattleField
{
    public static void Recv_SC_GatheredPacket(SC_GatheredPacket notice) { }

    public static void Recv_SC_BattleFieldRandomSpawnNotice(SC_RandomSpawnNotice notice) { }

    public static void Recv_SC_BattleFieldRandomSpawnAmount(SC_RandomSpawnAmount notice) { }

    /// <summary>
    /// This receiver and the three after it are named in the rows of GameServerHandler, so their
    /// names and parameter types must stay in step with those rows.
    /// </summary>
    public static void Recv_SC_BattleFieldJoin(SC_BattleFieldJoin reply) { }

    public static void Recv_SC_BattleFieldScoreBoard(SC_BattleFieldScoreBoard reply) { }

    public static void Recv_SC_BattleFieldBossResult(SC_BattleFieldBossResult notice) { }

    public static void Recv_SC_BattleFieldPlayResult(SC_BattleFieldPlayResult notice) { }
}
