using Engine;
using Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class GenocideWalks
{
    private const int Field = 1001, Map = 7601;

    [Fact]
    public void A_hunt_is_entered_fought_beside_residents_and_paid() => Walk.Run(GenocideHunt);

    private static void GenocideHunt()
    {
        using var walk = Walk.InField(new() { Level = 24 });
        walk.Open<UI_GenocideDungeon>(Menu.GenocideDungeon);
        walk.StepSeconds(1);
        walk.Press("Buff1");
        walk.StepSeconds(0.5);
        walk.Keep("Lobby");
        walk.Press("Record");
        walk.StepSeconds(0.5);
        walk.Keep("NoRecord");
        walk.Press("WeeklyRanking");
        walk.StepSeconds(0.5);
        walk.Keep("Ranking");
        walk.Press("Challenge");
        walk.StepSeconds(0.5);
        walk.Press("Enter");
        AwaitMap(walk, Map);
        walk.Await(static () => IndunManager.instance.GenocideDungeonFieldState == FIELD_STATE.GENOCIDE_DUNGEON_PLAY, "the hunt");
        walk.StepSeconds(5);
        walk.Keep("Begin");
        walk.Hold(Key.W, 4);
        walk.StepSeconds(6);
        walk.Keep("Hunt");

        // The residents hunt too.
        walk.Await(() => walk.Server.Run(static world => ((GenocideRun)world.Players[0].Actor!.Host.Rules).Sides.Sum(static side => side.Fighters.Count)) == 6);
        walk.Await(static () => IndunManager.instance.GetGenocideEnemyTotalScore() > 0, "a score of the others", seconds: 60);

        // One by one, so that his score does not hang on theirs.
        walk.Await(() => walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            var run = (GenocideRun)hero.Host.Rules;
            foreach (var monster in hero.Host.Actors.OfType<Monster>().Where(static monster => !monster.IsDead && monster.Row.Type != E_MOB_TYPE.BOSS).ToList())
            {
                if (run.ScoreOf(hero.Character).Total < 200)
                    world.Get<Vitals>().Hurt(monster, hero, monster.Health, isShown: false);
            }
            if (run.ScoreOf(hero.Character).Total < 200)
                return false;
            run.End(RunEnd.TimeOut);
            return true;
        }));
        walk.Varying = ["_BASE_Common>"];
        walk.Await<UI_GenocideDungeonReward>();
        walk.StepSeconds(4);
        walk.Keep("Result");
        walk.Press("Ok");
        AwaitMap(walk, Field);
        walk.StepSeconds(1);
        if (!walk.Sees("Record"))
            walk.Open<UI_GenocideDungeon>(Menu.GenocideDungeon);
        walk.Press("Record");
        walk.StepSeconds(1);
        walk.Keep("Records");
    }

    private static void AwaitMap(Walk walk, int map)
    {
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }
}
