using System.Numerics;

/// <summary>What the designers placed on the map.</summary>
public partial class MapObjectManager : SingletonBehaviour<MapObjectManager>
{
    /// <summary>The monsters of the map are loaded.</summary>
    public bool PreloadMonsterDone { get; private set; } = true;

    public CSVDataFile<MapObjectData> MapObjectDataFile { get; } = new();

    public MapObjectData? GetNearestPosData(Vector3 pos, MapObjectData.DataType type) => null;

    public MapObjectData? GetNearestStartPosData(Vector3 position) => GetNearestPosData(position, MapObjectData.DataType.StartPos);

    public void OnLevelWasLoaded_FromSceneManager() => Clear();

    public void Clear() { }

    public void LoadMapObject(SceneData scene) { }

    public void CreatePortalLinkMapInfo() { }
}
