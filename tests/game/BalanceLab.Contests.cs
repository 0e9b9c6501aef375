using System.Globalization;
using Brask;
using Engine;
using Server;

namespace Tests;

// Fights of characters against each other, which last until their rules end them.
public partial class BalanceLab
{
    private static readonly string[] WaysBack = ["ReviveNear", "ReviveHere", "UI_BMessageBox/m_uiButtonOk"];

    /// <summary>The hero goes where his comrades fight, and automatic play strikes.</summary>
    private static string PlayContest(Walk walk, string name)
    {
        ContestCourse.All[name].Ask(walk);
        walk.Await(() => walk.Server.Run(IsFought), "the fight", seconds: 900);
        var (host, gold, start) = walk.Server.Run(static world => (world.Players[0].Actor!.Host, GoldOf(world), world.Clock.Now));
        var (kills, deaths) = (0, 0);
        walk.Server.Run(world => world.AddListener<Died>(died =>
        {
            kills += died is { Killer: PlayerActor, Victim: CharacterActor } ? 1 : 0;
            deaths += died.Victim is PlayerActor ? 1 : 0;
        }, order: 0));
        walk.Frame = 0.1;
        while (walk.Server.Run(world => world.Players[0].Actor is null || IsFought(world)))
        {
            if (ClientLoading.IsLoading || !walk.Player.Exists())
                walk.StepSeconds(1);
            else if (name == "siege")
                SiegeWalks.HoldOn(walk);
            else if (VisibleWidgets.FindAny(WaysBack) is var (_, way) && way.IsLive)
                walk.Click(Box.Of(way).ToScreen(Box.Of(way).Rect.Center));
            else if (!walk.Player.IsDie() && name != "infiltration")
                JoinComrades(walk);
            walk.StepSeconds(1);
        }

        var seconds = (walk.Server.Now - start).TotalSeconds;
        var points = walk.Server.Run(world => PointsIn(host, world.Players[0].Character));
        walk.StepSeconds(30);
        var earned = walk.Server.Run(GoldOf) - gold;
        return string.Create(CultureInfo.InvariantCulture, $"{points}{seconds:0} s, {kills} kills, {deaths} deaths, {earned} gold");
    }

    private static long GoldOf(global::Server.World world) => world.Players[0].Character.Balance(UtilCode.ConvertToCurrencyType(E_PRICE_TYPE.COIN));

    private static bool IsFought(global::Server.World world) => world.Players[0].Actor is { } hero && (Conflicts.ConflictOn(hero.Host)?.IsFought ?? hero.Host.Rules switch
    {
        Contest { Phase: var phase } => phase is FIELD_STATE.ARENA_PLAY or FIELD_STATE.FIELD_HOLY_WAR_IN_PROGRESS or FIELD_STATE.SIEGE_SKIRMISH_PLAY
            or FIELD_STATE.BATTLE_FIELD_PLAY or FIELD_STATE.SIEGE_WAR_PLAYING or FIELD_STATE.GENOCIDE_DUNGEON_PLAY,
        TimedRun run => run.State == RunState.Playing,
        _ => Infiltrations.IsInfiltrator(hero),
    });

    /// <summary>His side's first.</summary>
    private static string PointsIn(MapHost host, Character hero)
    {
        if (Conflicts.ConflictOn(host) is { } conflict)
            return $"{conflict.Points[(int)hero.Realm]}:{conflict.Points[3 - (int)hero.Realm]}, ";
        return host.Rules is Battle run ? string.Join(':', run.Sides.OrderBy(side => !side.Has(hero)).Select(side => PointsOf(run, side))) + ", " : "";
    }

    private static int PointsOf(Battle run, Side side) => run switch
    {
        HolyWarRun war => war.Points[(int)side.Team],
        BattleFieldRun field => side.Fighters.Sum(fighter => field.ScoreOf(fighter).Total),
        _ => side.Score,
    };

    private static void JoinComrades(Walk walk)
    {
        if (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual)
            UserDataStorage.BattleInfo.SetToPrimaryPlayType();
        var (next, distance) = walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor;
            if (hero is null)
                return default;
            var comrades = hero.Host.Actors.OfType<StandIn>().Where(other => !other.IsDead && !other.IsEnemyOf(hero)).ToList();
            var enemy = hero.Host.Actors.OfType<StandIn>().Where(other => !other.IsDead && other.IsEnemyOf(hero))
                .MinBy(other => other.Position.DistanceTo(hero.Position) + comrades.Select(comrade => comrade.Position.DistanceTo(other.Position)).DefaultIfEmpty().Min());
            return enemy is null ? default : (enemy.Position, enemy.Position.DistanceTo(hero.Position));
        });
        if (distance > 8)
            ((PlayerController)walk.Player.Controllers.BController).GoTo(next.ToVector3());
    }
}
