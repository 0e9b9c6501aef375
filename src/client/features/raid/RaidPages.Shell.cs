public partial class UIPage_DungeonPartyRaid : UIPageBase;

public partial class UIPage_InGameGenocideDungeonStage : UIPageBase;

public partial class UIPage_EternalSanctum : UIPageBase;
