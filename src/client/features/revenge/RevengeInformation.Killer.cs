public partial class RevengeInformation
{
    /// <summary>Notes where a killer is now; null leaves a value as it was.</summary>
    public void UpdateKillerInfoLive(long characterNumber, int? mapIndex, E_USER_SUMMARY_STATE? state, int? gameServerIndex) { }
}
