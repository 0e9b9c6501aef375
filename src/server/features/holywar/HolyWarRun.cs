/*
 * Runs one battle of a holy war from gathering to payout. OnGathering builds the fight, its rules
 * and its ranks, then chains the wait, the fighting phase and a check that runs once a second.
 * While the fighting lasts, HolyWars passes in hits, heals and deaths, which become ranks and
 * points, and each check stores the prizes as they stand before it ends the battle or broadcasts
 * the score. OnEnded fixes the winner, pays those present, sends absent fighters their stored
 * prize and reports back to HolyWars, which settles the war once no battle is left unfinished.
 */
using static FIELD_STATE;

namespace Server;

/// <summary>
/// One battle of a holy war. Points are for the altars that a realm holds, for kills and for the relics, which monsters guard.
/// Who falls stands up at his camp after a moment, or on the spot for one of the feathers that everybody brings.
/// </summary>
internal sealed class HolyWarRun(HolyWar war, ConflictData row, IReadOnlyList<Side> sides) : Battle(sides)
{
    private const int SecondsToLeave = 90, SecondsDead = 8, PointsPerKill = 3, PointsPerRelic = 20, PlaceOfFeather = 4, Feathers = 3;

    private readonly Dictionary<Monster, DateTime> returns = [];

    /// <summary>How many each fighter has used, by his number: a lost line brings none back.</summary>
    private readonly Dictionary<long, int> usedFeathers = [];
    /// <summary>
    /// Null until OnGathering sets it together with rules and ranks. Points, Describe and the
    /// counting methods read them unchecked, so none of these may run earlier.
    /// </summary>
    private Fight fight = null!;
    private ConflictRules rules = null!;
    private ConflictRanks ranks = null!;
    private bool isDecided;

    /// <summary>All who were invited take part, wherever they stand.</summary>
    private sealed class Fight(MapHost host, ConflictData row) : RealmFight(host, row)
    {
        public override bool Includes(CharacterActor actor) => true;
    }

    public HolyWar War => war;
    public ConflictData Row => row;
    public E_REALM Winner { get; private set; }

    /// <summary>By realm.</summary>
    public int[] Points => fight.Points;

    public override bool Respawns => true;

    protected override E_SQUAD_TYPE SquadType => E_SQUAD_TYPE.CONFLICT_SUQAD;

    protected override bool IsFighting => Phase == FIELD_HOLY_WAR_IN_PROGRESS;

    /// <summary>Each battle ends at a time of its own: it begins when somebody comes.</summary>
    private string PrizeKey => $"HolyWar {war.Begins:s} {Sides[0].Key}";

    private int Feather => (int)(row.GetArg(PlaceOfFeather) ?? 0);

    /// <summary>
    /// The phase is NORMAL both before and after the fighting, so isDecided has to be tested first
    /// to tell the end from the wait.
    /// </summary>
    private E_CONFLICT_EVENT_STATE EventState => isDecided ? E_CONFLICT_EVENT_STATE.END_EVENT : IsFighting ? E_CONFLICT_EVENT_STATE.IN_PROGRESS : E_CONFLICT_EVENT_STATE.PRE_EVENT;

    public override void OnEntered(PlayerActor actor)
    {
        base.OnEntered(actor);
        // Stocks only what is left of the three: after one use a returning fighter gets 2, after
        // three he gets none.
        if (World.Tables.Find<StateData>(Feather) is { } feather && Feathers - usedFeathers.GetValueOrDefault(actor.Character.Number) is > 0 and var left)
            World.Get<States>().Stock(actor, feather, (byte)left);
        TellRelics(actor);
    }

    public override bool TryPayRevival(PlayerActor actor)
    {
        if (!World.Get<States>().TryUse(actor, Feather))
            return false;
        // Counted only once the use has succeeded, because OnEntered subtracts this number from
        // the next stock.
        usedFeathers[actor.Character.Number] = usedFeathers.GetValueOrDefault(actor.Character.Number) + 1;
        return true;
    }

    public override void TellPhase(PlayerActor actor) => actor.Send(Describe());

    public void OnAttacked(Attacked attacked)
    {
        if (IsFighting)
            ranks.OnAttacked(attacked);
    }

    public void OnHealed(Healed healed)
    {
        if (IsFighting)
            ranks.OnHealed(healed);
    }

    public void Count(Died died)
    {
        if (died.Victim is Monster relic)
        {
            // Noted before the players are told, since TellRelics reads this time, and ahead of
            // the phase check, so deaths outside the fighting are noted too.
            returns[relic] = World.Clock.Now.AddSeconds(relic.Zone.Row.RespawnDelay);
            Host.Players.ToList().ForEach(TellRelics);
        }
        if (!IsFighting)
            return;
        // A relic felled by a known fighter brings 20 points through TakeRelic and skips
        // ranks.OnDied. Any other death goes to the ranks, and brings 3 points if they name a
        // realm.
        if (died.Victim is Monster { Row.Index: var index } && index == row.ConflictObject && ranks.FighterOf(died.Killer) is { } taker)
            TakeRelic(taker);
        else if (ranks.OnDied(died) is { } realm)
            fight.Points[(int)realm] += PointsPerKill;
    }

    public override int SecondsToStandUp(CharacterActor fallen) => IsFighting ? SecondsDead : 0;

    protected override void OnGathering()
    {
        fight = new(Host, row);
        (rules, ranks) = (ConflictRules.Of(fight), new(fight));
        SeatResidents();
        Resume();
        // Rounded up and at least one second: 12.3 seconds ahead gives 13, and a start already
        // past gives 1. The fighting then ends by time unless Pass finds it won sooner.
        Begin(NORMAL, Math.Max(1, (int)Math.Ceiling((war.Begins - World.Clock.Now).TotalSeconds)), () => Begin(FIELD_HOLY_WAR_IN_PROGRESS, row.MaxMinutes * 60, () => End(RunEnd.TimeOut)));
        Host.Every(TimeSpan.FromSeconds(1), Pass);
    }

    protected override void OnDeserted(Character fighter)
    {
        // Pass has been storing a prize for him every second, so it must be removed or it would
        // outlast his desertion.
        World.Get<Prizes>().Drop(PrizeKey, fighter);
        Replace(fighter);
    }

    protected override void OnEnded(RunEnd end)
    {
        // Taken before Begin below starts the phase for leaving. With 20 minutes allowed and 300.4
        // seconds remaining, it gives 1200 - 300 = 900.
        var secondsFought = row.MaxMinutes * 60 - (int)Remaining.TotalSeconds;
        (isDecided, Winner) = (true, fight.Leader);
        // Stores the final standing first: the absent are paid from it further down, and OnDecided
        // counts the leader noted here.
        KeepPrizes();
        RaiseFallen();
        Begin(NORMAL, SecondsToLeave, () => Host.Players.ToList().ForEach(SendHome));
        foreach (var actor in Host.Players.ToList())
            World.TryPart(() => Settle(actor, secondsFought));
        foreach (var absent in Awaited.Values)
            World.Get<Prizes>().Send(PrizeKey, absent.Character);
        World.Get<HolyWars>().OnDecided(this);
    }

    /// <summary>A second has passed.</summary>
    private void Pass()
    {
        // The timer starts at gathering, so this keeps it idle during the wait and after the end.
        if (!IsFighting)
            return;
        ranks.CountSecond();
        rules.Pass();
        KeepPrizes();
        if (fight.IsWon)
            End(RunEnd.Cleared);
        else
            Host.Broadcast(Describe());
    }

    private SC_ConflictFieldNoti Describe() => new()
    {
        conflictIndex = row.Index,
        eventState = EventState,
        remainedSeconds = (int)Math.Ceiling(Remaining.TotalSeconds),
        pointOfTarsk = fight.Points[(int)E_REALM.TARSK],
        pointOfHollin = fight.Points[(int)E_REALM.HOLLIN],
        winRealm = Winner,
        tarskStats = ranks.Describe(E_REALM.TARSK),
        hollinStats = ranks.Describe(E_REALM.HOLLIN),
        baseConquestStats = rules.DescribeBases(),
    };

    private void TakeRelic(ConflictFighter taker)
    {
        // Counted here because a relic taken this way never reaches ranks.OnDied.
        taker.Monsters++;
        fight.Points[(int)taker.Character.Realm] += PointsPerRelic;
        Host.Broadcast(new SC_ConflictPlayEvent
        {
            playEventType = ConflictPlayEvent.KILL_MOB,
            playEventValue = row.ConflictObject,
            who = (uint)taker.Character.Number,
            realm = taker.Character.Realm,
        });
    }

    /// <summary>Should the server die now, the war is over as it stands. Who has just lost the connection counts as there.</summary>
    private void KeepPrizes()
    {
        // Overwrites this battle's entry each time, so the last leader noted is the one that
        // counts for the dungeon.
        World.Get<HolyWars>().Note(this, fight.Leader);
        foreach (var actor in Host.Players.Concat(Awaited.Values))
            World.Get<Prizes>().Keep(PrizeKey, World.Clock.Now + Remaining, actor.Character, PrizeFor(ranks.FighterOf(actor)!) with { StaysUntil = FiguresOf(actor.Character).StaysUntil });
    }

    /// <summary>The reward hangs on the place among the own realm's fighters. Those who have left keep theirs, so there can be more places than brackets name.</summary>
    private Prize PrizeFor(ConflictFighter fighter)
    {
        var (hasWon, place) = (fighter.Character.Realm == fight.Leader, ranks.PlaceOf(fighter));
        var side = hasWon ? RewardWinType.Win : RewardWinType.Defeat;
        // Takes the highest bracket that starts at or before the place. With starts at 1, 4 and
        // 11, place 7 falls to 4 and place 40 to 11.
        var bracket = World.Tables.Rows<ConflictRewardSetData>()
            .Where(bracket => bracket.Index == row.RewardSetIndex && bracket.RewardWhy == side && bracket.StartNum <= place).MaxBy(static bracket => bracket.StartNum);
        // Without a leader nobody has won: a draw pays the defeat bracket, anything else pays
        // nothing, yet the deed of playing still counts.
        return new(
            bracket is null || (fight.Leader == E_REALM.NONE && !fight.IsDraw) ? [] : [bracket.RewardInfo.ConvertToRewardData()],
            hasWon ? [CONTENTS_ACTION.HOLY_WAR_PLAY, CONTENTS_ACTION.HOLY_WAR_WIN] : [CONTENTS_ACTION.HOLY_WAR_PLAY]);
    }

    private void Settle(PlayerActor actor, int secondsFought)
    {
        var fighter = ranks.FighterOf(actor)!;
        var prize = PrizeFor(fighter);
        // The stored copy goes before the direct grant, so that the same prize is not left to be
        // paid again.
        World.Get<Prizes>().Drop(PrizeKey, actor.Character);
        actor.Send(new SC_ConflictFieldResult
        {
            conflictIndex = row.Index,
            winningRealm = Winner,
            drawInGame = fight.IsDraw,
            stats = ranks.ResultOf(fighter, secondsFought),
            rewardResult = E_RESULT.SUCCESSED,
            rewards = World.Grant(actor.Character, E_REWARD_WHY.BASE_CONQUEST, prize.Rewards),
        });
        foreach (var deed in prize.Deeds)
            World.Raise(new Acted(actor.Character, deed));
    }

    /// <summary>How many there can be, and when the next one comes.</summary>
    private void TellRelics(PlayerActor actor)
    {
        var all = Host.Actors.OfType<Monster>().Where(monster => monster.Row.Index == row.ConflictObject).ToList();
        // A living relic counts as now, a dead one as its noted return, and the earliest wins: two
        // dead ones due in 40 and 70 seconds give 40. With no relics at all, Min yields null and
        // the present time is sent.
        var next = all.Min(monster => monster.IsDead ? returns.GetValueOrDefault(monster) : (DateTime?)World.Clock.Now) ?? World.Clock.Now;
        actor.Send(new SC_RandomSpawnAmount { randomSpawnRuleIndex = ConflictManager.RESPAWN_HALIDOM, spawnMobIndex = row.ConflictObject, amountTotal = all.Count });
        actor.Send(new SC_RandomSpawnNotice { randomSpawnRuleIndex = ConflictManager.RESPAWN_HALIDOM, spawnEpochTime = ServerClock.ToEpoch(next) });
    }
}
