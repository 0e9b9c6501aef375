/// <summary>
/// Holds the districts of the world map and answers which district contains a map and which maps a
/// realm may enter. The queries go through Rows, which loads the table on first use and then keeps
/// it in memory; LoadToMemory can do this earlier. Each row parses its list of maps once, and the
/// searches by map scan those lists.
/// </summary>
public enum RiskLevel
{
    Normal = 1,
    Conflict = 2,
    War = 3,
}

[Table("TBL_DISTRICT_MAP")]
public sealed class WorldMapDistrictData
{
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("Name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("Desc", Localize = true)] public string Desc { get; set; } = "";

    /// <summary>Scene ids, separated by commas and blanks.</summary>
    [CSVFieldInfo("MapIndexListString")] public string MapIndexListString { get; set; } = "";
    [CSVFieldInfo("LineLevelType")] public RiskLevel LineLevelType { get; set; }

    /// <summary>0 for every realm.</summary>
    [CSVFieldInfo("CanEnterRealm")] public int CanEnterRealm { get; set; }

    /// <summary>
    /// Parsed at the first reading and then kept. "1010, 1020" is cut at the comma and at the
    /// blank, the empty piece between them is dropped, and 1010 and 1020 remain. A piece that is no
    /// number becomes 0.
    /// </summary>
    public int[] MapIndexList => field ??=
        [.. MapIndexListString.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries)
            .Select(static part => int.TryParse(part, out var id) ? id : 0)];
}

/// <summary>Which maps make up each district of the world, and who may enter it.</summary>
[LoadedOnDemand]
public sealed class WorldMapDistrictDataTable : Singleton<WorldMapDistrictDataTable>
{
    private Dictionary<int, WorldMapDistrictData>? m_memoryDic;

    private Dictionary<int, WorldMapDistrictData> Rows
    {
        get
        {
            LoadToMemory();
            return m_memoryDic!;
        }
    }

    public void LoadToMemory()
    {
        if (m_memoryDic is null)
            TableHelper.ReadBinary(out m_memoryDic);
    }

    public WorldMapDistrictData? Get(int index) => Rows.GetValueOrDefault(index);

    /// <summary>
    /// For realm 1 this joins the maps of the rows with 1 and with 0; a map listed in several
    /// districts appears once.
    /// </summary>
    public HashSet<int> CreateMapIndexList_MatchRealm(int realm) =>
        [.. Rows.Values.Where(row => row.CanEnterRealm == realm || row.CanEnterRealm == 0).SelectMany(static row => row.MapIndexList)];

    /// <summary>
    /// If several districts list the map, the first one found is returned; if none does, null.
    /// </summary>
    public WorldMapDistrictData? GetDataContain(int mapIndex) => Rows.Values.FirstOrDefault(row => row.MapIndexList.Contains(mapIndex));

    /// <summary>A district that is open to all is not found by a realm.</summary>
    public WorldMapDistrictData? GetDataContain(int mapIndex, int realmIndex) =>
        Rows.Values.FirstOrDefault(row => row.CanEnterRealm == realmIndex && row.MapIndexList.Contains(mapIndex));
}
