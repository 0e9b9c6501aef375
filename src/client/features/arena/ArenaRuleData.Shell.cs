public partial class ArenaRuleData
{
    /// <summary>
    /// Stays 0 until it is set, as an int can't be empty.
    /// </summary>
    public int ResurrectDelayTime { get; set; }
}
