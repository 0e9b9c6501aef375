/// <summary>The main menu.</summary>
public partial class UIPage_MainMenu : UIPageBase;
