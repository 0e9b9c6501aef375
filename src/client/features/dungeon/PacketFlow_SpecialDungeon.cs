/// <summary>Requests and replies of the dungeons of the week.</summary>
public static partial class PacketFlow_SpecialDungeon
{
    public static void Send_CS_WeekDayDungeonInfo() { }
}
