public partial class IndunRulePartyRaidData
{
    public int FreeReviveCount { get; set; }

    public enum BossGradeTypes
    {
        /// <summary>
        /// Being 0, this is what an unset grade field holds.
        /// </summary>
        None = 0,
        Easy = 1,
        Normal = 2,
        Hard = 3,
        VeryHard = 4,
    }
}
