public partial class UIPage_Quest : UIPageBase;
