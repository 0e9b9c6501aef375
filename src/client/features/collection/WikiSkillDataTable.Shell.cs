public partial class WikiSkillDataTable : Singleton<WikiSkillDataTable>
{
    /// <summary>
    /// Gives null for every class index, so callers must check for it.
    /// </summary>
    public WikiSkillData? Get(int classIndex) => null;
}
