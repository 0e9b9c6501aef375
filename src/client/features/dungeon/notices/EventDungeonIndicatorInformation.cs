/// <summary>The red dot of the event dungeons: an open group has a star reward waiting, or a dungeon that the player has tickets for.</summary>
public sealed class EventDungeonIndicatorInformation() : IndicatorInformation(IndicatorTarget.EventDungeon, E_CONTENT_TYPE.EVENT_DUNGEON)
{
    /// <summary>
    /// Read through the singleton at each use, so no reference to the manager is kept here.
    /// </summary>
    private static EventDungeonManager Events => EventDungeonManager.instance;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        // Each of these sources leads to the same full recheck, so the handlers may fire in any
        // order and ignore what they are passed. A new condition in the checks below needs its own
        // source here, or the dot stays stale until another one fires.
        WhileLoggedIn.Listen(UserDataStorage.IndunInfo, (_, _) => CheckIndicatorState());
        WhileLoggedIn.Add(Events.OnEventGroupOpenStateChagned, CheckIndicatorState);
        WhileLoggedIn.Add(Events.OnEventDungeonDisplayStateChagned, CheckIndicatorState);
        WhileLoggedIn.Add(Events.OnEventDungeonOpenStateChagned, CheckIndicatorState);
        WhileLoggedIn.Add(Events.OnEventDungeonEnterCountLimitStateChagned, CheckIndicatorState);
        WhileLoggedIn.Bind(DungeonAccess.Tickets, E_TICKET_TYPE.EVENT_ELITE_DUNGEON, _ => CheckIndicatorState());
        WhileLoggedIn.Bind(DungeonAccess.Tickets, E_TICKET_TYPE.EVENT_RAID, _ => CheckIndicatorState());
    }

    /// <summary>The server's word names no group, so the counters decide.</summary>
    public void SetHasReward(bool hasReward) => CheckIndicatorState();

    /// <summary>
    /// One reason is enough, and the cheaper-to-explain star reward is asked first; the two dungeon
    /// kinds follow only when it is false.
    /// </summary>
    public IndicatorState GetEventDungeonGroupIndicatorState(int eventGroupIndex) =>
        HasStarReward(eventGroupIndex) || HasEnterableDungeon(eventGroupIndex, E_DUNGEON_TYPE.ELITE) || HasEnterableDungeon(eventGroupIndex, E_DUNGEON_TYPE.PARTY_RAID)
            ? IndicatorState.Attention
            : IndicatorState.No;

    /// <summary>
    /// A group without display data, or one that is not open, gives false before its progress is
    /// read, so stars left in a closed group raise no dot.
    /// </summary>
    public bool HasStarReward(int eventGroupIndex) =>
        Events.GetEventDungeonDisplayData(eventGroupIndex) is { IsOpened: true } && UserDataStorage.IndunInfo.Value.GetEventProgress(eventGroupIndex).CanClaim;

    /// <summary>
    /// Both halves must hold: an open dungeon below its entry limit, and at least one ticket of the
    /// matching type. Three open dungeons with 0 tickets give false, and so do 5 tickets when each
    /// dungeon is at its limit. A kind other than ELITE would map to the raid ticket, but
    /// OpenDungeons returns nothing for kinds it doesn't know, so the ticket isn't asked.
    /// </summary>
    public bool HasEnterableDungeon(int eventGroupIndex, E_DUNGEON_TYPE indunType) =>
        OpenDungeons(eventGroupIndex, indunType).Any(static rule => !rule.IsEnterCountLimited)
        && DungeonAccess.Tickets.GetCount(indunType == E_DUNGEON_TYPE.ELITE ? E_TICKET_TYPE.EVENT_ELITE_DUNGEON : E_TICKET_TYPE.EVENT_RAID) > 0;

    /// <summary>The group has a dungeon of that kind to show. When its entries are used up, its card tells when they come back.</summary>
    public bool IsDungeonCount(int eventGroupIndex, E_DUNGEON_TYPE indunType) => OpenDungeons(eventGroupIndex, indunType).Any();

    /// <summary>
    /// Callers get an empty sequence, not null, for another kind, an unknown group or a closed one.
    /// The filter is lazy, so the display and open flags are read when a caller enumerates it.
    /// </summary>
    private static IEnumerable<EventDungeonRuleData> OpenDungeons(int eventGroupIndex, E_DUNGEON_TYPE indunType) =>
        indunType is E_DUNGEON_TYPE.ELITE or E_DUNGEON_TYPE.PARTY_RAID && Events.GetEventDungeonRuleDataCollection(eventGroupIndex) is { DisplayData.IsOpened: true } group
            ? group.GetEventDungeonRuleDatas(indunType).Where(static rule => rule is { IsDisplaying: true, IsOpened: true })
            : [];

    /// <summary>
    /// Walks the groups of the display table and stops at the first that wants attention. The
    /// result is Attention or No; this check never sets New.
    /// </summary>
    private void CheckIndicatorState() => SetIndicatorState(
        EventDungeonDisplayDataTable.instance.Groups.Any(group => GetEventDungeonGroupIndicatorState(group.EventGroupIndex) == IndicatorState.Attention)
            ? IndicatorState.Attention
            : IndicatorState.No);
}
