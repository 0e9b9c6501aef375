/*
 * Checks the ground's heights, the batches in which grass is drawn, and the mask that lays struck
 * grass flat, all with data built in memory; the last test reads the maps' own grass files
 * instead. The grass tests build a renderer with RendererOf, let time go by in Pass and then read
 * BatchSizes, which tell what was drawn. Time moves on only through Host.Step, so a fade or a
 * recovery needs its steps before it can be asserted.
 */
using System.Numerics;
using Engine;

namespace Tests;

/// <summary>The ground of a map: its heights, and the grass on it.</summary>
public class GrassTests : HostTest
{
    /// <summary>
    /// The samples start at (10, 20), one unit apart, and the diagonal from the low to the high
    /// corner cuts each square in two. At (10.75, 20.25) the corners are 0, 1 and 5, which gives 0
    /// + 0.75 * 1 + 0.25 * (5 - 1) = 1.75. At z = 22 there is a sample, yet the height counts as
    /// unknown: the far edge is outside.
    /// </summary>
    [Theory]
    [InlineData(11, 21, true, 5)]
    [InlineData(10.5f, 20.5f, true, 2.5f)]
    [InlineData(10.75f, 20.25f, true, 0.75f * 1 + 0.25f * 4)]
    [InlineData(10.25f, 20.75f, true, 0.75f * 2 + 0.25f * 3)]
    [InlineData(9.9f, 20.5f, false, 0)]
    [InlineData(12.1f, 20.5f, false, 0)]
    [InlineData(10.5f, 22, false, 0)]
    public void The_height_between_samples_is_that_of_the_triangle(float x, float z, bool isKnown, float expected)
    {
        // Columns of three samples; the two squares to the right of the middle are flat.
        var data = TerrainHeightData.Of([0, 2, 2, 1, 5, 5, 1, 5, 5], 10, 20, 3, 3);
        // The heights go through a stream first, so the test covers what is stored too. Without
        // the return to position 0 the reader would start at the end.
        using var file = new MemoryStream();
        data.Write(file);
        file.Position = 0;
        data = (TerrainHeightData)DataAsset.Read(file, typeof(TerrainHeightData));
        Assert.Equal(isKnown, data.GetInterpolatedHeight(x, z, out var height));
        Assert.Equal(expected, height, 0.011f);
    }

    [Fact]
    public void Heights_too_far_apart_for_half_the_bytes_are_kept_whole()
    {
        float[] heights = [0, 700, 0, 700];
        Assert.Throws<ArgumentException>(() => new TerrainLowRangeHeightData().SetHeight(heights));
        Assert.Equal(700, TerrainHeightData.Of(heights, 0, 0, 2, 2).GetHeight(3));
    }

    /// <summary>
    /// A batch holds at most 999 plants. 600 + 600 is too many, so the second group opens a new
    /// batch, and the 300 join it to make 900. A group of 1500 is split. Half of 7 is cut down to
    /// 3, and a scale above one adds no plants.
    /// </summary>
    [Theory]
    [InlineData(1, new[] { 600, 600, 300 }, new[] { 600, 900 })]
    [InlineData(1, new[] { 500, 500 }, new[] { 500, 500 })]
    [InlineData(1, new[] { 1500 }, new[] { 999, 501 })]
    [InlineData(0.5f, new[] { 7 }, new[] { 3 })]
    [InlineData(1.2f, new[] { 999 }, new[] { 999 })]
    public void Visible_groups_share_batches_in_their_order(float amount, int[] groups, int[] batches)
    {
        var grass = RendererOf(groups);
        grass.UpdateAmountScale(amount);
        Pass(grass, Vector3.Zero, 1);
        Assert.Equal(batches, grass.BatchSizes);
    }

    [Fact]
    public void Grass_fades_out_behind_the_camera_and_in_again()
    {
        // The list stays empty until something has been drawn. Later the batch is still there
        // while the group is out of sight, with a size of 0.
        var grass = RendererOf(10);
        Pass(grass, Vector3.Zero, 0.05f);
        Assert.Empty(grass.BatchSizes);
        Pass(grass, Vector3.Zero, 0.2f);
        Assert.Equal([10], grass.BatchSizes);
        Pass(grass, new(500, 0, 0), 0.05f);
        Assert.Equal([0], grass.BatchSizes);
        Pass(grass, Vector3.Zero, 0.1f);
        Assert.Equal([10], grass.BatchSizes);
    }

    [Fact]
    public void Struck_grass_lies_for_two_seconds_and_rises()
    {
        var mask = new ImpactMaskController();
        var setting = new TerrainDetailSetting { m_EnableImpactEffect = true, m_ImpactMaskGridSize = 10, m_ImpactMaskGrid = new bool[100] };
        (setting.m_GlobalTerrainRight, setting.m_GlobalTerrainTop) = (20, 20);
        mask.Initialize(setting);
        mask.OnImpact(new(20, 0, 5));
        mask.OnImpact(new(5, 0, 15));
        Assert.Equal((0.3f, 1f, 1f), (StandingAt(7, 2), StandingAt(2, 7), StandingAt(0, 7)));
        // 1.9 seconds lie just inside the two, and 0.4 more leave time for the rise.
        Pass(1.9f);
        Assert.Equal(0.3f, StandingAt(7, 2));
        Pass(0.4f);
        Assert.Equal(1, StandingAt(7, 2));

        // The setting outweighs the call: Enable(true) has no effect while the impact effect is
        // off.
        setting.m_EnableImpactEffect = false;
        mask.Initialize(setting);
        mask.Enable(true);
        Assert.False(mask.Enabled);

        // As the grass reads it.
        static float StandingAt(int column, int row) => MathF.Round(ShaderValues.Global.GetTexture(ShaderHash.ImpactMask)!.ColorAt(column, row).A, 2);

        void Pass(float seconds)
        {
            for (; seconds > 0; seconds -= 0.02f)
            {
                Host.Step(0.02);
                mask.UpdateMaskTexture();
            }
        }
    }

    /// <summary>A plant follows the slope below it: on a wall it is drawn out over metres.</summary>
    [Fact]
    public void No_map_has_plants_on_its_cliffs() => Assert.All(
        Directory.GetFiles(Path.Combine(Assets.FindContentFolder(), "maps"), "Grass.data", SearchOption.AllDirectories),
        static path =>
        {
            // M12 and M32 are how far a plant's X and Z axes rise, M22 is its height. With 3, 4
            // and 5 the ratio is 5 / 5 = 1. Max throws on an empty sequence, so a file without
            // plants fails as well.
            using var file = File.OpenRead(path);
            var setting = (TerrainDetailSetting)DataAsset.Read(file, typeof(TerrainDetailSetting));
            var plants = setting.m_TerrainDetails.SelectMany(static cover => cover.groups).SelectMany(static group => group.Transforms);
            Assert.InRange(plants.Max(static plant => new Vector2(plant.M12, plant.M32).Length() / plant.M22), 0, 2);
        });

    /// <summary>
    /// Each number becomes a group of that many upright plants, all at the origin, where one look
    /// of the camera takes in or misses the whole group.
    /// </summary>
    private static CullingGroupRenderer RendererOf(params int[] groups) => new(new()
    {
        groups = Array.ConvertAll(groups, static count => TerrainDetailData.PlaceGroup.Of(default, Enumerable.Repeat((Vector3.Zero, 0f, 1f, Vector3.UnitY), count))),
    });

    private void Pass(CullingGroupRenderer grass, Vector3 camera, float seconds)
    {
        // Look comes before Draw in each step, as the drawing depends on the camera set there.
        for (; seconds > 0; seconds -= 0.01f)
        {
            Host.Step(0.01);
            grass.Look(camera, Vector3.UnitZ);
            grass.Draw();
        }
    }
}
