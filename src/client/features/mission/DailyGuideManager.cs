/// <summary>Suggests what to do today.</summary>
public partial class DailyGuideManager : Singleton<DailyGuideManager>
{
    public void Initialize() { }

    public void Clear() { }
}
