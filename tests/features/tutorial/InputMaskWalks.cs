/*
 * Drives the tutorial's input mask in a running field, first for the presses it lets through, then
 * for the place of its hole. Both walks put masks up through Show, which records how a mask closed
 * in the static Closed. ExpectedPress reads that list as a running count, from empty to seven, so
 * its sections depend on their order, and a mask added in between shifts the later numbers.
 * HoleFollows compares the hole with its control in screen coordinates while window and control
 * change.
 */
using System.Numerics;
using Brask.UI;
using Engine;
using Anchors = TutorialEventInputMaskData.TutorialEventInputMaskAnchorTypes;
using Part = TutorialEventInputMaskData;
using Parts = TutorialEventInputMaskData.TutorialEventInputMaskTypes;
using Touches = TutorialEventInputMaskData.TutorialEventInputMaskTouchTypes;

namespace Tests.Features.Tutorial;

public class InputMaskWalks
{
    /// <summary>True for a mask that closed as skipped.</summary>
    private static readonly List<bool> Closed = [];

    [Fact]
    public void Only_the_expected_press_passes() => Walk.Run(ExpectedPress);

    [Fact]
    public void The_hole_lies_where_the_rows_say_and_follows_its_control() => Walk.Run(HoleFollows);

    private static void ExpectedPress()
    {
        using var walk = Walk.InField();
        Show(Touches.Region, "Inventory");
        walk.StepSeconds(1);
        walk.Keep("Bag");

        // Neither the ground nor other buttons nor keys do anything.
        var place = walk.Player.Owner.Position;
        walk.Click(new Vector2(700, 200));
        walk.Click(Middle(walk.Find("Attack")));
        walk.Hold(Key.W, seconds: 1);
        Assert.Equal(place, walk.Player.Owner.Position);
        // One page is the count with no window opened, and serves again below as the sign that the
        // bag stayed shut.
        Assert.Equal(1, UIManager.instance.PageController.PageCount);

        // Nor is a window answered that lies below.
        var (below, isAgreed) = (UI_BMessageBox.ShowOkCancel(TextEnum.MATCHING_MSG_10), false);
        below.OnOK = () => isAgreed = true;
        walk.StepSeconds(0.5);
        walk.Press(Key.Enter);
        Assert.False(isAgreed);
        below.Close();

        // A question that is declined leaves the mask.
        walk.Press(Key.Escape);
        // The first Escape brings up the question whether to skip, the second declines it. Closed
        // is still empty, so the mask lives on and the click on its target can close it as number
        // one.
        walk.Keep("Skip");
        walk.Press(Key.Escape);
        Assert.Empty(Closed);
        walk.Click(Middle(walk.Find("Inventory")));
        walk.Await<UI_CharacterInfo>();
        walk.Press("m_btnPrevious");
        walk.StepSeconds(1);

        // A control that acts while it is held is let go when the mask has gone.
        Show(Touches.Region, "Attack");
        var attack = walk.Find("Attack").Get<Button>()!;
        walk.StepSeconds(0.3);
        walk.Keep("Attack");
        walk.Click(Middle(attack.Owner));
        walk.Await(() => !attack.IsPressed, seconds: 1);
        walk.Await(() => walk.Player.CompareAIState(AIStateTypes.Attack), seconds: 2);
        walk.StepSeconds(2);

        // The control's own key does the same, from press to release.
        Show(Touches.Region, "Attack");
        // Digit1 is not the key of this control: the count stays at two, from the bag and the
        // first attack. Space then closes the mask as the third.
        walk.Hold(Key.Digit1, seconds: 0.2);
        Assert.Equal(2, Closed.Count);
        walk.Display.Next.KeysPressed[Key.Space] = true;
        walk.Step(2);
        Assert.Equal(3, Closed.Count);
        Assert.True(walk.Player.CompareAIState(AIStateTypes.Attack));
        walk.StepSeconds(2);

        Show(Touches.Region, "Stick");
        walk.Hold(Key.W, seconds: 1);
        // Arguments are evaluated from left to right, so the old position is compared with the new
        // one, which is kept for the next comparison in the same line.
        Assert.NotEqual(place, place = walk.Player.Owner.Position);
        Assert.Equal(4, Closed.Count);
        Show(Touches.Region, "Stick");
        var stick = Middle(walk.Find("m_BackImage"));
        walk.Drag(stick, stick - new Vector2(0, 60), heldSeconds: 1);
        Assert.NotEqual(place, place = walk.Player.Owner.Position);
        Assert.Equal(5, Closed.Count);

        // Nothing below is pressed.
        Show(Touches.RegionNoButton, "Inventory");
        walk.Click(new Vector2(700, 200));
        Assert.Equal(5, Closed.Count);
        walk.Click(Middle(walk.Find("Inventory")));
        Assert.Equal(6, Closed.Count);
        // Six masks were closed by using their control, and that must record false. The seventh is
        // skipped and records true.
        Assert.DoesNotContain(true, Closed);
        // With RegionNoButton the click in the hole closes the mask, yet the bag below does not
        // open, so the count of pages is still one.
        Assert.Equal(1, UIManager.instance.PageController.PageCount);

        Show(Touches.RegionAtMouseDown, "Inventory");
        walk.StepSeconds(1);
        walk.Press("m_ButtonSkipLT");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        Assert.Equal(7, Closed.Count);
        Assert.True(Closed[^1]);

        // Input is back.
        walk.Hold(Key.W, seconds: 1);
        Assert.NotEqual(place, walk.Player.Owner.Position);
    }

    private static void HoleFollows()
    {
        using var walk = Walk.InField(setup: new() { Size = (1280, 900) });
        // In the window 900 high, the row's 200/600 must come out as 200/780, and its width of 101
        // as 100.
        var mask = Show(new Part { Type = Parts.MaskRectangle, Value1 = 200, Value2 = 600, Value3 = 101, Value4 = 60, Anchor = Anchors.Top });
        Assert.Equal((new Vector2(200, 780), new Vector2(100, 60)), (mask.m_ImageMaskCenter.Place, mask.m_ImageMaskCenter.Size));
        UIManager.instance.Delete(mask.uiFrame);

        mask = Show(Touches.Region, "Inventory");
        var button = walk.Find("Inventory");
        AssertHoleIsOn(button);
        walk.Display.Resize(1024, 768);
        walk.Step(2);
        AssertHoleIsOn(button);
        walk.Display.Resize(1680, 720);
        walk.Step(2);
        AssertHoleIsOn(button);
        walk.Keep("Wide");

        // A control that has gone leaves all dark, until it is back.
        button.Active = false;
        walk.Step();
        // A negative X puts the hole off the screen. FingerPlayer relies on the same sign: it
        // waits for an X above zero before it presses.
        Assert.True(mask.m_ImageMaskCenter.Place.X < 0);
        walk.Keep("Gone");
        button.Active = true;
        walk.Step();
        AssertHoleIsOn(button);

        // Of two with one name, the one at the upper left.
        var twin = Box.Of(new SceneObject("Twin", button.Parent));
        (twin.Place, twin.Size) = (Box.Of(button).Place - new Vector2(300, 0), new(40, 40));
        // The name can be set only once the component is there. Switching the object off and on
        // afterwards enables it again with the name in place.
        twin.Owner.Add<UI_InputMaskTarget>().m_TargetName = "Inventory";
        (twin.Owner.Active, twin.Owner.Active) = (false, true);
        walk.Step();
        AssertHoleIsOn(twin.Owner);

        void AssertHoleIsOn(SceneObject control)
        {
            var (hole, area) = (Middle(mask.m_ImageMaskCenter.Owner), Middle(control));
            // The tolerance grows with the canvas: at a scale of 1.5 the middles may lie just
            // under 3 pixels apart.
            Assert.True(Vector2.Distance(hole, area) < 2 * Canvas.Scale, $"hole {hole}, control {area}");
        }
    }

    private static Vector2 Middle(SceneObject item) => Box.Of(item) is var box ? box.ToScreen(box.Rect.Center) : default;

    private static UI_InputMask Show(Touches touches, string target) => Show(
        new Part { Type = Parts.MaskElipse, Target = target, TouchType = touches, Value3 = 16, Value4 = 16 },
        new Part { Type = target == "Attack" ? Parts.IndicatorArrow : Parts.IndicatorFinger, Target = target },
        new Part { Type = Parts.SkipButton, Value1 = 1, Value2 = 500 });

    /// <summary>
    /// The handler is added before the rows are shown, so that no closing can go uncounted.
    /// </summary>
    private static UI_InputMask Show(params List<Part> parts)
    {
        var mask = UIManager.instance.New<UI_InputMask>();
        mask.OnClosed.Add(static args => Closed.Add(args.Cancel));
        mask.ShowMask(parts);
        return mask;
    }
}
