/*
 * Runs one castle siege on top of Battle, from the gathering to the announcement of the winner.
 * OnGathering leads through preparation and scene to Fight, whose one-second Watch groups
 * residents, alarms guards and may send a commander without a player to the throne. Count turns
 * deaths into points, tickets and fallen standards. The throne, the last standard and the timer
 * lead to End, and OnEnded then settles the castle through Sieges. Methods here index the parties
 * by place: an attacker stands at the index of its camp and the defender at
 * SiegePlayParty.DEFENSE, so the list must keep that order.
 */
using static FIELD_STATE;

namespace Server;

/// <summary>
/// The fight for a castle. The attackers break a gate, and their commander takes the throne; who holds out until the siege closes, or
/// brings down the standards of all attackers, keeps it.
/// </summary>
internal sealed class SiegeRun(int castle, DateTime plays, DateTime closes, SiegeRuleData rule, SiegeMapRuleData map, IReadOnlyList<SiegeParty> parties)
    : Battle([.. parties.Select(static party => party.Side)])
{
    /// <summary>
    /// The scene fills the last five seconds before the fight, and players have two minutes after
    /// the end before they are sent home.
    /// </summary>
    private const int SecondsOfScene = 5, SecondsToLeave = 120;
    /// <summary>
    /// Waits of the fallen, handed out by SecondsToStandUp; the last two are for residents.
    /// </summary>
    private const int SecondsOfPlayers = 10, SecondsOfDefenders = 20, SecondsOfAttackers = 40;
    /// <summary>
    /// Points go to the killer's party and raise its level. Tickets come with fallen objects, not
    /// with fighters or vehicles.
    /// </summary>
    private const int PointsPerFighter = 20, PointsPerGuard = 30, PointsPerGate = 60, PointsPerStandard = 80, TicketsPerObject = 2;

    /// <summary>So near to the throne one who has no player takes it, though he leaves players some minutes to come before him.</summary>
    private const float ThroneReach = 5;
    /// <summary>
    /// Counted from the planned start of the fight, not from the arrival of the first player.
    /// </summary>
    private static readonly TimeSpan TimeForPlayers = TimeSpan.FromMinutes(5);

    /// <summary>
    /// Keyed by character number. Who has no entry yet reads as zero kills, since GetValueOrDefault
    /// gives a default pair.
    /// </summary>
    private readonly Dictionary<long, (int Fighters, int Objects)> kills = [];

    /// <summary>The defenders, unless somebody takes the throne.</summary>
    private SiegeParty? winner;

    public int Castle => castle;

    /// <summary>Lets in whoever was invited, whatever his office.</summary>
    public long Key { get; } = Random.Shared.NextInt64(1, long.MaxValue);

    protected override TimeSpan TimeToReturn => TimeSpan.FromMinutes(3);

    /// <summary>It goes on while a lone player is away.</summary>
    public override TimeSpan Afterlife => State != RunState.Over && closes > World.Clock.Now ? closes - World.Clock.Now : TimeSpan.FromSeconds(1);

    protected override E_SQUAD_TYPE SquadType => E_SQUAD_TYPE.SIEGEWAR_SUQAD;

    protected override int[] SquadAreas => map.SquadAreaIndices;

    /// <summary>
    /// Outside the playing phase nobody is an enemy, the throne is closed and deaths count for
    /// nothing.
    /// </summary>
    protected override bool IsFighting => Phase == SIEGE_WAR_PLAYING;

    /// <summary>
    /// Sieges.Open adds the parties in the order of SiegePlayParty, which makes the place usable as
    /// an index.
    /// </summary>
    private SiegeParty Defender => parties[(int)SiegePlayParty.DEFENSE];

    /// <summary>
    /// One fallen gate is enough. A gate that Host.Find does not find counts as closed, because
    /// null does not match the pattern.
    /// </summary>
    private bool HasOpenGate => map.DefenseStatusBoardIndex.Any(gate => Host.Find((uint)gate % SceneManager.SERVER_SCENEID_BASE_NUMBER) is { IsDead: true });

    /// <summary>
    /// The position in this array is also the attacker's position in parties: a match with
    /// AttackCampMobIndex2 gives 1, thus parties[1]. SideOf, Count and OnBegun rely on it.
    /// </summary>
    private int[] Camps => [map.AttackCampMobIndex1, map.AttackCampMobIndex2, map.AttackCampMobIndex3];

    /// <summary>
    /// Throws when the character is on no side, so callers must pass somebody who is enlisted.
    /// </summary>
    public SiegeParty PartyOf(Character character) => parties.First(party => party.Side.Has(character));

    /// <summary>
    /// Null for a guild that has no part in this siege.
    /// </summary>
    public SiegeParty? PartyOf(Guild guild) => parties.FirstOrDefault(party => party.Guild == guild);

    /// <summary>As soon as there are enough, a hired fighter gives up his place for each member who comes.</summary>
    public void Enlist(SiegeParty party, Character member)
    {
        // Counted after the new member is in, so a party that just reaches LineUpSize keeps its
        // hired fighters, and the next member displaces one. With no hired StandIn left the party
        // simply grows.
        party.Fighters.Add(member);
        if (party.Fighters.Count > SiegeParty.LineUpSize)
            Host.Actors.OfType<StandIn>().FirstOrDefault(standIn => party.HasHired(standIn.Character))?.Dismiss();
    }

    /// <summary>The guild's players who are there, or on their way.</summary>
    public int CountPlayers(SiegeParty party) => World.Get<Hosts>().Guests(Host).Count(guest => party.Side.Has(guest.Character));

    public override bool AreEnemies(Actor one, Actor other) => IsFighting && SideOf(one) != SideOf(other);

    /// <summary>
    /// A ridden vehicle belongs to its rider's party, whoever's weapon it is; an empty one to the
    /// party it is listed for, or else to the defender. Other actors are the defender's unless they
    /// are the standard of a camp. The case with a rider must come first, since the plain Vehicle
    /// case matches it as well.
    /// </summary>
    public override long SideOf(Actor actor) => (actor switch
    {
        CharacterActor fighter => PartyOf(fighter.Character),
        Vehicle { Rider: { } rider } => PartyOf(rider.Character),
        Vehicle weapon => parties.FirstOrDefault(party => IsWeaponOf(weapon, party)) ?? Defender,
        _ => parties[Array.IndexOf(Camps, Host.IndexOf((int)actor.Id)) is >= 0 and var camp ? camp : (int)SiegePlayParty.DEFENSE],
    }).Side.Key;

    public override bool HasWeapon(PlayerActor player, Vehicle weapon) => IsWeaponOf(weapon, PartyOf(player.Character));

    /// <summary>
    /// Watch picks the resident commander with this same test, so a change here also changes when
    /// residents take the throne.
    /// </summary>
    public override bool MayTakeThrone(CharacterActor fighter) => IsFighting && HasOpenGate
        && PartyOf(fighter.Character) is { Place: not SiegePlayParty.DEFENSE, MayWin: true } party && party.Commander == fighter.Character.Number;

    /// <summary>
    /// Null for whoever does not command his party.
    /// </summary>
    public override int? SecondsBetweenCalls(PlayerActor caller) => PartyOf(caller.Character).Commander == caller.Character.Number ? (int)rule.RecallCooltime : null;

    public override E_RESULT TakeRevivalTicket(PlayerActor actor)
    {
        var party = PartyOf(actor.Character);
        // Tickets belong to the party, not to the player: with 3 left and a need of 2, the first
        // to ask gets up and the next is refused. A refusal changes nothing, as the check comes
        // before the deduction.
        if (party.Tickets < rule.NeedResurrectTicket)
            return E_RESULT.FAILED_NOT_ENOUGH_TICKET;
        party.Tickets -= rule.NeedResurrectTicket;
        TellTickets(party);
        return E_RESULT.SUCCESSED;
    }

    /// <summary>Residents stand up sooner in the castle and beside players, and not at all when their standard has fallen.</summary>
    public override int SecondsToStandUp(CharacterActor fallen) => !IsFighting ? 0
        : fallen is PlayerActor ? SecondsOfPlayers
        : PartyOf(fallen.Character) is var party && party.IsDefeated ? 0
        : party == Defender || CountPlayers(party) > 0 ? SecondsOfDefenders : SecondsOfAttackers;

    public override void OnUsed(CharacterActor user, InteractableObjectData thing)
    {
        if (thing.Index != map.CoreInteractObjIndex || !IsFighting)
            return;
        // Set before End, because OnEnded gives the castle to the defender while this is still
        // null.
        winner = PartyOf(user.Character);
        End(RunEnd.Cleared);
    }

    public override void OnEntered(PlayerActor actor)
    {
        // Taking as many parties as the defender's index yields those before him, that is the
        // attackers in the order of their camps.
        actor.Send(new SC_SiegeWarStatus
        {
            defenseStatus = Defender.Describe(LevelOf(Defender)),
            attackerStatus = [.. parties.Take((int)SiegePlayParty.DEFENSE).Select(party => party.Describe(LevelOf(party)))],
        });
        // Zero stands for no commander.
        foreach (var party in parties.Where(static party => party.Commander != 0))
            actor.Send(Describe(party));
        base.OnEntered(actor);
        NoteStay(actor.Character);

        // Who comes late has not seen them fall. Guards are another matter: the next ones follow.
        actor.Show(Host.Actors.OfType<Monster>().Where(static monster => monster.IsDead && monster.Zone.Waves.Count == 1));
        // Chosen anew at each arrival, since a newcomer may go before the present commander.
        ChooseCommander(PartyOf(actor.Character));
        actor.Reload();
        actor.Host.Broadcast(new SC_ActorStatus { actorId = actor.Id, statusData = actor.Status });
    }

    public override void OnLeft(PlayerActor actor)
    {
        base.OnLeft(actor);
        NoteStay(actor.Character);
        var party = PartyOf(actor.Character);
        // Cleared first, because ChooseCommander leaves the number alone when it finds nobody, and
        // the party would keep a commander who has gone.
        if (party.Commander == actor.Character.Number)
            party.Commander = 0;
        ChooseCommander(party);
    }

    /// <summary>The next guards are on their way.</summary>
    public override void OnWaveCleared(SpawnZone zone, int wave)
    {
        // After the last wave there is no next Row, and no alarm goes out.
        if (zone.Waves.ElementAtOrDefault(wave + 1).Row is { } next)
            Host.Broadcast(new SC_WaveStartingAlarm { waveIndex = (uint)Host.IndexOf(next.ID), remainNextWaveStartSec = (uint)next.Delay });
    }

    /// <summary>
    /// Sieges passes on the deaths in this host through its Died handler.
    /// </summary>
    public void Count(Died died)
    {
        if (!IsFighting)
            return;
        // No reward for one's own death, nor when no fighter is behind the kill.
        if (died.Killer.Fighter is { } killer && killer != died.Victim)
            Reward(killer, died.Victim);
        // A standard's fall counts whoever brought it down. It comes after the reward, so the
        // points are in before Defeat may end the siege.
        if (Array.IndexOf(Camps, Host.IndexOf((int)died.Victim.Id)) is >= 0 and var camp && died.Victim is Monster)
            Defeat(parties[camp]);
    }

    protected override void OnGathering()
    {
        // Residents are seated first, so that ChooseCommander can find them among the fighters.
        SeatResidents();
        Resume();
        foreach (var party in parties)
            ChooseCommander(party);
        // With 65.4 seconds ahead, preparation lasts 60 and the scene 5. With five seconds or
        // fewer, or when the siege opens after its planned start, both are left out and the fight
        // begins at once.
        if ((plays - World.Clock.Now).TotalSeconds is > SecondsOfScene and var ahead)
            Begin(SIEGE_WAR_PREPARE, (int)ahead - SecondsOfScene, () => Begin(SIEGE_WAR_CUTSCENE, SecondsOfScene, Fight));
        else
            Fight();
    }

    /// <summary>
    /// Null for a resident who serves his own guild.
    /// </summary>
    protected override Guild? EmployerOf(Character resident) => PartyOf(resident) is var party && party.HasHired(resident) ? party.Guild : null;

    /// <summary>Nobody has raised a standard in an empty camp.</summary>
    protected override void OnBegun()
    {
        base.OnBegun();
        // ToList completes the search before the first Withdraw, so removing a standard cannot
        // disturb the enumeration.
        foreach (var standard in Host.Actors.OfType<Monster>().Where(monster => Array.IndexOf(Camps, monster.FieldObjectIndex) is >= 0 and var camp && parties[camp].Guild is null).ToList())
            standard.Zone.Withdraw(standard);
    }

    protected override void OnEnded(RunEnd end)
    {
        // Still null when time ran out or the last standard fell; both are wins for the defender.
        winner ??= Defender;
        // Phases last whole seconds, so the last one may end a little before its time.
        var playedSeconds = end == RunEnd.TimeOut ? rule.PlaySiegeTimeSec : (int)Math.Max(0, (World.Clock.Now - plays).TotalSeconds);
        var sieges = World.Get<Sieges>();
        RaiseFallen();
        // Walks a copy of the players, so that sending them home cannot disturb the loop.
        Begin(SIEGE_WAR_FINISH, SecondsToLeave, () => Host.Players.ToList().ForEach(SendHome));

        // Players have fought in it once they are paid.
        foreach (var resident in parties.SelectMany(static party => party.Fighters).Where(fighter => Residents.Includes(World, fighter)))
            resident.State<SiegeFighter>().Sieges++;

        // Who has left it to itself leaves it to chance too, but not who has just lost the connection.
        if (World.Get<Castles>().IsFoughtFor(castle))
            sieges.Settle(castle, winner.Guild, [.. parties.Where(static party => party.Guild is not null).Select(party => (party.Guild!, KillsOf(party)))]);
        // Players see the records of their own party only. Guild number 0 tells that the winning
        // party has no guild.
        foreach (var actor in Host.Players)
        {
            var party = PartyOf(actor.Character);
            actor.Send(new SC_SiegeWarPlayResult { winGuildNo = winner.Guild?.Number ?? 0, playedTimeSec = playedSeconds, playerRecords = [.. party.Fighters.Where(Knows).Select(Describe)] });
        }
    }

    private void Fight()
    {
        // Lasts until the siege closes, but at least one second: opened 10 minutes late, a fight
        // of 30 minutes has 20 left.
        Begin(SIEGE_WAR_PLAYING, Math.Max(1, (int)(closes - World.Clock.Now).TotalSeconds), () => End(RunEnd.TimeOut));
        Host.Every(TimeSpan.FromSeconds(1), Watch);
    }

    /// <summary>A commander without a player takes the throne when he has come to it and no defender is there.</summary>
    private void Watch()
    {
        // These two run at each tick; the conditions below hold back only the throne.
        GroupResidents();
        AlarmGuards();
        if (!IsFighting || Host.Players.Count == 0 || World.Clock.Now < plays + TimeForPlayers)
            return;
        // The fallen neither take the throne nor hold it, so a dead defender beside it does not
        // stop the commander.
        var present = Host.Actors.OfType<CharacterActor>().Where(fighter => !fighter.IsDead && fighter.Position.DistanceTo(Throne) <= ThroneReach).ToList();
        if (!present.Exists(fighter => Defender.Side.Has(fighter.Character)) && present.OfType<StandIn>().FirstOrDefault(MayTakeThrone) is { } commander)
            World.Get<Interactables>().Use(commander, map.CoreInteractObjIndex);
    }

    /// <summary>
    /// Looked up once and then kept in the property's own field, where the default position counts
    /// as not yet found. First throws if the map has no object with the throne's index.
    /// </summary>
    private Pos3D Throne => field.IsValid && field != default ? field : field = World.Tables.Rows<MapObjectData>(Host.Map)
        .First(place => place.MapObjectType == MapObjectData.DataType.InteractableObject && place.ObjectID == map.CoreInteractObjIndex).Position.ToPos3D();

    /// <summary>Turrets shoot at residents too. The guards in the court wait for them until a gate has fallen.</summary>
    private void AlarmGuards()
    {
        // Read once for the whole pass, as HasOpenGate searches the gates anew at each access.
        var isOpen = HasOpenGate;
        // Before a gate falls, only guards with a moving speed of 0 pass; after that, whoever is
        // alive, without a target and has a chase range.
        foreach (var guard in Host.Actors.OfType<Monster>().Where(guard => guard is { IsDead: false, Target: null, Row.ChaseRange: > 0 }
            && (isOpen || guard.GetValue(StatusData.StatusTypes.MovingSpeed) == 0)).ToList())
        {
            // The nearest is enough: if he is beyond ChaseRange, so are the others. With nobody
            // found, the comparison with null is false and the guard stays idle.
            var intruder = Host.Actors.OfType<StandIn>().Where(fighter => !fighter.IsDead && guard.IsEnemyOf(fighter)).MinBy(fighter => fighter.Position.DistanceTo(guard.Position));
            if (intruder?.Position.DistanceTo(guard.Position) <= guard.Row.ChaseRange)
                World.Get<Monsters>().Provoke(guard, intruder);
        }
    }

    private void NoteStay(Character character)
    {
        // Nothing is noted once the siege is over, or for a party without a guild.
        if (State != RunState.Over && PartyOf(character).Guild is { } guild)
            World.Get<Castles>().Note(castle, character, guild, FiguresOf(character).StaysUntil);
    }

    /// <summary>
    /// A row for the party's place must list the weapon's index. For an empty weapon listed nowhere
    /// SideOf falls back to the defender.
    /// </summary>
    private bool IsWeaponOf(Vehicle weapon, SiegeParty party) => World.Tables.Rows<SiegeControllableObjectActivateData>()
        .Any(row => row.SiegeRealm == party.Place && row.ActivateControllAbleObject.Contains(Host.IndexOf((int)weapon.Id)));

    /// <summary>
    /// Level 1 when the table has no row for the points. Sieges.AddPreparations finds the level in
    /// the same way, so change both together.
    /// </summary>
    private int LevelOf(SiegeParty party) => SiegeLevelUpData.Find(World.Tables.Rows<SiegeLevelUpData>(), party.Points)?.Lv ?? 1;

    /// <summary>
    /// Counts fighters and vehicles brought down, not guards, gates or standards. Sieges.Settle
    /// receives these sums.
    /// </summary>
    private int KillsOf(SiegeParty party) => party.Fighters.Sum(fighter => kills.GetValueOrDefault(fighter.Number).Fighters);

    private void Reward(CharacterActor killer, Actor victim)
    {
        // own is a copy of the pair, so each branch has to write the changed one back into the
        // dictionary.
        var (party, own, player) = (PartyOf(killer.Character), kills.GetValueOrDefault(killer.Character.Number), killer as PlayerActor);
        if (victim is CharacterActor or Vehicle)
        {
            kills[killer.Character.Number] = own with { Fighters = own.Fighters + 1 };
            AddPoints(party, PointsPerFighter);
            player?.Send(new SC_SiegeWarPointAcquire { acquiredPoint = PointsPerFighter });
        }
        else
        {
            // A standard brings 80 points, a gate 60, and what is neither counts as a guard with
            // 30; the 2 tickets are the same for all three.
            var index = Host.IndexOf((int)victim.Id);
            kills[killer.Character.Number] = own with { Objects = own.Objects + 1 };
            AddPoints(party, Camps.Contains(index) ? PointsPerStandard : map.DefenseStatusBoardIndex.Contains(index) ? PointsPerGate : PointsPerGuard);
            party.Tickets += TicketsPerObject;
            TellTickets(party);
            player?.Send(new SC_SiegeWarResurrectTicketAcquire { acquiredTicket = TicketsPerObject });
        }
    }

    private void AddPoints(SiegeParty party, int points)
    {
        // Taken before the points are added, to see below whether they have crossed into another
        // level.
        var level = LevelOf(party);
        party.Points += points;

        // With the guild's level its fighters have the next level of their siege skill, which their clients use from now on.
        if (LevelOf(party) != level)
        {
            foreach (var fighter in Host.Players.Where(fighter => party.Side.Has(fighter.Character)))
                fighter.Reload();
        }
        // The message holds an int, so a larger sum is shown as int.MaxValue while party.Points
        // goes on counting.
        Host.Broadcast(new SC_SiegeWarPoint { guildNo = party.Guild?.Number ?? 0, level = LevelOf(party), pointAccum = (int)Math.Min(party.Points, int.MaxValue) });
    }

    private void TellTickets(SiegeParty party)
    {
        foreach (var actor in Host.Players.Where(actor => party.Side.Has(actor.Character)))
            actor.Send(new SC_SiegeWarResurrectTicketAmount { ticketAmount = party.Tickets });
    }

    private void Defeat(SiegeParty party)
    {
        party.IsDefeated = true;
        // No winner is set here, so OnEnded hands the castle to the defender.
        if (!parties.Take((int)SiegePlayParty.DEFENSE).Any(static attacker => attacker.MayWin))
            End(RunEnd.Cleared);
    }

    /// <summary>A player comes before a resident, and an office counts. Who is hired leads nobody.</summary>
    private void ChooseCommander(SiegeParty party)
    {
        // Descending order of a bool puts true first: a player of level 30 without office goes
        // before a resident master of level 60, and level decides only between equals in office. A
        // party without a guild gets no commander.
        var commander = party.Guild is not { } guild ? null : FightersOf(party.Side)
            .Where(fighter => !party.HasHired(fighter.Character))
            .OrderByDescending(static fighter => fighter is PlayerActor)
            .ThenByDescending(fighter => guild.IsMaster(fighter.Character)).ThenByDescending(fighter => guild.IsManager(fighter.Character))
            .ThenByDescending(static fighter => fighter.Character.Level).FirstOrDefault();
        // An unchanged choice is not announced again.
        if (commander is null || party.Commander == commander.Character.Number)
            return;

        party.Commander = commander.Character.Number;
        Host.Broadcast(Describe(party));
        if (commander is PlayerActor player)
            Summons.TellNextCall(player);
    }

    private static SC_SiegeWarCommanderChange Describe(SiegeParty party) => new() { guildNo = party.Guild?.Number ?? 0, commanderCharNo = party.Commander };

    private SiegePlayerRecord Describe(Character fighter)
    {
        // Deaths, damage and healing come from FiguresOf, kills from the dictionary here.
        var (figures, own) = (FiguresOf(fighter), kills.GetValueOrDefault(fighter.Number));
        return new()
        {
            charNo = fighter.Number,
            charIndex = (uint)fighter.Class,
            charNick = fighter.Name,
            killPointPlayer = own.Fighters,
            killPointObject = own.Objects,
            killedCount = figures.Deaths,
            amountDamage = (int)Math.Min(figures.Dealt, int.MaxValue),
            amountHeal = (int)Math.Min(figures.Healed, int.MaxValue),
        };
    }
}
