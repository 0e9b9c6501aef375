/*
 * Moves a slider by a fixed step through two optional buttons. WhenStarted gives each button a
 * ButtonPressHandler, which listens to the pointer events of the button's object and calls
 * Increase or Decrease for each step. The slider holds the value and its range; nothing is copied
 * here, and its changes are passed on through OnValueChanged. WhenDestroyed takes the handlers off
 * the pointer events again.
 */
using Engine;

/// <summary>A slider with two buttons that move it by a step, and by many while they are held.</summary>
public class UI_SliderWithStepButtons : BComponent
{
    /// <summary>Counts the steps of a held button: the first at once, then more and more quickly.</summary>
    public sealed class ButtonPressHandler : Component
    {
        /// <summary>
        /// A press leads from None to Pressing. Leaving and entering switch between Pressing and
        /// PressingOutside, and only being disabled leads back to None.
        /// </summary>
        public enum ControlStates
        {
            None = 0,
            Pressing = 1,

            /// <summary>Held, but the finger has slid off: it waits.</summary>
            PressingOutside = 2,
        }

        private const float InitialTickInterval = 0.33f;
        private const float MinTickInterval = 1 / 60f;
        /// <summary>
        /// The waits after the first step are 0.33 s, 0.2475 s, about 0.186 s and so on. From the
        /// eleventh repeat on, MinTickInterval holds them at 1/60 s.
        /// </summary>
        private const float NextTickIntervalDecreaseScaleFactor = 0.75f;

        private Button? m_Button;
        private PointerTriggers? m_EventTrigger;
        private ControlStates m_ControlState;
        private float m_PressingTime;
        private float m_NextTickInterval;

        public XAction OnPressTick { get; } = new();

        public static ButtonPressHandler? Create(Button? button, XAction.Func onPressTick)
        {
            if (!button.Exists())
                return null;

            var item = button.Owner;
            // What the object already has is used again, so that a second trigger or handler is
            // not put beside the first.
            var trigger = item.Get<PointerTriggers>() is var own && own.Exists() ? own : item.Add<PointerTriggers>();
            var handler = item.Get<ButtonPressHandler>() is var other && other.Exists() ? other : item.Add<ButtonPressHandler>();
            handler.Init(button, trigger);
            handler.OnPressTick.Add(onPressTick);
            return handler;
        }

        public void Init(Button button, PointerTriggers eventTrigger)
        {
            (m_Button, m_EventTrigger) = (button, eventTrigger);
            eventTrigger.OnPress.Add(OnPress);
            eventTrigger.OnRelease.Add(OnRelease);
            eventTrigger.OnEnter.Add(OnEnter);
            eventTrigger.OnLeave.Add(OnLeave);
            // EachFrame is needed only while the button is held. OnPress still arrives, as the
            // trigger calls it, and switches this on.
            Enabled = false;
        }

        public void Deinit()
        {
            // The trigger may have gone before this, and then there is nothing to take back.
            if (!m_EventTrigger.Exists())
                return;

            m_EventTrigger.OnPress.Remove(OnPress);
            m_EventTrigger.OnRelease.Remove(OnRelease);
            m_EventTrigger.OnEnter.Remove(OnEnter);
            m_EventTrigger.OnLeave.Remove(OnLeave);
        }

        protected override void EachFrame()
        {
            if (m_ControlState != ControlStates.Pressing)
                return;

            m_PressingTime += Clock.UnscaledDelta;
            // A long frame can hold several steps: 0.6 s on the clock gives one at 0.33 and one at
            // 0.5775, and 0.0225 s is kept for the next wait. The wait must be taken off before it
            // is shortened, or the time left over would be wrong.
            while (m_PressingTime >= m_NextTickInterval)
            {
                m_PressingTime -= m_NextTickInterval;
                m_NextTickInterval = MathF.Max(m_NextTickInterval * NextTickIntervalDecreaseScaleFactor, MinTickInterval);
                OnPressTick.DoEach();
            }
        }

        /// <summary>A button that is hidden while it is held hears of no release.</summary>
        protected override void WhenDisabled() => m_ControlState = ControlStates.None;

        private void OnPress(Pointer pointer)
        {
            // A second finger on a held button must not start the count anew, and a button that
            // cannot be used takes no steps.
            if (m_ControlState != ControlStates.None || !m_Button.Exists() || !m_Button.IsUsable)
                return;

            m_ControlState = ControlStates.Pressing;
            // This frame's time went by before it.
            (m_PressingTime, m_NextTickInterval) = (-Clock.UnscaledDelta, InitialTickInterval);
            Enabled = true;
            OnPressTick.DoEach();
        }

        /// <summary>
        /// Goes through WhenDisabled, which sets the state to None; without that the next press
        /// would be refused.
        /// </summary>
        private void OnRelease(Pointer pointer) => Enabled = false;

        private void OnEnter(Pointer pointer)
        {
            if (m_ControlState == ControlStates.PressingOutside)
                m_ControlState = ControlStates.Pressing;
        }

        /// <summary>
        /// Time and wait stay as they are, so a finger that comes back goes on at the speed it had
        /// reached.
        /// </summary>
        private void OnLeave(Pointer pointer)
        {
            if (m_ControlState == ControlStates.Pressing)
                m_ControlState = ControlStates.PressingOutside;
        }
    }

    private ButtonPressHandler? m_IncreaseButtonPressHandler;
    private ButtonPressHandler? m_DecreaseButtonPressHandler;

    public Slider m_Slider;
    [Optional] public Button? m_IncreaseButton;
    [Optional] public Button? m_DecreaseButton;
    public float m_StepValue = 1;

    /// <summary>Told of every change, whoever made it.</summary>
    public Signal<UI_SliderWithStepButtons> OnValueChanged = new();

    public float Value
    {
        get => m_Slider.Value;
        set => m_Slider.Value = value;
    }

    public float MinValue
    {
        get => m_Slider.Min;
        set => m_Slider.Min = value;
    }

    public float MaxValue
    {
        get => m_Slider.Max;
        set => m_Slider.Max = value;
    }

    public float StepValue
    {
        get => m_StepValue;
        set
        {
            // A step of 0 would make the buttons do nothing, and a negative one would swap them.
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            m_StepValue = value;
        }
    }

    /// <summary>Brings the value into the range too.</summary>
    public void SetValueRange(float min, float max)
    {
        // Equal ends are allowed and pin the value to them. Otherwise it moves only if it lies
        // outside: 8 becomes 5 in a range from 0 to 5.
        ArgumentOutOfRangeException.ThrowIfGreaterThan(min, max);
        (m_Slider.Min, m_Slider.Max) = (min, max);
        m_Slider.Value = Math.Clamp(m_Slider.Value, min, max);
    }

    protected override void WhenStarted()
    {
        WhileAlive.Add(m_Slider.OnChange, OnSliderChanged);
        m_IncreaseButtonPressHandler = ButtonPressHandler.Create(m_IncreaseButton, Increase);
        m_DecreaseButtonPressHandler = ButtonPressHandler.Create(m_DecreaseButton, Decrease);
    }

    protected override void WhenDestroyed()
    {
        // Null when the template names no such button.
        if (m_IncreaseButtonPressHandler.Exists())
            m_IncreaseButtonPressHandler.Deinit();
        if (m_DecreaseButtonPressHandler.Exists())
            m_DecreaseButtonPressHandler.Deinit();
    }

    private void OnSliderChanged(float value) => OnValueChanged.Raise(this);

    // The slider itself stops at its ends.
    private void Increase() => m_Slider.Value += m_StepValue;

    private void Decrease() => m_Slider.Value -= m_StepValue;
}
