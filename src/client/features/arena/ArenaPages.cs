/// <summary>The choice of arenas.</summary>
public partial class UIPage_MenuArena : UIPageBase;

/// <summary>The duels: rank, record and matching.</summary>
public partial class UIPage_ArenaPvp : UIPageBase;
