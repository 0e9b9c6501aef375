using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A square that faces the camera.</summary>
public struct Particle
{
    public Vector3 Position;
    public float Size;

    /// <summary>Turned in the picture, in radians; ignored when stretched.</summary>
    public float Turn;

    /// <summary>Not zero: the square reaches from the position back along this, as sparks and trails do.</summary>
    public Vector3 Stretch;
    public Color Color;

    /// <summary>The part of the texture, in 0..1 from its top left.</summary>
    public Rect Uv;
}

/// <summary>Particles that share a texture; drawn with one call. The emitter refills it each frame.</summary>
public sealed class ParticleBuffer
{
    private readonly List<Particle> particles = [];

    /// <summary>Its texture, blending and values; particles are never lit.</summary>
    public Material Material { get; set; } = new() { Shading = Shading.Unlit, Blending = Blending.Additive };
    public int Layer { get; set; }

    public ReadOnlySpan<Particle> Particles => CollectionsMarshal.AsSpan(particles);

    public void Clear() => particles.Clear();

    public void Add(in Particle particle) => particles.Add(particle);
}
