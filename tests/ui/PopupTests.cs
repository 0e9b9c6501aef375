/*
 * Tests popups in three respects: the order in which the back key closes them, which presses count
 * just after something opens or closes, and how they tween in and out. Tests make popups with
 * Manager.New or UI_BMessageBox, press with Click and PressBack, and let time pass with Step and
 * Wait. The lengths of the waits carry the meaning: a press right after a change may have to be
 * ignored, while the same press half a second later must count. Change a wait only with that in
 * mind.
 */
using Engine;

namespace Tests.UI;

public sealed class UI_TestSlidingPopup : UIPopupTween
{
    /// <summary>
    /// The sliding test expects a popup that answers true here to be deleted once it has closed.
    /// </summary>
    public override bool Instant => true;
}

public sealed class UI_TestCurtain : UIPopupTweenSeq
{
    public int Opened { get; private set; }

    protected override void OnOpen()
    {
        base.OnOpen();
        // Lets a test tell a real opening from a call of Open on a popup that is open already.
        Opened++;
    }
}

public class PopupTests : UITest
{
    [Fact]
    public void The_back_key_goes_from_the_topmost_popup_down()
    {
        // The list belongs to the class and not to one popup, so entries from an earlier test must
        // go first.
        UI_TestPopup.Asked.Clear();
        var lower = Manager.New<UI_TestPopup>();
        var upper = Manager.New<UI_TestPopup>();
        // The upper popup is asked first, stays open and hands the press on, so one press asks
        // both and closes the lower one.
        upper.PassesOn = true;

        // A hidden layer keeps its popups, and they still answer.
        Manager.OffSubLayer(UIFrame.SubLayer.POPUP);
        PressBack();
        Assert.Equal([upper, lower], UI_TestPopup.Asked);
        Assert.False(lower.Exists());

        // While the lock is held, the press reaches no popup, and the list stays at two entries.
        UI_ScreenLock.Lock("a request");
        PressBack();
        UI_ScreenLock.Unlock("a request");
        Assert.Equal(2, UI_TestPopup.Asked.Count);

        var box = UI_BMessageBox.Show("Title", "Text");
        PressBack();
        Assert.False(box.Exists());
        Assert.True(upper.Exists());
    }

    [Fact]
    public void The_back_key_folds_an_open_list_after_what_lies_over_it_and_before_its_screen()
    {
        var screen = Manager.New<UI_TestPopup>();
        var list = new SceneObject("List", screen.Owner).Add<UI_OpenedList>();
        var box = UI_BMessageBox.Show("Title", "Text");
        PressBack();
        Assert.True(!box.Exists() && list.IsLive);
        PressBack();
        Assert.True(!list.IsLive && screen.Exists());
    }

    [Theory, InlineData(false), InlineData(true)]
    public void At_a_death_the_back_key_closes_the_box_that_is_seen(bool hasExit)
    {
        var waiting = UI_BMessageBox.ShowOkCancel("Title", "Text");
        Manager.New<UI_GameResult_Popup>().m_ExitGroup.GroupObject.Active = hasExit;
        // The first box has stepped aside and is not seen, so the press must end the second box
        // and leave the first one waiting, whether the death screen has an exit or not.
        waiting.uiFrame.StepAside(true);
        var refusal = UI_BMessageBox.Show("Title", "Text");
        PressBack();
        Assert.False(refusal.Exists());
        Assert.True(waiting.Exists());
    }

    [Fact]
    public void A_press_that_comes_too_late_for_a_popup_does_not_reach_what_lay_behind_it()
    {
        var clicks = 0;
        var behind = new SceneObject("Behind", Manager.GetLayer(UIFrame.Layer.USER, UIFrame.SubLayer.GADGET).Owner);
        behind.Add<Box>().ExtraSize = new(200, 50);
        behind.Add<Image>();
        var button = behind.Add<Button>();
        button.OnClick.Add(() => clicks++);
        Step(2);
        Click(button);
        Assert.Equal(1, clicks);

        // Keeps the press above well away from the popup, so that only the popup's closing can
        // decide what happens to the next press.
        Wait(1.5);
        var popup = Manager.New<UI_TestPopup>();
        Step(2);
        popup.Close();
        // The button is uncovered again, but this press follows the closing at once and may have
        // been meant for the popup, so it does not count. After half a second the same press does.
        Click(button);
        Assert.Equal(1, clicks);
        Wait(0.5);
        Click(button);
        Assert.Equal(2, clicks);

        // Whoever has closed it himself, by a press beside it, means what he presses then.
        popup = Manager.New<UI_TestPopup>();
        new SceneObject("Panel", popup.Owner).Add<UI_ClickOutsideChecker>().OnTouchOutside.Add(popup.Close);
        var beside = Box.Of(new SceneObject("Beside", behind.Parent!));
        beside.Place = new(400, 250);
        Wait(1);
        // This press beside the popup closes it through the checker. The next press counts without
        // any wait, in contrast to the case above.
        Click(beside);
        Assert.False(popup.Exists());
        Click(button);
        Assert.Equal(3, clicks);
    }

    [Fact]
    public void What_a_closing_popup_has_opened_above_it_takes_presses_while_that_fades()
    {
        var isAgreed = false;
        var talk = Manager.New<UI_TestPopup>();
        Step(2);
        var offer = UI_BMessageBox.ShowOkCancel("Title", "Text");
        offer.OnOK = () => isAgreed = true;
        Wait(0.2);
        // Closes the popup under the box, which has been open for 0.2 seconds. The guard against
        // late presses must not cover the box, so its OK button works 0.2 seconds later.
        talk.Close();
        Wait(0.2);
        Click(offer.m_uiButtonOk);
        Assert.True(isAgreed);
    }

    [Fact]
    public void What_comes_long_after_a_press_takes_none_of_the_next_ones()
    {
        var clicks = 0;
        var hud = Manager.New<UI_TestBag>();
        var button = Box.Of(new SceneObject("Attack", hud.Owner)).Owner.Add<Button>();
        button.Owner.Add<Image>();
        var bubble = new SceneObject("Bubble", hud.Owner) { Active = false };
        bubble.Add<LatePresses>();
        button.OnClick.Add(() =>
        {
            // Only the first press starts the timer. The second comes about 1.4 seconds later, the
            // bubble at 1.5, and the third just after the bubble. By then the first press is long
            // past, so the third must count.
            if (++clicks == 1)
                hud.After(1.5f, () => bubble.Active = true);
        });
        Wait(0.5);
        Click(button);
        Wait(1.4);
        Click(button);
        Wait(0.1);
        Assert.True(bubble.Active);
        Click(button);
        Assert.Equal(3, clicks);

        // Nor does a list that the game refreshes by itself.
        Wait(0.5);
        // Called here with no press just before it, so the click that follows must not be
        // swallowed.
        LatePresses.TakeAsOne();
        Click(button);
        Assert.Equal(4, clicks);
    }

    [Fact]
    public void The_second_press_of_a_double_click_answers_no_question()
    {
        UI_BMessageBox? question = null;
        var isAgreed = false;
        var first = UI_BMessageBox.ShowOkCancel("Title", "Text");
        // The first answer opens the second box and sets that box's OnOK in the same expression,
        // so any press that got through to it would show in isAgreed.
        first.OnOK = () => (question = UI_BMessageBox.ShowOkCancel("Title", "Text")).OnOK = () => isAgreed = true;
        Wait(0.5);
        Click(first.m_uiButtonOk);
        // Four presses, 0.1 seconds apart, land on the new box and none may answer it. After a
        // rest of half a second one press is enough.
        for (var click = 0; click < 4; click++)
        {
            Click(question!.m_uiButtonOk);
            Wait(0.1);
        }
        Assert.False(isAgreed);
        Wait(0.5);
        Click(question!.m_uiButtonOk);
        Assert.True(isAgreed);
    }

    [Fact]
    public void A_press_that_was_on_its_way_when_a_call_came_does_not_answer_it()
    {
        var isAgreed = false;
        var call = UI_BMessageBox.ShowOkCancel("Title", "Text");
        (call.IsUrgent, call.OnOK) = (true, () => isAgreed = true);
        Step(2);
        // Only two frames after the box appeared, neither its button nor the back key may answer
        // it: it is still live and not agreed to.
        Click(call.m_uiButtonOk);
        PressBack();
        Assert.Equal((true, false), (call.IsLive, isAgreed));
        Wait(0.5);
        Click(call.m_uiButtonOk);
        Assert.True(isAgreed);
    }

    [Fact]
    public void A_popup_slides_in_and_out_and_deletes_itself_if_it_says_so()
    {
        var popup = Manager.New<UI_TestSlidingPopup>();
        popup.contents = Box.Of(new SceneObject("Contents", popup.Owner));
        var group = popup.contents.Owner.Add<Group>();
        // The left target is evaluated first, so the UIPopupTweenParam is already added when the
        // right side looks it up. Opening and closing get the same two tweens of 0.2 seconds.
        popup.Owner.Add<UIPopupTweenParam>().Open = popup.Owner.Get<UIPopupTweenParam>()!.Close =
            [new() { type = PopupTweenType.Fade, duration = 0.2f }, new() { type = PopupTweenType.MoveY, value = 40, duration = 0.2f }];
        var closed = 0;
        popup.OnCloseEvent.Add(() => closed++);

        popup.Open();
        // Opening puts the contents at the start of the tweens at once: transparent and 40 up.
        // After 0.25 seconds, just past their length, they are opaque and at zero.
        Assert.Equal((0, 40), (group.Alpha, popup.contents.Place.Y));
        Wait(0.25);
        Assert.Equal((1, 0), (group.Alpha, popup.contents.Place.Y));
        Assert.True(popup.OpenTweenEnd);

        popup.Close();
        // The second call comes while the popup is still closing, and must not raise the close
        // event again.
        popup.Close();
        Wait(0.25);
        Assert.Equal(1, closed);
        Assert.False(popup.Exists());
    }

    [Fact]
    public void A_popup_without_tweens_opens_and_closes_at_once()
    {
        // Created switched off, so that Open itself has to activate it.
        var popup = Manager.New<UI_TestCurtain>(enable: false);
        popup.Open();
        Assert.True(popup.OpenTweenEnd && popup.Owner.Active);
        // Already open, so nothing happens: three calls of Open in this test make two openings.
        popup.Open();
        popup.Close();
        Assert.True(popup.CloseTweenEnd && !popup.Owner.Active);
        popup.Open();
        Assert.Equal(2, popup.Opened);
    }

    /// <summary>A popup that skips its way out must not leave the world behind it undrawn.</summary>
    [Fact]
    public void Every_way_to_close_gives_the_backdrop_back()
    {
        GameApp.enableBlurBG = true;
        // Each way out must bring the number of backdrop users from one back to zero within a
        // frame, whether the popup closes normally, skips its delay or is destroyed.
        Action<UI_TestCurtain>[] ways = [popup => popup.Close(), popup => popup.CloseWithoutDelay(), popup => popup.DestroyOwnObject()];
        foreach (var close in ways)
        {
            var popup = Manager.New<UI_TestCurtain>();
            popup.backgroundType = UIPopupTweenSeq.BackGroundType.BluredScene;
            popup.backgroundImage = new SceneObject("Background", popup.Owner).Add<Picture>();
            popup.Open();
            Assert.Equal(1, Manager.BlurScreenShotUsers);
            close(popup);
            Step();
            Assert.Equal(0, Manager.BlurScreenShotUsers);
            Manager.Delete(popup.uiFrame);
        }
    }
}
