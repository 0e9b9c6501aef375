/// <summary>Sets of equipment and skills to change between.</summary>
public partial class UIPage_Preset : UIPageBase;
