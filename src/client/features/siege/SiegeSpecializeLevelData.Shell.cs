public partial class SiegeSpecializeLevelData
{
    /// <summary>
    /// Depends on both the skill and a level, see Get.
    /// </summary>
    public int SkillLvIndex { get; set; }
}
