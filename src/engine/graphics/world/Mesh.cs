using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

[StructLayout(LayoutKind.Sequential)]
public struct MeshVertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public Vector2 Uv;

    /// <summary>Four bytes, red lowest.</summary>
    public uint Color;

    /// <summary>Up to four bones, a byte each, and how strongly each pulls, in 255ths; for skinned meshes.</summary>
    public uint Bones;
    public uint Weights;
}

/// <summary>
/// Triangles that do not change, counter-clockwise as seen from the front. Plain data until something draws it.
/// </summary>
public sealed class Mesh
{
    public Mesh(MeshVertex[] vertices, int[] indices, MeshPart[]? parts = null, bool skinned = false)
    {
        Vertices = vertices;
        Indices = indices;
        Parts = parts ?? [new MeshPart(0, indices.Length, 0)];
        IsSkinned = skinned;
        Bounds = Bounds.Around(vertices);
    }

    public string Name { get; set; } = "";
    public MeshVertex[] Vertices { get; }
    public int[] Indices { get; }

    /// <summary>Runs of triangles with a material each.</summary>
    public MeshPart[] Parts { get; }

    /// <summary>Levels of detail below its own, from fine to coarse, for when it is small in the picture.</summary>
    public MeshLevel[] Levels { get; init; } = [];
    public bool IsSkinned { get; }

    /// <summary>Each triangle is lit as the flat piece it is, though its corners are shared.</summary>
    public bool IsFaceted { get; init; }

    /// <summary>Before any bone moves it.</summary>
    public Bounds Bounds { get; private set; }

    /// <summary>The radius of a ball around the centre of its bounds that holds it in any pose: limbs reach further out than at rest.</summary>
    internal float Reach => IsSkinned ? Bounds.Radius * 1.3f + Bounds.Center.Length() : Bounds.Radius;

    /// <summary>A larger mesh is drawn without indices, and so without levels.</summary>
    internal bool HasShortIndices => Vertices.Length <= ushort.MaxValue + 1;

    internal uint Array { get; set; }
    internal uint VertexBuffer { get; set; }
    internal uint IndexBuffer { get; set; }

    /// <summary>The GPU's copy of the vertices is out of date.</summary>
    internal bool IsStale { get; set; }

    /// <summary>To be called after <see cref="Vertices"/> were changed in place.</summary>
    public void Refresh() => (Bounds, IsStale) = (Bounds.Around(Vertices), true);

    ~Mesh()
    {
        Leftovers.Add(LeftoverKind.VertexArray, Array);
        Leftovers.Add(LeftoverKind.VertexBuffer, VertexBuffer);
        Leftovers.Add(LeftoverKind.VertexBuffer, IndexBuffer);
    }
}

public readonly record struct MeshPart(int FirstIndex, int IndexCount, int Material);

/// <summary>Fewer triangles between the same vertices.</summary>
/// <param name="Error">How far they lie off the true surface, in metres.</param>
/// <param name="Parts">As many as the mesh has. Their indices count on from those of the mesh and of the finer levels.</param>
public sealed record MeshLevel(float Error, int[] Indices, MeshPart[] Parts);

public readonly record struct Bounds(Vector3 Center, Vector3 Extents)
{
    /// <summary>Distance from the centre to the corners.</summary>
    public float Radius => Extents.Length();

    public static Bounds Around(ReadOnlySpan<MeshVertex> vertices)
    {
        if (vertices.IsEmpty)
            return default;

        var (min, max) = (vertices[0].Position, vertices[0].Position);
        foreach (ref readonly var vertex in vertices)
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
        }
        return new((min + max) / 2, (max - min) / 2);
    }
}
