public partial class NetControllableObjectController : NetObjectController
{
    /// <summary>
    /// Empty body: neither value of enable changes anything.
    /// </summary>
    public void SetNavMeshObstacle(bool enable) { }
}
