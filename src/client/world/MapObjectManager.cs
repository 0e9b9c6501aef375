/*
 * Offers the search for the nearest placed object of one type, where null means none was found.
 */
using System.Numerics;

/// <summary>What the designers placed on the map.</summary>
public partial class MapObjectManager : SingletonBehaviour<MapObjectManager>
{
    public MapObjectData? GetNearestPosData(Vector3 pos, MapObjectData.DataType type) => null;
}

public partial class MapObjectData
{
    /// <summary>
    /// The numbers are set by hand and have gaps, so a new type needs its own number and the
    /// existing ones stay.
    /// </summary>
    public enum DataType
    {
        StartPos = 2,
        PartySpawnPos = 9,
        InfiltrationPos = 11,
    }

    public Vector3 Angle { get; set; }
}
