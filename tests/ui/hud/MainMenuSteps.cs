/*
 * Opens one entry of the main menu from the field by presses alone, after looking up in the data
 * tables which category holds it.
 */
using Brask.UI;
using Engine;

namespace Tests;

/// <summary>The way to a content, for the walks of its feature.</summary>
public static class MainMenuSteps
{
    /// <summary>From the field: presses the menu's button, the entry's category and the entry.</summary>
    public static void OpenFromMainMenu(this Walk walk, MainMenuListType entry)
    {
        walk.Press(walk.Await<UI_PlayButtonSystem>().m_ShortcutMenuButtons[(int)UI_PlayButtonSystem.ShortcutMenuItems.MainMenu]);
        var menu = walk.Await<UI_MenuMain>();
        walk.StepSeconds(1);

        // Gives -1 if no category holds the entry, and the indexing below then throws.
        var slot = Array.FindIndex(menu.m_MenuMainCategoryButtonStates, category => EntriesOf(category).Contains(entry));
        var (category, list) = (menu.m_MenuMainCategoryButtonStates[slot], menu.m_MenuMainCategoryList[slot]);
        // A list that is open and takes hits is left alone, as its category needs no further
        // press.
        if (!list.IsLive || !list.m_CanvansAlpha.TakesHits)
        {
            walk.Press(category);
            walk.StepSeconds(0.5);
        }
        // A category with one entry leads there by its own press, so no list is used.
        if (EntriesOf(category).Count > 1)
            walk.Press(list.m_MenuMainCategoryListButtonStates[EntriesOf(category).IndexOf(entry)]);
        walk.StepSeconds(1);
    }

    private static List<MainMenuListType> EntriesOf(UI_MenuMainCategoryButtonState category)
    {
        var table = MainMenuCategoryDataTable.instance;
        return table.GetMainMenuListDataList(table.GetMainMenuCategoryData(category.m_CategorySlotType)!.CategoryType).ConvertAll(row => row.MenuType);
    }
}
