/// <summary>Entries left to the dungeons.</summary>
public partial class DungeonIndicatorInformation(IndicatorTarget target, E_CONTENT_TYPE contentLimit, E_TICKET_TYPE ticket)
    : TicketIndicatorInformation(target, contentLimit, ticket)
{
    /// <summary>
    /// Passes the ordinary dungeon's target, content type and ticket to the primary constructor;
    /// derived indicators call that constructor directly with their own three values.
    /// </summary>
    public DungeonIndicatorInformation() : this(IndicatorTarget.Dungeon, E_CONTENT_TYPE.DUNGEON, E_TICKET_TYPE.DUNGEON) { }
}
