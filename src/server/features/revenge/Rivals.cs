namespace Server;

/// <summary>
/// Residents who roam the fields that both realms share, so that a player who is alone meets an enemy there. For each player in
/// war mode one of the other realm comes who is a little stronger. While he fights, that player's client moves him.
/// </summary>
internal sealed class Rivals : Feature
{
    private const int Channel = 1, LevelsAbove = 2;
    private const float Sight = 18, Leash = 45, Beat = 7, Pace = 3;

    private static readonly TimeSpan Tick = TimeSpan.FromSeconds(0.5), TimeDead = TimeSpan.FromSeconds(40);

    private SceneData? Border => field ??= Tables.Rows<SceneData>().FirstOrDefault(IsShared);

    protected override void Register()
    {
        When<HostOpened>(opened =>
        {
            if (IsHome(opened.Host))
                opened.Host.Every(Tick, () => Think(opened.Host));
        });
        When<HostEntered>(entered =>
        {
            if (IsHome(entered.Actor.Host))
                entered.Actor.Show(RivalsOn(entered.Actor.Host));
        });
        When<HostLeft>(left =>
        {
            foreach (var rival in RivalsOn(left.Actor.Host).Where(rival => rival.Owner == left.Actor).ToList())
                Release(rival);
        });
        When<Died>(died =>
        {
            if (died.Victim is StandIn rival && IsHome(rival.Host))
                rival.Host.After(TimeDead, () => rival.Host.Remove(rival));
        });
    }

    /// <summary>Map and channel of a resident, who is there even when nobody sees it; null for all others.</summary>
    public (int Map, int Channel)? PlaceOf(Character character) => Border is { } map && Residents.Includes(World, character) ? (map.SceneID, Channel) : null;

    private static bool IsShared(SceneData map) => map is { AllowPKMode: true, IsRevenge: > 0, CanEnterRealm: E_REALM.NONE };

    private static bool IsHome(MapHost host) => host.Rules is FieldRules { Channel: Channel } && IsShared(host.Map);

    private static IEnumerable<StandIn> RivalsOn(MapHost host) => IsHome(host) ? host.Actors.OfType<StandIn>() : [];

    private void Think(MapHost host)
    {
        foreach (var player in host.Players.Where(Revenges.IsAtWar).ToList())
        {
            if (!RivalsOn(host).Any(rival => rival.Realm != player.Realm))
                Send(host, player);
        }
        foreach (var rival in RivalsOn(host).Where(rival => !rival.IsDead).ToList())
            Think(rival);
    }

    /// <summary>He whom the player pursues comes before others.</summary>
    private void Send(MapHost host, PlayerActor player)
    {
        var enemies = World.Get<Residents>().All.Where(resident => resident.Realm != player.Realm).ToList();
        var target = player.Character.State<Grudges>().Target;
        var enemy = enemies.Find(resident => resident.Number == target) ?? enemies.MinBy(resident => Math.Abs(resident.Level - player.Character.Level - LevelsAbove))!;
        var rival = host.Add(new StandIn(host, enemy) { Position = HomeOf(host, enemy.Realm) });
        rival.Health = rival.MaxHealth;
        host.Broadcast(new SC_ActorSpawn { actorInfo = rival.Describe() });
    }

    /// <summary>Before the camp of his enemies.</summary>
    private static Pos3D HomeOf(MapHost host, E_REALM realm)
    {
        var places = ((FieldRules)host.Rules).Places;
        var (own, other) = (places.CampOf(realm), places.CampOf(realm == E_REALM.TARSK ? E_REALM.HOLLIN : E_REALM.TARSK));
        return other.Towards(own, other.DistanceTo(own) / 5);
    }

    private static void Think(StandIn rival)
    {
        var home = HomeOf(rival.Host, rival.Realm);
        if (rival.Owner is { } prey)
        {
            if (!IsPrey(rival, prey) || rival.Position.DistanceTo(home) > Leash)
                Release(rival);
            return;
        }

        if (rival.Host.Players.FirstOrDefault(player => IsPrey(rival, player) && player.Position.DistanceTo(rival.Position) <= Sight) is { } found)
            HandOver(rival, found);
        else
            Patrol(rival, home);
    }

    private static bool IsPrey(StandIn rival, PlayerActor player) => !player.IsDead && rival.IsEnemyOf(player);

    private static void Patrol(StandIn rival, Pos3D home)
    {
        // Up and down before the camp, a walk each way.
        var turn = rival.Host.World.Clock.Epoch / 8 % 2 == 0 ? Beat : -Beat;
        var goal = home with { fZ = home.fZ + turn };
        Vitals.Heal(rival, rival.MaxHealth / 20);
        if (rival.Position.DistanceTo(goal) < 1)
            return;
        rival.Host.Broadcast(new SC_ActorMove { actorId = rival.Id, pos = rival.Position, posTarget = goal });
        rival.Position = rival.Position.Towards(goal, Pace * (float)Tick.TotalSeconds);
    }

    private static void Release(StandIn rival) => HandOver(rival, null);

    /// <summary>Clients make the character anew for that.</summary>
    private static void HandOver(StandIn rival, PlayerActor? owner)
    {
        rival.Owner = owner;
        rival.Host.Broadcast(new SC_ActorRemove { actorId = rival.Id });
        rival.Host.Broadcast(new SC_ActorSpawn { actorInfo = rival.Describe() });
    }
}
