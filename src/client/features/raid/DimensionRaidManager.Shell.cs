public partial class DimensionRaidManager
{
    public void Clear() { }

    public void OnUpdate() { }
}
