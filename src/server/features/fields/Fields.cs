namespace Server;

/// <summary>The field that a character was in last.</summary>
internal sealed class Whereabouts
{
    /// <summary>0 before the first.</summary>
    public int Map { get; set; }

    public int Channel { get; set; } = 1;

    /// <summary>Where a reconnect puts the character back.</summary>
    public Pos3D? Position { get; set; }

    /// <summary>With how much health; all of it when null.</summary>
    public uint? Health { get; set; }

    /// <summary>The serial of the host that the character has left the fields for; 0 while it is in one.</summary>
    public long AwayOn { get; set; }

    /// <summary>When the player left his last host by himself; null while he is on one, or should be.</summary>
    public DateTime? LeftAt { get; set; }

    /// <summary>Replaces the start position of the next field, once.</summary>
    public Pos3D? Arrival { get; set; }
}

/// <summary>The open world: characters join its fields and towns, and return to their camps.</summary>
internal sealed class Fields : Feature
{
    private const int AnyChannel = 0;

    /// <summary>A server that dies puts nobody back by more.</summary>
    private static readonly TimeSpan Beat = TimeSpan.FromSeconds(5);

    /// <summary>Who has left a host asks for the next at once, even if the line takes his request with it. Later he is in the lobby.</summary>
    private static readonly TimeSpan TimeToGoOn = TimeSpan.FromMinutes(1);

    private Hosts Hosts => World.Get<Hosts>();
    private Channels Channels => World.Get<Channels>();

    protected override void Register()
    {
        On<CS_JoinField>(Join);
        On<CS_TownJoin>((player, request) => player.Send(ForTown(
            Travel(player, request.ruleIndex, request.isSelectChannel ? (int)request.hostDisplayIndex : AnyChannel, E_FIELD_JOIN_TYPE.REALM))));
        On<CS_JoinFieldFollow>((player, request) => player.Send(Follow(player, request.destCharNo, request.fieldJoinType)));
        On<CS_TownJoinFollow>((player, request) => player.Send(ForTown(Follow(player, request.destCharNo, request.fieldJoinType))));
        OnInHost<CS_ReturnCampJump>(ReturnToCamp);

        // The client waits for its first field without asking.
        When<CharacterSelected>(selected => Begin(selected.Player), order: int.MaxValue);
        When<Reconnected>(reconnected => Return(reconnected.Player), order: int.MinValue);
        When<HostInvited>(invited =>
        {
            var whereabouts = invited.Player.Character.State<Whereabouts>();
            (whereabouts.AwayOn, whereabouts.LeftAt) = (IsAtHome(invited.Host, invited.Player.Character) ? 0 : invited.Host.Serial, null);
        });
        When<HostEntered>(TellState);
        When<HostLeft>(static left => RememberPosition(left.Actor));
        World.Every(Beat, () => World.Players.ConvertAll(static player => player.Actor).OfType<PlayerActor>().ToList().ForEach(RememberPosition));

        Fills((Character character, ref InvenCharacter record) => record.lastFieldMapIndex = (uint)character.State<Whereabouts>().Map);
        Fills((Character character, ref SC_CharacterSelect reply) => reply.lastPlayMapIndex = (uint)character.State<Whereabouts>().Map);
        Fills((Character character, ref SC_Reconnect reply) => reply.mapIndex = IsInField(character.State<Whereabouts>()) ? HomeOf(character) : 0);
    }

    /// <summary>The map, if it is a field or town that the character's realm may enter.</summary>
    public SceneData? FindOpen(int map, Character character) =>
        Tables.Find<SceneData>(map) is { } row && row.IsField() && row.IsOpenFor(character.Realm) && new MapPlaces(Tables, row).HasStart ? row : null;

    /// <summary>Into a field of the other realm. His own one stays the one to come back to.</summary>
    public SC_JoinField Smuggle(Player player, SceneData map)
    {
        var host = Channels.HostOf(map, Channels.Recommend(map, player));
        return Describe(host, player.Character.Realm, E_FIELD_JOIN_TYPE.REALM, Hosts.Invite(player, host, Hosts.FreePlaceAt(host, ((FieldRules)host.Rules).Places.CampOf(player.Character.Realm))));
    }

    /// <summary>The host is a field, and his realm may be there.</summary>
    private static bool IsAtHome(MapHost host, Character character) => host.Rules is FieldRules && host.Map.IsOpenFor(character.Realm);

    private bool IsInField(Whereabouts last) => last.AwayOn == 0 && (last.LeftAt is not { } left || Clock.Now - left < TimeToGoOn);

    private void Join(Player player, CS_JoinField request)
    {
        var reply = Travel(player, (int)request.dwMapIndex, request.isSelectChannel ? (int)request.hostDisplayIndex : AnyChannel, request.fieldJoinType);

        // For another room of the same map the client waits to be let go first.
        if (reply.eResult == E_RESULT.SUCCESSED && request.fieldJoinType == E_FIELD_JOIN_TYPE.REALM_EXTRA)
            player.Send(new SC_LeaveField { eResult = E_RESULT.SUCCESSED });
        player.Send(reply);
    }

    private int HomeOf(Character character) => FindOpen(character.State<Whereabouts>().Map, character)?.SceneID
        ?? Tables.Config(character.Realm == E_REALM.TARSK ? "FirstMapTarsk" : "FirstMapHollin").IntValue;

    private void Begin(Player player)
    {
        if (World.Get<Runs>().TryLeadBack(player))
            return;
        player.Send(FindOpen(HomeOf(player.Character), player.Character) is { } map
            ? Admit(player, Channels.HostOf(map, Channels.Recommend(map, player)), E_FIELD_JOIN_TYPE.REALM, position: null)
            : new SC_JoinField { eResult = E_RESULT.FAILED_CANNOT_ENTER_FIELD, fieldJoinType = E_FIELD_JOIN_TYPE.REALM });
    }

    private SC_JoinField Follow(Player player, long character, E_FIELD_JOIN_TYPE type)
    {
        if (type == E_FIELD_JOIN_TYPE.REVENGE)
            return Pursue(player, character);
        if (World.Accounts.FindCharacter(character) is not { } followed || !World.Get<Summons>().MayFollow(player.Character, followed, type))
            return new() { eResult = E_RESULT.FAILED_NOT_EXIST_USER, fieldJoinType = type };
        return FieldOf(character) is var (map, channel)
            ? Travel(player, map, channel, type)
            : new() { eResult = E_RESULT.FAILED_CANNOT_JOINALBE_FIELD, fieldJoinType = type };
    }

    /// <summary>It costs something, but only who arrives pays.</summary>
    private SC_JoinField Pursue(Player player, long character)
    {
        var revenges = World.Get<Revenges>();
        var place = FieldOf(character) ?? (World.Accounts.FindCharacter(character) is { } resident ? World.Get<Rivals>().PlaceOf(resident) : null);
        var result = place is var (map, _) ? revenges.CheckJourney(player.Character, character, Tables.Find<SceneData>(map)!) : E_RESULT.FAILED_NOT_EXIST_USER;
        if (result != E_RESULT.SUCCESSED)
            return new() { eResult = result, fieldJoinType = E_FIELD_JOIN_TYPE.REVENGE };

        var reply = Travel(player, place!.Value.Map, place.Value.Channel, E_FIELD_JOIN_TYPE.REVENGE);
        if (reply.eResult == E_RESULT.SUCCESSED)
            revenges.PayJourney(player);
        return reply;
    }

    private (int Map, int Channel)? FieldOf(long character) =>
        Hosts.Running.FirstOrDefault(host => host.Players.Any(other => other.Character.Number == character)) is { Rules: FieldRules field } host
            ? (host.Map.SceneID, field.Channel)
            : null;

    private SC_JoinField Travel(Player player, int mapIndex, int channel, E_FIELD_JOIN_TYPE type)
    {
        var (character, last) = (player.Character, player.Character.State<Whereabouts>());
        var isSameMap = mapIndex == last.Map;
        if (FindOpen(mapIndex, character) is not { } map || (!isSameMap && character.Level < map.LimitLevel))
            return new() { eResult = E_RESULT.FAILED_CANNOT_ENTER_FIELD, fieldJoinType = type };

        channel = channel == AnyChannel ? Channels.Recommend(map, player) : channel;
        if (Refusal(player, map, channel) is { } refusal)
            return new() { eResult = refusal, fieldJoinType = type };

        // On another channel the character stands where it stood, unless it lay there dead.
        var (here, health) = player.Actor is { } actor && IsAtHome(actor.Host, character) ? (PlaceOf(actor), actor.Health) : (last.Position, last.Health);
        var host = Channels.HostOf(map, channel);
        return Admit(player, host, type, !isSameMap ? ((FieldRules)host.Rules).Places.ArrivalFrom(last.Map, character.Realm) : health == 0 ? null : here);
    }

    private E_RESULT? Refusal(Player player, SceneData map, int channel)
    {
        if (!Channels.Exists(map, channel))
            return E_RESULT.FAILED_NOT_EXIST_FIELD;
        if (player.Actor?.Host is { Rules: FieldRules field } host && host.Map == map && field.Channel == channel)
            return E_RESULT.FAILED_ALREADY_SAME_FIELD;
        return Channels.IsFull(map, channel, player.Character.Realm) ? E_RESULT.FAILED_CANNOT_ENTER_PLAYER_SLOT : null;
    }

    /// <summary>The client loads the map now; the character enters when that is done.</summary>
    /// <param name="position">Null for its camp.</param>
    private SC_JoinField Admit(Player player, MapHost host, E_FIELD_JOIN_TYPE type, Pos3D? position)
    {
        var (field, realm, last) = ((FieldRules)host.Rules, player.Character.Realm, player.Character.State<Whereabouts>());
        var entry = Hosts.Invite(player, host, last.Arrival ?? Hosts.FreePlaceAt(host, position ?? field.Places.CampOf(realm)));
        (last.Map, last.Channel, last.Position, last.Health, last.Arrival) = (host.Map.SceneID, field.Channel, entry.startPos, null, null);
        return Describe(host, realm, type, entry);
    }

    private static SC_JoinField Describe(MapHost host, E_REALM realm, E_FIELD_JOIN_TYPE type, ClientHostEntryInfo entry)
    {
        var field = (FieldRules)host.Rules;
        return new()
        {
            eResult = E_RESULT.SUCCESSED,
            fieldSn = host.Serial,
            serverIndex = ServerNames.Domain,
            hostDisplayIndex = (uint)field.Channel,
            returnCampAreaIndex = (uint)host.IndexOf(field.Places.CampAreaOf(realm)),
            fieldJoinType = type,
            clientHostEntryInfo = entry,
        };
    }

    private static SC_TownJoin ForTown(SC_JoinField reply) => new()
    {
        result = reply.eResult,
        serverIndex = reply.serverIndex,
        hostDisplayIndex = reply.hostDisplayIndex,
        fieldSn = reply.fieldSn,
        ruleIndex = (int)reply.clientHostEntryInfo.mapIndex,
        clientHostEntryInfo = reply.clientHostEntryInfo,
    };

    /// <summary>The client still shows the map, so the character enters at once.</summary>
    private void Return(Player player)
    {
        var last = player.Character.State<Whereabouts>();
        if (!IsInField(last) || FindOpen(last.Map, player.Character) is not { } map)
            return;

        var host = Channels.HostOf(map, last.Channel);
        Hosts.Return(player, host, last.Position ?? ((FieldRules)host.Rules).Places.CampOf(player.Character.Realm), last.Health);
    }

    /// <summary>The client chooses its kind of play by this.</summary>
    private static void TellState(HostEntered entered)
    {
        if (entered.Actor.Host is { Rules: FieldRules, Map: var map })
            entered.Actor.Send(new SC_FieldInfo { state = map.IsTown() ? FIELD_STATE.TOWN_PLAY : FIELD_STATE.NORMAL });
    }

    private void ReturnToCamp(PlayerActor actor, CS_ReturnCampJump request)
    {
        if (actor.IsDead || request.mapIndex != actor.Host.Map.SceneID)
        {
            actor.Player.Refuse<SC_ReturnCampJump>(E_RESULT.FAILED_INVALID_USER_HOST_STATE);
            return;
        }
        PutIntoCamp(actor, ReturnCampJumpReason.DEFAULT);
    }

    public void PutIntoCamp(PlayerActor actor, ReturnCampJumpReason reason)
    {
        Vehicles.Abandon(actor);
        actor.Position = Hosts.FreePlaceAt(actor.Host, actor.Host.Rules.CampOf(actor), actor);
        actor.Host.Broadcast(new SC_ActorWarp { actorId = actor.Id, warpedPos = actor.Position });
        actor.Send(new SC_ReturnCampJump
        {
            eResult = E_RESULT.SUCCESSED,
            mapIndex = (uint)actor.Host.Map.SceneID,
            returnCampAreaIndex = (uint)actor.Host.IndexOf(new MapPlaces(Tables, actor.Host.Map).CampAreaOf(actor.Realm)),
            reason = reason,
        });
    }

    private static void RememberPosition(PlayerActor actor)
    {
        if (!IsAtHome(actor.Host, actor.Character))
            return;
        var whereabouts = actor.Character.State<Whereabouts>();
        (whereabouts.Position, whereabouts.Health) = (PlaceOf(actor), actor.Health);
    }

    /// <summary>Where it stands, or will land.</summary>
    private static Pos3D PlaceOf(PlayerActor actor) => actor.AirRoute is { } volume
        ? actor.Host.World.Tables.Rows<MapAirRouteData>(actor.Host.Map).Last(point => point.GroupRefVolume == volume).Position.ToPos3D()
        : actor.Position;
}
