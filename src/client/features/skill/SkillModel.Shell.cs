public partial class SkillModel : Singleton<SkillModel>
{
    public void Init() { }
}
