[Table("TBL_GUILD_DUNGEON_RULE")]
public partial class GuildDungeonRuleData
{
    /// <summary>
    /// As the primary key, one map index leads to one rule.
    /// </summary>
    [CSVFieldInfo("map_index", IsPrimaryKey = true)] public int MapIndex { get; set; }

    public int FreeReviveCount { get; set; }
}
