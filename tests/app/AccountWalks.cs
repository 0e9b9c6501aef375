/*
 * Plays one guest through the account page against a home server: a refused login, the title, the
 * options, linking, logout, return and deletion. PlayAccount drives a single running game, and
 * each step leaves the screen where the next expects it, so their order matters. UseWhatGuestsHave
 * needs an account that is not linked yet, Link brings up the logout and delete buttons, and
 * Delete ends the account. The small helpers at the end wait for a window before they act on it.
 */
using Brask.DataTypes;
using Brask.UI;
using Engine;
using Server;
using static Brask.UI.UI_PlayButtonSystem;

namespace Tests.App;

/// <summary>The account page of the options, from a guest to a deleted account.</summary>
public sealed class AccountWalks : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_guest_links_his_account_leaves_comes_back_and_deletes_it() => Walk.Run(PlayAccount, folder);

    private static void PlayAccount(string folder)
    {
        var pages = new List<Uri>();
        // Collects the addresses instead of opening them; UseWhatGuestsHave counts them.
        Platform.Browser = pages.Add;
        using var server = HomeServer.Start(folder);
        // Set before the walk starts, so that its very first login already meets the maintenance
        // answer.
        LumoxAccount.Instance.Refuse = static tag => tag == LumoxRequestTypeTag.LumoxRequestTypeEnter ? ZelqoDefine.ERR_SERVICE_CHECK_TIME : 0;
        using var walk = Walk.AtTitle(server, name: "Account");
        var igni = new GivenCharacter { Name = "Igni" };
        server.Give(igni);
        // Storing the prepared character's serial as the saved login makes the game enter as Igni
        // instead of creating a guest. The same string serves as token.
        Preferences.Set(LumoxAccount.SerialKey, igni.Serial);
        Preferences.Set(LumoxAccount.TokenKey, igni.Serial);
        Preferences.Set(SystemDefine.Config.Language, (int)new WalkSetup().Language);

        var maintenance = walk.Await<UI_IntroMessageBox>();
        Assert.Equal(ZelqoErrorCodeDataTable.instance.GetText(ZelqoDefine.ERR_SERVICE_CHECK_TIME), maintenance.txtMessage.Text);
        Keep(walk, "Maintenance");
        // Lifted before the box is confirmed, so that the next attempt gets through.
        LumoxAccount.Instance.Refuse = null;
        walk.Press(maintenance.btnOk);

        // The title leads to the same menu.
        Preferences.Set("SHOW_GUESTLOGIN_WARNING", 1);
        var title = walk.Await<UI_GameServerLogin>();
        walk.Press(title.m_BtnLinkAccount);
        walk.Await<AccountMenu>();
        walk.Press(Key.Escape);
        walk.Press(walk.Await<UI_IntroMessageBox>().btnOk);
        walk.Press(title.btnRecent);

        // The next question lies below the one whether to leave, and is not answered with it.
        walk.Press(Key.Escape);
        walk.Await<EndingBanner>();
        // The second Escape must find both questions open. Without this wait it could come before
        // the lower one exists, and the check would show nothing.
        walk.Await(static () => Loaded.First<Main_Intro>()!.Owner.GetBelow<UI_IntroMessageBox>().Exists(), "the question whether to download");
        walk.Press(Key.Escape);
        walk.Await(static () => !EndingBanner.IsOpen);
        walk.AgreeToDownload();

        // The game does not begin behind that question either.
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        var question = walk.Await<EndingBanner>();
        // Once the tables are loaded nothing but the open questions holds the game back. After
        // three more seconds the lower box must still be there to be pressed.
        walk.Await(static () => TableHelper.IsLoadedSuccessfully);
        walk.StepSeconds(3);
        walk.Press(question.Owner.GetBelow<UI_IntroMessageBox>()!.btnCancel);
        EnterField(walk);
        // Remembered to show after the logout that the same character is selected again.
        var character = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

        walk.Press(Key.Escape);
        walk.Await<EndingBanner>();
        Keep(walk, "Quit");
        walk.Press(Key.Escape);
        walk.Await(static () => !Loaded.First<EndingBanner>().Exists());

        var page = OpenAccount(walk);
        Keep(walk, "Guest");
        UseWhatGuestsHave(walk, page, pages);
        Link(walk, page);

        // In a fight nobody goes back to the characters.
        var fight = walk.Player.Controllers!.BattleStateController!;
        // Puts the player into the battle state without any opponent. The button must then answer
        // with a message, and Clear ends the state before the logout.
        fight.RefreshBattleTime();
        fight.RefreshBattleState(forceNotify: false);
        walk.Press("Characters");
        Confirm(walk, TextEnum.ITEM_CHANGETICKET_MSG_24, "Fight");
        fight.Clear();

        // Guests have no such button, so this works only after Link.
        walk.Press(page.m_LogoutBtn);
        walk.Press(walk.Await<UI_GameServerLogin>().btnRecent);
        EnterField(walk);
        Assert.Equal(character, UserDataStorage.AccountInfo.Value.SelectedCharacterNumber);

        Delete(walk, OpenAccount(walk));
        // The character is looked up after a minute of server time, so the deletion need not take
        // effect at once.
        server.Advance(TimeSpan.FromMinutes(1));
        Assert.Null(server.Run(static world => world.Accounts.FindCharacter("Igni")));
    }

    private static void UseWhatGuestsHave(Walk walk, UI_ConfigurationAccount page, List<Uri> pages)
    {
        // A guest is offered only linking, neither logout nor deletion.
        Assert.Equal((true, false, false), (page.m_RegistBtn.Active, page.m_LogoutBtn.Active, page.m_UnregistBtn.Active));
        walk.Press("Copy");
        Assert.Equal(PlatformZelqo.instance.LumoxACode, GameClient.Display.Clipboard);
        Confirm(walk, TextEnum.MESSAGE_UI_ConfigurationAccount_03);

        walk.Press("Support");
        // One more click right after Support must not open its page twice: after Notice there are
        // exactly two addresses, support and news.
        walk.Click(Input.Mouse);
        walk.Press("Notice");
        walk.Await(() => pages.Count == 2, seconds: 5);
        Assert.Equal(["/pages/support", "/pages/news"], pages.Select(static address => address.AbsolutePath));
        Assert.Contains("CharacterName=Igni", pages[0].Query, StringComparison.Ordinal);
        // The address goes to a browser, so it may name the character but not carry the login
        // token.
        Assert.DoesNotContain(PlatformZelqo.instance.LumoxToken, pages[0].Query, StringComparison.Ordinal);
        walk.Press("Forum");
        walk.Await(() => pages.Count == 3, seconds: 10);
        walk.Press(Key.Escape);
        walk.Await(static () => !UIManager.instance.Get<UI_Forum>().Exists());

        // Without a browser the very first page names its address.
        Platform.Browser = null;
        // With PATH empty no program of the machine can be found by name to open the page. Neither
        // setting is restored, so later steps have no browser.
        Environment.SetEnvironmentVariable("PATH", "");
        walk.Press("Forum");
        var forum = walk.Await<UI_Forum>();
        walk.Await(() => forum.m_BrowserText.Text.Contains("/pages/", StringComparison.Ordinal), seconds: 10);
        walk.Press(Key.Escape);
        walk.Await(static () => !UIManager.instance.Get<UI_Forum>().Exists());

        walk.Press("Coupon");
        var coupon = walk.Await<UI_BMessageBox_Coupon>();
        // The order matters: WELCOME is accepted the first time and reported as used the second.
        foreach (var (code, answer) in ((string, TextEnum)[])[("NOSUCHCODE", TextEnum.WRONG_COUPON_NUMBER), ("WELCOME", TextEnum.COUPON_CORRECT), ("WELCOME", TextEnum.USED_COUPON)])
        {
            coupon.m_uiTextCoupon.Text = code;
            walk.Press(TextEnum.MSG_COMMON_02.Text());
            walk.Await(() => walk.Sees(answer.Text()), answer.ToString(), seconds: 10);
        }
        walk.Press(Key.Escape);

        // The button toggles the connection, so the test compares with the state before and needs
        // no particular one.
        var wasConnected = PlatformZelqo.instance.IsEnableGamePlatform();
        walk.Press(page.m_GPGSBtn);
        walk.Await(() => PlatformZelqo.instance.IsEnableGamePlatform() != wasConnected, seconds: 5);
        walk.StepSeconds(1);
    }

    private static void Link(Walk walk, UI_ConfigurationAccount page)
    {
        walk.Press(page.m_RegistBtn);
        walk.Await<AccountMenu>();
        Keep(walk, "Link", "screen lock");
        walk.Press(Key.Escape);
        // Leaving the menu asks for confirmation and must leave the account unlinked, so that the
        // second attempt starts from the same state.
        Confirm(walk, BuiltInTextEnum.ZELQOSTEP_CANCEL_CONNECT_ACCOUNT.Text());
        Assert.False(PlatformZelqo.instance.IsAccountLink());

        walk.Press(page.m_RegistBtn);
        // The name of this text speaks of failure, yet it is the label of the button that links;
        // the Google picture shows afterwards that it worked.
        walk.Press(BuiltInTextEnum.ZELQOSTEP_FAILED_GOOGLE_PLUS.Text());
        walk.Await(() => page.m_LogoutBtn.Active && page.m_UnregistBtn.Active && !page.m_RegistBtn.Active && page.m_GoogleImg.Active, seconds: 10);
        Keep(walk, "Linked");
    }

    /// <summary>Only the right word deletes, and the next login is somebody new.</summary>
    private static void Delete(Walk walk, UI_ConfigurationAccount page)
    {
        var account = PlatformZelqo.instance.LumoxACode;
        var word = TextEnum.MESSAGE_UI_Unregist_02.Text();
        // The right word in lower case counts as wrong, so case matters. The unchanged account
        // code shows that nothing was deleted.
        Type(word.ToLowerInvariant(), "Word");
        Confirm(walk, TextEnum.MESSAGE_UI_Unregist_05);
        Assert.Equal(account, PlatformZelqo.instance.LumoxACode);

        Type(word);
        Confirm(walk, TextEnum.MESSAGE_UI_Unregist_04, "LastQuestion");
        walk.Press(walk.Await<UI_GameServerLogin>().btnRecent);
        // A new guest has no character to select, so the realm window comes here instead of the
        // slots that EnterField waits for.
        walk.Await<UI_CharacterRealm>();
        Assert.NotEqual(account, PlatformZelqo.instance.LumoxACode);
        Assert.True(PlatformZelqo.instance.IsGuest);

        void Type(string text, string? picture = null)
        {
            // Each attempt goes through the button and its first question again, as the answer to
            // the previous word closed the dictation box.
            walk.Press(page.m_UnregistBtn);
            Confirm(walk, TextEnum.MESSAGE_UI_Unregist_01);
            var box = walk.Await<UI_BMessageBox_Dictation>();
            walk.Press(box.m_uiWriteInput);
            walk.Type(text);
            if (picture is not null)
                Keep(walk, picture);
            walk.Press(TextEnum.MSG_COMMON_02.Text());
        }
    }

    private static void Confirm(Walk walk, TextEnum message, string? picture = null) => Confirm(walk, message.Text(), picture);

    private static void Confirm(Walk walk, string message, string? picture = null)
    {
        // Picks the box by its text, so another open message is not confirmed by mistake.
        var box = walk.Await<UI_BMessageBox>(box => box.TextContents == message);
        if (picture is not null)
            Keep(walk, picture);
        walk.Press(box.m_uiButtonOk);
        // Waits until it is gone, or a following step could meet the old box.
        walk.Await(() => !box.Exists());
    }

    private static void EnterField(Walk walk)
    {
        // The window has several states, and a character can be chosen only in the slot state.
        walk.Press(walk.Await<UI_CharacterCreate>(static window => window.State == CHARACTER_CREATE_STATE.Slot).m_characterInfo.m_btnSelect);
        walk.AwaitField();
        walk.StepSeconds(2);
    }

    private static UI_ConfigurationAccount OpenAccount(Walk walk)
    {
        walk.Open<UI_MenuMain>(ShortcutMenuItems.MainMenu);
        // The enum values index the buttons here and the tabs below, so their order must match the
        // layout of the windows.
        walk.Press(UIManager.instance.uiGameSystemTopBar.m_ShortcutButtons[(int)ShortcutTypes.Option]);
        walk.Press(walk.Await<UI_Configuration>().m_uiTab.TabButtonList[(int)UI_Configuration.ConfigType.Account]);
        return walk.Await<UI_ConfigurationAccount>();
    }

    private static void Keep(Walk walk, string name, params string[] allowed)
    {
        // A second of play lets a window that has just opened settle before its picture is taken.
        walk.StepSeconds(1);
        walk.Keep(name, allowed);
    }
}
