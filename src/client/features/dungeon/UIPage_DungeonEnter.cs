/// <summary>The way into a dungeon.</summary>
public partial class UIPage_DungeonEnter : UIPageBase;
