using System.Collections;
using Engine;

/// <summary>A short notice without buttons that goes by itself.</summary>
public sealed class UI_BMessageLine : UIBase
{
    public Label m_uiMessage;
    public Image m_backImage;

    /// <summary>With one of these times 0 the line stays until someone deletes it.</summary>
    public float m_startFadeOutTime = 2;
    public float m_fadeOutTime = 1;

    public static UI_BMessageLine Show(string message)
    {
        var line = UIManager.instance.New<UI_BMessageLine>();
        line.m_uiMessage.Text = message;
        return line;
    }

    protected override void WhenStarted()
    {
        if (m_startFadeOutTime != 0 && m_fadeOutTime != 0)
            StartRoutine(FadeOut());
    }

    private IEnumerator FadeOut()
    {
        yield return Wait.Seconds(m_startFadeOutTime);
        m_backImage.FadeTo(0, m_fadeOutTime);
        m_uiMessage.FadeTo(0, m_fadeOutTime);
        yield return Wait.Seconds(m_fadeOutTime);
        Close();
    }
}
