namespace Server;

/// <summary>The areas of a host whose realm or state is no longer that of their row.</summary>
internal sealed class ChangedAreas : Dictionary<int, SC_AreaStates.AreaState>;

/// <summary>Whose the areas of a host are, and whether players may fight there.</summary>
internal sealed class Areas : Feature
{
    protected override void Register()
    {
        When<HostEntered>(entered =>
        {
            foreach (var states in entered.Actor.Host.State<ChangedAreas>().Values.Chunk(SC_AreaStates.MaxNumOfStates))
                entered.Actor.Send(new SC_AreaStates { numOfStates = states.Length, states = states });
        });
        When<RegionEntered>(static entered =>
        {
            foreach (var hunter in entered.Actor.Host.Actors.OfType<Rival>().Where(rival => rival.Owner == entered.Actor))
                hunter.TellArea();
        });
    }

    /// <summary>Of the area that its client reported last.</summary>
    public static (AreaStateTypes State, E_REALM Realm) Around(PlayerActor actor) => StateOf(actor.Host, actor.AreaIndex);

    public static bool IsSafe(PlayerActor actor) => Around(actor).State is AreaStateTypes.Sanctuary or AreaStateTypes.Safety;

    /// <summary>By the same report; a camp of the other realm does not count.</summary>
    public static bool IsInCamp(PlayerActor actor) => RowOf(actor.Host, actor.AreaIndex) is { Type: AreaTypes.Camp, Realm: var realm } && realm == actor.Realm;

    /// <summary>Tells everybody there, if that is new.</summary>
    public static void Change(MapHost host, int areaId, E_REALM realm, E_REGION_STATE state)
    {
        var changed = new SC_AreaStates.AreaState { index = host.IndexOf(areaId), realm = realm, state = state };
        if (StateOf(host, changed.index) == ((AreaStateTypes)state, realm))
            return;
        host.State<ChangedAreas>()[changed.index] = changed;
        host.Broadcast(new SC_AreaStates { numOfStates = 1, states = [changed] });
    }

    private static (AreaStateTypes State, E_REALM Realm) StateOf(MapHost host, int index) =>
        host.State<ChangedAreas>().TryGetValue(index, out var changed) ? ((AreaStateTypes)changed.state, changed.realm)
        : RowOf(host, index) is { } row ? (row.State, row.Realm) : default;

    private static AreaData? RowOf(MapHost host, int index) =>
        host.World.Tables.Rows<AreaData>(host.Map).FirstOrDefault(area => host.IndexOf(area.ID) == index);
}
