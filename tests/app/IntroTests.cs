using Engine;
using Tests.Net;

namespace Tests.App;

/// <summary>The way from the splash to the running game, without a window.</summary>
public class IntroTests
{
    [Fact]
    public void A_new_player_comes_from_the_splash_into_the_game() => FreshProcess.Run(Play);

    private static void Play()
    {
        using var server = new IntroServer();
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen);
        var login = walk.Await<UI_GameServerLogin>();
        var music = Loaded.First<Main_Intro>()!.m_BGM;
        Assert.Equal((true, "Theme"), (music.IsPlaying, music.Clip!.Name));
        var account = PlatformZelqo.instance;
        Assert.Contains($"\"master_id\":\"{account.LumoxSN}\"", server.ServersAskedWith, StringComparison.Ordinal);
        Assert.Equal((E_LOGIN_MEM_TYPE.GUEST, 16), (account.MemType, account.LumoxSN.Length));

        // A guest is warned once, and stays on the screen unless he agrees.
        login.btnRecent_Click();
        walk.Await<UI_IntroMessageBox>().PerformClickCancel();
        walk.StepSeconds(0.5);
        Assert.True(login.Exists());
        login.btnRecent_Click();
        walk.Await<UI_IntroMessageBox>().PerformClickOk();

        walk.AgreeToDownload();
        walk.Await<GameApp>();
        walk.Step(2);
        Assert.False(Loaded.First<Main_Intro>().Exists(), "the intro is gone");
        Assert.Equal("Dawn", Preferences.Get(SystemDefine.RECENT_SERVER_NAME, ""));
        Assert.Equal(GameApp.VersionInfo.AssetVersion, GameApp.VersionInfo.GetSavedAssetVersion());
        Assert.True(GameApp.assetBundleCollector.IsSuccessLoaded);
        Assert.True(Brask.DataTypes.TableHelper.IsLoadedSuccessfully);

        // Back to the title, again and again: without the splash, and with nothing left of the game.
        for (var pass = 0; pass < 3; pass++)
        {
            Scenes.Load(GameClient.FirstScene);
            login = walk.Await<UI_GameServerLogin>();
            Assert.False(GameApp.instance.Exists());
            Assert.Equal((1, 1), (Count<Main_Intro>(), Count<Canvas>()));

            // The tables of another language load anew; several threads may do it, and the game waits for them.
            (GameApp.m_multiThreadLoading, Brask.DataTypes.TableHelper.IsLoadedSuccessfully) = (pass == 1, pass != 1);
            login.btnRecent_Click();
            walk.Await<GameApp>();
            Assert.True(Brask.DataTypes.TableHelper.IsLoadedSuccessfully);
        }

        // So do those that an update has changed, also if it is only one that comes with the assets.
        var row = ClientConfigDataTable.instance.Get("SkillTooltipDuration");
        File.Delete(Utility.GetLocalAssetTableFullPath(Utility.ASSET_DATA_BUNDLE_NAME));
        Scenes.Load(GameClient.FirstScene);
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.Await<GameApp>();
        Assert.NotSame(row, ClientConfigDataTable.instance.Get("SkillTooltipDuration"));

        // A power cut has left nothing in the first scene that is loaded: the player reads it, and the next start fetches it.
        var scene = Utility.GetLocalAssetBundleFullPath(Utility.SCENE_BUNDLE_PREFIX + GameApp.MAIN_SCENE_NAME.ToLowerInvariant());
        var written = File.GetLastWriteTimeUtc(scene);
        File.WriteAllBytes(scene, new byte[new FileInfo(scene).Length]);
        File.SetLastWriteTimeUtc(scene, written);
        walk.Expect("this is no bundle");
        walk.Expect("no bundle gives the scene");
        Scenes.Load(GameClient.FirstScene);
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.Await<UI_IntroMessageBox>().PerformClickOk();
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.AgreeToDownload();
        walk.Await<GameApp>();
    }

    [Fact]
    public void Every_fault_of_the_documents_has_its_message_and_a_way_on() => FreshProcess.Run(MeetFaults);

    private static void MeetFaults()
    {
        using var server = new IntroServer();
        var good = server.EnvironmentDocument!;
        var goodVersion = server.Version;
        (string? Document, BuiltInTextEnum Message)[] documents =
        [
            (null, BuiltInTextEnum.PATCH_FAILED_ENVIRONMENT_2),
            ("", BuiltInTextEnum.PATCH_FAILED_ENVIRONMENT_3),
            ("<html><body>Please log in to this network.</html>", BuiltInTextEnum.PATCH_FAILED_ENVIRONMENT_3),
            ("<document />", BuiltInTextEnum.PATCH_FAILED_ENVIRONMENT_3),
            (server.EnvironmentWith(live: "soon"), BuiltInTextEnum.PATCH_FAILED_ENVIRONMENT_3),
            (good.Replace("updateURLs", "addresses"), BuiltInTextEnum.PATCH_FAILED_ENVIRONMENT_3),
            (good.Replace("assetPatchURL", "url"), BuiltInTextEnum.PATCH_FAILED_ENVIRONMENT_3),
            (server.EnvironmentWith(live: "9.0.0.0", oldest: "9.0.0.0"), BuiltInTextEnum.INVALID_VERSION),
            (good.Replace("name=", "platform=\"Android\" name="), BuiltInTextEnum.PATCH_FAILED_SERVERLIST_1),
        ];
        (string? List, BuiltInTextEnum Message)[] lists =
        [
            (null, BuiltInTextEnum.PATCH_FAILED_SERVERLIST_3),
            ("<html />", BuiltInTextEnum.PATCH_FAILED_SERVERLIST_4),
            ("[]", BuiltInTextEnum.PATCH_FAILED_SERVERLIST_4),
            ("""{"domains":[],"chars":[]}""", BuiltInTextEnum.PATCH_FAILED_SERVERLIST_4),
            ("""{"domains":[null],"chars":null}""", BuiltInTextEnum.PATCH_FAILED_SERVERLIST_4),
            ("""{"domains":[{"name":"Dawn","port":"many"}]}""", BuiltInTextEnum.PATCH_FAILED_SERVERLIST_4),
        ];
        (string? Version, BuiltInTextEnum Message)[] versions =
        [
            (null, BuiltInTextEnum.PATCH_FAILED_CONNECT_1_2),
            ("404", BuiltInTextEnum.PATCH_FAILED_CONNECT_1_3),
            ("<main><platform><assetversion>1</assetversion></platform></main>", BuiltInTextEnum.PATCH_FAILED_CONNECT_1_4),
        ];

        server.EnvironmentDocument = documents[0].Document;
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen);
        for (var i = 0; i < documents.Length; i++)
            Answer(documents[i].Message, () => server.EnvironmentDocument = i + 1 < documents.Length ? documents[i + 1].Document : NoisyButGood());

        void Answer(BuiltInTextEnum message, Action mend)
        {
            var box = walk.Await<UI_IntroMessageBox>();
            Assert.StartsWith(BuiltInTextDataTable.instance.GetText(message), box.txtMessage.Text, StringComparison.Ordinal);
            mend();
            box.PerformClickOk();
            walk.Await(() => !box.Exists(), "the end of the message");
        }

        // Comments, two environments of one name and unreadable switches are no reason to keep the player out.
        string NoisyButGood()
        {
            server.Servers = lists[0].List;
            return server.EnvironmentWith(more: """
                <environments><!-- later --></environments><gcOption><use>1</use></gcOption><monsterPoolTime><poolTime time="long" /></monsterPoolTime>
                <vulkanOption><use>true</use></vulkanOption><textureStreaming><Android use="true" memoryBudget="much" /></textureStreaming>
                """);
        }

        for (var i = 0; i < lists.Length; i++)
            Answer(lists[i].Message, () => server.Servers = i + 1 < lists.Length ? lists[i + 1].List : """{"domains":[{"name":"Dew","status":1}]}""");

        Preferences.Set("SHOW_GUESTLOGIN_WARNING", 1);
        Preferences.Set(SystemDefine.RECENT_SERVER_NAME, "gone");
        walk.Expect("XmlException");
        foreach (var (version, message) in versions)
        {
            server.Version = version;
            var login = walk.Await<UI_GameServerLogin>();
            Assert.EndsWith("Dew", login.txtRecent.Text, StringComparison.Ordinal);
            login.btnRecent_Click();
            Answer(message, () => { });
        }

        // Nobody is at home at the address of this server.
        server.Version = goodVersion;
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.AgreeToDownload();
        walk.Await<UI_BMessageBox>().OnClickOK();
        walk.Await<UI_GameServerLogin>();
    }

    [Fact]
    public void The_player_reads_which_file_failed_and_can_try_again() => FreshProcess.Run(MissFiles);

    private static void MissFiles()
    {
        using var server = new IntroServer();
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen);
        Preferences.Set("SHOW_GUESTLOGIN_WARNING", 1);
        foreach (var missing in new[] { "root_datatable.bytes", "ui_login", "TBL_MAP.bytes" })
        {
            server.Missing = missing;
            walk.Await<UI_GameServerLogin>().btnRecent_Click();
            if (missing != "root_datatable.bytes")
                walk.AgreeToDownload();

            // It tries for minutes by itself before it asks.
            var (missed, frame) = (server.Missed, walk.Frame);
            walk.Await(() => server.Missed > missed, missing);
            walk.Frame = 1;
            var box = walk.Await<UI_IntroMessageBox>(seconds: 1800);
            walk.Frame = frame;
            Assert.EndsWith("\n" + Path.GetFileNameWithoutExtension(missing), box.txtMessage.Text, StringComparison.Ordinal);
            box.PerformClickOk();
        }

        server.Missing = "";
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.Await<GameApp>();
    }

    [Fact]
    public void The_login_screen_refuses_closed_servers_and_finds_the_others() => FreshProcess.Run(ChooseServer);

    private static void ChooseServer()
    {
        using var server = new IntroServer { Servers = """{"domains":[{"name":"Dew","group_name":"A","status":0},{"name":"Moss","group_name":"B","status":1}]}""" };
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen);
        walk.Await(() => Main_Intro.Used, "the intro");
        Preferences.Set(SystemDefine.RECENT_SERVER_NAME, "Dew");
        var login = walk.Await<UI_GameServerLogin>();
        login.btnRecent_Click();
        var box = walk.Await<UI_IntroMessageBox>();
        Assert.Equal(BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.UI_SERVERLIST_DETAILITEM_MAINTENANCE), box.txtTitle.Text);
        box.PerformClickOk();
        walk.Step();

        // The list cannot be fetched for a moment, and the button works again afterwards.
        var good = server.Servers;
        server.Servers = null;
        login.btnChangeServer_Click();
        login.btnChangeServer_Click();
        walk.Await<UI_IntroMessageBox>().PerformClickOk();
        walk.StepSeconds(0.5);
        server.Servers = good;
        login.btnChangeServer_Click();
        var list = walk.Await<UI_ServerListPopup>();
        Assert.False(list.m_BtnGameStart.Interactable);
        Assert.Equal(1, Count<UI_ServerListPopup>());

        // The back key closes the list, and then asks whether to leave.
        list.OnDownBackButton();
        walk.Await(() => !list.Exists(), "the closing of the list");
        walk.Step();
        login.btnChangeServer_Click();
        list = walk.Await<UI_ServerListPopup>();
        var groups = Main_Intro.ServerList!.DomainDictionary.Keys.ToArray();
        Assert.Equal(["A", "B"], groups);
        Loaded.First<UI_ServerList_MainItem>();
        var found = new List<UI_ServerList_MainItem>();
        Loaded.All(found);
        found.Single(row => row.m_groupName == "B").OnClick();
        list.DetailItem_Click(0);
        list.btnGameStart_Click();
        walk.AgreeToDownload();
        walk.Await<GameApp>();
        Assert.Equal("Moss", Preferences.Get(SystemDefine.RECENT_SERVER_NAME, ""));
    }

    [Fact]
    public void Before_a_full_server_the_player_waits_or_goes_back() => FreshProcess.Run(Queue);

    private static void Queue()
    {
        using var login = new Peer();
        login.Answer<CS_LoginZelqo>(session => session.Send(new SC_LoginQueueRegister { queueTicketNum = 20 }));
        using var server = new IntroServer();
        server.Servers = server.Servers!.Replace("\"port\":1", $"\"port\":{login.Port}");
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen);
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.Await<UI_IntroMessageBox>().PerformClickOk();
        walk.AgreeToDownload();

        UI_ServerWait_Popup? queue = null;
        Await(() => PacketFlow.TryGetScreen(out queue));
        Assert.EndsWith("20", queue!.m_TxtCount.Text, StringComparison.Ordinal);
        login.Send(new SC_LoginQueueUpdate { loginQueuePopCount = 5 });
        Await(() => queue.m_TxtCount.Text.EndsWith("15", StringComparison.Ordinal));
        queue.OnClickCancle();
        walk.Await<UI_GameServerLogin>();

        void Await(Func<bool> condition) => walk.Await(
            () =>
            {
                login.Update();
                return condition();
            },
            "the queue");
    }

    [Fact]
    public void Whoever_is_refused_finds_back_to_the_title() => FreshProcess.Run(BeRefused);

    private static void BeRefused()
    {
        using Peer login = new(), game = new();
        using var server = new IntroServer();
        server.Servers = server.Servers!.Replace("\"port\":1", $"\"port\":{login.Port}", StringComparison.Ordinal);
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen);
        walk.Await<UI_GameServerLogin>();
        Preferences.Set("SHOW_GUESTLOGIN_WARNING", 1);
        game.Answer<CS_InquiryUserInfo>(session => session.Send(new SC_InquiryUserInfo { eResult = E_RESULT.FAILED_ZELQO_TOKEN_VERIFICATION }));

        // The account's own service asks again for a login that it did not like; everything else has its notice.
        (E_RESULT Result, bool HasNotice)[] refusals =
        [
            (E_RESULT.FAILED, true), (E_RESULT.FAILED_CLIENT_VERSION, true), (E_RESULT.FAILED_RESTRICTION_BLOCK, true),
            (E_RESULT.FAILED_ZELQO_TOKEN_EXPIRE, false), (E_RESULT.SUCCESSED, true),
        ];
        foreach (var (result, hasNotice) in refusals)
        {
            login.Answer<CS_LoginZelqo>(session => session.Send(new SC_Login { eResult = result, szIP = "127.0.0.1", wPort = (ushort)game.Port }));
            walk.Await<UI_GameServerLogin>().btnRecent_Click();
            if (result == E_RESULT.FAILED)
                walk.AgreeToDownload();
            walk.Await(() => Serve() && GameApp.instance.Exists(), "the game");
            if (hasNotice)
            {
                walk.Await(() => Serve() && PacketFlow.TryGetScreen<UI_BMessageBox>(out _), $"the notice of {result}");
                walk.Await<UI_BMessageBox>().OnClickOK();
            }
            walk.Await(() => Serve() && Loaded.First<UI_GameServerLogin>().Exists(), $"the title after {result}");
            Assert.Equal(result == E_RESULT.SUCCESSED ? 1 : 0, game.Accepted.Count);
        }

        bool Serve()
        {
            login.Update();
            game.Update();
            return true;
        }
    }

    private static int Count<T>() where T : Component
    {
        var found = new List<T>();
        Loaded.All(found);
        return found.Count(component => component.Exists());
    }
}
