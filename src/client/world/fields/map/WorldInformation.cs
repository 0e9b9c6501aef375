/// <summary>A district of the world map, as the player knows it.</summary>
public sealed class WorldMapDistrictObjectData
{
    private WorldMapDistrictData m_tableData = new();
    private bool m_isOpen;

    public string name => m_tableData.Name;
    public bool isOpen => m_isOpen;

    public void InitData(WorldMapDistrictData row) => (m_tableData, m_isOpen) = (row, false);
}

/// <summary>The world map's districts, and the portal at which the player wants to arrive.</summary>
public sealed class WorldInformation
{
    public const int START_DISTRICT_TARSK = 1, START_DISTRICT_HOLLIN = 5;
    public const int START_MAP_TARSK = 1010, START_MAP_HOLLIN = 2010;

    private readonly Dictionary<int, WorldMapDistrictObjectData> m_districtDataDic = [];
    private int m_selectedPortalFieldObjID;

    /// <summary>The rows are read at the first <see cref="Get"/>: when the application starts, the tables may not be downloaded yet.</summary>
    public void LoadFromDataTable()
    {
        m_districtDataDic.Clear();
        InitSelection();
    }

    public WorldMapDistrictObjectData? Get(int index)
    {
        if (!m_districtDataDic.TryGetValue(index, out var district) && WorldMapDistrictDataTable.instance.Get(index) is { } row)
            (m_districtDataDic[index] = district = new()).InitData(row);
        return district;
    }

    /// <param name="fieldObjectId">The scene id × 10000 plus the portal's map object id.</param>
    public void SelectPortal(int fieldObjectId) => m_selectedPortalFieldObjID = fieldObjectId;

    public bool IsSelectedPortal(int fieldObjectId) => m_selectedPortalFieldObjID == fieldObjectId;

    /// <summary>0 when none is selected.</summary>
    public int GetSelectedPortal() => m_selectedPortalFieldObjID;

    public void InitSelection() => m_selectedPortalFieldObjID = 0;
}
