public partial class SiegeSkirmishRuleData
{
    public int ResurrectCashLimit { get; set; }
    public int ResurrectCashCost { get; set; }
}
