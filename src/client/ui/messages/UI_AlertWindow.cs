using Engine;

/// <summary>The text of an alert.</summary>
public sealed class UI_Alert : BComponent
{
    public Label m_messageText;

    public string Message
    {
        set => m_messageText.Text = value;
    }
}

/// <summary>A warning over everything. It stays for a time and fades.</summary>
public sealed class UI_AlertWindow : BComponent
{
    private const float FadeSeconds = 0.2f;

    public static float ALERT_DURATION_CAMP_ARRIVE { get; } = 2.5f;

    private float remainTime;
    private bool m_enabled;

    public UI_Alert alert;
    public Group canvasGroup;

    /// <param name="time">Seconds before it fades.</param>
    public void ShowAlert(string message, float time)
    {
        Tweens.StopOn(canvasGroup);
        Owner.Active = true;
        alert.SetActiveObject(true);
        alert.Message = message;
        canvasGroup.Alpha = 1;
        remainTime = time;
        m_enabled = true;
    }

    /// <summary>It gives its place in the stack of notices back.</summary>
    public void HideAlert()
    {
        alert.SetActiveObject(false);
        Owner.Active = false;
    }

    protected override void EachFrame()
    {
        if (!m_enabled)
            return;

        remainTime -= Clock.Delta;
        if (remainTime >= 0)
            return;

        m_enabled = false;
        canvasGroup.Alpha = 1;
        canvasGroup.FadeTo(0, FadeSeconds).WhenComplete(HideAlert);
    }
}
