public partial class UIPage_DailyReward : UIPage_NotReady
{
    public static bool LoadUISyncOnce { get; set; }
}

public partial class UI_DailyReward
{
    /// <summary>
    /// The tab number is ignored: each call leads to ShowNotReady.
    /// </summary>
    public static void OpenAndChangeTab(int tab) => ContentLimitManager.ShowNotReady();
}
