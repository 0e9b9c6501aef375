/// <summary>The floors of the eternal sanctum.</summary>
public partial class UIPage_EternalSanctum : UIPageBase;
