/*
 * Drives the developer's cheat window through the running client, mostly by clicks and typed text,
 * and checks the effect on client, server or scene. A walk opens the window, picks a tab with
 * Turn, fills and applies a line with Do, and reads and dismisses the answer with CloseBox. Walks
 * that expect many answers switch the result boxes off and wait for the change itself. Lines are
 * found by the name they show, so renaming one in the window breaks the walk that uses it.
 */
using System.Text.Json;
using Brask.UI;
using Engine;
using ConfigType = UI_Cheat.ConfigType;

namespace Tests.DevTools;

public sealed class CheatWindowWalks
{
    [Fact]
    public void A_developer_changes_his_character_by_clicks() => Walk.Run(CheatWindow);

    [Fact]
    public void Every_cheat_of_the_window_has_an_answer() => Walk.Run(CheatAnswers);

    private static void CheatWindow()
    {
        using var walk = Walk.InField(new() { Level = 10, Gold = 500, Story = 101010301 }, new() { IsDeveloper = true, AllowsCheats = true });
        walk.NotesScreens = false;
        // This walk reaches the window through the menu's options page, where the others press F1.
        walk.Open<UI_MenuMain>(UI_PlayButtonSystem.ShortcutMenuItems.MainMenu);
        walk.Press("m_ShortcutButtons[Option]");
        var options = walk.Await<UI_Configuration>();
        walk.Press(options.m_uiTab.TabButtonList[(int)UI_Configuration.ConfigType.Develop]);
        walk.StepSeconds(0.5);
        walk.Keep("Options");
        walk.Press("OpenCheat");
        walk.Await<UI_Cheat>();
        // Count closes the enum and is no tab itself, so the loop ends before it.
        for (var tab = ConfigType.Character; tab < ConfigType.Count; tab++)
        {
            Turn(walk, tab);
            walk.Keep(tab.ToString());
        }

        var player = walk.Player.CharacterData;
        Turn(walk, ConfigType.Character);
        // A level out of range is refused with a message and must not reach the character. The
        // next entry, 30, is accepted.
        Do(walk, "Level", "99999");
        Assert.Equal("입력이 올바르지 않습니다.", CloseBox(walk));
        Do(walk, "Level", "30");
        Assert.Equal(TextEnum.UI_Cheat_222.Text(), CloseBox(walk));
        Assert.Equal(30, player.Level);

        Turn(walk, ConfigType.Gold_Item);
        Do(walk, "Gold", "1000");
        CloseBox(walk);
        // The cheat adds to what is there: 500 + 1000.
        Assert.Equal(1500, UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0));
        var item = ItemDataTable.instance.Find(static item => item.ItemName.Length > 3);
        Enter(walk, "m_SearchInput", item.ItemName);
        walk.Press("Search");
        walk.Step(2);
        walk.Keep("Search", "a control is covered");
        walk.Press(Walk.Row(Loaded.First<UI_Cheat_Gold_Item>()!.m_ItemNameScrollView, 0));
        walk.Press("Item/m_Apply");
        CloseBox(walk);
        // From here on items go out by mail, so the same button now leads to a letter instead of
        // the bag.
        walk.Press("m_ViaMailToggle");
        walk.Press("Item/m_Apply");
        CloseBox(walk);
        Do(walk, "Gold", "100000");
        Assert.Equal(TextEnum.UI_Cheat_222.Text(), CloseBox(walk));
        // Asked of the server, not the client: one item in the bag from the first click and one
        // letter from the second. Had the toggle been ignored, no letter would hold the item.
        Assert.Equal((1, 1), walk.Server.Run(world =>
        {
            var character = world.Players.Single().Character;
            return (character.State<global::Server.Bag>().Items.Count(held => held.dwItemIndex == item.Index), world.Get<global::Server.Mails>().LettersOf(character).Count(letter => letter.Reward.refIndex == item.Index));
        }));

        Turn(walk, ConfigType.Quest_Achieve);
        var quests = QuestManager.instance;
        var step = quests.CurMainQuest!.GetCurQuestProcess()!.QuestIndex;
        // "nm" moves the main quest one step on and "PM" takes it back, so the step remembered
        // above must return. The two spellings also show that case is ignored.
        Do(walk, "Clear quest", "nm");
        CloseBox(walk);
        var next = quests.CurMainQuest!.GetCurQuestProcess()!.QuestIndex;
        Assert.True(next > step);
        Do(walk, "Clear quest", "PM");
        CloseBox(walk);
        Assert.Equal(step, quests.CurMainQuest!.GetCurQuestProcess()!.QuestIndex);

        ChangeStats(walk, player);
    }

    private static void ChangeStats(Walk walk, CharacterObjectData player)
    {
        Turn(walk, ConfigType.CharStatus);
        var panel = Loaded.First<UI_Cheat_CharStatus>()!;
        // Kept from before the change, to prove later that Initialize restores it.
        var real = player.TotalAttack;
        var row = Walk.Row(panel.m_ScrollView, 0);
        Enter(walk, row.Owner.FindBelow("m_inputStat")!, "4321");
        walk.Press("Apply");
        CloseBox(walk);
        // The first row of the list edits the first status value, so both use index 0.
        Assert.Equal(4321, player.StatusValue![0]);
        Assert.True(player.TotalAttack > real);

        var file = Path.Combine(walk.Folder, "StatusPreset.json");
        // A preset is already on disk before the presets are opened. Storing another must add to
        // the file and not replace it.
        File.WriteAllText(file, """{"Other":{"stats":{"Attack":5}}}""");
        walk.Press("Presets");
        Enter(walk, "m_inputCurrentPresetName", "Strong");
        walk.Press("Store");
        Assert.Equal(TextDataTable.instance.GetTextFormat(TextEnum.UI_Cheat_237, "Strong"), CloseBox(walk));
        walk.Keep("Presets", "a control is covered");
        // The document is parsed and released within this statement, before the walk goes on to
        // use the presets.
        using (var stored = JsonDocument.Parse(File.ReadAllText(file)))
            Assert.Equal((5, 4321), (AttackIn(stored, "Other"), AttackIn(stored, "Strong")));

        walk.Press("Initialize");
        CloseBox(walk);
        Assert.Equal(real, player.TotalAttack);
        walk.Press("Load");
        CloseBox(walk);
        // The 5 can only come from the preset "Other", since "Strong" holds 4321. Load therefore
        // took the preset from the file and not the one just stored.
        Assert.Equal("5", row.Owner.FindBelow("m_inputStat")!.Get<TextInput>()!.Text);

        static int AttackIn(JsonDocument file, string name) => file.RootElement.GetProperty(name).GetProperty("stats").GetProperty("Attack").GetInt32();
    }

    /// <summary>
    /// Applies the lines of all panels in one go and checks that the server has an answer to each
    /// cheat sent. Only FAILED_NOT_READY counts against it, because the made-up parameters may
    /// rightly be refused for other reasons.
    /// </summary>
    private static void CheatAnswers()
    {
        using var walk = Walk.InField(new() { Level = 10 }, new() { IsDeveloper = true, AllowsCheats = true, IsSeen = false });
        // Keyed by the name a line shows. Lines not listed here are given "1".
        Dictionary<string, string> texts = new()
        {
            ["Level"] = "12",
            ["Enchant artifact"] = "1 1 1",
            ["Remove skill option"] = "1 1",
            ["Soul sphere slot"] = "1 1",
            ["Ticket"] = "4 1",
            ["Quest mileage"] = "70 1",
            ["Shop mileage"] = "1 1",
            ["Days of the month"] = "3 20301231",
            ["Kind of month"] = "3 20301231",
            ["Special attendance"] = "3 3 20301231",
            ["Command to the field"] = "skip 1",
            ["Play cut-scene"] = "none",
        };
        walk.Expect("Cheat.LeaveBreadcrumb");
        List<SC_Cheat> replies = [];
        CheatManager.instance.OnReply.Add(replies.Add);
        // Otherwise the replies would raise a box each and cover the window.
        CheatManager.instance.AllowShowResultMessageBox = false;
        walk.Press(Key.F1);
        // Panels of tabs that are not open are inactive, so they must be asked for explicitly and
        // then switched on.
        foreach (var panel in walk.Await<UI_Cheat>().Owner.GetAllBelow<CheatPanel>(inactiveToo: true))
        {
            panel.Owner.Active = true;
            // The copy keeps the loop valid should applying a line change the panel's list.
            foreach (var line in panel.Lines.ToList())
            {
                line.m_Input.Text = texts.GetValueOrDefault(line.m_Name.Text, "1");
                line.OnClickApply();
            }
            walk.Step(2);
        }

        // Without a lower bound the next check would also pass if no reply had come at all.
        Assert.InRange(replies.Count, 80, 200);
        Assert.Empty(replies.Where(static reply => reply.result == E_RESULT.FAILED_NOT_READY).Select(static reply => reply.cheatType));
    }

    [Fact]
    public void A_developer_clears_what_an_awakening_asks_for_and_the_daily_quests() => Walk.Run(CheatQuests);

    private static void CheatQuests()
    {
        using var walk = Walk.InField(new() { Level = 40 }, new() { IsDeveloper = true, AllowsCheats = true, IsSeen = false });
        // The question stays open while the window is opened and a tab is turned, so the window
        // must take clicks in spite of it. It is cancelled only afterwards.
        var question = UI_BMessageBox.ShowOkCancel(TextEnum.MATCHING_MSG_10);
        walk.Press(Key.F1);
        walk.Await<UI_Cheat>();
        Turn(walk, ConfigType.Quest_Achieve);
        question.OnClickCancel();
        var quests = QuestManager.instance;
        var offered = quests.AcceptableDailyQuestList.Count;
        // With more than one quest on offer, the wait below can tell clearing one from clearing
        // the whole list.
        Assert.True(offered > 1);
        Do(walk, "Clear quest", "daily 1");
        // The list changes only once the server's answer has arrived, hence the wait.
        walk.Await(() => quests.AcceptableDailyQuestList.Count == offered - 1, seconds: 20);

        CheatManager.instance.AllowShowResultMessageBox = false;
        var tree = CharacterDataTable.instance.GetCharacterDataTree(walk.Player.CharacterData.CharacterTableIndex)!;
        // Follows the character's tree to the first class it can leap to, then looks up what that
        // awakening requires.
        var next = CharacterAwakenDataTable.instance.GetItemFromPool(tree.GetLeapCharDataTress(false, AwakenGrade.InvalidGrade)[0].CharacterIndex)!;
        // If the quests were already complete, the wait below would pass without the cheat having
        // done anything.
        Assert.False(next.IsAllCompletedAwakenQuestGroup());
        Loaded.First<UI_Cheat>()!.OnClick_ConfigButton(ConfigType.Character);
        walk.Step();
        Loaded.First<UI_Cheat_Character>()!.Lines.Find(static line => line.m_Name.Text == "Clear awakening")!.OnClickApply();
        walk.Await(next.IsAllCompletedAwakenQuestGroup, seconds: 20);
        // The cheat must also bring the character to the level the awakening asks for.
        Assert.True(walk.Player.CharacterData.Level >= next.AwakenLevel);

        // Only the start of the name is compared. Hiding removes the cheat tab from the screen,
        // and F1 brings it back.
        Loaded.First<UI_Cheat_Character>()!.Lines.Find(static line => line.m_Name.Text.StartsWith("Hide all", StringComparison.Ordinal))!.OnClickApply();
        walk.Step(2);
        Assert.False(walk.Sees("CheatTab"));
        walk.Press(Key.F1);
        walk.Step(2);
        Assert.True(walk.Sees("CheatTab"));
    }

    [Fact]
    public void A_siege_that_a_developer_may_not_enter_leads_back_to_the_field() => Walk.Run(CheatSiege);

    /// <summary>
    /// The server here does not allow cheats. The developer can open the siege's window, but
    /// entering must end on the map he came from, with his character present.
    /// </summary>
    private static void CheatSiege()
    {
        using var walk = Walk.InField(new() { Level = 30 }, new() { IsDeveloper = true });
        walk.NotesScreens = false;
        var map = SceneManager.instance.CurrentScene!.SceneID;
        walk.Press(Key.F1);
        walk.Await<UI_Cheat>();
        Turn(walk, ConfigType.Siege);
        Do(walk, "Look at siege", "1");
        walk.Await<UI_CastleWarEnter_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Castle");
        walk.Press("EnterSiege");
        // Waits for loading to begin first. The player is still in the field at this moment, so
        // waiting for the field alone could succeed before anything had happened.
        walk.Await(static () => ClientLoading.IsLoading, "the way back");
        walk.AwaitField();
        Assert.Equal((map, true), (SceneManager.instance.CurrentScene.SceneID, walk.Player.Exists()));
    }

    [Fact]
    public void A_developer_enters_contests_at_any_hour() => Walk.Run(CheatContests);

    /// <summary>
    /// Each contest is entered straight from the one before, without a return to the field, so
    /// leaving one for another is tested as well.
    /// </summary>
    private static void CheatContests()
    {
        using var walk = Walk.InField(new() { Level = 30 }, new() { IsDeveloper = true, AllowsCheats = true, IsSeen = false });
        // There are only ranked matches. Whoever asks for another stays free to go elsewhere.
        ColosseumManager.instance.EnterArenaTest(E_ARENA_TYPE.COLOSSEUM, ArenaPlayType.NORMAL_MATCH);
        CloseBox(walk);
        // A controller left behind would mean that the refused match still counts as under way.
        Assert.Null(ColosseumManager.instance.CurrentModeController);

        (ConfigType Tab, string Line, int Map)[] ways = [(ConfigType.BattleField, "Enter battlefield", 8001), (ConfigType.Siege, "Enter skirmish", 8701), (ConfigType.Combat, "Start dimension raid", 4801)];
        foreach (var (tab, line, map) in ways)
        {
            walk.Press(Key.F1);
            walk.Await<UI_Cheat>();
            Turn(walk, tab);
            // Only some lines have a field for the map. The others are applied as they are and
            // must still lead to the expected map.
            if (walk.Sees($"{line}/m_Input"))
                Enter(walk, $"{line}/m_Input", $"{map}");
            walk.Press($"{line}/m_Apply");
            Arrive(line, map);
        }

        // The lobby must be entered before the match. The second that follows gives the server
        // time to answer.
        PacketFlow_ArenaPvp.Send_CS_ArenaPvpPreEnterLobby(CharacterManager.instance.SelectedCharacterNumber.Value);
        walk.StepSeconds(1);
        ColosseumManager.instance.EnterArenaTest(E_ARENA_TYPE.PVP, ArenaPlayType.RANKED_MATCH);
        Arrive("Ranked arena", 4601);

        void Arrive(string way, int map)
        {
            // The scene's number alone is not enough: loading must be over and the host ready
            // before the next step can press anything.
            walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, way);
            walk.StepSeconds(1);
        }
    }

    [Fact]
    public void A_developer_sees_where_a_blow_hits() => Walk.Run(CheatAreas);

    /// <summary>
    /// Needs no cheats on the server, since only the client draws the areas.
    /// </summary>
    private static void CheatAreas()
    {
        using var walk = Walk.InField(new() { Level = 10 }, new() { IsDeveloper = true });
        walk.Press(Key.F1);
        walk.Await<UI_Cheat>();
        Turn(walk, ConfigType.Combat);
        walk.Press("Show areas of attacks/m_Apply");
        // Closes the window so that the space key reaches the character.
        walk.Press(Key.Escape);
        // The key stays down during the wait, so the blows go on until an area is found.
        walk.Hold(Key.Space, () => walk.Await(static () => Loaded.First<DamageArcRenderer>().Exists(), "the area of a blow", seconds: 10));
        walk.Step();
        walk.Keep("Areas");
    }

    /// <summary>
    /// The highlight is only a mark on the tab, so its parent is pressed. The highlights must stand
    /// in the order of ConfigType.
    /// </summary>
    private static void Turn(Walk walk, ConfigType tab)
    {
        walk.Press(Loaded.First<UI_Cheat>()!.m_uiHighlights[(int)tab].Parent!);
        walk.Step(2);
    }

    /// <summary>
    /// Leaves the answer's box open. The caller has to dismiss it with CloseBox unless boxes are
    /// switched off.
    /// </summary>
    private static void Do(Walk walk, string line, string text)
    {
        Enter(walk, $"{line}/m_Input", text);
        walk.Press($"{line}/m_Apply");
    }

    private static void Enter(Walk walk, string field, string text) => Enter(walk, walk.Find(field), text);

    /// <summary>
    /// The press puts the cursor in the field, and selecting everything lets the typed text replace
    /// the old instead of joining it.
    /// </summary>
    private static void Enter(Walk walk, SceneObject field, string text)
    {
        walk.Press(field);
        field.Get<TextInput>()!.SelectAll();
        walk.Type(text);
    }

    /// <summary>
    /// The text is read before the box closes. Waiting until it is gone keeps the next call from
    /// finding this same box again.
    /// </summary>
    private static string CloseBox(Walk walk)
    {
        var box = walk.Await<UI_BMessageBox>();
        var text = box.TextContents;
        walk.Press(box.m_uiButtonOk);
        walk.Await(() => !box.Exists() || !box.IsLive);
        return text;
    }
}
