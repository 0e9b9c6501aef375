using Engine;

/// <summary>The heights of a map's ground, a sample for each metre: effects find the ground with it, without asking the physics.</summary>
public abstract class TerrainHeightData : DataAsset
{
    /// <summary>The world's rectangle that the samples cover, on the x and z axes.</summary>
    public float m_left, m_top, m_right, m_bottom;

    /// <summary>The number of samples along x, and along z.</summary>
    public int m_gridWith, m_gridHeight;

    /// <summary>The form that holds these heights with the fewest bytes. They stand column by column, from the lower left.</summary>
    public static TerrainHeightData Of(float[] heights, float left, float bottom, int columns, int rows)
    {
        TerrainHeightData data = TerrainLowRangeHeightData.Fits(heights) ? new TerrainLowRangeHeightData() : new TerrainHighRangeHeightData();
        (data.m_left, data.m_bottom, data.m_right, data.m_top) = (left, bottom, left + columns - 1, bottom + rows - 1);
        (data.m_gridWith, data.m_gridHeight) = (columns, rows);
        data.SetHeight(heights);
        return data;
    }

    public abstract float GetHeight(int offset);

    public abstract bool IsValidData();

    public abstract void SetHeight(float[] heights);

    /// <summary>False beside the map.</summary>
    public bool GetInterpolatedHeight(float x, float z, out float height)
    {
        height = 0;
        if (!IsValidData())
            return false;

        (x, z) = (x - m_left, z - m_bottom);
        var (column, row) = ((int)MathF.Floor(x), (int)MathF.Floor(z));
        if (column < 0 || column + 1 >= m_gridWith || row < 0 || row + 1 >= m_gridHeight)
            return false;

        (x, z) = (x - column, z - row);
        var near = GetHeight(row + column * m_gridHeight);
        var far = GetHeight(row + 1 + (column + 1) * m_gridHeight);
        // Each square is two triangles, on both sides of the line from its lower left to its upper right.
        var side = x >= z ? GetHeight(row + (column + 1) * m_gridHeight) : GetHeight(row + 1 + column * m_gridHeight);
        height = x >= z ? near + (side - near) * x + (far - side) * z : near + (side - near) * z + (far - side) * x;
        return true;
    }

    private protected bool HasAll(Array samples) => samples.Length > 0 && samples.Length >= m_gridWith * m_gridHeight;
}

/// <summary>For any heights.</summary>
public sealed class TerrainHighRangeHeightData : TerrainHeightData
{
    private float[] m_heights = [];

    public override float GetHeight(int offset) => m_heights[offset];

    public override bool IsValidData() => HasAll(m_heights);

    public override void SetHeight(float[] heights) => m_heights = heights;
}

/// <summary>Hundredths above the lowest sample, at half the bytes.</summary>
public sealed class TerrainLowRangeHeightData : TerrainHeightData
{
    private const float Steps = 100;

    private ushort[] m_heights = [];
    private float m_minHeight;

    /// <summary>Whether the highest sample is near enough to the lowest.</summary>
    public static bool Fits(float[] heights) => heights.Length == 0 || heights.Max() - heights.Min() <= ushort.MaxValue / Steps;

    public override float GetHeight(int offset) => m_minHeight + m_heights[offset] / Steps;

    public override bool IsValidData() => HasAll(m_heights);

    public override void SetHeight(float[] heights)
    {
        if (!Fits(heights))
            throw new ArgumentException($"The heights differ by more than {ushort.MaxValue / Steps} m; keep them as {nameof(TerrainHighRangeHeightData)}.", nameof(heights));

        var lowest = m_minHeight = heights.Length == 0 ? 0 : heights.Min();
        m_heights = Array.ConvertAll(heights, height => (ushort)((height - lowest) * Steps));
    }
}
