/// <summary>Finds the way over the map, and from map to map.</summary>
public partial class WayPointManager : Singleton<WayPointManager>
{
    public void OnLevelWasLoaded_FromSceneManager(SceneData scene) { }
}
