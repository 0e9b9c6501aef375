/// <summary>A guild dungeon to play.</summary>
public partial class GuildDungeonIndicatorInformation() : IndicatorInformation(IndicatorTarget.GuildDungeon, E_CONTENT_TYPE.GUILD_DUNGEON);
