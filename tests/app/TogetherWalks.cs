/*
 * Walks in which a second player, the lost line or another login changes what the client shows.
 * Each test runs one static method through Walk.Run; Walk.Meet brings in Bruna, whose Mate holds
 * her number and her own connection. Steps on the server go through walk.Server.Run, and the
 * client's side is then awaited, because packets take time to arrive. AwaitLobby and DistanceTo
 * serve the walks as common waits and measures.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Features;

namespace Tests.App;

/// <summary>Ways between players, and out of the game.</summary>
public sealed class TogetherWalks
{
    private const int Forge = 4101, ParadeWeapon = 731100;

    [Fact]
    public void A_friend_is_walked_up_to_a_map_closes_a_dungeon_is_given_up_and_another_login_says_so() => Walk.Run(Together);

    private static void Together()
    {
        using var walk = Walk.InField(new() { Level = 14, Position = PartySteps.MeetingPlace });
        // Nine aside is well beyond the three that count as arrived, so he really has to walk.
        var bruna = walk.Meet("Bruna", aside: 9);
        var scenes = SceneManager.instance;
        // Names the map and the field serial that he is already in, so he goes to her on foot and
        // not through a move between maps.
        scenes.FollowUser(1, 0, bruna.Number, "Bruna", scenes.CurrentScene!.SceneID, E_FIELD_JOIN_TYPE.FRIEND, 1, scenes.FieldSerial, summon: false);
        walk.Await(() => DistanceTo(bruna) < 3, "the friend", seconds: 15);
        walk.StepSeconds(2);
        // Two seconds after arriving he must have stopped near her: neither on the same spot nor
        // past her.
        Assert.InRange(DistanceTo(bruna), 1, 3);
        walk.Keep("Beside");

        // The line was lost for a moment, and the map went meanwhile. The page that he looked at does not open in a lobby.
        UIManager.instance.PageController.CurrentPage!.PageType = UIPageBase.UIPageType.UIPage_BattleField;
        // The packet reports success but names no map. Tester is picked by name because Bruna is
        // in the same world.
        walk.Server.Run(static world => world.Players.Single(player => player.Selected?.Name == "Tester")
            .Send(new SC_Reconnect { eResult = E_RESULT.SUCCESSED, serverTime = world.Clock.Epoch }));
        var notice = walk.Await<UI_BMessageBox>();
        Assert.Contains(TextEnum.MESSAGE_ERROR_INVALID_MAPINDEX.Text(), notice.TextContents, StringComparison.Ordinal);
        walk.Press(notice.m_uiButtonOk);
        AwaitLobby(walk);
        Assert.True(walk.Sees(nameof(UI_Dashboard)));

        scenes.GoToNextScene(Forge, null);
        walk.AwaitMap(Forge);

        // A move that could not begin does not call him out of the lobby.
        scenes.BindOnLeaveFieldComplete();
        // Set only so that the check below can show that giving up the dungeon ends the repeating
        // too.
        QuestManager.instance.AutoRepeat = QuestManager.AutoRepeatState.eliteDungeon;
        // Only the request itself runs as the player's own wish; the scope ends before the box is
        // awaited.
        using (Intent.User.Resume())
            scenes.BackToLobby(UIPageBase.UIPageType.UIPage_Lobby);
        var question = walk.Await<UI_BMessageBox>();
        Assert.True(question.uiFrame.IsWanted);
        walk.Press(question.m_uiButtonOk);
        AwaitLobby(walk);
        Assert.Equal(QuestManager.AutoRepeatState.none, QuestManager.instance.AutoRepeat);
        walk.Keep("Lobby");

        walk.Server.Run(static world =>
        {
            var player = world.Players.Single(player => player.Selected?.Name == "Tester");
            // The reason has to be sent before the logout, while he still has a connection to
            // receive it on.
            player.Send(new SC_DisconnectedFromServer { eReason = E_RESULT.FAILED_LOGIN_DUPLICATE });
            world.Get<Logins>().LogOut(player.Connection);
        });
        // Boxes of earlier steps may still be loaded, so a closed one does not count.
        var box = walk.Await<UI_BMessageBox>(static box => !box.Closed);
        Assert.Contains(ErrorMessageTable.instance.GetDescription(E_RESULT.FAILED_LOGIN_DUPLICATE), box.TextContents, StringComparison.Ordinal);
        walk.Keep("Replaced");
        walk.Press(box.m_uiButtonOk);
        walk.Await(static () => !GameApp.instance.Exists(), "the title", seconds: 15);
    }

    [Fact]
    public void Who_comes_back_sees_the_others_as_they_are_by_now() => Walk.Run(SeeOthersAgain);

    private static void SeeOthersAgain()
    {
        using var walk = Walk.InField(new() { Level = 14, Position = PartySteps.MeetingPlace, Gear = [ParadeWeapon] }, WalkSetup.Unseen);
        var bruna = walk.Meet("Bruna");
        // Takes a title whose row has realm 0 and is tied to no fixed index, so the table may
        // change.
        var title = CharacterTitleDataTable.instance.ItemDictionary.Values.First(static row => row.Realm == 0).index;
        UserDataStorage.RevengeInfo.Value.AddMemoryKiller(bruna.Number, epochTime: 0);
        bruna.LoseConnection(walk.Server);
        walk.Await(() => Bruna().IsNetPlayerReconnecting, "the sign of her lost line");
        // Everything in here happens while his own line is down, so he can know her return and her
        // new title only from what he is told when he reconnects.
        walk.LoseConnection(meanwhile: () =>
        {
            bruna.Client.Connect(walk.Server.Ports.GamePort);
            bruna.Client.Ask<SC_Reconnect>(new CS_Reconnect { reconnectKey = bruna.Pass.reconnectKey, reconnectPass = bruna.Pass.reconnectPass });
            // The title has to be hers on the server before she asks to wear it.
            walk.Server.Run(world => world.Get<Titles>().Give(world.Accounts.FindCharacter("Bruna")!, title));
            bruna.Client.Ask<SC_CharTitleChange>(new CS_CharTitleChange { titleIndex = title });
        });
        Assert.Equal((false, title), (Bruna().IsNetPlayerReconnecting, Bruna().CharacterData.TitleIndex));
        Assert.False(UIManager.instance.uiAlertWindow.alert.Owner.Active, "She has neither left nor come.");
        var skills = walk.Player.Controllers.ActiveSkillController;
        // Makes sure that there is a real cooldown to compare; lists of nothing but zeros would be
        // equal too.
        Assert.Contains(60, skills.SkillCoolDownTimeMax);
        // After the return each skill has its full cooldown still ahead of it.
        Assert.Equal(skills.SkillCoolDownTimeMax, skills.SkillCoolDownTimeCurrent);

        // Looked up anew at each use, so that the checks after the reconnect see the object that
        // is there by then.
        CharacterObject Bruna() => CharacterManager.instance.GetCharacterObject(bruna.Number)!;
    }

    [Fact]
    public void A_lost_line_leaves_a_player_in_the_lobby_and_lets_him_go_back() => Walk.Run(LoseLineInLobby);

    private static void LoseLineInLobby()
    {
        using var walk = Walk.InField(new() { Level = 14, Position = PartySteps.MeetingPlace }, WalkSetup.Unseen);
        // The map is remembered before he leaves for the lobby, where CurrentScene no longer gives
        // it.
        var (bruna, field) = (walk.Meet("Bruna"), SceneManager.instance.CurrentScene!.SceneID);
        SceneManager.instance.BackToLobby(UIPageBase.UIPageType.UIPage_Lobby);
        AwaitLobby(walk);
        walk.LoseConnection();
        Assert.False(CharacterManager.instance.GetCharacterObject(bruna.Number).Exists());
        // The one player left in any host is Bruna: reconnecting must not put him back into the
        // field.
        Assert.Equal(1, walk.Server.Run(static world => world.Get<Hosts>().Running.Sum(static host => host.Players.Count)));
        SceneManager.instance.GoToNextScene(field, null);
        // The beginning of loading is awaited first, or the next wait would pass before there was
        // a loading screen. The fader is then checked at the moment the screen goes, ahead of
        // AwaitMap, when the fade could be over.
        walk.Await(static () => ClientLoading.IsLoading);
        walk.Await(static () => !UIManager.instance.uiLoading.Exists(), "the map", seconds: 30);
        Assert.True(MovieSceneManager.instance.m_screenFader.IsEnabled(), "The field fades in from black.");
        walk.AwaitMap(field);

        // Who was just leaving for another map gets there.
        walk.BreakLine();
        // Asked for right after the line broke, so the move has to outlast the reconnect.
        SceneManager.instance.GoToNextScene(field + 1, null);
        walk.AwaitMap(field + 1);
    }

    /// <summary>
    /// The scene can already be the lobby while loading still runs, so both are awaited; the extra
    /// second lets its windows open.
    /// </summary>
    private static void AwaitLobby(Walk walk)
    {
        walk.Await(static () => SceneManager.instance.IsLobbyScene() && !ClientLoading.IsLoading, "the lobby", seconds: 30);
        walk.StepSeconds(1);
    }

    /// <summary>
    /// Both characters have to be present on the client; a friend who is out of sight makes this
    /// throw and not return a large number.
    /// </summary>
    private static float DistanceTo(Mate friend) =>
        Vector3.Distance(CharacterManager.instance.GetCharacterObject(friend.Number)!.Owner.Position, CharacterManager.instance.Player!.Owner.Position);
}
