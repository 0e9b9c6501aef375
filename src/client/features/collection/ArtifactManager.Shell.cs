public partial class ArtifactManager : Singleton<ArtifactManager>
{
    /// <summary>
    /// Answers 0 for any pair of indices, without a range check.
    /// </summary>
    public int GetSlotLevel(int artifactIndex, int slotIndex) => 0;

    /// <summary>
    /// Yields an empty collection, not null, so callers can read it without a check.
    /// </summary>
    public StatusCollection GetStatus() => [];

    public void Clear() { }

    public void SetSlotLevel(int index, int slot, int level) { }
}
