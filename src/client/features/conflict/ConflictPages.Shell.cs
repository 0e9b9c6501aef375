public partial class UIPage_ConflictList : UIPageBase;

public partial class UIPage_Infiltration : UIPageBase;
