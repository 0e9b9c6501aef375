/*
 * Tests three small parts of effects without a field: the grid of a backdrop, the playing of baked
 * vertex frames, and the lag of worn things behind their bone. The first is a plain calculation.
 * The other two build scene objects and step the host, then read the mesh or the shader value that
 * the component has written.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class EffectPartTests : HostTest
{
    [Theory]
    [InlineData(2, SkyboxMesh.Shape.Sphere, 9, 1)]
    [InlineData(2, SkyboxMesh.Shape.Cube, 9, 1.7320508f)]
    [InlineData(1, SkyboxMesh.Shape.Sphere, 4, 1.7320508f)]
    public void A_backdrop_is_a_grid_that_may_be_bent(int segments, SkyboxMesh.Shape shape, int corners, float distance)
    {
        // A grid has (segments + 1)² corners and six indices for each cell. A corner of the cube
        // lies √3 = 1.7320508 from the centre and bending brings it to 1, but a grid of one
        // segment stays flat even as a sphere.
        var grid = SkyboxMesh.NewGrid(segments, shape);
        Assert.Equal((corners, segments * segments * 6), (grid.Vertices.Length, grid.Indices.Length));
        Assert.Equal(distance, grid.Vertices[0].Position.Length(), 0.0001f);
        Assert.True(grid.Vertices[^1].Position is { X: > 0, Y: > 0, Z: > 0 });
    }

    [Fact]
    public void A_baked_movement_begins_anew_after_its_last_frame_however_many_show_it()
    {
        var mesh = new Mesh(new MeshVertex[3], [0, 1, 2]);
        var skeleton = new SkeletonData([new Bone("Cloth", -1, new(default, Quaternion.Identity, Vector3.One))]);
        var model = new ModelData { Skeleton = skeleton, Parts = [new("Cloth", mesh, [new Material()], 0, null)] };
        // The first vertex has X = 1, 2 and 3 in the three frames, so its position tells which
        // frame is shown.
        var data = PointCacheData.Of([.. Enumerable.Range(1, 3).Select(static frame => new Vector3[] { new(frame, 0, -0.5f), default, default })]);
        // Both objects show the same mesh. Two readers must not make its movement run twice as
        // fast.
        for (var i = 0; i < 2; i++)
        {
            var cloth = new SceneObject("cloth");
            cloth.Add<ModelVisual>().Model = model;
            var reader = cloth.Add<PointCacheAndReader>();
            (reader.m_PointCacheData, reader.m_Fps) = (data, 10);
        }

        var seen = new List<float>();
        for (var step = 0; step < 60; step++)
        {
            Host.Step(0.02);
            // Notes a frame when it changes. 60 steps of 0.02 seconds at 10 frames a second make
            // about 12 changes, which is why more than that would mean a doubled speed.
            if (seen.LastOrDefault() != mesh.Vertices[0].Position.X)
                seen.Add(MathF.Round(mesh.Vertices[0].Position.X, 2));
        }
        Assert.Equal([1, 2, 3, 1, 2, 3, 1, 2, 3], seen.Take(9));
        Assert.InRange(seen.Count, 9, 12);
        Assert.Equal(-0.5f, mesh.Vertices[0].Position.Z, 0.006f);
    }

    [Fact]
    public void What_is_worn_hangs_behind_when_its_bone_moves()
    {
        var wing = new SceneObject("wing");
        var visual = wing.Add<MeshVisual>();
        var updater = wing.Add<DampingMatrixUpdater>();
        updater.Initialize([visual]);
        // Lets the updater see the place of rest before the wing is moved.
        Step();
        wing.Position = new(6, 0, 0);
        Step();
        // The matrix holds an offset from the object and not a place: after a jump of 6 it trails
        // by 1, and it returns to 0 although the wing stays at 6.
        Assert.Equal(-1, Shift(), 0.01f);
        Step(10);
        Assert.Equal(0, Shift(), 0.01f);

        float Shift() => visual.Values!.GetMatrix(ShaderHash.LastObject2World).Translation.X;
    }
}
