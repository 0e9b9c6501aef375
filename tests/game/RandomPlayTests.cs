/*
 * Presses keys, widgets and bare places at random in a field, in each contest and through a whole
 * day. The three walks differ in how they prepare the hero; all of them hand over to
 * PressAnything, which repeats Choose, press and wait. The choices come from a seeded generator
 * that is passed along, so the order of its draws matters: one draw more or less changes all that
 * follows. A failure is reported with the last presses before it.
 */
using System.Numerics;
using Engine;
using Server;

namespace Tests;

/// <summary>Someone who cannot read presses whatever there is.</summary>
public class RandomPlayTests
{
    private const int Presses = 1000, PressesInContest = 150;

    /// <summary>Ways out of the game, which would end the walk.</summary>
    private static readonly string[] Exits = ["UI_Exit_Popup", "UI_ConfigurationAccount", "EndingBanner"];

    private static readonly Key[] Keys = [Key.Escape, Key.Enter, Key.Space, Key.Tab, .. Enum.GetValues<Key>().Where(static key => key is >= Key.A and <= Key.Z)];

    [Theory]
    [InlineData("1")]
    [InlineData("2")]
    [InlineData("3")]
    public void Random_presses_break_nothing(string seed) => Walk.Run(PressInField, seed);

    [Theory]
    [MemberData(nameof(ContestCourse.Names), MemberType = typeof(ContestCourse))]
    public void Random_presses_break_no_contest(string contest) => Walk.Run(PressInContest, contest);

    private static void PressInField(string seed)
    {
        using var walk = Walk.InField(new() { Level = 16, Gold = 100_000 }, WalkSetup.Unseen, $"{nameof(PressInField)}{seed}");
        PressAnything(walk, new System.Random(int.Parse(seed, System.Globalization.CultureInfo.InvariantCulture)), Presses);
    }

    private static void PressInContest(string contest)
    {
        var course = ContestCourse.All[contest];
        using var walk = Walk.InField(new() { Level = 22, Map = course.Start }, WalkSetup.Unseen with { SeesCutscenes = true, HasConflicts = course.HasConflicts });
        // The ticket has to be there before the course asks to enter. A course that needs none
        // skips this.
        if (course.Ticket != E_TICKET_TYPE.NONE)
            walk.Server.Run(world => world.Get<Tickets>().Add(world.Players[0].Character, course.Ticket, 1));
        course.Ask(walk);
        // Presses that came before the first phase would hit the field instead of the contest.
        walk.Await(() => ContestCourse.HasCome(walk, course.Phases[0]), "the contest");
        PressAnything(walk, new System.Random(1), PressesInContest);
    }

    [Fact]
    public void Random_presses_at_every_hour_of_a_day_break_nothing() => Walk.Run(PressThroughDay);

    private static void PressThroughDay()
    {
        using var walk = Walk.InField(new() { Level = 24, Gold = 1_000_000, Cash = 5000 }, WalkSetup.Unseen with { SeesCutscenes = true, HasConflicts = true, BonusEvents = null });
        walk.Server.Run(static world => world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]));
        var chance = new System.Random(1);
        for (var minute = 0; minute < 24 * 60; minute++)
        {
            // Over the 1440 minutes this makes 96 rounds of 5 presses, 480 in all, with one
            // generator for the whole day.
            if (minute % 15 == 0)
                PressAnything(walk, chance, 5);
            walk.Server.Advance(TimeSpan.FromMinutes(1));
            walk.Step(2);
        }
    }

    private static void PressAnything(Walk walk, System.Random chance, int presses)
    {
        walk.Frame = 0.1;
        var trail = new Queue<string>();
        try
        {
            for (var i = 0; i < presses; i++)
            {
                var (name, press) = Choose(walk, chance);
                // Noted before the press, so that the one that fails is the last in the trail.
                trail.Enqueue(name);
                if (trail.Count > 25)
                    trail.Dequeue();
                press();
                walk.StepSeconds(chance.NextDouble());
            }

            // A lock may rightly be up after the last press, but it has to go within the time
            // given. Inside the try, so that a lock that stays is reported with the trail too.
            walk.Await(static () => CanvasSystem.Running!.Pointers.Enabled && !Loaded.First<UI_ScreenLock>().Exists(), "the end of every lock", seconds: 60);
        }
        catch (Exception exception)
        {
            throw new InvalidOperationException($"After {string.Join(", ", trail)}", exception);
        }
    }

    /// <summary>
    /// Only chooses; the caller presses. One time in five it is a key. Otherwise, if there are
    /// widgets, nine in ten go to one of them and the rest to any place: 20% keys, 72% widgets, 8%
    /// places. How long a key is held and which button clicks are drawn only when the press runs.
    /// </summary>
    private static (string Name, Action Press) Choose(Walk walk, System.Random chance)
    {
        if (chance.Next(5) == 0)
        {
            var key = Keys[chance.Next(Keys.Length)];
            return ($"{key}", () => walk.Hold(key, chance.NextDouble()));
        }

        // A widget counts if its centre lies in the window, since that is where the click goes,
        // and if no part of its path names an exit.
        var widgets = VisibleWidgets.Now().FindAll(static widget => !widget.IsClipped && VisibleWidgets.Window.Contains(widget.Area.Center)
            && widget.Node.Get<Control>() is var control && control.Exists() && control.IsUsable && !Exits.Any(widget.Node.Path.Contains));
        if (widgets.Count > 0 && chance.Next(10) > 0)
        {
            var widget = widgets[chance.Next(widgets.Count)];
            return (widget.Node.Path, () => walk.Click(widget.Area.Center, chance.Next(8) == 0 ? 1 : 0));
        }

        // Also the way out when no usable widget is in sight, as on a loading screen.
        var place = new Vector2(chance.NextSingle(), chance.NextSingle()) * VisibleWidgets.Window.Size;
        return ($"{place}", () => walk.Click(place));
    }
}
