public partial class DailyRewardManager : Singleton<DailyRewardManager>
{
    /// <summary>
    /// Ignores the index and notifies nobody.
    /// </summary>
    public void SetDispatchRewardIndex(int index) { }
}
