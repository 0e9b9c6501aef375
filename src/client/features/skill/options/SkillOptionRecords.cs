/// <summary>The option that was opened at one level of a skill.</summary>
public record struct SkillOptionInfo : ISerializer<SkillOptionInfo>
{
    public int skillIndex;
    public int skillLevelIndex;
    public int skillOptionIndex;
    public E_SKILL_WORK_TYPE workType;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref skillIndex);
        se.Serialize(ref skillLevelIndex);
        se.Serialize(ref skillOptionIndex);
        PackHelper.Serialize(se, ref workType);
    }
}

/// <summary>The specialisation option of an active skill.</summary>
public struct SkillOptionSpecializeInfo : ISerializer<SkillOptionSpecializeInfo>
{
    public int skillIndex;
    public int slotLevel;
    public int skillOptionIndex;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref skillIndex);
        se.Serialize(ref slotLevel);
        se.Serialize(ref skillOptionIndex);
    }
}
