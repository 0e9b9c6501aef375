public static partial class PacketFlow_SpecialDungeon
{
    /// <summary>
    /// The map index is unsigned here, while WeekDayDungeonRuleDataTable.Get takes a signed one.
    /// </summary>
    public static void Send_CS_WeekDayDungeonStart(uint mapIndex, byte dayOfWeek, byte selectOfWeek, int userCash) { }

    public static void Send_CS_WeekDayDungeonAbort() { }
}
