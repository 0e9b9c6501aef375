using Brask.DataTypes;
using Brask.UI;
using Engine;
using Server;
using Battle = UI_MenuArena.MenuTypes;
using Menu = MainMenuListType;
using Page = UI_Configuration.ConfigType;

namespace Tests.App;

/// <summary>What a player has chosen and read is as he left it when he starts the game again.</summary>
public sealed class ComingBackWalks : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_next_start_finds_what_the_player_has_chosen_and_read()
    {
        Walk.Run(Choose, folder);
        Walk.Run(ComeBack, folder);
        Walk.Run(BeginAnew, folder);
    }

    private static void Choose(string folder)
    {
        using var walk = Walk.InField(new() { Name = "First", Level = 30, HasDailyRewards = true }, new() { Folder = folder, Before = AskedBy("Aldis") });
        walk.Await<UI_DailyReward>();
        Leave(walk);
        walk.Press("CameraMode");
        walk.Press("ViewPoint");
        ChooseOptions(walk);

        walk.Press("UI_ChatSimple/Quick");
        walk.Press(walk.Await<UI_Chat_QuickChat>().m_MsgList[1].m_inputField);
        walk.Press(Key.End);
        walk.Type("!!");
        walk.Press(Key.Enter);
        walk.Press(Key.Escape);

        walk.Open<UI_Preset>(Menu.PresetChange);
        walk.StepSeconds(0.7);
        walk.Press("Rename");
        var name = walk.Await<UI_PresetRename_Popup>()._PresetRenameNodes[1].m_editInputField;
        name.Text = "";
        walk.Press(name);
        walk.Type("Bosses");
        walk.Press("UI_PresetRename_Popup/Close");
        Leave(walk);

        var runes = walk.Open<UI_Rune>(Menu.Rune);
        walk.StepSeconds(0.7);
        walk.Press(runes.m_PanelRelicButton.GetAllBelow<UI_RuneRelicButton>()[1]);
        walk.Press(runes.m_ButtonAutoSell);
        walk.Press(walk.Await<UI_RunePopupAutoSell>().toggleGrades[1]);
        walk.Press(Key.Escape);
        Leave(walk);

        walk.Open<UI_AttributeDungeon>(Battle.EliteDungeon).ForceSelectAttributeType(E_ATTRIBUTE_OPTION_TYPE.SPIRIT);
        Leave(walk);

        Assert.True(IsWelcomedToDuels(walk));

        // Who has asked before this device's first start is no news.
        Assert.Empty(NewRequests(walk));
        walk.PressPlayType();
        walk.FollowQuest();
        walk.StepSeconds(1);
        walk.Quit();
    }

    private static void ChooseOptions(Walk walk)
    {
        var options = walk.OpenOptions();
        walk.Press(options.m_uiTab.TabButtonList[(int)Page.Game]!);
        walk.Press(options.Owner.GetBelow<UI_ConfigurationGame>()!.m_viewOtherUserDamage);
        walk.Click(Input.Mouse);
        walk.Press(Key.Escape);
    }

    private static void ComeBack(string folder)
    {
        using var walk = Walk.InField(setup: new() { Folder = folder, Start = TestDate.Start.AddHours(1), Before = AskedBy("Bruna") });
        walk.StepSeconds(3);
        Assert.False(walk.Sees(nameof(UI_DailyReward)));
        FollowedQuest.ExpectToGoOn();

        // A contest that is new to him begins as he fights in the fields.
        SceneManager.instance.StartBattleContent(BattleContentType.GuildWar);
        Assert.True(SceneManager.instance.IsCanAutoTracking());
        SceneManager.instance.StartBattleContent(BattleContentType.Field_Normal);
        while (UserDataStorage.BattleInfo.PlayType.Value != BattlePlayType.Manual)
            walk.PressPlayType();
        Assert.Equal((CameraController.ViewModes.Fixed, CameraController.ViewPointModes.Skill), (CameraController.instance.ViewMode, CameraController.instance.ViewPointMode));
        Assert.Equal(["Bruna"], NewRequests(walk));
        Assert.False(IsWelcomedToDuels(walk));
        SeeChoices(walk);

        // Another language leads to the title, where he leaves.
        var languages = UIManager.instance.New<UI_LanguageSelectPopup>();
        walk.Press(languages.m_uiLanguageButtons[(int)Languages.Korean - 1]);
        walk.Press(TextDataTable.instance.GetText(77));
    }

    /// <summary>The next day another character begins, and the first is gone.</summary>
    private static void BeginAnew(string folder)
    {
        using var walk = Walk.InField(setup: new() { Folder = folder, Start = TestDate.Start.AddDays(1), Before = ReplaceFirst });
        walk.Await<UI_DailyReward>();
        Leave(walk);
        Assert.Equal((Languages.Korean, false), (GameApp.ActiveLanguage, Configuration.ViewOtherUserDamage));
        Assert.Equal((PresetHandler.GetPresetDefaultName(1), 0), (PresetHandler.GetPresetName(1, false), UserDataStorage.AccountLocalInfo.FollowedQuest));
        Assert.DoesNotContain("!!", ChatManager.instance.GetQuickMsg(1), StringComparison.Ordinal);
    }

    private static void ReplaceFirst(LocalServer server)
    {
        server.Run(static world => world.Get<Characters>().Delete(world.Accounts.FindCharacter("First")!));
        server.Give(new() { Name = "Second", Level = 30, HasDailyRewards = true });
    }

    /// <summary>The lobby tells him in which league he begins the season.</summary>
    private static bool IsWelcomedToDuels(Walk walk)
    {
        walk.Open<UI_Arena>(Battle.PvP);
        walk.StepSeconds(1);
        var isWelcomed = walk.Sees(TextEnum.UI_Arena_17004670.Text(ArenaPVPLeagueDataTableAdapter.instance.Get(1)!.LeagueName));
        Leave(walk);
        return isWelcomed;
    }

    /// <summary>Who has asked since the player last looked.</summary>
    private static string[] NewRequests(Walk walk)
    {
        walk.Open<UI_Friend>(Menu.Friend);
        walk.Press("RequestsTab");
        walk.StepSeconds(0.5);
        string[] marked =
        [
            .. UIManager.instance.Owner.GetAllBelow<UI_FriendSlot>()
                .Where(static row => row.IsLive && row.m_NewIndicator is var mark && mark.Exists() && mark.IsLive).Select(static row => row.m_userName.Text.Split(' ')[^1]),
        ];
        Leave(walk);
        return marked;
    }

    /// <summary>Somebody asks the player's character to be a friend.</summary>
    private static Action<LocalServer> AskedBy(string name) => server =>
    {
        server.Give(new() { Serial = name, Name = name });
        server.Run(world =>
        {
            var (asker, own) = (world.Accounts.FindCharacter(name)!, world.Accounts.FindCharacter("First")!);
            asker.State<FriendLists>().Sent.Add(new(own.Number, int.MaxValue));
            own.State<FriendLists>().Received.Add(new(asker.Number, int.MaxValue));
        });
    };

    private static void Leave(Walk walk)
    {
        UIManager.instance.PageController.BackToFirst();
        walk.StepSeconds(1);
    }

    private static void SeeChoices(Walk walk)
    {
        walk.OpenOptions().m_uiTab.OnSelectTab((int)Page.Game);
        Keep("Options");
        walk.Press(Key.Escape);
        walk.Press("UI_ChatSimple/Quick");
        Assert.EndsWith("!!", walk.Await<UI_Chat_QuickChat>().m_MsgList[1].m_inputField.Text, StringComparison.Ordinal);
        walk.Press(Key.Escape);
        walk.Open<UI_Preset>(Menu.PresetChange);
        Keep("Preset");
        Leave(walk);
        walk.Open<UI_AttributeDungeon>(Battle.EliteDungeon);
        Keep("Dungeons");
        Leave(walk);
        var runes = walk.Open<UI_Rune>(Menu.Rune);
        Keep("Runes");
        walk.Press(runes.m_ButtonAutoSell);
        Keep("Sale");
        walk.Press(Key.Escape);
        Leave(walk);

        void Keep(string name)
        {
            walk.StepSeconds(1);
            walk.Keep(name);
        }
    }
}
