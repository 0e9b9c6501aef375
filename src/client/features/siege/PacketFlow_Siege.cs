/// <summary>Requests and replies of the sieges.</summary>
public static partial class PacketFlow_Siege
{
    public static void Send_CS_SiegeWarJoinCheat(int mapIndex) { }

    public static void Send_CS_JoinSiegeVisitField(uint mapIndex) { }
}

/// <summary>Requests and replies of the skirmishes.</summary>
public static partial class PacketFlow_SiegeSkirmish
{
    public static void Send_CS_SiegeSkirmishJoin(uint mapIndex) { }
}
