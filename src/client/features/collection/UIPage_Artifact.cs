/// <summary>The artifacts.</summary>
public partial class UIPage_Artifact : UIPageBase;
