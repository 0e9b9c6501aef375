using Brask.UI;
using Engine;

namespace Tests;

/// <summary>Every entry of the menus leads somewhere, or says why it does not.</summary>
public sealed class MenuTests
{
    private static UIPageController Pages => UIManager.instance.PageController;

    private static UI_GameSystemTopBar TopBar => UIManager.instance.uiGameSystemTopBar;

    [Fact]
    public void No_entry_of_the_main_menu_is_dead() => Walk.Run(MainMenu);

    private static void MainMenu()
    {
        using var walk = Walk.InField();
        var menu = OpenMainMenu(walk);
        walk.Keep("Open");
        for (var slot = menu.m_MenuMainCategoryButtonStates.Length - 1; slot >= 0; slot--)
        {
            var (category, list) = (menu.m_MenuMainCategoryButtonStates[slot], menu.m_MenuMainCategoryList[slot]);
            var table = MainMenuCategoryDataTable.instance;
            var entries = table.GetMainMenuListDataList(table.GetMainMenuCategoryData(category.m_CategorySlotType)!.CategoryType);
            if (entries.Count == 1)
            {
                PressAndReturn(walk, category);
                continue;
            }

            walk.Unfold(category, list);
            walk.Keep($"Category{slot + 1}");
            foreach (var entry in list.m_MenuMainCategoryListButtonStates.Where(static entry => entry.IsLive))
            {
                walk.Unfold(category, list);
                PressAndReturn(walk, entry);
            }
        }
        PressAndReturn(walk, menu.m_ShortcutButtonStatePrototype);

        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.Equal(1, Pages.PageCount);
        OpenMainMenu(walk);
        walk.Press(UIManager.instance.Owner.GetAllBelow<UI_MenuMainShortcutButtonState>()[^1]);
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
        walk.Await<UI_CharacterCreate>();
    }

    [Fact]
    public void No_entry_of_the_battle_menu_is_dead_and_it_remembers_its_tab() => Walk.Run(BattleMenu);

    private static void BattleMenu()
    {
        using var walk = Walk.InField();
        var menu = OpenBattleMenu(walk);
        var pressed = 0;
        foreach (var tab in menu.m_MenuArenaTab.TabButtonList)
        {
            walk.Press(tab);
            walk.Keep($"{UI_MenuArena.LastSelectedTabType}");
            foreach (var entry in menu.m_MenuButtons.Where(static entry => entry.IsLive))
            {
                PressAndReturn(walk, entry);
                pressed++;
            }
        }
        Assert.Equal(Enum.GetValues<UI_MenuArena.MenuTypes>().Length, pressed);

        walk.Press(TopBar.m_btnPrevious);
        walk.StepSeconds(1);
        Assert.Equal((int)UI_MenuArena.TabTypes.Battle, OpenBattleMenu(walk).m_MenuArenaTab.SelectedIndex);
    }

    [Fact]
    public void The_top_bar_opens_currencies_mail_and_options_and_leads_out() => Walk.Run(TopBarShortcuts);

    private static void TopBarShortcuts()
    {
        using var walk = Walk.InField(new() { Gold = 123_456_789 });
        OpenMainMenu(walk);
        walk.Press(Shortcut(ShortcutTypes.MoreCurrency));
        walk.Keep("Currencies", "m_CurrencyPopup");
        var popup = TopBar.m_CurrencyPopup!;
        Assert.Equal(CurrencyInfoDataTable.instance.GetTopBarMoreCurrencyInfos().Count, popup.Owner.GetAllBelow<UI_GameSystemTopBar_CurrencyItem>().Length);
        popup.m_CurrencyUIItem.SetCurrencyType(new() { CurrencyType = CurrencyType.Gold, TopbarIconName = "Item_Gold" });
        Assert.Equal("99,999,999+", popup.m_CurrencyUIItem.m_CountText.Text);
        walk.Click(new System.Numerics.Vector2(20, 20));
        Assert.False(popup.IsLive);

        PressAndReturn(walk, Shortcut(ShortcutTypes.Mail));
        PressAndReturn(walk, Shortcut(ShortcutTypes.Option));
        walk.Press(Shortcut(ShortcutTypes.Exit));
        walk.StepSeconds(1);
        Assert.Equal((1, false), (Pages.PageCount, TopBar.IsLive));

        static UI_ButtonState Shortcut(ShortcutTypes type) => TopBar.m_ShortcutButtons[(int)type];
    }

    private static UI_MenuMain OpenMainMenu(Walk walk) => walk.Open<UI_MenuMain>(UI_PlayButtonSystem.ShortcutMenuItems.MainMenu);

    private static UI_MenuArena OpenBattleMenu(Walk walk) => walk.Open<UI_MenuArena>(UI_PlayButtonSystem.ShortcutMenuItems.Battle);

    /// <summary>A page or a popup must open; the back key must lead back from it.</summary>
    private static void PressAndReturn(Walk walk, UI_ButtonState button)
    {
        var (page, popups) = (Pages.CurrentPage, Popups());
        walk.Press(button);
        walk.Await(() => Pages.CurrentPage != page || Popups() > popups, () => $"anything to follow from {button.Owner.Path}", seconds: 5);
        walk.StepSeconds(Pages.CurrentPage == page ? 0.3 : 1);
        if (Pages.CurrentPage == page)
            walk.Press(Key.Escape);
        else
            walk.Press(TopBar.m_btnPrevious);
        walk.Await(() => Pages.CurrentPage == page && Popups() == popups, () => $"the way back from {button.Owner.Path}", seconds: 5);
        walk.StepSeconds(0.5);

        static int Popups() => UIManager.instance.Owner.GetAllBelow<UIPopup>().Count(static popup => popup is not UIPopupMoving);
    }
}
