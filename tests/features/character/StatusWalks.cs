/*
 * Walks through the screens about a character, each test starting its own field with the level,
 * cash and gear it needs. Changes are made on the server with walk.Server.Run, and the walk then
 * waits until the client shows them before it presses on or compares. Pauses after opening and
 * closing let a page settle, and Keep records the view under a name. Some steps hand packets or
 * calls straight to the client where no button leads there. Two walks borrow helpers from
 * BagWalks, and the lobby part uses ShopWalks to find a card.
 */
using System.Numerics;
using Engine;
using Tests.Server;

namespace Tests;

/// <summary>The screens about a character as a whole: its status, its presets, the lobby, and a visit to another.</summary>
public class StatusWalks
{
    private const int RareAxe = 110120, FirstAxe = 110110, RareBow = 110220, Wings = 110081;

    private static UIPageController Pages => UIManager.instance.PageController;

    [Fact]
    public void The_player_reads_his_status_and_restores_his_vigor() => Walk.Run(Status);

    [Fact]
    public void The_player_dresses_names_and_switches_presets() => Walk.Run(Presets);

    [Fact]
    public void The_player_visits_another_and_then_the_lobby() => Walk.Run(VisitAndLobby);

    private static void Status()
    {
        using var walk = Walk.InField(new() { Level = 17, Cash = 20, Gold = 12345 });
        // This second character is what later fills the second slot of the effects page.
        walk.Server.Give(new() { Name = "Second", Level = 24 });
        var (hud, vigor) = (walk.Await<UI_BattleStatus>().m_uiPlayerStatus, UserDataStorage.VigorInfo);
        Assert.False(hud.m_lowVigorAlert.Active);

        // What opens in his first second counts as known.
        walk.StepSeconds(2);
        walk.Server.Run(world =>
        {
            var character = world.Players.Single().Character;
            world.Get<Vigors>().Spend(character, 5000);
            // Index 16 is the seventeenth row. Its experience carries the hero from level 17 to
            // 18, with 1234 to spare.
            world.Grant(character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.EXP, world.Tables.Rows<CharacterLevelData>()[16].Exp + 1234));
        });
        walk.Await(() => hud.m_lowVigorAlert.Active && walk.Player.CharacterData.Level == 18, "the vigor and the level");

        // The elder speaks of the vigor, and a line tells what his level has opened.
        var (isSpoken, isOpened) = (false, false);
        walk.Await(() =>
        {
            var (isSpeaking, isOpening) = (EventSayManager.instance.IsShowMiniSay(), walk.Sees(nameof(UI_SystemMessage)));
            (isSpoken, isOpened) = (isSpoken || isSpeaking, isOpened || isOpening);
            return isSpoken && isOpened && !isSpeaking && !isOpening;
        }, () => $"the end of the word ({isSpoken}) and of the line ({isOpened})");
        walk.Press(hud.m_ButtonState.Owner);
        var status = walk.Await<UI_CharacterBattleInfo>();
        walk.Press("AutoAttack");
        Assert.False(UserDataStorage.AccountLocalInfo.AllowAutoPVP);
        walk.Keep("Status");

        Assert.Equal(IndicatorState.New, IndicatorManager.CharacterSlotEffectIndicatorInformation.IndicatorState);
        walk.Press(status.m_CharacterSlotEffectButtonState.Owner);
        var slots = walk.Await<UI_CharacterEffect>().Owner.GetAllBelow<UI_CharacterEffectSlot>();
        Assert.Equal([true, true, false, false], slots.Select(static slot => slot.m_CharacterInfoObject.Active));
        walk.Keep("Effects");
        // Handed to the client's packet handler directly, with one character in the list. The
        // second slot must empty, so the list replaces the old one and is not merged into it.
        PacketFlow.SC_CharacterSlotStatusNoti(new() { slotInfo = [new() { charNick = "Second", level = 30 }] });
        Assert.Equal([true, false, false, false], slots.Select(static slot => slot.m_CharacterInfoObject.Active));
        walk.Press(Key.Escape);
        // Having looked at the effects page clears the mark that announced something new.
        Assert.Equal(IndicatorState.No, IndicatorManager.CharacterSlotEffectIndicatorInformation.IndicatorState);

        walk.Press(status.m_btnVigorInfo);
        var reset = walk.Await<UI_VigorReset>();
        Assert.StartsWith("200% ", reset.m_VIGOR_GET_DROP_HEALTHY.Text, StringComparison.Ordinal);
        var spentColor = reset.m_VigorAmount.Color;
        walk.Keep("Vigor");
        walk.Press(reset.m_VigorReset);
        walk.Click(Input.Mouse);
        walk.Await(() => vigor.IsFull, "the reset");
        // The button was clicked twice, yet one reset is counted. The 20 cash he began with is
        // gone, so it was paid for.
        Assert.Equal((1u, 0L), (vigor.ResetCount.Value, UserDataStorage.AccountInfo.Value.SelectedCharacterCash));
        Assert.NotEqual(spentColor, reset.m_VigorAmount.Color);
        walk.Keep("Restored");
        // With full vigor the same button must answer with a message instead of a second purchase.
        walk.Press(reset.m_VigorReset);
        walk.Await<UI_BMessageBox>();
        walk.Keep("Full");
    }

    [Fact]
    public void Vigor_that_has_returned_with_the_day_is_not_paid_for() => Walk.Run(VigorAtMidnight);

    private static void VigorAtMidnight()
    {
        using var walk = Walk.InField(new() { Level = 10, Cash = 5, Rewards = [Reward.Of(E_REWARD_TYPE.USER_CASH, 50)] }, WalkSetup.Unseen);
        Spend(5000);
        // The purchase question is opened while vigor is missing and stays open while the server's
        // clock moves on a day.
        walk.Press(UIManager.instance.GetOrNew<UI_VigorReset>().m_VigorReset);
        var question = walk.Await<UI_Purchase_Popup>();

        // He fights on meanwhile.
        walk.Server.Advance(TimeSpan.FromDays(1));
        // This point is spent after the day has turned, so the vigor is just short of full, and
        // the refusal cannot rest on fullness alone.
        Spend(1);
        walk.Press(question.m_BuyButton);
        walk.Confirm(TextEnum.MESSAGE_UI_VigorReset_01);
        // The 50 cash must be untouched: agreeing to the outdated question costs nothing.
        Assert.Equal(50, UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.UserCash, 0));

        // Spends on the server, then pauses so that the client learns of it before the next press.
        void Spend(uint points)
        {
            walk.Server.Run(world => world.Get<Vigors>().Spend(world.Players[0].Character, points));
            walk.StepSeconds(0.5);
        }
    }

    [Fact]
    public void The_players_states_unfold_with_what_they_make_of_him() => Walk.Run(States);

    private static void States()
    {
        const int AttackBuff = 370001;
        using var walk = Walk.InField(new() { Level = 15, GearLevel = 15 });
        // Inside this namespace a plain Server means Tests.Server, so the game server's type needs
        // global::. The hero is passed as both actors, so the state is his own.
        walk.Server.Run(static world => world.Get<global::Server.States>().Apply(world.Players[0].Actor!, world.Tables.Find<StateData>(AttackBuff)!, world.Players[0].Actor!));
        var states = walk.Await<UI_BattleStatus>().Owner.GetBelow<UI_PlayerState>()!;
        walk.Await(() => !states.viewInfo.Empty, "the state");
        walk.StepSeconds(1);
        walk.Press(states.playerStateList.Owner.GetBelow<UI_PlayerBuffListItem>()!.m_imgIcon);
        walk.StepSeconds(0.5);
        walk.Keep("Unfolded");
        var totals = states.playerStateListExt.m_Totals!;
        // The buff raises attack only, so the arrow must stand beside attack and be missing beside
        // defence.
        Assert.Equal((true, false), (totals.m_TextBoxAttack.Text.Contains('▲', StringComparison.Ordinal), totals.m_TextBoxDefense.Text.Contains('▲', StringComparison.Ordinal)));
        walk.Press("StatusDetail");
        var detail = walk.Await<UI_CharacterDetailInfoV2>();
        walk.StepSeconds(0.5);
        walk.Keep("Detail");

        // He reads on below when a state ends.
        walk.PointAt(detail.m_StatusLayoutGroup.Owner);
        walk.TurnWheel(-9);
        walk.StepSeconds(1);
        var place = detail.m_StatusLayoutGroup.rectTransform.Place;
        // Makes sure that the wheel has moved the page. Without that, the comparison after the
        // state ends would hold even if the page jumped back to the top.
        Assert.NotEqual(0, place.Y);
        walk.Server.Run(static world => world.Get<global::Server.States>().Keep(world.Players[0].Actor!, [AttackBuff], []));
        walk.Await(() => states.viewInfo.Empty, "the end of the state");
        walk.StepSeconds(0.2);
        Assert.Equal(place, detail.m_StatusLayoutGroup.rectTransform.Place);

        // His gear adds a part of a point, which no gauge counts.
        var health = walk.Player.CharacterData.MaxHealth.Value;
        Assert.True(walk.Player.CharacterData.StatusCurrent.GetValue(StatusData.StatusTypes.HP) - health > 0.5f);
        // The total lies more than half a point above the whole maximum. Rounding would therefore
        // show one too many: a sum of 1000.7 must read 1,000 and not 1,001.
        Assert.True(walk.Sees($"{health:#,##0}"));
    }

    private static void Presets()
    {
        const int Dungeon = 4101, EliteDungeon = 4301;
        using var walk = Walk.InField(new() { Level = 10 });
        BagWalks.Grant(walk, RareAxe);
        var data = walk.Player.CharacterData;
        Assert.True(PresetHandler.IsAllPresetCached());
        var page = walk.Open<UI_Preset>(MainMenuListType.PresetChange);
        walk.StepSeconds(0.7);
        var skills = page.Owner.GetBelow<UI_PresetSkillPart>()!;
        walk.Press(skills.m_ActiveSkillIcons[1].Owner);
        // Choosing the second icon marks that one alone.
        Assert.Equal([false, true, false, false], skills.m_ActiveSkillIcons.Select(static icon => icon.m_SelectedMarker.Active));
        walk.Keep("Page");
        walk.Press(page.Owner.GetBelow<UI_PresetAwakenEquipmentPart>()!.m_AwakenEquipMenuButton.Owner);
        walk.Await<UI_BMessageBox>();
        walk.Press(Key.Escape);

        var (tabs, attack) = (page.Owner.GetBelow<UI_PresetTab>()!, page.m_TotalAttackText.Text);
        walk.Press(tabs.TabNodes[1]!.Owner);
        walk.Await(() => tabs.SelectedIndex == 1, "the switch");
        // A preset never used before starts with the present gear, so the switch changes neither
        // the attack nor the weapon.
        Assert.Equal((attack, FirstAxe), (page.m_TotalAttackText.Text, Weapon()));

        walk.Press("Rename");
        var rows = walk.Await<UI_PresetRename_Popup>()._PresetRenameNodes;
        // Both names are emptied. The first stays empty and must fall back to its default name;
        // the second is typed anew, and its exclamation marks must not survive.
        rows[0].m_editInputField.Text = rows[1].m_editInputField.Text = "";
        walk.Press(rows[1].m_editInputField.Owner);
        walk.Type("Bosses!!");
        walk.Keep("Rename");
        walk.Press("UI_PresetRename_Popup/Close");
        // Reads the names from the character's data again before they are compared.
        PresetHandler.ReadPresetCharInfo(data);
        Assert.Equal([PresetHandler.GetPresetDefaultName(0), "Bosses"], [PresetHandler.GetPresetName(0, false), PresetHandler.GetPresetName(1, false)]);

        walk.Press(page.Owner.GetBelow<UI_PresetEquipmentPart>()!.m_EquipMenuButton.Owner);
        var bag = walk.Await<UI_CharacterInfo>();
        walk.StepSeconds(0.7);
        walk.Press(BagWalks.Inspect(walk, bag, RareAxe).m_ButtonEquip);
        // Waits on the hero's own equipment. BagWalks.Equip would watch the bag's preview figure
        // instead.
        walk.Await(() => Weapon() == RareAxe, "the axe");
        // The attack stored with the dungeon's rule must follow the new weapon as well.
        Assert.Equal(data.TotalAttack, (int)IndunRuleDataTable.instance.GetItemFromPool(Dungeon)!.PresetStatus.totalAttackPoint);
        Pages.BackToFirst();
        walk.StepSeconds(4);

        walk.Press("PresetSwitch");
        walk.Click(Input.Mouse);
        walk.Keep("InGame");
        var panel = walk.Await<UI_PresetInGame>();
        walk.Press(panel.m_PresetButtonObject[0]);
        // The rare axe was put on in the second preset, so going back to the first must bring the
        // first axe back.
        walk.Await(() => Weapon() == FirstAxe, "the first preset");
        Assert.Equal(PresetHandler.CurrentPresetString, panel.m_SelectedPresetNameText.Text);

        // Unfolded, the row has the preset in use where the pointer rests. A new one begins with what the hero wears.
        walk.Server.Run(static world => world.Grant(world.Players[0].Character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.PRESET_SLOT, 1)));
        // The grant above runs in the server's world, and the client's count is set here by hand
        // so that both know of three presets.
        PresetHandler.SetPresetCount(3);
        walk.StepSeconds(0.6);
        walk.Press("PresetSwitch");
        walk.StepSeconds(0.6);
        walk.Click(walk.Display.Next.Mouse);
        walk.StepSeconds(1);
        // The click lands on the preset already in use, so nothing may switch.
        Assert.Equal((0, FirstAxe), (PresetHandler.CurrentPresetIndex, Weapon()));
        walk.Press("PresetSwitch");
        walk.Press(panel.m_PresetButtonObject[2]);
        walk.Await(() => PresetHandler.CurrentPresetIndex == 2, "the new preset");
        Assert.Equal(FirstAxe, Weapon());

        // The back key folds the row and does not ask whether to leave the game.
        walk.Press("PresetSwitch");
        walk.Press(Key.Escape);
        Assert.False(panel.m_SelectModeObject.Active || walk.Sees(nameof(UI_Exit_Popup)));

        var choice = UIManager.instance.GetOrNew<UI_Preset_Popup>();
        choice.UpdateView(EliteDungeon);
        walk.StepSeconds(0.5);
        walk.Press(choice.m_Data.m_PresetTabPanel.m_Data.m_PresetTab.TabNodes[1]!.Owner);
        // Picking a preset for the dungeon must leave the hero as he is: "Bosses" holds the rare
        // axe, but he still carries the first one.
        walk.Await(() => choice.m_Data.m_PresetTabPanel.m_Data.m_SelectPresetName.Text == "Bosses", "the dungeon's preset");
        Assert.Equal(FirstAxe, Weapon());
        walk.Keep("Dungeon");

        // Reads the equipment afresh at each call, so it can be used inside a wait. It gives null
        // when no weapon is worn.
        int? Weapon() => data.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WEAPON)?.itemData.Index;
    }

    private static void VisitAndLobby()
    {
        const uint MoonlightCostume = 280402;
        using var walk = Walk.InField(new() { Level = 12 });
        // A second player on the same server, there to be visited.
        using var other = new ThinClient();
        other.Play(walk.Server, new() { Serial = "other", Name = "Arin", Class = E_CHARACTER_INDEX.ARCHER, Level = 20, Gear = [RareBow, Wings] });
        // Two players are now in the world, so this one is picked by name. His account and
        // character numbers are needed for the card built below.
        var (userNo, charNo) = walk.Server.Run(world => world.Players.Select(player => player.Character).Where(one => one.Name == "Arin").Select(one => (one.User.Number, one.Number)).Single());
        var info = new ChatCharacterInfo { userNo = userNo, charNo = charNo, charNick = "Arin", charIndex = (uint)E_CHARACTER_INDEX.ARCHER, charLv = 20, realm = E_REALM.HOLLIN };
        UI_CharacterInfo_Popup.Show(info, FriendRequestState.ANOTHER_REALM, partyKey: 0, isUnique: false);
        var popup = walk.Await<UI_CharacterInfo_Popup>();
        // He belongs to another realm, so whispering is disabled while reporting him remains
        // possible.
        Assert.Equal((false, true), (popup.m_WhisperNormal.Interactable, popup.m_ChatReportNor.Interactable));
        walk.Keep("Popup");

        walk.Press("Visit");
        var profile = walk.Await<UI_Friend_PlayerInfo>();
        walk.StepSeconds(0.7);
        var weapon = profile.m_equipPreview.m_ItemSlotHolders[0]!;
        Assert.Equal(RareBow, weapon.ItemData!.invenItemClient!.itemData.Index);
        // The server works out his attack on its own, and the client must come to the same total
        // from the data of the visit.
        Assert.Equal(walk.Server.Run(world => (int)world.Get<Stats>().Of(world.Accounts.FindCharacter(charNo)!).totalAttackPoint), UIPage_Visit.characterObjectData!.TotalAttack);
        walk.Keep("Visit");

        // They grow with their wearer, not with the visitor.
        var wings = UIPage_Visit.characterObjectData.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WING)!;
        // The visitor is level 12 and the wearer level 20, so this tells whose level was used.
        Assert.Equal(4, StatusDataTable.instance.GetStatus_Fixed(wings, withEnchant: true, isEthosEquip: false)[0].m_LevelAddValue);
        walk.Press(weapon.Owner.GetBelow<Button>()!);
        walk.Await<UI_ItemInfoPopupBoth>();
        walk.StepSeconds(0.3);
        walk.Keep("HisWeapon");
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Await(() => Pages.PageCount == 1, "the way back");
        // The visit page must point back at the hero once it is left; otherwise pages opened later
        // could still show the visited player.
        Assert.Same(walk.Player.CharacterData, UIPage_Visit.characterObjectData);
        Assert.Null(UIPage_Visit.GetOtherUserCharacterObject());

        walk.StepSeconds(0.6);
        // The menu entry asks first, and agreeing leads to the lobby.
        walk.Open<UI_BMessageBox>(MainMenuListType.Character).OnClickOK();
        var dashboard = walk.Await<UI_Dashboard>();
        walk.StepSeconds(1.5);
        walk.Keep("Lobby");
        walk.Drag(new Vector2(600, 360), new Vector2(680, 360));
        Look<UI_Friend_PlayerInfo>(walk.Find("Profile"));
        Look<UI_CharacterInfo>(dashboard.m_menuPackages[(int)UI_Dashboard.MenuTypes.Equipment].Owner);
        var angles = UIManager.instance.PreviewSystem.PreviewObject!.LocalAngles;
        walk.Drag(new Vector2(600, 360), new Vector2(680, 360));
        // Two pages have been opened and closed by now. The lobby's figure must still turn under
        // the pointer afterwards.
        Assert.NotEqual(angles, UIManager.instance.PreviewSystem.PreviewObject.LocalAngles);

        // The cards of the bag lead away. Pets have no page here, and the figure does not shine through the others.
        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.PET, null, -1, false);
        Assert.Equal(TextEnum.UI_USEITEMAMOUNTMANUALPOPUP_CANT_USE.Text(), walk.Await<UI_BMessageBox>().TextContents);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.RUNE, null, -1, false);
        walk.Await<UI_Rune>();
        Assert.False(Main_Lobby.Instance.m_Properties.CameraContainer.Active);
        walk.StepSeconds(0.8);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.8);

        // The shop puts the lobby's camera out; a costume is tried on before it.
        ShopManager.instance.GotoBuy(ShopCategoryTypes.Costume, -1);
        walk.Await(() => ShopWalks.FindCard(MoonlightCostume).Exists(), "the costumes", seconds: 5);
        walk.Press(ShopWalks.FindCard(MoonlightCostume)!.Owner.FindPath("Preview")!);
        walk.Await<UI_CharacterInfo_Preview>();
        Assert.True(Main_Lobby.Instance.m_Properties.CameraContainer.Active);
        walk.StepSeconds(0.8);
        // The back key is pressed three times from here: off the preview, out of the shop and out
        // of the lobby into the field. The pauses let each page close before the next press.
        walk.Press(Key.Escape);
        walk.StepSeconds(0.8);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.8);
        walk.Keep("LobbyAgain");
        walk.Press(Key.Escape);
        walk.AwaitField();

        // Opens a page from the lobby, records it under its type's name and closes it again. It
        // must be called with the lobby in front and leaves it there, so calls can follow one
        // another.
        void Look<T>(SceneObject button) where T : UIBase
        {
            walk.Press(button);
            walk.Await<T>();
            walk.StepSeconds(0.8);
            walk.Keep(typeof(T).Name);
            walk.Press(Key.Escape);
            walk.StepSeconds(0.8);
        }
    }
}
