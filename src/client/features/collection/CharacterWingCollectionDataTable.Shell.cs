public partial class CharacterWingCollectionDataTable : Singleton<CharacterWingCollectionDataTable>, ITable
{
    public void LoadPool() { }

    public CharacterWingCollectionData? GetWingCollection(int collectionIndex, int itemIndex) => null;
}

public partial class CharacterWingCollectionData
{
    public int SkillIndex { get; set; }
    public int SkillLevel { get; set; }
}
