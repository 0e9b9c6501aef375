using Engine;

/// <summary>A title that characters may own and wear in front of their name.</summary>
[Table("TBL_CHARACTER_TITLE")]
public sealed class CharacterTitleData
{
    private string? m_DescriptionSaved;

    [CSVFieldInfo("title_index", IsPrimaryKey = true)] public int index { get; set; }
    [CSVFieldInfo("name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("desc", Localize = true)] public string m_Description { get; set; } = "";

    /// <summary>0 for both realms.</summary>
    [CSVFieldInfo("realm")] public int Realm { get; set; }
    [CSVFieldInfo("Grade")] public int Grade { get; set; }
    [CSVFieldInfo("orderAtGrade")] public int OrderAtGrade { get; set; }
    [CSVFieldInfo("status_type_index1")] public int StatusTypeIndex01 { get; set; }
    [CSVFieldInfo("status_value1")] public int StatusValue01 { get; set; }
    [CSVFieldInfo("status_type_index2")] public int StatusTypeIndex02 { get; set; }
    [CSVFieldInfo("status_value2")] public int StatusValue02 { get; set; }
    [CSVFieldInfo("status_type_index3")] public int StatusTypeIndex03 { get; set; }
    [CSVFieldInfo("status_value3")] public int StatusValue03 { get; set; }
    [CSVFieldInfo("name_color")] public Color NameColor { get; set; } = Color.White;

    /// <summary>The name runs through these; none for a name that keeps its colour.</summary>
    [CSVFieldInfo("name_colorchange", Separator = '/')] public Color[] NameChangeColors { get; set; } = [];

    /// <summary>Seconds from one colour to the next.</summary>
    [CSVFieldInfo("name_colorchange_time")] public float NameChangeColorTime { get; set; }
    [CSVFieldInfo("name_bg", IsSprite = true)] public string NameBackground { get; set; } = "";
    [CSVFieldInfo("name_bg_color")] public Color NameBackgroundColor { get; set; } = Color.White;
    [CSVFieldInfo("name_bg_icon", IsSprite = true)] public string NameBackgroundIcon { get; set; } = "";
    [CSVFieldInfo("icon", IsSprite = true)] public string Icon { get; set; } = "";
    [CSVFieldInfo("icon_achieve", IsSprite = true)] public string IconAchieve { get; set; } = "";

    public InGameDataCollection InGameData { get; } = new();

    public string Description => m_DescriptionSaved ??= NounSubstitutionUtil.instance.Do(m_Description).text;

    private (int StatusIndex, int RoughValue)[] Stats => [(StatusTypeIndex01, StatusValue01), (StatusTypeIndex02, StatusValue02), (StatusTypeIndex03, StatusValue03)];

    /// <summary>What it gives while it is worn.</summary>
    public void AddStats(StatusCollection status) => status.AddRoughValues(Stats);

    /// <summary>A line for each stat.</summary>
    public string GetStatusText()
    {
        if (InGameData.StatusText == "")
            InGameData.StatusText = string.Concat(Stats.Where(static stat => stat.StatusIndex > 0).Select(static stat => Line(StatusObjectData.Create(stat.StatusIndex, stat.RoughValue))));
        return InGameData.StatusText;

        static string Line(StatusObjectData stat) => $"{stat.Name} +{stat.GetDisplayString()}\n";
    }

    /// <summary>Whether the selected character owns the title, and for how long.</summary>
    public sealed class InGameDataCollection
    {
        public bool Enable { get; set; }
        public bool HasExpireTime { get; set; }
        public DateTime ExpireTime { get; set; } = DateTime.UnixEpoch;
        public string StatusText { get; set; } = "";

        public void Own(CharTitleEntry entry) => (Enable, HasExpireTime, ExpireTime) = (true, entry.expireAt != 0, DateTime.UnixEpoch.AddSeconds(entry.expireAt));

        public void Clear() => (Enable, HasExpireTime, ExpireTime) = (false, false, DateTime.UnixEpoch);
    }
}

/// <summary>All titles, and which of them the selected character owns.</summary>
public sealed class CharacterTitleDataTable : Singleton<CharacterTitleDataTable>, ITable
{
    private readonly List<CharTitleEntry> m_Titles = [];
    private Dictionary<int, CharacterTitleData> m_ItemDictionary = [];
    private List<CharacterTitleData> m_ItemListForTarsk = [], m_ItemListForHollin = [];

    /// <summary>Titles have run out.</summary>
    public XAction OnChangedItemList { get; } = new();

    public Dictionary<int, CharacterTitleData> ItemDictionary => m_ItemDictionary;

    /// <summary>Those of the chosen realm, in the table's order; null before one is chosen.</summary>
    public List<CharacterTitleData>? ItemList => (E_REALM?)UserDataStorage.AccountInfo.Value.SelectedRealm?.Index switch
    {
        E_REALM.TARSK => m_ItemListForTarsk,
        E_REALM.HOLLIN => m_ItemListForHollin,
        _ => null,
    };

    public void LoadPool()
    {
        var rows = TableHelper.ReadBinary<CharacterTitleData>();
        m_ItemDictionary = rows.ToDictionary(static row => row.index);
        m_ItemListForTarsk = rows.FindAll(static row => (E_REALM)row.Realm is E_REALM.NONE or E_REALM.TARSK);
        m_ItemListForHollin = rows.FindAll(static row => (E_REALM)row.Realm is E_REALM.NONE or E_REALM.HOLLIN);
        NounSubstitutionUtil.AddNames("title", index => GetCharacterTitleDataByIndex(index)?.Name);
    }

    public CharacterTitleData? GetCharacterTitleDataByIndex(int index) => m_ItemDictionary.GetValueOrDefault(index);

    /// <param name="color">In its own colour.</param>
    public string GetCharacterTitleNameByIndex(int index, bool color) =>
        GetCharacterTitleDataByIndex(index) is not { } title ? "" : color ? $"<color={UtilCode.ConvertColorToHex(title.NameColor)}>{title.Name}</color>" : title.Name;

    /// <summary>Takes a part of the character's titles; they count once the last part has come.</summary>
    public void UpdateInGameDatas(SC_CharTitleList packet)
    {
        m_Titles.AddRange(packet.entries.Where(entry => m_ItemDictionary.ContainsKey(entry.titleIdx)));
        if (!packet.isLast)
            return;

        foreach (var entry in m_Titles)
            m_ItemDictionary[entry.titleIdx].InGameData.Own(entry);
        m_Titles.Clear();
    }

    /// <summary>Another character is about to be played.</summary>
    public void ClearInGameDatas()
    {
        m_Titles.Clear();
        foreach (var title in m_ItemDictionary.Values)
            title.InGameData.Clear();
    }

    public bool HasEnabledTitle() => ItemList?.Exists(static title => title.InGameData.Enable) ?? false;

    /// <summary>Drops the titles that have run out. The worn one stays until the server takes it off.</summary>
    public void UpdateModel_ExpiredItem()
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character || ItemList is not { } titles)
            return;

        var hasChanged = false;
        foreach (var title in titles)
        {
            if (!title.InGameData.HasExpireTime || title.index == character.TitleIndex || !title.InGameData.ExpireTime.IsExpired())
                continue;

            title.InGameData.Clear();
            hasChanged = true;
        }
        if (hasChanged)
            OnChangedItemList.DoEach();
    }
}
