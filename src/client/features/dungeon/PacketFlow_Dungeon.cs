/// <summary>Requests and replies of the dungeons.</summary>
public static partial class PacketFlow_Indun
{
    public static void Send_CS_IndunJoin(uint mapIndex) { }

    public static void CS_IndunInfo(int mapIndex) { }
}

/// <summary>Requests and replies of the dungeons of the week.</summary>
public static partial class PacketFlow_SpecialDungeon
{
    public static void Send_CS_WeekDayDungeonInfo() { }

    public static void Send_CS_WeekDayDungeonStart(uint mapIndex, byte dayOfWeek, byte selectOfWeek, int userCash) { }

    public static void Send_CS_WeekDayDungeonAbort() { }
}
