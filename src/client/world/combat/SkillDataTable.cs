public partial class Skill
{
    public int Index { get; set; }
}

public partial class SkillDataTable : Singleton<SkillDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>What happens at the events of the skills' motions.</summary>
    public RuntimeSkillTriggerHandler RuntimeSkillTriggerHandler { get; } = new();

    public Skill? GetSkill(int index) => null;
}
