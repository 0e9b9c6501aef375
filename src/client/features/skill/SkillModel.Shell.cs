public partial class SkillModel : Singleton<SkillModel>
{
    /// <summary>
    /// The Init bodies in this class and its two nested ones are empty, so calling them neither
    /// fills nor clears the passive collections.
    /// </summary>
    public void Init() { }

    public ActiveSkillModel ActiveSkills { get; } = new();
    public PassiveSkillModel PassiveSkills { get; } = new();

    public partial class ActiveSkillModel
    {
        public void Init() { }
    }

    public partial class PassiveSkillModel
    {
        public List<SkillPassive> Skills_Passive { get; } = [];
        public HashSet<int> EnableIndices_Passive { get; } = [];

        public void Init() { }
    }
}
