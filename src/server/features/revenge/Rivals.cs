using System.Numerics;

namespace Server;

/// <summary>
/// Residents who roam the fields that both realms share, so that a player who is alone meets an enemy there. For each player in
/// war mode one of the other realm comes who is about as strong as he. When the realms fight over the field, these go home.
/// </summary>
internal sealed class Rivals : Feature
{
    private const int Channel = 1;

    /// <summary>Metres in a tick; he walks faster.</summary>
    private const float StepsNearer = 1;

    /// <summary>From the middle of a camp. His beat stays outside it, too.</summary>
    private const float OutsideCamp = 32;

    private static readonly TimeSpan Tick = TimeSpan.FromSeconds(0.5), TimeDead = TimeSpan.FromSeconds(40), Truce = TimeSpan.FromMinutes(3);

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
                rival.HandOver(null);
        });
        When<Died>(died =>
        {
            if (died.Victim is Rival rival && IsHome(rival.Host))
                rival.Host.After(TimeDead, rival.Dismiss);
        });
    }

    /// <summary>Map and channel of a resident, who is there even when nobody sees it, but not while the realms fight over it, or he fights elsewhere; null for all others.</summary>
    public (int Map, int Channel)? PlaceOf(Character character) =>
        Border is { } map && Residents.Includes(World, character) && !World.Get<Conflicts>().IsFoughtOver(map) && World.Get<Residents>().MayBeOn(map, character) ? (map.SceneID, Channel) : null;

    /// <summary>Whom a player looks for on the field that he stands on is there, as he was told.</summary>
    public void Attend(MapHost host, Character sought)
    {
        if (IsHome(host) && PlaceOf(sought) is not null && !RivalsOn(host).Any(rival => rival.Character.Number == sought.Number))
            Send(host, sought);
    }

    private static bool IsShared(SceneData map) => map is { AllowPKMode: true, IsRevenge: > 0, CanEnterRealm: E_REALM.NONE };

    private static bool IsHome(MapHost host) => host.Rules is FieldRules { Channel: Channel } && IsShared(host.Map);

    private static IEnumerable<Rival> RivalsOn(MapHost host) => IsHome(host) ? host.Actors.OfType<Rival>() : [];

    private void Think(MapHost host)
    {
        if (Conflicts.ConflictOn(host) is { IsFought: true })
        {
            RivalsOn(host).ToList().ForEach(static rival => rival.Dismiss());
            return;
        }

        foreach (var player in host.Players.Where(Revenges.IsAtWar).ToList())
        {
            if (FindMissing(host, player) is { } enemy)
                Send(host, enemy);
        }
        foreach (var rival in RivalsOn(host).Where(rival => !rival.IsDead).ToList())
        {
            Seek(host, rival);
            rival.Roam(Tick);
        }
    }

    private static void Send(MapHost host, Character enemy) => Rival.Send(new Hunter(host, enemy) { Home = HomeOf(host, enemy.Realm) });

    /// <summary>He draws nearer to who is at war outside the camps, so that nobody waits for him in vain.</summary>
    private static void Seek(MapHost host, Rival rival)
    {
        var sought = host.Players.Where(rival.IsPrey).MinBy(player => player.Position.DistanceTo(rival.Home));
        if (rival.Owner is not null || sought is null)
            return;

        // Around the camp, not through it.
        var (camp, nearer) = (host.Rules.CampOf(sought), rival.Home.Towards(sought.Position, StepsNearer));
        var detour = Math.Max(1, OutsideCamp / nearer.DistanceTo(camp));
        rival.Home = Vector3.Lerp(camp.ToVector3(), nearer.ToVector3(), detour).ToPos3D();
    }

    /// <summary>Who was killed is left alone for a while, unless he pursues somebody or strikes first.</summary>
    private static bool IsSpared(PlayerActor player)
    {
        var grudges = player.Character.State<Grudges>();
        var killed = grudges.Recent.Concat(grudges.Remembered).Select(static killer => killer.Time).DefaultIfEmpty().Max();
        return grudges.Target == 0 && player.Host.World.Clock.Epoch - killed < Truce.TotalSeconds && ServerClock.ToEpoch(player.LastDuel) <= killed;
    }

    private sealed class Hunter(MapHost host, Character character) : Rival(host, character)
    {
        /// <summary>A blow would take who waits for a match out of the queue.</summary>
        public override bool IsPrey(PlayerActor player) =>
            base.IsPrey(player) && !IsSpared(player) && !player.Host.World.Get<Matcher>().IsExpected(player.Character);
    }

    /// <summary>
    /// Whom the player pursues is there in any case; otherwise one enemy is enough. It is the one who killed him last: the player's client asks for that one,
    /// and would have two hunt him.
    /// </summary>
    private Character? FindMissing(MapHost host, PlayerActor player)
    {
        var rivals = RivalsOn(host).Where(rival => rival.Realm != player.Realm).ToList();
        var grudges = player.Character.State<Grudges>();
        if (rivals.Count > 0 && (grudges.Target == 0 || rivals.Exists(rival => rival.Character.Number == grudges.Target)))
            return null;

        var enemies = World.Get<Residents>().All.FindAll(resident => resident.Realm != player.Realm && PlaceOf(resident) is not null);
        var target = enemies.Find(resident => resident.Number == grudges.Target);
        return target is not null || rivals.Count > 0 ? target
            : enemies.Find(resident => resident.Number == grudges.Recent.LastOrDefault()?.Number)
            ?? World.Get<Residents>().FindEqual(player.Character);
    }

    /// <summary>Before the camp of his enemies.</summary>
    private static Pos3D HomeOf(MapHost host, E_REALM realm)
    {
        var places = ((FieldRules)host.Rules).Places;
        return places.CampOf(realm == E_REALM.TARSK ? E_REALM.HOLLIN : E_REALM.TARSK).Towards(places.CampOf(realm), OutsideCamp);
    }
}
