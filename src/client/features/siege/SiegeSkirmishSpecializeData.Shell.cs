public partial class SiegeSkirmishSpecializeData
{
    /// <summary>
    /// Comes from a row that Get may not find.
    /// </summary>
    public int SkillLvIndex { get; set; }
}
