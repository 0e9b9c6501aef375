public partial class SpecializeData
{
    /// <summary>
    /// 0 until it is set.
    /// </summary>
    public int ActiveSkillLevelIndex { get; set; }
}
