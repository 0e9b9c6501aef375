public partial class UI_VersionInfo
{
    /// <summary>
    /// Leaves everything as it is: the number is not used.
    /// </summary>
    public void SetRooomNumber(long roomNumber) { }
}
