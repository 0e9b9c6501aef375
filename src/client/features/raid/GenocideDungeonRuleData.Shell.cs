public partial class GenocideDungeonRuleData
{
    public int ReviveCash { get; set; }
}
