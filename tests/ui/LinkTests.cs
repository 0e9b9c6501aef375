/*
 * Checks where content links lead and what they close on the way. The tests about closing open or
 * register screens as what led to the link, call it on `links`, and let one Step pass before
 * asking what still exists. Others cover a link reserved for the field and a button bound to a
 * screen's frame. The main menu check stands apart, building tables and loading icons in a process
 * of its own.
 */
using Brask.DataTypes;
using Engine;

namespace Tests.UI;

public class LinkTests : UITest
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no list or reserved link
    /// carries over from another one.
    /// </summary>
    private readonly LinkToContentsInfomation links = new();

    [Fact]
    public void A_link_opens_its_page_and_closes_what_led_there()
    {
        Pages.Open<UIPage_TestField>();
        var popup = Listed();
        var screen = Manager.New<UI_TestSkills>();
        links.AddDeleteBaseList(screen);
        // Given to neither list, yet expected to be gone, so the link must also close what was not
        // registered.
        var unlisted = Manager.New<UI_TestPopup>();
        links.Call(ContentsLinks.EQUIPGUIDE, null, -1, false);
        Step();
        Assert.IsType<UIPage_ItemOverLevelBook>(Pages.CurrentPage);
        Assert.False(popup.Exists() || screen.Exists() || unlisted.Exists());

        links.Call(ContentsLinks.FIELD, null, -1, false);
        Assert.IsType<UIPage_TestField>(Pages.CurrentPage);
    }

    [Theory]
    [InlineData(ContentsLinks.MSGBOXPOPUP, true)]
    [InlineData(ContentsLinks.MAIL1, true)]
    [InlineData(ContentsLinks.MISSION_AWAKEN, false)]
    public void Some_links_leave_open_what_led_there(ContentsLinks link, bool isOpen)
    {
        var popup = Listed();
        links.Call(link, new LinkToContentsData { SubLink = "Found in the hills" }, -1, false);
        Step();
        Assert.Equal(isOpen, popup.Exists());
    }

    [Fact]
    public void A_link_kept_for_the_field_is_followed_once()
    {
        links.ReservedContentsLinkIndexInField = (int)ContentsLinks.EQUIPGUIDE;
        links.CallReservedInField();
        Assert.IsType<UIPage_ItemOverLevelBook>(Pages.CurrentPage);
        // Leaves the link's page, so that a reservation still in place would show: the second call
        // would lead back there.
        Pages.Open<UIPage_Mission>();
        links.CallReservedInField();
        Assert.IsType<UIPage_Mission>(Pages.CurrentPage);
    }

    /// <summary>Contests listen for their player's leave as long as they last.</summary>
    [Fact]
    public void A_link_in_a_contest_is_followed_once()
    {
        PacketFlow.OnLeaveFieldComplete = static () => { };
        links.Call(ContentsLinks.EQUIPGUIDE, null, -1, false);
        // The handler is static; resetting it before the assertions keeps a failing one from
        // leaving later tests in a contest.
        PacketFlow.OnLeaveFieldComplete = null;
        Assert.IsType<UIPage_ItemOverLevelBook>(Pages.CurrentPage);
        Assert.Equal(0, links.ReservedContentsLinkIndexInField);
    }

    [Fact]
    public void A_link_button_ends_its_screen_for_good()
    {
        var popup = Manager.New<UI_TestPopup>();
        var button = new SceneObject("Button", Manager.Owner).Add<UI_LinkButton>();
        button.m_linkUIFrame = popup.uiFrame;
        button.OnClick();
        Step();
        Assert.False(popup.Exists());
        // The popup is gone by now, and the press passes if it throws nothing.
        button.OnClick();
    }

    [Fact]
    public void The_main_menu_holds_what_its_tables_say() => FreshProcess.Run(OpenEntries);

    /// <summary>
    /// Runs through FreshProcess because it sets the static folder and fills the shared tables. The
    /// folder comes before the build, and LoadPool before the first query.
    /// </summary>
    private static void OpenEntries()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        AppFolders.Persistent = folder;
        TableHelper.BuildTables(
            [typeof(MainMenuCategoryData), typeof(MainMenuListData), typeof(MainMenuShortcutData)],
            Path.Combine(Assets.FindContentFolder(), "table"), TableHelper.GetLocalizedTableDirectory(), Languages.Korean);
        var menu = MainMenuCategoryDataTable.instance;
        menu.LoadPool();
        Assets.Open(Assets.FindContentFolder());

        foreach (var slot in Enum.GetValues<MainMenuCategorySlotType>())
        {
            var category = menu.GetMainMenuCategoryData(slot)!;
            var entries = menu.GetMainMenuListDataList(category.CategoryType);
            Assert.Equal(menu.GetMainMenuCategoryListNum(category.CategoryType), entries.Count);
            Assert.NotEmpty(entries);
            Assert.All([category.CategoryIcon, .. entries.Select(static entry => entry.MenuIcon)], static icon => Assert.NotNull(Assets.Load<Sprite>(icon)));

            // A category has a red dot exactly when one of its entries has one.
            var dots = entries.Select(static entry => entry.GetIndCatorTarget()).Where(static dot => dot != IndicatorTarget.Max).ToHashSet();
            // Max means no dot and is filtered out above. If the category shares no target with an
            // entry, its target must name a group with exactly the entries' dots: for dots {A, B},
            // a group of A alone or of A, B and C fails.
            if (!dots.Contains(category.GetIndCatorTarget()))
                Assert.Equal(dots, IndicatorExtensions.GetGroupIndicatorEnumerator()[category.GetIndCatorTarget()].Select(static member => member.IndicatorTarget).ToHashSet());
        }
        Assert.Contains(menu.MainMenuShortcutDataList, static row => row.MenuType == MainMenuListType.CharacterChange);
        Directory.Delete(folder, recursive: true);
    }

    private UI_TestPopup Listed()
    {
        var popup = Manager.New<UI_TestPopup>();
        links.AddDeletePopupList(popup);
        // The duplicate makes the link meet a popup that it has already handled.
        links.AddDeletePopupList(popup);
        return popup;
    }
}
