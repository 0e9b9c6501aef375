/// <summary>The skills that an actor can use, and when.</summary>
public partial class ActiveSkillController
{
    public List<Skill?> Attacks { get; } = [];
    public List<Skill?> Skills { get; } = [];
    public Skill? SkillEvade { get; set; }
    public List<Skill?> SkillSpecialize { get; } = [];
}
