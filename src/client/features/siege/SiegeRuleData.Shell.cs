public partial class SiegeRuleData
{
    /// <summary>
    /// Reached through CurrentSiegeRuleData, which may be null.
    /// </summary>
    public int NeedResurrectTicket { get; set; }
}
