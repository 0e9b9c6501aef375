/*
 * Draws an emitter's particles as textured quads on a canvas. On creation it claims the emitter,
 * which then stays out of the scene and keeps its particles relative to itself. While any live,
 * each late frame asks for a redraw, and drawing fills the emitter's buffer anew.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// Shows the particles of the emitter on its object in a canvas, around the middle of its box and in the canvas' units.
/// The emitter's +z points up.
/// </summary>
public sealed class CanvasParticles : Graphic
{
    /// <summary>
    /// Turns +z into +y, and +y into -z, which drawing drops. Gravity is applied after it and so
    /// still pulls along -y.
    /// </summary>
    private static readonly Matrix4x4 Upright = Matrix4x4.CreateRotationX(-MathF.PI / 2);

    private ParticleEmitter? emitter;
    private bool wasAlive;

    protected internal override void WhenCreated()
    {
        TakesHits = false;
        emitter = Owner.Get<ParticleEmitter>();
        if (emitter.Exists())
            (emitter.IsInCanvas, emitter.InWorld) = (true, false);
    }

    protected internal override void EachLateFrame()
    {
        // One more redraw follows the last death, to take the final particles off the canvas.
        var isAlive = emitter.Exists() && emitter.Count > 0;
        if (isAlive || wasAlive)
            MarkChanged();
        wasAlive = isAlive;
    }

    protected internal override void Draw(QuadBuffer quads, Rect area, Color color)
    {
        if (!emitter.Exists())
            return;

        var (place, middle) = (quads.Place, area.Min + area.Size / 2);
        var particles = emitter.Fill(Upright, 1);
        quads.Look = quads.Look with { Additive = emitter.Blending == Blending.Additive ? 1 : emitter.Glow };
        foreach (ref readonly var particle in particles.Particles)
        {
            var at = middle + new Vector2(particle.Position.X, particle.Position.Y);
            // The quad is centred on zero, so it turns about its own middle before it moves to its
            // spot.
            quads.Place = Matrix3x2.CreateRotation(particle.Turn) * Matrix3x2.CreateTranslation(at) * place;
            var size = particle.Size;
            quads.AddTexture(particles.Material.Texture!, new(-size / 2, -size / 2, size, size), particle.Color * color, particle.Uv);
        }
        quads.Place = place;
    }
}
