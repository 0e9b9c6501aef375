/*
 * Runs one skirmish through timed phases: ready, cutscene, play, reward and finish. During play
 * each death comes to Count, which credits the killer, sums the points of each side anew and
 * broadcasts the board. When time runs out or a side is abandoned, OnEnded picks the winner from
 * those sums, puts everybody back on their feet, pays them and later sends them home. Scores and
 * times of death are kept by character number, not by actor.
 */
using static E_RESULT;
using static FIELD_STATE;

namespace Server;

/// <summary>What a fighter has done in a skirmish.</summary>
internal sealed class SkirmishScore
{
    public int Points { get; set; }
    public int Kills { get; set; }
    public int Towers { get; set; }
    public int Weapons { get; set; }
    public int Minerals { get; set; }
}

/// <summary>Realm against realm, with towers to hold, siege engines to board and crystals to break. The realm with more points wins.</summary>
internal sealed class SiegeSkirmishRun(SiegeSkirmishRuleData rule, IReadOnlyList<Side> sides) : Battle(sides)
{
    public const int PointsOfKill = 10, PointsOfTower = 50, PointsOfWeapon = 20, PointsOfMineral = 5;

    /// <summary>
    /// The lengths of the reward and finish phases: players are sent home 63 seconds after the end.
    /// </summary>
    private const int SecondsToRead = 60, SecondsToLeave = 3;

    /// <summary>Clocks and connections are not exact.</summary>
    private static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(1);

    private readonly Dictionary<long, SkirmishScore> scores = [];
    private readonly Dictionary<long, DateTime> deaths = [];

    /// <summary>Nobody of it is left.</summary>
    private Side? deserted;

    public SiegeSkirmishRuleData Rule => rule;

    public override bool Respawns => true;

    public override int? RevivalCash => rule.ResurrectCashCost;

    public override int? RevivalLimit => rule.ResurrectCashLimit;

    protected override E_SQUAD_TYPE SquadType => E_SQUAD_TYPE.SIEGE_SKIRMISH_SQUAD;

    protected override int[] SquadAreas => rule.SquadAreaIndices;

    protected override bool IsFighting => Phase == SIEGE_SKIRMISH_PLAY;

    /// <summary>In the last seconds the dead stay where they are.</summary>
    private bool MayStandUp => IsFighting && Remaining.TotalSeconds > rule.ResurrectLimitSec;

    /// <summary>Whoever drives an engine gives it his realm. Towers leave crystals alone.</summary>
    public override bool AreEnemies(Actor one, Actor other) => IsFighting && one.Realm != other.Realm && !(one is Monster && other is Monster);

    /// <summary>
    /// A character without a recorded death gets the earliest possible date, so only MayStandUp can
    /// hold him back. With a wait of 10 s, a death at 12:00:00 allows revival from 12:00:09,
    /// because of the tolerance. Both reasons for refusal give the same result code.
    /// </summary>
    public override E_RESULT CheckRevival(PlayerActor actor) =>
        MayStandUp && World.Clock.Now + Tolerance >= deaths.GetValueOrDefault(actor.Character.Number).AddSeconds(rule.ResurrectSec) ? SUCCESSED : FAILED_ARENA_RESURRECT_COOLDOWN_TIME;

    public override void OnEntered(PlayerActor actor)
    {
        // With the skill of his specialty.
        actor.Reload();
        base.OnEntered(actor);
        TellScores(actor);
    }

    /// <summary>
    /// Creates the entry when it is first asked for, so a fighter who did nothing still appears in
    /// the final list, with zeros.
    /// </summary>
    public SkirmishScore ScoreOf(Character character) => scores.GetValueOrDefault(character.Number) ?? (scores[character.Number] = new());

    public void TellScores(PlayerActor actor) => actor.Send(DescribeScores());

    public void Count(Died died)
    {
        // Nothing counts outside the play phase, without a fighter behind the killer, or when a
        // fighter dies by his own hand.
        if (!IsFighting || died.Killer.Fighter is not { } killer || died.Victim == killer)
            return;

        var score = ScoreOf(killer.Character);
        switch (died.Victim)
        {
            case CharacterActor:
                score.Kills++;
                score.Points += PointsOfKill;
                break;
            case Vehicle:
                score.Weapons++;
                score.Points += PointsOfWeapon;
                break;
            // The realm is what tells a tower from a crystal: a monster of one of the two realms
            // is a tower, and the case below takes the rest. This one has to stay first.
            case Monster { Realm: E_REALM.TARSK or E_REALM.HOLLIN }:
                score.Towers++;
                score.Points += PointsOfTower;
                break;
            case Monster:
                score.Minerals++;
                score.Points += PointsOfMineral;
                break;
        }
        // Summed anew from the present fighters instead of added up, so the points of somebody who
        // is no longer in the list drop out. Two kills and a tower make 2 * 10 + 50 = 70.
        foreach (var side in Sides)
            side.Score = side.Fighters.Sum(fighter => ScoreOf(fighter).Points);
        Host.Broadcast(DescribeScores());
    }

    public override void OnDied(CharacterActor fighter)
    {
        base.OnDied(fighter);
        // The wait that CheckRevival measures starts here. The client is told the same wait in
        // milliseconds, so 10 s is sent as 10000.
        deaths[fighter.Character.Number] = World.Clock.Now;
        if (fighter is PlayerActor player)
            player.Send(new SC_CharacterResurrectCooltimeChanged { revivalCooltime = rule.ResurrectSec * 1000 });
    }

    /// <summary>Residents do it by themselves; players are asked.</summary>
    public override int SecondsToStandUp(CharacterActor fallen) => MayStandUp && fallen is StandIn ? rule.ResurrectSec : 0;

    protected override void OnGathering()
    {
        SeatResidents();
        Resume();
        Host.Every(TimeSpan.FromSeconds(1), GroupResidents);
        // Each phase starts the next from its callback when its time is up. Only the end of play
        // calls End; the reward and finish phases are begun by OnEnded, which also serves a run
        // that is given up early.
        Begin(SIEGE_SKIRMISH_READY, rule.ReadyTimeSec, () =>
            Begin(SIEGE_SKIRMISH_CUTSCENE, rule.PlaySceneTimeSec, () =>
                Begin(SIEGE_SKIRMISH_PLAY, rule.PlaySkirmishTimeSec, () => End(RunEnd.TimeOut))));
    }

    protected override void OnDeserted(Character fighter) => Replace(fighter);

    protected override void OnAbandoned(Side side)
    {
        // Has to be set before End, because WinnerOf leaves this side out when the result is made.
        deserted = side;
        End(RunEnd.GivenUp);
    }

    /// <summary>Everybody who is there is paid, and has a while to read how it went.</summary>
    protected override void OnEnded(RunEnd end)
    {
        var winner = WinnerOf();
        // Leaving the play phase makes IsFighting false, so deaths from now on no longer change
        // the score. The players are copied to a list first, since sending them home may change
        // the host's own.
        Begin(SIEGE_SKIRMISH_REWARD, SecondsToRead, () => Begin(SIEGE_SKIRMISH_FINISH, SecondsToLeave, () => Host.Players.ToList().ForEach(SendHome)));
        SC_SiegeSkirmishPlayResult result = new()
        {
            winRealm = winner,
            playerContextList = [.. from side in Sides from fighter in side.Fighters where Knows(fighter) || Residents.Includes(World, fighter) select Describe(fighter)],
        };
        // The dead stand up and the living are healed to full, so nobody spends the reward phase
        // on the ground.
        foreach (var fighter in Sides.SelectMany(FightersOf).ToList())
        {
            if (fighter.IsDead)
                StandUp(fighter);
            else
                Vitals.Heal(fighter, fighter.MaxHealth);
        }
        // Called for each character who is paid; the messages it returns are his own rewards and
        // the one result shared by all. On a draw the winner is NONE, so fighters of the two
        // realms raise no win, and RewardOf is given NONE to choose by.
        PayAll(character =>
        {
            var rewards = World.Award(character, E_REWARD_WHY.SIEGE_SKIRMISH_REWARD, Reward.Of(rule.RewardOf(character.Realm, winner)));
            World.Raise(new Acted(character, CONTENTS_ACTION.SIEGE_SKIRMISH_PLAY));
            if (character.Realm == winner)
                World.Raise(new Acted(character, CONTENTS_ACTION.SIEGE_SKIRMISH_WIN_COUNT));
            return [new SC_RewardToInvenResult { result = SUCCESSED, invenResult = rewards }, result];
        });
    }

    /// <summary>No realm for a draw.</summary>
    private E_REALM WinnerOf()
    {
        // An abandoned side cannot win, whatever its score: with 200 points it still loses to one
        // with 30. If nobody deserted, the field is null and both sides stay. A side left alone is
        // the only one with the best score, so it wins even with 0, while 0 against 0 is a draw.
        var rest = Sides.Where(side => side != deserted).ToList();
        var best = rest.MaxBy(static side => side.Score)!;
        return rest.Count(side => side.Score == best.Score) > 1 ? E_REALM.NONE : best.Team;
    }

    private SC_SiegeSkirmishScoreBoard DescribeScores() => new() { _tarskScore = ScoreOf(E_REALM.TARSK), _hollinScore = ScoreOf(E_REALM.HOLLIN) };

    /// <summary>
    /// Throws if no side has the realm, so both realms need a side before a board can be described.
    /// </summary>
    private int ScoreOf(E_REALM realm) => Sides.First(side => side.Team == realm).Score;

    private SiegeSkirmishPlayerInfo Describe(Character fighter)
    {
        var score = ScoreOf(fighter);
        return new()
        {
            realm = fighter.Realm,
            charNo = (ulong)fighter.Number,
            charIndex = (uint)fighter.Class,
            charNick = fighter.Name,
            playScore = score.Points,
            killCountPlayer = score.Kills,
            killCountSiegeTower = score.Towers,
            killCountSiegeWeapon = score.Weapons,
            killCountMineral = score.Minerals,
        };
    }
}
