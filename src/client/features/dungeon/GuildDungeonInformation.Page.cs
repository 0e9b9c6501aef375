public partial class GuildDungeonInformation
{
    /// <summary>The guild's page opens at its dungeon.</summary>
    public bool OpGuildDungeonPage { get; set; }
}
