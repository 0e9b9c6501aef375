namespace Server;

/// <summary>The field that a character was in last.</summary>
internal sealed class Whereabouts
{
    /// <summary>0 before the first.</summary>
    public int Map { get; set; }

    /// <summary>Where a reconnect puts the character back.</summary>
    public Pos3D? Position { get; set; }

    /// <summary>With how much health; all of it when null.</summary>
    public uint? Health { get; set; }

    /// <summary>Replaces the start position of the next field, once.</summary>
    public Pos3D? Arrival { get; set; }
}

/// <summary>The open world: each map is one host for everybody who is there.</summary>
internal sealed class Fields : Feature
{
    /// <summary>Every field has its camp in its first area, around the start position.</summary>
    private const int CampArea = 1;

    private Hosts Hosts => World.Get<Hosts>();

    protected override void Register()
    {
        On<CS_JoinField>((player, request) => Join(player, (int)request.dwMapIndex, request.fieldJoinType));
        OnInHost<CS_ReturnCampJump>(ReturnToCamp);
        OnInHost<CS_ShowMeAllInvokedMapEvents>((actor, _) => actor.Send(new SC_ShowMeAllInvokedMapEvents { result = E_RESULT.SUCCESSED }));

        // The client waits for its first field without asking.
        When<CharacterSelected>(selected => Join(selected.Player, HomeOf(selected.Player.Character), E_FIELD_JOIN_TYPE.REALM), order: int.MaxValue);
        When<Reconnected>(reconnected => Return(reconnected.Player), order: int.MinValue);
        When<HostEntered>(TellState);
        When<HostLeft>(RememberPosition);

        Fills((Character character, ref InvenCharacter record) => record.lastFieldMapIndex = (uint)character.State<Whereabouts>().Map);
        Fills((Character character, ref SC_CharacterSelect reply) => reply.lastPlayMapIndex = (uint)character.State<Whereabouts>().Map);
        Fills((Character character, ref SC_Reconnect reply) => reply.mapIndex = HomeOf(character));
    }

    /// <summary>The map, if it is a field that the character may enter.</summary>
    public SceneData? FindOpen(int map, Character character) =>
        Tables.Find<SceneData>(map) is { } row && row.IsField() && row.IsOpenFor(character.Realm) && StartOf(row) is not null ? row : null;

    private int HomeOf(Character character) => FindOpen(character.State<Whereabouts>().Map, character)?.SceneID
        ?? Tables.Config(character.Realm == E_REALM.TARSK ? "FirstMapTarsk" : "FirstMapHollin").IntValue;

    private Pos3D? StartOf(SceneData map) => Tables.Rows<MapObjectData>(map)
        .Where(row => row.MapObjectType == MapObjectData.DataType.StartPos)
        .MinBy(row => row.ID)?.Position.ToPos3D();

    private MapHost HostOf(SceneData map) =>
        Hosts.Running.FirstOrDefault(host => host.Map == map && host.Rules is FieldRules) ?? Hosts.Open(map, new FieldRules(StartOf(map)!.Value));

    /// <summary>The client loads the map now; the character enters when that is done.</summary>
    private void Join(Player player, int mapIndex, E_FIELD_JOIN_TYPE type)
    {
        if (FindOpen(mapIndex, player.Character) is not { } map)
        {
            player.Send(new SC_JoinField { eResult = E_RESULT.FAILED_CANNOT_ENTER_FIELD, fieldJoinType = type });
            return;
        }

        var (host, whereabouts) = (HostOf(map), player.Character.State<Whereabouts>());
        var entry = Hosts.Invite(player, host, whereabouts.Arrival ?? StartOf(map)!.Value);
        (whereabouts.Map, whereabouts.Position, whereabouts.Health, whereabouts.Arrival) = (mapIndex, entry.startPos, null, null);
        player.Send(new SC_JoinField
        {
            eResult = E_RESULT.SUCCESSED,
            fieldSn = host.Serial,
            serverIndex = ServerNames.Domain,
            hostDisplayIndex = 1,
            returnCampAreaIndex = (uint)host.IndexOf(CampArea),
            fieldJoinType = type,
            clientHostEntryInfo = entry,
        });
    }

    /// <summary>The client still shows the map, so the character enters at once.</summary>
    private void Return(Player player)
    {
        var whereabouts = player.Character.State<Whereabouts>();
        if (FindOpen(whereabouts.Map, player.Character) is not { } map)
            return;
        Hosts.Invite(player, HostOf(map), whereabouts.Position ?? StartOf(map)!.Value);
        Hosts.Enter(player, whereabouts.Health);
    }

    /// <summary>The client chooses its kind of play by this.</summary>
    private static void TellState(HostEntered entered)
    {
        if (entered.Actor.Host is { Rules: FieldRules, Map: var map })
            entered.Actor.Send(new SC_FieldInfo { state = map.IsTown() ? FIELD_STATE.TOWN_PLAY : FIELD_STATE.NORMAL });
    }

    private static void ReturnToCamp(PlayerActor actor, CS_ReturnCampJump request)
    {
        if (actor.IsDead || request.mapIndex != actor.Host.Map.SceneID)
        {
            actor.Player.Refuse<SC_ReturnCampJump>(E_RESULT.FAILED_INVALID_USER_HOST_STATE);
            return;
        }

        actor.Position = actor.Host.Rules.CampOf(actor);
        actor.Host.Broadcast(new SC_ActorWarp { actorId = actor.Id, warpedPos = actor.Position });
        actor.Send(new SC_ReturnCampJump
        {
            eResult = E_RESULT.SUCCESSED,
            mapIndex = request.mapIndex,
            returnCampAreaIndex = (uint)actor.Host.IndexOf(CampArea),
        });
    }

    private static void RememberPosition(HostLeft left)
    {
        if (left.Actor.Host.Rules is not FieldRules)
            return;
        var whereabouts = left.Actor.Character.State<Whereabouts>();
        (whereabouts.Position, whereabouts.Health) = (left.Actor.Position, left.Actor.Health);
    }
}
