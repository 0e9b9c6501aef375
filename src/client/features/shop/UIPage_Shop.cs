/// <summary>The shop.</summary>
public partial class UIPage_Shop : UIPageBase;
