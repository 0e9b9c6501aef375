/*
 * Lets a message box block or report a chat by swapping its OK button for a special one. For a
 * report, the chosen reason is kept only in which mark is active: a press on a reason moves the
 * mark, and the report button reads it back and passes its index to OnReport.
 */
using Engine;

// Boxes to block and to report another player's chat.
public partial class UI_BMessageBox
{
    /// <summary>Answers like OK.</summary>
    public Button m_uiButtonBlock;
    public Button m_uiButtonReport;
    public SceneObject m_uiReport;

    /// <summary>The mark of each reason.</summary>
    public SceneObject[] m_uiReportButtons = [];

    /// <summary>Runs with the number of the chosen reason; the box then closes with Cancel.</summary>
    public Action<int>? OnReport { get; set; }

    public static UI_BMessageBox ShowChatBlock()
    {
        var box = CreateLogged("ShowMessageBox", TextEnum.PVP_OK.Text(), TextEnum.CHAT_MASSAGE_01.Text());
        if (box.Exists())
            box.ReplaceOk(box.m_uiButtonBlock);
        return box;
    }

    public static UI_BMessageBox ShowChatReport()
    {
        var box = CreateLogged("ShowMessageBox", TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.CHAT_MASSAGE_12.Text());
        if (!box.Exists())
            return box;

        // Needed together with the two lines below: the report button, the list of reasons, and a
        // first reason chosen beforehand.
        box.ReplaceOk(box.m_uiButtonReport);
        box.m_uiReport.Active = true;
        box.Mark(0);
        return box;
    }

    public void OnClick_ReportButton(int index)
    {
        CrashReporter.instance.Log($"{nameof(OnClick_ReportButton)} {index}");
        Mark(index);
    }

    public void OnClick_Report()
    {
        CrashReporter.instance.Log(nameof(OnClick_Report));
        var reason = Array.FindIndex(m_uiReportButtons, static mark => mark.Active);
        // With no handler or no mark the press does nothing and the box stays open.
        if (OnReport is null || reason < 0)
            return;

        OnReport(reason);
        OnClickCancel();
    }

    private void ReplaceOk(Button button)
    {
        m_uiButtonOk.Owner.Active = false;
        m_uiButtonCancel.Active = true;
        button.Owner.Active = true;
    }

    /// <summary>
    /// Leaves one mark active at most. An index outside the array clears them all, and then
    /// OnClick_Report finds -1.
    /// </summary>
    private void Mark(int reason)
    {
        for (var i = 0; i < m_uiReportButtons.Length; i++)
            m_uiReportButtons[i].Active = i == reason;
    }
}
