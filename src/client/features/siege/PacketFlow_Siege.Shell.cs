public static partial class PacketFlow_Siege
{
    public static void Send_CS_SiegeInfo() { }

    public static void Send_CS_SiegeWarJoinCheat(int mapIndex) { }

    public static void Send_CS_JoinSiegeVisitField(uint mapIndex) { }

    public static void SC_JoinSiegeVisitField(SC_JoinSiegeVisitField reply) { }
}

public static partial class PacketFlow_SiegeSkirmish
{
    public static void Send_CS_SiegeSkirmishJoin(uint mapIndex) { }

    public static void Send_CS_SiegeSkirmishJoinCheat(int ruleIndex) { }
}
