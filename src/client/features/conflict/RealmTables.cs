/// <summary>
/// Keeps the realms' texts, icons and mutual relations, and in a second table the colours of their
/// chat lines. LoadPool or LoadPoolCSV reads the realm rows, then LoadRelations turns the twenty
/// relation columns of each row into an array, which GetRelation indexes without touching the rows
/// again. Until a load has run the dictionaries are empty: Get throws, and GetRelation calls two
/// different realms enemies.
/// </summary>
[Table(SystemDefine.TableFileNames.Realm)]
public sealed class RealmData
{
    [CSVFieldInfo("realm_index", IsPrimaryKey = true)] public int ID { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("text_sub_name", Localize = true)] public string SubName { get; set; } = "";
    [CSVFieldInfo("text_desc", Localize = true)] public string Description { get; set; } = "";
    [CSVFieldInfo("icon", IsSprite = true)] public string Icon { get; set; } = "";
    /// <summary>
    /// The number in the name is that of the other realm. GetRelations puts column n at index n -
    /// 1, so a new column has to be added there too, in order.
    /// </summary>
    [CSVFieldInfo("realm_01")] public RealmRelations RealmRelation01 { get; set; }
    [CSVFieldInfo("realm_02")] public RealmRelations RealmRelation02 { get; set; }
    [CSVFieldInfo("realm_03")] public RealmRelations RealmRelation03 { get; set; }
    [CSVFieldInfo("realm_04")] public RealmRelations RealmRelation04 { get; set; }
    [CSVFieldInfo("realm_05")] public RealmRelations RealmRelation05 { get; set; }
    [CSVFieldInfo("realm_06")] public RealmRelations RealmRelation06 { get; set; }
    [CSVFieldInfo("realm_07")] public RealmRelations RealmRelation07 { get; set; }
    [CSVFieldInfo("realm_08")] public RealmRelations RealmRelation08 { get; set; }
    [CSVFieldInfo("realm_09")] public RealmRelations RealmRelation09 { get; set; }
    [CSVFieldInfo("realm_10")] public RealmRelations RealmRelation10 { get; set; }
    [CSVFieldInfo("realm_11")] public RealmRelations RealmRelation11 { get; set; }
    [CSVFieldInfo("realm_12")] public RealmRelations RealmRelation12 { get; set; }
    [CSVFieldInfo("realm_13")] public RealmRelations RealmRelation13 { get; set; }
    [CSVFieldInfo("realm_14")] public RealmRelations RealmRelation14 { get; set; }
    [CSVFieldInfo("realm_15")] public RealmRelations RealmRelation15 { get; set; }
    [CSVFieldInfo("realm_16")] public RealmRelations RealmRelation16 { get; set; }
    [CSVFieldInfo("realm_17")] public RealmRelations RealmRelation17 { get; set; }
    [CSVFieldInfo("realm_18")] public RealmRelations RealmRelation18 { get; set; }
    [CSVFieldInfo("realm_19")] public RealmRelations RealmRelation19 { get; set; }
    [CSVFieldInfo("realm_20")] public RealmRelations RealmRelation20 { get; set; }

    /// <summary>Towards the realms 1 to 20.</summary>
    public RealmRelations[] GetRelations() =>
    [
        RealmRelation01, RealmRelation02, RealmRelation03, RealmRelation04, RealmRelation05, RealmRelation06, RealmRelation07,
        RealmRelation08, RealmRelation09, RealmRelation10, RealmRelation11, RealmRelation12, RealmRelation13, RealmRelation14,
        RealmRelation15, RealmRelation16, RealmRelation17, RealmRelation18, RealmRelation19, RealmRelation20,
    ];
}

/// <summary>The realms, and who of them is friend or enemy to whom.</summary>
public sealed class RealmDataTable : Singleton<RealmDataTable>, ITable
{
    private Dictionary<int, RealmData> m_Dictionary = [];
    /// <summary>
    /// Derived from m_Dictionary and out of date whenever that changes, until LoadRelations has
    /// run.
    /// </summary>
    private Dictionary<int, RealmRelations[]> m_RelationDictionary = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Dictionary);
        // Has to follow the read, as it works from the rows just loaded.
        LoadRelations();
    }

    /// <summary>For the prologue, which runs before the tables are downloaded.</summary>
    public void LoadPoolCSV()
    {
        m_Dictionary = TableHelper.ReadCSV<int, RealmData>(SystemDefine.UI_PREPLAY_TABLE_PATH, TableHelper.GetTableName<RealmData>());
        LoadRelations();
    }

    /// <summary>
    /// The arrays hold copies of the values, so a relation changed later in a row is not seen
    /// before the next call.
    /// </summary>
    public void LoadRelations() => m_RelationDictionary = m_Dictionary.ToDictionary(static row => row.Key, static row => row.Value.GetRelations());

    /// <summary>
    /// Clears both at once, so no relations outlive their rows.
    /// </summary>
    public void ClearList() => (m_Dictionary, m_RelationDictionary) = ([], []);

    /// <summary>
    /// A new list on each call: callers may sort or trim it without harming the table, but the rows
    /// in it are shared.
    /// </summary>
    public List<RealmData> GetAll() => [.. m_Dictionary.Values];

    /// <summary>
    /// Throws KeyNotFoundException when the realm has no row.
    /// </summary>
    public RealmData Get(int realm) => m_Dictionary[realm];

    public RealmData Get(E_REALM realm) => Get((int)realm);

    public RealmRelations GetRelation(E_REALM realm1, E_REALM realm2) => GetRelation((int)realm1, (int)realm2);

    /// <summary>Whoever is unknown is an enemy.</summary>
    public RealmRelations GetRelation(int realm1, int realm2)
    {
        // Asked first, so a realm is its own friend even without a row and whatever its own column
        // says.
        if (realm1 == realm2)
            return RealmRelations.Friend;
        // Realms count from 1 and the array from 0: realm 3 towards realm 5 reads index 4 of realm
        // 3's array. A realm2 of 0 or 21 lies outside and gives Enemy, as does a realm1 without a
        // row. The answer is realm1's view; asked the other way round, another row is read and may
        // say something else.
        return m_RelationDictionary.TryGetValue(realm1, out var relations) && realm2 >= 1 && realm2 <= relations.Length ? relations[realm2 - 1] : RealmRelations.Enemy;
    }
}

/// <summary>The colour of a realm's chat lines, as RRGGBB, for a reader of either realm.</summary>
[Table(SystemDefine.TableFileNames.RealmColor)]
public sealed class RealmColorData
{
    [CSVFieldInfo("realm_index", IsPrimaryKey = true)] public int Realm { get; set; }
    [CSVFieldInfo("message_color_tarsk")] public string Tarsk { get; set; } = "";
    [CSVFieldInfo("message_color_hollin")] public string Hollin { get; set; } = "";
}

public sealed class RealmColorDataTable : Singleton<RealmColorDataTable>, ITable
{
    private Dictionary<int, RealmColorData> m_Items = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    /// <summary>
    /// Null when the realm has no row, where RealmDataTable.Get would throw.
    /// </summary>
    public RealmColorData? GetItemFromPool(int realm) => m_Items.GetValueOrDefault(realm);
}
