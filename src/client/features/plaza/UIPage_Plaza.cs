/// <summary>The plaza.</summary>
public partial class UIPage_Plaza : UIPageBase;
