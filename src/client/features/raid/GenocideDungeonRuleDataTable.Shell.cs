public partial class GenocideDungeonRuleDataTable : Singleton<GenocideDungeonRuleDataTable>
{
    /// <summary>
    /// Null for every map, so callers must manage without a rule.
    /// </summary>
    public GenocideDungeonRuleData? GetItemFromPool(int mapIndex) => null;
}
