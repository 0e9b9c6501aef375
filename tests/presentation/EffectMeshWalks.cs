/*
 * Runs a field to check two effects over time: a MeshTrail with recorded edges appears and
 * vanishes again, and a MeshProjector lays a flat triangle onto the uneven ground.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class EffectMeshWalks
{
    [Fact]
    public void A_recorded_swing_comes_and_goes_and_a_flat_mesh_lies_on_the_ground() => Walk.Run(EffectMeshes);

    private static void EffectMeshes()
    {
        using var walk = Walk.InField(new() { Position = new(0, 0.3f, -38) });
        var ground = walk.Player.Owner.Position;

        var swing = new SceneObject("Swing") { Position = ground + Vector3.UnitY }.Add<MeshTrail>();
        swing.m_disappearTime = 0.6f;
        // Twelve edges, from 1.5 to 2.5 units off the centre, turn by 0.3 radians every 0.05
        // seconds, so the last is due at 0.55.
        for (var i = 0; i < 12; i++)
        {
            var direction = new Vector3(MathF.Cos(i * 0.3f), 0, MathF.Sin(i * 0.3f));
            swing.BakedFields.Add(direction * 1.5f, direction * 2.5f, time: i * 0.05f);
        }

        // The triangle starts 2 units above the hero's ground, so its vertices can pass the height
        // check below only if they were projected.
        var marker = new SceneObject("Marker") { Position = ground + new Vector3(3, 2, 0) }.Add<MeshVisual>();
        marker.Show(new([Corner(0, 0), Corner(0, 1), Corner(1, 0)], [0, 1, 2]), MeshTrail.NewMaterial(null, Color.White));
        marker.Owner.Add<MeshProjector>();

        var ribbon = swing.Owner.Get<MeshVisual>()!;
        walk.Step(2);
        Assert.False(ribbon.Enabled);
        walk.StepSeconds(0.5);
        Assert.True(ribbon.Enabled);
        Assert.All(marker.Mesh!.Vertices, vertex => Assert.InRange(marker.Owner.PointToWorld(vertex.Position).Y - ground.Y, -0.4f, 0.6f));
        walk.Keep("Swing");
        walk.StepSeconds(0.6);
        Assert.False(ribbon.Enabled);
    }

    private static MeshVertex Corner(float x, float z) => new() { Position = new(x, 0, z), Color = uint.MaxValue };
}
