/*
 * Tests the stack of pages: opening, going back, hiding and showing screens, and what a scene
 * change does to them. The tests act through Pages, Manager and Scenes and read the result with
 * three helpers: Stack for the current page and the depth, IsSeen for a screen that exists and is
 * live, IsOn for a sublayer. UI_TestSkills arrives some time after its page has opened, so a test
 * that needs it waits with Await, and a test that must not see it lets time pass first.
 */
using Engine;

namespace Tests.UI;

public class PageTests : UITest
{
    private UIPage_TestBag OpenBag() => Pages.Open<UIPage_TestBag>();

    /// <summary>
    /// Without a page the name is empty and only the count remains, so an empty stack reads " 0"
    /// with a space in front. The scene test below expects exactly that.
    /// </summary>
    private string Stack => $"{Pages.CurrentPage?.GetType().Name} {Pages.PageCount}";

    /// <summary>
    /// The var pattern matches null too, so Exists has to rule out a missing screen before Owner is
    /// read.
    /// </summary>
    private bool IsSeen<T>() where T : UIBase => Manager.Get<T>() is var screen && screen.Exists() && screen.Owner.IsLive;

    private bool IsOn(UIFrame.SubLayer subLayer) => UIManager.IsLayerOn(Manager.GetLayerTransform(UIFrame.Layer.USER, subLayer));

    [Fact]
    public void Shadows_come_back_after_a_page_as_the_option_says_by_then()
    {
        var sun = new SceneObject("RealTime Directional Light").Add<SceneLight>();
        var page = OpenBag();
        foreach (var isOn in (bool[])[false, true])
        {
            // In the second round the option is still false when the shadows go off and true when
            // they come back. A value remembered from the first call would fail there.
            page.EnableLightShadow(false);
            Configuration.RealtimeLighting = isOn;
            page.EnableLightShadow(true);
            Assert.Equal(isOn, sun.Shadows);
        }
    }

    /// <summary>With a popup and a question on the way: the back key ends those, and the bar at the top the pages.</summary>
    [Fact]
    public void A_page_that_is_opened_again_is_closed_once_for_each_place_on_the_stack()
    {
        Scenes.Assume(new SceneData { Type = SceneData.SceneType.Field });
        Pages.Open<UIPage_TestField>();
        Assert.False(Manager.uiGameSystemTopBar.Owner.Active);

        var bag = OpenBag();
        var screen = Manager.Get<UI_TestBag>();
        Manager.Open<UI_TestPopup>();
        Pages.Open<UIPage_TestSkills>();
        // The page is on the stack at once but its screen comes later, so the checks on what is
        // seen have to wait for it.
        Await(IsSeen<UI_TestSkills>);
        Assert.True(!IsSeen<UI_TestBag>() && IsSeen<UI_TestPopup>());
        Assert.Equal([true, false, false, false], Manager.uiGameSystemTopBar.m_ShortcutButtons.Select(button => button.Owner.Active));

        // The same page object takes a second place: field, bag, skills, bag make four. Its screen
        // is the same object too, so leaving the upper place must not delete what the lower one
        // still needs.
        Assert.Same(bag, OpenBag());
        Assert.Equal("UIPage_TestBag 4", Stack);
        Assert.Same(screen, Manager.Get<UI_TestBag>());
        Assert.True(IsSeen<UI_TestBag>() && !IsSeen<UI_TestSkills>());
        Assert.True(IsOn(UIFrame.SubLayer.PAGE) && IsOn(UIFrame.SubLayer.POPUP) && !IsOn(UIFrame.SubLayer.GADGET));

        // The box lies over the popup, so four presses follow in order: the first ends the box,
        // the second the popup, the third brings up the EndingBanner and the fourth takes it away.
        // None of them touches the stack, which stays at four.
        UI_BMessageBox.ShowOkCancel("Title", "Text");
        PressBack();
        Assert.True(!IsSeen<UI_BMessageBox>() && IsSeen<UI_TestPopup>());
        PressBack();
        Assert.False(IsSeen<UI_TestPopup>());
        PressBack();
        Assert.True(Loaded.First<EndingBanner>().Exists());
        PressBack();
        Assert.False(Loaded.First<EndingBanner>().Exists());
        Assert.Equal("UIPage_TestBag 4", Stack);

        // Unlike the back key, this button leaves the page, and the depth falls from four to
        // three.
        Manager.uiGameSystemTopBar.OnClickPrevButton();
        Assert.Equal("UIPage_TestSkills 3", Stack);
        Assert.True(!IsSeen<UI_TestBag>() && IsSeen<UI_TestSkills>());

        // From three to two: the bag is shown again from its lower place. Only the next step back,
        // which leaves that place, deletes its screen.
        Pages.BackTo();
        Assert.True(IsSeen<UI_TestBag>());
        Pages.BackTo();
        Assert.Equal("UIPage_TestField 1", Stack);
        Assert.Null(Manager.Get<UI_TestBag>());
        Assert.True(IsOn(UIFrame.SubLayer.GADGET));
        Assert.False(Manager.uiGameSystemTopBar.Owner.Active);
        // The first page cannot be left this way: the depth stays at one.
        Pages.BackTo();
        Assert.Equal("UIPage_TestField 1", Stack);
        Assert.DoesNotContain(Logged, line => line.StartsWith(nameof(LogLevel.Error), StringComparison.Ordinal));
    }

    [Fact]
    public void A_screen_that_arrives_after_its_page_has_closed_never_appears()
    {
        Pages.Open<UIPage_TestField>();
        Pages.Open<UIPage_TestSkills>();
        Pages.BackTo();
        // Real time passes here as well as frames, so that the late screen has its chance to
        // arrive. Without the wait the check for null would prove nothing.
        for (var i = 0; i < 50; i++)
        {
            Thread.Sleep(1);
            Step();
        }
        Assert.Null(Manager.Get<UI_TestSkills>());
    }

    [Fact]
    public void A_screen_that_arrives_while_its_page_is_hidden_appears_with_the_page()
    {
        Pages.Open<UIPage_TestField>();
        Pages.Open<UIPage_TestSkills>();
        OpenBag();
        // Waits until the screen exists, not until it is seen, because it arrives underneath the
        // bag and must stay hidden there.
        Await(() => Manager.Get<UI_TestSkills>().Exists());
        Assert.True(IsSeen<UI_TestBag>() && !IsSeen<UI_TestSkills>());
        Pages.BackTo();
        Assert.True(IsSeen<UI_TestSkills>());
    }

    [Fact]
    public void The_play_screen_comes_back_after_a_scene_change_out_of_the_main_menu()
    {
        var gadgets = Manager.GetLayerTransform(UIFrame.Layer.USER, UIFrame.SubLayer.GADGET);
        // Taken before the main menu opens, since that page moves the gadget layer. This is the
        // place the layer must return to.
        var place = gadgets.LowerLeft;
        Pages.Open<UIPage_TestField>();
        Pages.Open<UIPage_MainMenu>();
        Assert.NotEqual(place, gadgets.LowerLeft);

        // The screens are deleted before the pages go back, so the way back must restore the layer
        // with the menu's screen already gone.
        Manager.DeleteAll();
        Pages.BackToFirst();
        Step();
        Assert.Equal(place, gadgets.LowerLeft);
    }

    [Fact]
    public void A_page_that_fails_to_close_leaves_the_stack_sound()
    {
        Pages.Open<UIPage_TestField>();
        OpenBag().FailsToClose = true;
        // Two faults meet on one way back: the page fails to close and the listener throws. The
        // stack must still drop to one and the screen must go, and the log must hold two lines, so
        // neither fault may hide the other.
        Pages.OnUIPageChaged.Add((_, _) => throw new InvalidOperationException("a fault of a listener"));
        Pages.BackTo();
        Assert.Equal("UIPage_TestField 1", Stack);
        Assert.Null(Manager.Get<UI_TestBag>());
        Assert.Equal(2, Logged.Count(line => line.Contains("a fault of", StringComparison.Ordinal)));
    }

    [Fact]
    public void Going_back_reaches_a_class_or_a_depth()
    {
        Pages.Open<UIPage_TestField>();
        OpenBag();
        Pages.Open<UIPage_TestSkills>();
        // This class is not on the stack, so the answer is false and the pages stay: the next call
        // still finds the bag and closes only the skills above it.
        Assert.False(Pages.BackTo<UIPage_Guild>());
        Assert.True(Pages.BackTo<UIPage_TestBag>());
        Assert.Equal("UIPage_TestBag 2", Stack);

        // With OnPrevEvent set, the button runs that action instead of going back, so the depth
        // grows from two to three.
        Pages.CurrentPage!.OnPrevEvent = () => Pages.Open<UIPage_TestSkills>();
        Manager.uiGameSystemTopBar.OnClickPrevButton();
        Assert.Equal("UIPage_TestSkills 3", Stack);
        // The number is the depth to end at and not a count of steps: one step from three would
        // leave two, but one page is left.
        Pages.BackTo(1);
        Assert.Equal("UIPage_TestField 1", Stack);
    }

    [Theory]
    [InlineData(SceneData.SceneType.Town, 5, "UIPage_InGameField 1")]
    [InlineData(SceneData.SceneType.SpecialDungeon, 5, "UIPage_InGameDungeon 1")]
    [InlineData(SceneData.SceneType.Lobby, 5, " 0")]
    [InlineData(SceneData.SceneType.Field, 1, " 0")]
    [InlineData(SceneData.SceneType.GameSystem, 10, "UIPage_CreateCharacter 1")]
    public void Each_scene_begins_with_its_page(SceneData.SceneType type, int id, string stack)
    {
        // Gives the scene change something to clear away. The bag must be gone from the stack and
        // its screen deleted, also where the new scene opens no page.
        OpenBag();
        Manager.OnLevelWasLoaded_FromSceneManager();
        Manager.OnSceneLoaded(new SceneData { SceneID = id, Type = type });
        Assert.Equal(stack, Stack);
        Assert.Null(Manager.Get<UI_TestBag>());
    }

    /// <summary>The way out was pressed twice, and the dungeon's own menus stay away.</summary>
    [Fact]
    public void Pages_open_again_after_a_scene_change_if_they_were_registered()
    {
        UIPageBase.UIPageType[] pages = [UIPageBase.UIPageType.UIPage_Mission, UIPageBase.UIPageType.UIPage_Guild, UIPageBase.UIPageType.UIPage_BattleField];
        // Each page is registered twice, six entries in all. The expected depth of three leaves
        // room for only two of them above the scene's first page, with UIPage_Guild on top, so
        // doubles must be dropped.
        Pages.RegisteredPage.AddRange([.. pages, .. pages]);
        Scenes.Assume(new SceneData { Type = SceneData.SceneType.Dungeon });
        IndunManager.instance.IsLastEntryPortal = IndunEnterMethod.BY_UI_INTERACTION;
        // The action is fetched while the assumed scene is still the dungeon and is run after each
        // load of the town.
        var openMenus = Scenes.GetDungeonUIOpeningAction();
        var calls = 0;
        // The listener answers true on its second call and is then dropped. Three loads therefore
        // make two calls, as the last check confirms.
        Manager.OnSceneLoadedEvent += _ => ++calls == 2;
        for (var i = 0; i < 3; i++)
        {
            Manager.OnSceneLoaded(new SceneData { SceneID = 5, Type = SceneData.SceneType.Town });
            openMenus();
            // The registered pages are used up by the first load. Later loads show the scene's own
            // page alone, although the action runs again.
            Assert.Equal(i == 0 ? "UIPage_Guild 3" : "UIPage_InGameField 1", Stack);
        }
        Assert.Equal(2, calls);
    }

    [Fact]
    public void The_menus_of_a_dungeon_that_refused_the_player_stay_away_from_his_next_journey()
    {
        Scenes.Assume(new SceneData { Type = SceneData.SceneType.Field });
        Pages.Open<UIPage_TestField>();
        IndunManager.instance.IsLastEntryPortal = IndunEnterMethod.BY_UI_INTERACTION;
        // Fetches the action and runs it at once. The scene is still the field, so no menu may
        // open over its page.
        Scenes.GetDungeonUIOpeningAction()();
        Assert.Equal("UIPage_TestField 1", Stack);
    }

    /// <summary>The reply that opens it came too late.</summary>
    [Fact]
    public void A_page_that_opens_at_a_death_does_not_darken_the_ways_back_to_life()
    {
        var fader = Manager.GetLayer(UIFrame.Layer.Fader).Owner;
        // While this popup exists, a page opens without a TweenUIFader on the fader layer. Once it
        // is closed and a frame has passed, the next page brings one again.
        var death = Manager.New<UI_GameResult_Popup>();
        Pages.Open<UIPage_TestBag>();
        Assert.False(fader.GetBelow<TweenUIFader>().Exists());
        death.Close();
        Step();
        Pages.Open<UIPage_TestSkills>();
        Assert.True(fader.GetBelow<TweenUIFader>().Exists());
    }

    /// <summary>Two pages share the picture behind them.</summary>
    [Fact]
    public void The_blurred_backdrop_goes_with_its_last_user()
    {
        var image = new SceneObject("Image").Add<Picture>();
        // Three calls create a backdrop, with one release among them, and one destroys it. After
        // that there must be nothing left to show, so ShowBlurScreenShot answers false.
        Manager.CreateBlurScreenShot();
        Manager.CreateBlurScreenShot(image);
        Manager.ReleaseBlurScreenShot();
        Manager.CreateBlurScreenShot();
        Manager.DestroyBlurScreenShot();
        Assert.False(Manager.ShowBlurScreenShot(true));
    }
}
