public partial class SiegeSkirmishManager
{
    public SiegeSkirmishRuleData? SelectRuleData => null;
    public int SpecializeIndex => 0;
}
