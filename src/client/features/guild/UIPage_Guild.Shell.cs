public partial class UIPage_Guild : UIPageBase
{
    public static bool IsOpenGuildRankPage { get; set; }
    public static bool IsOpenGuildWarRankPage { get; set; }
}
