using Engine;

/// <summary>The buttons at the foot of a dialog, the main one last.</summary>
[Addition]
public sealed class DialogButtons : BComponent
{
    /// <summary>Presses the main one. Among several it does so only in a message box: elsewhere the player may not have chosen yet.</summary>
    public void PressMain(bool isMessageBox)
    {
        using var scope = new ListPoolScope<Button>(out var buttons);
        Owner.GetAllBelow(buttons);
        if (buttons.Count == 1 || buttons.Count > 1 && isMessageBox)
            buttons[^1].Click();
    }
}
