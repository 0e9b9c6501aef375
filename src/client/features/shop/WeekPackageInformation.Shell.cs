public partial class WeekPackageInformation
{
    /// <summary>
    /// The body is empty: no argument is read or kept.
    /// </summary>
    public void UpdateData(int productIndex, int purchaseEpochTime, int lastRecvDay) { }
}
