/*
 * Leads one party through a boss fight in which a seal must outlast the monsters around it.
 * OnGathering chains the ready and scene phases, and Fight opens the play phase and starts the two
 * repeating timers. From then on Watch looks once a second whether the seal or the party has
 * fallen, while OnWaveCleared notices the boss's death and the phase itself runs out on time. Each
 * of these ways calls End with its own reason, and OnEnded turns that reason into the result,
 * hands the run to DimensionRaids and starts the last phase.
 */
using static FIELD_STATE;

namespace Server;

/// <summary>A party against the boss behind the gate, whose brood gnaws at the seal meanwhile. The seal must not break.</summary>
internal sealed class DimensionRun(DimensionRaidRuleData stage, long key, int[] bots, string leader) : Contest
{
    /// <summary>Clients leave by themselves, slow ones much later.</summary>
    private const int SecondsOfEnding = 120;

    /// <summary>How near the seal a monster gnaws at it: all of its brood, wherever they stroll. And the part of its health that this takes each second.</summary>
    private const float Reach = 14;
    /// <summary>
    /// A divisor, not an amount: each monster in reach asks for 1/500 of the seal's full health a
    /// second, so ten of them ask for all of it in about 50 seconds.
    /// </summary>
    private const uint Bite = 500;

    /// <summary>
    /// Keeps its default value until Fight runs, by which OnEnded recognises a run that ended
    /// before any fighting.
    /// </summary>
    private DateTime fightBegan;

    public DimensionRaidRuleData Stage => stage;
    public long Key => key;
    public string Leader => leader;

    public override BotParty Party { get; } = new(E_SQUAD_TYPE.DIMENSION_RAID_SQUAD, key, bots);

    /// <summary>Their connections broke. They are invited until the run is over.</summary>
    public HashSet<long> Lost { get; } = [];

    /// <summary>
    /// Set by OnEnded before it calls Finish, so whoever handles the result can already read it; 0
    /// until then.
    /// </summary>
    public int PlayedMilliseconds { get; private set; }

    /// <summary>How much of the boss's health was taken.</summary>
    public float Progress => Find(stage.TargetFieldObjectIndex) is { MaxHealth: > 0 } boss ? 100f * (boss.MaxHealth - boss.Health) / boss.MaxHealth : 0;

    /// <summary>Nobody strikes the seal, it is only gnawed at: a boss who followed the players to it would break it with a few blows.</summary>
    public override bool AreEnemies(Actor one, Actor other) => Phase == DIMENSION_RAID_PLAY && one is Monster != other is Monster && !IsSeal(one) && !IsSeal(other);

    protected override TimeSpan TimeToReturn => TimeSpan.FromMinutes(3);

    public override int FreeRevivals => stage.FreeReviveCount;

    public override int? RevivalCash => stage.PaidReviveCost;

    public override int? RevivalLimit => stage.PaidReviveCount;

    public override int? RevivalsOf(PlayerActor actor) => FiguresOf(actor.Character).Revivals;

    public override void OnEntered(PlayerActor actor)
    {
        // Whoever is back must not be invited again by the timer that Fight starts.
        Lost.Remove(actor.Character.Number);
        base.OnEntered(actor);
        if (World.Tables.Find<IndunRuleData>(stage.MapIndex) is { } rule)
            World.Get<Dungeons>().Guide(actor, rule);
        Party.Join(actor, Start);
    }

    public override void Await(PlayerActor actor)
    {
        base.Await(actor);
        // Only a broken connection counts, so members who went of their own accord are not invited
        // back, and nobody is added once the run is over.
        if (actor.Player.HasLostConnection && State != RunState.Over)
            Lost.Add(actor.Character.Number);
    }

    public override void OnClosed() => World.Get<DimensionRaids>().Close(this);

    /// <summary>
    /// Zone and wave do not matter: any cleared wave prompts a look at the boss, and the run is won
    /// only if he is found and dead. Clearing his brood alone ends nothing.
    /// </summary>
    public override void OnWaveCleared(SpawnZone zone, int wave)
    {
        if (Find(stage.TargetFieldObjectIndex) is { IsDead: true })
            End(RunEnd.Cleared);
    }

    /// <summary>
    /// Describe supplies the fighting figures, and each "with" adds who the member is. Only players
    /// and bots in the host at this moment are listed.
    /// </summary>
    public DimensionRaidPlayerStat[] DescribeMembers() =>
    [
        .. Host.Players.Select(actor => Describe(FiguresOf(actor.Character)) with
        {
            userNo = actor.Character.User.Number,
            charNo = actor.Character.Number,
            charIndex = (uint)actor.Character.Class,
            charLevel = actor.Character.Level,
            charNick = actor.Character.Name,
            attackPoint = (int)actor.Status.totalAttackPoint,
            defencePoint = (int)actor.Status.totalDefencePoint,
        }),
        .. Host.Actors.OfType<Bot>().Select(bot => Describe(FiguresOf(bot)!) with
        {
            userNo = bot.Row.Index,
            charNo = bot.Id,
            charIndex = (uint)bot.Row.AppearanceCharacterIndex,
            charLevel = bot.Row.Level,
            charNick = bot.Row.Name,
            attackPoint = bot.AsCombatant().TotalAttack,
            defencePoint = bot.AsCombatant().TotalDefence,
        }),
    ];

    protected override void OnGathering()
    {
        Resume();
        // Each phase gets the next step as its callback, so the order is ready, scene, play. Fight
        // must come last, since the time played is measured from it.
        Begin(DIMENSION_RAID_READY, (int)stage.ReadyStateSeconds, () => Begin(DIMENSION_RAID_SCENE, (int)stage.EnterMovieSceneRunningTime, Fight));
    }

    /// <summary>
    /// GivenUp stands for the broken seal here, because Watch ends the run with it, and is reported
    /// as a dead target. Every reason without its own line is reported as time out.
    /// </summary>
    protected override void OnEnded(RunEnd end)
    {
        // Without the check, a run that never reached the fight would subtract the default date
        // and get a number far too large for an int. A fight of 90.5 seconds gives 90500.
        PlayedMilliseconds = fightBegan == default ? 0 : (int)(World.Clock.Now - fightBegan).TotalMilliseconds;

        // The result comes before the last phase, with which the clients begin the ending.
        World.Get<DimensionRaids>().Finish(this, end switch
        {
            RunEnd.Cleared => DimensionRaidPlayResult.SUCCESSED,
            RunEnd.AllDead => DimensionRaidPlayResult.FAILED_DEAD_PLAYERS,
            RunEnd.GivenUp => DimensionRaidPlayResult.FAILED_DEAD_TARGET,
            _ => DimensionRaidPlayResult.FAILED_TIME_OUT,
        });
        // Whoever is still here after the 120 seconds is sent home. The list is copied first, so
        // that sending players away may change the original.
        Begin(DIMENSION_RAID_END, SecondsOfEnding, () => Host.Players.ToList().ForEach(SendHome));
    }

    /// <summary>
    /// The name stays blank here because both callers overwrite it. The score adds damage and
    /// healing: 3000 dealt and 500 healed make 3500, whatever was taken.
    /// </summary>
    private static DimensionRaidPlayerStat Describe(RunFigures figures) => new()
    {
        charNick = "",
        sumOfDamage = figures.Dealt,
        sumOfHeal = figures.Healed,
        sumOfBeDamaged = figures.Taken,
        deathCount = figures.Deaths,
        score = figures.Dealt + figures.Healed,
    };

    private bool IsSeal(Actor actor) => actor is Monster monster && monster.FieldObjectIndex == stage.InhibitorObjectIndex;

    /// <summary>
    /// Null as long as no such monster is among the actors. A dead one is still found while it
    /// remains there, on which the checks for a dead boss or seal rely.
    /// </summary>
    private Monster? Find(int fieldObject) => Host.Actors.OfType<Monster>().FirstOrDefault(monster => monster.FieldObjectIndex == fieldObject);

    private void Fight()
    {
        fightBegan = World.Clock.Now;
        Begin(DIMENSION_RAID_PLAY, (int)stage.PlayStateSeconds, () => End(RunEnd.TimeOut));
        Host.Every(TimeSpan.FromSeconds(1), Watch);
        // The lower bound keeps the interval at a second or more, even if the table says 0.
        Host.Every(TimeSpan.FromSeconds(Math.Max(stage.InviteRepeatSeconds, 1)), () => World.Get<DimensionRaids>().InviteLost(this));
    }

    /// <summary>
    /// The seal is gnawed at before it is examined, so a break counts in the same second. It is
    /// also examined before the party: if both fall together, the seal decides the outcome. The
    /// status goes out only while the run continues.
    /// </summary>
    private void Watch()
    {
        if (Phase != DIMENSION_RAID_PLAY)
            return;

        var seal = Find(stage.InhibitorObjectIndex);
        if (seal is not null)
            Gnaw(seal);
        if (seal is { IsDead: true })
        {
            // Reached only if the seal was found; a seal that is absent from the host does not
            // lose the run.
            End(RunEnd.GivenUp);
        }
        else if (Host.Players.Count > 0 && Host.Actors.Where(static actor => actor is PlayerActor or Bot).All(actor => actor.IsDead && !(actor is PlayerActor player && World.Get<Revival>().IsFreeOnTheSpot(player))))
        {
            // Bots count as well as players, so one living bot keeps the run going, and so does a
            // dead player who may still revive on the spot for free. With no player in the host,
            // the run is not lost this way.
            End(RunEnd.AllDead);
        }
        else
        {
            var status = new SC_DimensionRaidStatusNotify { fieldState = Phase, remainMilliSec = (int)Remaining.TotalMilliseconds, playerStatVec = DescribeMembers() };
            Host.Broadcast(status);
        }
    }

    private void Gnaw(Monster seal)
    {
        // Every living monster within reach takes part, the boss included. A seal of 100000 health
        // is charged 200 for each of them; below 500 the division gives 0, which is raised to 1.
        // The copy allows the actors to change while damage is dealt.
        foreach (var monster in Host.Actors.OfType<Monster>().Where(monster => monster != seal && !monster.IsDead && monster.Position.DistanceTo(seal.Position) <= Reach).ToList())
            World.Get<Vitals>().Hurt(seal, monster, Math.Max(seal.MaxHealth / Bite, 1), isShown: false);
    }
}
