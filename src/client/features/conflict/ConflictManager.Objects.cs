/*
 * Places the objects of a scene's conflict map file in the world and finds them again by type and
 * area. Loading reads the rows and turns each into a scene object under one common group, listed
 * here for the search. On a change of scene the list must be cleared, since it would otherwise
 * keep objects of the former one.
 */
using System.Numerics;
using Engine;

// What shows in the world where a conflict is fought, and where its boss will stand.
public sealed partial class ConflictManager
{
    private readonly List<ConflictObject> m_ConflictObjectList = [];
    /// <summary>
    /// May refer to a group that no longer exists, so use GetConflictObjectGroup instead.
    /// </summary>
    private SceneObject? m_ConflictObjects;

    public CSVDataFile<ConflictObjectData> ConflictObjectDataFile { get; } = new();

    public void LoadConflictObjects(SceneData scene)
    {
        ConflictObjectDataFile.Load(SystemDefine.MAP_DATA_TABLE_SUBPATH, scene.MapObjectFile + SystemDefine.MAP_CONFLICT_FILENAME_POSTFIX);
        foreach (var row in ConflictObjectDataFile.Values)
            AddConflictObject(row);
    }

    public SceneObject AddConflictObject(ConflictObjectData row)
    {
        var place = new SceneObject($"ConflictObject_{row.ID}", GetConflictObjectGroup())
        {
            Position = row.Position,
            Rotation = Angles.ToRotation(row.Rotation),
            LocalScale = row.Scale,
        };
        var conflictObject = place.Add<ConflictObject>();
        // The row is handed over before the object enters the list, whose search reads the row's
        // type and area.
        conflictObject.Init(row);
        // Links the row back to its place, so each can be reached from the other.
        row.SetConflictObject(place);
        m_ConflictObjectList.Add(conflictObject);
        return place;
    }

    /// <summary>They go with their scene.</summary>
    public void ClearConflictObjects() => m_ConflictObjectList.Clear();

    /// <summary>
    /// Makes a new group when there is none or the former one has been destroyed, and keeps it for
    /// the objects that follow.
    /// </summary>
    public SceneObject GetConflictObjectGroup() => m_ConflictObjects.Exists() ? m_ConflictObjects : m_ConflictObjects = new("ConflictObjects");

    /// <summary>
    /// The first match in the order of loading, or null.
    /// </summary>
    public ConflictObject? GetConflictObject(ConflictObjectData.ConflictObjectType type, int areaId) =>
        m_ConflictObjectList.Find(place => place.ConflictObjectData.Type == type && place.ConflictObjectData.AreaID == areaId);
}
