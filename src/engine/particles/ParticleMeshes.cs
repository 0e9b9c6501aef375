/*
 * Builds each solid once by turning an outline about z, and keeps two materials for them. An
 * emitter looks up a mesh by kind and a material by glow, then sets pose and colour on each
 * particle's draw item. Both are shared, so a change to one shows in every emitter that uses it.
 */
using System.Numerics;

namespace Engine;

/// <summary>Faceted solids for particles, one unit long, pointing along +z.</summary>
public enum ParticleMesh
{
    None,
    Rock,
    Shard,

    /// <summary>Stands on its base, so it grows out of the ground.</summary>
    Spike,

    /// <summary>Its tip is at the origin.</summary>
    Arrow,
    Coin,
}

internal static class ParticleMeshes
{
    private static readonly Material Matte = new();
    private static readonly Material Glowing = MakeGlowing();

    private static readonly Mesh Rock = Turned(5, (-0.45f, 0), (-0.25f, 0.45f), (0.2f, 0.5f), (0.5f, 0));
    private static readonly Mesh Shard = Turned(4, (-0.5f, 0), (-0.15f, 0.2f), (0.5f, 0));
    /// <summary>
    /// The base lies 0.1 behind the origin and the tip at 1: at size 2 it reaches 2 units ahead and
    /// 0.2 back.
    /// </summary>
    private static readonly Mesh Spike = Turned(5, (-0.1f, 0), (-0.1f, 0.16f), (0.35f, 0.21f), (1, 0));
    private static readonly Mesh Arrow = Turned(4, (-1, 0), (-1, 0.07f), (-0.8f, 0.018f), (-0.2f, 0.018f), (-0.2f, 0.07f), (0, 0));
    private static readonly Mesh Coin = Turned(8, (-0.04f, 0), (-0.08f, 0.4f), (0, 0.5f), (0.08f, 0.4f), (0.04f, 0));

    /// <summary>
    /// None would give the rock too; the emitter checks for None before it asks.
    /// </summary>
    public static Mesh Of(ParticleMesh kind) => kind switch
    {
        ParticleMesh.Shard => Shard,
        ParticleMesh.Spike => Spike,
        ParticleMesh.Arrow => Arrow,
        ParticleMesh.Coin => Coin,
        _ => Rock,
    };

    public static Material MaterialOf(bool glows) => glows ? Glowing : Matte;

    private static Material MakeGlowing()
    {
        var material = new Material { Color = new Color(1.5f, 1.5f, 1.5f) };
        material.Set("Emission", new Color(0.12f, 0.12f, 0.12f));
        return material;
    }

    /// <summary>An outline turned about the z axis.</summary>
    private static Mesh Turned(int sides, params (float Z, float Radius)[] outline)
    {
        // Each outline point becomes a ring of corners, joined to the ring before it: the 3 points
        // of Shard with 4 sides give 12 vertices and 16 triangles. A radius of 0 closes an end,
        // where half the triangles have no area.
        var vertices = new List<MeshVertex>();
        var indices = new List<int>();
        foreach (var (z, radius) in outline)
        {
            var first = vertices.Count;
            for (var side = 0; side < sides; side++)
            {
                var (sine, cosine) = MathF.SinCos(side * MathF.Tau / sides);
                vertices.Add(new() { Position = new(cosine * radius, sine * radius, z), Normal = new Vector3(cosine, sine, 0), Color = uint.MaxValue });
                var (here, next) = (first + side, first + (side + 1) % sides);
                // The winding follows the outline's order, from low z to high; a reversed outline
                // would turn the faces inside out.
                if (first > 0)
                    indices.AddRange([here - sides, here, next, here - sides, next, next - sides]);
            }
        }
        return new Mesh([.. vertices], [.. indices]) { IsFaceted = true };
    }
}
