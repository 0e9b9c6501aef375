/// <summary>A place that the player can be in.</summary>
public partial class SceneData
{
    /// <summary>Up to <see cref="DimensionRaid"/> the server knows the scene; the later ones are the client's own.</summary>
    public enum SceneType
    {
        None = 0,
        Field = 1,
        Dungeon = 2,
        ArenaColosseum = 3,
        DungeonPartyRaid = 4,
        GuildWar = 5,
        Field_War = 6,
        SpecialDungeon = 7,
        RvR = 8,
        EternalSanctum = 9,
        EternalSanctum_Guild = 10,
        BattleField = 11,
        ArenaPvp = 12,
        GuildDungeon = 13,
        SiegeWar = 14,
        SiegeVisitField = 15,
        SiegeSkirmish = 16,
        GenocideDungeon = 17,
        GuildHall = 18,
        HolyWar = 19,
        Town = 20,
        DimensionRaid = 21,
        GameSystem = 10001,
        Lobby = 10002,
        TutorialIntro = 10003,
    }

    public int SceneID { get; set; }
    public SceneType Type { get; set; }
}

public partial class SceneDataTable : Singleton<SceneDataTable>, ITable
{
    public void LoadPool() { }

    public bool ContainsKey(int sceneID) => false;

    public SceneData? Get(int sceneID) => null;
}
