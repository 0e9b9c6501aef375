// Others open the guild on one of its rankings.
public partial class UIPage_Guild
{
    public static bool IsOpenGuildRankPage { get; set; }
    public static bool IsOpenGuildWarRankPage { get; set; }
}
