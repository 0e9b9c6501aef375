/// <summary>Rewards for coming back each day.</summary>
public partial class UIPage_DailyReward : UIPageBase;
