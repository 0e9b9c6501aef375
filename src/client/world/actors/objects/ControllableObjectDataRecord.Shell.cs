public partial class ControllableObjectDataRecord
{
    public enum AimType
    {
        eNone = 0,
        eCross = 1,
        eWidth = 2,
    }

    /// <summary>
    /// Starts at 1 so that a fresh record means unit scale, while the skill numbers below start at
    /// 0.
    /// </summary>
    public float Scale { get; set; } = 1;

    public int SkillAttack01 { get; set; }
    public int Skill01 { get; set; }
    public int Skill02 { get; set; }
    public int Skill03 { get; set; }
    public int Skill04 { get; set; }

    public int CanDisembark { get; set; }

    public string IconName { get; set; } = "";
}
