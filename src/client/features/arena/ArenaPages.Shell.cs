public partial class UIPage_MenuArena : UIPageBase;

public partial class UIPage_ArenaPvp : UIPageBase;
