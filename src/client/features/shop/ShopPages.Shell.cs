public partial class UIPage_Shop : UIPageBase;
