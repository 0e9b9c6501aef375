/// <summary>Runs the sieges.</summary>
public partial class SiegeManager : Singleton<SiegeManager>
{
    public void Clear() { }

    public void ExitSiege(bool openPage) { }
}

/// <summary>Runs the skirmishes before a siege.</summary>
public partial class SiegeSkirmishManager : SingletonBehaviour<SiegeSkirmishManager>
{
    public void Clear() { }
}

public static partial class PacketFlow_Siege
{
    public static void Send_CS_SiegeWarJoinCheat(int mapIndex) { }

    public static void Send_CS_JoinSiegeVisitField(uint mapIndex) { }
}

public static partial class PacketFlow_SiegeSkirmish
{
    public static void Send_CS_SiegeSkirmishJoin(uint mapIndex) { }
}
