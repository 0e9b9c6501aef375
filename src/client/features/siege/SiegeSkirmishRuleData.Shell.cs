public partial class SiegeSkirmishRuleData
{
    public int ResurrectCashLimit { get; set; }
    public int ResurrectCashCost { get; set; }

    public int RuleIndex { get; set; }
    /// <summary>
    /// An int, while Send_CS_SiegeSkirmishJoin takes a uint, so passing it on needs a cast.
    /// </summary>
    public int MapIndex { get; set; }
}

public partial class SiegeSkirmishRuleDataTable : Singleton<SiegeSkirmishRuleDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// May be null, so check the row before reading it.
    /// </summary>
    public SiegeSkirmishRuleData? Get(int index) => null;
}
