public partial class UIPage_Ranking : UIPageBase;
