public partial class UIPage_Shop : UIPageBase;

public partial class UIPage_Market : UIPageBase;
