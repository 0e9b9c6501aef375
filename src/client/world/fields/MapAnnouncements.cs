/// <summary>Announces what happens on a map at its times.</summary>
public partial class MapAnnounceScheduler : GameAppManager
{
    public void Clear() { }

    /// <summary>Once a second.</summary>
    public void OnUpdate() { }
}

/// <summary>What is called out on the maps, and when.</summary>
public partial class MapAnnounceTable : Singleton<MapAnnounceTable>, ITable
{
    public void LoadPool() { }

    public void OnSceneLoaded(SceneData scene) { }
}
