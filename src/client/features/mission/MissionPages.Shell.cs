public partial class UIPage_Mission : UIPageBase;

public partial class UIPage_GrowAssignment : UIPageBase;
