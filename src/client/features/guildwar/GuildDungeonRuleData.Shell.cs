public partial class GuildDungeonRuleData
{
    public int FreeReviveCount { get; set; }
}
