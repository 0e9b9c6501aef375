using System.Numerics;
using Engine;

namespace Tests;

public class StartMapTests : ContentTest
{
    private static readonly NoDisplay Display = new();

    [Theory]
    [InlineData("Field_Tarsk_01")]
    [InlineData("Field_Hollin_01")]
    public void All_places_of_a_start_map_can_be_walked_to(string map)
    {
        GameLayers.Name();
        ComponentClass.Register(typeof(GameLayers).Assembly);
        Assets.Open(Assets.FindContentFolder());
        using var host = EngineHost.Start(Display);
        var load = Scenes.Load(map);
        while (!load.IsDone)
        {
            Thread.Sleep(1);
            host.Step(Frame);
        }

        var path = new NavigationPath();
        // The meadow in the north, before the gate, within it, the lookout, the front of a house.
        foreach (var (x, z) in ((float, float)[])[(0, 30), (40, 0), (46, 0), (-33, 9), (-8, -33)])
        {
            Navigation.FindPath(OnGround(0, -30), OnGround(x, z), -1, path);
            Assert.True(path.Status == PathStatus.Complete, $"{x}, {z} is {path.Status}");
        }

        // The woods keep people from where the ground ends.
        foreach (var (x, z) in ((float, float)[])[(0, -60), (-60, 20), (30, 60), (60, 0)])
            Assert.False(Navigation.FindNearest(OnGround(x, z), 3, -1, out _), $"{x}, {z} can be walked on");

        // What maps are measured by, and the areas that their tables name.
        var (low, high) = (Loaded.Object("Point_A")!.Position, Loaded.Object("Point_B")!.Position);
        Assert.True(low.X < high.X && low.Z < high.Z);
        foreach (var area in (string[])["Camp", "All"])
            Assert.True(Loaded.Object("AreaColliders")!.FindPath(area)!.Get<Collider>()!.IsTrigger);
        Assert.Equal("Main Camera", Camera.Main!.Name);
        Assert.Empty(Logged);
    }

    private static Vector3 OnGround(float x, float z)
    {
        Assert.True(Physics.CastRay(new(x, 100, z), -Vector3.UnitY, 200, 1 << Layers.IndexOf("Map"), out CastHit ground));
        return ground.Point;
    }
}
