public partial class AwakenTransformationData
{
    public int TransformTime { get; set; }
}

public partial class AwakenTransformationDataTable : Singleton<AwakenTransformationDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null for each skill level, before and after LoadPool, so callers need a path without
    /// transformation times.
    /// </summary>
    public AwakenTransformationData? GetItemFromPool(int skillLevelIndex) => null;
}
