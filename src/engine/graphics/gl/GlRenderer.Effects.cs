/*
 * Chooses the lamps that light a view and draws particles, ribbons and loose triangles.
 * ChooseLamps fills lampRows, which SetLamps later hands to a shader, so it has to run first for
 * each view. Draw gathers a whole ParticleBuffer into particleVertices, uploads it and issues one
 * draw call. That array and its buffer on the graphics card are shared by all particle buffers and
 * overwritten from the start each time, so one must be drawn before the next is filled.
 */
using System.Numerics;
using Raylib_cs;

namespace Engine;

internal sealed unsafe partial class GlRenderer
{
    /// <summary>
    /// The grass shader declares lamps[8], two rows for each lamp, so a change here needs one there
    /// too.
    /// </summary>
    private const int MostLamps = 4;

    /// <summary>For each lamp its place and range, then its light.</summary>
    private readonly Vector4[] lampRows = new Vector4[MostLamps * 2];
    private int lampCount;
    private MeshVertex[] particleVertices = [];
    private int particleVertexCount;
    private uint particleArray;
    private uint particleBuffer;
    private int particleCapacity;

    /// <summary>Keeps the lamps that are nearest to the camera.</summary>
    private void ChooseLamps(View view, ReadOnlySpan<Lamp> lamps)
    {
        Span<float> distances = stackalloc float[MostLamps];
        lampCount = 0;
        foreach (ref readonly var lamp in lamps)
        {
            if ((view.Layers >> lamp.Layer & 1) == 0 || !view.Sees(lamp.Position, lamp.Range))
                continue;

            var distance = Vector3.DistanceSquared(lamp.Position, view.Position);
            // Slots fill up first, so FartherThan only ever compares distances that have been
            // written.
            var slot = lampCount < MostLamps ? lampCount++ : FartherThan(distance, distances);
            if (slot >= 0)
                (distances[slot], lampRows[slot * 2], lampRows[slot * 2 + 1]) = (distance, new(lamp.Position, lamp.Range), new(lamp.Light, 0));
        }
    }

    /// <summary>The farthest of all, if it is farther than the distance; else -1.</summary>
    private static int FartherThan(float distance, ReadOnlySpan<float> distances)
    {
        // The distance rises with each find: for 10 against 4, 25, 9 and 16, slot 1 is taken at
        // 25, and 16 no longer beats it.
        var farthest = -1;
        for (var i = 0; i < distances.Length; i++)
        {
            if (distances[i] > distance)
                (farthest, distance) = (i, distances[i]);
        }
        return farthest;
    }

    private void SetLamps(GlShader shader)
    {
        // Rows beyond the count may still hold lamps of an earlier view, so a shader must stop at
        // lampCount.
        shader.Set("lampCount", lampCount);
        shader.Set("lamps", lampRows);
    }

    private void Draw(ParticleBuffer buffer, in Stage stage)
    {
        // A material that bends is drawn only where the view has both a Behind and a Target.
        if (buffer.Material.Bend > 0 && stage.View is { Behind: null } or { Target: null })
            return;

        FillVertices(buffer, stage.View);
        if (particleVertexCount == 0)
            return;

        UploadVertices();
        var shader = Use(VariantOf(buffer.Material), stage);
        // These are the rows of an identity matrix, as the corners are already in world space.
        shader.Set("place", [Vector4.UnitX, Vector4.UnitY, Vector4.UnitZ]);
        SetMaterial(shader, buffer.Material, Color.White, isTransparent: true);
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableVertexArray(particleArray);
        Rlgl.DrawVertexArray(0, particleVertexCount);
        DrawCalls++;
    }

    private void UploadVertices()
    {
        if (particleVertexCount > particleCapacity)
        {
            if (particleArray != 0)
            {
                Rlgl.UnloadVertexArray(particleArray);
                Rlgl.UnloadVertexBuffer(particleBuffer);
            }
            // Takes the length of the array, not the present count, so the buffer is made anew
            // only after the array has grown.
            particleCapacity = particleVertices.Length;
            particleArray = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(particleArray);
            particleBuffer = Rlgl.LoadVertexBuffer(null, particleCapacity * sizeof(MeshVertex), true);
            SetMeshAttributes();
        }
        fixed (MeshVertex* data = particleVertices)
            Rlgl.UpdateVertexBuffer(particleBuffer, data, particleVertexCount * sizeof(MeshVertex), 0);
    }

    private void FillVertices(ParticleBuffer buffer, View view)
    {
        // Six corners for each quad. A ribbon needs one quad less than it has points, so this is
        // an upper bound: 3 loose corners, 10 particles and 5 points ask for 93 and use 87.
        // AddQuad relies on this room.
        var needed = buffer.Triangles.Length + (buffer.Particles.Length + buffer.Ribbon.Length) * 6;
        if (needed > particleVertices.Length)
            particleVertices = new MeshVertex[needed * 2];

        buffer.Triangles.CopyTo(particleVertices);
        particleVertexCount = buffer.Triangles.Length;
        foreach (ref readonly var particle in buffer.Particles)
            AddParticle(particle, buffer.Nearer, view);
        AddRibbon(buffer.Ribbon, view);
    }

    private void AddParticle(in Particle particle, float nearer, View view)
    {
        var (half, center) = (particle.Size / 2, particle.Position);
        if (nearer > 0)
            center += Vector3.Normalize(view.Position - center) * nearer;
        Vector3 along, across;
        if (particle.Stretch == Vector3.Zero)
        {
            var (right, up) = particle.Normal == Vector3.Zero ? (view.Right, view.Up) : PlaneOf(particle.Normal);
            var (sine, cosine) = MathF.SinCos(particle.Turn);
            along = (up * cosine - right * sine) * half;
            across = (right * cosine + up * sine) * half;
        }
        else
        {
            along = particle.Stretch / 2;
            across = Sideways(particle.Stretch, center, view) * half;
            // Moves the middle back by half the stretch, so the quad ends at the particle's place
            // and trails behind it: at height 5 with a stretch of 2 upwards it spans 3 to 5.
            center -= along;
        }
        var (uv, color) = (particle.Uv, particle.Color.ToRgba32());
        AddQuad(
            Corner(center - across - along, uv.X, uv.Top, color), Corner(center + across - along, uv.Right, uv.Top, color),
            Corner(center + across + along, uv.Right, uv.Y, color), Corner(center - across + along, uv.X, uv.Y, color));
    }

    private void AddRibbon(ReadOnlySpan<RibbonPoint> points, View view)
    {
        MeshVertex lastLeft = default, lastRight = default;
        for (var i = 0; i < points.Length; i++)
        {
            var point = points[i];
            // Runs from the point before to the point after, so that neighbouring quads share
            // their edge; at either end the point itself stands in for the missing one.
            var way = points[Math.Min(i + 1, points.Length - 1)].Position - points[Math.Max(i - 1, 0)].Position;
            var (across, color) = (Sideways(way, point.Position, view) * point.Width / 2, point.Color.ToRgba32());
            var (left, right) = (Corner(point.Position - across, point.Along, 0.02f, color), Corner(point.Position + across, point.Along, 0.98f, color));
            if (i > 0)
                AddQuad(lastLeft, left, right, lastRight);
            (lastLeft, lastRight) = (left, right);
        }
    }

    private void AddQuad(in MeshVertex a, in MeshVertex b, in MeshVertex c, in MeshVertex d)
    {
        // Corners must come in order around the edge; the quad is split along a to c.
        ReadOnlySpan<MeshVertex> corners = [a, b, c, a, c, d];
        corners.CopyTo(particleVertices.AsSpan(particleVertexCount));
        particleVertexCount += corners.Length;
    }

    /// <summary>The direction across a line that shows it at its widest.</summary>
    private static Vector3 Sideways(Vector3 line, Vector3 point, View view)
    {
        // Close to zero when the camera looks along the line or the line has no length;
        // normalising that would give no usable direction.
        var side = Vector3.Cross(line, point - view.Position);
        return side.LengthSquared() < 1e-12f ? view.Right : Vector3.Normalize(side);
    }

    private static (Vector3 Right, Vector3 Up) PlaneOf(Vector3 normal)
    {
        // An almost upright normal is nearly parallel to UnitY, so UnitZ takes its place. For (0,
        // 1, 0) this gives right (-1, 0, 0) and up (0, 0, 1).
        var right = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY, normal));
        return (right, Vector3.Cross(normal, right));
    }

    private static MeshVertex Corner(Vector3 position, float u, float v, uint color) => new() { Position = position, Uv = new(u, v), Color = color };
}
