/*
 * A timed box whose texts, buttons and callbacks are set by its opener. SetRemainTime stores the
 * seconds in the base class's m_RemainTime and makes the box visible, and Write turns a number of
 * seconds into text by ExpressType and CountDownText. The buttons only run their callbacks, so
 * closing the box is left to those.
 */
using System.Globalization;
using Engine;

/// <summary>Counts down to something that one or two buttons may change.</summary>
public sealed class UI_BMessageBox_CountDown : UI_TimedBox
{
    public enum ExpressTypes
    {
        Second = 0,
        Minute = 1,
    }

    public enum ButtonTypes
    {
        One = 0,
        Two = 1,
    }

    public Label m_uiTitleText;
    public Label m_uiDescriptionText;
    public Label m_uiButtonFirstText;
    public Button m_uiButtonSecond;
    public Label m_uiButtonSecondText;

    public Action? OnFirstButtonAction { get; set; }
    public Action? OnSecondButtonAction { get; set; }

    public ExpressTypes ExpressType { get; set; }

    /// <summary>Takes the seconds, or the minutes and the seconds.</summary>
    public string CountDownText { get; set; } = "{0}";

    public ButtonTypes ButtonType
    {
        // Switches the object that owns the button, so its label should sit under that object to
        // vanish with it.
        set => m_uiButtonSecond.Owner.Active = value == ButtonTypes.Two;
    }

    public string TitleText
    {
        set => m_uiTitleText.Text = value;
    }

    public string DescriptionText
    {
        set => m_uiDescriptionText.Text = value;
    }

    public string FirstButtonText
    {
        set => m_uiButtonFirstText.Text = value;
    }

    public string SecondButtonText
    {
        set => m_uiButtonSecondText.Text = value;
    }

    public void SetRemainTime(float seconds)
    {
        // The time is set before the box is shown.
        m_RemainTime = seconds;
        SetVisible(true);
    }

    public void OnClickFirstButton() => OnFirstButtonAction?.Invoke();

    public void OnClickSecondButton() => OnSecondButtonAction?.Invoke();

    /// <summary>Uses the key and stays.</summary>
    public override bool OnDownBackButton() => true;

    /// <summary>
    /// With Minute, 125 seconds fill {0} with 2 and {1} with 5. The default "{0}" would then show
    /// only the minutes, so set CountDownText together with ExpressType.
    /// </summary>
    protected override string Write(int seconds) => ExpressType == ExpressTypes.Second
        ? string.Format(CultureInfo.CurrentCulture, CountDownText, seconds)
        : string.Format(CultureInfo.CurrentCulture, CountDownText, seconds / 60, seconds % 60);
}
