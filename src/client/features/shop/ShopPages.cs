/// <summary>The shop.</summary>
public partial class UIPage_Shop : UIPageBase;

/// <summary>What players sell to each other.</summary>
public partial class UIPage_Market : UIPageBase;
