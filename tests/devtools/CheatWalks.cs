/*
 * Walks the client through its cheat console under three set-ups: a developer on a server that
 * allows cheats, an ordinary player on such a server, and a developer on a server that refuses.
 * Scripts are typed by Write or handed to CommandlineCheat directly. The outcome is read from
 * message boxes and from the gold the client holds, which starts at 500.
 */
using Engine;

namespace Tests.DevTools;

public sealed class CheatWalks
{
    private static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0);

    [Fact]
    public void A_developer_cheats_through_the_console() => Walk.Run(CheatConsole);

    [Fact]
    public void A_players_client_has_no_console_and_sends_no_cheat() => Walk.Run(CheatAsPlayer);

    [Fact]
    public void An_ordinary_server_refuses_and_the_script_stops() => Walk.Run(CheatRefused);

    private static void CheatConsole()
    {
        using var walk = Walk.InField(new() { Gold = 500 }, new() { IsDeveloper = true, AllowsCheats = true });
        Write(walk, "COIN 100 // pocket money", "// nothing", "coin 20", "item x", "coin 3");
        walk.Keep("Script");
        walk.Press("Run");
        var box = walk.Await<UI_BMessageBox>();
        Assert.Equal(("Line 4\nitem x\nparameter format error", 620), (box.TextContents, Gold));
        walk.Keep("Error");
        walk.Press(box.m_uiButtonOk);

        var console = new CommandlineCheat();
        (string Line, string Error)[] failures =
        [
            (" ", "not found command"), ("dance", ""), ("raid Dimension 1", ""), ("ticket 4", "parameter count error"), ("ticket 26 1", "type error"),
            ("item_mail 7", "not found item index"), ("bot -1", "not found bot index"), ("ui open String", "not found ui class"),
        ];
        // Called directly, Run reports the bare error without the line number and text that the
        // script's box adds.
        foreach (var (line, error) in failures)
            Assert.Equal((line, false, error), (line, console.Run(line, out _, out var message), message));

        var item = ItemDataTable.instance.Find(static _ => true).Index;
        Write(walk, $"item {item}", $"item_mail {item} 2", "show item a", "ui open UI_CheatConsole");
        walk.Press("Run");
        walk.Await(static () => !CheatManager.instance.RunningScript!.IsRunning);
        walk.Step(2);
        // A box would mean that one of the four lines had failed.
        Assert.False(UIManager.instance.Get<UI_BMessageBox>().Exists());
        walk.Await<UI_CheatConsole>().Close();

        CheatManager.instance.SendPacket(E_CHEAT_TYPE.CHARACTER_LV, 12);
        Assert.Equal(TextEnum.UI_Cheat_222.Text(), walk.Await<UI_BMessageBox>().TextContents);
        var player = walk.Player.CharacterData;
        // The new level must raise the health on both sides, so the server's figure is compared
        // with the client's.
        var health = walk.Server.Run(static world => world.Players.Single().Actor!.MaxHealth);
        Assert.Equal((12, (long)health), (player.Level, (long)player.MaxHealth.Value));
    }

    private static void CheatAsPlayer()
    {
        using var walk = Walk.InField(new() { Gold = 500 }, new() { AllowsCheats = true });
        walk.Press(Key.F1);
        walk.Step(2);
        Assert.False(UIManager.instance.Get<UI_Cheat>().Exists());

        // Bypasses the missing window. The server would allow the cheat, so the unchanged gold and
        // "no response" come from the client's side.
        CheatManager.instance.StartRoutine(new CommandlineCheat().Run("coin 100"));
        Assert.Equal(("Line 1\ncoin 100\nno response", 500), (walk.Await<UI_BMessageBox>().TextContents, Gold));
    }

    private static void CheatRefused()
    {
        using var walk = Walk.InField(new() { Gold = 500 }, new() { IsDeveloper = true });
        Write(walk, "coin 100", "dance");
        walk.Press("Run");
        walk.Await(static () => !CheatManager.instance.RunningScript!.IsRunning);
        walk.Step(2);
        List<UI_BMessageBox> boxes = [];
        Loaded.All(boxes);
        // One box is the server's refusal, the other names the line that stopped the script.
        // "dance" has no box because it was not reached.
        Assert.Equal([TextEnum.UI_Cheat_219.Text(), "Line 1\ncoin 100"], boxes.Where(static box => box.IsLive).Select(static box => box.TextContents));
        Assert.Equal((500, true), (Gold, CheatManager.instance.AllowShowResultMessageBox));
    }

    /// <summary>
    /// The first F1 opens the cheat window and the second the console. Typing waits until the
    /// script field is being edited, or the first keys would be lost.
    /// </summary>
    private static void Write(Walk walk, params string[] lines)
    {
        walk.Press(Key.F1);
        walk.Await<UI_Cheat>();
        walk.Press(Key.F1);
        walk.Await<UI_CheatConsole>(static console => console.m_Script.IsEditing);
        foreach (var line in lines)
        {
            walk.Type(line);
            walk.Press(Key.Enter);
        }
    }
}
