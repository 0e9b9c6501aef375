/*
 * Stops the server in each phase of a contest, starts it again and checks that the player ends up
 * at home, free to move and not out of pocket. All phases run in one walk, so LoseServer has to
 * restore what a round used up. AssertFree also serves the walks in which a contest is lost.
 */
using Engine;
using Server;

namespace Tests;

/// <summary>Contests whose server is killed under the player.</summary>
public sealed partial class LostContestWalks
{
    private const string Hud = "UI_PlayButtonSystem/MainMenu";

    [Theory]
    [MemberData(nameof(ContestCourse.Names), MemberType = typeof(ContestCourse))]
    public void The_server_may_die_in_any_phase_and_the_player_plays_on_in_the_field(string contest) => Walk.Run(LoseServer, contest);

    private static void LoseServer(string contest)
    {
        var course = ContestCourse.All[contest];
        using var walk = Walk.InField(new() { Level = 22, Map = course.Start }, WalkSetup.Unseen with { SeesCutscenes = true, HasConflicts = course.HasConflicts });
        foreach (var phase in course.Phases)
        {
            // Taken before Ask, so that a ticket spent on entering counts as spent.
            var before = Purse(walk, course);
            course.Ask(walk);
            walk.Await(() => ContestCourse.HasCome(walk, phase), $"{phase}");
            walk.StepSeconds(0.5);
            walk.StopServer();
            // The server comes back only after the client has noticed that it was gone, or there
            // would be no loss to recover from.
            walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
            walk.StartServer();
            course.WhileAway(walk);
            walk.Await(
                () =>
                {
                    // The condition also acts: whenever a usable message box is open while
                    // waiting, it is confirmed, as it could block the way home.
                    if (Loaded.First<UI_BMessageBox>() is var box && box.Exists() && box.m_uiButtonOk.IsUsable)
                        box.OnClickOK();
                    return SceneManager.instance.CurrentScene?.SceneID == course.Home && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete;
                },
                $"the field after {phase}");
            walk.AwaitField();
            walk.StepSeconds(1);

            AssertFree(walk, $"{phase}");

            // Paid for and rewarded, or neither.
            var after = Purse(walk, course);
            if (course.Ticket == E_TICKET_TYPE.NONE)
                continue;
            // A ticket may be gone only if gold came in. With 3 tickets before and 2 after, the
            // gold must have grown; with 3 and 3 it must not have.
            Assert.Equal((phase, before.Tickets - after.Tickets), (phase, after.Gold > before.Gold ? 1 : 0));
            // Gives back what was spent, so the next phase starts with the same number of tickets.
            walk.Server.Run(world => world.Get<Tickets>().Add(world.Players[0].Character, course.Ticket, before.Tickets - after.Tickets));
        }
    }

    /// <summary>He has his screen, and can walk.</summary>
    private static void AssertFree(Walk walk, string after)
    {
        // The list that he came from is open again.
        for (var page = 0; page < 3 && !walk.Sees(Hud); page++)
        {
            walk.Press(Key.Escape);
            walk.StepSeconds(1);
        }
        Assert.Equal((after, 1, false), (after, Clock.Scale, UIManager.instance.Get<UI_ScreenLock>().Exists()));
        Assert.True(walk.Sees(Hud), $"No HUD after {after}");
        // Automatic play may have led him to a wall.
        Assert.True(Array.Exists([Key.W, Key.S, Key.A, Key.D], key => Walks(walk, key)), $"Held after {after}");
    }

    /// <summary>
    /// One second of holding the key has to move him more than one unit, so a small shift does not
    /// count as walking.
    /// </summary>
    private static bool Walks(Walk walk, Key direction)
    {
        var start = walk.Player.Owner.Position;
        walk.Hold(direction, 1);
        return (walk.Player.Owner.Position - start).Length() > 1;
    }

    private static (long Gold, int Tickets) Purse(Walk walk, ContestCourse course) =>
        walk.Server.Run(world => world.Players[0].Character is var hero ? (hero.Balance(CurrencyType.Gold), world.Get<Tickets>().CountOf(hero, course.Ticket)) : default);
}
