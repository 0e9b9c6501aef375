/*
 * Keeps the rules and the score of one hunt between two sides. Gathering starts a chain of timed
 * phases; while the play phase lasts, deaths handed to Count add points to the hunter's HuntScore,
 * and the new standings are broadcast. When the run ends, the fighters are ranked first, then paid
 * through Genocides by their total score, and the results are kept so that they can be given
 * again. Scores and results are keyed by character number, not by actor, and a score comes into
 * being the first time it is asked for.
 */
using static FIELD_STATE;

namespace Server;

/// <summary>What a fighter has collected in a run.</summary>
internal sealed class HuntScore
{
    public int Normal { get; set; }

    public int Boss { get; set; }

    public short Kills { get; set; }

    public int Bonus { get; set; }

    public int Total => Normal + Boss + Bonus;

    /// <summary>The one that he has brought along.</summary>
    public StateData? Buff { get; set; }
}

/// <summary>Two teams hunt on the same ground, against the clock. Monsters count, and so do opponents.</summary>
internal sealed class GenocideRun(IndunRuleData rule, GenocideDungeonRuleData hunt, IReadOnlyList<Side> sides) : Battle(sides)
{
    /// <summary>
    /// The last two are points, not seconds: a boss is worth as much as twelve ordinary monsters.
    /// </summary>
    private const int SecondsOfScene = 4, SecondsToReady = 2, SecondsOfCountDown = 3, SecondsOfReward = 1, SecondsToLeave = 600, PointsOfMonster = 10, PointsOfBoss = 120;

    private readonly Dictionary<long, HuntScore> scores = [];
    private readonly Dictionary<long, SC_IndunResult> results = [];
    /// <summary>
    /// Empty until OnEnded fills it. Until then IndexOf gives -1, so the order number sent is 0;
    /// afterwards the best fighter of both sides has number 1.
    /// </summary>
    private List<CharacterActor> ranking = [];

    public IndunRuleData Rule => rule;

    public override bool Respawns => true;

    public override int? RevivalCash => hunt.ReviveCash;

    protected override E_SQUAD_TYPE SquadType => E_SQUAD_TYPE.GENOCIDE_DUNGEON_SQUAD;

    protected override bool IsFighting => Phase == GENOCIDE_DUNGEON_PLAY;

    private Genocides Genocides => World.Get<Genocides>();

    public HuntScore ScoreOf(Character character) => scores.GetValueOrDefault(character.Number) ?? (scores[character.Number] = new());

    public override void TellPhase(PlayerActor actor)
    {
        actor.Send(new SC_GenocideDungeonNoti { playStat = Describe() });
        actor.Send(DescribePhase());
    }

    public SC_GenocideDungeonFieldState DescribePhase() => new() { result = E_RESULT.SUCCESSED, fieldState = Phase, reaminTime = (int)Remaining.TotalMilliseconds };

    /// <summary>Once more, without paying again; null before the end.</summary>
    public SC_IndunResult? ResultOf(Character character) => results.GetValueOrDefault(character.Number);

    /// <summary>One of the dungeon's own, once, until the end of the run.</summary>
    public bool TryTakeBuff(PlayerActor actor, int state)
    {
        var score = ScoreOf(actor.Character);
        // The list is split at the slashes and compared by whole entries, so 12 is not found in
        // "112/7". A second choice is refused even if it names the same state.
        if (score.Buff is not null || State == RunState.Over || !hunt.Buff.Split('/').Contains($"{state}") || World.Tables.Find<StateData>(state) is not { } row)
            return false;
        // Strengthen reads the choice from the score, so it has to be stored first.
        score.Buff = row;
        Strengthen(actor);
        return true;
    }

    /// <summary>Also when he has fallen, or lost the connection.</summary>
    public void Strengthen(PlayerActor actor)
    {
        // The time is counted anew from each call. With a limit of 300 seconds the state gets 360,
        // while scene, ready and play together take 4 + 2 + 303 = 309, so it outlasts the play
        // phase even when taken at the very start.
        if (ScoreOf(actor.Character).Buff is { } buff)
            World.Get<States>().Apply(actor, buff, actor, World.Clock.Now.AddSeconds(hunt.TimeLimitSec + 60));
    }

    public override void OnEntered(PlayerActor actor)
    {
        base.OnEntered(actor);
        Strengthen(actor);
    }

    /// <summary>The last blow counts.</summary>
    public void Count(Died died)
    {
        // Deaths outside the play phase, kills by anything but a character, and deaths by one's
        // own hand leave the score as it is.
        if (!IsFighting || died.Killer is not CharacterActor hunter || hunter == died.Victim)
            return;

        var score = ScoreOf(hunter.Character);
        // A monster pays by its type, any other victim the bonus of the hunt. Four ordinary
        // monsters and a boss make 40 + 120 = 160, and the kill count rises by one for each
        // victim.
        if (died.Victim is Monster { Row.Type: var type })
            _ = type == E_MOB_TYPE.BOSS ? score.Boss += PointsOfBoss : score.Normal += PointsOfMonster;
        else
            score.Bonus += hunt.KillBonusScore;
        score.Kills++;
        Host.Broadcast(new SC_GenocideDungeonNoti { playStat = Describe() });
    }

    /// <summary>Residents do it by themselves; players are asked.</summary>
    public override int SecondsToStandUp(CharacterActor fallen) => State != RunState.Over && fallen is StandIn ? hunt.ReviveCoolTime : 0;

    protected override void OnGathering()
    {
        SeatResidents();
        Resume();
        // Each phase is given the step that follows it. The count-down belongs to the play phase,
        // so a limit of 300 seconds makes a phase of 303, and kills during the count-down already
        // score.
        Begin(GENOCIDE_DUNGEON_ENTER_SCENE, SecondsOfScene, () =>
            Begin(GENOCIDE_DUNGEON_READY, SecondsToReady, () =>
                Begin(GENOCIDE_DUNGEON_PLAY, hunt.TimeLimitSec + SecondsOfCountDown, () => End(RunEnd.TimeOut))));
    }

    protected override void OnDeserted(Character fighter) => Replace(fighter);

    protected override void OnEnded(RunEnd end)
    {
        // The sort is stable, so fighters with equal totals stay in the order of the sides.
        ranking = [.. Sides.SelectMany(FightersOf).OrderByDescending(fighter => ScoreOf(fighter.Character).Total)];
        // The final figures come before the results, which are shown with them.
        Begin(GENOCIDE_DUNGEON_REWARD, SecondsOfReward, () => Begin(GENOCIDE_DUNGEON_FINISH, SecondsToLeave, static () => { }));
        PayAll(character =>
        {
            // The full time limit is booked as the length of the run, not a measured time.
            var result = Genocides.Pay(character, rule, ScoreOf(character).Total, hunt.TimeLimitSec, FiguresOf(character).IsSupporter);
            result.sumOfDamages = FiguresOf(character).Dealt;
            return [results[character.Number] = result];
        });
    }

    private GenocideDungeonPlayStat Describe()
    {
        var sums = Sides.Select(side => FightersOf(side).Sum(fighter => ScoreOf(fighter.Character).Total)).ToArray();
        // At least 1, so that a hunt without points divides by 1 and both shares are 0. With sums
        // of 10 and 20 the shares are 1000 / 30 = 33 and (2000 + 29) / 30 = 67.
        var all = Math.Max(sums.Sum(), 1);
        return new()
        {
            remainSeconds = (int)Remaining.TotalSeconds,
            team1TotalPoint = sums[0] * 100 / all,
            // Rounded up, so that the shares make up 100.
            team2TotalPoint = (sums[1] * 100 + all - 1) / all,
            team1ProgressRatio = sums[0] / (float)all,
            team1PlayerStats = DescribeSide(Sides[0]),
            team2PlayerStats = DescribeSide(Sides[1]),
        };
    }

    private GenocideDungeonPlayerStat[] DescribeSide(Side side) =>
    [
        .. from fighter in FightersOf(side)
           let score = ScoreOf(fighter.Character)
           orderby score.Total descending
           select new GenocideDungeonPlayerStat
           {
               orderNo = (byte)(ranking.IndexOf(fighter) + 1),
               realm = fighter.Character.Realm,
               realmAsTeam = side.Team,
               charNo = fighter.Character.Number,
               charIndex = (int)fighter.Character.Class,
               charNick = fighter.Character.Name,
               // The result lists these and the bonus, which make up the score.
               normalPoints = score.Normal + score.Boss,
               bossPoints = score.Boss,
               killCount = score.Kills,
               killBonusPoints = score.Bonus,
               totalPoints = score.Total,
               finalPoints = score.Total,
               isSupportPlay = FiguresOf(fighter.Character).IsSupporter,
               rewardOrder = (byte)(Genocides.TierOf(rule.RefMapIndex, score.Total)?.RewardOrder ?? 0),
           },
    ];
}
