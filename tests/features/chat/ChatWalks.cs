/*
 * Plays through the chat in the real client, with a ThinClient as the other player, and checks
 * what both sides and the server hold afterwards. Each test hands one private method to Walk.Run;
 * that method enters the field, lets others in through Join, then presses, types and waits. The
 * steps of a walk build on each other: open windows, lines already shown and the pause since the
 * last message all matter to what follows, so a step cannot be moved alone. Walk.Keep marks the
 * moments whose picture is kept under a name.
 */
using System.Numerics;
using System.Reflection;
using Engine;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>The chat between the real client and a second player.</summary>
public class ChatWalks
{
    private const int Town = 1002, LegendaryAxe = 181600;

    private static readonly GivenCharacter Hero = new() { Level = 10, Position = new(-9, 1.4f, -2) };
    /// <summary>
    /// Mira stands about three units from the hero, on his map, and shares his level; her own
    /// serial and name make her a second player.
    /// </summary>
    private static readonly GivenCharacter Mira = Hero with { Serial = "mira", Name = "Mira", Position = new(-6, 1.4f, -1) };

    /// <summary>
    /// These properties look the objects up at each use, so they stay right when the play screen is
    /// built anew in the middle of a walk.
    /// </summary>
    private static ChatManager Manager => ChatManager.instance;
    private static UI_Chat Window => UIManager.instance.Get<UI_Chat>()!;
    private static UI_ChatSimple Simple => UIManager.instance.Get<UI_ChatSimple>()!;
    /// <summary>
    /// The last line of the small chat. It throws while there is none, so a line must have arrived
    /// before it is read.
    /// </summary>
    private static ChatClass Newest => Manager.m_SimpleChats[^1];

    [Fact]
    public void Players_talk_in_the_field_and_in_rooms() => Walk.Run(ChatTalk);

    [Fact]
    public void Players_whisper_block_and_report() => Walk.Run(ChatWhispers);

    [Fact]
    public void Voices_are_heard_and_a_call_for_help_is_followed() => Walk.Run(ChatVoiceAndHelp);

    [Fact]
    public void A_party_is_found_through_the_chat() => Walk.Run(ChatParty);

    [Fact]
    public void Forged_lines_floods_and_broken_files_do_no_harm() => Walk.Run(ChatAbuse);

    [Fact]
    public void What_a_character_was_told_behind_his_back_is_not_for_the_next_one() => Walk.Run(NextCharacter);

    [Fact]
    public void The_forum_opens_pages_of_the_server() => Walk.Run(ForumPages);

    /// <summary>
    /// Covers the ordinary talk: the small chat, quick messages, item links, the large window, the
    /// rooms and the notices that share the screen with them.
    /// </summary>
    private static void ChatTalk()
    {
        using var walk = Walk.InField(Hero);
        using var mira = Join(walk, Mira);
        // The text typed next begins with w, a, s and d. The position is compared afterwards,
        // since keys meant for the input field must not move the hero.
        var place = walk.Player.Owner.Position;
        Write(walk, Simple.m_inputField, "wasd idiot :wink:");
        // Mira's packet holds the words as typed while the hero's own screen shows stars: the
        // masking belongs to the display, not to the sending.
        Assert.Equal("wasd idiot :wink:", mira.TakeAll<SC_ChatMessage>().Single().chat.message.content);
        Assert.Equal(("wasd ***** :wink:", place), (Newest.textChat.text, walk.Player.Owner.Position));
        // This comes right after the first line and is refused with a notice, but the text stays
        // in the field. After three seconds Enter alone sends it, which is what writing an empty
        // text does here.
        Write(walk, Simple.m_inputField, "too soon");
        Assert.Equal(Text(TextEnum.ChatManager_12000044), Newest.textChat.text);
        walk.StepSeconds(3);
        Write(walk, Simple.m_inputField, "");
        Assert.Equal(("too soon", ""), (Newest.textChat.text, Simple.m_inputField.Text));

        // The line breaks while he writes: what he has written waits until it is back.
        walk.StepSeconds(3);
        var button = Simple.m_RectInfos.Keyboard;
        walk.Click(button.ToScreen(Vector2.Lerp(button.Rect.Min, button.Rect.Center, 0.3f)));
        walk.Type("still there?");
        walk.BreakLine();
        walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect);
        walk.Press(Key.Enter);
        // Enter on a broken line must neither send the text nor clear it.
        Assert.Equal("still there?", Simple.m_inputField.Text);
        walk.Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected);
        Write(walk, Simple.m_inputField, "");
        Assert.Equal(("still there?", ""), (Newest.textChat.text, Simple.m_inputField.Text));
        Say(walk, mira, "こんにちは！ 一緒に赤の峡谷へ行きませんか :smile: 強いモンスターがいるそうです :fight:");
        walk.Await(() => Loaded.First<UI_SpeechBalloon>().Exists() && walk.Player.SpeechBalloon.Exists());
        walk.Keep("Balloons");
        // Balloons go away by themselves, within six seconds.
        walk.Await(() => !Loaded.First<UI_SpeechBalloon>().Exists(), seconds: 6);

        walk.Press("UI_ChatSimple/Quick");
        // A second click on the same spot makes it a double click, and the quick chat has to be
        // open after it.
        walk.Click(Input.Mouse);
        var quick = walk.Await<UI_Chat_QuickChat>();
        walk.Press(Key.Escape);
        // Escape closes the quick chat only; it must not reach the banner that asks about leaving
        // the game as well.
        Assert.False(quick.IsLive || EndingBanner.IsOpen);
        walk.Press("UI_ChatSimple/Quick");
        walk.Press(quick.m_MsgList[1].m_inputField);
        // The caret has to be at the end, because the check after the reload expects the saved
        // message to end with these two marks.
        walk.Press(Key.End);
        walk.Type("!!");
        walk.Keep("Quick");
        // The row of emoticons is dragged and given time to come to rest before the heart is
        // pressed. Pressing it sends the emoticon at once as a line of its own.
        walk.Drag(quick.m_EmoticonScrollView.Owner, new(-90, 0));
        walk.StepSeconds(0.6);
        walk.Press(quick.Owner.GetAllBelow<UI_Chat_QuickChat_Emoticon>().Single(static slot => slot.m_EmoticonKey == ":heart:"));
        walk.Await(static () => Newest.textChat.text == ":heart:", seconds: 1);
        walk.Step(3);
        walk.Keep("Emoticon");

        // A unique item that arrives by mail is announced in the chat, and its line carries the
        // item link that is clicked next.
        walk.Server.Run(world =>
        {
            world.DrawFor(CSID.CS_MailRetrieve);
            world.Grant(world.Accounts.FindCharacter("Mira")!, E_REWARD_WHY.MAILBOX, Reward.Of(E_REWARD_TYPE.ITEM, 1, LegendaryAxe) with { isUnique = true });
        });
        walk.Await(static () => Newest.IsUnique, seconds: 1);
        ClickLink(walk, Simple.Owner, static link => link.info is InvenItem);
        walk.Await<UI_ChatLinkPopup>();
        walk.Keep("ItemLink");
        walk.Press(Key.Escape);
        // Escape has closed the popup of the link and left the small chat as it was, without
        // opening the large window.
        Assert.True(Manager.IsSimple());

        OpenWindow(walk);
        UI_SystemMessage.Show(TextEnum.ReminderSkillPoints);
        walk.StepSeconds(0.5);
        walk.Keep("Window");
        UI_SystemMessage.close();

        // A question that reaches into its place beside the chat keeps a gain in strength at the edge.
        var question = UI_BMessageBox.Show("Torgan", $"1{new string('\n', 14)}2");
        // The question is 15 lines high, from the 14 line breaks between 1 and 2. The place of the
        // gain is checked in two frames running, so that a notice which jumps back after one frame
        // is caught.
        var gain = UIManager.instance.GetOrNew<UI_StatusGrowth>();
        gain.SetActiveObject(true);
        walk.StepSeconds(0.5);
        for (var frame = 0; frame < 2; frame++)
        {
            Assert.True(gain.Owner.Get<PassingNotice>()!.IsAtEdge);
            walk.Step();
        }
        question.Close();

        // An alert that comes back after it is as narrow as before.
        var alert = UIManager.instance.GetOrNew<UI_SystemMessage_Alert>(enable: true);
        alert.Show("Torgan", 9);
        walk.StepSeconds(0.5);
        // The scale is taken while the gain is shown. The gain is then hidden, shown again and
        // deleted, and the alert must have the same scale below 1 as before.
        var scale = alert.Owner.LocalScale;
        gain.SetActiveObject(false);
        gain.SetActiveObject(true);
        walk.StepSeconds(0.5);
        UIManager.instance.Delete<UI_StatusGrowth>();
        walk.StepSeconds(0.5);
        Assert.True(scale.X < 1 && scale == alert.Owner.LocalScale);
        UIManager.instance.Delete<UI_SystemMessage_Alert>();
        AchieveManager.instance.FireCharacterTitleAlarm("Menu_Achievement", "Torgan");
        // The wait is long because the banner is awaited until it reports that it is shown, not
        // merely until it exists.
        walk.Await<UI_AchieveAlarm>(static banner => banner.IsShown, seconds: 20);
        walk.StepSeconds(0.5);
        walk.Keep("Banner");
        Manager.EnqueueGuildGreetingMessage("Mira has come online.", 2);
        walk.Press("UI_Chat/GUILD");
        walk.Press("m_GreetingButton");
        // Nothing in this walk gives the hero a guild, so on this tab a warning takes the place of
        // the input field.
        Assert.True(Window.m_inputFieldWarning.Owner.Active && !Window.m_inputField.Owner.Active);
        walk.Keep("Guild");

        Say(walk, mira, "room one", ChatRequestType.OPEN);
        // The tabs are indexed by the value of ChatTabType, so their order in the window has to
        // follow the enum. The line came while another tab was open, hence the mark for something
        // new.
        Assert.True(Window.m_Tabs[(int)ChatTabType.OPEN].m_New.Active);
        walk.Press("UI_Chat/OPEN");
        // The pause keeps the quick message from being refused as too soon.
        walk.StepSeconds(3);
        walk.Press(Window.m_QuickChat);
        walk.Keep("Room");
        walk.Press("UI_Chat_QuickChat/Send");
        walk.Await(static () => Manager.m_Chats!.Count == 3, seconds: 1);
        walk.Press(Window.m_ChangeChannelButton);
        Write(walk, walk.Await<UI_BMessageBox_ChannelChange>().m_inputField, "2");
        // Changing the room also empties the list: the lines of the old room are not carried over.
        walk.Await(static () => Manager.m_RoomNo == 2 && Manager.m_Chats is [], seconds: 1);
        walk.Press(Key.Escape);
        Assert.True(Manager.IsSimple());

        // The setting alone changes nothing on the screen yet; the call after it applies the new
        // size.
        Configuration.ChatSimpleMinimize = true;
        Manager.ResizeChatSimpleRectByOption();
        walk.Server.Run(world => world.Get<Chats>().Announce(ChatMessageType.SCROLL_NOTICE, TextEnum.UI_ChatSimple_210001, new ChatLinkObject { name = "integer", intValue = 3 }));
        walk.Await<UI_NoticeMessage>();
        walk.StepSeconds(5);
        walk.Keep("Notice");
        walk.Press("UI_ChatSimple/ScreenShot");
        var photo = walk.Await<UI_ScreenShotMode>();
        walk.Keep("ScreenShot");
        walk.Press(photo.Owner.GetAllBelow<Button>()[^1]);

        // This changes the message in memory only. The reload has to bring back the text that was
        // edited in the quick chat, which shows that the edit was written to a file.
        Manager.SetQuickMsg(1, "never saved");
        ReloadFiles(walk);
        Assert.EndsWith("!!", Manager.GetQuickMsg(1), StringComparison.Ordinal);
        FollowTheLanguage();
    }

    /// <summary>
    /// Shows that a quick text follows the language only as long as the player has not changed it.
    /// Of three greetings the first is left alone, the second is replaced and the third is emptied
    /// on purpose. After the switch only the first one turns Korean; the empty one counts as his
    /// own choice.
    /// </summary>
    private static void FollowTheLanguage()
    {
        var greeting = "こんにちは";
        var texts = Load();
        (texts[1], texts[2]) = ("Torgan!", "");
        texts.SaveChanges();
        greeting = "안녕하세요";
        // Both the object that was in use during the switch and one freshly read from the file
        // have to agree.
        Assert.All([texts, Load()], static texts => Assert.Equal(("안녕하세요", "Torgan!", ""), (texts[0], texts[1], texts[2])));

        // The lambda reads the captured variable each time it is called, so assigning greeting
        // acts as a change of language even for texts loaded earlier.
        QuickTexts Load()
        {
            var texts = new QuickTexts("Greetings", 3, _ => greeting);
            texts.Load();
            return texts;
        }
    }

    /// <summary>
    /// Follows one account through a change of map and then a change of character. The first must
    /// keep drafts and whispers; the second must see nothing of them, nor be held back by what was
    /// asked or told before he was chosen.
    /// </summary>
    private static void NextCharacter()
    {
        using var walk = Walk.InField(Hero, WalkSetup.Unseen with { Others = [Hero with { Name = "Nova" }] });
        var first = walk.Player.CharacterData.CharacterNumber;
        // Either character may be the one in play, so the next is whichever number is not the
        // current one. For the same reason the whispers below take the name from the account
        // instead of a fixed one.
        var next = walk.Server.Run(world => new[] { "Tester", "Nova" }.Select(name => world.Accounts.FindCharacter(name)!.Number).First(number => number != first));

        // His quest leads him to another map while he writes: he can go on there, and still sees what a friend whispered.
        walk.Await(static () => Manager.IsEnable());
        using var mira = Join(walk, Mira);
        mira.Ask<SC_ChatWhisperRequest>(new CS_ChatWhisperRequest { receiverCharNick = UserDataStorage.AccountInfo.Value.SelectedRealm!.NickName, message = "wait for me" });
        walk.Await(static () => Manager.m_Whispers is [{ newTab: true }]);
        walk.Press(Simple.m_inputField);
        walk.Type("I am on my w");
        // The scene changes with the text still unsent in the field.
        SceneManager.instance.GoToNextScene(Town, null);
        walk.Await(static () => ClientLoading.IsLoading);

        // Another one says good night and is gone before the map is there.
        using (ThinClient bruna = new())
        {
            bruna.Play(walk.Server, Mira with { Serial = "bruna", Name = "Bruna" });
            bruna.Ask<SC_ChatWhisperRequest>(new CS_ChatWhisperRequest { receiverCharNick = UserDataStorage.AccountInfo.Value.SelectedRealm!.NickName, message = "good night" });
            // She has to be gone while the map is loading: the client then finds a whisper from
            // somebody who is already offline.
            bruna.LoseConnection(walk.Server);
        }
        walk.AwaitMap(Town);
        walk.Await(static () => Manager.IsEnable());
        walk.StepSeconds(1);
        Assert.False(Loaded.First<UI_BMessageBox>() is var box && box.Exists(), "He is told that she is offline.");
        // Each partner keeps a conversation with exactly one line, in the order in which they
        // wrote.
        Assert.Equal(["wait for me", "good night"], Manager.m_Whispers.Select(static whisper => Assert.Single(whisper.chats).textChat.text));
        Assert.Equal("I am on my w", Simple.m_inputField.Text);
        Assert.Equal("good night", Newest.textChat.text);
        SceneManager.ReturnToCharacters();
        walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable);
        // The next three calls are made between two characters. Each leaves something behind: a
        // line, a notice already given and a friend list already requested. The checks after the
        // choice look for each of them.
        Manager.Recv_SC_ChatMessage_System("You have won the duel.");
        PacketFlow.TellOfMail(E_REWARD_WHY.FIELD_MOB, isAll: true);
        PacketFlow_Friend.Send_CS_FriendMemberList(bForce: true);
        PacketFlow_Login.CS_CharacterSelect(next);
        walk.AwaitField();
        walk.Await(static () => Manager.IsEnable(), "the chat");
        walk.StepSeconds(1);
        Assert.Equal(next, walk.Player.CharacterData.CharacterNumber);
        Assert.Equal("", Simple.m_inputField.Text);
        Assert.DoesNotContain(Manager.m_SimpleChats, static line => line.textChat.text is "good night" or "You have won the duel.");

        // He may ask for his friends at once.
        Assert.True(PacketFlow_Friend.Send_CS_FriendMemberList(bForce: false));
        walk.Await(static () => !PacketLock<CS_FriendMemberList>.IsLock, "his friends", seconds: 2);

        // Nor has he read that his bag is full.
        UI_SystemMessage.close();
        PacketFlow.TellOfMail(E_REWARD_WHY.FIELD_MOB, isAll: true);
        Assert.Equal(TextEnum.MESSAGE_RewardData_02.Text(), walk.Await<UI_SystemMessage>(seconds: 1).m_txtMessage.Text);

        // What a fight shows does not cover the window's buttons.
        KillReceiveManager.instance.Show(exp: 5, gold: 5);
        OpenWindow(walk);
        // The gauge is updated anew at every try, until its body is visible. Only then does
        // pressing the window's cross prove that the gauge does not cover it.
        walk.Await(() =>
        {
            PlayerSide.Controller!.UpdateTopGaugeUI(Loaded.First<MonsterObject>());
            return walk.Sees("UI_TargetStatus/Body");
        });

        // A double click on its cross is none on the field behind it, which would turn the camera.
        var turns = 0;
        Gestures.DoubleTapped.Add(_ => turns++);
        walk.Press("UI_Chat/Close");
        // The first press has closed the window, so this one falls on the field at the same spot.
        // The two must not be counted together as a double tap.
        walk.Click(Input.Mouse);
        Assert.Equal(0, turns);
    }

    /// <summary>
    /// Follows the talk with one partner from the first whisper through friendship, summons,
    /// report, block, renaming and leaving. The order matters, as each step starts from the popup
    /// or list the last one left.
    /// </summary>
    private static void ChatWhispers()
    {
        using var walk = Walk.InField(Hero);
        using var mira = Join(walk, Mira);
        for (var i = 0; i < 2; i++)
            mira.Ask<SC_ChatWhisperRequest>(new CS_ChatWhisperRequest { receiverCharNick = "Tester", message = "psst :cool:" });
        // Two whispers by one sender make one conversation with two lines, marked as new because
        // it has not been opened.
        walk.Await(static () => Manager.m_Whispers is [{ chats.Count: 2, newTab: true }], seconds: 1);
        OpenWindow(walk);
        walk.Press("UI_Chat/WHISPER");
        walk.Keep("Partners");
        walk.Press("UI_Chat/Entry");
        Write(walk, Window.m_inputField, "yes?");
        Assert.Contains(mira.TakeAll<SC_ChatMessage>(), static heard => heard.chat is { message.content: "yes?", receiver.name: "Mira" });
        // No click comes before this text: the field keeps the focus after a line was sent.
        walk.Type("again");
        walk.Press(Key.Enter);
        // The list now holds the two whispers, his "yes?" and a notice instead of the second
        // answer.
        walk.Await(static () => Manager.m_Chats is [_, _, _, { chat.message.type: ChatMessageType.SYSTEM }], seconds: 1);
        walk.Keep("Conversation");

        // What came too soon waits in the field until it can be sent.
        walk.StepSeconds(3);
        walk.Press(Key.Enter);
        Assert.Contains(mira.TakeAll<SC_ChatMessage>(), static heard => heard.chat is { message.content: "again" });

        // She wants to be his friend already.
        mira.Ask<SC_FriendReqReg>(new CS_FriendReqReg { charNo = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber });
        walk.Press(OpenPlayer(walk).m_FriendRequest);
        Assert.Equal(TextEnum.FriendManager_100022.Text(), walk.Await<UI_BMessageBox>().TextContents);
        Confirm(walk);

        // The name that has shown what to do about her hides it, too.
        OpenPlayer(walk);
        walk.StepSeconds(1);
        walk.Press("m_UserNameLink");
        walk.StepSeconds(1);
        Assert.False(Loaded.First<UI_CharacterInfo_Popup>().Exists());

        var player = OpenPlayer(walk);
        walk.Keep("Player");
        walk.Press(player.m_SummonRequest);
        Confirm(walk);
        // The popup is opened anew, so the disabled button reflects a summons already sent and not
        // merely a pressed button.
        Assert.False(OpenPlayer(walk).m_SummonRequest.Interactable);
        walk.Press("m_ChatReportNor");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonReport);
        Confirm(walk);
        // The report is looked up on the server, in the state kept with Mira's account.
        Assert.Single(walk.Server.Run(world => world.Accounts.FindCharacter("Mira")!.Account.State<ChatStanding>().Reports.ToList()));

        OpenPlayer(walk);
        walk.Press("m_ChatBlockNor");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonBlock);
        walk.Await(static () => Manager.m_ChatBlockVec.Count == 1, seconds: 1);
        Confirm(walk);
        // Say checks that the server accepts her line, so she learns nothing of the block.
        // Comparing by reference shows that no line was added, which equal texts could not prove.
        var last = Newest;
        Say(walk, mira, "unheard");
        Assert.Same(last, Newest);

        walk.Press("UI_Chat/Options");
        walk.Press("ChatBlockList");
        walk.Await<UI_BMessageBox_NoChatList>();
        walk.Keep("Blocked");
        walk.Press("Unblock");
        // The first box asks whether to unblock. The second appears when it is done, so the empty
        // list is awaited between the two.
        Confirm(walk);
        walk.Await(static () => Manager.m_ChatBlockVec.Count == 0, seconds: 1);
        Confirm(walk);
        walk.StepSeconds(0.5);
        walk.Keep("Unblocked");
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);

        // Who chooses to whisper to somebody writes at once.
        walk.Press(OpenPlayer(walk).m_WhisperNormal);
        // The new conversation needs a few frames before its field has the focus, as nothing is
        // clicked before the typing.
        walk.Step(2);
        walk.Type("sorry");
        walk.Press(Key.Enter);
        Assert.Contains(mira.TakeAll<SC_ChatMessage>(), static heard => heard.chat is { message.content: "sorry" });

        walk.Press(Window.m_WhisperBack);
        walk.Press("UI_Chat/Remove");

        // Another one moves up under the second press of a double click.
        Manager.AddWhisperList(new() { charNo = 1, charNick = "Wren" });
        walk.StepSeconds(1);
        // The row is found by the end of its label, which may hold more than the name, and only
        // among live rows, since others can remain below the window.
        walk.Press(Window.Owner.GetAllBelow<UI_Chat_WhisperList>().Single(static row => row.IsLive && row.m_UserName.Text.EndsWith("Mira", StringComparison.Ordinal)).m_Delete);
        // The mouse has not moved, so this click meets Wren's row in the place of the deleted one.
        // She must survive it.
        walk.Click(Input.Mouse);
        Assert.Equal(["Wren"], Manager.m_Whispers.Select(static whisper => whisper.charInfo.charNick));
        // After the pause the same button works again: what was ignored was only the second half
        // of a double click.
        walk.StepSeconds(0.5);
        walk.Press("UI_Chat/m_Delete");
        Assert.Empty(Manager.m_Whispers);
        walk.Press("UI_Chat/Add");
        walk.Await<UI_BMessageBox_Whisper>();
        walk.Step(2);
        // The name is typed in lower case, and the conversation still appears under its proper
        // spelling.
        walk.Type("mira");
        walk.Press(Text(TextEnum.MSG_COMMON_02));
        walk.Await(static () => Manager.m_Whispers is [{ charInfo.charNick: "Mira" }], seconds: 1);

        // An answer finds her under a new name, too.
        walk.Server.Run(static world =>
        {
            var player = world.Players.Single(static player => player.Selected is { Name: "Mira" });
            // The character that Rename returns has to be put back as the selected one, so that
            // the running session uses the new name as well.
            player.Selected = world.Accounts.Rename(player.Character, "Myra");
        });
        mira.Ask<SC_ChatWhisperRequest>(new CS_ChatWhisperRequest { receiverCharNick = "Tester", message = "it is me" });
        // The pattern allows one conversation only: the partner is recognised apart from the name,
        // and the entry is renamed instead of doubled.
        walk.Await(static () => Manager.m_Whispers is [{ charInfo.charNick: "Myra" }], seconds: 1);

        // She leaves: the refusal of a whisper to her is a box.
        mira.Ask<SC_ReturnToRealmScene>(new CS_ReturnToRealmScene());
        // The pause keeps the refusal from being the one for writing too soon.
        walk.StepSeconds(3);
        walk.Press("UI_Chat/Entry");
        Write(walk, Window.m_inputField, "still there?");
        Confirm(walk);

        // The ban is told to the client directly, without one on the server. What he writes then
        // ends in a system line.
        Manager.Recv_SC_ChatReportInfo(600, 0);
        walk.Press("UI_Chat/NORMAL");
        Write(walk, Window.m_inputField, "silenced");
        Assert.Equal(ChatMessageType.SYSTEM, Newest.chat.message.type);
        walk.Keep("Banned");

        ReloadFiles(walk);
        // The partner comes back from the file with name and level, while the lines of the
        // conversation are not kept.
        Assert.True(Manager.m_Whispers is [{ charInfo: { charNick: "Myra", charLv: 10 }, chats: [] }]);
    }

    /// <summary>
    /// Covers recording and playing of voices, then a call for help that leads the hero to another
    /// map.
    /// </summary>
    private static void ChatVoiceAndHelp()
    {
        using var walk = Walk.InField(Hero);
        // She is on another map, where the hero's coordinates mean nothing, so her position is
        // left to the server.
        using var mira = Join(walk, Mira with { Map = Town, Position = null });
        Speak(walk, seconds: 0.2);
        Assert.Equal(Text(TextEnum.ChatManager_100711), Newest.textChat.text);

        // Until here the hold was short and without this microphone. A longer one with it brings a
        // different notice, and neither has made a voice line.
        Microphone.Current = new Hum();
        Speak(walk, seconds: 1.5);
        Assert.Equal(Text(TextEnum.ChatManager_100712), Newest.textChat.text);
        Configuration.AutoVoiceNormal = false;
        Speak(walk, seconds: 3.7);
        // A hold of 3.7 seconds is kept as 3: voiceMs counts whole seconds, and the fraction is
        // dropped.
        Assert.True(Newest is { IsVoice: true, voiceInfo.voiceMs: 3 });
        walk.Press(Simple.Owner.GetBelow<ChatVoicePanel>()!);
        // A double click has to leave the voice playing, not stop it with its second press.
        walk.Click(Input.Mouse);
        walk.Await(static () => Newest.IsPlaying, seconds: 1);
        walk.Keep("Playing");
        walk.Await(static () => !Newest.IsPlaying, seconds: 5);

        // Nobody ends this recording. It has to stop and send itself when VOICE_LIMIT_TIME is
        // reached.
        Manager.StartVoiceRecoding();
        walk.StepSeconds(6);
        walk.Keep("Recording");
        walk.Await(static () => Newest.voiceInfo.voiceMs == ChatManager.VOICE_LIMIT_TIME, seconds: 10);

        mira.Ask<SC_ChatRequest>(new CS_ChatRequest { type = ChatRequestType.FIELD, typeEx = ChatRequestTypeEx.FOLLOW_USER });
        walk.Await(static () => Simple.m_PlayerHelpTweenAlpha.IsPlaying, seconds: 1);
        OpenWindow(walk);
        walk.Press(Window.m_PlayerHelp);
        // His own call starts a waiting time, during which the button is covered by its disabled
        // twin.
        walk.Await(static () => Manager.PlayerHelpRemainTime > 0 && Window.m_PlayerHelpDisable.Active, seconds: 1);
        walk.Keep("Calls");
        walk.Press("m_FollowButton");
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Town || UIManager.instance.Get<UI_BMessageBox>().Exists(), seconds: 2);
        Confirm(walk);
        // The scene's number changes before its data is there, so both are awaited.
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Town && SceneManager.instance.IsSceneDataLoaded, seconds: 30);
        walk.AwaitField();
        // The line with the call has outlived the change of map.
        walk.Await(static () => Manager.IsEnable() && Newest.IsPlayerHelp);
        walk.Keep("Followed");

        var talker = Loaded.First<NPCObject>()!;
        Manager.Recv_SC_ChatMessage_Npc("Welcome!", talker.Name, talker.m_fieldIDInServer, talker.Realm);
        // The words of an NPC appear in a balloon only: the newest line of the chat is still the
        // call for help.
        walk.Await(() => talker.SpeechBalloon.Exists() && Newest.IsPlayerHelp, seconds: 1);
    }

    /// <summary>
    /// Covers recruiting from both sides: the hero looks at Oren's party, then makes his own,
    /// advertises it, takes Mira in and hands over the lead.
    /// </summary>
    private static void ChatParty()
    {
        using var walk = Walk.InField(Hero);
        using var mira = Join(walk, Mira);
        using var oren = Join(walk, Mira with { Serial = "oren", Name = "Oren", Level = 16 });
        walk.Server.Run(static world => world.Players.ForEach(player => world.Get<Colosseum>().RecordOf(player.Character).Wins = 1));
        OpenWindow(walk);
        walk.Press("UI_Chat/INVITEPARTY");
        walk.Keep("NobodyRecruits");
        oren.Send(new CS_PartyPlayCreate());
        // The title holds a comma and a tag, the signs that part the fields of a chat link and
        // open one. It has to be shown without breaking the list.
        oren.Ask<SC_PartyPlayTitleChange>(new CS_PartyPlayTitleChange { title = "Canyon, <b>now" });
        walk.Await(static () => !Window.m_NoRecruiters.Owner.Active, seconds: 1);

        // No line of his tells where he is.
        walk.Press(Window.Owner.GetBelow<ChatPartyPlayer>()!);
        Assert.False(walk.Await<UI_CharacterInfo_Popup>().m_FollowRequest.Interactable);
        walk.Press(Key.Escape);
        walk.Press("m_ViewButton");
        walk.Await<UI_PartyPopup>();
        walk.Keep("Viewed");
        walk.Press(Key.Escape);

        walk.Press(Window.m_CreateParty);
        walk.Await<UI_PartyInvitePopup>();
        // The popup can be there before the party is, and the recruiting below needs the party.
        walk.Await(static () => PartyManager.instance.HasPlayerParty, seconds: 1);
        walk.Press(Key.Escape);
        walk.Press(Window.m_QuickPartyPR);
        var title = walk.Await<UI_Chat_QuickPartyPR>().m_MsgList[0];
        walk.Press(title.m_inputField);
        walk.Type("Slimes for everyone, come along");
        walk.Keep("Recruiting");
        walk.Press(title.m_SendButton);
        // Only the part before the comma is left of the typed title in the line that appears.
        // Sending also starts a waiting time, shown by the disabled button.
        walk.Await(static () => Manager.m_Chats![^1].textChat.text == "Slimes for everyone" && Window.m_QuickPartyPRDisable.Active, seconds: 1);

        // The key in the newest line, the hero's own advertisement, is what lets her ask for
        // admission. Her request then appears as an entry among the whispers.
        mira.Ask<SC_PartyPlayJoinRequest>(new CS_PartyPlayJoinRequest { partyKey = Manager.m_Chats![^1].PartyKey });
        walk.Press("UI_Chat/WHISPER");
        walk.Press("UI_Chat/Entry");
        walk.Keep("Request");
        walk.Press("UI_Chat/Accept");
        walk.Await(static () => Manager.m_Chats is [], seconds: 1);
        walk.Press(Window.m_WhisperBack);
        walk.Keep("Answered");
        Say(walk, mira, "thanks!", ChatRequestType.PARTY);
        walk.Press("UI_Chat/PARTY");
        Write(walk, Window.m_inputField, "welcome");
        walk.Keep("Party");
        // Mira's line came while another tab was open and is still the first of the two.
        Assert.Equal(["thanks!", "welcome"], Manager.m_Chats!.TakeLast(2).Select(static line => line.textChat.text));
        // Oren leads a different party and must hear nothing of this one.
        Assert.Empty(oren.TakeAll<SC_ChatMessage>());

        // Only the leader recruits, also when the tab is open while he changes.
        walk.Frame = 0.3;
        walk.Press("UI_Chat/INVITEPARTY");
        // The waiting time after the last advertisement has to end first. Only then can the
        // disabled button below be put down to the loss of the lead.
        walk.Await(static () => Window.m_QuickPartyPR.Active, seconds: 20);
        PacketFlow_Party.CS_PartyPlayMasterChange(PartyManager.instance.PlayerParty!.MemberList[1].UserNumber);
        walk.Await(static () => Window.m_QuickPartyPRDisable.Active, seconds: 1);

        // A notice runs out even when the play screen was built anew meanwhile.
        Manager.DoDestroy();
        Manager.DoStart();
        walk.Await(static () => !Manager.LinesOf(ChatTabType.INVITEPARTY).Exists(static line => line.IsPartyInvite), seconds: 400);
    }

    /// <summary>
    /// Feeds the client hostile lines, a flood and damaged files, and checks that each does bounded
    /// harm: no markup or links, no growing memory, defaults in place of unreadable data.
    /// </summary>
    private static void ChatAbuse()
    {
        using var walk = Walk.InField(Hero);
        using var mira = Join(walk, Mira);
        OpenWindow(walk);
        foreach (var forged in new[] { "</color><size=999><b>", "<chatcharacterinfo=1,1,GM,1,1,1,0,0><reward=3>", new string('W', 10_000), "a\n\n\n[System]\0\u202E<text=301>" })
        {
            Say(walk, mira, forged);
            // Each forged line must arrive without links, in a low row, with at most 70 characters
            // and none of the signs that open a tag or break a line.
            Assert.True(Newest is { links: [], cache.height: < 150, textChat.text: var shown } && shown.Length <= 70 && !shown.AsSpan().ContainsAny("<>\n\0"));
        }
        walk.Keep("Forged");

        // A server's bad line costs only itself, and so does a voice that is no longer there.
        walk.Expect("could not be shown");
        Manager.Recv_SC_ChatMessage_System("<invenitem=1>");
        // There is no voice with this number, and the player is told so in a line of the chat.
        Manager.ToggleVoicePlaying(77);
        walk.Await(static () => Newest.textChat.text == ErrorMessageTable.instance.GetDescription(E_RESULT.FAILED_CHAT_INVALID_VOICE), seconds: 1);

        var speaker = Manager.m_SimpleChats[0].chat;
        // The first flood fills the lists and any rows kept for later use. The second is nine
        // times as long, so growth after it would point to something kept for every line.
        var (before, early) = Flood(1000);
        var (after, late) = Flood(9000);
        Assert.Equal((50, 50), (Manager.m_SimpleChats.Count, Manager.m_Chats!.Count));
        Assert.InRange(late, 0, early + 20);
        // 2 << 20 is 2,097,152 bytes, or 2 MiB. Shrinking is allowed without limit, hence the
        // lowest long as the bottom.
        Assert.InRange(after - before, long.MinValue, 2 << 20);

        string[] files = ["WhisperList", "QuickMsg", "QuickPartyPRMsg"];
        // An empty file, one too short and one long enough but senseless are read in turn for all
        // three kinds of saved data.
        foreach (var broken in new byte[][] { [], [1, 2, 3], [.. Enumerable.Repeat((byte)0xA5, 5000)] })
        {
            foreach (var file in files)
                File.WriteAllBytes(UtilCode.GetCharacterFilePath(file, createDir: true), broken);
            ReloadFiles(walk);
            Assert.Equal((Text(TextEnum.UI_Chat_100696), Text(TextEnum.Party_UI_Message_RecruitDefault)), (Manager.GetQuickMsg(4), Manager.GetQuickPartyPRMsg(2)));
            Assert.Empty(Manager.m_Whispers);
        }

        (long Bytes, int Objects) Flood(int lines)
        {
            for (var i = 1; i <= lines; i++)
            {
                // Only seven different texts occur, and each message is a copy of a real one with
                // new content.
                Manager.Recv_SC_ChatMessage(speaker with { message = speaker.message with { content = $"line {i % 7} :smile: of many" } });
                if (i % 50 == 0)
                    walk.Step();
            }
            walk.Step(2);
            // A full collection comes first, so that only reachable memory is counted. Inactive
            // boxes are included, since hidden rows kept for reuse would otherwise go unnoticed.
            return (GC.GetTotalMemory(forceFullCollection: true), UIManager.instance.Owner.GetAllBelow<Box>(inactiveToo: true).Length);
        }
    }

    /// <summary>
    /// Opens the forum from the menu and from the chat's help button, collects the addresses
    /// instead of starting a browser, and then fetches them from the walk's own server.
    /// </summary>
    private static void ForumPages()
    {
        using var walk = Walk.InField(Hero);
        List<Uri> opened = [];
        Platform.Browser = opened.Add;

        // The title, which a walk skips, learns this address.
        typeof(Main_Intro).GetProperty(nameof(Main_Intro.ServerRequestURL))!.SetValue(null, walk.Server.EnvironmentAddress);
        walk.Open<UI_Forum>(MainMenuListType.Notice);
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        OpenWindow(walk);
        walk.Press("UI_Chat/Help");
        walk.Await<UI_Forum>();
        walk.Keep("Help");
        foreach (var row in ForumDataTable.instance.GetListCurrServerForumData())
            walk.Press(row.ForumName);

        // The notice menu gives the first page and the chat's help the second; the remaining four
        // come from pressing each row of the table.
        Assert.Equal(["news", "chat", "news", "events", "guide", "home"], opened.Select(static address => address.Segments[^1]));
        // In the pages of this server no query parameter carries a value: "=" is followed by "&"
        // or by nothing. The next check shows that a configured home page does receive the token.
        Assert.All(opened, static address => Assert.DoesNotMatch("=[^&]", address.Query));
        Assert.Matches("^https://example.org/[?]fct=.+&token=tester&", UtilCode.MakeHomeTabURL("https://example.org/"));
        using var browser = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        Assert.All(opened, address => Assert.Contains("Twin Realms", browser.GetStringAsync(address).Result, StringComparison.Ordinal));
        // English is the first wish but Korean is picked: it is the best weighted of the named
        // languages that the style sheet can show.
        browser.DefaultRequestHeaders.Add("Accept-Language", "en-US,ko-KR;q=0.8,ja;q=0.6");
        Assert.Contains("[lang]:not([lang=ko]) { display: none", browser.GetStringAsync(new Uri(opened[0], "style.css")).Result, StringComparison.Ordinal);
    }

    private static string Text(TextEnum text) => TextDataTable.instance.GetText(text);

    /// <summary>
    /// Brings a second player into the running walk and waits until the chat is ready. Other
    /// bystanders are removed first, so that the lines and balloons that appear are the joined
    /// player's. The caller owns the client; declared after the walk, it is disposed of before it.
    /// </summary>
    private static ThinClient Join(Walk walk, GivenCharacter character)
    {
        Bystanders.Remove(walk);
        var client = new ThinClient();
        client.Play(walk.Server, character);
        walk.Await(static () => Manager.IsEnable());
        walk.StepSeconds(1);
        return client;
    }

    /// <summary>
    /// Lets the other player speak and gives the hero's client three frames to show it. The server
    /// must accept the line, so this cannot be used for one that is to be refused.
    /// </summary>
    private static void Say(Walk walk, ThinClient client, string text, ChatRequestType channel = ChatRequestType.FIELD)
    {
        Assert.Equal(E_RESULT.SUCCESSED, client.Ask<SC_ChatRequest>(new CS_ChatRequest { type = channel, message = text }).result);
        walk.Step(3);
    }

    /// <summary>
    /// Types into a field as a player would and sends it. The text is added to what the field
    /// already holds, so an empty one sends what was left there.
    /// </summary>
    private static void Write(Walk walk, Component field, string text)
    {
        walk.Press(field);
        walk.Type(text);
        walk.Press(Key.Enter);
        walk.Step(3);
    }

    private static void Speak(Walk walk, double seconds)
    {
        walk.Hold("UI_ChatSimple/Voice", seconds);
        walk.Step(3);
    }

    /// <summary>Starts the chat as in a new run, which knows no character yet.</summary>
    private static void ReloadFiles(Walk walk)
    {
        // The order matters: the number of the character is cleared between stop and start, so
        // that the start takes him for a new one and reads his files again. The field is private
        // and found by its name as a string; renaming it breaks this only at run time.
        Manager.DoDestroy();
        typeof(ChatManager).GetField("m_CharNo", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(Manager, 0L);
        Manager.DoStart();
        walk.Await(static () => Manager.IsEnable());
        walk.Step();
    }

    private static void Confirm(Walk walk) => walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);

    internal static void OpenWindow(Walk walk)
    {
        walk.Await(static () => Manager.IsEnable());
        var list = Simple.m_ScrollView.rectTransform;
        // The click lands just inside the corner opposite Min, 3 and 10 units from the edges, and
        // not on the middle of a line.
        walk.Click(list.ToScreen(list.Rect.Min + list.Size - new Vector2(3, 10)));
        walk.Await(static () => Window.m_view.Active, seconds: 1);
    }

    /// <summary>
    /// The name works as a switch, so this may be called only while the popup is closed; otherwise
    /// the press would hide it.
    /// </summary>
    private static UI_CharacterInfo_Popup OpenPlayer(Walk walk)
    {
        walk.Press("m_UserNameLink");
        return walk.Await<UI_CharacterInfo_Popup>();
    }

    /// <summary>In the newest line of the small chat.</summary>
    private static void ClickLink(Walk walk, SceneObject chat, Predicate<ChatLinkRect> which)
    {
        // The label is found by comparing its text with the cached contents, so of several equal
        // lines the first is taken.
        var contents = Newest.cacheSimple.contents!;
        var (label, link) = (chat.GetAllBelow<TextChat>().First(label => label.Text == contents.text), contents.linkRects.Find(which)!.rect);
        // The link's rectangle has its width in W and its height in Z, and Y is its upper edge:
        // the middle lies half of W to the right and half of Z down.
        walk.Click(label.Box.ToScreen(new(link.X + link.W / 2, link.Y - link.Z / 2)));
    }

    /// <summary>A microphone that hears one tone.</summary>
    private sealed class Hum : Microphone
    {
        private double started;
        private int rate;

        /// <summary>
        /// The count of samples heard so far, taken from the clock: after 1.5 seconds it is 1.5
        /// times the rate. It is 0 before the start and after the stop, because the rate is 0 then.
        /// </summary>
        public override int Position => (int)((Clock.RealTime - started) * rate);

        public override bool Start(float[] buffer, int rate)
        {
            (started, this.rate) = (Clock.RealTime, rate);
            // The whole buffer is filled at once, and only Position tells how much of it counts as
            // heard. A step of 0.35 gives one wave in about 18 samples, at 0.4 of full loudness.
            for (var i = 0; i < buffer.Length; i++)
                buffer[i] = 0.4f * MathF.Sin(i * 0.35f);
            return true;
        }

        public override void Stop() => rate = 0;
    }
}
