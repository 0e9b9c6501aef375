public partial class ConditionalPackageInformation
{
    /// <summary>
    /// The body is empty, so the rows passed in change nothing here.
    /// </summary>
    public void InitConditionalPackageInfo(ConditionalPackageInfo[] infos) { }
}
