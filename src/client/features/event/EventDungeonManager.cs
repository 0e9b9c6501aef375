/// <summary>The dungeons that are open for an event.</summary>
public partial class EventDungeonManager : Singleton<EventDungeonManager>
{
    public int SelectedEventGroupIndex { get; set; }

    public EventDungeonRuleData? GetEventDungeonRuleData(int mapIndex) => null;
}

public partial class EventDungeonRuleData
{
    public int EventGroupIndex { get; set; }
}

/// <summary>The events that have dungeons.</summary>
public partial class UIPage_EventDungeonLobby : UIPageBase;

/// <summary>The dungeons of one event.</summary>
public partial class UIPage_EventDungeon : UIPageBase
{
    public const int AttributeTab = 0;
    public const int RaidTab = 1;

    public static int InitialTabIndex { get; set; }
}
