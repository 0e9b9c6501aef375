public partial class UIPage_AttributeCollection : UIPageBase;

public partial class UIPage_WingCollection : UIPageBase;

public partial class UIPage_Artifact : UIPageBase;

public partial class UIPage_ItemOverLevelBook : UIPageBase;
