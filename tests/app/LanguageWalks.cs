/*
 * Walks the client from the title into the field twice with one account, first in Japanese and
 * then in Korean, and reads the same two places each time. See collects the text, and the Japanese
 * pattern decides whether any of it is still in the old language. The first reading has to match,
 * since only then does the missing match after the change mean anything.
 */
using System.Text.RegularExpressions;
using Brask.UI;
using Engine;

namespace Tests.App;

/// <summary>Another language, chosen in the middle of the game.</summary>
public sealed partial class LanguageWalks : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void What_was_seen_in_one_language_comes_in_the_other_after_a_change() => Walk.Run(ChangeLanguage, folder);

    private static void ChangeLanguage(string folder)
    {
        using var server = HomeServer.Start(folder);
        // The client gets a folder of its own below the test's folder, so a single recursive
        // delete in Dispose clears both.
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen with { Folder = Path.Combine(folder, "client") });
        server.Give(new() { Level = 30, Awakenings = 1 });
        Preferences.Set(LumoxAccount.SerialKey, "tester");
        Preferences.Set(LumoxAccount.TokenKey, "tester");
        Preferences.Set("SHOW_GUESTLOGIN_WARNING", 1);
        GameApp.ActiveLanguage = Languages.Japanese;
        walk.Press(walk.Await<UI_GameServerLogin>().btnRecent);
        walk.AgreeToDownload();
        Assert.Matches(Japanese(), See(walk));

        UIManager.instance.PageController.BackToFirst();
        // The buttons start at zero while the languages are counted from one here, hence the
        // subtraction.
        walk.Press(UIManager.instance.New<UI_LanguageSelectPopup>().m_uiLanguageButtons[(int)Languages.Korean - 1]);
        walk.Press(TextDataTable.instance.GetText(77));
        walk.Await<UI_GameServerLogin>();
        walk.Press(Key.Enter);
        Assert.DoesNotMatch(Japanese(), See(walk));
    }

    /// <summary>The greetings that are ready in the chat, and the page of the classes.</summary>
    private static string See(Walk walk)
    {
        walk.Await<UI_CharacterCreate>(static window => window.State == CHARACTER_CREATE_STATE.Slot);
        walk.StepSeconds(0.5);
        walk.Press(Key.Enter);
        walk.AwaitField();
        walk.StepSeconds(1);
        walk.Press("UI_ChatSimple/Quick");
        var greeting = walk.Await<UI_Chat_QuickChat>().m_MsgList[0].m_inputField.Text;
        walk.Press(Key.Escape);
        UIManager.instance.PageController.Open<UIPage_AwakenCharacter_Preview>();
        walk.Await<UI_AwakenCharacter_Preview>();
        walk.StepSeconds(1);
        // Both texts are joined into one string, so a single leftover in either the greeting or
        // the widget tree fails the last check.
        return $"{greeting}\n{Walk.Tree()}";
    }

    /// <summary>
    /// Only the two kana blocks count. Text written purely in Han characters would not match.
    /// </summary>
    [GeneratedRegex(@"[\p{IsHiragana}\p{IsKatakana}]")]
    private static partial Regex Japanese();
}
