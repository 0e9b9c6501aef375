/*
 * Bakes a map's models, navigation mesh and heights into files. Save first reads the buildings
 * from the scene, shapes the land around them and writes its models, and only then loads the scene
 * again, because the navigation, the table rows and the heights are all taken from the new ground.
 * SaveHall saves a hall instead of a land and bakes only its navigation. The steps after Load work
 * on the scene of the running host, so the host is held until they are done.
 */
namespace Modeller;

/// <summary>Makes the ground, the scenery, the sky and the navigation mesh of a map around what stands in its scene file.</summary>
public static class Maps
{
    public static void Save(string content, string name)
    {
        var folder = Path.Combine(content, "maps", name);
        var land = Lands.All[name]();
        (land.Buildings, land.Places) = (Buildings(content, name), MapRows.Places(content, name));
        land.Save(folder);

        using var host = Load(content, name);
        BakeNavigation(name, folder, ("Ground", 0, land.IsWalkable), ("Solid", NavigationBuilder.NotWalkable, land.IsInside));
        MapRows.PutOnGround(content, name);
        BakeHeights(Path.Combine(content, $"{SystemDefine.FIELD_INFO_PATH}{name}{DataAsset.Extension}"), land.Half);
    }

    public static void SaveHall(string content, string name)
    {
        var folder = Path.Combine(content, "maps", name);
        Halls.All[name]().Save(folder);
        using var host = Load(content, name);
        BakeNavigation(name, folder, ("Ground", 0, static _ => true));
    }

    /// <summary>Where the scene file has put something solid.</summary>
    private static Spot[] Buildings(string content, string name)
    {
        using var host = Load(content, name);
        var boxes = new List<BoxCollider>();
        Loaded.All(boxes);
        return [.. boxes.Where(static box => !box.IsTrigger).Select(static box =>
        {
            var middle = box.Owner.PointToWorld(box.Center);
            // Half the diagonal reaches the corners whichever way the box is turned, and 0.3 is
            // added as a margin: a box of 4 by 3 gives 5 / 2 + 0.3 = 2.8.
            return new Spot(middle.X, middle.Z, new Vector2(box.Size.X, box.Size.Z).Length() / 2 + 0.3f);
        })];
    }

    private static void BakeNavigation(string name, string folder, params (string File, byte Area, Func<Vector3, bool> Counts)[] models)
    {
        var builder = new NavigationBuilder { Fineness = 0.4f, Flatness = 0.3f };
        foreach (var (file, area, counts) in models)
        {
            foreach (var part in Assets.Load<ModelData>($"maps/{name}/{file}")!.Parts)
            {
                var points = Array.ConvertAll(part.Mesh.Vertices, static vertex => vertex.Position);
                // Groups the triangles by how many of their corners pass counts. A walkable
                // triangle is used only with all three, so the ground ends inside the edge; a
                // solid one is used with one or two as well. A count that no triangle has gives an
                // empty group.
                var byCornersInside = part.Mesh.Indices.Chunk(3).ToLookup(corners => corners.Count(corner => counts(points[corner])));
                builder.AddGround(points, [.. byCornersInside[3].SelectMany(static corners => corners)], Matrix4x4.Identity, area);

                // A rock at the edge is in the way, too.
                if (area == NavigationBuilder.NotWalkable)
                    builder.AddGround(points, [.. byCornersInside[1].Concat(byCornersInside[2]).SelectMany(static corners => corners)], Matrix4x4.Identity, area, widens: false);
            }
        }
        var boxes = new List<BoxCollider>();
        Loaded.All(boxes);
        foreach (var box in boxes)
        {
            if (!box.IsTrigger)
                builder.AddBox(Matrix4x4.CreateTranslation(box.Center) * box.Owner.ToWorld, box.Size);
        }
        using var mesh = File.Create(Path.Combine(folder, "Ways.nav"));
        builder.Build().Write(mesh);
    }

    /// <summary>Keeps how high the ground is at each metre, for the game to know it without casting rays.</summary>
    private static void BakeHeights(string path, Vector2 half)
    {
        var (columns, rows) = ((int)half.X * 2 + 1, (int)half.Y * 2 + 1);
        var heights = new float[columns * rows];
        for (var i = 0; i < heights.Length; i++)
        {
            // z runs fastest: a half of (90, 54) gives 181 columns of 109 rows, and i = 110 is
            // column 1, row 1, at x -89, z -53. The ray reaches from 100 down to -100, and where
            // it hits nothing the height is 0.
            var above = new Vector3(i / rows - (int)half.X, 100, i % rows - (int)half.Y);
            heights[i] = Physics.CastRay(above, -Vector3.UnitY, 200, 1 << Layers.IndexOf("Map"), out CastHit ground) ? ground.Point.Y : 0;
        }
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        TerrainHeightData.Of(heights, -(int)half.X, -(int)half.Y, columns, rows).Write(file);
    }

    /// <summary>
    /// Steps the host without letting game time pass until the scene is in. The caller owns the
    /// host and has to dispose of it.
    /// </summary>
    private static Host Load(string content, string name)
    {
        Assets.Open(content);
        var host = EngineHost.Start(new NoDisplay());
        var load = Scenes.Load(name);
        while (!load.IsDone)
        {
            Thread.Yield();
            host.Step(0);
        }
        return host;
    }
}
