public partial class UIPage_Friend : UIPageBase;
