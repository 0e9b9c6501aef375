using Engine;

namespace Benchmarks;

/// <summary>Has the engine prepare everything for a graphics card that is not there.</summary>
public sealed class UnseenRenderer : IRenderer
{
    public bool Draws => true;

    public void DrawQuads(QuadBuffer quads, in QuadPass pass) { }

    public void DrawWorld(View view, DrawList scene, Daylight light) { }
}
