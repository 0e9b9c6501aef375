/// <summary>The pets.</summary>
public partial class UIPage_Pet : UIPageBase
{
    /// <summary>
    /// Belongs to one page, and starts as false.
    /// </summary>
    public bool IsPlayingGrowUpDirection { get; set; }
}
