public sealed partial class SkillOptionData
{
    public int RefStatusIndex { get; set; }
    public int StatusValue { get; set; }

    public string Name { get; set; } = "";
}

public sealed partial class SkillOptionDataTable : Singleton<SkillOptionDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Gives null for every index without a lookup, so callers need a path for a missing option.
    /// </summary>
    public SkillOptionData? GetSkillOptionData(int skillOptionIndex) => null;
}
