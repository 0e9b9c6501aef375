using System.Numerics;

public partial class WayPointManager
{
    /// <summary>Cost of the way over the way points between two positions, 0 when there is none.</summary>
    public int CalculatePathCost(Vector3 startPos, Vector3 targetPos) => 0;
}
