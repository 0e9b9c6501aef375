/// <summary>How a cut-scene is played.</summary>
[Table("TBL_MOVIESCENE")]
public sealed class MovieSceneData
{
    [CSVFieldInfo("groupIndex", IsPrimaryKey = true)] public int GroupIndex { get; set; }

    /// <summary>Its length in seconds; a later event prolongs it.</summary>
    [CSVFieldInfo("time", SpecialDataType = SpecialDataTypes.FLOAT_TWO_DECIMAL_PLACES)] public float Time { get; set; }
    [CSVFieldInfo("can_skip")] public int CanSkip { get; set; }
    [CSVFieldInfo("mob_ai_lock")] public bool MobAILock { get; set; }
    [CSVFieldInfo("zoom")] public float Zoom { get; set; }
    [CSVFieldInfo("lodBias")] public float LodBias { get; set; }
    [CSVFieldInfo("cameraCullingDistanceOff")] public bool CameraCullingDistanceOff { get; set; }
    [CSVFieldInfo("loop")] public bool Loop { get; set; }

    /// <summary>Another cut-scene that counts as seen once this one is.</summary>
    [CSVFieldInfo("exclusive_group")] public int ExclusiveGroupIndex { get; set; }
    [CSVFieldInfo("camera_Animation_No_Restore")] public bool CameraAnimationNoRestore { get; set; }
    [CSVFieldInfo("ignore_audiolistener_attach_mode")] public bool IgnoreAudioListnerAttachMode { get; set; }

    /// <summary>The cut-scenes whose events follow the end and a skip. Their assets are not preloaded.</summary>
    [CSVFieldInfo("on_end")] public int OnEnd { get; set; }
    [CSVFieldInfo("on_skip")] public int OnSkip { get; set; }

    /// <summary>
    /// Copies how a cut-scene is played, not which one it is: GroupIndex, Loop,
    /// ExclusiveGroupIndex, OnEnd and OnSkip keep whatever the target holds. A property added to
    /// the class reaches a clone only if it is copied here too.
    /// </summary>
    public void CopyTo(MovieSceneData data)
    {
        (data.Time, data.MobAILock, data.CanSkip, data.Zoom, data.LodBias) = (Time, MobAILock, CanSkip, Zoom, LodBias);
        (data.CameraCullingDistanceOff, data.CameraAnimationNoRestore) = (CameraCullingDistanceOff, CameraAnimationNoRestore);
        // Reset rather than copied: a record that has it on yields a clone that has it off.
        data.IgnoreAudioListnerAttachMode = false;
    }

    /// <summary>
    /// Starts from a blank record, so what CopyTo leaves out has its default. The clone of group 7
    /// has GroupIndex 0, and Add would file it under 0 until the caller sets another.
    /// </summary>
    public MovieSceneData Clone()
    {
        var copy = new MovieSceneData();
        CopyTo(copy);
        return copy;
    }
}

/// <summary>One call of an operation of the <see cref="MovieSceneEventPlayer"/>. Events play in the order of their rows.</summary>
[Table("TBL_MOVIESCENE_EVENT")]
public sealed class MovieSceneEventData
{
    /// <summary>
    /// No column of the table fills this field, and Clone leaves it false in the copy.
    /// </summary>
    public bool Apperance_Expanded;

    [CSVFieldInfo("groupIndex")] public int GroupIndex { get; set; }
    [CSVFieldInfo("folderIndex")] public int FolderIndex { get; set; }
    [CSVFieldInfo("time", SpecialDataType = SpecialDataTypes.FLOAT_TWO_DECIMAL_PLACES)] public float Time { get; set; }
    [CSVFieldInfo("funcName")] public string FuncName { get; set; } = "";

    /// <summary>As in <c>{position:1,2,3},{duration:0.5}</c>.</summary>
    [CSVFieldInfo("parameters")] public string ParameterString { get; set; } = "";

    /// <summary>
    /// Parsed on first use and then kept. From that moment a change of ParameterString is not seen
    /// here, and an edit of the dictionary reaches the string only through ApplyParameters.
    /// </summary>
    public Dictionary<string, string> Parameters => field ??= UtilCode.ParseSkillTriggerParam(ParameterString);

    /// <summary>
    /// Writes the dictionary back in the form of the column: position = 1,2,3 and duration = 0.5
    /// become {position:1,2,3},{duration:0.5}. Text assigned to ParameterString after the first
    /// parse is overwritten.
    /// </summary>
    public void ApplyParameters() => ParameterString = string.Join(',', Parameters.Select(static pair => $"{{{pair.Key}:{pair.Value}}}"));

    public MovieSceneEventData Clone()
    {
        // The copy receives the string and not the dictionary, so edits of Parameters must be
        // written into it first. This also rewrites the string of the source.
        ApplyParameters();
        return new() { GroupIndex = GroupIndex, Time = Time, FuncName = FuncName, ParameterString = ParameterString };
    }
}

[Table("TBL_SUBTITLE")]
public sealed class MovieSceneSubtitleData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("subtitle", Localize = true)] public string Subtitle { get; set; } = "";
    [CSVFieldInfo("actor", Localize = true)] public string Actor { get; set; } = "";
}

/// <summary>
/// Keeps the records, events and subtitles of the cut-scenes by their index. The getters return
/// null for an unknown index and otherwise the stored object itself, so a change made to it is seen
/// by later readers until the tables are loaded again.
/// </summary>
public sealed class MovieSceneDataTable : Singleton<MovieSceneDataTable>, ITable
{
    private const float DefaultLodBias = 0.5f;

    private readonly Dictionary<int, MovieSceneData> m_MovieSceneDictionary = [];
    private Dictionary<int, MovieSceneSubtitleData> m_SubtitleDataDictionary = [];

    public Dictionary<int, List<MovieSceneEventData>> MovieSceneEventDictionary { get; } = [];

    /// <summary>
    /// The pool is emptied first because Add merges: otherwise cut-scenes absent from the tables
    /// would survive from an earlier load. The subtitles need no clearing, as their dictionary is
    /// replaced.
    /// </summary>
    public void LoadPool()
    {
        ClearList();
        Add(TableHelper.ReadBinary<MovieSceneEventData>(), TableHelper.ReadBinary<MovieSceneData>());
        TableHelper.ReadBinary(out m_SubtitleDataDictionary);
    }

    /// <summary>Reads the prologue's cut-scenes, which ship with the client.</summary>
    public void LoadPoolCSV() => Add(ReadPrePlay<MovieSceneEventData>(), ReadPrePlay<MovieSceneData>());

    /// <summary>
    /// Leaves the subtitles in place. The dictionaries are emptied, not replaced, so whoever holds
    /// MovieSceneEventDictionary sees it empty too.
    /// </summary>
    public void ClearList()
    {
        m_MovieSceneDictionary.Clear();
        MovieSceneEventDictionary.Clear();
    }

    /// <summary>
    /// Judged by the events alone: records without events do not count, while the prologue's rows
    /// from LoadPoolCSV are enough.
    /// </summary>
    public bool IsLoaded() => MovieSceneEventDictionary.Count > 0;

    public MovieSceneData? GetMovieSceneFromPool(int index) => m_MovieSceneDictionary.GetValueOrDefault(index);

    /// <summary>Null, never empty, for a cut-scene without events.</summary>
    public List<MovieSceneEventData>? GetMovieSceneEventFromPool(int index) => MovieSceneEventDictionary.GetValueOrDefault(index);

    public MovieSceneSubtitleData? GetSubtitleData(int index) => m_SubtitleDataDictionary.GetValueOrDefault(index);

    /// <summary>
    /// A new list, which the caller may sort or shorten without touching the pool; the records in
    /// it are the pool's own.
    /// </summary>
    public List<MovieSceneData> GetList() => [.. m_MovieSceneDictionary.Values];

    /// <summary>
    /// Merges into what is there. A group that comes again replaces its former list: three events
    /// of group 5 followed by a call with one leave just that one. Groups that are not passed stay
    /// as they are.
    /// </summary>
    public void Add(IEnumerable<MovieSceneEventData> events, IEnumerable<MovieSceneData> records)
    {
        // GroupBy keeps the rows of a group in their incoming order, even with other groups' rows
        // between them, and the order of play rests on that. It yields no group without rows,
        // hence no empty lists.
        foreach (var group in events.GroupBy(static row => row.GroupIndex))
            MovieSceneEventDictionary[group.Key] = [.. group];
        foreach (var record in records)
        {
            // A bias of 0 counts as not set, so a row cannot ask for 0 itself. The passed record
            // is changed, not a copy.
            if (record.LodBias == 0)
                record.LodBias = DefaultLodBias;
            m_MovieSceneDictionary[record.GroupIndex] = record;
        }
    }

    private static List<T> ReadPrePlay<T>() => TableHelper.ReadCSV<T>(SystemDefine.UI_PREPLAY_TABLE_PATH, TableHelper.GetTableName<T>());
}

/// <summary>What starts a cut-scene by itself. The first row of a field is its intro, whatever object it names.</summary>
[Table("TBL_MOVIESCENE_TRIGGER")]
public sealed class MovieSceneTriggerData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }

    /// <summary>The map object that shows up: its id + scene id × 10000.</summary>
    [CSVFieldInfo("ref_object_id")] public int ObjectID { get; set; }
    [CSVFieldInfo("ref_map_index", FKPath = typeof(SceneData))] public int FieldIndex { get; set; }
    [CSVFieldInfo("ref_quest_index")] public int QuestIndex { get; set; }
    [CSVFieldInfo("ref_moviescene_index", FKPath = typeof(MovieSceneData))] public int MovieSceneIndex { get; set; }
}

[LoadedOnDemand]
public sealed class MovieSceneTriggerDataTable : Singleton<MovieSceneTriggerDataTable>, ITable
{
    private List<MovieSceneTriggerData> m_List = [];
    private Dictionary<int, MovieSceneTriggerData> m_Dic = [];

    /// <summary>
    /// Reads only while the list is empty, so GetList and GetDic can call it each time. A table
    /// without rows is read again at each call.
    /// </summary>
    public void LoadPool()
    {
        if (m_List.Count == 0)
            TableHelper.ReadBinary(out m_List, out m_Dic);
    }

    /// <summary>
    /// Puts new collections in place, so a list handed out earlier keeps its rows. The next GetList
    /// or GetDic reads the table again.
    /// </summary>
    public void Clear() => (m_List, m_Dic) = ([], []);

    public List<MovieSceneTriggerData> GetList()
    {
        LoadPool();
        return m_List;
    }

    public Dictionary<int, MovieSceneTriggerData> GetDic()
    {
        LoadPool();
        return m_Dic;
    }

    /// <summary>Among the rows that are loaded already.</summary>
    public MovieSceneTriggerData? GetItem(int triggerIndex) => m_Dic.GetValueOrDefault(triggerIndex);

    /// <param name="objectID">0 for the field's first row.</param>
    public MovieSceneTriggerData? GetItem(uint fieldIndex, uint objectID) =>
        GetList().Find(row => row.FieldIndex == fieldIndex && (objectID == 0 || row.ObjectID == objectID));
}
