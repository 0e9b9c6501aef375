/// <summary>The fields that the realms fight for.</summary>
public partial class UIPage_ConflictList : UIPageBase;
