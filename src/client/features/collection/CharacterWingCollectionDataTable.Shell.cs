public partial class CharacterWingCollectionDataTable : Singleton<CharacterWingCollectionDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null means that there is no such step, so check the result before reading its level or
    /// skill.
    /// </summary>
    public CharacterWingCollectionData? GetWingCollection(int collectionIndex, int itemIndex) => null;

    /// <summary>
    /// Takes the wing's item index first and its level second; both are ints, so swapped arguments
    /// would still compile.
    /// </summary>
    public bool CanApplyFirstEffect(int itemIndex, int wingLevel) => false;
}

public partial class CharacterWingCollectionData
{
    public int ConditionLevel { get; set; }
    public int SkillIndex { get; set; }
    public int SkillLevel { get; set; }
}
