/// <summary>What a party raid has beside its dungeon rule. Its four rewards are those of the grades S to C.</summary>
[Table("TBL_INDUN_RULE_PARTY_RAID")]
public sealed class IndunRulePartyRaidData
{
    public enum BossGradeTypes
    {
        None = 0,
        Easy = 1,
        Normal = 2,
        Hard = 3,
        VeryHard = 4,
    }

    /// <summary>
    /// Runs from best to worst, so the smaller value is the better grade; mind this when comparing
    /// or sorting.
    /// </summary>
    public enum RatingTypes
    {
        S = 0,
        A = 1,
        B = 2,
        C = 3,
    }

    /// <summary>
    /// The same map index as the dungeon rule's key. IndunRuleDataTable joins the two rows by it.
    /// </summary>
    [CSVFieldInfo("map_index", IsPrimaryKey = true, FKPath = typeof(IndunRuleData))] public int MapIndex { get; set; }
    [CSVFieldInfo("portrait_icon", IsSprite = true)] public string PortraitIcon { get; set; } = "";
    /// <summary>
    /// Decides twice whether a raid is open: IsOpenDay asks for the current day,
    /// GetPartyRaidDataPairList for a day that its caller picks.
    /// </summary>
    [CSVFieldInfo("open_day")] public DayOfWeeksValue OpenDay { get; set; }
    [CSVFieldInfo("free_revive_count")] public int FreeReviveCount { get; set; }
    [CSVFieldInfo("boss_grade")] public BossGradeTypes BossGrade { get; set; }
    [CSVFieldInfo("time_limit_sec")] public int TimeLimitSec { get; set; }
    /// <summary>
    /// GetRatingType has fixed limits of 100, 80 and 50 and does not read this column or the other
    /// three like it, so changing them does not move its grades.
    /// </summary>
    [CSVFieldInfo("reward_hp_1")] public float RewardHp1 { get; set; }
    [CSVFieldInfo("reward_type_1")] public E_REWARD_TYPE RewardType1 { get; set; }
    [CSVFieldInfo("reward_ref_index_1")] public int RewardRefIndex1 { get; set; }
    [CSVFieldInfo("reward_amount_1")] public int RewardAmount1 { get; set; }
    [CSVFieldInfo("reward_hp_2")] public float RewardHp2 { get; set; }
    [CSVFieldInfo("reward_type_2")] public E_REWARD_TYPE RewardType2 { get; set; }
    [CSVFieldInfo("reward_ref_index_2")] public int RewardRefIndex2 { get; set; }
    [CSVFieldInfo("reward_amount_2")] public int RewardAmount2 { get; set; }
    [CSVFieldInfo("reward_hp_3")] public float RewardHp3 { get; set; }
    [CSVFieldInfo("reward_type_3")] public E_REWARD_TYPE RewardType3 { get; set; }
    [CSVFieldInfo("reward_ref_index_3")] public int RewardRefIndex3 { get; set; }
    [CSVFieldInfo("reward_amount_3")] public int RewardAmount3 { get; set; }
    [CSVFieldInfo("reward_hp_4")] public float RewardHp4 { get; set; }
    [CSVFieldInfo("reward_type_4")] public E_REWARD_TYPE RewardType4 { get; set; }
    [CSVFieldInfo("reward_ref_index_4")] public int RewardRefIndex4 { get; set; }
    [CSVFieldInfo("reward_amount_4")] public int RewardAmount4 { get; set; }
    [CSVFieldInfo("cutscene_start")] public int CutsceneStart { get; set; }
    [CSVFieldInfo("cutscene_321")] public int Cutscene321 { get; set; }
    [CSVFieldInfo("cutscene_victory")] public int CutsceneVictory { get; set; }
    [CSVFieldInfo("cutscene_defeat")] public int CutsceneDefeat { get; set; }
    [CSVFieldInfo("cutscene_timeover")] public int CutsceneTimeover { get; set; }
    /// <summary>
    /// GetRaidSupportDataList returns only raids that have this set.
    /// </summary>
    [CSVFieldInfo("raid_support")] public bool CanRaidSupport { get; set; }
    [CSVFieldInfo("support_reward_type")] public E_REWARD_TYPE SupportRewardType { get; set; }
    [CSVFieldInfo("support_reward_ref_index")] public int SupportRewardRefIndex { get; set; }
    [CSVFieldInfo("support_reward_amount")] public int SupportRewardAmount { get; set; }

    /// <param name="rating">In per cent.</param>
    public static RatingTypes GetRatingType(byte rating) => rating switch
    {
        >= 100 => RatingTypes.S,
        >= 80 => RatingTypes.A,
        >= 50 => RatingTypes.B,
        _ => RatingTypes.C,
    };

    /// <summary>
    /// This and the next two methods each read one part of the same reward. Pass all three the same
    /// rating, or type, index and amount will not belong together.
    /// </summary>
    public E_REWARD_TYPE GetRewardType(RatingTypes rating) => RewardOf(rating).Type;

    public int GetRewardRefIndex(RatingTypes rating) => RewardOf(rating).RefIndex;

    public int GetRewardAmount(RatingTypes rating) => RewardOf(rating).Amount;

    /// <summary>
    /// Reads the clock on every call, so the answer can change at midnight while a screen is open.
    /// </summary>
    public bool IsOpenDay() => OpenDay.ContainsDayOfWeek(((DateTime)BDateTime.Now).DayOfWeek);

    /// <summary>
    /// The one place that ties a grade to its numbered columns. A rating of 85 per cent is an A and
    /// reads the columns ending in 2; 49 is a C and reads those ending in 4. A value outside the
    /// enum also gets the fourth reward.
    /// </summary>
    private (E_REWARD_TYPE Type, int RefIndex, int Amount) RewardOf(RatingTypes rating) => rating switch
    {
        RatingTypes.S => (RewardType1, RewardRefIndex1, RewardAmount1),
        RatingTypes.A => (RewardType2, RewardRefIndex2, RewardAmount2),
        RatingTypes.B => (RewardType3, RewardRefIndex3, RewardAmount3),
        _ => (RewardType4, RewardRefIndex4, RewardAmount4),
    };
}

/// <summary>A buff that can be bought in the tower.</summary>
[Table("TBL_INDUN_RULE_TOWER_BUFF")]
public sealed class IndunRuleTowerBuffData
{
    /// <summary>
    /// Serves as the key of IndunRuleTowerBuffTable, so each buff state may have one row only.
    /// </summary>
    [CSVFieldInfo("state_index", FKPath = typeof(StateData))] public int StateIndex { get; set; }
    [CSVFieldInfo("price_type")] public int PriceType { get; set; }
    [CSVFieldInfo("price")] public int Price { get; set; }
}

public sealed class IndunRuleTowerBuffTable : Singleton<IndunRuleTowerBuffTable>, ITable
{
    /// <summary>
    /// Empty until the load, so both Get methods can be called earlier and find nothing.
    /// </summary>
    private Dictionary<int, IndunRuleTowerBuffData> m_Items = [];

    /// <summary>
    /// Two rows with the same state index make ToDictionary throw. The field is assigned only after
    /// the dictionary is complete, so the former rows then stay in place.
    /// </summary>
    public void LoadPool() => m_Items = TableHelper.ReadBinary<IndunRuleTowerBuffData>().ToDictionary(static row => row.StateIndex);

    /// <summary>
    /// A view of the current dictionary. LoadPool puts a new one in its place, so a collection
    /// fetched before a reload goes on showing the old rows.
    /// </summary>
    public IReadOnlyCollection<IndunRuleTowerBuffData> Get() => m_Items.Values;

    /// <summary>
    /// Null for a state that the tower does not sell.
    /// </summary>
    public IndunRuleTowerBuffData? Get(int index) => m_Items.GetValueOrDefault(index);
}
