/// <summary>The guild dungeon's floors of this week, its points and its league's times.</summary>
public partial class GuildDungeonInformation;
