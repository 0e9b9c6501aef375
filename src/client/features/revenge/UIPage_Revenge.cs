/// <summary>Those who won against the player.</summary>
public partial class UIPage_Revenge : UIPageBase;
