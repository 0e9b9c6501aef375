public partial class UIPage_ConflictList : UIPage_NotReady;

public partial class UIPage_Infiltration : UIPage_NotReady;
