public partial class WikiSkillData
{
    /// <summary>
    /// This and the two below stay 0 until set.
    /// </summary>
    public int SkillIndex1 { get; set; }
    public int SkillIndex2 { get; set; }
    public int SkillIndex3 { get; set; }
}
