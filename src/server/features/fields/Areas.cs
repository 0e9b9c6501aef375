namespace Server;

/// <summary>The areas of a host whose realm or state is no longer that of their row.</summary>
internal sealed class ChangedAreas : Dictionary<int, SC_AreaStates.AreaState>;

/// <summary>Whose the areas of a host are, and whether players may fight there.</summary>
internal sealed class Areas : Feature
{
    protected override void Register() => When<HostEntered>(entered =>
    {
        foreach (var states in entered.Actor.Host.State<ChangedAreas>().Values.Chunk(SC_AreaStates.MaxNumOfStates))
            entered.Actor.Send(new SC_AreaStates { numOfStates = states.Length, states = states });
    });

    /// <summary>Of the area that its client reported last.</summary>
    public static (AreaStateTypes State, E_REALM Realm) Around(PlayerActor actor) =>
        actor.Host.State<ChangedAreas>().TryGetValue(actor.AreaIndex, out var changed) ? ((AreaStateTypes)changed.state, changed.realm)
        : RowOf(actor) is { } row ? (row.State, row.Realm) : default;

    public static bool IsSafe(PlayerActor actor) => Around(actor).State is AreaStateTypes.Sanctuary or AreaStateTypes.Safety;

    /// <summary>By the same report; a camp of the other realm does not count.</summary>
    public static bool IsInCamp(PlayerActor actor) => RowOf(actor) is { Type: AreaTypes.Camp, Realm: var realm } && realm == actor.Realm;

    public static void Change(MapHost host, int areaId, E_REALM realm, E_REGION_STATE state)
    {
        var changed = new SC_AreaStates.AreaState { index = host.IndexOf(areaId), realm = realm, state = state };
        host.State<ChangedAreas>()[changed.index] = changed;
        host.Broadcast(new SC_AreaStates { numOfStates = 1, states = [changed] });
    }

    private static AreaData? RowOf(PlayerActor actor) =>
        actor.Host.World.Tables.Rows<AreaData>(actor.Host.Map).FirstOrDefault(area => actor.Host.IndexOf(area.ID) == actor.AreaIndex);
}
