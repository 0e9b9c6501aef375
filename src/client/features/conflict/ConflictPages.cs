/// <summary>The fields that the realms fight for.</summary>
public partial class UIPage_ConflictList : UIPageBase;

/// <summary>The way into infiltrations.</summary>
public partial class UIPage_Infiltration : UIPageBase;

/// <summary>The stages of the holy war.</summary>
public partial class UIPage_InGameHolyWarStage : UIPageBase;
