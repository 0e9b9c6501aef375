public partial class CharacterObjectData
{
    /// <summary>
    /// Reads 0 until it is set; the type allows no negative index.
    /// </summary>
    public uint LastFieldMapIndex { get; set; }
    public CharSkill SkillPointInfo { get; set; }
}
