/*
 * Runs one battle between two guilds on a map. The calendar drives it through OnPhase and Follow.
 * While the match is in play, Pass runs once a second: it turns the bases, adds score, fires the
 * turrets, tells everybody, lets residents call players and looks for an end. OnAttacked, OnHealed
 * and OnKilled book what fighters do into the match, and Finish pays and sends home. Sides,
 * roster, secondsAway and Match.Sides share one order: index 0 pushes a base's progress up, index
 * 1 pushes it down. Open must fill the grounds before a base can turn.
 */
using static GuildWarMatchupState;

namespace Server;

/// <summary>The place where two guilds fight, from the first who comes on. What they have reached is in the <see cref="GuildWarMatch"/>.</summary>
internal sealed class GuildWarBattle : Battle
{
    /// <summary>
    /// Progress and AloneFor of a base count in milliseconds, so Second is what one pass adds to
    /// them. The other times are in whole seconds.
    /// </summary>
    private const int Second = 1000, SecondsForOthers = 60, SecondsToLeave = 60, SecondsToFollow = 2, MostResidents = 3;
    private const float Reach = 5;

    private readonly World world;
    private readonly GuildWarRuleData rule;
    /// <summary>
    /// Guild numbers in the order of the match's sides. Turn reads the sign of a base's progress by
    /// it: positive for the first guild, negative for the second.
    /// </summary>
    private readonly long[] roster;
    private readonly Dictionary<int, ConquestGround> grounds = [];

    /// <summary>By victim, who has hurt it since it last stood up.</summary>
    private readonly Dictionary<long, HashSet<long>> wounds = [];

    /// <summary>How long each guild has had nobody there who may not still come back.</summary>
    private readonly int[] secondsAway = new int[2];

    /// <summary>
    /// Only the last one found. Its key serves to look the match up again, so read and change it
    /// through Match.
    /// </summary>
    private GuildWarMatch match;
    private Turrets turrets = new([]);

    /// <summary>In seconds of the battle.</summary>
    private int nextCall;

    /// <summary>
    /// The first call of residents may come after half the usual wait: with a RecallCooltime of 60,
    /// once Played has reached 30. Later calls are a full wait apart.
    /// </summary>
    public GuildWarBattle(GuildWarMatch match, GuildWarRuleData rule, World world) : base(SidesOf(match, world))
    {
        (this.world, this.match, this.rule, nextCall) = (world, match, rule, rule.RecallCooltime / 2);
        roster = [.. match.Sides.Select(static side => side.Guild)];
    }

    /// <summary>Asked for each time, as only then what changes in it is stored.</summary>
    public GuildWarMatch Match => match = world.State<GuildWarMatches>().Running.Find(running => running.Key == match.Key) ?? match;

    protected override TimeSpan TimeToReturn => TimeSpan.FromMinutes(3);

    /// <summary>Residents stay until it is decided, so a guild that has left them the field loses.</summary>
    public override TimeSpan Afterlife => Match.State == MATCH_FINISHED ? TimeSpan.Zero : Match.Begin.AddSeconds(rule.TotalSeconds) - World.Clock.Now;

    protected override E_SQUAD_TYPE SquadType => E_SQUAD_TYPE.GUILDWAR_SUQAD;
    protected override int[] SquadAreas => rule.SquadAreaIndices;
    /// <summary>
    /// Goes by the state of the match, not by the phase shown. Damage, healing, deaths, enmity and
    /// the passing seconds all hang on it.
    /// </summary>
    protected override bool IsFighting => Match.State == MATCH_IN_PLAY;

    public override void Open(MapHost host)
    {
        base.Open(host);
        // Turn and CallPlayers look a base's ground up by area number and would throw for one that
        // is missing here.
        foreach (var area in World.Tables.Rows<AreaData>(host.Map))
            grounds.Add(area.ID, new(area, Reach));
        // The timer runs from the opening on, but Pass does nothing until the match is in play.
        host.Every(TimeSpan.FromSeconds(1), Pass);
    }

    /// <summary>A member comes. He has a place of his own in his guild's camp.</summary>
    public Pos3D Admit(Character character)
    {
        // The character must be in one of the two guilds: without a guild, or with a third one,
        // this throws.
        var side = Sides.First(side => side.Key == World.Get<Guilds>().Of(character)!.Number);
        if (!side.Has(character))
            side.Fighters.Add(character);
        FiguresOf(character);
        Match.SideOf(side.Key).FighterOf(character);
        return PlaceOf(character);
    }

    /// <summary>
    /// Counts residents as well as players, and the fallen too.
    /// </summary>
    public int CountOf(long guild) => Host.Actors.OfType<CharacterActor>().Count(actor => SideOf(actor) == guild);

    /// <summary>
    /// Before and after play nobody is an enemy. In play, an actor that is neither character nor
    /// monster has side 0 and so differs from both guilds.
    /// </summary>
    public override bool AreEnemies(Actor one, Actor other) => IsFighting && SideOf(one) != SideOf(other);

    /// <summary>The guild of a fighter. A turret's realm says from which camp its guild comes, whatever realm the guild is of.</summary>
    public override long SideOf(Actor actor) => actor switch
    {
        CharacterActor { Character: var character } => SideOf(character).Key,
        Monster { Realm: var camp } => Sides.First(side => side.Team == camp).Key,
        _ => 0,
    };

    public override void OnEntered(PlayerActor actor)
    {
        // The base goes first, so that NoteStay copies the StaysUntil that holds once the arrival
        // has been dealt with.
        base.OnEntered(actor);
        NoteStay(actor.Character);
        TellCommanders();
    }

    public override void OnLeft(PlayerActor actor)
    {
        base.OnLeft(actor);
        NoteStay(actor.Character);
        // A departure can change who stands in for an absent master, so both lists are sent again.
        TellCommanders();
    }

    public override void TellPhase(PlayerActor actor) => actor.Send(Describe());

    /// <summary>The calendar has begun another phase.</summary>
    public void OnPhase()
    {
        // The first who comes still loads the map: the battle begins with him.
        if (Phase == FIELD_STATE.IDLE)
            return;
        // Only the start of play lines the fighters up; Follow then begins the phase that fits the
        // match's state, whichever it is.
        if (Match.State == MATCH_IN_PLAY)
            LineUp();
        Follow();
    }

    /// <summary>Everybody is told how it has ended, and is paid.</summary>
    public void Finish(GuildWarMatchupResultReason reason)
    {
        RaiseFallen();
        // The results are only read here, so they must be in the match before Finish is called.
        // Each player gets the result and reward of his own guild.
        foreach (var actor in Host.Players.ToList())
        {
            var result = Match.SideOf(SideOf(actor)).Result;
            var reward = GuildWars.RewardFor(rule, result);
            World.TryPart(() => World.Get<KillRewards>().Give(actor, E_REWARD_WHY.GUILD_WAR_MATCHUP, reward));
            actor.Send(new SC_GuildWarMatchupResult { matchupResult = result, resultReason = reason, reward = reward });
            Host.After(TimeSpan.FromSeconds(SecondsToLeave), () => SendHome(actor));
        }
        End(RunEnd.Cleared);
    }

    public void OnAttacked(Attacked attacked)
    {
        // Hits by or on turrets, and those on oneself, count for nothing.
        if (!IsFighting || attacked.Victim is not CharacterActor victim || attacked.Attacker is not CharacterActor attacker || attacker == victim)
            return;
        var fighter = FighterOf(attacker);
        fighter.Damage += attacked.Amount;
        if (!wounds.TryGetValue(victim.Character.Number, out var attackers))
            wounds.Add(victim.Character.Number, attackers = []);
        // A support is for joining in on a victim whom somebody else has already hurt, once per
        // attacker and life of the victim. If A hits first and B second, B gets one; further hits
        // by either add only damage.
        if (attackers.Add(attacker.Character.Number) && attackers.Count > 1)
            fighter.Supports++;
    }

    public void OnHealed(Healed healed)
    {
        // Healing oneself counts as well.
        if (IsFighting && healed.Actor is CharacterActor healer)
            FighterOf(healer).Healed += healed.Amount;
    }

    public void OnKilled(Died died)
    {
        if (!IsFighting || died.Victim is not CharacterActor victim)
            return;

        // A death counts whoever caused it, a turret included; the kill further down needs another
        // character.
        FighterOf(victim).Deaths++;
        // Hands over the attackers and clears them for the victim's next life. It has to stand
        // before the check of the killer, or wounds from before a death by turret would still
        // bring assists later.
        wounds.Remove(victim.Character.Number, out var attackers);
        if (died.Killer is not CharacterActor killer || killer == victim)
            return;
        FighterOf(killer).Kills++;
        // Whoever of the killer's guild has hurt the victim in this life gets an assist, however
        // long ago that was. The killer himself is left out, and without noted wounds there is no
        // list and nobody gets one.
        foreach (var helper in Match.SideOf(SideOf(killer)).Fighters.Where(fighter => fighter.Character != killer.Character.Number && attackers?.Contains(fighter.Character) == true))
            helper.Assists++;
    }

    public override int SecondsToStandUp(CharacterActor fallen) => rule.ResurrectSec;

    /// <summary>
    /// Who commands depends on who is there, so the answer for the same player can change during
    /// the battle.
    /// </summary>
    public override int? SecondsBetweenCalls(PlayerActor caller) => IsCommander(caller) ? rule.RecallCooltime : null;

    /// <summary>Residents follow a call at once.</summary>
    public void OnCalled(PlayerActor caller) => Host.After(TimeSpan.FromSeconds(SecondsToFollow), () =>
    {
        // Worked out when the delay is over: the living residents, and the caller's position, are
        // those of that moment and not of the call.
        foreach (var comrade in Host.Actors.OfType<StandIn>().Where(standIn => !standIn.IsDead && SideOf(standIn) == SideOf(caller)).ToList())
        {
            comrade.Position = caller.Position;
            Host.Broadcast(new SC_ActorWarp { actorId = comrade.Id, warpedPos = comrade.Position });
        }
    });

    /// <summary>Without its turrets the battle goes on.</summary>
    public override void OnWaveCleared(SpawnZone zone, int wave) { }

    protected override void OnGathering()
    {
        // Residents are seated first, as the loop finds only those who are on the map by then.
        SeatResidents();
        foreach (var standIn in Host.Actors.OfType<StandIn>())
            JoinSquadOf(standIn, SquadType, SquadAreas[0] % SceneManager.SERVER_SCENEID_BASE_NUMBER);
        Resume();
        Follow();
    }

    protected override void OnBegun()
    {
        base.OnBegun();
        // Collected once, from the monsters that are there when the battle begins. Until then the
        // list is empty.
        turrets = new(Host.Actors.OfType<Monster>().Where(static monster => monster.IsTurret));
        foreach (var standIn in Host.Actors.OfType<StandIn>())
            FighterOf(standIn);
    }

    /// <summary>All has been booked.</summary>
    protected override void OnEnded(RunEnd end) { }

    /// <summary>Residents come along, three at most, and no more than the others are.</summary>
    private static List<Side> SidesOf(GuildWarMatch match, World world)
    {
        var all = world.Get<Guilds>();
        var guilds = match.Sides.Select(side => all.Find(side.Guild)).ToList();
        // The average over the online players of both guilds together. With nobody online,
        // DefaultIfEmpty makes it 0 where Average would throw.
        var strength = guilds.OfType<Guild>().SelectMany(all.Online).Select(player => world.Get<Stats>().StrengthOf(player.Character)).DefaultIfEmpty().Average();
        // The first guild gets the TARSK camp, the second HOLLIN, whatever their own realms are.
        // If the other guild has two players online and no residents, at most two residents come;
        // if it has nobody at all, one may still come.
        return [.. match.Sides.Select((side, index) => new Side(index == 0 ? E_REALM.TARSK : E_REALM.HOLLIN, side.Guild,
            ResidentsOf(guilds[index]).Take(Math.Max(1, SizeOf(guilds[1 - index]))).ToList()))];

        IEnumerable<Character> ResidentsOf(Guild? guild) => guild is null ? [] : world.Get<GuildLife>().FightersOf(guild, strength).Take(MostResidents);
        int SizeOf(Guild? guild) => guild is null ? 0 : all.Online(guild).Count() + ResidentsOf(guild).Count();
    }

    /// <summary>
    /// Copies until when a fighter stays from the battle's figures into the match, which is part of
    /// the world's state.
    /// </summary>
    private void NoteStay(Character character) => Match.SideOf(SideOf(character).Key).FighterOf(character).StaysUntil = FiguresOf(character).StaysUntil;

    private bool IsCommander(CharacterActor actor) => DescribeCommanders(SideOf(actor.Character)).commanders.Any(commander => commander.charNo == actor.Character.Number);

    private GuildWarFighter FighterOf(CharacterActor actor) => Match.SideOf(SideOf(actor)).FighterOf(actor.Character);

    /// <summary>A second has passed.</summary>
    private void Pass()
    {
        if (!IsFighting)
            return;

        // Counts only seconds in play; nextCall is measured on the same scale.
        Match.Played++;
        foreach (var place in Match.Bases)
        {
            Turn(place);
            // Scored after the base has turned, so a base taken in this second already pays. Each
            // base held is worth a point a second: two bases bring two.
            if (place.Owner != 0)
                Match.SideOf(place.Owner).Score++;
        }
        turrets.Fire();
        Host.Broadcast(Describe());
        // The wait begins anew only if somebody has called; otherwise it is tried again in the
        // next second. Both guilds share this one wait.
        if (Match.Played >= nextCall && CallPlayers())
            nextCall = Match.Played + rule.RecallCooltime;

        // A single second with the guild back sets its count to 0, so only an unbroken absence
        // ends the battle.
        for (var i = 0; i < secondsAway.Length; i++)
            secondsAway[i] = IsDeserted(Sides[i]) ? secondsAway[i] + 1 : 0;
        // The order matters. A score that has been reached comes before any absence, and both
        // guilds being away comes before one, because the last test would hold for two as well and
        // hand the battle to one of them.
        if (Match.Sides.Any(side => side.Score >= rule.ClearScore))
            World.Get<GuildWars>().End(Match, GuildWarMatchupResultReason.SCORE);
        else if (secondsAway.All(static seconds => seconds >= SecondsForOthers))
            World.Get<GuildWars>().End(Match, GuildWarMatchupResultReason.ENEMY_NONE);
        else if (secondsAway.Any(static seconds => seconds >= SecondsForOthers))
            GiveUp(System.Array.FindIndex(secondsAway, static seconds => seconds >= SecondsForOthers));
    }

    /// <summary>Residents who command call the players of their guild to the base that they stand in, unless all are there.</summary>
    /// <returns>Whether anybody has called.</returns>
    private bool CallPlayers()
    {
        // A caller is a living resident in command who stands in a base, while at least one player
        // of his guild is outside that base.
        var callers = Host.Actors.OfType<StandIn>().Where(caller => !caller.IsDead && IsCommander(caller) && Match.Bases.Find(place => grounds[place.Area].Holds(caller)) is { } place
            && Host.Players.Any(player => SideOf(player) == SideOf(caller) && !grounds[place.Area].Holds(player))).ToList();
        callers.ForEach(World.Get<Summons>().Call);
        return callers.Count > 0;
    }

    /// <summary>Nobody of the guild is there any more.</summary>
    private void GiveUp(int side)
    {
        // Lifts the guild that stayed above the one that left: 40 against 55 becomes 56, while 90
        // against 55 stays 90.
        Match.Sides[1 - side].Score = Math.Max(Match.Sides[1 - side].Score, Match.Sides[side].Score + 1);
        World.Get<GuildWars>().End(Match, GuildWarMatchupResultReason.ENEMY_NONE);
    }

    /// <summary>Whoever has more people there turns the base, a second each second. An empty one goes back to where it was.</summary>
    private void Turn(GuildWarBase place)
    {
        var ground = grounds[place.Area];
        var there = Host.Actors.OfType<CharacterActor>().Where(fighter => !fighter.IsDead && ground.Holds(fighter)).ToList();
        // Only who has more living people counts, not by how many: three against one gives 1, two
        // against two gives 0, and so does an empty base.
        var direction = Math.Sign(there.Sum(fighter => SideOf(fighter) == roster[0] ? 1 : -1));
        // What it takes from the middle to a full hold, in milliseconds. Without the argument it
        // is 0, and a base falls at once to whoever has more people there.
        var full = (int)(rule.GetArg(0) * Second ?? 0);
        var usesSecondRule = rule.GuildWarType == (int)GuildWarType.BASE_CONQUEST2;
        // Under the second rule an empty base can still have a direction, so the test for 0 has to
        // come after this.
        if (usesSecondRule)
            direction = GoOnAlone(place, direction, there.Count == 0);
        if (direction == 0)
        {
            // Equal numbers leave the progress where it is; only an empty base moves back.
            if (there.Count == 0)
                GoBack(place, full);
            return;
        }

        var side = roster[direction > 0 ? 0 : 1];
        place.Progress = Math.Clamp(place.Progress + direction * Second, -full, full);
        // Reaching the middle takes the base from its owner. With a full hold of 10000, a base at
        // -10000 gets there after ten seconds. The first rule then leaves it without an owner, and
        // ten more seconds are needed to take it; the second gives it to the attacker at once,
        // with full progress.
        if (place.Owner != 0 && place.Owner != side && place.Progress * direction >= 0)
            (place.Owner, place.Progress) = usesSecondRule ? (side, direction * full) : (0, place.Progress);
        if (place.Progress * direction == full)
            place.Owner = side;
    }

    /// <summary>Who has been alone in a base for long enough goes on taking it when he has left.</summary>
    private int GoOnAlone(GuildWarBase place, int direction, bool isEmpty)
    {
        // Returns before the lines below, so Alone and AloneFor last while the base is empty and
        // it goes on until the guild owns it. Without the argument the comparison is false and
        // nobody goes on.
        if (isEmpty && place.AloneFor >= rule.GetArg(4) * Second && place.Alone != place.Owner)
            return place.Alone == roster[0] ? 1 : -1;

        // The time runs for the guild with more people there, and a tie, a change of side or
        // leaving too early sets it back to 0. The first second counts 0, so an argument of 5
        // takes six seconds in a row.
        var side = direction == 0 ? 0 : roster[direction > 0 ? 0 : 1];
        (place.Alone, place.AloneFor) = (side, side != 0 && side == place.Alone ? place.AloneFor + Second : 0);
        return direction;
    }

    private void GoBack(GuildWarBase place, int full)
    {
        // The resting point is the owner's full hold, or the middle without an owner. Min and Max
        // stop the last step there: an unowned base at 3000 goes to 2000, 1000 and 0, and then
        // stays.
        var end = place.Owner == 0 ? 0 : place.Owner == roster[0] ? full : -full;
        place.Progress = place.Progress < end ? Math.Min(place.Progress + Second, end) : Math.Max(place.Progress - Second, end);
    }

    /// <summary>The calendar leads from phase to phase, whether or not anybody is here.</summary>
    private void Follow()
    {
        // Each end is counted from the beginning of the match, not from that of the phase.
        var (phase, ends) = Match.State switch
        {
            MATCH_IN_READY => (FIELD_STATE.GUILD_WAR_READY, rule.ReadyTimeSec),
            MATCH_IN_SCENE => (FIELD_STATE.GUILD_WAR_SCENE, rule.SecondsToPlay),
            MATCH_IN_PLAY => (FIELD_STATE.GUILD_WAR_CONQUEST_PLAY, rule.TotalSeconds),
            _ => (FIELD_STATE.GUILD_WAR_END, 0),
        };
        // A battle that opens late gets only what is left: 45.5 seconds into a phase that ends at
        // 60, it shows 15. Nothing is done when the time runs out, as OnPhase brings the next
        // phase.
        Begin(phase, Math.Max(0, (int)Math.Ceiling((Match.Begin.AddSeconds(ends) - World.Clock.Now).TotalSeconds)), static () => { });
    }

    private SC_GuildWarMatchupPlayInfo Describe() => new()
    {
        fieldState = Phase,
        remainedSeconds = (int)Math.Ceiling(Remaining.TotalSeconds),
        state = Match.State,
        guild1Score = Match.Sides[0].Score,
        guild2Score = Match.Sides[1].Score,
        guild1PlayerStats = DescribeFighters(Match.Sides[0]),
        guild2PlayerStats = DescribeFighters(Match.Sides[1]),
        conquestStats =
        [
            .. Match.Bases.Select(place => new GuildWarConquestStat
            {
                areaIndex = (uint)Host.IndexOf(place.Area),
                ownGuild = place.Owner,
                progress = place.Progress,
                autoConquestTryGuildNo = place.Alone,
                autoConquestMilliSec = place.AloneFor,
            }),
        ],
    };

    /// <summary>
    /// Fighters whose character can no longer be found are left out of the message, though their
    /// figures stay in the match.
    /// </summary>
    private GuildWarPlayerStat[] DescribeFighters(GuildWarSide side) =>
    [
        .. from fighter in side.Fighters
           let character = World.Accounts.FindCharacter(fighter.Character)
           where character is not null
           select new GuildWarPlayerStat
           {
               userNo = character.User.Number,
               charNo = character.Number,
               charIndex = (uint)character.Class,
               charNick = character.Name,
               guildNo = side.Guild,
               killCount = (short)fighter.Kills,
               assistCount = (short)fighter.Assists,
               deathCount = (short)fighter.Deaths,
               supportCount = (short)fighter.Supports,
               sumOfDamage = fighter.Damage,
               sumOfHeal = fighter.Healed,
           },
    ];

    /// <summary>Who commands depends on who is there.</summary>
    private void TellCommanders()
    {
        foreach (var side in Sides)
            Host.Broadcast(DescribeCommanders(side));
        // Everybody learns who commands on both sides, but only the commanders themselves are told
        // of their next call.
        foreach (var commander in Host.Players.Where(IsCommander))
            Summons.TellNextCall(commander);
    }

    /// <summary>The master and his helpers. While he is away, the strongest who is there stands in for him.</summary>
    private SC_GuildWarSetCommander DescribeCommanders(Side side)
    {
        // The first of the list is the one who may stand in for the master. Equal levels are
        // decided by the lower character number, so the choice does not waver between calls.
        var there = FightersOf(side).OrderByDescending(static fighter => fighter.Character.Level).ThenBy(static fighter => fighter.Character.Number).ToList();
        var guild = World.Get<Guilds>().Find(side.Key);
        var commanders = there.Where(fighter => guild?.IsManager(fighter.Character) == true).Select(fighter => new GuildWarCommander
        {
            charNo = fighter.Character.Number,
            commanderType = guild!.IsMaster(fighter.Character) ? GuildWarCommanderType.MASTER : GuildWarCommanderType.SUBMASTER,
        }).ToList();
        if (there.Count > 0 && !commanders.Exists(static commander => commander.commanderType == GuildWarCommanderType.MASTER))
        {
            // A helper who stands in would otherwise be listed twice. With helpers of level 50 and
            // 60 and nobody stronger there, the second becomes MASTER_ACTING and the first stays
            // SUBMASTER.
            commanders.RemoveAll(commander => commander.charNo == there[0].Character.Number);
            commanders.Add(new() { charNo = there[0].Character.Number, commanderType = GuildWarCommanderType.MASTER_ACTING });
        }
        return new() { guildNo = side.Key, commanders = [.. commanders] };
    }
}
