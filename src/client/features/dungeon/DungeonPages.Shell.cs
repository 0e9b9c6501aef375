public partial class UIPage_Dungeon : UIPageBase;

public partial class UIPage_AttributeDungeon : UIPageBase;

public partial class UIPage_DungeonEnter : UIPageBase;

public partial class UIPage_AttributeDungeonEnter : UIPageBase;

public partial class UIPage_EventDungeonLobby : UIPageBase;

public partial class UIPage_EventDungeon : UIPageBase
{
    /// <summary>
    /// Equal to the starting value of InitialTabIndex, so this tab is the default.
    /// </summary>
    public const int AttributeTab = 0;
    public const int RaidTab = 1;

    /// <summary>
    /// Static, so a value set before a page exists is kept and shared by all its instances.
    /// </summary>
    public static int InitialTabIndex { get; set; }
}
