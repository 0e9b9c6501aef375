/// <summary>The artifacts.</summary>
public partial class UIPage_Artifact : UIPageBase;

/// <summary>How far equipment can grow.</summary>
public partial class UIPage_ItemOverLevelBook : UIPageBase;
