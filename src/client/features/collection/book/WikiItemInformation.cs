/// <summary>The tabs of the collection book.</summary>
public enum WikiItemTabTypes
{
    /// <summary>
    /// The values index the list of groups per tab in WikiItemInformation, so they must run from 0
    /// without gaps.
    /// </summary>
    Weapon = 0,
    DefenceSet = 1,
    Wing = 2,
    /// <summary>
    /// From here on tabs count as costumes: Load compares with this value, so gear tabs must stay
    /// below it.
    /// </summary>
    CostumeSet = 3,
    /// <summary>
    /// Has no groups of its own. Its single pieces come from SetCostumePartsDatasByJob, and
    /// FilterWikiItem leaves this tab alone.
    /// </summary>
    CostumeParts = 4,
    CostumeWeapon = 5,
    CostumeWing = 6,
    /// <summary>
    /// Not a tab but the number of them; CurrentWikiItemTab refuses it.
    /// </summary>
    Count = 7,
}

/// <summary>A group of the encyclopedia, with its items as the book lists them.</summary>
public sealed class WikiItemGroup
{
    /// <summary>
    /// Differs from 0, so a group whose class cannot be told is not taken for one that suits every
    /// class.
    /// </summary>
    private const int Unknown = -1;

    /// <summary>
    /// Without gaps and in reverse order, so an index here is not a place in the row.
    /// </summary>
    private readonly int[] m_wikiItemIndexList;
    private string? m_title;

    /// <param name="isCostume">The last place of a costume is not shown.</param>
    public WikiItemGroup(WikiData row, bool isCostume)
    {
        m_wikiData = row;
        // Skip comes before the empty places are dropped, so a costume loses place 12, filled or
        // not. With 10, 20 and 40 in places 1, 2 and 4 and the rest empty, the list is 40, 20, 10.
        m_wikiItemIndexList = [.. row.ItemIndices.AsEnumerable().Reverse().Skip(isCostume ? 1 : 0).Where(static item => item > 0)];
        // The class is that of the item standing for the group, not of the listed ones. A group
        // with no items stays Unknown.
        m_usingCharacterClassIndex = m_wikiItemIndexList.Length > 0 && ItemDataTable.instance.GetItemFromPool(row.Index) is { IsNotNull: true } item ? item.refUsingCharacterClassIndex : Unknown;
        // Two lookups: the item in place 1 leads to a costume colour, whose colorIndex leads to
        // the colour data.
        ColorData = CostumeColorDataTable.instance.GetCostumeColorData(GetFirstItemColorIndex()) is { } color
            ? CharacterCostumeColorDataTable.instance.GetCharacterCostumeColorData(color.colorIndex)
            : null;
    }

    public WikiData m_wikiData { get; }

    /// <summary>0 for every class.</summary>
    public int m_usingCharacterClassIndex { get; }

    /// <summary>Null for what comes in one colour only.</summary>
    public CharacterCostumeColorData? ColorData { get; }

    /// <summary>As the book says it. A wing has the name of its item.</summary>
    public string Title => m_title ??= m_wikiData.SubType != E_ITEM_SUB_TYPE.EQUIP_WING ? TextEnum.UI_ItemSlot_100512.Text(m_wikiData.name)
        : ItemDataTable.instance.TryGetValue(m_wikiData.ItemIndex6, out var wing) ? wing.ItemName
        : "";

    public int WikiItemDataListCount => m_wikiItemIndexList.Length;

    public int GetFirstItemIndex() => m_wikiData.Index;

    /// <summary>The item that has the group's colour.</summary>
    public int GetFirstItemColorIndex() => m_wikiData.ItemIndex1;

    /// <summary>0 past the end.</summary>
    public int GetWikiItemDataByListIndex(int index) => m_wikiItemIndexList.ElementAtOrDefault(index);

    /// <summary>
    /// Compares Index and not GropIndex, so two colours of one costume are different groups.
    /// </summary>
    public bool IsEqualWikiItemGroup(WikiItemGroup other) => m_wikiData.Index == other.m_wikiData.Index;
}

/// <summary>What the collection book lists: the groups of each tab, and those of them that the chosen class may see now.</summary>
public sealed class WikiItemInformation
{
    private readonly List<WikiItemGroup>[] m_wikiItemDataContainer = [.. Enumerable.Range(0, (int)WikiItemTabTypes.Count).Select(static _ => new List<WikiItemGroup>())];
    /// <summary>
    /// What the book shows at the moment. FindVariant searches it too, both while it is being
    /// filled and afterwards.
    /// </summary>
    private readonly List<WikiItemGroup> m_filteredWikiItemList = [];
    /// <summary>
    /// Raw places, zeros and repeats included; GetWikiCostumeItems sorts those out when it reads
    /// them.
    /// </summary>
    private readonly List<int> m_CostumeItemList = [];
    private readonly CostumePartsItems[] m_CostumePartsItems = [.. Enumerable.Range(0, (int)E_CHARACTER_COSTUME_SLOT.MAX).Select(static _ => new CostumePartsItems())];

    /// <summary>
    /// Runs after each change to the filtered list, so that listeners read FilteredWikiItemList
    /// again.
    /// </summary>
    public XAction UpdateFilteredWikiItemList { get; } = new();

    /// <summary>
    /// A value outside the tabs is ignored and the former tab stays. Setting it does not refresh
    /// the list; FilterWikiItem does.
    /// </summary>
    public WikiItemTabTypes CurrentWikiItemTab
    {
        get;
        set => field = value is >= WikiItemTabTypes.Weapon and < WikiItemTabTypes.Count ? value : field;
    }

    public IReadOnlyList<WikiItemGroup> FilteredWikiItemList => m_filteredWikiItemList;

    /// <summary>
    /// Needs WikiDataTable to be loaded. The filtered list keeps its old groups until the next
    /// FilterWikiItem.
    /// </summary>
    public void LoadWikiData()
    {
        var table = WikiDataTable.instance;
        Load(WikiItemTabTypes.Weapon, table.GetAllByWeapon());
        Load(WikiItemTabTypes.DefenceSet, table.GetAllByDefenceSet());
        Load(WikiItemTabTypes.Wing, table.GetAllByWing());
        Load(WikiItemTabTypes.CostumeSet, table.GetAllByCostume());
        Load(WikiItemTabTypes.CostumeWing, table.GetAllByCostumeWing());
        Load(WikiItemTabTypes.CostumeWeapon, table.GetAllByCostumeWeapon());

        m_CostumeItemList.Clear();
        foreach (var row in (IEnumerable<WikiData>)[.. table.GetAllByCostume(), .. table.GetAllByCostumeWing(), .. table.GetAllByCostumeWeapon()])
            m_CostumeItemList.AddRange(row.ItemIndices.AsSpan(0, CostumePieces));
    }

    /// <summary>Lists the groups of the current tab for a class. Of a costume's colours the first stands for all.</summary>
    public void FilterWikiItem(JobTypes jobType)
    {
        if (CurrentWikiItemTab == WikiItemTabTypes.CostumeParts)
            return;

        // Read once, so that every group is judged by the same moment.
        var (now, classIndex) = (NetworkManager.instance.serverTime.GetCurrentTime(useUnscaledTime: true, useCheatableTime: true), UtilCode.GetCharacterIndexByJobType(jobType));
        m_filteredWikiItemList.Clear();
        foreach (var group in m_wikiItemDataContainer[(int)CurrentWikiItemTab])
        {
            // FindVariant looks only among the groups already added. If colours A and B are both
            // open, A goes in and B then finds it and is left out; if A is closed, B stands for
            // the costume.
            if (group.m_wikiData.IsActiveAndAvailableIn(now) && IsForClass(group, classIndex) && !(CurrentWikiItemTab == WikiItemTabTypes.CostumeSet && FindVariant(group) >= 0))
                m_filteredWikiItemList.Add(group);
        }
        UpdateFilteredWikiItemList.DoEach();
    }

    /// <summary>Shows another colour of a costume in its place.</summary>
    public void FilterWikiCostumeColor(WikiItemGroup data)
    {
        // Nothing happens when no colour of the costume is listed. Otherwise only that one entry
        // is exchanged, so the order and length of the list hold until FilterWikiItem brings back
        // the first colour.
        if (FindVariant(data) is not (>= 0 and var place) || GetWikiCostumeGroupsByIndex(data.m_wikiData.Index) is not { } variant)
            return;

        m_filteredWikiItemList[place] = variant;
        UpdateFilteredWikiItemList.DoEach();
    }

    /// <summary>All costumes in all colours.</summary>
    public List<WikiItemGroup> GetWikiCostumeGroups() => m_wikiItemDataContainer[(int)WikiItemTabTypes.CostumeSet];

    public WikiItemGroup? GetWikiCostumeGroupsByIndex(int wikiIndex) => GetWikiCostumeGroups().Find(group => group.m_wikiData.Index == wikiIndex);

    /// <summary>Lists the single pieces for a class.</summary>
    public void SetCostumePartsDatasByJob(JobTypes jobType)
    {
        // Wings are listed without regard to class, as IsForClass does for whole groups.
        foreach (var (slot, subType) in PartsOfSlots)
            m_CostumePartsItems[(int)slot].SetData(subType == E_ITEM_SUB_TYPE.COSTUME_WING ? GetWikiCostumeItems(subType) : GetWikiCostumeItems(subType, jobType));
    }

    public List<ItemDataBlock.Handle> GetWikiCostumeItems(E_ITEM_SUB_TYPE type, JobTypes jobType)
    {
        var classIndex = UtilCode.GetCharacterIndexByJobType(jobType);
        return GetWikiCostumeItems(type).FindAll(item => item.refUsingCharacterClassIndex == 0 || UtilCode.IsContainCharIndexInLineUp(classIndex, item.refUsingCharacterClassIndex));
    }

    public List<ItemDataBlock.Handle> GetWikiCostumeItems(E_ITEM_SUB_TYPE type)
    {
        var wikiList = WikiDataTable.instance.GetListByType(type);
        // Distinct lets a piece shared by several costumes appear once. The null test must precede
        // the reading of SubType.
        return [.. m_CostumeItemList.Distinct().Select(ItemDataTable.instance.GetItemFromPool).Where(item => item.IsNotNull && item.SubType == type && WikiDataHelper.IsDateChecker(wikiList, item))];
    }

    /// <summary>
    /// A slot that PartsOfSlots does not name gets the pieces of FACE, which also keeps MAX from
    /// being used as an index.
    /// </summary>
    public List<ItemDataBlock.Handle> GetCostumePartsDatasBySlotType(E_CHARACTER_COSTUME_SLOT type) =>
        m_CostumePartsItems[(int)(System.Array.Exists(PartsOfSlots, entry => entry.Slot == type) ? type : E_CHARACTER_COSTUME_SLOT.FACE)].GetData();

    public int GetCostumePartsDatasCountBySlotType(E_CHARACTER_COSTUME_SLOT type) => GetCostumePartsDatasBySlotType(type).Count;

    private const int CostumePieces = 6;

    /// <summary>
    /// Only slots named here are filled by SetCostumePartsDatasByJob, so a new slot needs an entry.
    /// </summary>
    private static readonly (E_CHARACTER_COSTUME_SLOT Slot, E_ITEM_SUB_TYPE SubType)[] PartsOfSlots =
    [
        (E_CHARACTER_COSTUME_SLOT.FACE, E_ITEM_SUB_TYPE.COSTUME_FACE),
        (E_CHARACTER_COSTUME_SLOT.HEAD, E_ITEM_SUB_TYPE.COSTUME_HEAD),
        (E_CHARACTER_COSTUME_SLOT.TOP, E_ITEM_SUB_TYPE.COSTUME_TOP),
        (E_CHARACTER_COSTUME_SLOT.BOTTOMS, E_ITEM_SUB_TYPE.COSTUME_BOTTOMS),
        (E_CHARACTER_COSTUME_SLOT.GLOVES, E_ITEM_SUB_TYPE.COSTUME_GLOVES),
        (E_CHARACTER_COSTUME_SLOT.SHOES, E_ITEM_SUB_TYPE.COSTUME_SHOES),
        (E_CHARACTER_COSTUME_SLOT.WING, E_ITEM_SUB_TYPE.COSTUME_WING),
        (E_CHARACTER_COSTUME_SLOT.WEAPON, E_ITEM_SUB_TYPE.COSTUME_WEAPON),
    ];

    private bool IsForClass(WikiItemGroup group, int classIndex) =>
        CurrentWikiItemTab is WikiItemTabTypes.Wing or WikiItemTabTypes.CostumeWing || group.m_usingCharacterClassIndex == 0 || group.m_usingCharacterClassIndex == classIndex;

    /// <summary>
    /// Gives -1 if no colour of the costume is listed.
    /// </summary>
    private int FindVariant(WikiItemGroup data) => m_filteredWikiItemList.FindIndex(group => group.m_wikiData.GropIndex == data.m_wikiData.GropIndex);

    private void Load(WikiItemTabTypes tab, List<WikiData> rows)
    {
        var groups = m_wikiItemDataContainer[(int)tab];
        groups.Clear();
        // The tab alone decides whether the last place of each row is dropped.
        groups.AddRange(rows.Select(row => new WikiItemGroup(row, isCostume: tab >= WikiItemTabTypes.CostumeSet)));
    }
}
