/*
 * Counts down by frame time and writes the title with the remaining seconds below it. Show reuses
 * the widget if there is one, so a second call replaces title and time, and Hide deletes it.
 */
using System.Globalization;
using Engine;

/// <summary>A countdown over the screen.</summary>
public class UI_Timer : UIBase
{
    private float m_RemainingTime;
    private string m_Title = "";

    public Label m_TextBox;

    public Label TextBox => m_TextBox;

    public static void Show(string title, float remainSec)
    {
        var timer = UIManager.instance.GetOrNew<UI_Timer>();
        (timer.m_Title, timer.m_RemainingTime) = (title, remainSec);
    }

    public static void Hide() => UIManager.instance.Delete<UI_Timer>();

    protected override void EachFrame()
    {
        // Held at 0, so the text stays at 0.0 until Hide is called.
        m_RemainingTime = MathF.Max(0, m_RemainingTime - Clock.Delta);
        m_TextBox.Text = string.Create(CultureInfo.InvariantCulture, $"{m_Title}\n{m_RemainingTime:0.0}'");
    }
}
