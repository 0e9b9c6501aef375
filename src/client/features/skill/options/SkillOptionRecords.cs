/// <summary>The option that was opened at one level of a skill.</summary>
public partial record struct SkillOptionInfo : ISerializer<SkillOptionInfo>
{
    public int skillIndex;
    public int skillLevelIndex;
    public int skillOptionIndex;
    public E_SKILL_WORK_TYPE workType;
}

/// <summary>The specialisation option of an active skill.</summary>
public partial struct SkillOptionSpecializeInfo : ISerializer<SkillOptionSpecializeInfo>
{
    public int skillIndex;
    public int slotLevel;
    public int skillOptionIndex;
}
