/*
 * Draws lists of flat, textured triangles, on the screen, in a texture or within the world.
 * DrawQuads sends the vertices if they changed, then makes one draw call for each run of the
 * buffer, switching shader and blending as the run needs. The buffer object carries its own vertex
 * array, capacity and uploaded flag, which Upload keeps in step. Runs are drawn in the order
 * given, since no depth is written to sort them out.
 */
using System.Numerics;
using Raylib_cs;

namespace Engine;

internal sealed unsafe partial class GlRenderer
{
    /// <summary>
    /// Indexed by two bits: 1 for a round area, 2 for a look, so a run with both uses entry 3.
    /// Entries are compiled when first needed.
    /// </summary>
    private readonly GlShader?[] quadShaders = new GlShader?[4];

    public void DrawQuads(QuadBuffer quads, in QuadPass pass)
    {
        if (quads.Runs.IsEmpty)
            return;

        Aim(pass.Target, new(0, 0, 1, 1));
        // Within the world quads are hidden by what stands before them, but with depth writing off
        // they do not hide each other.
        if (pass.InWorld)
            Rlgl.EnableDepthTest();
        else
            Rlgl.DisableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Upload(quads);

        var toPicture = ForTarget(pass.ToPicture, pass.Target);
        GlShader? current = null;
        foreach (ref readonly var run in quads.Runs)
        {
            var shader = QuadShader(!run.Round.IsNone, run.HasLook);
            // The matrix stays in the program, so it is set at each change of shader; starting
            // from null makes the first run of every call set it, as the target may differ.
            if (shader != current)
            {
                shader.Use();
                shader.Set("toPicture", toPicture);
                current = shader;
            }
            if (!run.Round.IsNone)
            {
                var (center, half) = (run.Round.Area.Center, run.Round.Area.Size / 2);
                shader.Set("roundArea", new Vector4(center.X, center.Y, half.X, half.Y));
                // The radius is held to the shorter half side: an area of 100 by 40 with radius 30
                // gets 20.
                shader.Set("roundRadius", MathF.Min(run.Round.Radius, MathF.Min(half.X, half.Y)));
            }
            if (HidesAll(run, quads))
                Rlgl.DisableColorBlend();
            else
                Rlgl.EnableColorBlend();
            Bind(run.Texture);
            // Binding may send new pixels, which leaves the vertices bound as they are.
            Rlgl.EnableVertexArray(quads.Array);
            Rlgl.DrawVertexArray(run.First, run.Count);
        }
        Rlgl.DisableVertexArray();
    }

    /// <summary>A camera's picture of the world. Mixing each pixel with nothing of what lies behind costs time without a graphics card.</summary>
    private static bool HidesAll(in QuadRun run, QuadBuffer quads) =>
        run.Texture is RenderTexture { IsOpaque: true } && run.Round.IsNone && !run.HasLook && run.Count == 6 && quads.Vertices[run.First].Color >> 24 == 255;

    private GlShader QuadShader(bool isRound, bool hasLook) => quadShaders[(isRound ? 1 : 0) + (hasLook ? 2 : 0)] ??=
        new GlShader(ShaderText.QuadVertex, ShaderText.QuadPixel, [.. isRound ? ["ROUND"] : (string[])[], .. hasLook ? ["LOOK"] : (string[])[]]);

    private static void Upload(QuadBuffer quads)
    {
        if (quads.IsUploaded)
            return;

        // Whoever changes the vertices must clear this flag again, or the old ones stay on the
        // graphics card.
        quads.IsUploaded = true;
        var vertices = quads.Vertices;
        var size = sizeof(QuadVertex);
        // Capacity counts vertices, not bytes. While the list fits, buffer and array keep their
        // handles and the attributes stay valid.
        if (vertices.Length <= quads.Capacity)
        {
            fixed (QuadVertex* data = vertices)
                Rlgl.UpdateVertexBuffer(quads.VertexBuffer, data, vertices.Length * size, 0);
            return;
        }

        // The array remembers the old buffer in its attributes, so both are replaced together.
        if (quads.Array != 0)
        {
            Rlgl.UnloadVertexArray(quads.Array);
            Rlgl.UnloadVertexBuffer(quads.VertexBuffer);
        }
        // With room to grow, so that a list which gets longer does not need a new one each time.
        quads.Capacity = vertices.Length * 3 / 2;
        quads.Array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(quads.Array);
        quads.VertexBuffer = Rlgl.LoadVertexBuffer(null, quads.Capacity * size, true);
        // Each attribute takes the buffer bound at this moment, so the buffer must be loaded
        // first. The offsets 0, 8, 16 and 20 have to match the fields of QuadVertex.
        Attribute(0, 2, Rlgl.FLOAT, size, 0);
        Attribute(1, 2, Rlgl.FLOAT, size, 8);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, size, 16);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, size, 20);
        fixed (QuadVertex* data = vertices)
            Rlgl.UpdateVertexBuffer(quads.VertexBuffer, data, vertices.Length * size, 0);
        Rlgl.DisableVertexArray();
    }

    private static void Attribute(uint place, int count, int type, int stride, int offset, bool asFraction = true)
    {
        // Bytes become fractions, 255 giving 1, unless the caller wants whole numbers; floats pass
        // unchanged.
        Rlgl.SetVertexAttribute(place, count, type, type == Rlgl.UNSIGNED_BYTE && asFraction, stride, offset);
        Rlgl.EnableVertexAttribute(place);
    }
}
