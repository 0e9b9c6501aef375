using System.Text.Json.Serialization;
using static E_REALM;

namespace Server;

/// <summary>What one character has done in a conflict.</summary>
internal sealed class ConflictFighter
{
    public long Number { get; init; }
    [JsonIgnore] public Character Character { get; set; } = null!;
    public bool IsPlayer { get; init; }

    /// <inheritdoc cref="Prize.StaysUntil"/>
    public DateTime StaysUntil { get; set; }
    public int Kills { get; set; }
    public int Assists { get; set; }
    public int Deaths { get; set; }

    /// <summary>Of those whom the fight is about.</summary>
    public int Monsters { get; set; }
    public long Damage { get; set; }
    public long Healed { get; set; }

    /// <summary>That it has taken part.</summary>
    public int Seconds { get; set; }
}

/// <summary>The fighters of a conflict and their places. Residents fill the ranks of a realm that has too few.</summary>
internal sealed class ConflictRanks(RealmFight conflict)
{
    /// <summary>Until one who has fallen on a field stands up by himself.</summary>
    public const int SecondsDead = 10;

    private const int LeastFighters = 2, SecondsAlone = 20;

    private readonly Dictionary<long, ConflictFighter> fighters = [];

    /// <summary>Who has hurt whom since the victim last stood up.</summary>
    private readonly Dictionary<uint, HashSet<long>> attackers = [];

    /// <summary>When each fell last, by his actor id: he keeps that when he loses his line and comes back.</summary>
    private readonly Dictionary<uint, DateTime> falls = [];
    private int secondsAlone;

    private MapHost Host => conflict.Host;

    public List<ConflictFighter> Fighters => [.. fighters.Values];

    /// <summary>They have fought before the server died.</summary>
    public void Restore(IEnumerable<ConflictFighter> earlier)
    {
        foreach (var fighter in earlier)
        {
            if (Host.World.Accounts.FindCharacter(fighter.Number) is { } character)
                (fighter.Character, fighters[fighter.Number]) = (character, fighter);
        }
    }

    public ConflictFighter? Find(Character character) => fighters.GetValueOrDefault(character.Number);

    /// <summary>Only those who take part have a place here, whoever else fights on the field.</summary>
    public ConflictFighter? FighterOf(Actor actor)
    {
        if (actor.Fighter is not { } character || !conflict.Includes(character))
            return null;
        if (!fighters.TryGetValue(character.Character.Number, out var fighter))
            fighters.Add(character.Character.Number, fighter = new() { Number = character.Character.Number, Character = character.Character, IsPlayer = character is PlayerActor });
        return fighter;
    }

    public bool IsWaiting(PlayerActor fallen) => Host.World.Clock.Now < falls.GetValueOrDefault(fallen.Id).AddSeconds(SecondsDead);

    public void CountSecond()
    {
        foreach (var fighter in conflict.Fighters.Select(FighterOf).OfType<ConflictFighter>().ToList())
            (fighter.Seconds, fighter.StaysUntil) = (fighter.Seconds + 1, DateTime.MaxValue);
    }

    public void OnAttacked(Attacked attacked)
    {
        if (attacked.Victim is not CharacterActor || FighterOf(attacked.Victim) is null || FighterOf(attacked.Attacker) is not { } attacker)
            return;
        attacker.Damage += attacked.Amount;
        (attackers.GetValueOrDefault(attacked.Victim.Id) ?? (attackers[attacked.Victim.Id] = [])).Add(attacker.Character.Number);
    }

    public void OnHealed(Healed healed) => FighterOf(healed.Actor)?.Healed += healed.Amount;

    /// <summary>The realm that the kill counts for; null when it counts for none.</summary>
    public E_REALM? OnDied(Died died)
    {
        if (died.Victim is not CharacterActor victim || FighterOf(victim) is not { } fallen)
            return null;

        fallen.Deaths++;
        attackers.Remove(victim.Id, out var helpers);
        if (Host.Rules is FieldRules)
            StandUpLater(victim);
        if (FighterOf(died.Killer) is not { } killer || killer.Character.Realm == victim.Realm)
            return null;

        killer.Kills++;
        foreach (var helper in (helpers ?? []).Where(helper => helper != killer.Character.Number))
            fighters[helper].Assists++;
        return killer.Character.Realm;
    }

    public ConflictStat[] Describe(E_REALM realm) =>
    [
        .. Order(realm).Select((fighter, index) => new ConflictStat
        {
            realm = realm,
            characterIndex = (int)fighter.Character.Class,
            charNo = fighter.Character.Number,
            userNick = fighter.Character.Name,
            killCount = (short)fighter.Kills,
            assistCount = (short)fighter.Assists,
            deathCount = (short)fighter.Deaths,
            mobKillCount = (short)fighter.Monsters,
            sumOfDamage = fighter.Damage,
            sumOfHeal = fighter.Healed,
            contributePoint = fighter.Kills * 2 + fighter.Assists,
            // By kills: who has none has no place.
            orderNoTotal = (byte)(fighter.Kills == 0 ? 0 : Math.Min(index + 1, byte.MaxValue)),
        }),
    ];

    public ConflictResult ResultOf(ConflictFighter fighter, int totalSeconds) => new()
    {
        playSeconds = fighter.Seconds,
        totalPlaySeconds = totalSeconds,
        killCount = (short)fighter.Kills,
        assistCount = (short)fighter.Assists,
        deathCount = (short)fighter.Deaths,
        mobKillCount = (short)fighter.Monsters,
        sumOfDamage = fighter.Damage,
        sumOfHeal = fighter.Healed,
        orderNoBasedOnKill = PlaceBy(fighter, static other => other.Kills),
        orderNoBasedOnAssist = PlaceBy(fighter, static other => other.Assists),
        orderNoBasedOnDamage = PlaceBy(fighter, static other => other.Damage),
        orderNoBasedOnHeal = PlaceBy(fighter, static other => other.Healed),
        orderNoTotal = PlaceOf(fighter),
    };

    /// <summary>Among the fighters of his realm.</summary>
    public byte PlaceOf(ConflictFighter fighter) => (byte)Math.Min(Order(fighter.Character.Realm).IndexOf(fighter) + 1, byte.MaxValue);

    /// <summary>When a player has waited for others, both realms get enough people to fight, first of all where he is.</summary>
    public void Fill(IReadOnlyList<Pos3D> posts)
    {
        var players = conflict.Fighters.OfType<PlayerActor>().ToList();
        if (players.Count == 0 || posts.Count == 0)
            return;

        var sides = players.CountBy(static player => player.Realm).ToList();
        var least = Math.Max(sides.Count == 1 ? LeastFighters : 1, sides.Max(static side => side.Value));
        var isShort = new[] { TARSK, HOLLIN }.Any(realm => Host.Actors.OfType<CharacterActor>().Count(actor => actor.Realm == realm && conflict.Includes(actor)) < least);
        secondsAlone = isShort ? secondsAlone + 1 : 0;
        if (secondsAlone < SecondsAlone)
            return;

        var (nearest, strength) = (posts.OrderBy(post => post.DistanceTo(players[0].Position)).ToList(), Host.World.Get<Stats>().StrengthOf(players[0].Character));
        foreach (var realm in new[] { TARSK, HOLLIN })
        {
            var missing = least - Host.Actors.OfType<CharacterActor>().Count(actor => actor.Realm == realm && conflict.Includes(actor));
            var residents = Host.World.Get<Residents>().Free(strength, realm);
            foreach (var (index, resident) in residents.Take(Math.Max(0, missing)).ToList().Index())
                Seat(new StandIn(Host, resident), nearest[index % nearest.Count], players);
        }
    }

    /// <summary>Who has left moves nobody any more.</summary>
    public void OnLeft(PlayerActor actor)
    {
        foreach (var standIn in Host.Actors.OfType<StandIn>().Where(standIn => standIn.Owner == actor).ToList())
            standIn.Obey(conflict.Fighters.OfType<PlayerActor>().FirstOrDefault() ?? Host.Players.FirstOrDefault());
    }

    /// <summary>From now on those who lie dead choose their way back, as anywhere else.</summary>
    public void EndWaits() => falls.Clear();

    /// <summary>The fight is over: the residents go home.</summary>
    public void Dismiss()
    {
        foreach (var standIn in Host.Actors.OfType<StandIn>().ToList())
        {
            Host.Remove(standIn);
            Host.Broadcast(new SC_ActorRemove { actorId = standIn.Id });
        }
    }

    /// <summary>Among the fighters of his realm, as they are listed beside the result; 0 for who has nothing to show.</summary>
    private byte PlaceBy(ConflictFighter fighter, Func<ConflictFighter, long> figure) =>
        figure(fighter) == 0 ? (byte)0 : (byte)Math.Min(Order(fighter.Character.Realm).OrderByDescending(figure).ToList().IndexOf(fighter) + 1, byte.MaxValue);

    private List<ConflictFighter> Order(E_REALM realm) =>
        [.. fighters.Values.Where(fighter => fighter.Character.Realm == realm).OrderByDescending(static fighter => fighter.Kills).ThenByDescending(static fighter => fighter.Damage)];

    /// <summary>Around the middle of his post, where players are led to.</summary>
    private void Seat(StandIn standIn, Pos3D post, List<PlayerActor> players)
    {
        Host.Add(standIn);
        var place = Hosts.PlaceAround(post, Host.Actors.OfType<StandIn>().Count());
        (standIn.Home, standIn.Position, standIn.Health) = (place, Host.World.Get<Hosts>().FreePlaceAt(Host, place, standIn), standIn.MaxHealth);
        standIn.Obey(players.FirstOrDefault());
    }

    /// <summary>Unless he has paid meanwhile or is gone, or all is over.</summary>
    private void StandUpLater(CharacterActor victim)
    {
        var fell = falls[victim.Id] = Host.World.Clock.Now;
        Host.After(TimeSpan.FromSeconds(SecondsDead), () =>
        {
            if (falls.GetValueOrDefault(victim.Id) != fell)
                return;
            if (Host.Find(victim.Id) is PlayerActor { IsDead: true } player)
                Host.World.Get<Revival>().StandUp(player, ResurrectPos.NEAREST_REVIVE_POS, ResurrectCostType.NONE);
            else if (Host.Find(victim.Id) is StandIn { IsDead: true } standIn)
                standIn.StandUp(standIn.Home);
        });
    }
}
