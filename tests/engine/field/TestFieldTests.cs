/*
 * Runs one script of clicks against two displays, each in a fresh process. The script walks the
 * hero into an area, lets him strike by a button and scrolls a list, keeping pictures on the way.
 * Each part goes on from where the one before left the field, so their order matters.
 */
using System.Numerics;
using Engine;

namespace Tests;

/// <summary>Plays in the test field, once without a window and once in a real one, by the same clicks.</summary>
public class TestFieldTests
{
    [Fact]
    public void A_hero_walks_strikes_and_enters_an_area_without_a_window() => FreshProcess.Run(PlayUnseen);

    [Fact]
    public void The_same_in_a_window()
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        FreshProcess.Run(PlaySeen);
    }

    private static void PlayUnseen() => Play(new NoDisplay());

    private static void PlaySeen() => Play(new WindowDisplay(frameCap: 0));

    private static void Play(IDisplay screen)
    {
        using var display = new ScriptedDisplay(screen);
        using var field = new FieldPlay(display);
        var hero = field.Hero;
        field.Keep("field-start.png");

        // Up the road, through the light that stands in it.
        var start = hero.Owner.Position;
        field.Click(field.PixelOf(new(0.6f, 0, -17)));
        var agent = hero.Owner.Get<NavigationAgent>()!;
        Assert.True(agent.IsWalking);
        field.Step(40);
        field.Keep("field-run.png");
        // The walk takes as long as it takes, so this waits for its end instead of counting
        // frames.
        field.Await(() => !agent.IsWalking);
        Assert.True(Vector3.Distance(start, hero.Owner.Position) > 4, $"from {start} to {hero.Owner.Position}");
        Assert.True(hero.Steps > 3, $"{hero.Steps} steps");
        Assert.Equal("TestFieldGoal(Clone)", hero.Area);

        var there = hero.Owner.Position;
        field.Click(field.MiddleOf("Strike"));
        field.Step(5);
        field.Keep("field-strike.png");
        // The blow lands some frames after the click, which itself takes five; exactly one hit
        // must have been counted by now.
        field.Step(18);
        Assert.Equal(1, hero.Hits);
        // The click on the button must not also send the hero to the ground behind it.
        Assert.Equal(there, hero.Owner.Position);

        var list = Loaded.First<ScrollArea>()!;
        var before = list.Position;
        display.Next.Mouse = field.MiddleOf("List");
        display.Next.Wheel = new(0, -3);
        field.Step(30);
        Assert.NotEqual(before, list.Position);
        field.Keep("field-list.png");
        // Joined into one text, so that a failure shows the messages themselves.
        Assert.Equal("", string.Join('\n', field.Logged));
    }
}
