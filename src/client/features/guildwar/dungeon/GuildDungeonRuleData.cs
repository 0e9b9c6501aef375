/// <summary>A floor of the guild's dungeon. What a run earns hangs on how much of the boss's health it has taken: S, A, B or C.</summary>
[Table("TBL_GUILD_DUNGEON_RULE")]
public sealed class GuildDungeonRuleData
{
    /// <summary>
    /// The map is the key, so a map has one row. The floor's number isn't stored here:
    /// UI_GuildDungeon takes it from the place in its list.
    /// </summary>
    [CSVFieldInfo("map_index", IsPrimaryKey = true, FKPath = typeof(SceneData))] public int MapIndex { get; set; }
    [CSVFieldInfo("portrait_icon_min", IsSprite = true)] public string PortraitIconMin { get; set; } = "";
    [CSVFieldInfo("portrait_icon_max", IsSprite = true)] public string PortraitIconMax { get; set; } = "";
    [CSVFieldInfo("background_image", IsSprite = true)] public string Background { get; set; } = "";

    /// <summary>What each second that is left when the boss falls adds to a member's score.</summary>
    [CSVFieldInfo("cleartime_point_per_sec")] public int CleartimePointPerSec { get; set; }

    /// <summary>What never having fallen adds to it then.</summary>
    [CSVFieldInfo("survival_point")] public int SurvivalPoint { get; set; }
    [CSVFieldInfo("free_revive_count")] public int FreeReviveCount { get; set; }
    [CSVFieldInfo("time_limit_sec")] public int TimeLimitSec { get; set; }

    /// <summary>The points with which the guild clears the floor.</summary>
    [CSVFieldInfo("totalpoint_for_complete")] public int TotalpointForComplete { get; set; }
    /// <summary>
    /// The three clear_reward columns together make the reward of RatingTypes.Clear, which the
    /// floor list shows and which the guild's members collect once the floor is cleared.
    /// </summary>
    [CSVFieldInfo("clear_reward_type")] public E_REWARD_TYPE ClearRewardType { get; set; }
    [CSVFieldInfo("clear_reward_ref_index")] public int ClearRewardRefIndex { get; set; }
    [CSVFieldInfo("clear_reward_amount")] public int ClearRewardAmount { get; set; }
    /// <summary>
    /// The columns ending in 1 to 4 belong to S, A, B and C in that order. The indexer below is
    /// where the suffix is tied to the rating, so a new column has to be added there too.
    /// </summary>
    [CSVFieldInfo("reward_point_1")] public int RewardPoint1 { get; set; }
    /// <summary>
    /// A share of the boss's health, where 1 is all of it; the indexer hands it out in whole per
    /// cent.
    /// </summary>
    [CSVFieldInfo("reward_hp_1")] public float RewardHp1 { get; set; }
    [CSVFieldInfo("reward_type_1")] public E_REWARD_TYPE RewardType1 { get; set; }
    [CSVFieldInfo("reward_ref_index_1")] public int RewardRefIndex1 { get; set; }
    [CSVFieldInfo("reward_amount_1")] public int RewardAmount1 { get; set; }
    [CSVFieldInfo("reward_point_2")] public int RewardPoint2 { get; set; }
    [CSVFieldInfo("reward_hp_2")] public float RewardHp2 { get; set; }
    [CSVFieldInfo("reward_type_2")] public E_REWARD_TYPE RewardType2 { get; set; }
    [CSVFieldInfo("reward_ref_index_2")] public int RewardRefIndex2 { get; set; }
    [CSVFieldInfo("reward_amount_2")] public int RewardAmount2 { get; set; }
    [CSVFieldInfo("reward_point_3")] public int RewardPoint3 { get; set; }
    [CSVFieldInfo("reward_hp_3")] public float RewardHp3 { get; set; }
    [CSVFieldInfo("reward_type_3")] public E_REWARD_TYPE RewardType3 { get; set; }
    [CSVFieldInfo("reward_ref_index_3")] public int RewardRefIndex3 { get; set; }
    [CSVFieldInfo("reward_amount_3")] public int RewardAmount3 { get; set; }
    [CSVFieldInfo("reward_point_4")] public int RewardPoint4 { get; set; }
    [CSVFieldInfo("reward_hp_4")] public float RewardHp4 { get; set; }
    [CSVFieldInfo("reward_type_4")] public E_REWARD_TYPE RewardType4 { get; set; }
    [CSVFieldInfo("reward_ref_index_4")] public int RewardRefIndex4 { get; set; }
    [CSVFieldInfo("reward_amount_4")] public int RewardAmount4 { get; set; }

    /// <summary>
    /// The numbers matter: GetRating counts upwards from S to C, so the ratings must stay
    /// consecutive and run from best to worst.
    /// </summary>
    public enum RatingTypes
    {
        /// <summary>The floor's own reward.</summary>
        Clear = 0,
        S = 1,
        A = 2,
        B = 3,
        C = 4,
    }

    /// <summary>What a rating asks for, in per cent, and what it brings.</summary>
    public (int Percent, int Points, RewardInformation Reward) this[RatingTypes rating] => rating switch
    {
        RatingTypes.S => (PercentOf(RewardHp1), RewardPoint1, new(RewardType1, RewardRefIndex1, RewardAmount1)),
        RatingTypes.A => (PercentOf(RewardHp2), RewardPoint2, new(RewardType2, RewardRefIndex2, RewardAmount2)),
        RatingTypes.B => (PercentOf(RewardHp3), RewardPoint3, new(RewardType3, RewardRefIndex3, RewardAmount3)),
        RatingTypes.C => (PercentOf(RewardHp4), RewardPoint4, new(RewardType4, RewardRefIndex4, RewardAmount4)),
        RatingTypes.Clear => (0, 0, new(ClearRewardType, ClearRewardRefIndex, ClearRewardAmount)),
        _ => (0, 0, new()),
    };

    /// <summary>The best one that is reached; null below C.</summary>
    public RatingTypes? GetRating(int percent)
    {
        // Clear is left out on purpose. It asks for 0 per cent, so it would match before any real
        // rating.
        for (var rating = RatingTypes.S; rating <= RatingTypes.C; rating++)
        {
            // The first match wins, which makes it the best one only while the shares fall from S
            // to C. With shares of 0.9, 0.6, 0.3 and 0.1, a result of 75 fails S at 90 and stops
            // at A with 60; a result of 5 fails all four and gives null.
            if (percent >= this[rating].Percent)
                return rating;
        }
        return null;
    }

    public RewardItem? CreateRewardItem(RatingTypes rating, int characterIndex) => RewardItem.CreateRewardItem(this[rating].Reward, characterIndex);

    /// <summary>
    /// Rounds before the cast, because the cast alone cuts off the fraction and a product just
    /// below a whole number would lose a per cent. Exact halves go to the even number: 0.125 gives
    /// 12.5 and so 12.
    /// </summary>
    private static int PercentOf(float share) => (int)MathF.Round(share * 100);
}
