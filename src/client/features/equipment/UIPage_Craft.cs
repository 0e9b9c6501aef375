/// <summary>Crafting.</summary>
public partial class UIPage_Craft : UIPageBase;
