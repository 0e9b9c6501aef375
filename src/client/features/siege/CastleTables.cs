using Brask.DataTypes;

/// <summary>A castle.</summary>
[Table("TBL_SIEGE")]
public sealed class SiegeData
{
    [CSVFieldInfo("siege_index", IsPrimaryKey = true)] public int SiegeIndex { get; set; }

    /// <summary>Where it is fought for. The map's name is the castle's.</summary>
    [CSVFieldInfo("map_index")] public int MapIndex { get; set; }
    [CSVFieldInfo("hollin_visit_map_index")] public uint HollinVisitMapIndex { get; set; }
    [CSVFieldInfo("tarsk_visit_map_index")] public uint TarskVisitMapIndex { get; set; }
    [CSVFieldInfo("Icon", IsSprite = true)] public string Icon { get; set; } = "";
    [CSVFieldInfo("support_icon", IsSprite = true)] public string SupportIconName { get; set; } = "";
    [CSVFieldInfo("rule_index")] public int RuleIndex { get; set; }

    /// <summary>In percent.</summary>
    [CSVFieldInfo("tax")] public int Tax { get; set; }
    [CSVFieldInfo("tax_min_reward_gold")] public int TaxMinRewardGold { get; set; }
    [CSVFieldInfo("tax_min_reward_cash")] public int TaxMinRewardCash { get; set; }

    /// <summary>The holder's members get this.</summary>
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }
}

public sealed class SiegeDataTable : Singleton<SiegeDataTable>, ITable
{
    private List<SiegeData> m_List = [];
    private Dictionary<int, SiegeData> m_Items = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_List, out m_Items);
        NounSubstitutionUtil.AddNames("siege", static siegeIndex => PacketFlow_Siege.NameOf(siegeIndex));
    }

    public SiegeData? Get(int siegeIndex) => m_Items.GetValueOrDefault(siegeIndex);

    public IReadOnlyList<SiegeData> GetAll() => m_List;

    public int Count() => m_List.Count;
}

/// <summary>Something that a guild can improve for its siege.</summary>
[Table("TBL_SIEGE_ACTIVE")]
public sealed class SiegeActiveData
{
    public const int ForAttackers = 0, ForDefenders = 1;

    [CSVFieldInfo("order")] public int Order { get; set; }
    [CSVFieldInfo("index")] public int Index { get; set; }

    /// <summary>Whom it is offered to; any other value than those two is for both.</summary>
    [CSVFieldInfo("type")] public int SiegeType { get; set; }
    [CSVFieldInfo("which_act_object")] public int WhichActObject { get; set; }
    [CSVFieldInfo("object_index")] public int ObjectIndex { get; set; }
    [CSVFieldInfo("text")] public string Text { get; set; } = "";

    public bool IsFor(bool defends) => SiegeType != (defends ? ForAttackers : ForDefenders);
}

public sealed class SiegeActiveDataTable : Singleton<SiegeActiveDataTable>, ITable
{
    private List<SiegeActiveData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<SiegeActiveData>();

    public IReadOnlyList<SiegeActiveData> GetAll() => m_List;
}

/// <summary>A level of a reinforcement. The rows of one go up.</summary>
[Table("TBL_SIEGE_ACTIVE_LEVELUP")]
public sealed class SiegeActiveLevelUpData
{
    [CSVFieldInfo("index")] public int Index { get; set; }
    [CSVFieldInfo("lv")] public int Level { get; set; }
    [CSVFieldInfo("passive_skill_level_index")] public int PassiveSkillLevelIndex { get; set; }

    /// <summary>What it takes to leave this level, by itself and since the first.</summary>
    [CSVFieldInfo("exp_up")] public long Exp_up { get; set; }
    [CSVFieldInfo("exp_accum")] public long ExpAccum { get; set; }
}

public sealed class SiegeActiveLevelUpDataTable : Singleton<SiegeActiveLevelUpDataTable>, ITable
{
    private List<SiegeActiveLevelUpData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<SiegeActiveLevelUpData>();

    public SiegeActiveLevelUpData? Get(int index, int level) => m_List.Find(row => row.Index == index && row.Level == Math.Max(level, 1));

    public int GetMaxLevel(int index) => GetAll(index).Select(static row => row.Level).DefaultIfEmpty(1).Max();

    /// <summary>The level that is under way with so much experience. It is never the highest, which has no end.</summary>
    public SiegeActiveLevelUpData? GetNextLevel(int index, long accum)
    {
        var highest = GetMaxLevel(index);
        var steps = m_List.FindAll(row => row.Index == index && row.Level != highest);
        return steps.Find(row => row.ExpAccum > accum) ?? steps.LastOrDefault();
    }

    public List<SiegeActiveLevelUpData> GetAll(int index) => m_List.FindAll(row => row.Index == index);

    public IReadOnlyList<SiegeActiveLevelUpData> GetAll() => m_List;
}

/// <summary>What a payment is worth to a reinforcement: so much money for so much experience.</summary>
[Table("TBL_SIEGE_ACTIVE_LEVELUP_COST")]
public sealed class SiegeActiveLevelUpCostData
{
    public const int Gold = 1, Cash = 2;

    [CSVFieldInfo("price_type", IsPrimaryKey = true)] public int PriceType { get; set; }
    [CSVFieldInfo("exp")] public int Exp { get; set; }
    [CSVFieldInfo("amount")] public int Amount { get; set; }
}

public sealed class SiegeActiveLevelUpCostDataTable : Singleton<SiegeActiveLevelUpCostDataTable>, ITable
{
    private Dictionary<int, SiegeActiveLevelUpCostData> m_Items = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    public SiegeActiveLevelUpCostData? Get(int index) => m_Items.GetValueOrDefault(index);

    public IReadOnlyCollection<SiegeActiveLevelUpCostData> GetAll() => m_Items.Values;
}

/// <summary>A guild's level in sieges. The rows go up.</summary>
[Table("TBL_SIEGE_LEVELUP")]
public sealed class SiegeLevelUpData
{
    [CSVFieldInfo("lv", IsPrimaryKey = true)] public int Lv { get; set; }
    [CSVFieldInfo("siege_point")] public long SiegePoint { get; set; }

    /// <summary>The last points of this level.</summary>
    [CSVFieldInfo("siege_point_accum")] public long SiegePointAccum { get; set; }

    /// <summary>The level of a guild with so many points.</summary>
    public static SiegeLevelUpData? Find(IReadOnlyList<SiegeLevelUpData> rows, long points) =>
        rows.FirstOrDefault(row => row.SiegePointAccum >= points) ?? rows.LastOrDefault();
}

public sealed class SiegeLevelUpDataTable : Singleton<SiegeLevelUpDataTable>, ITable
{
    private List<SiegeLevelUpData> m_List = [];
    private Dictionary<int, SiegeLevelUpData> m_Items = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_List, out m_Items);

    public SiegeLevelUpData? Get(int key) => m_Items.GetValueOrDefault(key);

    public SiegeLevelUpData? GetByLv(int lv) => Get(lv);

    public IReadOnlyList<SiegeLevelUpData> GetAll() => m_List;

    public int GetMaxLevel() => m_List.Select(static row => row.Lv).DefaultIfEmpty(0).Max();

    public SiegeLevelUpData? GetNextLevel(long accum) => SiegeLevelUpData.Find(m_List, accum);
}

/// <summary>
/// A rule on the map of a castle. Camps and the status board's objects are field ids (the map × 10000 plus the object's id); the core
/// and the defenders' helpers are rows of their tables.
/// </summary>
[Table("TBL_SIEGE_MAP_RULE")]
public sealed class SiegeMapRuleData
{
    [CSVFieldInfo("rule_index")] public int Index { get; set; }
    [CSVFieldInfo("map_index")] public int MapIndex { get; set; }
    [CSVFieldInfo("area_index", Separator = '/')] public int[] SquadAreaIndices { get; set; } = [];
    [CSVFieldInfo("radar_data_index")] public int RadarDataIndex { get; set; }
    [CSVFieldInfo("defense_aid_mob_index", Separator = '/')] public int[] DefenseAidMobIndex { get; set; } = [];

    /// <summary>Whose guild takes it holds the castle.</summary>
    [CSVFieldInfo("core_interact_obj_index")] public int CoreInteractObjIndex { get; set; }
    [CSVFieldInfo("attack_camp_mob_index_1")] public int AttackCampMobIndex1 { get; set; }
    [CSVFieldInfo("attack_camp_mob_index_2")] public int AttackCampMobIndex2 { get; set; }
    [CSVFieldInfo("attack_camp_mob_index_3")] public int AttackCampMobIndex3 { get; set; }
    [CSVFieldInfo("defense_status_board_index", Separator = '/')] public int[] DefenseStatusBoardIndex { get; set; } = [];
    [CSVFieldInfo("intro_movie_scene")] public int IntroMovieScene { get; set; }
    [CSVFieldInfo("attack_win_movie_scene")] public int AttackWinMovieScene { get; set; }
}

[LoadedOnDemand]
public sealed class SiegeMapRuleDataTable : Singleton<SiegeMapRuleDataTable>, ITable
{
    private List<SiegeMapRuleData>? m_List;

    public void LoadPool() => m_List ??= TableHelper.ReadBinary<SiegeMapRuleData>();

    public SiegeMapRuleData? GetData(int ruleIndex, int mapIndex)
    {
        LoadPool();
        return m_List!.Find(row => row.Index == ruleIndex && row.MapIndex == mapIndex);
    }
}

/// <summary>What is said when an object of a siege has lost so much of its health. Sorted, the highest percentage comes first.</summary>
[Table("TBL_SIEGE_OBJECT_HP_ALERT")]
public sealed class SiegeObjectHpAlertData : IComparable<SiegeObjectHpAlertData>
{
    [CSVFieldInfo("rule_index")] public int RuleIndex { get; set; }
    [CSVFieldInfo("map_index")] public int MapIndex { get; set; }

    /// <summary>A field id.</summary>
    [CSVFieldInfo("object")] public uint HpAlertObject { get; set; }
    [CSVFieldInfo("alert_percent")] public int HpAlertPercent { get; set; }
    [CSVFieldInfo("alert_text")] public int HpAlertTextIndex { get; set; }

    /// <summary>Read anew each time: once for a siege.</summary>
    public static Dictionary<uint, List<SiegeObjectHpAlertData>> GetData(int ruleIndex, int mapIndex) =>
        TableHelper.ReadBinary<SiegeObjectHpAlertData>().Where(row => row.RuleIndex == ruleIndex && row.MapIndex == mapIndex)
            .GroupBy(static row => row.HpAlertObject).ToDictionary(static rows => rows.Key, static rows => rows.ToList());

    public int CompareTo(SiegeObjectHpAlertData? other) => (other?.HpAlertPercent ?? 0).CompareTo(HpAlertPercent);
}

/// <summary>What the radar shows to whoever is in one of these areas.</summary>
[Table("TBL_SIEGE_RADAR")]
public sealed class SiegeRadarData
{
    [CSVFieldInfo("index")] public int Index { get; set; }
    [CSVFieldInfo("areas", Separator = '/')] public int[] AreaIndices { get; set; } = [];
    [CSVFieldInfo("target_objects", Separator = '/')] public int[] TargetObjects { get; set; } = [];
}

[LoadedOnDemand]
public sealed class SiegeRadarDataTable : Singleton<SiegeRadarDataTable>, ITable
{
    private Dictionary<int, List<SiegeRadarData>>? m_Items;

    public void LoadPool() =>
        m_Items ??= TableHelper.ReadBinary<SiegeRadarData>().GroupBy(static row => row.Index).ToDictionary(static rows => rows.Key, static rows => rows.ToList());

    /// <summary>The rows of that number, one for each of its places.</summary>
    public List<SiegeRadarData>? Get(int index)
    {
        LoadPool();
        return m_Items!.GetValueOrDefault(index);
    }
}

/// <summary>The weapons that one side of a siege may board.</summary>
[Table("TBL_SIEGE_CONTROLLABLE_OBJ_ACTIVATE")]
public sealed class SiegeControllableObjectActivateData
{
    [CSVFieldInfo("siege_realm")] public SiegePlayParty SiegeRealm { get; set; }
    [CSVFieldInfo("map_index")] public int MapIndex { get; set; }
    [CSVFieldInfo("siege_lv")] public int SiegeLevel { get; set; }

    /// <summary>Field ids.</summary>
    [CSVFieldInfo("activate_control_obj", Separator = '/')] public int[] ActivateControllAbleObject { get; set; } = [];
}

public sealed class SiegeControllableObjectActivateDataTable : Singleton<SiegeControllableObjectActivateDataTable>, ITable
{
    private List<SiegeControllableObjectActivateData>? m_List;

    public void LoadPool() => m_List = TableHelper.ReadBinary<SiegeControllableObjectActivateData>();

    public SiegeControllableObjectActivateData? Get(int fieldObjIndex) =>
        GetListData().Find(row => Array.IndexOf(row.ActivateControllAbleObject, fieldObjIndex) >= 0);

    public List<SiegeControllableObjectActivateData> GetListData() => m_List ??= TableHelper.ReadBinary<SiegeControllableObjectActivateData>();
}
