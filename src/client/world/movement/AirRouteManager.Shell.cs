public partial class AirRouteManager
{
    public int GetRouteGroupIndex(int volumeIndex) => 0;

    /// <summary>
    /// Null for each group, so callers need a null check.
    /// </summary>
    public AirRoutePoolingInfo? GetPoolingInfo(int groupIndex) => null;
}
