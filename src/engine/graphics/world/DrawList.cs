using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One part of a mesh in one place. <see cref="DrawList.Add"/> sets the rest to its usual value.</summary>
public struct DrawItem
{
    public Mesh Mesh;
    public int Part;
    public Material Material;
    public Matrix4x4 Place;
    public int Layer;

    /// <summary>Multiplied with the material's colour: a hit flash or a fade without a material of its own.</summary>
    public Color Color;

    /// <summary>For skinned meshes: from each bone's place at rest to where it is now, see <see cref="SkinData"/>.</summary>
    public Matrix4x4[]? Bones;
    public SurfaceEffects? Surface;
    public bool CastsShadow;

    /// <summary>Draws it in the first <see cref="PlaceCount"/> of these instead of <see cref="Place"/>, wherever the camera looks.</summary>
    public Matrix4x4[]? Places;
    public int PlaceCount;
    public ShaderValues? Values;
}

/// <summary>A point light: its colour times its intensity, fading to nothing at its range.</summary>
public readonly record struct Lamp(Vector3 Position, float Range, Vector3 Light, int Layer);

/// <summary>What a scene shows in this frame. Filled anew each frame, or kept while nothing moves.</summary>
public sealed class DrawList
{
    private readonly List<DrawItem> items = [];
    private readonly List<ParticleBuffer> particles = [];
    private readonly List<Lamp> lamps = [];

    public ReadOnlySpan<DrawItem> Items => CollectionsMarshal.AsSpan(items);
    public ReadOnlySpan<ParticleBuffer> Particles => CollectionsMarshal.AsSpan(particles);
    public ReadOnlySpan<Lamp> Lamps => CollectionsMarshal.AsSpan(lamps);

    public void Clear()
    {
        items.Clear();
        particles.Clear();
        lamps.Clear();
    }

    /// <summary>Adds one part; the answer can be changed until the next call.</summary>
    public ref DrawItem Add(Mesh mesh, Material material, in Matrix4x4 place, int part = 0)
    {
        items.Add(new DrawItem { Mesh = mesh, Part = part, Material = material, Place = place, Color = Color.White, CastsShadow = true });
        return ref CollectionsMarshal.AsSpan(items)[^1];
    }

    public void Add(in DrawItem item) => items.Add(item);

    public void Add(ParticleBuffer buffer)
    {
        if (!buffer.IsEmpty)
            particles.Add(buffer);
    }

    public void Add(in Lamp lamp) => lamps.Add(lamp);
}
