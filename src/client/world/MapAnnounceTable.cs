/// <summary>What is called out on the maps, and when.</summary>
public partial class MapAnnounceTable : Singleton<MapAnnounceTable>, ITable
{
    public void LoadPool() { }

    public void OnSceneLoaded(SceneData scene) { }
}
