using Brask.UI;
using static Brask.UI.UI_PlayButtonSystem;

namespace Tests;

// The player's ways from the play screen into the menus.
public sealed partial class Walk
{
    /// <summary>Presses one of the buttons at the top right, and waits for its screen.</summary>
    public T Open<T>(ShortcutMenuItems shortcut) where T : UIBase
    {
        Press(Await<UI_PlayButtonSystem>().m_ShortcutMenuButtons[(int)shortcut]);
        return Settled<T>();
    }

    /// <summary>Goes through the main menu to an entry, and waits for its screen.</summary>
    public T Open<T>(MainMenuListType entry) where T : UIBase
    {
        var menu = Open<UI_MenuMain>(ShortcutMenuItems.MainMenu);
        var table = MainMenuCategoryDataTable.instance;
        foreach (var (category, list) in menu.m_MenuMainCategoryButtonStates.Zip(menu.m_MenuMainCategoryList))
        {
            var entries = table.GetMainMenuListDataList(table.GetMainMenuCategoryData(category.m_CategorySlotType)!.CategoryType);
            if (entries.Find(row => row.MenuType == entry) is not { } wanted)
                continue;

            Unfold(category, list);
            if (entries.Count > 1)
                Press(list.m_MenuMainCategoryListButtonStates.First(button => button.IsLive && button.m_CategoryListText.Text == wanted.MenuName));
            break;
        }
        return Settled<T>();
    }

    /// <summary>Goes through the battle menu to an entry, and waits for its screen.</summary>
    public T Open<T>(UI_MenuArena.MenuTypes entry) where T : UIBase
    {
        var menu = Open<UI_MenuArena>(ShortcutMenuItems.Battle);
        var button = menu.m_MenuButtons[(int)entry];
        foreach (var tab in menu.m_MenuArenaTab.TabButtonList.TakeWhile(_ => !button.IsLive))
            Press(tab);
        Press(button);
        return Settled<T>();
    }

    /// <summary>The cell that shows a list's entry.</summary>
    public static ScrollViewSlot Row(UI_ScrollViewTemplate list, int index) =>
        list.GetItems<ScrollViewSlot>().First(row => row!.IsLive && list.GetDataIndexOf(row) == index)!;

    private void Unfold(UI_ButtonState category, UI_MenuMainCategoryList list)
    {
        if (list.IsLive && list.m_CanvansAlpha.m_CanvasGroup.TakesHits)
            return;

        Press(category);
        StepSeconds(0.4);
    }

    private T Settled<T>() where T : UIBase
    {
        var screen = Await<T>();
        StepSeconds(1);
        return screen;
    }
}
