/// <summary>The moonstones.</summary>
public partial class UIPage_Moonstone : UIPageBase;
