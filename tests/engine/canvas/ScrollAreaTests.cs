/*
 * Tests a 200 by 100 scroll area over content 500 high, which leaves 400 to scroll. The
 * constructor builds both and lets them settle before it starts to record changes, so the list
 * holds only what a test causes. Position.Y runs from 1 at the top to 0 at the end, while
 * content.Place.Y grows from 0 to 400.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class ScrollAreaTests : CanvasTest
{
    private readonly List<Vector2> told = [];
    private readonly ScrollArea area;
    private readonly Box content;

    public ScrollAreaTests()
    {
        area = Make<ScrollArea>(width: 200, height: 100);
        area.Owner.Add<Image>();
        // Anchors and pivot sit in the upper left corner, so that Place is zero when the content
        // is at its start.
        content = Make<Box>(width: 200, height: 500, below: area);
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
        area.Content = content;
        Step();
        area.OnChange.Add(told.Add);
    }

    [Fact]
    public void Code_that_moves_the_content_is_noticed_once()
    {
        Near(new(0, 1), area.Position);
        content.Place = new(0, 100);
        Step(3);
        // 100 of 400 scrolled gives 1 - 100 / 400 = 0.75, told once although three steps ran.
        Assert.Equal([new(0, 0.75f)], told);
        area.Position = new(0, 0);
        Step(3);
        Near(new(0, 400), content.Place);
        Assert.Equal(2, told.Count);
    }

    [Fact]
    public void It_can_be_pulled_over_its_end_and_springs_back()
    {
        Mouse(0, 0, pressed: true);
        Mouse(0, -20, pressed: true);
        Mouse(0, -60, pressed: true);
        // The hand goes down by 60, but past its end the content follows only part of the way.
        Assert.InRange(content.Place.Y, -40, -5);
        Assert.True(area.Position.Y > 1);
        Mouse(0, -60);
        Step(60);
        Near(Vector2.Zero, content.Place);
        Near(Vector2.Zero, area.Velocity);
    }

    [Fact]
    public void It_rolls_on_with_inertia_and_follows_wheel_and_bar()
    {
        Mouse(0, -40, pressed: true);
        // Eight moves of 10, one a frame, give the speed that carries on after the release.
        for (var y = -30; y <= 40; y += 10)
            Mouse(0, y, pressed: true);
        Mouse(0, 40);
        var let = content.Place.Y;
        Assert.True(area.Velocity.Y > 100);
        Step(30);
        Assert.True(content.Place.Y > let + 20);

        var bar = Make<ScrollBar>(300);
        area.Owner.Active = false;
        area.VerticalBar = bar;
        area.Owner.Active = true;
        bar.Value = 1;
        Step();
        Near(Vector2.Zero, content.Place);
        // The bar's size is the visible part: 100 / 500.
        Assert.Equal(0.2f, bar.Size, 0.001f);

        Display.NextInput.Wheel = new(0, -1);
        Mouse(0, 0);
        Near(new(0, 60), content.Place);

        // At the end it pulls a little, as a hand does: lists load more then.
        Display.NextInput.Wheel = new(0, 5);
        Mouse(0, 0);
        Assert.True(area.Position.Y > 1);
        Step(60);
        Near(Vector2.Zero, content.Place);
        Assert.Equal(1, bar.Value);
    }

    [Fact]
    public void Short_content_stays_at_its_start()
    {
        content.Height = 40;
        area.Limit = ScrollLimit.Hard;
        content.Place = new(0, 30);
        Step();
        Near(Vector2.Zero, content.Place);
        area.Position = new(0, 1);
        Near(Vector2.Zero, content.Place);
        // Content of 40 in a height of 100 leaves nothing to scroll, so a plain division by the
        // spare length would not give a usable position.
        Assert.True(float.IsFinite(area.Position.Y));
    }
}
