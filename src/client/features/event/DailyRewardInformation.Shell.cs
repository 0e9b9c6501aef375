public partial class DailyRewardInformation
{
    /// <summary>
    /// Empty, so calling it changes no state.
    /// </summary>
    public void Update() { }
}
