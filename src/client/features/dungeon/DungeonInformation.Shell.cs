public partial class IndunInformation
{
    /// <summary>
    /// The result is null for any index, so a caller must handle a missing entry before reading
    /// stars.
    /// </summary>
    public IndunEntryInfo? GetEntryInfoByMapIndex(int mapIndex) => null;
}

public partial class SpecialDungeonInformation
{
    /// <summary>
    /// Starts at zero and changes through its setter, which accepts any value, negative ones
    /// included.
    /// </summary>
    public int CurWaveCount { get; set; }

    public void IncreaseWaveCount() { }

    public void AddReward(SC_KillMobReward reward) { }
}

public partial class DungeonIndicatorInformation(IndicatorTarget target, E_CONTENT_TYPE contentLimit, E_TICKET_TYPE ticket)
    : TicketIndicatorInformation(target, contentLimit, ticket)
{
    /// <summary>
    /// Fills in the ordinary dungeon's three values. The elite indicator skips this constructor and
    /// hands its own target, content type and ticket to the primary one.
    /// </summary>
    public DungeonIndicatorInformation() : this(IndicatorTarget.Dungeon, E_CONTENT_TYPE.DUNGEON, E_TICKET_TYPE.DUNGEON) { }
}

public partial class DungeonDailyIndicatorInformation()
    : TicketIndicatorInformation(IndicatorTarget.DungeonDaily, E_CONTENT_TYPE.WEEKDAY_DUNGEON, E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY);

public partial class DungeonEliteIndicatorInformation()
    : DungeonIndicatorInformation(IndicatorTarget.DungeonElite, E_CONTENT_TYPE.ELITE_DUNGEON, E_TICKET_TYPE.ELITE_DUNGEON);

public partial class EventDungeonIndicatorInformation() : IndicatorInformation(IndicatorTarget.EventDungeon, E_CONTENT_TYPE.EVENT_DUNGEON);
