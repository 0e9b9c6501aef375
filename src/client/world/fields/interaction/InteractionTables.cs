/// <summary>
/// Describes the objects that can be used, one typed row per kind, and finds a row by its index.
/// The table is read at the first Get or GetAll and then kept in m_Datas. InteractableObjectManager
/// looks up the row by the ObjectID of the map object, loads the prefab named there and later takes
/// the length of the progress bar from it.
/// </summary>
public enum InteractConditionTypes
{
    Anyone = 0,
    Realm = 1,
    GuildMember = 2,
    QuestGroup = 3,
    SiegeCommander = 4,
}

[Table("TBL_INTERACTABLE_OBJECT")]
public sealed class InteractableObjectData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("prefabFileName")] public string PrefabFileName { get; set; } = "";
    [CSVFieldInfo("interact_cond_type")] public InteractConditionTypes InteractConditionType { get; set; }

    /// <summary>The realm, or the main quest group for Tarsk and the one for Hollin.</summary>
    [CSVFieldInfo("interact_cond_value")] public int[] InteractConditionValues { get; set; } = [];
    [CSVFieldInfo("interact_range")] public int InteractRange { get; set; }
    /// <summary>
    /// Milliseconds; the manager multiplies by 0.001 for the progress bar, so 1500 runs for 1.5
    /// seconds.
    /// </summary>
    [CSVFieldInfo("interact_time_msec")] public int InteractTime { get; set; }

    /// <summary>Milliseconds until it can be used again; 0 for never.</summary>
    [CSVFieldInfo("reactivate_time_msec")] public int CoolTime { get; set; }
    [CSVFieldInfo("interact_ai_state")] public AIStateTypes InteractAIState { get; set; }
    [CSVFieldInfo("start_char_effect", FKPath = typeof(EffectExpressionData))] public int StartCharacterEffect { get; set; }
    [CSVFieldInfo("end_char_effect", FKPath = typeof(EffectExpressionData))] public int EndCharacterEffect { get; set; }
    [CSVFieldInfo("icon_name", IsSprite = true)] public string IconName { get; set; } = "";

    // Only the server reads these.
    [CSVFieldInfo("reward_package")] public int RewardPackage { get; set; }
    [CSVFieldInfo("state_index", FKPath = typeof(StateData))] public int StateIndex { get; set; }
}

[LoadedOnDemand]
public sealed class InteractableObjectDataTable : Singleton<InteractableObjectDataTable>
{
    private Dictionary<int, InteractableObjectData>? m_Datas;

    /// <summary>
    /// Null for an unknown index, upon which the manager creates no object.
    /// </summary>
    public InteractableObjectData? Get(int index) => GetAll().GetValueOrDefault(index);

    public Dictionary<int, InteractableObjectData> GetAll()
    {
        // Get also comes through here, so whichever is called first loads the table. Callers
        // receive the kept dictionary itself, and a change to it would show in later lookups.
        if (m_Datas is null)
            TableHelper.ReadBinary(out m_Datas);
        return m_Datas;
    }
}
