using Engine;

/// <summary>One of the conditions that share an index; something is open when none of them limits it.</summary>
[Table("TBL_LIMIT_CONDITION")]
public sealed class LimitConditionData
{
    [CSVFieldInfo("Index")] public int Index { get; set; }
    [CSVFieldInfo("Type")] public E_LIMIT_CONDITION_TYPE Type { get; set; }

    /// <summary>A level, an achievement, or a group of main quests for each realm.</summary>
    [CSVFieldInfo("Value")] public int[] Value { get; set; } = [];
    [CSVFieldInfo("Description", Localize = true)] public string Description { get; set; } = "";
    [CSVFieldInfo("Hidden")] public bool Hidden { get; set; }
    [CSVFieldInfo("UniqueIndex")] public int UniqueIndex { get; set; }

    /// <summary>The selected character does not meet the condition yet.</summary>
    public bool IsLimited => Type switch
    {
        E_LIMIT_CONDITION_TYPE.NONE => false,
        E_LIMIT_CONDITION_TYPE.LEVEL => Value is not [var level, ..] || !(SelectedCharacter?.Level >= level),
        E_LIMIT_CONDITION_TYPE.CLEAR_MAIN_QUEST => !HasClearedMainQuest(),
        E_LIMIT_CONDITION_TYPE.CLEAR_ACHIEVE => Value is not [var achieve, ..]
            || !AchieveManager.instance.Exists() || !AchieveManager.instance.IsCompletedAchieve(achieve),
        _ => true,
    };

    private static CharacterObjectData? SelectedCharacter =>
        CharacterManager.instance.Exists() ? CharacterManager.instance.GetSelectedCharacterObjectData() : null;

    private bool HasClearedMainQuest()
    {
        var realm = UserDataStorage.AccountInfo.Value.SelectedRealm?.Index - 1;
        return realm >= 0 && realm < Value.Length
            && QuestManager.instance.Exists() && QuestManager.instance.IsCompletedMainQuestGroup(Value[realm.Value]);
    }
}

public sealed class LimitConditionDataTable : Singleton<LimitConditionDataTable>, ITable
{
    private ILookup<int, LimitConditionData>? m_LimitConditions;

    public void LoadPool() => m_LimitConditions = TableHelper.ReadBinary<LimitConditionData>().ToLookup(condition => condition.Index);

    /// <summary>In the order of the table; none for an unknown index.</summary>
    public IEnumerable<LimitConditionData> GetLimitConditions(int index)
    {
        if (m_LimitConditions is null)
            LoadPool();
        return m_LimitConditions![index];
    }
}
