public static partial class PacketFlow_SiegeSkirmish
{
    /// <summary>
    /// Goes by the map's index, unlike the cheat variant, which goes by a rule index.
    /// </summary>
    public static void Send_CS_SiegeSkirmishJoin(uint mapIndex) { }

    /// <summary>
    /// SiegeSkirmishRuleData carries both a rule index and a map index, so a caller that has the
    /// row can serve either request.
    /// </summary>
    public static void Send_CS_SiegeSkirmishJoinCheat(int ruleIndex) { }

    public static void Recv_SC_SiegeSkirmishJoin(SC_SiegeSkirmishJoin reply) { }

    public static void Recv_SC_SiegeSkirmishScoreBoard(SC_SiegeSkirmishScoreBoard reply) { }

    public static void Recv_SC_SiegeSkirmishPlayResult(SC_SiegeSkirmishPlayResult notice) { }

    public static void Recv_SC_SiegeSkirmishJoinCheat(SC_SiegeSkirmishJoinCheat reply) { }

    public static void Recv_SC_SiegeSkirmishSpecialize(SC_SiegeSkirmishSpecialize reply) { }

    public static void Recv_SC_SiegeSkirmishPlayerInfoList(SC_SiegeSkirmishPlayerInfoList reply) { }
}
