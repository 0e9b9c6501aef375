using Brask.DataTypes;

namespace Modeller;

/// <summary>The places that a map's tables name: the land makes room for them, and they follow its height.</summary>
public static class MapRows
{
    /// <summary>Smaller differences are left alone, so that rows do not change without need.</summary>
    private const float Tolerance = 0.3f;

    public static Spot[] Places(string content, string map) =>
    [
        .. TableSources.Read<MapObjectData>(Tables(content), map + SystemDefine.MAP_OBJECT_FILENAME_POSTFIX)
            .Select(static row => new Spot(row.Position.X, row.Position.Z, row.MapObjectType == MapObjectData.DataType.ControllableObject ? 6 : 2.5f)),
    ];

    /// <summary>Writes the height of the loaded map's ground into the rows.</summary>
    public static void PutOnGround(string content, string map)
    {
        foreach (var file in ((string[])["_Obj", "_Zone", "_Area"]).SelectMany(postfix => TableSources.OfTable(Tables(content), map + postfix)))
        {
            var rows = File.ReadAllLines(file).Select(static line => line.Split('|')).ToArray();
            var column = Array.IndexOf(rows[0], "Position");
            foreach (var row in rows.Skip(1).Where(row => column >= 0 && row.Length > column))
                row[column] = OnGround(row[column]);
            File.WriteAllLines(file, rows.Select(static row => string.Join('|', row)));
        }
    }

    private static string OnGround(string position) =>
        position.Split(',') is [var x, var y, var z]
        && Physics.CastRay(new(float.Parse(x), 100, float.Parse(z)), -Vector3.UnitY, 200, 1 << Layers.IndexOf("Map"), out CastHit ground)
        && (y == "0" || MathF.Abs(ground.Point.Y - float.Parse(y)) > Tolerance)
            ? $"{x},{MathF.Round(ground.Point.Y, 2) + 0},{z}"
            : position;

    private static string Tables(string content) => Path.Combine(content, "table");
}
