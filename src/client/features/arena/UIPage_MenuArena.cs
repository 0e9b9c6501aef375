/// <summary>The choice of arenas.</summary>
public partial class UIPage_MenuArena : UIPageBase;
