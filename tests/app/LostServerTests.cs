/*
 * Takes the server or the line away at many points between the title and the field, and checks
 * that the player is told or carried on as he should be. LoseServers goes through Points, closing
 * the server at each and following the message box back to the login. The other walks bring the
 * server or the line back soon and expect the game to continue. Home closes and reopens a server
 * on the same ports, while LoseReply has the server handle a request whose answer can no longer
 * reach the client.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;

namespace Tests.App;

/// <summary>The server goes away while a player is on his road.</summary>
public sealed class LostServerTests : IDisposable
{
    /// <summary>How he comes to each point from the title. On his way he gets a realm, and then a character.</summary>
    private static readonly (string Point, Action<Walk> Reach)[] Points =
    [
        ("the title", static walk => Start(walk)),
        ("the login", static walk =>
        {
            Start(walk);
            walk.Await<GameApp>();
        }),
        ("the choice of a realm", static walk =>
        {
            Start(walk);
            walk.Await<UI_CharacterRealm>().OnClickRealmVesmor();
        }),
        ("the choice of a class", static walk =>
        {
            Start(walk);
            walk.Await<UI_CharacterRealm>().OnClickRealmVesmor();
            walk.Await<UI_CharacterRealm>().OnClickNext();
            walk.Await<UI_CharacterCreate>();
        }),
        ("the name", static walk => GiveName(walk)),
        ("the loading", static walk =>
        {
            // Confirming the name makes the character that the last two points look for.
            GiveName(walk).btnOk_Click();
            // Both conditions together catch the moment when the server has let him in but the map
            // is still loading.
            walk.Await(() => ClientLoading.IsLoading && ClientLoading.IsJoinFieldSucc, "the map on its way");
        }),
        ("the choice of a character", static walk => FindCharacter(walk)),
        ("the field", static walk => EnterField(walk)),
    ];

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Wherever_the_server_goes_the_player_hears_of_it_and_finds_back() => FreshProcess.Run(LoseServers, folder);

    [Fact]
    public void A_server_that_is_soon_back_finds_the_player_where_he_was() => FreshProcess.Run(LoseServerForAMoment, folder);

    /// <summary>
    /// Closes the server twice, once while the map loads and once in the field. Both times the
    /// player has to stay in the game without a message box, and the second time on the very same
    /// spot.
    /// </summary>
    private static void LoseServerForAMoment(string folder)
    {
        using var home = new Home(folder);
        using var walk = Walk.AtTitle(home.Server.EnvironmentAddress, WalkSetup.Unseen);
        Start(walk);
        walk.Await<UI_IntroMessageBox>().PerformClickOk();
        walk.AgreeToDownload();
        walk.Await<UI_CharacterRealm>();
        walk.MakeCharacter("Torgan");

        // The map is ready while there is nobody to tell.
        walk.Await(() => ClientLoading.IsLoading && ClientLoading.IsJoinFieldSucc, "the map on its way");

        // The story would walk him away.
        home.Server.Run(static world => world.Get<Quests>().SetStory(world.Players.Single().Character, int.MaxValue));
        home.Close();
        // The map has to finish loading while the server is closed, so that its completion can
        // only be reported after Open.
        walk.Await(() => !ClientLoading.IsLoading && SceneManager.instance.IsSceneDataLoaded, "the map");
        home.Open();
        walk.Await(() => IsInField, "the field");

        var hero = CharacterManager.instance.Player!;
        // Kept from before the loss, to compare both the client's own position and the one the
        // server later reports to others.
        var place = hero.Owner.Position;
        home.Close();
        walk.Await(() => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        home.Open();
        walk.Await(() => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back");
        Assert.False(Loaded.First<UI_BMessageBox>().Exists());
        Assert.Equal(place, hero.Owner.Position);

        // Others see him walk there.
        using var friend = new ThinClient();
        friend.LogIn(home.Server, "friend");
        friend.Enter(friend.Create(E_REALM.TARSK, "Igni", E_CHARACTER_INDEX.MAGE).charNo);
        UIManager.instance.PageController.BackToFirst();
        walk.Display.Next.KeysDown[Key.W] = true;
        walk.StepSeconds(1);
        // Waits for a move of this very actor, as the friend may receive moves of others too.
        var move = friend.Wait<SC_ActorMove>(move => move.actorId == hero.ActorID);
        // One second of walking may take him a little away. A larger distance would mean that the
        // server had him somewhere else than the client did.
        Assert.InRange(Vector3.Distance(place, UtilCode.Pos3DToVector3(move.pos)), 0, 10);
    }

    [Fact]
    public void What_the_server_did_while_the_line_broke_the_player_learns_after_it() => Walk.Run(LoseReplies);

    /// <summary>
    /// Changes things on the server behind the client's back and checks after the reconnect that
    /// the client has caught up. It covers an awakening with its side effects, a change of field,
    /// the choice of a character and the return to the characters. Each part starts from where the
    /// one before left the player, so their order matters.
    /// </summary>
    private static void LoseReplies()
    {
        using var walk = Walk.InField(new() { Level = 22 }, WalkSetup.Unseen with { Others = [new() { Name = "Other", Level = 22 }] });
        // Slot, packages and offer are taken from the game's tables, so the checks below use rows
        // that exist.
        var sphere = SoulSphereSlotDataTable.instance.GetSoulSphereSlotDataList(E_CHARACTER_SOUL_SPHERE_SLOT.WEAPON)[0].SlotIndex;
        var firstGrade = 0;
        var (steps, week, offer) = (ShopGrowthPackageDataTable.instance.DataSources[0], ShopWeeksPackageDataTable.instance.GetOneWeeksAvaliableData()!, ShopConditionalPackageDataTable.instance.GetDatasByPlayerLevel(22)[0]);
        LoseReply(walk, world =>
        {
            var hero = world.Players[0].Character;
            // The next class is the one that names the current class as its predecessor. It is
            // also kept in firstGrade for the checks after the awakening and for the choice of a
            // character further down.
            var next = firstGrade = world.Tables.Rows<CharacterDataRecord>().First(row => row.PrecedeCharacterIndex == hero.Class).Index;
            // Marks the quest groups that the next class asks for as completed, so that the server
            // accepts the awakening.
            hero.State<QuestLog>().Completed.UnionWith(world.Tables.Find<CharacterAwakenData>(next)!.AwakenQuestGroups);
            // From here on the state is set directly on the server and no packet tells the client
            // of it. The client can only learn these values when it is back.
            hero.State<SphereLevels>().Slots[sphere] = 2;
            hero.State<ArtifactBook>().Levels[ArtifactDataTable.MakeKey(1, 1)] = 3;
            hero.State<Bag>().ExtraSlots[InventoryOfCharacter.Bag.rune] = 10;
            hero.State<Outfit>().All().Add(new Preset());
            hero.State<ClaimedSteps>().ByProduct[steps.ProductIndex] = steps.Steps[0].ValueFor(hero.Realm);
            hero.State<OwnedWeekPackages>().All.Add(new() { productIndex = week.ProductIndex, purchaseEpochTime = world.Clock.Epoch, lastRecvDay = 1 });
            hero.State<ConditionalPurchases>().ByPackage[offer.PackageIndex] = 1;
            return new CS_CharacterAwake { awakeCharIndex = (uint)next };
        });
        var complete = walk.Await<UI_AwakenComplete>();
        // Sphere slot 2 and artifact 3 are the levels set above. The bag shows 110, the 10 extra
        // slots included, and the added preset is the third.
        Assert.Equal((firstGrade, 2, 3, 110, 3), (walk.Player.CharacterData.CharacterTableIndex,
            UserDataStorage.SoulSphereAmplifyInfo.Value.GetSoulSphereEnchantSlotLevel(sphere), ArtifactManager.instance.GetSlotLevel(1, 1),
            UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().Size(InventoryOfCharacter.Bag.rune), PresetHandler.CurrentPresetCount));
        // One growth step is claimed and one conditional purchase counted. The week package is the
        // current one, with nothing to receive, as its first day was already marked as taken.
        Assert.Equal((1, week.ProductIndex, false, 1), (SpecialPackageManager.instance.Growth.GetRecevedCount(steps), UserDataStorage.OneWeekPackageInfo.Value.CurrentPackageIndex,
            UserDataStorage.OneWeekPackageInfo.Value.IsRecevable, UserDataStorage.ConditionalPackageInfo.Value.GetCurrentPurchaseCount(offer.PackageIndex)));

        // Once.
        walk.Press("UI_BMessageBox/m_uiButtonOk");
        walk.Await(() => complete.m_CloseButton.Owner.Active);
        walk.Press(complete.m_CloseButton);
        walk.StepSeconds(1);
        // A second loss with no new awakening: ten seconds later the main menu has to be there and
        // no box.
        walk.Server.Run(static world => world.Players[0].Connection.Close());
        walk.StepSeconds(10);
        Assert.True(walk.Sees("UI_PlayButtonSystem/MainMenu") && !Loaded.First<UI_BMessageBox>().Exists(), Walk.Tree());

        // The server has let him into the next field, but he still sees this one.
        LoseReply(walk, static _ => new CS_JoinField { dwMapIndex = 1002 });
        walk.Press("UI_BMessageBox/m_uiButtonOk");
        walk.Await(static () => ClientLoading.IsLoading, "the way back");
        walk.AwaitField();
        // The two sides disagreed about the field after the lost reply, so the scene is compared
        // between client and server.
        Assert.Equal(SceneManager.instance.CurrentScene!.SceneID, walk.Server.Run(static world => world.Players[0].Actor!.Host.Map.SceneID));

        // The class of a character that he has only just chosen is no awakening.
        SceneManager.ReturnToCharacters();
        walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable);
        // Takes a character whose class differs from the awakened one, so that a mere comparison
        // of classes would see a change here.
        LoseReply(walk, world => new CS_CharacterSelect { charNo = world.Accounts.CharactersOf(world.Players[0].Account).First(hero => hero.Class != firstGrade).Number });
        walk.StepSeconds(10);
        // No actor means that the server has not put him into a field: he is still at the choice
        // and has to press the button himself.
        Assert.Null(walk.Server.Run(static world => world.Players[0].Actor));
        walk.Press(walk.Await<UI_CharacterCreate>().m_characterInfo.m_btnSelect);
        walk.AwaitField();

        // On the way back to the characters neither the request nor its reply may be missed.
        foreach (var isAsked in (bool[])[false, true])
        {
            // The first pass only breaks the line, so the server has not handled the return. In
            // the second it has, but its reply is lost. Either way he has to reach the choice and
            // get back into the field.
            UserDataStorage.AccountInfo.Value.SelectedCharacter = null;
            if (isAsked)
                LoseReply(walk, static _ => new CS_ReturnToRealmScene());
            else
                walk.BreakLine();
            walk.Press(walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable).m_characterInfo.m_btnSelect);
            walk.AwaitField();
        }
    }

    [Fact]
    public void A_line_that_breaks_while_the_characters_load_is_taken_up_again() => FreshProcess.Run(LoseLineBeforeCharacters, folder);

    private static void LoseLineBeforeCharacters(string folder)
    {
        using var home = new Home(folder);
        using (var walk = Walk.AtTitle(home.Server.EnvironmentAddress, WalkSetup.Unseen))
        {
            Start(walk);
            walk.Await<UI_IntroMessageBox>().PerformClickOk();
            walk.AgreeToDownload();
            // Both the scene on its way and the running load are checked, so the line is cut
            // during the load and not before or after it.
            walk.Await(() => SceneManager.instance is var scenes && scenes.Exists() && scenes.GetLoadSceneID() == SystemDefine.SCENE_ID_CreateCharacter && ClientLoading.IsLoading, "the characters on their way");
            // Kept to tell the old connection from the new one below.
            var line = home.Server.Run(static world => world.Players[0].Connection);
            line.Close();
            walk.Await<UI_CharacterRealm>();
            // The client's state alone could still be the one from before the loss. A player with
            // another connection on the server proves that a new line was made.
            walk.Await(() => home.Server.Run(world => world.Players.Any(player => player.Connection != line))
                && DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back");
            walk.StepSeconds(0.5);
            walk.MakeCharacter("Torgan");
            walk.Await(() => IsInField, "the field");
        }
    }

    /// <summary>The line breaks while the server handles the request.</summary>
    private static void LoseReply(Walk walk, Func<global::Server.World, Packet> request) => walk.Server.Run(world =>
    {
        // The request is built before the line closes, so the delegate can still prepare the world
        // and read from it. After Close the handler runs as usual, but its answers go to a closed
        // connection. All of it happens within one Run on the server.
        var (connection, lost) = (world.Players[0].Connection, request(world));
        connection.Close();
        Assert.True(world.Routes[(CSID)lost.Id].TryHandle(connection, lost));
    });

    /// <summary>
    /// The manager and the player are checked before the load flag, so it can be polled at times
    /// when neither exists yet.
    /// </summary>
    private static bool IsInField =>
        CharacterManager.instance is var all && all.Exists() && all.Player.Exists() && ClientLoading.isHostLoadComplete;

    private static void LoseServers(string folder)
    {
        using var home = new Home(folder);
        using var walk = Walk.AtTitle(home.Server.EnvironmentAddress, WalkSetup.Unseen);

        // A download goes on by itself.
        Start(walk);
        walk.Await<UI_IntroMessageBox>().PerformClickOk();
        walk.AgreeToDownload();
        walk.Step(3);
        home.Close();
        // The text for the second attempt, made by putting 2 into the format. Seeing it proves
        // that the first attempt has failed and that the client went on trying by itself.
        var retry = BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.PATCH_FAILED_DOWNLOAD_ASSETBUNDLE_RETRY_FORMAT).Replace("{0}", "2", StringComparison.Ordinal);
        walk.Await(() => Loaded.First<UI_DownloadProcess>()!.m_FullModeControls.TextProgress.Text == retry, "the second try");
        home.Open();
        // Leaves the realms again, since every point below begins by waiting for the login.
        walk.Await<UI_CharacterRealm>().OnClickPrev();

        // The order of Points matters, as all run on one account: the realm is chosen before the
        // class, and the character made during the loading is the one chosen afterwards.
        foreach (var (point, reach) in Points)
        {
            reach(walk);
            home.Close();
            var way = (Control?)null;
            walk.Await(() =>
            {
                // Nobody answers: there is no reason to wait at real speed.
                walk.StepSeconds(0.5);
                return (way = FindWayBack()).Exists();
            }, $"word of the server that went during {point}");
            // Opened before the button is pressed, so that the way back leads to a server that
            // answers.
            home.Open();
            walk.Press(way!);
            // Brings him to the common starting place of the next round.
            walk.Await<UI_GameServerLogin>();
        }
    }

    /// <summary>Cancels, where there is a question.</summary>
    private static Control? FindWayBack()
    {
        // The box used before the game is looked for first, then the one used in it. Null means
        // that neither is there yet, and the caller keeps polling.
        if (Loaded.First<UI_IntroMessageBox>() is var notice && notice.Exists())
            return notice.btnOk;
        if (Loaded.First<UI_BMessageBox>() is var box && !box.Exists())
            return null;
        // An active cancel button marks a question; otherwise there is only the OK button to
        // press.
        return box.m_uiButtonCancel.Active ? box.m_uiButtonCancel.Get<Control>() : box.m_uiButtonOk;
    }

    private static void Start(Walk walk) => walk.Await<UI_GameServerLogin>().btnRecent_Click();

    private static UI_EnterName GiveName(Walk walk)
    {
        Start(walk);
        return Name(walk);
    }

    private static UI_EnterName Name(Walk walk)
    {
        // No realm is asked for here, so one must have been chosen on an earlier visit.
        walk.Await<UI_CharacterCreate>();
        var question = walk.GoToName(walk.ChooseClass());
        question.txtName.Text = "Torgan";
        return question;
    }

    private static UI_CharacterCreate FindCharacter(Walk walk)
    {
        Start(walk);
        // The window can be there before a character can be chosen, so the wait is for a usable
        // button.
        return walk.Await<UI_CharacterCreate>(window => window.m_characterInfo.m_btnSelect.IsUsable);
    }

    private static void EnterField(Walk walk)
    {
        FindCharacter(walk).m_characterInfo.OnClick_Select();
        walk.Await(() => IsInField, "the field");
    }

    /// <summary>A server that comes back as it was.</summary>
    private sealed class Home(string folder) : IDisposable
    {
        /// <summary>
        /// True while Server is running, so that Dispose does not dispose of a server that Close
        /// has already ended.
        /// </summary>
        private bool isOpen = true;
        private HeldPorts? heldPorts;

        public LocalServer Server { get; private set; } = HomeServer.Start(folder, isStepped: false);

        public void Close()
        {
            isOpen = false;
            Server.Dispose();
            // Taken once the server has let go of the ports, so that no other program gets them
            // before Open.
            heldPorts = new HeldPorts(Server.Ports);
        }

        /// <summary>
        /// May only follow a Close, which sets heldPorts. The new server is built from the ports of
        /// the last one, and the hold on them ends only when it exists. Server then refers to the
        /// new instance, so callers read it again through the property.
        /// </summary>
        public void Open()
        {
            (Server, isOpen) = (new LocalServer(Server.Ports), true);
            heldPorts!.Dispose();
        }

        public void Dispose()
        {
            if (isOpen)
                Server.Dispose();
        }
    }
}
