/// <summary>The stories, to be read and seen again.</summary>
public partial class UIPage_Story : UIPageBase;
