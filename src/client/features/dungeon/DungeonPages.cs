/// <summary>The dungeons.</summary>
public partial class UIPage_Dungeon : UIPageBase;

/// <summary>The dungeons of the attributes.</summary>
public partial class UIPage_AttributeDungeon : UIPageBase;

/// <summary>The way into a dungeon.</summary>
public partial class UIPage_DungeonEnter : UIPageBase;

/// <summary>The way into a dungeon of an attribute.</summary>
public partial class UIPage_AttributeDungeonEnter : UIPageBase;

/// <summary>The events that have dungeons.</summary>
public partial class UIPage_EventDungeonLobby : UIPageBase;

/// <summary>The dungeons of one event.</summary>
public partial class UIPage_EventDungeon : UIPageBase
{
    public const int AttributeTab = 0;
    public const int RaidTab = 1;

    public static int InitialTabIndex { get; set; }
}
