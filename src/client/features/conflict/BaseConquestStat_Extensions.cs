public static class BaseConquestStat_Extensions
{
    /// <summary>The index on the wire is the scene id × 10000 plus the area's id.</summary>
    public static int GetAreaId(this BaseConquestStat baseConquestStat) => baseConquestStat.areaIndex % 10000;
}
