using Engine;

/// <summary>Takes a script of cheats and runs it.</summary>
public sealed class UI_CheatConsole : UIPopup, IHasDeadline
{
    private static string lastScript = "";

    public TextInput m_Script;

    /// <summary>The manager runs the script, so that it goes on while the console is closed.</summary>
    public void OnClickRun()
    {
        var cheats = CheatManager.instance;
        if (cheats.RunningScript is { IsRunning: true })
        {
            UI_SystemMessage.Show(TextEnum.CheatConsole_Busy.Text());
            return;
        }

        lastScript = m_Script.Text;
        Close();
        cheats.RunningScript = cheats.StartRoutine(new CommandlineCheat().Run(lastScript));
    }

    protected override void WhenStarted()
    {
        m_Script.Text = lastScript;
        m_Script.Select();
        m_Script.SelectAll();
    }
}
