/// <summary>Friends.</summary>
public partial class UIPage_Friend : UIPageBase;
