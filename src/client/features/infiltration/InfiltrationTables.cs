/// <summary>A map of the other realm that players steal into, and the quests that wait for them there.</summary>
[Table(SystemDefine.INFILTRATION_TABLE_FILENAME)]
public sealed class InfiltrationData
{
    [CSVFieldInfo("infiltration_map_index", IsPrimaryKey = true, FKPath = typeof(SceneData))] public int RefMapIndex { get; set; }
    [CSVFieldInfo("title", Localize = true)] public string Title { get; set; } = "";

    /// <summary>Whose players go there; none for both.</summary>
    [CSVFieldInfo("infiltrator_realm")] public E_REALM Realm { get; set; }
    [CSVFieldInfo("ticket_fee")] public int RequireTickets { get; set; }
    [CSVFieldInfo("tarsk_cond_quest_group", FKPath = typeof(QuestGroupData))] public int TarskRequireQuestGroupIndex { get; set; }
    [CSVFieldInfo("hollin_cond_quest_group", FKPath = typeof(QuestGroupData))] public int HollinRequireQuestGroupIndex { get; set; }
    [CSVFieldInfo("start_user_num")] public int StartUserNum { get; set; }

    /// <summary>Separated by slashes, as all the lists here. They take turns.</summary>
    [CSVFieldInfo("tarsk_quest_group_indexes")] public string TarskQuestGroupIndexes { get; set; } = "";

    /// <summary>For each quest group the map object where its infiltrators stand up again; −1 for the nearest friendly place.</summary>
    [CSVFieldInfo("tarsk_resurrection_field_object_indexes")] public string TarskResurrectionFieldObjectIndexes { get; set; } = "";
    [CSVFieldInfo("hollin_quest_group_indexes")] public string HollinQuestGroupIndexes { get; set; } = "";
    [CSVFieldInfo("hollin_resurrection_field_object_indexes")] public string HollinResurrectionFieldObjectIndexes { get; set; } = "";
    [CSVFieldInfo("need_wing")] public bool NeedWing { get; set; }

    public List<int> TarskQuestGroupIndexeList => field ??= QuestRawData.ParseIndexes(TarskQuestGroupIndexes);
    public List<int> TarskResurrectionFieldObjectIndexeList => field ??= QuestRawData.ParseIndexes(TarskResurrectionFieldObjectIndexes);
    public List<int> HollinQuestGroupIndexeList => field ??= QuestRawData.ParseIndexes(HollinQuestGroupIndexes);
    public List<int> HollinResurrectionFieldObjectIndexeList => field ??= QuestRawData.ParseIndexes(HollinResurrectionFieldObjectIndexes);

    public bool IsFor(E_REALM realm) => Realm == E_REALM.NONE || Realm == realm;

    /// <summary>The main quest that opens the way.</summary>
    public int GetRequiredQuestGroup(E_REALM realm) => realm == E_REALM.HOLLIN ? HollinRequireQuestGroupIndex : TarskRequireQuestGroupIndex;

    public List<int> GetQuestGroups(E_REALM realm) => realm == E_REALM.HOLLIN ? HollinQuestGroupIndexeList : TarskQuestGroupIndexeList;
}

/// <summary>The infiltrations of the selected realm.</summary>
[LoadedOnDemand]
public sealed class InfiltrationDataTable : Singleton<InfiltrationDataTable>, ITable
{
    private List<InfiltrationData> m_List = [];
    private Dictionary<int, InfiltrationData> m_memoryDic = [];
    private E_REALM currentRealm = E_REALM.MAX_4USER;

    private static E_REALM SelectedRealm => (E_REALM)(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0);

    public void LoadPool()
    {
        var realm = SelectedRealm;
        m_List = TableHelper.ReadBinary<InfiltrationData>().FindAll(row => row.IsFor(realm));
        m_memoryDic = m_List.ToDictionary(static row => row.RefMapIndex);
        currentRealm = realm;
    }

    public List<InfiltrationData> GetAll()
    {
        if (SelectedRealm != currentRealm)
            LoadPool();
        return m_List;
    }

    public InfiltrationData? Get(int refMapIndex)
    {
        GetAll();
        return m_memoryDic.GetValueOrDefault(refMapIndex);
    }
}
