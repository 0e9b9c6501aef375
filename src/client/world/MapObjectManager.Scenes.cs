/*
 * Holds the table of map objects and looks up start positions through the general search by type.
 * The notice of a loaded level leads to Clear.
 */
using System.Numerics;

public partial class MapObjectManager
{
    /// <summary>The monsters of the map are loaded.</summary>
    public bool PreloadMonsterDone { get; private set; } = true;

    public CSVDataFile<MapObjectData> MapObjectDataFile { get; } = new();

    /// <summary>
    /// Fixes the type to StartPos and passes on the result, null included, so callers need a
    /// fallback for a map without a start position.
    /// </summary>
    public MapObjectData? GetNearestStartPosData(Vector3 position) => GetNearestPosData(position, MapObjectData.DataType.StartPos);

    public void OnLevelWasLoaded_FromSceneManager() => Clear();

    public void Clear() { }

    public void LoadMapObject(SceneData scene) { }

    public void CreatePortalLinkMapInfo() { }
}

public partial class MapObjectData
{
    public int ID { get; set; }
    public Vector3 Position { get; set; }
}
