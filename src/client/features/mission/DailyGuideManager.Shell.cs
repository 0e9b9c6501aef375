public partial class DailyGuideManager : Singleton<DailyGuideManager>
{
    public void Initialize() { }

    public void Clear() { }
}
