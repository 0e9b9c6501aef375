public abstract partial class TerrainHeightData
{
    /// <summary>
    /// Reports failure for every position; height is then 0 and must not be used.
    /// </summary>
    public bool GetInterpolatedHeight(float fX, float fZ, out float height)
    {
        height = 0;
        return false;
    }
}
