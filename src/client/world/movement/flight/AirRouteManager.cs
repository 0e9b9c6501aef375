using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;
using NodeTypes = MapAirRouteData.NodeTypes;

/// <summary>The curves of the map's air routes.</summary>
public sealed class AirRouteManager : Singleton<AirRouteManager>
{
    private const int PointsPerMetre = 3, LoopValueCount = 6;

    /// <summary>A route that is ready to be flown: the points of its three stages, and the rows that time them.</summary>
    public sealed record MapAirRoutePoolingInfo(
        Vector3[] SegmentsJumping, Vector3[] SegmentsFlying, Vector3[] SegmentsLanding,
        MapAirRouteData JumpingStartData, MapAirRouteData FlyingStartData, MapAirRouteData LandingStartData);

    public List<int> GroupNumbers { get; } = [];

    /// <summary>The rows of each route, in their order.</summary>
    public Dictionary<int, List<MapAirRouteData>> GroupDictionary { get; } = [];

    public Dictionary<int, MapAirRoutePoolingInfo?> PoolingDataDictionary { get; } = [];

    /// <summary>The first of equally near points; -1 without any.</summary>
    public static int GetNearestSegmentIndex(Vector3 position, Vector3[] segments) =>
        segments.Length == 0 ? -1 : segments.Index().MinBy(point => Vector3.DistanceSquared(point.Item, position)).Index;

    public void Load(SceneData scene)
    {
        if (WayPointManager.instance.HasAirRouteInScene())
            LoadTable(scene);
    }

    public void LoadTable(SceneData scene)
    {
        TableHelper.ReadBinary(TableHelper.GetFileName_BIN(SystemDefine.MAP_DATA_TABLE_SUBPATH, TableOf(scene)), out List<MapAirRouteData> rows);
        SetRows(rows);
    }

    public void SetRows(IEnumerable<MapAirRouteData> rows)
    {
        GroupNumbers.Clear();
        GroupDictionary.Clear();
        PoolingDataDictionary.Clear();
        foreach (var group in rows.GroupBy(static row => row.GroupNumber))
        {
            GroupNumbers.Add(group.Key);
            GroupDictionary.Add(group.Key, [.. group.OrderBy(static row => row.Order)]);
        }
    }

    /// <summary>One of the routes that start in a volume, by chance; -1 without any.</summary>
    public int GetRouteGroupIndex(int volumeIndex)
    {
        var candidates = GroupNumbers.FindAll(group => GroupDictionary[group] is [var first, ..] && first.GroupRefVolume == volumeIndex);
        return candidates.Count == 0 ? -1 : candidates[Chance.Source.Next(candidates.Count)];
    }

    /// <summary>Null for a route that there is not, or whose rows lack a stage.</summary>
    public MapAirRoutePoolingInfo? GetPoolingInfo(int groupIndex)
    {
        if (!PoolingDataDictionary.TryGetValue(groupIndex, out var route) && GroupDictionary.TryGetValue(groupIndex, out var rows))
            PoolingDataDictionary.Add(groupIndex, route = PopulatePathPoolingData(rows));
        return route;
    }

    /// <summary>False when nothing can be flown from that volume.</summary>
    public bool TryChooseRoute(int volumeIndex, out int groupIndex, [NotNullWhen(true)] out MapAirRoutePoolingInfo? route)
    {
        groupIndex = GetRouteGroupIndex(volumeIndex);
        route = GetPoolingInfo(groupIndex);
        return route is not null;
    }

    /// <summary>For a route editor: numbers the rows anew and writes both forms of the table.</summary>
    public void Save(SceneData scene)
    {
        foreach (var group in GroupNumbers)
        {
            foreach (var (order, row) in GroupDictionary[group].Index())
            {
                var valueCount = order == 0 || row.NodeType == NodeTypes.LandingStart ? 1 : row.NodeType == NodeTypes.LoopStart ? LoopValueCount : 0;
                (row.GroupNumber, row.Order, row.Values) = (group, order, row.Values.Length < valueCount ? new float[valueCount] : row.Values);
            }
        }

        var rows = GroupNumbers.SelectMany(group => GroupDictionary[group]).ToList();
        TableHelper.WriteCSV(TableHelper.GetFileName_CSV(SystemDefine.MAP_DATA_TABLE_SUBPATH, TableOf(scene)), rows, '|');
        TableHelper.WriteBinary(TableHelper.GetFileName_BIN(SystemDefine.MAP_DATA_TABLE_SUBPATH, TableOf(scene)), rows);
    }

    private static string TableOf(SceneData scene) => scene.MapObjectFile + SystemDefine.MAP_AIRROUTE_FILENAME_POSTFIX;

    private static MapAirRoutePoolingInfo? PopulatePathPoolingData(List<MapAirRouteData> rows)
    {
        var (flying, landing) = (rows.Find(static row => row.NodeType == NodeTypes.LoopStart), rows.Find(static row => row.NodeType == NodeTypes.LandingStart));
        if (rows.Count < 3 || flying is null || landing is null)
            return null;

        var points = rows.ConvertAll(static row => row.Position);
        var curve = CubicSpline.FitGeometric(points, (int)(points.Zip(points.Skip(1), Vector3.Distance).Sum() * PointsPerMetre));
        var (flyFrom, landFrom) = (GetNearestSegmentIndex(flying.Position, curve), GetNearestSegmentIndex(landing.Position, curve));
        if (flyFrom < 1 || landFrom <= flyFrom)
            return null;

        // Where the rows end with the start of the landing, that point is all of it.
        return new(curve[..flyFrom], curve[flyFrom..landFrom], curve[landFrom..Math.Max(curve.Length - 1, landFrom + 1)], rows[0], flying, landing);
    }
}
