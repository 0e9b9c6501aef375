/// <summary>The way into a dungeon of an attribute.</summary>
public partial class UIPage_AttributeDungeonEnter : UIPageBase;
