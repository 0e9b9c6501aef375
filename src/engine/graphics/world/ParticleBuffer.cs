using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A square that faces the camera, unless it has a normal.</summary>
public struct Particle
{
    public Vector3 Position;
    public float Size;

    /// <summary>Turned in its plane, in radians; ignored when stretched.</summary>
    public float Turn;

    /// <summary>Not zero: the square reaches from the position back along this, as sparks do.</summary>
    public Vector3 Stretch;

    /// <summary>Not zero: the square lies across this direction.</summary>
    public Vector3 Normal;
    public Color Color;

    /// <summary>The part of the texture, in 0..1 from its top left.</summary>
    public Rect Uv;
}

/// <summary>A point of a ribbon that faces the camera.</summary>
/// <param name="Along">Where it lies on the width of the texture.</param>
public readonly record struct RibbonPoint(Vector3 Position, float Width, Color Color, float Along);

/// <summary>Particles, one ribbon and triangles in the world that share a material; drawn with one call. An emitter refills it each frame.</summary>
public sealed class ParticleBuffer
{
    private readonly List<Particle> particles = [];
    private readonly List<RibbonPoint> ribbon = [];
    private readonly List<MeshVertex> triangles = [];
    private Vector3 min = new(float.MaxValue), max = new(float.MinValue);

    /// <summary>Its texture, blending and values; it is never lit.</summary>
    public Material Material { get; set; } = new() { Shading = Shading.Unlit, Blending = Blending.Additive };
    public int Layer { get; set; }

    /// <summary>Particles are drawn so much nearer to the camera.</summary>
    public float Nearer { get; set; }

    public ReadOnlySpan<Particle> Particles => CollectionsMarshal.AsSpan(particles);
    public ReadOnlySpan<RibbonPoint> Ribbon => CollectionsMarshal.AsSpan(ribbon);
    public ReadOnlySpan<MeshVertex> Triangles => CollectionsMarshal.AsSpan(triangles);

    public bool IsEmpty => min.X > max.X;
    public Bounds Bounds => IsEmpty ? default : new((min + max) / 2, (max - min) / 2);

    public void Clear()
    {
        particles.Clear();
        ribbon.Clear();
        triangles.Clear();
        (min, max) = (new(float.MaxValue), new(float.MinValue));
    }

    public void Add(in Particle particle)
    {
        particles.Add(particle);
        Include(particle.Position, particle.Size);
    }

    public void Add(in RibbonPoint point)
    {
        ribbon.Add(point);
        Include(point.Position, point.Width);
    }

    /// <summary>Four corners in their order around it; both sides are seen.</summary>
    public void AddQuad(in MeshVertex a, in MeshVertex b, in MeshVertex c, in MeshVertex d)
    {
        ReadOnlySpan<MeshVertex> corners = [a, b, c, a, c, d];
        triangles.AddRange(corners);
        Include(a.Position, 0);
        Include(c.Position, 0);
    }

    private void Include(Vector3 point, float size) =>
        (min, max) = (Vector3.Min(min, point - new Vector3(size / 2)), Vector3.Max(max, point + new Vector3(size / 2)));
}
