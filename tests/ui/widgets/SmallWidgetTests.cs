/*
 * Tests small widgets that react to presses, to screens that open and close, to sprites that
 * arrive late and to typed text. Most tests build a little scene from markup, act on it with Click
 * or Point, let frames pass with Step or Wait and then read the state. HitPart is a helper for one
 * of them: it is named in the markup and writes down the events passed on to it, so that their
 * order can be compared as text.
 */
using System.Numerics;
using Brask.DataTypes;
using Engine;

namespace Tests.UI;

public class SmallWidgetTests : WidgetTest
{
    [Fact]
    public void A_press_outside_is_told_once()
    {
        var checker = Make<UI_ClickOutsideChecker>("""<Node><HitArea Name="Own" Size="40 40"><UI_ClickOutsideChecker /></HitArea><HitArea Name="Slot" At="center 100 0" Size="40 40" /></Node>""");
        var slot = checker.Owner.Parent!.FindBelow("Slot")!.Get<HitArea>()!;
        var outside = 0;
        checker.OnTouchOutside.Add(() => outside++);
        // Makes the slot count as inside, so that neither click is told.
        checker.ResetAdditionalCheckTransform(slot.Owner);
        Click(checker);
        Click(slot);
        Assert.Equal(0, outside);

        checker.ResetAdditionalCheckTransform(null);
        // The press is held over five frames and must still count once.
        Point(slot, pressed: true);
        Step(5);
        Assert.Equal(1, outside);

        // A finger that was there before it counts from its next press on.
        checker.Owner.Active = false;
        checker.Owner.Active = true;
        Step(5);
        Assert.Equal(1, outside);
        // A new press, unlike the one held since before the checker was switched on again, so the
        // count rises to 2.
        Click(slot);
        Assert.Equal(2, outside);
    }

    [Fact]
    public void An_image_keeps_the_sprite_that_was_asked_for_last()
    {
        var (image, resources) = (new SceneObject("Picture").Add<Image>(), GameResourceManager.instance);
        // Puts this sprite into the pool beforehand, so that the later request for it need not
        // wait.
        resources.GetSpriteFromPool("Icon_Lock");

        // One that is there already overtakes one that has to wait for its turn.
        var isDone = false;
        resources.LoadAsync<Sprite>("Row", LOAD_PRIORITY.IMMEDIATELY, (_, _) =>
        {
            resources.GetSpriteFromPoolAsync("Icon_ArrowDown", image, LOAD_PRIORITY.IMMEDIATELY);
            // Asked for last but ready first, so the arrow arriving afterwards must not replace
            // it.
            resources.GetSpriteFromPoolAsync("Icon_Lock", image);
            // Marks the end: it is queued behind the arrow with the same priority, so the check
            // comes after the arrow had its chance to overwrite the image.
            resources.LoadAsync<Sprite>("Panel", LOAD_PRIORITY.IMMEDIATELY, (_, _) => isDone = true);
        });
        Await(() => isDone);
        Assert.Equal("Icon_Lock", image.Sprite?.Name);
        Assert.True(image.Enabled);
    }

    [Fact]
    public void A_tooltip_goes_with_a_press_elsewhere()
    {
        var host = Make<TooltipHost>("""<Node><HitArea Name="Tip" Size="90 90"><TooltipHost /><Button Size="40 40" /></HitArea><Button Name="Other" At="center 200 0" /></Node>""");
        var other = host.Owner.Parent!.FindBelow("Other")!.Get<Button>()!;
        Step();
        // This button lies within the tooltip's own area, so pressing it does not close the
        // tooltip.
        Click(host.Owner.GetBelow<Button>()!);
        Assert.True(host.Owner.Active);
        Click(other);
        Assert.False(host.Owner.Active);
    }

    [Fact]
    public void An_element_makes_way_for_a_screen_and_comes_back()
    {
        // The alpha of 0.8 is there to be restored; with 1 the test could not tell a remembered
        // value from a fixed one.
        var hider = Make<UIHider>("""<Image Size="40 40"><Group Alpha="0.8" /><UIHider m_TargetUIName="Result" /></Image>""");
        var group = hider.m_CanvasGroup!;
        Manager.OnOpenUi.Do("Other");
        Manager.OnOpenUi.Do("Result");
        Wait(0.4);
        // Opened again while the element is already hidden: the alpha of 0 must not be remembered
        // as the one to return to.
        Manager.OnOpenUi.Do("Result");
        Assert.Equal((0, false), (group.Alpha, group.TakesInput));
        Manager.OnCloseUi.Do("Result");
        Wait(0.1);
        // Comes during the return, when the alpha may be anywhere between 0 and 0.8, and that must
        // not be remembered either. In all there are three openings of Result and two closings,
        // yet the element comes back, so they are not counted against each other.
        Manager.OnOpenUi.Do("Result");
        Wait(0.4);
        Manager.OnCloseUi.Do("Result");
        Wait(0.4);
        Assert.Equal((0.8f, true), (group.Alpha, group.TakesInput));
    }

    public sealed class HitPart : BComponent, IHitImageHandler
    {
        public string Heard { get; private set; } = "";

        /// <summary>
        /// Lets the container ask a part whether the pointer is on it, by the part's own rectangle.
        /// </summary>
        public bool IsHit(Pointer eventData) => rectTransform.IsAt(eventData.Position);

        public void OnPointerDownByHit() => Heard += "down ";

        public void OnPointerUpByHit() => Heard += "up ";

        public void OnPointerClickByHit() => Heard += "click ";
    }

    [Fact]
    public void A_press_reaches_the_part_that_it_hits()
    {
        var container = Make<HitImageContainer>("""<HitArea Size="200 100"><HitImageContainer /><HitPart At="left" Size="100 100" /><HitPart At="right" Size="100 100" /></HitArea>""");
        var parts = container.Owner.GetAllBelow<HitPart>();
        Click(parts[0]);
        Point(parts[1], pressed: true);
        // The release happens over the other part. The one that was pressed hears "up" but no
        // click, and the other hears nothing of it.
        Point(parts[0]);
        Assert.Equal(["down up click ", "down up "], parts.Select(part => part.Heard));
    }

    /// <summary>
    /// Refused letters are taken out one by one and the rest stays: the burning heart is a heart
    /// joined to a flame and leaves the plain heart, while the family goes completely and leaves
    /// the space before it.
    /// </summary>
    [Theory]
    [InlineData("Eyrie", "Eyrie 2", "Eyrie 2")]
    [InlineData("Eyrie", "Eyrie🦅", "Eyrie")]
    [InlineData("", "Good ❤️‍🔥 morning 👨‍👩‍👧", "Good ❤ morning ")]
    public void A_field_loses_only_the_letters_that_are_refused(string before, string typed, string after)
    {
        var field = Make<InputFieldExpansion>($"""<TextInput Class="InputFieldExpansion" Text="{before}" />""");
        Step();
        field.Text = typed;
        Assert.Equal(after, field.Text);
    }

    [Fact]
    public void Points_lie_side_by_side_in_the_middle()
    {
        var points = Make<UI_ImageListPoint>("""<UI_ImageListPoint Size="200 12"><Node /></UI_ImageListPoint>""");
        Box.Of(points.m_Point).Width = 20;
        // The second call must replace the first, or five points would be found.
        points.SetListPoints(2);
        points.SetListPoints(3);
        Step();
        var shown = points.Owner.GetAllBelow<Image>();
        // Three points of 20 with gaps of 10 take 80 of 200, so the first begins at 60 and the
        // others follow every 30.
        Assert.Equal([60, 90, 120], shown.Select(image => image.Owner.Parent!.LocalPosition.X));
        points.TogglePointAlert(1);
        Assert.Equal(["UIControll_Off", "UIControll_On", "UIControll_Off"], points.Owner.GetAllBelow<Image>().Select(image => image.Owner.Name));
    }

    [Fact]
    public void While_a_picture_is_taken_the_other_screens_stand_aside()
    {
        var other = Manager.New<UI_ComboCount>();
        var place = other.rectTransform.Place;
        // The second round proves that the place was restored well enough to be stored and
        // restored again.
        for (var i = 0; i < 2; i++)
        {
            var mode = Manager.New<UI_ScreenShotMode>();
            Step();
            Assert.True(Manager.ScreenShotMode);
            // The other screen is moved aside, not closed, and the screenshot screen itself stays
            // at zero.
            Assert.NotEqual(place, other.rectTransform.Place);
            Assert.Equal(Vector2.Zero, mode.rectTransform.Place);
            mode.OnClickExit();
            Step();
            Assert.Equal((false, place), (Manager.ScreenShotMode, other.rectTransform.Place));
        }
    }
}
