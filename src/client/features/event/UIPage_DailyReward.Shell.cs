public partial class UIPage_DailyReward : UIPageBase;
