/*
 * Plays the game's own cut-scenes in a walk whose setup shows them, and keeps pictures as they
 * run. Films visits a realm's maps and its ending, Entrance walks up to the boss of the start
 * field, and DungeonEntrance goes through a dungeon in automatic battle. Watch follows one
 * cut-scene to its end and Travel changes the map; other tests use Travel too. Each walk also
 * checks that the game goes on afterwards, and the first two that a scene is not shown twice.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;

namespace Tests.Presentation;

/// <summary>The sample cut-scenes as a player meets them. Their contact sheets are the films.</summary>
public class CutsceneWalks
{
    private static readonly WalkSetup Watching = new() { SeesCutscenes = true };

    /// <summary>Each realm's maps, the start field first, and the row of the last talk that plays the ending in its town.</summary>
    private static readonly Dictionary<string, (E_CHARACTER_INDEX Class, int[] Maps, int Ending)> Realms = new()
    {
        ["Tarsk"] = (E_CHARACTER_INDEX.WARRIOR, [1001, 1003, 3001, 1002], 201606),
        ["Hollin"] = (E_CHARACTER_INDEX.ARCHER, [2001, 2003, 2002], 206606),
    };

    private static MovieSceneManager Movies => MovieSceneManager.instance;

    [Theory]
    [InlineData("Tarsk")]
    [InlineData("Hollin")]
    public void Each_map_is_introduced_once_and_the_story_has_an_ending(string realm) => Walk.Run(Films, realm);

    [Theory]
    [InlineData("Tarsk")]
    [InlineData("Hollin")]
    public void The_boss_of_the_start_field_makes_its_entrance_once(string realm) => Walk.Run(Entrance, realm);

    [Theory]
    [InlineData("0")]
    [InlineData("1")]
    public void The_boss_of_a_dungeon_makes_its_entrance_and_automatic_battle_goes_on(string card) => Walk.Run(DungeonEntrance, card);

    /// <summary>Keeps a picture every few seconds until the running cut-scene is over.</summary>
    internal static void Watch(Walk walk, string name, double seconds = 3)
    {
        // Fails if no cut-scene begins within 10 seconds; otherwise the loop below could end at
        // once and keep nothing.
        walk.Await(() => Movies.IsPlaying, seconds: 10);
        walk.StepSeconds(1.2);
        for (var picture = 1; Movies.IsPlaying; picture++)
        {
            walk.Keep($"{name}-{picture}");
            // The end is noticed only between pictures, so up to this many seconds of play may
            // already have passed on return.
            walk.StepSeconds(seconds);
        }
    }

    private static void Films(string realm)
    {
        var (hero, maps, ending) = Realms[realm];
        using var walk = Walk.InField(new() { Class = hero, Level = 30 }, Watching, $"Films{realm}");
        walk.Frame = 0.1;
        foreach (var map in maps)
        {
            // The walk begins in the realm's first map, so its intro plays without travelling.
            if (map != maps[0])
                Travel(walk, map);
            Watch(walk, $"Arrival{map}");
        }

        EventSayManager.instance.ShowEventSay(ending);
        Watch(walk, "Ending", 3.7);
        walk.Keep("After");
        Assert.True(InputManager.instance.Enabled && !EventSayManager.instance.IsWaitTalkEvent);
        // The first map's intro was watched at the start of this walk, so coming back must not
        // begin it again.
        Travel(walk, maps[0]);
        Assert.False(Movies.IsPlaying, "A second visit has no intro.");
    }

    private static void Entrance(string realm)
    {
        using var walk = Walk.InField(new() { Class = Realms[realm].Class, Level = 30, Position = new Vector3(0, 1, 20) }, Watching, $"Entrance{realm}");
        // Skips the intro of the start field, which would otherwise be taken for the boss's
        // entrance.
        walk.Press(Key.Escape);
        walk.Await(() => !Movies.IsPlaying, seconds: 2);

        var lair = new Vector3(0, 1, 34);
        // The hero walks where the camera looks, so the view is turned towards the lair before W
        // is held. It lies 14 units ahead of the starting place.
        CameraController.instance.API_RotateAroundY(Camera.Main!.Owner.Forward.YawTo(lair - walk.Player.Owner.Position));
        // The key stays down until the entrance begins, for 5 seconds at most.
        walk.Hold(Key.W, () => walk.Await(() => Movies.IsPlaying, seconds: 5));
        Watch(walk, "Boss", 0.8);
        // Its next phase forgets which cut-scenes were played.
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            // The monster with the most health is taken for the boss. Losing six tenths brings on
            // its next phase: of 1000 points, 400 are left.
            var boss = hero.Host.Actors.OfType<Monster>().MaxBy(static monster => monster.Health)!;
            world.Get<Vitals>().Hurt(boss, hero, boss.Health * 6 / 10, isShown: false);
        });
        // Backing off and coming near again would set off the entrance a second time if it had
        // been forgotten.
        walk.Hold(Key.S, 3);
        walk.Hold(Key.W, 3);
        Assert.False(Movies.IsPlaying);
        walk.Keep("Fight");
    }

    private static void DungeonEntrance(string card)
    {
        using var walk = Walk.InField(new() { Level = 19 }, Watching, $"DungeonEntrance{card}");
        // The repeated quest gives the hero something to return to; the end of this walk waits for
        // that journey.
        QuestManager.instance.SetAutoRepeatQuest(1010301);
        walk.Press(Key.Escape);
        walk.Await(() => !Movies.IsPlaying, seconds: 2);
        // Card 0 opens the first row of the list, any other value the second.
        walk.Press(Walk.Row(walk.Open<UI_Dungeon>(UI_MenuArena.MenuTypes.Dungeon).m_scrollView, card == "0" ? 0 : 1));
        walk.Press(walk.Await<UI_DungeonEnter>().m_playSingle);
        walk.Await(() => SceneManager.instance.CurrentScene!.SceneID != 1001 && !ClientLoading.IsLoading);
        walk.AwaitField();
        walk.Frame = 0.1;
        walk.Await(() =>
        {
            // Runs again at each check, so monsters that appear later are dealt with too. Those at
            // a Z of 45 or more are spared, to leave the boss for its entrance.
            walk.Server.Run(world => DungeonRunTests.KillMonsters(world, static monster => monster.Position.fZ < 45));
            return Movies.IsPlaying;
        });
        Watch(walk, "Boss", 0.8);
        // Automatic battle has the last blows to deal: who would win the whole fight is left to chance.
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            // ToList takes a copy, so that the loop does not depend on the actor list while Hurt
            // works on it. Each monster keeps about a tenth of its health.
            foreach (var boss in hero.Host.Actors.OfType<Monster>().Where(static monster => !monster.IsDead).ToList())
                world.Get<Vitals>().Hurt(boss, hero, boss.Health * 9 / 10, isShown: false);
        });
        walk.Await<UI_GameResult_Dungeon>();
        // Nothing is pressed after the result appears: the loading has to begin by itself.
        walk.Await(static () => ClientLoading.IsLoading, "the way back to the quest that is repeated");
        walk.AwaitField();
    }

    internal static void Travel(Walk walk, int map)
    {
        GameApp.LoadFieldBySceneID(map, E_FIELD_JOIN_TYPE.REALM);
        // Both conditions are needed, as the scene's number alone does not say that loading is
        // over. CurrentScene may be null on the way, hence the question mark.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading);
        walk.AwaitField();
    }
}
