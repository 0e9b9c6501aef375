public partial class SpecializeDataTable : Singleton<SpecializeDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null for each index, so callers have to check before they read a specialisation.
    /// </summary>
    public SpecializeData? GetItemFromPool(int index) => null;

    /// <summary>
    /// Null rather than an empty list, so a caller must check before looping.
    /// </summary>
    public List<SpecializeData>? GetListByCharIndex(int characterIndex) => null;
}

public partial class SpecializeData
{
    public int Level { get; set; }

    public int AwakenPreviewSkillPriority { get; set; }

    public string GetSpecializeSkillTypeText() => "";
}
