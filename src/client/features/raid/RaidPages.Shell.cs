public partial class UIPage_EternalSanctum : UIPage_NotReady;

public partial class UIPage_DimensionRaid : UIPage_NotReady;
