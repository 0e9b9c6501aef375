public partial class ReputationInformation
{
    /// <summary>
    /// Returns without keeping its arguments, so no state changes here.
    /// </summary>
    public void SetReputation(long reputation, int level, bool isInit) { }
}
