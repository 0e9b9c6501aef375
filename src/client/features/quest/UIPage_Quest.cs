/// <summary>The quests, by their kinds.</summary>
public partial class UIPage_Quest : UIPageBase;
