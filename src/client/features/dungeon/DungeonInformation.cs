/// <summary>Entries and stars of the instance dungeons.</summary>
public partial class IndunInformation;

/// <summary>Rewards and waves of the special dungeon that is being played.</summary>
public partial class SpecialDungeonInformation;

/// <summary>Entries left to the dungeons.</summary>
public partial class DungeonIndicatorInformation(IndicatorTarget target, E_CONTENT_TYPE contentLimit, E_TICKET_TYPE ticket)
    : TicketIndicatorInformation(target, contentLimit, ticket)
{
    public DungeonIndicatorInformation() : this(IndicatorTarget.Dungeon, E_CONTENT_TYPE.DUNGEON, E_TICKET_TYPE.DUNGEON) { }
}

/// <summary>Entries left to the dungeon of the day.</summary>
public partial class DungeonDailyIndicatorInformation()
    : TicketIndicatorInformation(IndicatorTarget.DungeonDaily, E_CONTENT_TYPE.WEEKDAY_DUNGEON, E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY);

/// <summary>Entries left to the elite dungeons.</summary>
public partial class DungeonEliteIndicatorInformation()
    : DungeonIndicatorInformation(IndicatorTarget.DungeonElite, E_CONTENT_TYPE.ELITE_DUNGEON, E_TICKET_TYPE.ELITE_DUNGEON);

/// <summary>Entries left to the event dungeons.</summary>
public partial class EventDungeonIndicatorInformation() : IndicatorInformation(IndicatorTarget.EventDungeon, E_CONTENT_TYPE.EVENT_DUNGEON);
