using System.Collections;
using Engine;

/// <summary>The last message: it fades in and hides itself after a while.</summary>
public sealed class LastMessageView : BComponent
{
    private const float Seconds = 5;

    private Routine? closing;

    public TweenAlpha m_tweenAlpha;
    public Label m_txtMessage;

    public void Show(string message)
    {
        SetActiveObject(true);
        m_tweenAlpha.Begin();
        m_txtMessage.Text = message;
        StopRoutine(closing);
        closing = StartRoutine(HideLater());
    }

    private IEnumerator HideLater()
    {
        yield return Wait.Seconds(Seconds);
        SetActiveObject(false);
    }
}
