public partial class IndunEntryInfo
{
    /// <summary>
    /// Zero until it is assigned; the setter checks no upper limit.
    /// </summary>
    public int BestStarCount { get; set; }
}
