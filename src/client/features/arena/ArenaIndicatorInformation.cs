/// <summary>Arena tickets to use, or rewards to take.</summary>
public partial class ArenaIndicatorInformation()
    : TicketIndicatorInformation(IndicatorTarget.Arena, E_CONTENT_TYPE.ARENA_PVP, E_TICKET_TYPE.ARENA_PVP);
