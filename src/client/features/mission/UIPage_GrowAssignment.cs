/// <summary>What a character may do next to grow.</summary>
public partial class UIPage_GrowAssignment : UIPageBase;
