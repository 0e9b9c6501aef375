/// <summary>The guild dungeon's floors of this week, its points and its league's times.</summary>
public partial class GuildDungeonInformation
{
    /// <summary>The guild's page opens at its dungeon.</summary>
    public bool OpGuildDungeonPage { get; set; }
}

/// <summary>The course of a guild's dungeon.</summary>
public partial class GuildDungeonController
{
    public FIELD_STATE FieldState { get; private set; }
}

/// <summary>A guild dungeon to play.</summary>
public partial class GuildDungeonIndicatorInformation() : IndicatorInformation(IndicatorTarget.GuildDungeon, E_CONTENT_TYPE.GUILD_DUNGEON);
