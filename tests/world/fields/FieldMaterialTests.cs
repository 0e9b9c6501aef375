/*
 * Saves two grounds of a map with their default material, clears them, and loads them again to
 * compare shape, place, material and lookup by id. It runs in a process of its own, as it
 * redirects the current directory and the application's folder, which a whole process shares.
 */
using Engine;
using static FieldMaterial;

namespace Tests.World;

public sealed class FieldMaterialTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_grounds_of_a_map_are_read_as_they_were_saved() => FreshProcess.Run(SaveAndLoad, folder);

    private static void SaveAndLoad(string folder)
    {
        AppFolders.Persistent = Environment.CurrentDirectory = folder;
        GameLayers.Name();
        using var host = new Host(live: false);
        var grounds = FieldMaterialManager.instance;
        // The folder is new and empty, so there is nothing to load yet.
        Assert.False(grounds.Load());
        grounds.Default = MaterialTypes.Desert;
        grounds.Add(grounds.Create(ColliderShapes.Box, MaterialTypes.Water, new(5, 1, 2), Angles.ToRotation(new(0, 90, 0)), new(0, 4, 0), new(4, 8, 2)));
        // A sphere takes just the first number of its size as its radius, 3 out of (3, 7, 9).
        grounds.Add(grounds.Create(ColliderShapes.Sphere, MaterialTypes.Forest, new(-5, 0, 0), Angles.ToRotation(default), new(0, 1, 0), new(3, 7, 9)));
        Assert.True(grounds.Save());
        grounds.Clear();
        // Clear puts the default back to Earth, so the Desert found after loading must come from
        // the saved data.
        Assert.Equal(MaterialTypes.Earth, grounds.Default);

        Assert.True(grounds.Load());
        Assert.Equal(MaterialTypes.Desert, grounds.Default);
        // Water was added first but comes second here; the lines below pick the grounds by this
        // order.
        Assert.Equal([MaterialTypes.Forest, MaterialTypes.Water], grounds.MaterialList.Select(static ground => ground.Material));
        var (forest, water) = (grounds.MaterialList[0].Owner, grounds.MaterialList[1].Owner);
        Assert.Equal((new(0, 1, 0), 3f), (forest.Get<SphereCollider>()!.Center, forest.Get<SphereCollider>()!.Radius));
        Assert.Equal((new(0, 4, 0), new(4, 8, 2)), (water.Get<BoxCollider>()!.Center, water.Get<BoxCollider>()!.Size));
        // The angle has been through a rotation and back, so it is rounded before it is compared
        // with 90.
        Assert.Equal((new(5, 1, 2), 90f), (water.Position, MathF.Round(water.WorldAngles.Y)));
        Assert.True(grounds.GetByInstanceId(water.Id, out var material));
        Assert.Equal(MaterialTypes.Water, material);
    }
}
