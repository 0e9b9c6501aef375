public static partial class PacketFlow_Indun
{
    /// <summary>
    /// Takes the map as uint while CS_IndunInfo takes an int, so a caller holding an int index has
    /// to cast it.
    /// </summary>
    public static void Send_CS_IndunJoin(uint mapIndex) { }

    public static void CS_IndunPlayPause(bool pause) { }

    public static void CS_IndunInfo(int mapIndex) { }
}

public static partial class PacketFlow_SpecialDungeon
{
    public static void Send_CS_WeekDayDungeonInfo() { }

    public static void Send_CS_WeekDayDungeonStart(uint mapIndex, byte dayOfWeek, byte selectOfWeek, int userCash) { }

    public static void Send_CS_WeekDayDungeonAbort() { }
}
