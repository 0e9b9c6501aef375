public partial class InvenItemInformation
{
    /// <summary>An item could be grown in this way.</summary>
    public bool IsFilterPassed_ByGrowType(ItemGrowTypes growType, InvenItemClient item) => false;
}
