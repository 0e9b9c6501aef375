/// <summary>Entries left to the dungeon of the day.</summary>
public partial class DungeonDailyIndicatorInformation()
    : TicketIndicatorInformation(IndicatorTarget.DungeonDaily, E_CONTENT_TYPE.WEEKDAY_DUNGEON, E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY);
