public partial class ArtifactDataTable : Singleton<ArtifactDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// The list cannot be swapped for another; whoever fills it changes what all its readers see.
    /// </summary>
    public List<ArtifactSlotData> ArtifactSlotDataList { get; } = [];
}

public partial class ArtifactSlotData
{
    public int UniqueIndex { get; set; }
    public int ArtifactIndex { get; set; }
    public int SlotIndex { get; set; }
}
