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

/// <summary>A place or a thing on the map.</summary>
public partial class MapObjectData
{
    public enum DataType
    {
        StartPos = 2,
        PartySpawnPos = 9,
        InfiltrationPos = 11,
    }

    public int ID { get; set; }
    public Vector3 Position { get; set; }
    public Vector3 Angle { get; set; }
}
