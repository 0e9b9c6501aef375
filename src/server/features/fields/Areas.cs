namespace Server;

/// <summary>The areas of a host whose realm or state is no longer that of their row.</summary>
internal sealed class ChangedAreas : Dictionary<int, SC_AreaStates.AreaState>;

/// <summary>Whose the areas of a host are, and whether players may fight there.</summary>
internal sealed class Areas : Feature
{
    /// <summary>How far one may have gone on since his client told his place.</summary>
    private const float Tolerance = 6;

    private readonly Dictionary<string, MapAreas> maps = [];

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

    /// <summary>The safest where he stands, whatever his client says. Some maps have none.</summary>
    public static (AreaStateTypes State, E_REALM Realm) Around(PlayerActor actor) =>
        On(actor.Host).At(actor.Position).Select(area => StateOf(actor.Host, actor.Host.IndexOf(area.ID))).DefaultIfEmpty().MaxBy(static area => area.State);

    public static bool IsSafe(PlayerActor actor) => Around(actor).State is AreaStateTypes.Sanctuary or AreaStateTypes.Safety;

    /// <summary>A camp of the other realm does not count.</summary>
    public static bool IsInCamp(PlayerActor actor) => RowOf(actor.Host, actor.AreaIndex) is { Type: AreaTypes.Camp, Realm: var realm } && realm == actor.Realm && IsIn(actor, actor.AreaIndex);

    public static bool IsWarp(PlayerActor actor, Pos3D to) => On(actor.Host).IsWarp(actor.Position, to);

    /// <summary>Whether he can be in the area that his client has reported.</summary>
    /// <param name="index">What messages call it.</param>
    public static bool IsIn(PlayerActor actor, int index) => On(actor.Host).IsNear(index - actor.Host.IndexOf(0), actor.Position, Tolerance);

    /// <inheritdoc cref="IsIn"/>
    public static bool IsInZone(PlayerActor actor, int zoneId) =>
        actor.Host.World.Tables.Rows<ZoneData>(actor.Host.Map).First(zone => zone.ID == zoneId) is var zone && actor.Position.DistanceTo(zone.Position.ToPos3D()) <= zone.ChaseRadius + Tolerance;

    /// <summary>Tells everybody there, if that is new.</summary>
    public static void Change(MapHost host, int areaId, E_REALM realm, E_REGION_STATE state)
    {
        var changed = new SC_AreaStates.AreaState { index = host.IndexOf(areaId), realm = realm, state = state };
        if (StateOf(host, changed.index) == ((AreaStateTypes)state, realm))
            return;
        host.State<ChangedAreas>()[changed.index] = changed;
        host.Broadcast(new SC_AreaStates { numOfStates = 1, states = [changed] });
    }

    private static MapAreas On(MapHost host)
    {
        var maps = host.World.Get<Areas>().maps;
        return maps.GetValueOrDefault(host.Map.MapObjectFile) ?? (maps[host.Map.MapObjectFile] = new(host.World.Tables, host.World.Settings.Scenes, host.Map));
    }

    private static (AreaStateTypes State, E_REALM Realm) StateOf(MapHost host, int index) =>
        host.State<ChangedAreas>().TryGetValue(index, out var changed) ? ((AreaStateTypes)changed.state, changed.realm)
        : RowOf(host, index) is { } row ? (row.State, row.Realm) : default;

    private static AreaData? RowOf(MapHost host, int index) =>
        host.World.Tables.Rows<AreaData>(host.Map).FirstOrDefault(area => host.IndexOf(area.ID) == index);
}
