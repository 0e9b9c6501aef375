using Engine;

/// <summary>The buttons at the foot of a dialog, the main one last.</summary>
[Addition]
public sealed class DialogButtons : BComponent
{
    /// <summary>The dialog asks a plain question, or how many: Enter may answer it, as in a message box. Elsewhere the player may not have chosen yet.</summary>
    public bool m_isQuestion;

    /// <summary>Presses the main one, among several only if that answers a question.</summary>
    public void PressMain(bool isMessageBox)
    {
        using var scope = new ListPoolScope<Button>(out var buttons);
        Owner.GetAllBelow(buttons);
        if (buttons.Count == 1 || buttons.Count > 1 && (isMessageBox || m_isQuestion))
            buttons[^1].Click();
    }
}
