using System.Numerics;
using Engine;

/// <summary>The ribbon through a run of samples: rows of three vertices (base, centre, tip) along a spline.</summary>
public sealed class TrailRibbon(MeshVisual visual, Material material)
{
    /// <summary>A little beyond 1, so that summed steps still reach the segment's end.</summary>
    private const float SegmentEnd = 1.01f;
    private const int RowVertices = 3;

    private readonly List<(Vector3 Start, Vector3 End)> m_Rows = [];
    private Mesh? m_Mesh;

    /// <summary>The first and the last sample only shape the curve, so fewer than four show nothing.</summary>
    /// <param name="width">Above 0, the ribbon is that wide wherever the tip was.</param>
    public void Show(MeshTrailModeFields samples, int first, int count, float width = 0)
    {
        m_Rows.Clear();
        for (var last = first + 3; last < first + count; last++)
        {
            var step = samples.IntervalAt(last - 2);
            for (var t = 0f; t < SegmentEnd; t += step)
            {
                var (start, end) = (Spline(samples.StartControlPoints, last, t), Spline(samples.EndControlPoints, last, t));
                m_Rows.Add((start, width > 0 && end != start ? start + Vector3.Normalize(end - start) * width : end));
            }
        }

        visual.Enabled = m_Rows.Count > 0;
        if (m_Rows.Count > 0)
            WriteMesh();
    }

    private static Vector3 Spline(List<Vector3> points, int last, float t) =>
        CurveUtil.CatmullRom(t, points[last - 3], points[last - 2], points[last - 1], points[last]);

    /// <summary>It is brightest where the tip is now.</summary>
    private static MeshVertex Vertex(Vector3 position, float u, float v) =>
        new() { Position = position, Normal = Vector3.UnitY, Uv = new(u, v), Color = Color.White.WithAlpha((1 - u) * (1 - v)).ToRgba32() };

    private static Mesh NewMesh(int rows)
    {
        List<int> indices = [];
        for (var row = 0; row < rows - 1; row++)
        {
            for (var inner = row * RowVertices; inner < row * RowVertices + 2; inner++)
                indices.AddRange(inner + 1, inner + 1 + RowVertices, inner, inner + 1 + RowVertices, inner + RowVertices, inner);
        }
        return new(new MeshVertex[rows * RowVertices], [.. indices]) { Name = "Baked Mesh" };
    }

    /// <summary>The mesh is kept and only grows; the rows that are not needed lie on the last one.</summary>
    private void WriteMesh()
    {
        if (m_Mesh is null || m_Mesh.Vertices.Length < m_Rows.Count * RowVertices)
            visual.Show(m_Mesh = NewMesh(m_Rows.Count * 2), material);

        var vertices = m_Mesh.Vertices;
        for (var i = 0; i < vertices.Length; i += RowVertices)
        {
            var row = Math.Min(i / RowVertices, m_Rows.Count - 1);
            var (start, end) = m_Rows[row];
            var v = (m_Rows.Count - row) / (float)m_Rows.Count;
            (vertices[i], vertices[i + 1], vertices[i + 2]) = (Vertex(start, 1, v), Vertex((start + end) / 2, 0.5f, v), Vertex(end, 0, v));
        }
        m_Mesh.Refresh();
    }
}
