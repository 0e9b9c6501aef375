/*
 * Shows a message whose remaining seconds shrink by the frame time and which deletes itself once
 * they reach zero.
 */
using Engine;

/// <summary>Counts down the seconds, and then goes.</summary>
public sealed class UI_FieldBossMessage : UIBase
{
    /// <summary>
    /// Holds only until Show sets its own time, which it does right after fetching the popup.
    /// </summary>
    private float m_RemainingTime = 5;

    public Label m_TextboxTime;

    public static void Show(float remainSec) => UIManager.instance.GetOrNew<UI_FieldBossMessage>().m_RemainingTime = remainSec;

    public static void Hide() => UIManager.instance.Delete<UI_FieldBossMessage>();

    protected override void EachFrame()
    {
        m_RemainingTime -= Clock.Delta;
        if (m_RemainingTime <= 0)
            Hide();
        else
            m_TextboxTime.Text = TextDataTable.instance.GetTextFormat(TextEnum.MESSAGE_UI_FieldBossMessage_01, m_RemainingTime);
    }
}
