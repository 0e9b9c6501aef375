public partial class UIPage_ArenaPvp : UIPageBase;

public partial class UIPage_ArenaVisit : UIPage_Visit;
