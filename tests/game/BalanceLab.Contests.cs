/*
 * Plays contests between characters for the balance table and sums each up in one cell of text.
 * Play brings the hero in, waits until IsFought says that the contest has begun, and notes the
 * time and what he owns. Then it lets Act steer him once per simulated second until IsFought turns
 * false. ResultIn reads the score from the map on which the fight began, and what he owns after a
 * pause, less what he had, gives the earnings. NextEnemy picks whom he is led to when a row brings
 * no Act of its own.
 */
using System.Globalization;
using Brask;
using Engine;
using Server;

namespace Tests;

// Fights of characters against each other, which last until their rules end them.
public partial class BalanceLab
{
    /// <summary>
    /// Play tries these each second before it acts, so a fallen hero gets back into the contest
    /// without Act having to know of his death.
    /// </summary>
    private static readonly string[] WaysBack = ["ReviveNear", "ReviveHere", "UI_BMessageBox/m_uiButtonOk"];

    /// <summary>Of characters against each other, by the way of <see cref="ContestCourse"/> with that name if it has none of its own.</summary>
    private sealed record ContestFight(int Level) : Fight(Level)
    {
        /// <summary>What the hero does each second. Else he goes where his comrades fight, and automatic play strikes.</summary>
        public Action<Walk> Act { get; init; } = static walk => FightAt(walk, walk.Server.Run(NextEnemy));

        /// <summary>
        /// A contest is measured only with gear of the hero's own level and without evading, which
        /// is why Play has no use for its evades argument.
        /// </summary>
        public override IEnumerable<string> Ways => ["fitting"];

        /// <summary>
        /// Without an Enter, the name of the row must also be a key in ContestCourse.All, or the
        /// lookup throws.
        /// </summary>
        public override string Play(Walk walk, string name, bool evades)
        {
            (Enter ?? ContestCourse.All[name].Ask)(walk);
            walk.Await(() => walk.Server.Run(IsFought), "the fight", seconds: 900);
            // The host is kept because the hero may stand on another map when the contest is over,
            // and the score has to come from the one where he fought.
            var (host, gold, materials, start) = walk.Server.Run(static world => (world.Players[0].Actor!.Host, GoldOf(world), MaterialsOf(world), world.Clock.Now));
            var (kills, deaths) = (0, 0);
            walk.Server.Run(world => world.AddListener<Died>(died =>
            {
                kills += died is { Killer: PlayerActor, Victim: CharacterActor } ? 1 : 0;
                deaths += died.Victim is PlayerActor ? 1 : 0;
            }, order: 0));
            walk.Frame = 0.1;
            // A hero without an actor makes IsFought false, though the contest may still be
            // running. The first condition keeps the loop going until he has an actor again.
            while (walk.Server.Run(world => world.Players[0].Actor is null || IsFought(world)))
            {
                // While a map loads or the player is missing there is nothing to press or to
                // steer, but the time below has to pass all the same, or the loop would never get
                // on.
                if (!ClientLoading.IsLoading && walk.Player.Exists())
                {
                    PressAny(walk, WaysBack);
                    Act(walk);
                }
                walk.StepSeconds(1);
            }

            // Taken before the pause of 30 seconds, which would otherwise count as part of the
            // fight.
            var seconds = (walk.Server.Now - start).TotalSeconds;
            var result = walk.Server.Run(world => ResultIn(host, world.Players[0].Character));
            // Rewards that arrive within 30 seconds after the end still count as earned, since
            // gold and materials are compared only afterwards.
            walk.StepSeconds(30);
            var (earned, found) = walk.Server.Run(world => (GoldOf(world) - gold, MaterialsOf(world) - materials));
            // The result brings its own comma or is empty. Points of 3:1 after 119.6 seconds begin
            // the cell with "3:1, 120 s, ", and materials are named only if there are more than
            // before.
            return string.Create(CultureInfo.InvariantCulture, $"{result}{seconds:0} s, {kills} kills, {deaths} deaths, {earned} gold{(found > 0 ? $", {found} materials" : "")}");
        }
    }

    /// <summary>Automatic play stays by it.</summary>
    private static void HoldThrone(Walk walk)
    {
        // Without a foe this only ends manual play and walks him nowhere, so that it does not pull
        // against HoldOn.
        FightAt(walk, foe: null);
        SiegeWalks.HoldOn(walk);
    }

    private static long GoldOf(global::Server.World world) => world.Players[0].Character.Balance(UtilCode.ConvertToCurrencyType(E_PRICE_TYPE.COIN));

    /// <summary>
    /// Adds up the sizes of the stacks, not their number: stacks of 30 and 5 are 35 materials.
    /// </summary>
    private static int MaterialsOf(global::Server.World world) =>
        world.Players[0].Character.State<Bag>().Items.Where(static item => item.itemType == E_ITEM_TYPE.MATERIAL).Sum(static item => item.wStackCnt);

    /// <summary>
    /// A conflict on the hero's map decides alone. Only without one do the rules of the map count,
    /// each kind with its own state for being under way, and for all other rules he must be an
    /// infiltrator.
    /// </summary>
    private static bool IsFought(global::Server.World world) => world.Players[0].Actor is { } hero && (Conflicts.ConflictOn(hero.Host)?.IsFought ?? hero.Host.Rules switch
    {
        ColosseumMatch match => match.State == RunState.Playing,
        Contest { Phase: var phase } => phase is FIELD_STATE.ARENA_PLAY or FIELD_STATE.FIELD_HOLY_WAR_IN_PROGRESS or FIELD_STATE.SIEGE_SKIRMISH_PLAY
            or FIELD_STATE.BATTLE_FIELD_PLAY or FIELD_STATE.SIEGE_WAR_PLAYING or FIELD_STATE.GENOCIDE_DUNGEON_PLAY or FIELD_STATE.GUILD_WAR_CONQUEST_PLAY,
        TimedRun run => run.State == RunState.Playing,
        _ => Infiltrations.IsInfiltrator(hero),
    });

    /// <summary>The points of both sides, his first, or who has the castle.</summary>
    private static string ResultIn(MapHost host, Character hero)
    {
        var world = host.World;
        // The numbers of the two realms add up to 3, so 3 minus his own gives the other: 1 leads
        // to 2, and 2 to 1.
        if (Conflicts.ConflictOn(host) is { } conflict)
            return $"{conflict.Points[(int)hero.Realm]}:{conflict.Points[3 - (int)hero.Realm]}, ";
        // False sorts before true, so ordering by "does not have the hero" puts his side first.
        return host.Rules switch
        {
            SiegeRun siege => world.Get<Castles>().HolderOf(siege.Castle) == world.Get<Guilds>().Of(hero) ? "won, " : "lost, ",
            Battle run => string.Join(':', run.Sides.OrderBy(side => !side.Has(hero)).Select(side => PointsOf(run, side))) + ", ",
            _ => "",
        };
    }

    /// <summary>
    /// Some contests keep points for a side, others only for each fighter, whose totals are added
    /// up here. A kind without a case of its own shows the score of the side.
    /// </summary>
    private static int PointsOf(Battle run, Side side) => run switch
    {
        GuildWarBattle war => war.Match.SideOf(side.Key).Score,
        HolyWarRun war => war.Points[(int)side.Team],
        GenocideRun hunt => side.Fighters.Sum(fighter => hunt.ScoreOf(fighter).Total),
        BattleFieldRun field => side.Fighters.Sum(fighter => field.ScoreOf(fighter).Total),
        _ => side.Score,
    };

    /// <summary>The enemy who is near him and his comrades.</summary>
    private static Pos3D? NextEnemy(global::Server.World world)
    {
        if (world.Players[0].Actor is not { } hero)
            return null;
        var comrades = hero.Host.Actors.OfType<StandIn>().Where(other => !other.IsDead && !other.IsEnemyOf(hero)).ToList();
        // The smallest sum of the way to the hero and the way to the nearest living comrade wins.
        // An enemy 10 away with a comrade 2 beside him makes 12 and goes before one 6 away whose
        // nearest comrade is 9 off, which makes 15. Without comrades the second part is 0, and
        // without enemies the result is null.
        return hero.Host.Actors.OfType<StandIn>().Where(other => !other.IsDead && other.IsEnemyOf(hero))
            .MinBy(other => other.Position.DistanceTo(hero.Position) + comrades.Select(comrade => comrade.Position.DistanceTo(other.Position)).DefaultIfEmpty().Min())?.Position;
    }
}
