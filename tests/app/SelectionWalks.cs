/*
 * Walks through what surrounds the choice of a character: texts that name him, a transfer to
 * another server, and a change to a second character. Each test runs one static method through
 * Walk.Run. Where the local server has nothing to say, the method calls the packet handlers of
 * PacketFlow_Login itself, as if the answer had arrived, and then presses the windows that open.
 * The change of character works the other way round: it first fills the client's singletons with
 * traces of one character, and then checks that they are gone for the next.
 */
using Engine;
using Server;

namespace Tests.App;

public class SelectionWalks
{
    [Fact]
    public void Texts_name_the_selected_character() => Walk.Run(NameThePlayer);

    [Fact]
    public void A_server_transfer_runs_to_its_result() => Walk.Run(Transfer);

    [Fact]
    public void A_server_transfer_without_an_answer_leads_back_to_the_start() => Walk.Run(UnansweredTransfer);

    [Fact]
    public void The_next_character_sees_nothing_of_the_last() => Walk.Run(NextCharacter);

    /// <summary>
    /// Leaves a trace in each store, proves that the traces are there, goes back to the list, picks
    /// the other character and looks at the stores again.
    /// </summary>
    private static void NextCharacter()
    {
        const int Dungeon = 7001, Axe = 181700, Pet = 640103, MissionWithTalk = 311109;
        using var walk = Walk.InField(new() { Name = "First", Level = 12 }, WalkSetup.Unseen with { Others = [new() { Name = "Second", Level = 12 }] });
        // Read before he leaves, because the selection changes later and both the choice of a name
        // and the last checks need the old number.
        var former = CharacterManager.instance.SelectedCharacterNumber.Value;
        (QuestManager.instance.AutoRepeat, QuestManager.instance.AutoRepeatIndex) = (QuestManager.AutoRepeatState.eliteDungeon, Dungeon);
        UserDataStorage.ArenaPvpInfo.RecordInfo.Value.SetRecordInfo(UserDataStorage.ArenaPvpInfo, new() { win = 3 });
        UserDataStorage.BattleInfo.ChosenPlayType = BattlePlayType.Auto;
        GameApp.instance.UniqueNotificationManager.OnRewardKillMobItem(Reward.Of(E_REWARD_TYPE.ITEM, 1, Axe) with { isUnique = true });
        walk.Server.Run(static world =>
        {
            // The axe is put into the server's world first, since both packets need the owner's
            // number that it carries.
            var (hero, axe) = (world.Players[0], GrowthStock.Put(world, Axe));
            hero.Send(new SC_MarketMySellList { marketItems = [new() { marketId = 1, charNo = axe.ownerCharNo, invenItem = axe, piecePrice = 5 }] });
            hero.Send(new SC_ItemUpdateSlot { rewardWhy = E_REWARD_WHY.FIELD_MOB, charNo = axe.ownerCharNo, invenItemArrCnt = 1, invenItemArr = [axe] });
        });
        walk.Server.Run(static world => world.GrantAndTell(world.Players[0], E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.ITEM, 1, Pet)));
        walk.Step();
        // Without these three checks the ones at the end could pass on stores that were never
        // filled.
        Assert.True(HasNewPet());
        Assert.True(GameApp.instance.UniqueNotificationManager.IsPlaying);
        Assert.Single(MarketManager.instance.OwnListings);

        // The banner of his find still waits, as does the second of two talks, and has no place over the list of characters.
        MissionManager.instance.OnMissionActive(MissionWithTalk);
        MissionManager.instance.OnMissionActive(MissionWithTalk);
        walk.Await<UI_Mission_TalkMax>();
        // The recorder is hooked in after the first talk has opened, so a talk in this list can
        // only be the second one, which should have been dropped.
        List<string> opened = [];
        UIManager.instance.OnOpenUi.Add(opened.Add);
        SceneManager.ReturnToCharacters();
        // The window exists before it can be used; pressing waits for the button and for the end
        // of the skill animation.
        var window = walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable && !window.m_characterInfo.IsOnSkillAnimation);
        Assert.DoesNotContain(nameof(UI_UniqueRewardItem_Popup), opened);
        // Looks up which of the two was played instead of assuming it: if First has the former
        // number, Second is pressed, and the other way round.
        walk.Press(walk.Server.Run(world => world.Accounts.FindCharacter("First")!.Number) == former ? "Second" : "First");
        walk.Press(window.m_characterInfo.m_btnSelect);
        walk.AwaitField();
        // Gives a banner or talk that was wrongly kept three seconds to open before the list is
        // read.
        walk.StepSeconds(3);
        Assert.NotEqual(former, CharacterManager.instance.SelectedCharacterNumber.Value);
        Assert.Equal(QuestManager.AutoRepeatState.none, QuestManager.instance.AutoRepeat);
        Assert.False(GameApp.instance.UniqueNotificationManager.IsPlaying);
        Assert.Equal(0, UserDataStorage.ArenaPvpInfo.RecordInfo.Value.WinCount);
        Assert.Empty(MarketManager.instance.OwnListings);
        Assert.Null(UserDataStorage.BattleInfo.ChosenPlayType);
        Assert.False(HasNewPet());
        Assert.DoesNotContain(nameof(UI_Mission_TalkMax), opened);

        static bool HasNewPet() => IndicatorManager.PetIndicatorInformation.HasIndicatorItem(IndicatorState.New, PetIndicatorInformation.AllTabs);
    }

    /// <summary>
    /// There is no server in this walk, so the request goes out and nothing comes back; after
    /// eleven seconds the message about the failed connection has to be on the screen.
    /// </summary>
    private static void UnansweredTransfer()
    {
        using var walk = Walk.Offline(WalkSetup.Unseen);
        NetworkManager.instance.Enabled = true;
        PacketFlow_Login.CS_ServerImmigration("Mover");
        walk.StepSeconds(11);
        Assert.True(walk.Sees(TextEnum.DISCONNECTHANDLER_FAILED_CONNECT.Text().ReplaceLineEndings(" ")), Walk.Tree());
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
    }

    private static void NameThePlayer()
    {
        using var walk = Walk.InField(new() { Name = "Torgan" }, WalkSetup.Unseen with { Language = Languages.Japanese });
        // The job and the hero's name both come out as the same Japanese word, and the gender tag
        // picks the first of its two choices.
        Assert.Equal("Torgan ウォリアー ウォリアー he", NounSubstitutionUtil.instance.Do("<user> <job> <heroname> <gender=he/she>").text);
        Assert.Matches(@"^Rv \d+, Cv \d+ <.+>\nRoom: \d+$", UIManager.instance.uiVersionInfo!.m_Text.Text);
    }

    /// <summary>The local server has no other to offer, so the test says what it would answer if it had.</summary>
    private static void Transfer()
    {
        using var walk = Walk.InField();
        var transfer = UserDataStorage.ServerMovementInfomation;
        transfer.m_ServerMovementItemSerialNumber = 1;
        // This first answer carries no servers and only opens the window; the list itself follows
        // in a second answer.
        PacketFlow_Login.SC_ServerImmigrationAvailableList(new() { eResult = E_RESULT.SUCCESSED, isCheckTblServerImmigration = true });
        var list = walk.Await<UI_ServerMovement_Popup>();
        // The list below names servers by domainId alone, so their names and groups have to be
        // known before it arrives.
        DomainManager.instance.SetShardNoNameInfo(
        [
            new() { shardNo = 1, domainId = 1, name = "Home", groupName = "Local" },
            new() { shardNo = 2, domainId = 2, name = "Moss", groupName = "North" },
            new() { shardNo = 3, domainId = 3, name = "Fern", groupName = "North" },
            new() { shardNo = 4, domainId = 4, name = "Reed", groupName = "South" },
        ]);
        PacketFlow_Login.SC_ServerImmigrationAvailableList(new()
        {
            eResult = E_RESULT.SUCCESSED,
            availableList =
            [
                new() { domainId = 4, result = E_RESULT.SUCCESSED },
                new() { domainId = 2, result = E_RESULT.FAILED_WRONG_REALM, realm = E_REALM.HOLLIN, characterCount = 2 },
                new() { domainId = 3, result = E_RESULT.SUCCESSED, realm = E_REALM.TARSK, characterCount = 1 },
            ],
        });
        walk.Press("Moss");
        // Moss answered FAILED_WRONG_REALM, so it can be pressed but not started with.
        Assert.False(list.m_BtnStart.Interactable);
        walk.Press("Fern");
        walk.Keep("Servers");
        walk.Press("South");
        // Fern could be started with, but changing the group drops the choice. That is why Fern is
        // pressed again after the return to North.
        Assert.False(list.m_BtnStart.Interactable);
        walk.Press("North");
        walk.Press("Fern");
        walk.Press(list.m_BtnStart);

        var question = walk.Await<UI_ServerMovementConfirm_Popup>();
        walk.Press(question.m_MailBoxAllReceived);
        // One tick is not enough: the confirm button stays off until the caution is ticked too.
        Assert.False(question.m_BtnConfirm.Interactable);
        walk.Press(question.m_Caution);
        walk.Keep("Question");
        walk.Press(question.m_BtnConfirm);
        var name = walk.Await<UI_EnterName>();
        // 3 is the domainId that Fern was given above.
        Assert.Equal(3, transfer.m_MovementServerDomainID);
        walk.Press(name.txtName);
        walk.Type("Mover");

        // A name that is taken there is asked for again.
        PacketFlow_Login.SC_ServerImmigration(new() { eResult = E_RESULT.FAILED_ALREADY_EXIST });
        // The refusal closes only its own box. The window for the name stays open, and its OK is
        // pressed again below.
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        var closed = new List<string>();
        // Hooked in before the OK, or the closing of the window could be missed.
        UIManager.instance.OnCloseUi.Add(closed.Add);
        walk.Press(name.btnOk);

        // Waits for both the state of the transfer and the window to end, since the text of the
        // result is looked for right after.
        walk.Await(() => !transfer.IsServerMovementState && !name.Exists());
        Assert.Contains(nameof(UI_EnterName), closed);
        Assert.True(walk.Sees(TextDataTable.instance.GetText(TextEnum.UI_SERVERIMMIGRATION_15).ReplaceLineEndings(" ")), Walk.Tree());
    }
}
