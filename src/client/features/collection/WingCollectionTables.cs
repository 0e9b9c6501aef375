/// <summary>A step in the collection of a wing: at a level of the wing it gives a level of a passive skill.</summary>
[Table("TBL_CHARACTER_WINGCOLLECTION")]
public sealed class CharacterWingCollectionData
{
    /// <summary>The next step of the wing has the next number.</summary>
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ConditionIndex", FKPath = typeof(ItemRawData))] public int ConditionIndex { get; set; }
    [CSVFieldInfo("ConditionLevel")] public int ConditionLevel { get; set; }
    [CSVFieldInfo("SkillIndex")] public int SkillIndex { get; set; }
    [CSVFieldInfo("SkillLevel")] public int SkillLevel { get; set; }
}

/// <summary>The steps of a wing lie together, in their order.</summary>
public sealed class CharacterWingCollectionDataTable : Singleton<CharacterWingCollectionDataTable>, ITable
{
    private List<CharacterWingCollectionData> m_CharacterWingCollection = [];

    public void LoadPool() => m_CharacterWingCollection = TableHelper.ReadBinary<CharacterWingCollectionData>();

    public CharacterWingCollectionData? GetWingCollection(int collectionIndex, int itemIndex) =>
        m_CharacterWingCollection.Find(step => step.Index == collectionIndex && step.ConditionIndex == itemIndex);

    public List<CharacterWingCollectionData> GetWingCollectionListByItemIndex(int itemIndex) => m_CharacterWingCollection.FindAll(step => step.ConditionIndex == itemIndex);

    /// <summary>The first step of every wing.</summary>
    public List<CharacterWingCollectionData> GetInitWingCollection() => [.. m_CharacterWingCollection.DistinctBy(static step => step.ConditionIndex)];

    public bool CanFirstEffectApply(int itemIndex, int itemLevel) => m_CharacterWingCollection.Find(step => step.ConditionIndex == itemIndex)?.ConditionLevel <= itemLevel;

    public bool IsLastEffect(int collectIndex, int itemIndex) => m_CharacterWingCollection.FindLast(step => step.ConditionIndex == itemIndex)?.Index == collectIndex;
}
