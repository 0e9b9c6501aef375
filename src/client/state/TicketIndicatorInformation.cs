/// <summary>A red dot that follows the tickets of its content.</summary>
public abstract class TicketIndicatorInformation(IndicatorTarget target, E_CONTENT_TYPE? contentLimit, E_TICKET_TYPE ticket)
    : TimeCheckIndicatorInformation(target, contentLimit)
{
    /// <summary>The realm may be another one by the time of the logout.</summary>
    private TicketInfos? m_Tickets;

    public E_TICKET_TYPE TicketType => ticket;
    /// <summary>
    /// Only OnTicketChanged writes the two counts; a logout leaves the last numbers standing.
    /// </summary>
    public int TicketCount { get; private set; }
    public int MaxTicketCount { get; private set; }

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        m_Tickets = UserDataStorage.AccountInfo.Value.SelectedRealm?.TicketInfos;
        // With getValue, OnTicketChanged runs at once, so the counts are filled before the base
        // class handles the login. Without a selected realm nothing is subscribed and the counts
        // stay as they were.
        m_Tickets?.AddTicketChangedCallback(TicketType, OnTicketChanged, getValue: true);
        base.OnPlayerLogin(characterObjectData);
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        m_Tickets?.RemoveTicketChangedCallback(TicketType, OnTicketChanged);
        m_Tickets = null;
        base.OnPlayerLogout(characterObjectData);
    }

    protected virtual void OnTicketCountChanged() { }

    private void OnTicketChanged(TicketInfos.TicketInfo info)
    {
        TicketCount = info.Count;
        MaxTicketCount = info.Max;
        // The counts are taken over even while no character is set; only the hook is held back, so
        // overrides can rely on CharacterObjectData.
        if (CharacterObjectData is not null)
            OnTicketCountChanged();
    }
}
