/// <summary>Announces what happens on a map at its times.</summary>
public partial class MapAnnounceScheduler : GameAppManager
{
    public void Clear() { }

    /// <summary>Once a second.</summary>
    public void OnUpdate() { }
}
