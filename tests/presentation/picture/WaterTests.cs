/*
 * Steps a host without comparing pictures, to check which water of a group gets the camera effect
 * and how the wave values passed to the surface develop with time.
 */
using System.Numerics;
using Engine;

namespace Tests.Presentation;

public class WaterTests : HostTest
{
    [Fact]
    public void Of_several_waters_the_nearest_draws_its_mirror_and_of_equally_near_ones_the_first()
    {
        var lake = new SceneObject("lake");
        // 4 and -4 are equally near, so the order of creation decides for the second water.
        WaterLumox[] waters = [NewWater(9), NewWater(4), NewWater(-4)];
        var group = lake.Add<WaterLumoxGroupHandler>();
        Step();
        Assert.Equal([false, true, false], waters.Select(static water => water.UseCameraEffect));

        waters[1].Owner.Destroy();
        Step();
        // The destroyed water is given a step to go before the group is told to look for its
        // waters again.
        group.Refresh = true;
        Step();
        Assert.Equal([false, true], new[] { waters[0], waters[2] }.Select(static water => water.UseCameraEffect));

        WaterLumox NewWater(float x) => new SceneObject("water", lake) { LocalPosition = new(x, 0, 0) }.Add<WaterLumox>();
    }

    [Fact]
    public void Waves_run_on_for_ever_in_small_numbers()
    {
        var material = new Material { Shading = Shading.MirrorWater };
        material.Set("WaveSpeed", new Vector4(20, -40, 0, 200));
        material.Set("_WaveScale", 0.5f);
        var surface = new SceneObject("river").Add<MeshVisual>();
        surface.Show(Primitives.Plane(4, 4), material);
        surface.Owner.Add<WaterLumox>();
        for (var i = 0; i < 13; i++)
            Host.Step(0.1);

        // Half a wave a second for the first layer, and the wave that has passed whole does not count.
        var offset = surface.Values!.Get("_WaveOffset");
        Assert.Equal(new Vector4(0.5f, 0.5f, 0.2f, 0.225f), surface.Values.Get("_WaveScale4"));
        // 1.3 seconds at half a wave each make 0.65, which wraps to -0.35. The range also allows
        // one step less: 0.6 wraps to -0.4.
        Assert.InRange(offset.X, -0.41f, -0.34f);
        Assert.All([offset.X, offset.Y, offset.Z, offset.W], static part => Assert.InRange(part, -0.5f, 0.5f));
    }
}
