public partial class PartyMatchingManager
{
    public enum PartyMatchTypes
    {
        None = 0,
        Indun = 1,
        Infiltration = 2,
        ArenaPvp = 3,
        ArenaColosseum = 4,
        DungeonPartyRaid = 5,
        EternalSanctum_Guild = 6,
        BattleField = 7,
        GuildDungeon = 8,
        SiegeSkirmish = 9,
        GenocideDungeon = 10,
        HolyWar = 11,
        DimensionRaid = 12,
    }
}
