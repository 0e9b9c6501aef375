/// <summary>The way into infiltrations.</summary>
public partial class UIPage_Infiltration : UIPageBase;
