/*
 * Keeps three volumes and six vibration choices in step with Configuration. A volume is stored as
 * a fraction but shown as a percentage: a slider's handler multiplies by Percent, stores the
 * result and passes it to ShowVolume, which divides again and redraws slider and label. The
 * vibration handlers flip one stored flag and show the result on its button pair.
 */
using Engine;

/// <summary>How loud the game is, and what makes the device vibrate.</summary>
public sealed class UI_ConfigurationSound : UIBase
{
    /// <summary>
    /// Works in both directions: a slider at 70 is stored as 0.7, and 0.7 divided by it gives 70
    /// again.
    /// </summary>
    private const float Percent = 0.01f;

    public Slider m_bgmSlider;
    public Slider m_fxSlider;
    public Slider m_voiceSlider;
    public Label m_bgmValueText;
    public Label m_fxValueText;
    public Label m_voiceValueText;

    /// <summary>Seen on devices that can vibrate.</summary>
    public SceneObject m_vibrationGO;
    /// <summary>
    /// The position decides the meaning: OnAwake and the OnClickVibration handlers use the same
    /// numbers from 0 to 5, so a change of order must be made in both and in the assigned buttons.
    /// </summary>
    public OnOffPair[] m_vibration = new OnOffPair[6];

    public override void OnAwake()
    {
        ShowVolume(Configuration.BgmVolume, m_bgmSlider, m_bgmValueText);
        ShowVolume(Configuration.FxVolume, m_fxSlider, m_fxValueText);
        ShowVolume(Configuration.VoiceVolume, m_voiceSlider, m_voiceValueText);

        m_vibrationGO.Active = Device.CanVibrate;
        m_vibration[0].Show(Configuration.VibrationConflict);
        m_vibration[1].Show(Configuration.VibrationGuildWar);
        m_vibration[2].Show(Configuration.VibrationJoinParty);
        m_vibration[3].Show(Configuration.VibrationParty);
        m_vibration[4].Show(Configuration.VibrationQuest);
        m_vibration[5].Show(Configuration.VibrationDungeon);
    }

    public void OnBGMValueChanged() =>
        ShowVolume(Configuration.BgmVolume = m_bgmSlider.Value * Percent, m_bgmSlider, m_bgmValueText);

    public void OnFxValueChanged() =>
        ShowVolume(Configuration.FxVolume = m_fxSlider.Value * Percent, m_fxSlider, m_fxValueText);

    public void OnVoiceValueChanged() =>
        ShowVolume(Configuration.VoiceVolume = m_voiceSlider.Value * Percent, m_voiceSlider, m_voiceValueText);

    /// <summary>
    /// The buttons step by one percent and only move the slider; the value is stored by the
    /// slider's own handler.
    /// </summary>
    public void OnClick_BGM_PlusButton() => m_bgmSlider.Value++;
    public void OnClick_BGM_MinusButton() => m_bgmSlider.Value--;
    public void OnClick_Fx_PlusButton() => m_fxSlider.Value++;
    public void OnClick_Fx_MinusButton() => m_fxSlider.Value--;
    public void OnClick_Voice_PlusButton() => m_voiceSlider.Value++;
    public void OnClick_Voice_MinusButton() => m_voiceSlider.Value--;

    public void OnClickVibration_Conflict() => m_vibration[0].Show(Configuration.VibrationConflict = !Configuration.VibrationConflict);
    public void OnClickVibration_GuildWar() => m_vibration[1].Show(Configuration.VibrationGuildWar = !Configuration.VibrationGuildWar);
    public void OnClickVibration_JoinParty() => m_vibration[2].Show(Configuration.VibrationJoinParty = !Configuration.VibrationJoinParty);
    public void OnClickVibration_Party() => m_vibration[3].Show(Configuration.VibrationParty = !Configuration.VibrationParty);
    public void OnClickVibration_Quest() => m_vibration[4].Show(Configuration.VibrationQuest = !Configuration.VibrationQuest);
    public void OnClickVibration_Dungeon() => m_vibration[5].Show(Configuration.VibrationDungeon = !Configuration.VibrationDungeon);

    private static void ShowVolume(float volume, Slider slider, Label text)
    {
        // Division of floats can miss the whole number by a hair, so it is rounded. A slider at
        // 33.4 is stored as 0.334 and set back to 33.
        var percent = MathF.Round(volume / Percent);
        // Silent, because the handlers that call this answer the slider's change; a notification
        // would call them again.
        slider.Set(percent, notify: false);
        text.Text = $"{percent}<size=20>%</size>";
    }
}
