/// <summary>The rankings.</summary>
public partial class UIPage_Ranking : UIPageBase;
