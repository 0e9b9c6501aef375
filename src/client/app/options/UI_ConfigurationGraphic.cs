/*
 * Fills the graphics page from the static Configuration and writes each choice straight back to
 * it. The handlers for frame rate, camera effect, resolution, effects, avatar and shadow end in
 * ChangePresetToCustom, which changes the preset and redraws the rows from Configuration. Screen
 * sleep, power sleep and the share of visible players are stored without touching the preset.
 */
using Engine;
using static Configuration;

/// <summary>The graphics options. Choosing one of them by hand makes the preset the player's own.</summary>
public sealed class UI_ConfigurationGraphic : UIBase
{
    public OnOffPair[] m_graphicsPresetButtons = [];
    public OnOffPair[] m_frameButtons = [];
    public OnOffPair[] m_cameraEffectButtons = [];
    public OnOffPair[] m_resolutionButtons = [];
    public OnOffPair[] m_effectButtons = [];
    public OnOffPair m_avatarButtons;
    public OnOffPair m_shadowButtons;
    public OnOffPair m_screenSleepButtons;

    /// <summary>After which delay an idle game saves power; the first button is never.</summary>
    public OnOffPair[] m_powerSleepButtons = [];
    public Slider m_MaxPersonSlider;
    public Label m_MaxPersonText;

    public override void OnAwake()
    {
        m_screenSleepButtons.SetActiveObject(Device.IsHandheld);
        // The click handler is reused to light the right button; it stores the same value again,
        // which changes nothing.
        OnClick_PowerSleepDelayLevel(PowerSleep);
        // The slider is set silently, so the label has to be written by the separate call below.
        m_MaxPersonSlider.Set(VisiblePlayerPercent, notify: false);
        ShowMaxPerson();
        ShowGraphics();
    }

    public void OnClick_GraphicsPreset(BasicOption level)
    {
        // The rows are redrawn from Configuration, not from the level passed in, so they show
        // whatever values hold once the preset is set.
        GraphicsPreset = level;
        ShowGraphics();
    }

    public void OnClick_ScreenFrame(BasicOption level)
    {
        // Cleared before the comparison, so that choosing the level already in use still ends the
        // unlimited frame rate.
        FrameLimitOff = false;
        if (level == ScreenFrame)
            return;

        ScreenFrame = level;
        ChangePresetToCustom();
    }

    public void OnClick_CameraEffect(BasicOption level)
    {
        // Choosing the current level again returns here and so leaves the preset as it is.
        if (level == CameraEffect)
            return;

        CameraEffect = level;
        ChangePresetToCustom();
    }

    public void OnClick_ScreenResolution(BasicOption level)
    {
        if (level == ScreenResolution)
            return;

        ScreenResolution = level;
        ChangePresetToCustom();
    }

    public void OnClick_EffectSeeing(BasicOption level)
    {
        if (level == EffectLevel)
            return;

        EffectLevel = level;
        ChangePresetToCustom();
    }

    public void OnClick_AvatarToggle()
    {
        IsAvatarEnable = !IsAvatarEnable;
        ChangePresetToCustom();
    }

    public void OnClick_ShadowToggle()
    {
        RealtimeLighting = !RealtimeLighting;
        ChangePresetToCustom();
    }

    public void OnClick_ScreenSleepToggle() => m_screenSleepButtons.Show(ScreenNeverSleep = !ScreenNeverSleep);

    public void OnClick_PowerSleepDelayLevel(int level)
    {
        PowerSleep = level;
        m_powerSleepButtons.Show(PowerSleep);
    }

    public void OnPersonSliderValueChanged()
    {
        // The cast cuts off the fraction: 49.9 is stored as 49, and the label cuts it the same
        // way.
        VisiblePlayerPercent = (int)m_MaxPersonSlider.Value;
        ShowMaxPerson();
    }

    /// <summary>
    /// Only the slider moves here; storing and labelling are the work of
    /// OnPersonSliderValueChanged.
    /// </summary>
    public void OnClick_MaxPerson_PlusButton() => m_MaxPersonSlider.Value++;

    public void OnClick_MaxPerson_MinusButton() => m_MaxPersonSlider.Value--;

    private void ChangePresetToCustom()
    {
        // VERYHIGH is the value that stands for the player's own mix here, so it is that button
        // which lights up.
        GraphicsPreset = BasicOption.VERYHIGH;
        ShowGraphics();
    }

    private void ShowGraphics()
    {
        // The options go to the button arrays as numbers, so the order of the buttons depends on
        // the numeric values of BasicOption.
        m_graphicsPresetButtons.Show((int)GraphicsPreset);
        m_frameButtons.Show((int)ScreenFrame);
        m_cameraEffectButtons.Show((int)CameraEffect);
        m_resolutionButtons.Show((int)ScreenResolution);
        m_effectButtons.Show((int)EffectLevel);
        m_avatarButtons.Show(IsAvatarEnable);
        m_shadowButtons.Show(RealtimeLighting);
        m_screenSleepButtons.Show(ScreenNeverSleep);
    }

    private void ShowMaxPerson() => m_MaxPersonText.Text = $"{(int)m_MaxPersonSlider.Value} <size=20>%</size>";
}
