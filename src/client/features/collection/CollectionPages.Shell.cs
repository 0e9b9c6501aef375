public partial class UIPage_Artifact : UIPageBase;

public partial class UIPage_ItemOverLevelBook : UIPageBase;
