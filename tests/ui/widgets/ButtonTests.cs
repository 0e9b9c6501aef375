/*
 * Checks the buttons: states and their marks, holding, toggling, and a slider with step buttons.
 * Widgets come from markup through Make, and the tests act on them through calls, Click or Point,
 * with Step to let frames pass. Since holding depends on time, the counts of frames are part of
 * what is tested.
 */
using Engine;

namespace Tests.UI;

public class ButtonTests : WidgetTest
{
    /// <summary>
    /// A lock wins over the states set after it, but the latest of them is remembered: New, Lock,
    /// Attention still shows Lock, and Unlock then brings Attention. With nothing behind the lock
    /// it opens to Normal. Disable has no mark.
    /// </summary>
    [Theory]
    [InlineData("New", "New", true, "New")]
    [InlineData("New Lock", "Lock", false, "Lock")]
    [InlineData("New Lock Attention", "Lock", false, "Lock")]
    [InlineData("New Lock Attention Unlock", "Attention", true, "Attention")]
    [InlineData("Lock Unlock", "Normal", true, "")]
    [InlineData("Disable", "Disable", false, "")]
    public void A_button_shows_its_state_and_remembers_one_behind_a_lock(string steps, string state, bool usable, string mark)
    {
        var button = Make<UI_ButtonState>("<UI_ButtonState />");
        foreach (var step in steps.Split(' '))
        {
            if (step == "Unlock")
                button.UnlockButton();
            else
                button.SetStateType(Enum.Parse<UI_ButtonState.StateType>(step), false);
        }
        Assert.Equal(state, $"{button.ButtonStateType}");
        Assert.Equal(usable, button.Owner.Get<Button>()!.IsUsable);
        SceneObject?[] marks = [button.m_NewIndicator, button.m_AttentionIndicator, button.m_LockIndicator];
        // Cutting the ends off a name leaves the mark, so "m_NewIndicator" becomes "New".
        Assert.Equal(mark, string.Concat(marks.Where(item => item!.Active).Select(item => item!.Name["m_".Length..^"Indicator".Length])));
    }

    [Fact]
    public void A_red_dot_locks_and_opens_a_button()
    {
        var button = Make<UI_ButtonStateWithLockText>("<UI_ButtonStateWithLockText m_DontDisableOnLock=\"true\" />");
        button.SetIndicatorState(IndicatorState.New | IndicatorState.Lock);
        // The button is locked but stays usable because of m_DontDisableOnLock; the lock still
        // hides the ticket count.
        Assert.True(button.Owner.Get<Button>()!.IsUsable);
        Assert.False(button.m_TicketCountText!.Owner.IsLive);
        button.SetIndicatorState(IndicatorState.New);
        Assert.Equal(UI_ButtonState.StateType.New, button.ButtonStateType);
        Assert.True(button.m_TicketCountText.Owner.IsLive);
    }

    [Fact]
    public void A_held_button_repeats_faster_and_faster()
    {
        var button = Make<UI_HoldButton>("<UI_HoldButton />");
        var (repeats, ends) = (0, 0);
        button.OnHolding.Add(() => repeats++);
        button.OnEndHolding.Add(() => ends++);
        Step();
        Point(button, pressed: true);
        // The first 28 frames stay below the time that makes a press a hold. Ten frames later
        // there are 3 repeats, and after ten more there is one in each frame.
        Step(28);
        Assert.Equal(0, repeats);
        Step(10);
        Assert.Equal(3, repeats);
        Step(10);
        Assert.Equal(13, repeats);
        // Hiding the button ends the hold. The release that follows must not end it a second time.
        button.Owner.Active = false;
        Point(button);
        Assert.Equal((13, 1), (repeats, ends));
    }

    [Fact]
    public void A_button_with_two_states_can_be_refused()
    {
        var toggle = Make<UI_ToggleButton>("""
            <Button>
              <UI_ToggleButton m_Button="."><m_ChangeObjectElements><Look m_On="On" m_Off="Off" /></m_ChangeObjectElements></UI_ToggleButton>
              <Node Name="On" /><Node Name="Off" />
            </Button>
            """);
        var refuses = true;
        toggle.Click.Add(args => args.Cancel = refuses);
        toggle.m_Button.Click();
        // A handler that sets Cancel keeps the state as it was, and the next click may still
        // change it.
        Assert.False(toggle.Checked);
        refuses = false;
        toggle.m_Button.Click();
        Assert.Equal((true, true, false), (toggle.Checked, toggle.Owner.FindBelow("On")!.Active, toggle.Owner.FindBelow("Off")!.Active));
    }

    [Fact]
    public void A_slider_moves_by_steps_while_its_button_is_held()
    {
        var slider = Make<UI_SliderWithStepButtons>("<UI_SliderWithStepButtons m_StepValue=\"3\" />");
        var changes = 0;
        slider.SetValueRange(0, 100);
        slider.OnValueChanged.Add(_ => changes++);
        Step();
        // A single slow frame must not turn a click into a hold: the value moves by one step of 3.
        FrameSeconds = 0.8;
        Click(slider.m_IncreaseButton!);
        Assert.Equal(3, slider.Value);
        FrameSeconds = Frame;

        Point(slider.m_IncreaseButton!, pressed: true);
        Step(57);
        Assert.Equal(3 + 3 * 5, slider.Value);
        // The pointer leaves the button while still pressed, which has to stop the steps.
        Point(slider.m_Slider, pressed: true);
        Step(60);
        Assert.Equal(18, slider.Value);
        Point(slider.m_Slider);

        // Hidden while it is held, as by the back key.
        Point(slider.m_IncreaseButton!, pressed: true);
        slider.Owner.Active = false;
        Point(slider.m_Slider);
        slider.Owner.Active = true;
        Step(60);
        // The press before hiding gave one step, 18 + 3; shown again, the button must not go on
        // stepping.
        Assert.Equal(21, slider.Value);

        slider.SetValueRange(25, 26);
        Click(slider.m_IncreaseButton!);
        Click(slider.m_IncreaseButton!);
        // The new range lifts 21 to 25, the first click stops at 26 and the second changes
        // nothing. The changes are 1 click, 5 held steps, 1 before hiding, 1 by the range and 1 at
        // the end, 9 in all.
        Assert.Equal((26, 9), (slider.Value, changes));
        Assert.Throws<ArgumentOutOfRangeException>(() => slider.SetValueRange(2, 1));
        Assert.Throws<ArgumentOutOfRangeException>(() => slider.StepValue = 0);
    }
}
