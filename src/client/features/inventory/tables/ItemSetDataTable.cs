/// <summary>Pieces of equipment that give a bonus at three, four and five pieces.</summary>
[Table("TBL_ITEM_SET")]
public sealed class ItemSetData
{
    [CSVFieldInfo("item_set_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string ItemSetName { get; set; } = "";
    [CSVFieldInfo("text_desc", Localize = true)] public string ItemSetDescription { get; set; } = "";
    [CSVFieldInfo("ref_status_index_1")] public int StatusIndex01 { get; set; }
    [CSVFieldInfo("ref_status_index_2")] public int StatusIndex02 { get; set; }
    [CSVFieldInfo("ref_status_index_3")] public int StatusIndex03 { get; set; }
    [CSVFieldInfo("status_value_1")] public int StatusValue01 { get; set; }
    [CSVFieldInfo("status_value_2")] public int StatusValue02 { get; set; }
    [CSVFieldInfo("status_value_3")] public int StatusValue03 { get; set; }
    [CSVFieldInfo("icon_name", IsSprite = true)] public string IconName { get; set; } = "";

    /// <summary>
    /// Tests no threshold itself: the three pairs go to AddSet together with the piece count and
    /// the smallest set size. Nothing but their position tells the pairs apart, so their order must
    /// stay.
    /// </summary>
    public void AddStats(StatusCollection status, int pieces) => status.AddSet(
        pieces, ItemSetIndicatorInformation.SmallestSet, (StatusIndex01, StatusValue01), (StatusIndex02, StatusValue02), (StatusIndex03, StatusValue03));
}

/// <summary>The sets of one class that are shown together, one for each grade from 3 to 6.</summary>
[Table("TBL_ITEM_SET_GROUP")]
public sealed class ItemSetGroupData
{
    [CSVFieldInfo("item_set_group_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("ref_character_index")] public int CharacterIndex { get; set; }
    [CSVFieldInfo("ref_item_set_index_1", FKPath = typeof(ItemSetData))] public int SetIndex01 { get; set; }
    [CSVFieldInfo("ref_item_set_index_2", FKPath = typeof(ItemSetData))] public int SetIndex02 { get; set; }
    [CSVFieldInfo("ref_item_set_index_3", FKPath = typeof(ItemSetData))] public int SetIndex03 { get; set; }
    [CSVFieldInfo("ref_item_set_index_4", FKPath = typeof(ItemSetData))] public int SetIndex04 { get; set; }

    /// <summary>
    /// Builds a new array at each access. Position carries meaning: SetIndex01 is at 0 for grade 3
    /// and SetIndex04 at 3 for grade 6, so reordering them would change the grades reported.
    /// </summary>
    public int[] SetIndices => [SetIndex01, SetIndex02, SetIndex03, SetIndex04];
}

public sealed class ItemSetDataTable : Singleton<ItemSetDataTable>, ITable
{
    /// <summary>
    /// Added to a set's position in SetIndices to get its grade. If several groups list the set,
    /// GetGradeAtSetGroupData takes the smallest position, so 1 and 3 give 3 + 1 = 4. With no
    /// match, Min over int? yields null, the sum stays null, and -1 replaces the whole sum.
    /// </summary>
    private const int FirstSetGrade = 3;

    /// <summary>
    /// Piece lists by set index, filled by GetSetItems as sets are asked for.
    /// </summary>
    private readonly Dictionary<int, List<ItemDataBlock.Handle>> m_memoryDic = [];
    private Dictionary<int, ItemSetData> m_Dictionary = [];
    /// <summary>
    /// The groups are held twice: this list serves searches by character or set, the dictionary
    /// serves lookups by group index.
    /// </summary>
    private List<ItemSetGroupData> m_GroupList = [];
    private Dictionary<int, ItemSetGroupData> m_GroupDictionary = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Dictionary);
        TableHelper.ReadBinary(out m_GroupList, out m_GroupDictionary);
        // Lists gathered before a reload may no longer match the tables, so they are dropped and
        // fetched again on demand.
        m_memoryDic.Clear();
    }

    public ItemSetData? GetSetItem(int key) => m_Dictionary.GetValueOrDefault(key);

    /// <summary>The pieces in the order of their indices. The list is not the caller's to change.</summary>
    public List<ItemDataBlock.Handle> GetSetItems(int setIndex) =>
        m_memoryDic.TryGetValue(setIndex, out var pieces) ? pieces : m_memoryDic[setIndex] = ItemDataTable.instance.GetSetItems(setIndex);

    /// <summary>
    /// The line-up helper decides the match, not plain equality of the indices. The result is a new
    /// list, empty if no group fits.
    /// </summary>
    public List<ItemSetGroupData> GetSetGroups(int characterIndex) => m_GroupList.FindAll(group => UtilCode.IsContainCharIndexInLineUp(characterIndex, group.CharacterIndex));

    public ItemSetGroupData? GetSetGroup(int groupIndex) => m_GroupDictionary.GetValueOrDefault(groupIndex);

    /// <summary>
    /// Takes the first match in list order, or null if no group lists the set.
    /// </summary>
    public ItemSetGroupData? GetSetGroupData_ByItemSetIndex(int itemSetIndex) => m_GroupList.Find(group => group.SetIndices.Contains(itemSetIndex));

    /// <summary>-1 for a set that no group lists.</summary>
    public int GetGradeAtSetGroupData(int setItemIndex) =>
        FirstSetGrade + m_GroupList.Select(group => group.SetIndices.IndexOf(setItemIndex)).Where(position => position >= 0).Min(position => (int?)position) ?? -1;
}
