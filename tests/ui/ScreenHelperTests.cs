/*
 * Tests the helpers that place, scroll, animate and read single elements of a screen. Most tests
 * build their boxes with Make, which puts them on the POPUP sublayer or below another box. Places
 * count from the middle of the parent with y upwards, unless a test moves the anchors. Effects
 * that take time are checked with Wait before and after they should end.
 */
using System.Numerics;
using Brask;
using Brask.UI;
using Engine;

namespace Tests.UI;

public class ScreenHelperTests : UITest
{
    private Box Make(Vector2 place, Vector2 size, Box? below = null)
    {
        var layer = Manager.GetLayer(UIFrame.Layer.USER, UIFrame.SubLayer.POPUP);
        // With no parent given, Exists is false for the null and the box goes on the layer itself.
        var box = Box.Of(new SceneObject("element", below.Exists() ? below.Owner : layer.Owner));
        (box.Place, box.Size) = (place, size);
        return box;
    }

    /// <summary>
    /// The boundary reaches from -200 to 200, so the middle of a tip 100 wide can go no further
    /// than 150: a wish for 180 becomes 150. A tip of 500 cannot fit and ends flush with the right
    /// and lower edges, since -50 + 250 = 200 and 50 - 250 = -200.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 100, 100, 0, 0)]
    [InlineData(180, -180, 100, 100, 150, -150)]
    [InlineData(-180, 180, 100, 100, -150, 150)]
    [InlineData(0, 0, 500, 500, -50, 50)]
    public void A_tip_stays_within_its_boundary(float x, float y, float width, float height, float expectedX, float expectedY)
    {
        var tip = Make(new(900, 900), new(width, height));
        // The target stands 10 to the left and the offset adds 10 again, so the place asked for is
        // exactly x and y.
        tip.SetRelatedPosition(Make(new(x - 10, y), new(30, 30)), new(10, 0), Make(Vector2.Zero, new(400, 400)));
        Assert.True(Vector2.Distance(new(expectedX, expectedY), tip.Place) < 0.01f, $"{tip.Place}");
    }

    /// <summary>
    /// The view shows 250 units from the top of the content. An item at -350, 50 high, ends at
    /// -375, so the list moves 375 - 250 = 125. At -250 it ends at -275: that needs 25, or nothing
    /// if a part will do. At 0 it sticks out 25 above, hence -25. An item of 320 is taller than the
    /// view and is centred: -100 - 25 = -125, the middle of the view.
    /// </summary>
    [Theory]
    [InlineData(-200, 50, false, 0)]
    [InlineData(-350, 50, false, 125)]
    [InlineData(-250, 50, true, 0)]
    [InlineData(-250, 50, false, 25)]
    [InlineData(-350, 50, true, 125)]
    [InlineData(0, 50, false, -25)]
    [InlineData(-100, 320, false, -25)]
    public void A_list_scrolls_as_far_as_it_takes_to_see_an_item(float y, float height, bool partWillDo, float expected)
    {
        // The upper quarter of the content is in view.
        var view = Make(Vector2.Zero, new(200, 250));
        var content = Make(Vector2.Zero, new(200, 1000), view);
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new(0.5f, 1), new(0.5f, 1), new(0.5f, 1));
        var item = Make(new(0, y), new(50, height), content);
        (item.AnchorMin, item.AnchorMax) = (new(0.5f, 1), new(0.5f, 1));
        var list = view.Owner.Add<ScrollArea>();
        list.Content = content;

        // The answer tells whether the list had to move, so it is false just where the expected
        // place is zero.
        Assert.Equal(expected != 0, list.EnsureTargetVisible(item, partWillDo));
        Assert.Equal(expected, content.Place.Y, 0.01f);
    }

    [Fact]
    public void The_rectangle_on_the_screen()
    {
        // The expected numbers are half the box's own, with the place counted from the middle of
        // the screen: 320 + 50 = 370 and 180 + 25 = 205, with a size of 100 by 50.
        var rect = Make(new(100, 50), new(200, 100)).GetScreenRect(640, 360);
        Assert.True((rect.Min - new Vector2(370, 205)).Length() < 0.01f && (rect.Size - new Vector2(100, 50)).Length() < 0.01f, $"{rect}");
    }

    [Fact]
    public void A_long_text_ends_with_its_mark_in_the_last_line()
    {
        var label = Make(Vector2.Zero, new(200, 100)).Owner.Add<Label>();
        UtilCode.Truncate(label, "short", 2, "...");
        Assert.Equal("short", label.Text);

        UtilCode.Truncate(label, string.Join(' ', Enumerable.Repeat("word", 40)), 2, "...");
        Assert.EndsWith("...", label.Text);
        Assert.Equal(2, label.LineCount);
        // Guards against cutting too much: a lone mark after a few words would pass the other
        // checks.
        Assert.True(label.Text.Length > 25);
    }

    [Fact]
    public void Numbers_count_up_to_the_last_unit()
    {
        var label = Make(Vector2.Zero, new(200, 100)).Owner.Add<Label>();
        // A double cannot hold this number exactly and rounds it up past the range of a long, so
        // the count has to finish on the given value itself and not on a calculated one.
        label.DOTargetTextNumber(0, long.MaxValue, 0.5f, thousandsSeparator: false, "{0} G");
        Wait(0.3);
        Assert.True(long.Parse(label.Text.Split(' ')[0]) is > 0 and < long.MaxValue);
        Wait(0.3);
        Assert.Equal($"{long.MaxValue} G", label.Text);
        label.DOTargetTextNumber(1000, 1500, 0.5f, thousandsSeparator: true, "{0} G");
        Wait(0.6);
        Assert.Equal("1,500 G", label.Text);
    }

    [Fact]
    public void A_shaken_element_comes_to_rest_at_its_anchors()
    {
        // Starts off its anchors on purpose: the shaking must end at zero and not at the place
        // where the element stood before.
        var element = Make(new(5, 0), new(10, 10));
        element.DOShakePositionSimple(0.5f, 20);
        Wait(0.2);
        Assert.NotEqual(Vector2.Zero, element.Place);
        Wait(0.4);
        Assert.Equal(Vector2.Zero, element.Place);
    }

    [Fact]
    public void An_object_goes_off_later_unless_that_is_stopped()
    {
        var (first, second) = (Make(default, default).Owner, Make(default, default).Owner);
        first.DOActive(false, 0.5f);
        second.DOActive(false, 0.5f);
        Wait(0.3);
        // Comes at 0.3 seconds, before the 0.5 have passed, so the second object stays on while
        // the first goes off.
        Tweens.StopOn(second);
        Wait(0.3);
        Assert.Equal((false, true), (first.Active, second.Active));
    }

    [Fact]
    public void A_toggle_can_be_set_in_silence()
    {
        var toggle = Make(default, default).Owner.Add<Toggle>();
        toggle.OnChange.Add(_ => Assert.Fail("told"));
        toggle.IsOnWithoutCallback(true);
        Assert.True(toggle.IsOn);
    }

    /// <summary>
    /// Angles run counterclockwise from 0 up to 360, so straight down is 270 and not -90. A vector
    /// of zero length gives 0.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 90)]
    [InlineData(0, -1, 270)]
    [InlineData(-1, 0, 180)]
    [InlineData(0, 0, 0)]
    public void Angles_count_from_the_right(float x, float y, float expected) =>
        Assert.Equal(expected, UtilCode.UI.CalcAngleFromVectorRight(new(x, y)), 0.001f);

    [Fact]
    public void The_colour_under_a_finger()
    {
        var picture = Make(Vector2.Zero, new(200, 200)).Owner.Add<Picture>();
        // Two rows: white over green, red over half of a blue.
        picture.Texture = new Texture(2, 2, [255, 255, 255, 255, 255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 128, 128]);
        // The picture spans -100 to 100 both ways, so each of the four pixels fills a square of
        // 100 and these points hit their middles. The upper row comes first in the data, which is
        // why -50, -50 finds green.
        Assert.Equal(new Color(0, 1, 0), ColorAt(-50, -50));
        Assert.Equal(Color.White, ColorAt(-50, 50));
        Assert.Equal((1, 128 / 255f), (ColorAt(50, -50).B, ColorAt(50, -50).A));
        // At x = 150 the point lies outside the picture, which gives a clear colour.
        Assert.Equal(Color.Clear, ColorAt(150, 0));

        Color ColorAt(float x, float y) => UtilCode.UI.GetColorClickedOnImage(picture, picture.Box.ToScreen(new(x, y)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wait_for_a_popup_ends_with_the_popup(bool isDestroyed)
    {
        var popup = Manager.New<UI_TestSlide>();
        popup.Open();
        var wait = new WaitForClosePopupTweenSeq(popup);
        Assert.True(wait.KeepWaiting);
        // The wait must end at once in both cases, with no frame in between. After DestroyNow it
        // holds a popup that no longer exists.
        if (isDestroyed)
            popup.Owner.DestroyNow();
        else
            popup.Close();
        Assert.False(wait.KeepWaiting);
    }

    public sealed class UI_TestSlide : UIPopupTweenSeq;
}
