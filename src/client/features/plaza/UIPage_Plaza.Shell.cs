public partial class UIPage_Plaza : UIPageBase;
