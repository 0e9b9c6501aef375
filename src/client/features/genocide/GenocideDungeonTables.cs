/// <summary>A genocide dungeon beside its dungeon rule: its buffs, its clock and what a defeated opponent counts.</summary>
[Table(SystemDefine.TableFileNames.GenocideDungeonRule)]
public sealed class GenocideDungeonRuleData
{
    /// <summary>
    /// One row per map: GetItemFromPool finds a rule by this index, which is also the key of the
    /// map's IndunRuleData row.
    /// </summary>
    [CSVFieldInfo("RefMapIndex", IsPrimaryKey = true, FKPath = typeof(IndunRuleData))] public int RefMapIndex { get; set; }
    [CSVFieldInfo("MapDesc", Localize = true)] public string MapDesc { get; set; } = "";
    /// <summary>Its name in a question.</summary>
    [CSVFieldInfo("Comment", Localize = true)] public string Comment { get; set; } = "";
    [CSVFieldInfo("OpenDay")] public int OpenDay { get; set; }
    [CSVFieldInfo("TimeLimitSec")] public int TimeLimitSec { get; set; }
    [CSVFieldInfo("ReviveCoolTime")] public int ReviveCoolTime { get; set; }
    [CSVFieldInfo("ReviveCash")] public int ReviveCash { get; set; }
    [CSVFieldInfo("KillBonusScore")] public int KillBonusScore { get; set; }
    [CSVFieldInfo("AreaIndex")] public int AreaIndex { get; set; }
    /// <summary>The states to choose from, with "/" between them.</summary>
    [CSVFieldInfo("Buff")] public string Buff { get; set; } = "";
    /// <summary>
    /// Decides, together with the open tab, whether UI_GenocideDungeon shows its panel about
    /// supporters.
    /// </summary>
    [CSVFieldInfo("IsActiveSupport")] public bool IsActiveSupport { get; set; }
    [CSVFieldInfo("SupportRewardType")] public E_REWARD_TYPE SupportRewardType { get; set; }
    [CSVFieldInfo("SupportRewardRefIndex")] public int SupportRewardRefIndex { get; set; }
    [CSVFieldInfo("SupportRewardAmount")] public int SupportRewardAmount { get; set; }
}

/// <summary>
/// Needs no loading in advance: the first lookup reads the table and later ones reuse it.
/// </summary>
[LoadedOnDemand]
public sealed class GenocideDungeonRuleDataTable : Singleton<GenocideDungeonRuleDataTable>, ITable
{
    /// <summary>
    /// Null means not read yet, which is different from a table that was read and has no rows.
    /// </summary>
    private Dictionary<int, GenocideDungeonRuleData>? m_Dictionary;

    public void LoadPool()
    {
        // The guard makes repeated calls cheap, so GetItemFromPool can call this before each
        // lookup without reading the file again.
        if (m_Dictionary is null)
            TableHelper.ReadBinary(out m_Dictionary);
    }

    /// <summary>
    /// Null for a map without a genocide rule, so callers have to test the result before they fill
    /// in texts or buffs.
    /// </summary>
    public GenocideDungeonRuleData? GetItemFromPool(int refMapIndex)
    {
        LoadPool();
        return m_Dictionary!.GetValueOrDefault(refMapIndex);
    }
}

/// <summary>What a score in a genocide dungeon earns.</summary>
[Table(SystemDefine.TableFileNames.GenocideDungeonReward)]
public sealed class GenocideDungeonRewardData
{
    /// <summary>
    /// Only Tier rows take part in working out which reward a score has reached. GetRewards drops
    /// Hidden rows alone, so a row of a further type would appear in the preview without ever
    /// counting as a tier.
    /// </summary>
    public const int Tier = 1, Hidden = 2;

    [CSVFieldInfo("MapIndex", FKPath = typeof(IndunRuleData))] public int MapIndex { get; set; }
    /// <summary>1 for a tier; 2 is left out of the preview.</summary>
    [CSVFieldInfo("Type")] public int Type { get; set; }
    /// <summary>
    /// Place of a tier within its map. GetNextRewardData looks for this number plus one, so the
    /// tiers of a map have to be numbered without gaps.
    /// </summary>
    [CSVFieldInfo("RewardOrder")] public int RewardOrder { get; set; }
    /// <summary>
    /// The threshold of a tier. The first tier is reached at exactly this score, the later ones
    /// only above it.
    /// </summary>
    [CSVFieldInfo("RewardScore")] public int RewardScore { get; set; }
    [CSVFieldInfo("RewardType")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("RewardRefIndex")] public int RewardRefIndex { get; set; }
    /// <summary>
    /// The spelling is the same in the column name of the attribute, so a rename of one has to
    /// leave the other matching the table.
    /// </summary>
    [CSVFieldInfo("RewardAmout")] public int RewardAmout { get; set; }
    [CSVFieldInfo("Comment")] public string Comment { get; set; } = "";

    /// <summary>The tier that a score has reached: one equal to a threshold still counts as the tier below it. Null below the first.</summary>
    /// <param name="tiers">Of one map, the lowest first.</param>
    public static GenocideDungeonRewardData? TierOf(IReadOnlyList<GenocideDungeonRewardData> tiers, int score) =>
        tiers.Count == 0 || score < tiers[0].RewardScore ? null : tiers.Skip(1).LastOrDefault(tier => tier.RewardScore < score) ?? tiers[0];
}

/// <summary>
/// Lookups here do not load anything. Until LoadPool has run, the list is empty, lists come back
/// empty and single rows come back null.
/// </summary>
public sealed class GenocideDungeonRewardDataTable : Singleton<GenocideDungeonRewardDataTable>, ITable
{
    private List<GenocideDungeonRewardData> m_List = [];

    /// <summary>
    /// Each call reads the table again and replaces the whole list, so rows are not doubled.
    /// </summary>
    public void LoadPool() => m_List = [.. TableHelper.ReadBinary<GenocideDungeonRewardData>()];

    /// <summary>What the map's preview shows.</summary>
    public List<GenocideDungeonRewardData> GetRewards(int mapIndex) => m_List.FindAll(row => row.MapIndex == mapIndex && row.Type != GenocideDungeonRewardData.Hidden);

    /// <summary>
    /// FindAll keeps the order of the table, and TierOf depends on that order: the tiers of a map
    /// have to be stored with the lowest score first, as nothing sorts them here.
    /// </summary>
    public List<GenocideDungeonRewardData> GetGenocideDungeonRewardDataListByType(int mapIndex, int type) => m_List.FindAll(row => row.MapIndex == mapIndex && row.Type == type);

    /// <summary>
    /// With thresholds 0, 100 and 200, a score of 0 or 100 gives the first row, 101 to 200 the
    /// second and 201 the third. Null when the map has no tiers or the score is below the first
    /// threshold.
    /// </summary>
    public GenocideDungeonRewardData? GetCurrentRewardData(int mapIndex, int currentScore) =>
        GenocideDungeonRewardData.TierOf(GetGenocideDungeonRewardDataListByType(mapIndex, GenocideDungeonRewardData.Tier), currentScore);

    /// <summary>
    /// Goes by order and not by score: from order 2 it finds the row with order 3. Null after the
    /// last tier, so callers can tell that nothing higher is left.
    /// </summary>
    public GenocideDungeonRewardData? GetNextRewardData(int mapIndex, int currentOrder) =>
        GetGenocideDungeonRewardDataListByType(mapIndex, GenocideDungeonRewardData.Tier).Find(row => row.RewardOrder == currentOrder + 1);
}

/// <summary>Advice for a character of some strength.</summary>
[Table(SystemDefine.TableFileNames.GenocideDungeonRecommend)]
public sealed class GenocideDungeonRecommendData
{
    [CSVFieldInfo("MapIndex", FKPath = typeof(IndunRuleData))] public int MapIndex { get; set; }
    /// <summary>
    /// GetRecommendOrder answers 0 when no row fits, so a row with order 0 could not be told apart
    /// from no advice.
    /// </summary>
    [CSVFieldInfo("Order")] public int Order { get; set; }
    /// <summary>The least and the most that attack and defence may come to together, with buffs.</summary>
    [CSVFieldInfo("BattleStatus1")] public int BattleStatus1 { get; set; }
    /// <summary>
    /// Upper end of the range, itself included.
    /// </summary>
    [CSVFieldInfo("BattleStatus2")] public int BattleStatus2 { get; set; }
    [CSVFieldInfo("text1", Localize = true)] public string text1 { get; set; } = "";
    [CSVFieldInfo("text2", Localize = true)] public string text2 { get; set; } = "";
}

/// <summary>
/// Loads itself on the first search. LoadPool has no guard of its own and reads the table anew
/// whenever it is called directly; the check for null is in Find.
/// </summary>
[LoadedOnDemand]
public sealed class GenocideDungeonRecommendDataTable : Singleton<GenocideDungeonRecommendDataTable>, ITable
{
    private List<GenocideDungeonRecommendData>? m_List;

    public void LoadPool() => m_List = [.. TableHelper.ReadBinary<GenocideDungeonRecommendData>()];

    /// <summary>
    /// Empty when the strength falls outside the ranges of the map, so a label can take the result
    /// as it is.
    /// </summary>
    public string GetRecommendText(int mapIndex, int score) => Find(mapIndex, score)?.text2 ?? "";

    /// <summary>0 for none.</summary>
    public int GetRecommendOrder(int mapIndex, int score) => Find(mapIndex, score)?.Order ?? 0;

    /// <summary>
    /// Both ends of a range count. If two ranges of a map share a border, such as 0 to 1000 and
    /// 1000 to 2000, a strength of 1000 gets the row that stands first in the table.
    /// </summary>
    private GenocideDungeonRecommendData? Find(int mapIndex, int score)
    {
        if (m_List is null)
            LoadPool();
        return m_List!.Find(row => row.MapIndex == mapIndex && row.BattleStatus1 <= score && score <= row.BattleStatus2);
    }
}
