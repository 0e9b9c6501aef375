namespace Server;

/// <summary>The running hosts: players enter and leave them.</summary>
internal sealed class Hosts : Feature
{
    private const int PlacesOnRing = 6, ActorsOnPage = 20;
    private const float ArmsLength = 1.5f;

    private static readonly TimeSpan TimeToReconnect = TimeSpan.FromSeconds(8);

    private readonly List<MapHost> running = [];
    private readonly Dictionary<Player, (MapHost Host, Pos3D Position, uint? Health)> loading = [];
    private long lastSerial;

    public IReadOnlyList<MapHost> Running => running;

    protected override void Register()
    {
        On<CS_HostLoadingComplete>(FinishLoading);
        On<CS_DisconnectHost>(Disconnect);
        When<CharacterLeaving>(leaving => Leave(leaving.Player));
    }

    /// <summary>Those who are on the host, and those who are loading its map.</summary>
    public IEnumerable<Player> Guests(MapHost host) =>
        host.Players.Select(actor => actor.Player).Concat(loading.Where(place => place.Value.Host == host).Select(place => place.Key));

    /// <summary>Where the player is, or whose map he is loading.</summary>
    public MapHost? HostOf(Player player) => player.Actor?.Host ?? loading.GetValueOrDefault(player).Host;

    public MapHost Open(SceneData map, HostRules rules)
    {
        var host = new MapHost(World, ++lastSerial, map, rules);
        rules.Open(host);
        running.Add(host);
        World.Raise(new HostOpened(host));
        return host;
    }

    /// <summary>The place, or the nearest one around it where nobody stands or is about to: friends who arrive together see each other.</summary>
    /// <param name="mover">Who goes there; where he stands now is free for him.</param>
    public Pos3D FreePlaceAt(MapHost host, Pos3D place, CharacterActor? mover = null)
    {
        List<Pos3D> taken = [.. host.Actors.OfType<CharacterActor>().Where(actor => actor != mover).Select(actor => actor.Position), .. loading.Values.Where(guest => guest.Host == host).Select(guest => guest.Position)];
        for (var i = 0; i <= 2 * PlacesOnRing; i++)
        {
            var free = PlaceAround(place, i);
            if (!taken.Exists(other => other.DistanceTo(free) < ArmsLength / 2))
                return free;
        }
        return place;
    }

    /// <summary>On rings around the place; 0 is the place itself.</summary>
    public static Pos3D PlaceAround(Pos3D place, int index)
    {
        var (ring, turn) = ((index + PlacesOnRing - 1) / PlacesOnRing, MathF.Tau * index / PlacesOnRing);
        return new(place.fX + ring * ArmsLength * MathF.Sin(turn), place.fY, place.fZ + ring * ArmsLength * MathF.Cos(turn));
    }

    /// <summary>Takes the player off the present host and keeps a place on this one while the client loads. For the reply to a join.</summary>
    /// <param name="health">That he comes with, 0 for one who lay there dead; all of it when null.</param>
    public ClientHostEntryInfo Invite(Player player, MapHost host, Pos3D position, uint? health = null)
    {
        Leave(player, next: host);
        loading.Add(player, (host, position, health));
        host.EmptySince = null;
        World.Raise(new HostInvited(player, host));
        return World.Fill(player.Character, new ClientHostEntryInfo
        {
            mapIndex = (uint)host.Map.SceneID,
            charNo = player.Character.Number,
            startPos = position,
            characterPreset = World.Fill(player.Character, new Share.CharacterPreset()),
            statusData = World.Get<Stats>().Of(player.Character),
        });
    }

    /// <summary>Puts an invited player on the host; the newcomer and those who are there appear to each other.</summary>
    /// <param name="mayStillLoad"><inheritdoc cref="PlayerActor.MayStillLoad" path="/summary"/></param>
    private void Enter(Player player, bool mayStillLoad = false)
    {
        var (host, position, health) = loading[player];
        loading.Remove(player);
        var actor = new PlayerActor(host, player) { Position = position, MayStillLoad = mayStillLoad };
        var former = host.FindGone(actor.Id);
        // The others may still see him marked as lost, also when he started the game anew.
        if (former is not null)
            host.Broadcast(new SC_FieldReconnectUser { charNo = player.Character.Number, isConnect = true });
        player.Actor = host.Add(actor);
        if (former is PlayerActor fighter)
            actor.FightOnFor(fighter);
        actor.Health = Math.Min(health ?? actor.MaxHealth, actor.MaxHealth);
        host.Broadcast(new SC_ActorSpawn { actorInfo = actor.Describe() });
        foreach (var other in host.Players.Where(other => other != actor))
            actor.Send(new SC_ActorSpawn { actorInfo = other.Describe() });

        World.Raise(new HostEntered(actor));
        World.Raise(new Deed(actor.Character, DeedKind.Entered, host.Map.SceneID));
    }

    /// <summary>He may be there no longer: his client tells him, and joins his last field.</summary>
    public void Expel(Player player)
    {
        Leave(player);
        player.Send(new SC_LeaveField { eResult = E_RESULT.REASON_LEAVE_KICK });
    }

    private void FinishLoading(Player player, CS_HostLoadingComplete request)
    {
        var early = player.Actor is { MayStillLoad: true } actor ? actor : null;
        if (early is not null)
        {
            // He comes anew, and has not left: whoever waits for those who lost the line waits for him.
            player.HasLostConnection = true;
            Invite(player, early.Host, early.Position, early.Health);
            player.HasLostConnection = false;
        }

        var isInvited = loading.ContainsKey(player);
        player.Send(new SC_HostLoadingComplete { result = isInvited ? E_RESULT.SUCCESSED : E_RESULT.FAILED });
        if (isInvited)
            Enter(player);
    }

    /// <summary>Puts a player who reconnected back where he was, as his client still shows the map.</summary>
    public void Return(Player player, MapHost host, Pos3D position, uint? health)
    {
        Invite(player, host, position, health);
        player.Send(new SC_FieldReconnectUser { charNo = player.Character.Number, isConnect = true });
        // His client keeps whom it knows as they were: new gear, that they are back too, or that another client moves them now, would pass it by.
        foreach (var other in host.Actors.OfType<CharacterActor>())
            player.Send(new SC_ActorRemove { actorId = other.Id });
        Enter(player, mayStillLoad: true);
        ListAll(player.Actor!);
    }

    /// <summary>His client still shows those who died or left while the line was down. What is on no page goes, but characters go one by one.</summary>
    private static void ListAll(PlayerActor actor)
    {
        foreach (var id in actor.Host.Gone)
            actor.Send(new SC_ActorRemove { actorId = id });

        var pages = actor.Host.Actors.Where(other => other is not CharacterActor && other.IsShownTo(actor)).Chunk(ActorsOnPage).DefaultIfEmpty([]).ToList();
        foreach (var (number, page) in pages.Index())
        {
            actor.Send(new SC_ActorList
            {
                infoCount = (short)page.Length,
                actorInfo = [.. page.Select(static other => other.Describe())],
                pageSeq = (short)number,
                isLast = number == pages.Count - 1,
            });
        }
    }

    private void Disconnect(Player player, CS_DisconnectHost request)
    {
        var whereabouts = player.Character.State<Whereabouts>();
        if (HostOf(player) is not null)
            whereabouts.LeftAt = Clock.Now;
        Leave(player);
        // A lost line leads no longer back to it.
        whereabouts.AwayOn = 0;
        player.Send(new SC_LeaveField { eResult = E_RESULT.SUCCESSED });
    }

    /// <param name="next">Goes on, though it may be empty for the moment.</param>
    private void Leave(Player player, MapHost? next = null)
    {
        if (loading.Remove(player, out var place) && player.IsLoggingOut)
            World.Raise(new LostOnTheWay(new PlayerActor(place.Host, player) { Position = place.Position }));
        if (player.Actor is { } actor)
        {
            player.Actor = null;
            actor.Host.Remove(actor);
            if (player.HasLostConnection)
                LeaveMark(actor);
            else
                actor.Host.Broadcast(new SC_ActorRemove { actorId = actor.Id });
            World.Raise(new HostLeft(actor));
        }

        foreach (var host in running.Where(host => host != next && IsEmpty(host)).ToList())
        {
            if (host.Rules.Afterlife == TimeSpan.Zero)
                End(host);
            else if (host.EmptySince is null)
                EndLater(host);
        }
    }

    /// <summary>The others see him stand there for a while, marked as one who may come back.</summary>
    private static void LeaveMark(PlayerActor actor)
    {
        actor.Host.Broadcast(new SC_FieldReconnectUser { charNo = actor.Character.Number, isConnect = false });
        actor.Host.After(TimeToReconnect, () =>
        {
            if (actor.Host.Find(actor.Id) is null)
                actor.Host.Broadcast(new SC_ActorRemove { actorId = actor.Id });
        });
    }

    private bool IsEmpty(MapHost host) => host.Players.Count == 0 && !loading.Values.Any(place => place.Host == host);

    private void EndLater(MapHost host)
    {
        var since = host.EmptySince = Clock.Now;
        host.After(host.Rules.Afterlife, () =>
        {
            if (host.EmptySince == since)
                End(host);
        });
    }

    private void End(MapHost host)
    {
        host.HasEnded = true;
        running.Remove(host);
        host.Rules.OnClosed();
    }
}
