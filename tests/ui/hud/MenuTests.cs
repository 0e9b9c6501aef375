/*
 * Presses through the menus, the top bar and the links of table rows, and fails where nothing
 * opens or the way back is missing. The two menu scenarios run once as Newcomer and once as
 * Veteran, looked up by Find. PressAndReturn does the work for buttons and LeadsThereAndBack for
 * links: both note pages and popups beforehand, act, wait for a change and go back. Because of
 * that return many presses can follow one another in a single walk.
 */
using Brask.DataTypes;
using Brask.UI;
using Engine;
using Server;

namespace Tests;

/// <summary>Every entry of the menus leads somewhere, or says why it does not.</summary>
public sealed class MenuTests
{
    private const int UpgradeStone = 520001;

    /// <summary>
    /// The inline data name these fields by nameof, and Find turns the name back into the
    /// character; a third one needs a branch there, or it would be run as Newcomer.
    /// </summary>
    private static readonly GivenCharacter Newcomer = new(), Veteran = new() { Level = 30, Awakenings = 3, Gold = 1_000_000 };

    private static UIPageController Pages => UIManager.instance.PageController;

    private static UI_GameSystemTopBar TopBar => UIManager.instance.uiGameSystemTopBar;

    [Theory]
    [InlineData(nameof(Newcomer))]
    [InlineData(nameof(Veteran))]
    public void No_entry_of_the_main_menu_is_dead_for_a(string player) => Walk.Run(MainMenu, player);

    private static void MainMenu(string player)
    {
        using var walk = Walk.InField(Find(player), name: $"{nameof(MainMenu)}{player}");
        var menu = OpenMainMenu(walk);
        walk.Keep("Open");
        for (var slot = menu.m_MenuMainCategoryButtonStates.Length - 1; slot >= 0; slot--)
        {
            var (category, list) = (menu.m_MenuMainCategoryButtonStates[slot], menu.m_MenuMainCategoryList[slot]);
            var table = MainMenuCategoryDataTable.instance;
            var entries = table.GetMainMenuListDataList(table.GetMainMenuCategoryData(category.m_CategorySlotType)!.CategoryType);
            // A category with a single entry opens it directly, so there is no list to go through.
            if (entries.Count == 1)
            {
                PressAndReturn(walk, category);
                continue;
            }

            // The second press of a double click does not close them again.
            walk.Press(category);
            walk.Click(Input.Mouse);
            walk.StepSeconds(0.4);
            walk.Keep($"Category{slot + 1}");
            foreach (var entry in list.m_MenuMainCategoryListButtonStates.Where(static entry => entry.IsLive))
            {
                PressAndReturn(walk, entry);
                // The way back must land on the list as it was left, or the next entry of this
                // loop could not be pressed.
                Assert.True(list.m_CanvansAlpha.m_CanvasGroup.TakesHits, "The entries are hidden after the return.");
            }
        }
        PressAndReturn(walk, menu.m_ShortcutButtonStatePrototype);

        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.Equal(1, Pages.PageCount);
        OpenMainMenu(walk);
        // The last shortcut asks first and then leads out of the field to the creation of a
        // character, so nothing that needs the field may follow it.
        walk.Press(UIManager.instance.Owner.GetAllBelow<UI_MenuMainShortcutButtonState>()[^1]);
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
        walk.Await<UI_CharacterCreate>();
    }

    [Theory]
    [InlineData(nameof(Newcomer))]
    [InlineData(nameof(Veteran))]
    public void No_entry_of_the_battle_menu_is_dead_and_it_remembers_its_tab_for_a(string player) => Walk.Run(BattleMenu, player);

    private static void BattleMenu(string player)
    {
        using var walk = Walk.InField(Find(player), name: $"{nameof(BattleMenu)}{player}");
        var menu = OpenBattleMenu(walk);
        var pressed = 0;
        for (var tab = 0; tab < menu.m_MenuArenaTab.TabButtonList.Length; tab++)
        {
            walk.Press(menu.m_MenuArenaTab.TabButtonList[tab]);
            walk.Keep($"{UI_MenuArena.LastSelectedTabType}");
            // ToList fixes the entries before the first press: the query reads the variable menu,
            // which may be gone or replaced by another menu while the loop runs.
            foreach (var entry in Enum.GetValues<UI_MenuArena.MenuTypes>().Where(entry => menu.m_MenuButtons[(int)entry].IsLive).ToList())
            {
                // For the Veteran the Dimension entry ends in the field and not in the menu, which
                // is then opened again below.
                PressAndReturn(walk, menu.m_MenuButtons[(int)entry], takesMenuAway: entry == UI_MenuArena.MenuTypes.Dimension && player == nameof(Veteran));
                pressed++;
                if (!menu.Exists())
                    menu = OpenBattleMenu(walk);
            }
        }
        // Each entry should be live on one tab: an entry on no tab leaves the count short, one on
        // two tabs makes it too high.
        Assert.Equal(Enum.GetValues<UI_MenuArena.MenuTypes>().Length, pressed);

        walk.Press(TopBar.m_btnPrevious);
        walk.StepSeconds(1);
        menu = OpenBattleMenu(walk);
        // No tab is pressed after the reopening, so the index shows what the menu came up with by
        // itself.
        Assert.Equal((int)UI_MenuArena.TabTypes.Battle, menu.m_MenuArenaTab.SelectedIndex);
        if (player == nameof(Newcomer))
            return;

        // Who knows the way presses the first dungeon as soon as he sees it, on the spot of the menu's entry.
        walk.Press(menu.m_MenuArenaTab.TabButtonList[(int)UI_MenuArena.TabTypes.Adventure]);
        walk.Press(menu.m_MenuButtons[(int)UI_MenuArena.MenuTypes.Dungeon]);
        walk.StepSeconds(0.1);
        // The mouse still rests where the menu's entry was, and 0.1 seconds later this click has
        // to hit the dungeon that has come up in the same spot.
        walk.Click(Input.Mouse);
        walk.Await<UI_DungeonEnter>(seconds: 1);
    }

    [Fact]
    public void The_top_bar_opens_currencies_mail_and_options_and_leads_out() => Walk.Run(TopBarShortcuts);

    private static void TopBarShortcuts()
    {
        using var walk = Walk.InField(new() { Gold = 123_456_789 });
        // The bar's help comes to lie under the pointer of who hammers on the button.
        var menu = walk.Await<UI_PlayButtonSystem>().m_ShortcutMenuButtons[(int)UI_PlayButtonSystem.ShortcutMenuItems.MainMenu].Owner;
        walk.Press(menu);
        // Three quick clicks follow the press without a move of the mouse; one that went through
        // to the help would bring up UI_Forum.
        for (var click = 0; click < 3; click++)
        {
            walk.Click(Input.Mouse);
            walk.StepSeconds(0.05);
        }
        walk.StepSeconds(1);
        Assert.False(walk.Sees(nameof(UI_Forum)));

        // Who leaves by key may press it again at once.
        walk.Press(Key.Escape);
        walk.StepSeconds(0.2);
        walk.Click(Input.Mouse);
        walk.StepSeconds(1);
        // The field and the menu: the click 0.2 seconds after Escape has to have opened the menu
        // again.
        Assert.Equal(2, Pages.PageCount);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);

        // Also if the menu takes a second to open: then the press comes with the next frame.
        walk.PointAt(menu);
        // Each pair is one frame: the buttons held and its length in seconds. The first press and
        // release take 0.03 each; the second press falls into the frame that lasts a whole second,
        // and its release into the next.
        foreach (var (buttons, seconds) in (ReadOnlySpan<(MouseButtons, double)>)[(MouseButtons.Left, 0.03), (MouseButtons.None, 0.03), (MouseButtons.Left, 1), (MouseButtons.None, 0.03)])
        {
            (walk.Display.Next.ButtonsDown, walk.Frame) = (buttons, seconds);
            walk.Step();
        }
        walk.StepSeconds(1);
        walk.Press(Shortcut(ShortcutTypes.MoreCurrency));
        walk.Keep("Currencies", "m_CurrencyPopup");
        var popup = TopBar.m_CurrencyPopup!;
        Assert.Equal(CurrencyInfoDataTable.instance.GetTopBarMoreCurrencyInfos().Count, popup.Owner.GetAllBelow<UI_GameSystemTopBar_CurrencyItem>().Length);
        popup.m_CurrencyUIItem.SetCurrencyType(new() { CurrencyType = CurrencyType.Gold, TopbarIconName = "Item_Gold" });
        // The player has 123,456,789 gold, more than the eight digits of the text can show, so it
        // stops at 99,999,999 and adds a plus.
        Assert.Equal("99,999,999+", popup.m_CurrencyUIItem.m_CountText.Text);
        walk.Click(new System.Numerics.Vector2(20, 20));
        Assert.False(popup.IsLive);

        // Looks at the page types by reflection and not at the screen, so it also finds pages that
        // this walk does not open.
        Assert.Empty(PagesWithoutHelp());
        walk.Press(TopBar.m_BtnHelp!);
        walk.Await<UI_Forum>();
        walk.StepSeconds(0.5);
        walk.Keep("Help");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);

        PressAndReturn(walk, Shortcut(ShortcutTypes.Mail));
        PressAndReturn(walk, Shortcut(ShortcutTypes.Option));
        walk.Press(Shortcut(ShortcutTypes.Exit));
        walk.StepSeconds(1);
        Assert.Equal((1, false), (Pages.PageCount, TopBar.IsLive));

        // Back through two pages, as fast as one presses a button twice on purpose. Who hammers on it does not mean what lies behind.
        walk.Open<UI_Skill>(MainMenuListType.Skill);
        walk.Press(TopBar.m_btnPrevious);
        // The press above leaves the skill page. The click 0.35 seconds later counts as a second
        // one and leaves the menu; the two after 0.05 seconds must do nothing. One page has to be
        // left after each click.
        foreach (var pause in new[] { 0.35, 0.05, 0.05 })
        {
            walk.StepSeconds(pause);
            walk.Click(Input.Mouse);
            Assert.Equal(1, Pages.PageCount);
        }
        walk.StepSeconds(0.5);
        Assert.False(walk.Sees(nameof(UI_CharacterBattleInfo)));

        static UI_ButtonState Shortcut(ShortcutTypes type) => TopBar.m_ShortcutButtons[(int)type];
    }

    [Fact]
    public void Every_link_of_a_row_leads_somewhere() => Walk.Run(FollowLinks);

    private static void FollowLinks()
    {
        using var walk = Walk.InField(Veteran);
        walk.NotesScreens = false;
        walk.Await<UI_PlayButtonSystem>();
        walk.StepSeconds(1);
        UI_RewardPopup.Show(RewardItem.CreateRewardItem(E_REWARD_TYPE.ITEM, UpgradeStone, 1, characterIndex: 0, isUnique: false), enableLinkToContents: true, null);
        walk.StepSeconds(0.5);
        walk.Keep("ItemLinks");
        walk.Press("m_ScrollViewUse/m_TextTitle");
        Assert.Equal(ItemGrowTypes.ItemUpgrade, walk.Await<UI_ItemDevelopment>().SelectedTab);
        Pages.BackTo();
        walk.StepSeconds(1);

        List<string> dead = [];
        // Gathers the names of dead links instead of failing at the first, so that one run tells
        // them all.
        foreach (var (name, follow) in LinksOfRows())
        {
            if (!LeadsThereAndBack(walk, name, follow))
                dead.Add(name);
        }
        Assert.Empty(dead);
    }

    [Fact]
    public void A_goal_in_a_dungeon_leads_to_its_entry() => Walk.Run(DungeonGoals);

    private static void DungeonGoals()
    {
        const int Spirit = 3;
        using var walk = Walk.InField(new() { Level = 20 });
        // The goal in the guild dungeon needs a guild, so the server founds one for the player and
        // sends him its data before the goals are followed.
        walk.Server.Run(static world =>
        {
            world.Get<GuildJoining>().Found(world.Players[0].Character, "Delvers", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        Follow<UI_DungeonEnter>(CONTENTS_ACTION.CLEAR_DUNGEON, map: 4101);
        Follow<UI_DungeonEnter>(CONTENTS_ACTION.CLEAR_ELITE_DUNGEON, map: 4302);
        Follow<UI_DungeonPartyRaidEnter>(CONTENTS_ACTION.CLEAR_PARTY_RAID_DUNGEON_MAPINDEX, map: 4701);
        Follow<UI_GuildDungeonEnter>(CONTENTS_ACTION.GUILD_DUNGEON_CLEAR, map: 7801);
        Follow<UI_AttributeDungeon>(CONTENTS_ACTION.ATTRIBUTE_DUNGEON_CLEAR, map: 0, Spirit);

        // T is the screen that the goal has to open. For the attribute dungeon the goals also
        // carry the attribute, and the 3 passed in must come back as the selected type.
        void Follow<T>(CONTENTS_ACTION goal, int map, params int[] goals) where T : UIBase
        {
            UtilCode.ExcuteShortcut(goal, goals, [], map);
            var screen = walk.Await<T>();
            walk.StepSeconds(1);
            if (screen is UI_AttributeDungeon list)
                Assert.Equal(Spirit, (int)list.SelectedAttributeType);
            Pages.BackTo(1);
            walk.StepSeconds(1);
        }
    }

    /// <summary>One way for each kind of link that a table uses: where items are found and used, hints, new contents, and goals of missions and achievements.</summary>
    private static IEnumerable<(string Name, Action Follow)> LinksOfRows()
    {
        var links = UserDataStorage.LinkToContentsInfo.Value;
        // Several rows can share a link, and ToDictionary throws on a key that comes twice, so
        // DistinctBy keeps the first row of each.
        var items = LinkToContentsDataTable.instance.GetList().DistinctBy(static row => row.ContentLink).ToDictionary(static row => row.ContentLink);
        int[] places =
        [
            .. items.Keys,
            .. ContentsLinkDataTable.instance.DataDictionary.Keys,
            .. GrowAssignmentDataTable.instance.GuideDataList.SelectMany(static row => row.Case1Contents.Concat(row.Case2Contents)),
            .. TableHelper.ReadBinary<ShowContentPopupData>().Select(static row => row.ContentLink),
        ];
        // Builds the actions without running them. A place known only from another table has no
        // item row, so null is passed for it. Missions and achievements are cut down to one row
        // per kind of goal.
        return
        [
            .. places.Distinct().Select(place => ($"{(ContentsLinks)place}", new Action(() => links.Call(place, items.GetValueOrDefault(place), -1, false)))),
            .. MissionDataTable.instance.GetList().DistinctBy(static row => row.GoalAction)
                .Select(static row => ($"Mission-{row.GoalAction}", new Action(() => MissionViews.GoToGoal(row)))),
            .. AchieveDataTable.instance.GetAll().Where(static row => row.GoalAction != CONTENTS_ACTION.NONE).DistinctBy(static row => row.GoalAction).Select(static row => ($"Achieve-{row.GoalAction}", new Action(
                () => UtilCode.ExcuteShortcut(row.GoalAction, row.GoalRef.ToArray(), row.RefZoneServerIndex.ToArray(), row.RefMapIndex)))),
        ];
    }

    /// <summary>Follows a link and goes back to the field.</summary>
    private static bool LeadsThereAndBack(Walk walk, string name, Action follow)
    {
        // Both are put away before the link is followed, since an alert or a message left by the
        // link before would pass as an answer.
        var (alert, message) = (UIManager.instance.uiAlertWindow, UIManager.instance.Get<UI_SystemMessage>());
        alert.HideAlert();
        if (message.Exists())
            message.Close();
        walk.Step();
        var popups = Popups();
        follow();
        // Waits for at most 300 frames, 60 rounds of 5, and then goes on without an answer: the
        // caller gathers dead links, so a silent one must not throw here.
        for (var i = 0; i < 60 && !IsAnswered(); i++)
            walk.Step(5);
        var isAnswered = IsAnswered();
        walk.StepSeconds(1);
        walk.Keep(name);
        // A link may open several layers, so Escape is pressed until pages and popups are back at
        // their old number, ten times at most.
        for (var i = 0; i < 10 && (Pages.PageCount > 1 || Popups() > popups); i++)
        {
            walk.Press(Key.Escape);
            walk.StepSeconds(0.7);
        }
        walk.Await(() => Pages.PageCount == 1 && Popups() == popups && CanvasSystem.Running!.Pointers.Enabled, () => $"the way back from {name}", seconds: 5);
        return isAnswered;

        // A screen lock counts as still waiting. Once it is gone, a page, a popup, an alert or a
        // system message is an answer, so a refusal with its reason is as good as an open page.
        bool IsAnswered() => !Loaded.First<UI_ScreenLock>().Exists()
            && (Pages.PageCount > 1 || Popups() > popups || alert.alert.IsLive || UIManager.instance.Get<UI_SystemMessage>().Exists());
    }

    /// <summary>The "?" of the top bar opens the row of the title.</summary>
    private static IEnumerable<string> PagesWithoutHelp() =>
        from type in typeof(UIPageBase).Assembly.GetTypes()
        where type.IsSubclassOf(typeof(UIPageBase)) && !type.IsAbstract
        let title = ((UIPageBase)Activator.CreateInstance(type)!).GetTitleTextKey()
        where title != TextEnum.NONE && HelpDataTable.instance.GetItemFromPool((int)title) is null
        select $"{type.Name} ({title}) has no row in TBL_HELP";

    /// <summary>
    /// UIPopupMoving is left out of the count, so such a popup neither passes as the answer to a
    /// press nor holds up the way back.
    /// </summary>
    private static int Popups() => UIManager.instance.Owner.GetAllBelow<UIPopup>().Count(static popup => popup is not UIPopupMoving);

    private static GivenCharacter Find(string player) => player == nameof(Veteran) ? Veteran : Newcomer;

    private static UI_MenuMain OpenMainMenu(Walk walk) => walk.Open<UI_MenuMain>(UI_PlayButtonSystem.ShortcutMenuItems.MainMenu);

    private static UI_MenuArena OpenBattleMenu(Walk walk) => walk.Open<UI_MenuArena>(UI_PlayButtonSystem.ShortcutMenuItems.Battle);

    /// <summary>A page or a popup must open; the back key must lead back from it.</summary>
    private static void PressAndReturn(Walk walk, UI_ButtonState button, bool takesMenuAway = false)
    {
        var (page, popups) = (Pages.CurrentPage, Popups());
        walk.Press(button);
        walk.Await(() => Pages.CurrentPage != page || Popups() > popups, () => $"anything to follow from {button.Owner.Path}", seconds: 5);
        walk.StepSeconds(Pages.CurrentPage == page ? 0.3 : 1);
        // The same page means that a popup has opened, and Escape closes it. A new page is left by
        // the button of the top bar instead.
        if (Pages.CurrentPage == page)
            walk.Press(Key.Escape);
        else
            walk.Press(TopBar.m_btnPrevious);
        // The condition chooses between two whole tests: normally page and popup count must both
        // be as before, but for an entry that takes the menu away only the field is asked for.
        walk.Await(() => takesMenuAway ? Pages.CurrentPage is UIPage_InGameField : Pages.CurrentPage == page && Popups() == popups, () => $"the way back from {button.Owner.Path}", seconds: 5);
        walk.StepSeconds(0.5);
    }
}
