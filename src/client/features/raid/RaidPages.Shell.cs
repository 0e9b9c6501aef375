public partial class UIPage_DungeonPartyRaid : UIPageBase;

public partial class UIPage_EternalSanctum : UIPageBase;

public partial class UIPage_DimensionRaid : UIPageBase;
