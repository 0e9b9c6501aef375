/// <summary>The guild.</summary>
public partial class UIPage_Guild : UIPageBase
{
    /// <summary>The page opens on the ranking of the guilds, or on that of their war.</summary>
    public static bool IsOpenGuildRankPage { get; set; }
    public static bool IsOpenGuildWarRankPage { get; set; }
}
