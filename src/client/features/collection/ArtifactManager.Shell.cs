public partial class ArtifactManager : Singleton<ArtifactManager>
{
    public StatusCollection GetStatus() => [];

    public void Clear() { }

    public void SetSlotLevel(int index, int slot, int level) { }
}
