/*
 * Holds the static craft data: recipes, the tabs that group them and the extra rewards of
 * conversions. Each table class fills its rows in LoadPool, which must run before the lookups;
 * until then they find nothing. A recipe points to its tab by TabIndex, and a reward row points to
 * its recipe by Index. The indicator goes from the tabs to their recipes and from there to the
 * materials. Composite values such as RewardInfo are built from the flat columns on first use and
 * then kept, so the columns must be filled by then.
 */
using Brask.DataTypes;

/// <summary>
/// Read from the type columns of recipes and tabs, so the numbers belong to the data too and cannot
/// be changed without the tables.
/// </summary>
public enum CraftTabType
{
    None = 0,
    Craft = 1,
    Convert = 2,
    /// <summary>
    /// As with Convert, the first material is the item to change, but TargetAttribute is NONE here,
    /// and the indicator counts the recipe only if IsLearned holds.
    /// </summary>
    Attribute = 3,
    Wing = 4,
    SoulStone = 5,
    Max = 6,
}

/// <summary>A recipe.</summary>
[Table("TBL_CRAFT")]
public sealed partial class CraftData
{
    /// <summary>
    /// MostAtOnce is the upper limit in CraftableCount and also keeps its Min from meeting an empty
    /// sequence; a recipe without materials gets 1 in its place. Certain is a chance of 100 % on
    /// the scale of ProbComplete.
    /// </summary>
    public const int MostAtOnce = 999, Certain = 10000;

    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("type")] public CraftTabType CraftType { get; set; }
    /// <summary>
    /// False means that the recipe needs no learning: IsLearned is then true without asking
    /// CraftInformation.
    /// </summary>
    [CSVFieldInfo("learn")] public bool CraftLearn { get; set; }
    [CSVFieldInfo("desc", Localize = true)] public string CraftDesc { get; set; } = "";
    /// <summary>
    /// Tells apart the steps of the craft guide that begin with the same item.
    /// </summary>
    [CSVFieldInfo("tab_attribute_type")] public E_ATTRIBUTE_OPTION_TYPE AttributeType { get; set; }
    [CSVFieldInfo("tab_index", FKPath = typeof(CraftTabData))] public int TabIndex { get; set; }
    [CSVFieldInfo("tab_in_order")] public int TabInOrder { get; set; }
    [CSVFieldInfo("completion_type")] public E_REWARD_TYPE CompletionType { get; set; }
    [CSVFieldInfo("completion_ref_index")] public int CompletionRefIndex { get; set; }
    [CSVFieldInfo("completion_amount")] public int CompletionAmount { get; set; }
    /// <summary>
    /// With NONE, FailRewardInfo is still an object and not null, so a reader has to look at its
    /// type.
    /// </summary>
    [CSVFieldInfo("fail_reward_type")] public E_REWARD_TYPE FailRewardType { get; set; }
    [CSVFieldInfo("fail_reward_ref_index")] public int FailRewardRefIndex { get; set; }
    [CSVFieldInfo("fail_reward_amount")] public int FailRewardAmount { get; set; }

    /// <summary>In ten-thousandths.</summary>
    [CSVFieldInfo("prob_complete")] public int ProbComplete { get; set; }
    /// <summary>
    /// Also the upper limit of TimeLeft, so a clock that runs behind cannot make it show more than
    /// the full time.
    /// </summary>
    [CSVFieldInfo("crafting_time_sec")] public int CraftingTimeSec { get; set; }

    /// <summary>Chooses only the icon: the price is always paid in cash.</summary>
    [CSVFieldInfo("Immediately complete_price_type")] public int ImmediatelyCompletePriceType { get; set; }

    /// <summary>For half an hour.</summary>
    [CSVFieldInfo("immediately_complete_price")] public int ImmediatelyCompletePrice { get; set; }
    [CSVFieldInfo("level_min")] public int LevelMin { get; set; }

    /// <summary>An item to convert must be below this level.</summary>
    [CSVFieldInfo("level_max")] public int LevenMax { get; set; }
    /// <summary>
    /// Has two uses: for Convert it is the attribute that the item must have, and where
    /// CompletionAttributeIndex is 0 it is the attribute set on the product shown.
    /// </summary>
    [CSVFieldInfo("convert_attribute")] public E_ATTRIBUTE_OPTION_TYPE ConvertAttribute { get; set; }
    [CSVFieldInfo("completion_max_level")] public int CompletionMaxLevel { get; set; }
    /// <summary>
    /// 0 means that none is fixed, and CreateProduct falls back to ConvertAttribute.
    /// </summary>
    [CSVFieldInfo("completion_attribute")] public uint CompletionAttributeIndex { get; set; }
    [CSVFieldInfo("show_craft_guide")] public bool ShowCraftGuide { get; set; }

    public RewardInformation RewardInfo => field ??= new(CompletionType, CompletionRefIndex, CompletionAmount);
    public RewardInformation FailRewardInfo => field ??= new(FailRewardType, FailRewardRefIndex, FailRewardAmount);
    /// <summary>
    /// Decides whether FurtherMaterials skips the first material. A new type that converts must be
    /// added here, or its item would be counted as an ordinary material.
    /// </summary>
    public bool IsConversion => CraftType is CraftTabType.Convert or CraftTabType.Attribute;

    /// <summary>The attribute that an item to convert must have.</summary>
    public E_ATTRIBUTE_OPTION_TYPE TargetAttribute => CraftType == CraftTabType.Convert ? ConvertAttribute : E_ATTRIBUTE_OPTION_TYPE.NONE;

    /// <summary>Without the item to convert.</summary>
    public IEnumerable<CraftMaterial> FurtherMaterials => Materials.Skip(IsConversion ? 1 : 0);

    /// <summary>A tenth of the price for every three minutes begun.</summary>
    public int PriceToFinish(int secondsLeft) => (int)(((Math.Max(secondsLeft, 0) + 179L) / 180 * ImmediatelyCompletePrice + 9) / 10);
}

public sealed class CraftDataTable : Singleton<CraftDataTable>, ITable
{
    /// <summary>
    /// The same rows in two forms, filled by one read: the list for searches by other columns, the
    /// dictionary for the key.
    /// </summary>
    private List<CraftData> m_List = [];
    private Dictionary<int, CraftData> m_Dictionary = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_List, out m_Dictionary);

    public CraftData? GetItemFromPool(int index) => m_Dictionary.GetValueOrDefault(index);

    /// <summary>
    /// Evaluated lazily: each pass scans all the rows again. They come in the order of the list,
    /// not by TabInOrder, so a caller that needs that order must sort.
    /// </summary>
    public IEnumerable<CraftData> GetItemsAtTabIndex(int tabIndex) => m_List.Where(row => row.TabIndex == tabIndex);

    /// <summary>The step of the craft guide that makes an item.</summary>
    public CraftData? GetItemsAtCompletionRefIndex(int completionRefIndex) => m_List.Find(row => IsGuided(row) && row.CompletionRefIndex == completionRefIndex);

    /// <summary>The step of the craft guide that begins with an item.</summary>
    public CraftData? GetItemsAtCompletionMaterialMaterialRefIndex(int materialRefIndex1, E_ATTRIBUTE_OPTION_TYPE attribute) =>
        m_List.Find(row => IsGuided(row) && row.MaterialRefIndex1 == materialRefIndex1 && row.AttributeType == attribute);

    /// <summary>
    /// The types None and Attribute stay out even with ShowCraftGuide set. Both guide lookups take
    /// the first row that passes, so of two guided recipes for the same item the second would not
    /// be found by its product.
    /// </summary>
    private static bool IsGuided(CraftData row) => row is { ShowCraftGuide: true, CraftType: not (CraftTabType.None or CraftTabType.Attribute) };
}

/// <summary>A group of recipes on the craft screen.</summary>
[Table("TBL_CRAFT_TAB")]
public sealed class CraftTabData
{
    [CSVFieldInfo("tab_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("tab_type")] public CraftTabType Type { get; set; }
    /// <summary>
    /// Selects the tabs together with Type in GetItemsAtType, and gives the choices in
    /// CollectAttributesInType.
    /// </summary>
    [CSVFieldInfo("tab_attribute_type")] public E_ATTRIBUTE_OPTION_TYPE AttributeType { get; set; }
    [CSVFieldInfo("tab_attribute_name")] public string AttributeName { get; set; } = "";
    [CSVFieldInfo("tab_order")] public int Order { get; set; }
    [CSVFieldInfo("tab_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("is_active")] public bool IsActive { get; set; }

    /// <summary>A recipe of it that can be started lights the red dot.</summary>
    [CSVFieldInfo("is_notice")] public bool IsNotice { get; set; }
    [CSVFieldInfo("is_indicator")] public bool IsIndicator { get; set; }
}

public sealed class CraftTabDataTable : Singleton<CraftTabDataTable>, ITable
{
    private List<CraftTabData> m_List = [];

    /// <summary>
    /// Sorted once here, so GetAll and GetItemsAtType give the tabs by Order without sorting.
    /// OrderBy is stable: tabs with equal Order stay in the order in which they were read.
    /// </summary>
    public void LoadPool() => m_List = [.. TableHelper.ReadBinary<CraftTabData>().OrderBy(static row => row.Order)];

    /// <summary>
    /// The list itself and no copy: a caller that sorts it or removes from it changes it for all
    /// the others.
    /// </summary>
    public List<CraftTabData> GetAll() => m_List;

    public CraftTabData? GetItemFromPool(int index) => m_List.Find(row => row.Index == index);

    /// <summary>
    /// Both values must match exactly, so NONE finds only tabs with NONE and does not stand for
    /// every attribute. The result is a new list, empty if nothing fits.
    /// </summary>
    public List<CraftTabData> GetItemsAtType(CraftTabType type, E_ATTRIBUTE_OPTION_TYPE attributeTab) => m_List.FindAll(row => row.Type == type && row.AttributeType == attributeTab);

    /// <summary>In ascending order.</summary>
    public List<E_ATTRIBUTE_OPTION_TYPE> CollectAttributesInType(CraftTabType type) =>
        [.. m_List.Where(row => row.Type == type).Select(static row => row.AttributeType).Distinct().Order()];
}

/// <summary>What a conversion gives besides, for an item from one level up to below another.</summary>
[Table("TBL_CRAFT_CONVERT_REWARD")]
public sealed class CraftConvertRewardData
{
    /// <summary>
    /// Not a primary key: several rows can name the same recipe, each for its own range of levels.
    /// </summary>
    [CSVFieldInfo("craft_index", FKPath = typeof(CraftData))] public int Index { get; set; }
    [CSVFieldInfo("max_lv_start")] public int LevelStart { get; set; }
    [CSVFieldInfo("max_lv_end")] public int LevelEnd { get; set; }
    /// <summary>
    /// NONE marks an empty group, which RewardInfos drops wherever it stands among the ten.
    /// </summary>
    [CSVFieldInfo("reward1_type")] public E_REWARD_TYPE Type1 { get; set; }
    [CSVFieldInfo("reward1_ref_index")] public int RefIndex1 { get; set; }
    [CSVFieldInfo("reward1_amount")] public int Amount1 { get; set; }
    [CSVFieldInfo("reward2_type")] public E_REWARD_TYPE Type2 { get; set; }
    [CSVFieldInfo("reward2_ref_index")] public int RefIndex2 { get; set; }
    [CSVFieldInfo("reward2_amount")] public int Amount2 { get; set; }
    [CSVFieldInfo("reward3_type")] public E_REWARD_TYPE Type3 { get; set; }
    [CSVFieldInfo("reward3_ref_index")] public int RefIndex3 { get; set; }
    [CSVFieldInfo("reward3_amount")] public int Amount3 { get; set; }
    [CSVFieldInfo("reward4_type")] public E_REWARD_TYPE Type4 { get; set; }
    [CSVFieldInfo("reward4_ref_index")] public int RefIndex4 { get; set; }
    [CSVFieldInfo("reward4_amount")] public int Amount4 { get; set; }
    [CSVFieldInfo("reward5_type")] public E_REWARD_TYPE Type5 { get; set; }
    [CSVFieldInfo("reward5_ref_index")] public int RefIndex5 { get; set; }
    [CSVFieldInfo("reward5_amount")] public int Amount5 { get; set; }
    [CSVFieldInfo("reward6_type")] public E_REWARD_TYPE Type6 { get; set; }
    [CSVFieldInfo("reward6_ref_index")] public int RefIndex6 { get; set; }
    [CSVFieldInfo("reward6_amount")] public int Amount6 { get; set; }
    [CSVFieldInfo("reward7_type")] public E_REWARD_TYPE Type7 { get; set; }
    [CSVFieldInfo("reward7_ref_index")] public int RefIndex7 { get; set; }
    [CSVFieldInfo("reward7_amount")] public int Amount7 { get; set; }
    [CSVFieldInfo("reward8_type")] public E_REWARD_TYPE Type8 { get; set; }
    [CSVFieldInfo("reward8_ref_index")] public int RefIndex8 { get; set; }
    [CSVFieldInfo("reward8_amount")] public int Amount8 { get; set; }
    [CSVFieldInfo("reward9_type")] public E_REWARD_TYPE Type9 { get; set; }
    [CSVFieldInfo("reward9_ref_index")] public int RefIndex9 { get; set; }
    [CSVFieldInfo("reward9_amount")] public int Amount9 { get; set; }
    [CSVFieldInfo("reward10_type")] public E_REWARD_TYPE Type10 { get; set; }
    [CSVFieldInfo("reward10_ref_index")] public int RefIndex10 { get; set; }
    [CSVFieldInfo("reward10_amount")] public int Amount10 { get; set; }

    /// <summary>
    /// Built on first use and then shared by its callers, so it must not be changed by them.
    /// </summary>
    public List<RewardInformation> RewardInfos => field ??= new List<RewardInformation>
    {
        new(Type1, RefIndex1, Amount1), new(Type2, RefIndex2, Amount2), new(Type3, RefIndex3, Amount3), new(Type4, RefIndex4, Amount4),
        new(Type5, RefIndex5, Amount5), new(Type6, RefIndex6, Amount6), new(Type7, RefIndex7, Amount7),
        new(Type8, RefIndex8, Amount8), new(Type9, RefIndex9, Amount9), new(Type10, RefIndex10, Amount10),
    }.FindAll(static reward => reward.Type != E_REWARD_TYPE.NONE);

    /// <summary>
    /// With 10 and 20, levels 10 to 19 are covered and 20 is not, so a row that starts at 20 can
    /// follow without overlap. Equal limits cover nothing.
    /// </summary>
    public bool Covers(int level) => LevelStart <= level && level < LevelEnd;
}

public sealed class CraftConvertRewardDataTable : Singleton<CraftConvertRewardDataTable>, ITable
{
    private List<CraftConvertRewardData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<CraftConvertRewardData>();

    /// <summary>
    /// Gives the rows for all level ranges of a recipe, or an empty list if it has none. The level
    /// plays no part here; Covers tells which row applies.
    /// </summary>
    public List<CraftConvertRewardData> GetItemsAtIndex(int index) => m_List.FindAll(row => row.Index == index);
}
