public partial class IndunRulePartyRaidData
{
    public int FreeReviveCount { get; set; }
}
