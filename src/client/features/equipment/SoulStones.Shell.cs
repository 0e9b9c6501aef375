public partial class SoulStoneDataTable : Singleton<SoulStoneDataTable>
{
    /// <summary>
    /// The result can be null, so test it before reading the required item and its count.
    /// </summary>
    public SoulStoneGrowCostData? GetGrowCostData(SoulStoneGrowCostData.Content content, int grade) => null;
}

public partial class SoulStoneGrowCostData
{
    public enum Content
    {
        /// <summary>
        /// The value is set by hand, so a member added after it without a value of its own gets 85.
        /// </summary>
        craft = 84,
    }

    public uint required_item_index { get; set; }
    public int required_item_cnt { get; set; }
}

public partial class UI_SoulStoneTooltip : BComponent
{
    public void UpdateView(InvenItemClient? item) { }
}

public partial class UI_EquipDevelopment_SoulStoneCraft : BComponent
{
    public void SetSoulStoneDustMaterial(InvenItemClient dust) { }
}
