/*
 * Builds one of two maps from its name: it reads the solid boxes of the scene, lays out a land
 * around them, saves that land and bakes the navigation mesh from the result. Save leads through
 * these steps, and their order matters, since the baking loads the map's Ground and Solid models
 * from the assets. The scene is loaded twice, each time in a host of its own without a display,
 * which is disposed of when its method ends.
 */
namespace Modeller;

/// <summary>Makes the ground, the scenery, the sky and the navigation mesh of a map around what stands in its scene file.</summary>
public static class Maps
{
    /// <summary>
    /// The order counts: Save compares with the first name to choose Tarsk, and any other name gets
    /// Hollin's land.
    /// </summary>
    public static readonly string[] Names = ["Field_Tarsk_01", "Field_Hollin_01"];

    public static void Save(string content, string name)
    {
        var folder = Path.Combine(content, "maps", name);
        var land = name == Names[0] ? Tarsk(Buildings(content, name)) : Hollin(Buildings(content, name));
        land.Save(folder);
        BakeNavigation(content, name, Path.Combine(folder, "Ways.nav"));
    }

    private static Land Tarsk((Vector2, float)[] buildings) => new(Look.Tarsk, 11)
    {
        Roads = Roads(bend: 3),
        Clearings = Clearings,
        Buildings = buildings,
        Leaves = [0.45f, 0.3f, 0.25f],
        Tree = Props.Pine,
    };

    private static Land Hollin((Vector2, float)[] buildings) => new(Look.Hollin, 29)
    {
        Roads = Roads(bend: -3),
        Clearings = Clearings,
        Buildings = buildings,
        Leaves = [0.5f, 0.4f, 0.1f],
        Tree = Props.Broadleaf,
    };

    /// <summary>The village, the meadow in the north, the gate in the east, and a lookout.</summary>
    private static readonly (Vector2, float)[] Clearings = [(new(0, -29), 11.5f), (new(0, 31), 14), (new(45, 0), 6), (new(-33, 9), 5)];

    /// <summary>
    /// The bend sways the roads, and its sign mirrors the sway between the realms: with 3 the first
    /// road passes x = 0.9 at z = -16 and x = -1.8 at z = 16, with -3 it is the other way round.
    /// The ends stay fixed, so they still meet the clearings.
    /// </summary>
    private static Vector2[][] Roads(float bend) =>
    [
        [new(0, -44), new(0, -28), new(bend * 0.3f, -16), new(0, -4), new(0, 4), new(-bend * 0.6f, 16), new(0, 30)],
        [new(0, -1), new(12, -3), new(25, bend), new(38, 0), new(64, 0)],
        [new(0, 1), new(-14, 5), new(-24, 4 - bend), new(-33, 9)],
    ];

    /// <summary>Where the scene file has put something solid.</summary>
    private static (Vector2, float)[] Buildings(string content, string name)
    {
        using var host = Load(content, name);
        var boxes = new List<BoxCollider>();
        Loaded.All(boxes);
        return [.. boxes.Where(static box => !box.IsTrigger).Select(static box =>
        {
            var middle = box.Owner.PointToWorld(box.Center);
            // A circle around the footprint, so it covers the box however it is turned about the
            // vertical: 6 by 8 gives 10 / 2 + 0.3 = 5.3.
            return (new Vector2(middle.X, middle.Z), new Vector2(box.Size.X, box.Size.Z).Length() / 2 + 0.3f);
        })];
    }

    private static void BakeNavigation(string content, string name, string path)
    {
        using var host = Load(content, name);
        var builder = new NavigationBuilder { Fineness = 0.4f, Flatness = 0.3f };
        foreach (var (file, area) in ((string, byte)[])[("Ground", 0), ("Solid", NavigationBuilder.NotWalkable)])
        {
            foreach (var part in Assets.Load<ModelData>($"maps/{name}/{file}")!.Parts)
            {
                var points = Array.ConvertAll(part.Mesh.Vertices, static vertex => vertex.Position);
                // A triangle stays only if all three corners lie within the edge. The points are
                // passed on whole, so the indices that are left still fit.
                var inside = part.Mesh.Indices.Chunk(3).Where(corners => corners.All(corner => Land.Beyond(new(points[corner].X, points[corner].Z)) < Land.Edge));
                builder.AddGround(points, [.. inside.SelectMany(static corners => corners)], Matrix4x4.Identity, area);
            }
        }
        var boxes = new List<BoxCollider>();
        Loaded.All(boxes);
        foreach (var box in boxes)
        {
            // The shift to the box's centre comes first in the product, so it is applied in the
            // owner's own space before the owner's place in the world.
            if (!box.IsTrigger)
                builder.AddBox(Matrix4x4.CreateTranslation(box.Center) * box.Owner.ToWorld, box.Size);
        }
        using var mesh = File.Create(path);
        builder.Build().Write(mesh);
    }

    private static Host Load(string content, string name)
    {
        Assets.Open(content);
        var host = EngineHost.Start(new NoDisplay());
        var load = Scenes.Load(name);
        // Steps of no length let the loading go on without any time passing in the scene. The
        // caller has to dispose of the host.
        while (!load.IsDone)
        {
            Thread.Yield();
            host.Step(0);
        }
        return host;
    }
}
