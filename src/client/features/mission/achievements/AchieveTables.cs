/*
 * Loads the achievement table and gives access to its rows. AchieveRawData describes one row as
 * read from the CSV, and AchieveDataBlock.Build turns a list of those into parallel arrays, where
 * the same offset in each array belongs to the same row. A Handle pairs an offset with its block
 * and reads the arrays on demand, so passing a row around copies no row data. AchieveDataTable
 * holds the loaded block, and callers reach rows through its GetAll or GetItemFromPool.
 */
using Engine;

/// <summary>A goal that the server counts, and its reward.</summary>
[Table("TBL_ACHIEVE", CSVOnly = true)]
public sealed class AchieveRawData
{
    [CSVFieldInfo("achieve_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("turn_type")] public AchieveTurnType TurnType { get; set; }

    /// <summary>The first turn in which the row applies; rows of a later sequence replace it.</summary>
    [CSVFieldInfo("turn_seq")] public int TurnSequence { get; set; }
    /// <summary>
    /// Index of the following step in a chain, or 0 at its end. Only this direction is in the
    /// table; Build works out the way back.
    /// </summary>
    [CSVFieldInfo("next_achieve", FKPath = typeof(AchieveRawData))] public int NextAchieve { get; set; }
    [CSVFieldInfo("show_ui_order")] public int ShowUIOrder { get; set; }
    /// <summary>
    /// A value of 0 ties the goal to no map; above 0, the kind of scene decides whether it becomes
    /// a field goal.
    /// </summary>
    [CSVFieldInfo("ref_map_index")] public int RefMapIndex { get; set; }
    /// <summary>
    /// NONE makes the row apply in every realm.
    /// </summary>
    [CSVFieldInfo("realm")] public E_REALM Realm { get; set; }
    [CSVFieldInfo("limit_lv")] public int LimitLevel { get; set; }
    [CSVFieldInfo("goal_action")] public CONTENTS_ACTION GoalAction { get; set; }

    /// <summary>To what the action must be done; empty for anything.</summary>
    [CSVFieldInfo("goal_ref", Separator = '/')] public int[] GoalRef { get; set; } = [];
    [CSVFieldInfo("ref_zone_index", Separator = '/')] public int[] RefZoneIndices { get; set; } = [];
    [CSVFieldInfo("goal_count")] public int GoalCount { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }
    [CSVFieldInfo("title", Localize = true)] public string Title { get; set; } = "";
    /// <summary>
    /// Values that Build formats into the title, so the block stores only the finished text.
    /// </summary>
    [CSVFieldInfo("title_params")] public string TitleParams { get; set; } = "";
    [CSVFieldInfo("icon", IsSprite = true)] public string Icon { get; set; } = "";
    [CSVFieldInfo("desc", Localize = true)] public string Description { get; set; } = "";
    [CSVFieldInfo("desc_params")] public string DescriptionParams { get; set; } = "";
    [CSVFieldInfo("show_ui_type")] public E_SHOW_UI_TYPE ShowUIType { get; set; }
    [CSVFieldInfo("show_ui_ref_index")] public int ShowUiRefIndex { get; set; }

    /// <summary>An <see cref="EventAchieveType"/>.</summary>
    [CSVFieldInfo("event")] public int IsEventActive { get; set; }

    /// <summary>How often its chain may start again; -1 for any number of times.</summary>
    [CSVFieldInfo("max_reset_count")] public int MaxResetCount { get; set; }
    [CSVFieldInfo("show_shortcuts")] public bool IsShowShortcut { get; set; }
    /// <summary>
    /// Takes the active_domains column as one string, without splitting it.
    /// </summary>
    [CSVFieldInfo("active_domains")] public string ShopServerDomain { get; set; } = "";
}

/// <summary>All achievements, kept as columns and read through handles.</summary>
public sealed class AchieveDataBlock : DataBlockBase<AchieveRawData>
{
    public const string ASSET_NAME = nameof(AchieveDataBlock);

    /// <summary>
    /// Divisor that strips the leading part of a zone index: 1230045 % 10000 leaves 45.
    /// </summary>
    private const int ZonesInMap = 10000;

    public OffsetTable m_OffsetTable = new();
    public int[] Index = [];
    public AchieveTurnType[] TurnType = [];
    public int[] TurnSequence = [];
    public int[] NextAchieve = [];
    /// <summary>
    /// Has no column in the table; Build derives it from NextAchieve. A row with 0 both here and in
    /// NextAchieve stands alone and gets no chain.
    /// </summary>
    public int[] PrevAchieve = [];
    public int[] ShowUIOrder = [];
    public int[] RefMapIndex = [];
    public E_REALM[] Realm = [];
    public int[] LimitLevel = [];
    public CONTENTS_ACTION[] GoalAction = [];
    public IntSerializableMultiArray GoalRef = new();
    /// <summary>
    /// Holds the zone indices after the modulo in Build, not the values of the table.
    /// </summary>
    public IntSerializableMultiArray RefZoneServerIndex = new();
    public int[] GoalCount = [];
    public E_REWARD_TYPE[] RewardType = [];
    public int[] RewardRefIndex = [];
    public int[] RewardAmount = [];
    public string[] Title = [];
    public string[] Icon = [];
    public string[] Description = [];
    public E_SHOW_UI_TYPE[] ShowUIType = [];
    public int[] ShowUiRefIndex = [];
    public int[] MaxResetCount = [];
    /// <summary>
    /// A number despite its name: above 0, the row moves to the event tab and shows the time left.
    /// </summary>
    public int[] IsEventActive = [];
    public bool[] IsShowShortcut = [];
    public string[] ShopServerDomain = [];

    /// <summary>
    /// Every column must keep the order of rows, because one offset is used to read them all.
    /// </summary>
    public override void Build(List<AchieveRawData> rows)
    {
        FillColumns(rows);
        Title = [.. rows.Select(row => StringUtil.StringFormat(row.Title, row.TitleParams))];
        Description = [.. rows.Select(row => StringUtil.StringFormat(row.Description, row.DescriptionParams))];
        // Searches the whole list for the row that names this one as next. If 101 has NextAchieve
        // 102, then 102 gets PrevAchieve 101; a row that nobody names gets 0, and the first match
        // wins if several do.
        PrevAchieve = [.. rows.Select(row => rows.Find(before => before.NextAchieve == row.Index)?.Index ?? 0)];
        GoalRef.SetValues([.. rows.Select(row => row.GoalRef.ToList())]);
        RefZoneServerIndex.SetValues([.. rows.Select(row => row.RefZoneIndices.Select(zone => zone % ZonesInMap).ToList())]);
        // Maps each index to its position, which is what TryGetValue needs to make a handle.
        for (var offset = 0; offset < rows.Count; offset++)
            m_OffsetTable.Add(rows[offset].Index, offset);
    }

    public bool TryGetValue(int index, out Handle handle)
    {
        var found = m_OffsetTable.TryGetValue(index, out var offset);
        // A miss gives the default handle, whose IsNull is true.
        handle = found ? new Handle(offset, this) : default;
        return found;
    }

    /// <summary>
    /// Handles are made as the sequence is walked, so each new walk makes them again.
    /// </summary>
    public IEnumerable<Handle> GetAll() => Enumerable.Range(0, Index.Length).Select(offset => new Handle(offset, this));

    public sealed class OffsetTable : SerializableDictionary<int, int>;

    /// <summary>One achievement's row. The default value stands for none.</summary>
    public readonly struct Handle(int offset, AchieveDataBlock? block)
    {
        public int Offset => offset;
        /// <summary>
        /// The default handle has no block, which is how a missing row is recognised.
        /// </summary>
        public bool IsNull => !block.Exists();
        public bool IsNotNull => block.Exists();
        public RewardInformation RewardInfo => new(RewardType, RewardRefIndex, RewardAmount);

        /// <summary>
        /// This and the properties below read through the block, so on a default handle they throw.
        /// Check IsNotNull first when a row came from a lookup.
        /// </summary>
        public int Index => block!.Index[Offset];
        public AchieveTurnType TurnType => block!.TurnType[Offset];
        public int TurnSequence => block!.TurnSequence[Offset];
        public int NextAchieve => block!.NextAchieve[Offset];
        public int PrevAchieve => block!.PrevAchieve[Offset];
        public int ShowUIOrder => block!.ShowUIOrder[Offset];
        public int RefMapIndex => block!.RefMapIndex[Offset];
        public E_REALM Realm => block!.Realm[Offset];
        public int LimitLevel => block!.LimitLevel[Offset];
        public CONTENTS_ACTION GoalAction => block!.GoalAction[Offset];
        public SerializableMultiArray<int>.Collection GoalRef => block!.GoalRef.Get(Offset);
        public SerializableMultiArray<int>.Collection RefZoneServerIndex => block!.RefZoneServerIndex.Get(Offset);
        public int GoalCount => block!.GoalCount[Offset];
        public E_REWARD_TYPE RewardType => block!.RewardType[Offset];
        public int RewardRefIndex => block!.RewardRefIndex[Offset];
        public int RewardAmount => block!.RewardAmount[Offset];
        /// <summary>
        /// The noun substitution runs at every read, here and in Description, rather than once in
        /// Build; the block keeps the text from before it.
        /// </summary>
        public string Title => NounSubstitutionUtil.instance.Do(block!.Title[Offset]).text;
        public string Icon => block!.Icon[Offset];
        public string Description => NounSubstitutionUtil.instance.Do(block!.Description[Offset]).text;
        public E_SHOW_UI_TYPE ShowUIType => block!.ShowUIType[Offset];
        public int ShowUiRefIndex => block!.ShowUiRefIndex[Offset];
        public int MaxResetCount => block!.MaxResetCount[Offset];
        public int IsEventActive => block!.IsEventActive[Offset];
        public bool IsShowShortcut => block!.IsShowShortcut[Offset];
        public string ShopServerDomain => block!.ShopServerDomain[Offset];
    }
}

public sealed class AchieveDataTable : Singleton<AchieveDataTable>, ITable
{
    private AchieveDataBlock? m_DataBlock;

    /// <summary>
    /// Handles made earlier keep pointing to the block they came from, not to the newly loaded one.
    /// </summary>
    public void LoadPool() => m_DataBlock = DataTableBase.LoadBlock<AchieveDataBlock>();

    /// <summary>
    /// Before loading this gives an empty sequence, so a build at that point yields empty lists
    /// instead of failing.
    /// </summary>
    public IEnumerable<AchieveDataBlock.Handle> GetAll() => m_DataBlock.Exists() ? m_DataBlock.GetAll() : [];

    /// <summary>
    /// An unloaded table and an unknown index look the same to the caller: both give the default
    /// handle.
    /// </summary>
    public AchieveDataBlock.Handle GetItemFromPool(int index) => m_DataBlock.Exists() && m_DataBlock.TryGetValue(index, out var row) ? row : default;
}
