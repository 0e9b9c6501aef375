using System.Numerics;

/// <summary>Finds the way over the map, and from map to map.</summary>
public partial class WayPointManager : Singleton<WayPointManager>
{
    public void OnLevelWasLoaded_FromSceneManager(SceneData scene) { }

    /// <summary>Cost of the way over the way points between two positions, 0 when there is none.</summary>
    public int CalculatePathCost(Vector3 startPos, Vector3 targetPos) => 0;
}
