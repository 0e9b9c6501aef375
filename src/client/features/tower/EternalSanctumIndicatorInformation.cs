/*
 * Works the dot out anew whenever a ticket count or the guild data changes. Login binds these
 * sources through WhileLoggedIn and then checks once, so the dot is set before the first change
 * arrives.
 */
using Engine;

/// <summary>The red dot of the tower: there is a ticket left, the player's own or one for his guild's floor.</summary>
public sealed class EternalSanctumIndicatorInformation() : TimeCheckIndicatorInformation(IndicatorTarget.EternalSanctum, E_CONTENT_TYPE.TOWER_SINGLE)
{
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Bind(DungeonAccess.Tickets, E_TICKET_TYPE.TOWER_SINGLE, OnTicketChanged);
        WhileLoggedIn.Bind(DungeonAccess.Tickets, E_TICKET_TYPE.TOWER_GUILD, OnTicketChanged);
        WhileLoggedIn.Listen(UserDataStorage.GuildInfo, (_, _) => CheckIndicatorState());
        CheckIndicatorState();
    }

    private void OnTicketChanged(TicketInfos.TicketInfo _) => CheckIndicatorState();

    private void CheckIndicatorState()
    {
        var (tickets, isInGuild) = (DungeonAccess.Tickets, UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        // A guild ticket counts for members only: with no ticket of his own and one for the guild,
        // a player without a guild gets no dot.
        SetIndicatorState(tickets.GetCount(E_TICKET_TYPE.TOWER_SINGLE) > 0 || isInGuild && tickets.GetCount(E_TICKET_TYPE.TOWER_GUILD) > 0
            ? IndicatorState.Attention
            : IndicatorState.No);
    }
}
