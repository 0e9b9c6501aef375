using Engine;
using Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class ColosseumWalks
{
    private const int Field = 1001, Colosseum = 4611;

    [Fact]
    public void A_match_is_played_from_the_menu_to_the_reward_and_asked_for_again() => Walk.Run(Match);

    private static void Match()
    {
        using var walk = Walk.InField(new() { Level = 18 }, new() { SeesCutscenes = true });
        walk.Varying = [.. Enumerable.Range(0, 10).Select(static digit => $"{digit}")];
        walk.Open<UI_Colosseum>(Menu.Colosseum);
        walk.StepSeconds(1);
        walk.Keep("Lobby");
        walk.Press("LeagueInfo");
        walk.Await<UI_Colosseum_TierPopup>();
        walk.StepSeconds(0.5);
        walk.Keep("Leagues");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("Start");
        walk.StepSeconds(2);
        walk.Keep("Matching");
        AwaitMap(walk, Colosseum);
        walk.StepSeconds(1);
        walk.Keep("Gathering");
        AwaitPhase(walk, FIELD_STATE.ARENA_ENTER_SCENE);
        walk.StepSeconds(3);
        walk.Keep("Introduction");
        walk.Await<UI_ColosseumRadar>();
        walk.Await<UI_Colosseum_Countdown>();
        walk.StepSeconds(0.5);
        walk.Keep("Countdown");
        PlayRound(walk, "First");
        walk.StepSeconds(7);
        walk.Keep("Rounds");
        PlayRound(walk, "Second");
        walk.Await<UI_Colosseum_Reward>();

        // Who was the best is for the fight to say.
        walk.NotesScreens = false;
        walk.StepSeconds(1);
        walk.Keep("Best");
        walk.StepSeconds(3);
        walk.Keep("Result");
        walk.Press("Detail");
        walk.Await<UI_Colosseum_DetailView>();
        walk.StepSeconds(0.5);
        walk.Keep("Details");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("ToField");
        AwaitMap(walk, Field);
        walk.NotesScreens = true;
        walk.StepSeconds(1);
        walk.Keep("Back");
        walk.Hold(Key.W, 1);
        walk.Open<UI_Colosseum>(Menu.Colosseum);
        walk.StepSeconds(1);
        walk.Keep("LobbyAgain");
    }

    /// <summary>The hero strikes everybody down, again when they are back, until the round is won.</summary>
    private static void PlayRound(Walk walk, string name)
    {
        walk.Await(() => ColosseumManager.instance.IsPlaying, "the fight");
        walk.StepSeconds(8);
        walk.Keep(name);
        walk.Await(
            () =>
            {
                walk.Server.Run(static world =>
                {
                    var hero = world.Players[0].Actor!;
                    foreach (var enemy in hero.Host.Actors.OfType<StandIn>().Where(actor => !actor.IsDead && actor.IsEnemyOf(hero)).ToList())
                        world.Get<Vitals>().Hurt(enemy, hero, enemy.Health, isShown: false);
                });
                return ColosseumManager.instance.CurrentFieldState == FIELD_STATE.ARENA_END;
            },
            "the end of the round");
    }

    private static void AwaitPhase(Walk walk, FIELD_STATE phase) => walk.Await(() => ColosseumManager.instance.CurrentFieldState == phase, $"{phase}");

    private static void AwaitMap(Walk walk, int map)
    {
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }
}
