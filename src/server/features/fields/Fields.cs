namespace Server;

/// <summary>The field that a character was in last.</summary>
internal sealed class Whereabouts
{
    /// <summary>0 before the first.</summary>
    public int Map { get; set; }

    /// <summary>Where a reconnect puts the character back.</summary>
    public Pos3D? Position { get; set; }

    /// <summary>Replaces the start position of the next field, once.</summary>
    public Pos3D? Arrival { get; set; }
}

/// <summary>The open world: each map is one host for everybody who is there.</summary>
internal sealed class Fields : Feature
{
    private Hosts Hosts => World.Get<Hosts>();

    protected override void Register()
    {
        On<CS_JoinField>((player, request) => Join(player, (int)request.dwMapIndex, request.fieldJoinType));

        // The client waits for its first field without asking.
        When<CharacterSelected>(selected => Join(selected.Player, HomeOf(selected.Player.Character), E_FIELD_JOIN_TYPE.REALM), order: int.MaxValue);
        When<Reconnected>(reconnected => Return(reconnected.Player), order: int.MinValue);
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

    private Pos3D? StartOf(SceneData map) => Tables.Rows<MapObjectRow>(map.MapObjectFile + "_Obj")
        .Where(row => row.MapObjectType == MapObjectData.DataType.StartPos)
        .MinBy(row => row.ID)?.Position.ToPos3D();

    private MapHost HostOf(SceneData map) =>
        Hosts.Running.FirstOrDefault(host => host.Map == map && host.Rules is FieldRules) ?? Hosts.Open(map, new FieldRules());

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
        (whereabouts.Map, whereabouts.Position, whereabouts.Arrival) = (mapIndex, entry.startPos, null);
        player.Send(new SC_JoinField
        {
            eResult = E_RESULT.SUCCESSED,
            fieldSn = host.Serial,
            serverIndex = ServerNames.Domain,
            hostDisplayIndex = 1,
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
        Hosts.Enter(player);
    }

    private static void RememberPosition(HostLeft left)
    {
        if (left.Actor.Host.Rules is FieldRules)
            left.Actor.Character.State<Whereabouts>().Position = left.Actor.Position;
    }
}
