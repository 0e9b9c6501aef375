/// <summary>The achievements.</summary>
public partial class UIPage_Achieve : UIPageBase;
