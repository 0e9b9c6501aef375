public partial class MissionManager : Singleton<MissionManager>
{
    public void Build() { }
}
