public partial class BattleFieldRuleData
{
    /// <summary>
    /// Cash and ticket costs are separate values, both whole numbers.
    /// </summary>
    public int ResurrectionCashCost { get; set; }
    public int ResurrectionStateIndex { get; set; }
    public int ResurrectionTicketCost { get; set; }
}
