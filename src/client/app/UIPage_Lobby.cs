/// <summary>The lobby.</summary>
public partial class UIPage_Lobby : UIPageBase;
