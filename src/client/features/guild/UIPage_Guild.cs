/// <summary>The guild.</summary>
public partial class UIPage_Guild : UIPageBase;
