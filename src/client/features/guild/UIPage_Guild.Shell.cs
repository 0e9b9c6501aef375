public partial class UIPage_Guild : UIPage_NotReady
{
    /// <summary>
    /// A plain flag, false until someone sets it; nothing here resets it.
    /// </summary>
    public static bool IsOpenGuildRankPage { get; set; }
    public static bool IsOpenGuildWarRankPage { get; set; }
}
