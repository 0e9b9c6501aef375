/*
 * Walks through two developer displays: the log window, opened from the cheat window, and the
 * chooser of the environment at the title screen. The first checks how messages are coloured,
 * broken into lines and scrolled, the second what must be entered before the login appears.
 */
using Engine;
using Tests.App;

namespace Tests.DevTools;

public sealed class DisplayWalks
{
    [Fact]
    public void The_log_window_shows_warnings_and_errors() => Walk.Run(LogWindow);

    [Fact]
    public void A_developer_chooses_the_environment() => Walk.Run(EnvironmentChooser);

    private static void LogWindow()
    {
        using var walk = Walk.InField(new() { Level = 10 }, new() { IsDeveloper = true, AllowsCheats = true });
        walk.Press(Key.F1);
        walk.Press(walk.Await<UI_Cheat>().m_uiHighlights[(int)UI_Cheat.ConfigType.Contents].Parent!);
        walk.Press("Log window/m_Apply");
        var log = walk.Await<UI_DebugConsole>();
        Loaded.First<UI_Cheat>()!.OnClick_Close();
        Log.Info("of no interest");
        // Logged from another thread, which the window must cope with. Wait makes sure it comes
        // before the error.
        Task.Run(static () => Log.Warning("from a thread of its own")).Wait();
        walk.Expect("broken");
        // The text has 300 characters. It is cut into 130, 130 and 40, and the two continued lines
        // are 8 longer, which gives 130, 138 and 48.
        Log.Error("broken " + new string('x', 293));
        walk.StepSeconds(2);
        Assert.Equal([UI_DebugConsole.Yellow, UI_DebugConsole.Red, UI_DebugConsole.Red, UI_DebugConsole.Red], log.LogLines.TakeLast(4).Select(static line => line.color));
        Assert.Equal([130, 138, 48], log.LogLines.TakeLast(3).Select(static line => line.text.Length));
        walk.Keep("Open");

        for (var i = 0; i < 40; i++)
            log.AddTextLine($"line {i}", Color.White);
        walk.Step(2);
        // After 40 more lines the newest must still be among those shown.
        Assert.Contains("line 39", log.m_txtLines.Where(static line => line.Enabled).Select(static line => line.Text));
        walk.Keep("Full");
        walk.Press("CloseConsole");
        walk.Step(2);
        walk.Keep("Closed");
        // Closing leaves a button to reopen the window, while Hide turns the console off.
        walk.Press(log.m_uiOpenButton);
        walk.Press("Hide");
        Assert.False(BDebugConsole.IsOn());
    }

    private static void EnvironmentChooser()
    {
        using var server = new IntroServer();
        // Set before the client starts, because this element makes it offer the chooser.
        server.EnvironmentDocument = server.EnvironmentWith(more: "<manualSelect />");
        using var walk = Walk.AtTitle(server);
        var chooser = walk.Await<UI_GameServiceEnvironment>();
        walk.StepSeconds(1);
        walk.Keep("Chooser");
        // Without a login name the button must not lead on.
        walk.Press(chooser.m_arrBtn[0]);
        Assert.True(chooser.IsLive);

        var installed = new VersionInfo { CustomAssetVersion = "7" };
        installed.LoadVersionInfo(new());
        // Saved as the installed version, so the toggle has a custom asset version to take up.
        installed.SaveAssetVersion();
        walk.Press(chooser.m_CustomAssetVersionToggle);
        Assert.Equal("7", GameApp.VersionInfo.CustomAssetVersion);
        walk.Press(chooser.m_inputField);
        walk.Type("tester");
        walk.Press(chooser.m_arrBtn[0]);
        walk.Await<UI_GameServerLogin>();
        Assert.False(chooser.Exists());
        Assert.Equal("tester", Preferences.Get(SystemDefine.LOGIN_ID_DATAKEY, ""));
    }
}
