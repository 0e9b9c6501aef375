/*
 * Chooses which pages open once a scene is loaded, and starts the move to the next scene.
 * OnSceneLoaded empties the page stack, opens the page that fits the scene, lays the registered
 * pages over it, and falls back to the lobby page if a lobby still has no current page.
 * ProcessGameStart works out where the hero starts and hands over to the scene manager. The
 * download screen is steered from here too, since how much of it is seen depends on the scene.
 */
using Engine;
using PageType = UIPageBase.UIPageType;
using SceneType = SceneData.SceneType;

// What opens by itself in a new scene, and the way into the next one.
public sealed partial class UIPageController
{
    /// <summary>
    /// Opened in the order of registration, so the last one ends on top. Clearing the page stack
    /// leaves this list alone, which is how it outlives the scene change.
    /// </summary>
    private readonly List<PageType> m_registeredPage = [];

    /// <summary>Pages to open again in the next scene; a feature adds its own before it leaves.</summary>
    public List<PageType> RegisteredPage => m_registeredPage;

    public void OnSceneLoaded(SceneData sceneData)
    {
        PageStackClear();
        // PageStackClear leaves these two as they are. From one field to the next, Open would take
        // the old UIPage_InGameField for the current page and return it without pushing a new one.
        m_currentPage = m_prevPage = null;
        if (sceneData.SceneID != SystemDefine.SCENE_ID_MAIN_SCENE)
            OpenFirstPage(sceneData);
        OpenRegisteredPages();

        // Not every page can open in a lobby, and without one there would be no way out.
        if (m_currentPage is null && IsLobby(sceneData))
            Open<UIPage_Lobby>();
    }

    public void OpenRegisteredPages()
    {
        // The player had them open, or his press has led to them.
        using var intent = Intent.User.Resume();
        using var scope = new ListPoolScope<PageType>(out var types);
        // A second press on a way out has registered its pages again.
        types.AddRange(m_registeredPage.Distinct());
        // Emptied before the first page opens: what is registered during the opening stays for the
        // next call, and the loop runs over the copy.
        m_registeredPage.Clear();
        foreach (var type in types)
            OpenRegisteredPage(type);
    }

    /// <summary>
    /// Does nothing for a scene ID that the table does not know. Only the type Field gets a start
    /// place and an objective; others, Field_War included, get null.
    /// </summary>
    public void ProcessGameStart(int sceneID, HostObjective objective)
    {
        if (SceneDataTable.instance.Get(sceneID) is not { } scene)
            return;

        SceneManager.instance.GoToNextScene(sceneID, scene.Type == SceneType.Field ? new(StartPlace(scene, objective), objective) : null);
        CrashReporter.instance.Log("PreviewController.Disable : UIPageController.ProcessGameStart");
        UIManager.instance.PreviewSystem.Disable();
    }

    /// <summary>Changes how much of the download is seen; false when nothing is downloaded while the player plays.</summary>
    public bool DownloadProcessViewMode(UI_DownloadProcess.ViewModes mode)
    {
        var screen = UIManager.instance.GetLoadedUI<UI_DownloadProcess>();
        // The screen is only looked up here, so it must have been created by DownloadWithGamePlay
        // before.
        if (!IsDownloadingInPlay || !screen.Exists())
            return false;

        screen.ChangeMode(mode);
        return true;
    }

    /// <summary>Begins to download what is missing while the player plays.</summary>
    public void DownloadWithGamePlay()
    {
        if (!IsDownloadingInPlay)
            return;

        var screen = UIManager.instance.GetOrNew<UI_DownloadProcess>();
        if (!screen.Exists())
        {
            Debug.Log("New<UI_DownloadProcess> == null");
            return;
        }
        screen.ChangeMode(UI_DownloadProcess.ViewModes.Hide);
        AssetBundleCollector.instance.StartPatchWithGamePlaying(screen);
    }

    /// <summary>
    /// The preference counts as 0 until it is set, so the answer is false until 1 has been stored.
    /// </summary>
    private static bool IsDownloadingInPlay =>
        AssetBundleCollector.instance is { IsTutorialAssetBundle: true, IsDownloadWithGamePlayingMode: true } &&
        Preferences.Get(SystemDefine.DOWNLOAD_WITH_GAMEPLAYING, 0) == 1;

    private static bool IsLobby(SceneData scene) => scene.SceneID == UserDataStorage.AccountLocalInfo.LastLinkedLobby;

    /// <summary>
    /// The camp is looked up only for a field boss, and counts from 1 up: with camp 0, or any other
    /// objective, the portal selected in the world info is used.
    /// </summary>
    private static uint StartPlace(SceneData scene, HostObjective objective)
    {
        if (objective == HostObjective.FIELD_BOSS && AreaManager.instance.LoadCampStartPositionID(scene) is >= 1 and var camp)
            return (uint)UtilCode.GetFieldObjectIndex(scene.SceneID, camp);
        return (uint)UserDataStorage.WorldInfo.Value.GetSelectedPortal();
    }

    /// <summary>
    /// The lobby is tested first, whatever its scene type, and opens no page here; OnSceneLoaded
    /// does that if no registered page has become current.
    /// </summary>
    private void OpenFirstPage(SceneData sceneData)
    {
        if (IsLobby(sceneData))
        {
            DownloadProcessViewMode(UI_DownloadProcess.ViewModes.Hide);
        }
        else if (sceneData.SceneID == SystemDefine.SCENE_ID_CreateCharacter)
        {
            Open<UIPage_CreateCharacter>();
            // False also means that the screen does not exist yet; DownloadWithGamePlay then
            // creates it, after asking again whether such a download is on.
            if (!DownloadProcessViewMode(UI_DownloadProcess.ViewModes.Hide))
                DownloadWithGamePlay();
        }
        else
        {
            OpenPageOf(sceneData.Type);
            // RvR shares the field page but is not in this list, so its download view stays as it
            // was.
            if (sceneData.Type is SceneType.Field or SceneType.Field_War or SceneType.GuildHall or SceneType.Town)
                DownloadProcessViewMode(UI_DownloadProcess.ViewModes.Simple);
        }
    }

    /// <summary>
    /// Null for a type without a page of its own; the stack is then left untouched.
    /// </summary>
    private UIPageBase? OpenPageOf(SceneType type) => type switch
    {
        SceneType.Field or SceneType.Field_War or SceneType.GuildHall or SceneType.Town or SceneType.RvR => Open<UIPage_InGameField>(),
        SceneType.Dungeon or SceneType.SpecialDungeon => Open<UIPage_InGameDungeon>(),
        SceneType.ArenaColosseum => Open<UIPage_InGameArenaColosseum>(),
        SceneType.DungeonPartyRaid => Open<UIPage_InGameDungeonPartyRaid>(),
        SceneType.GuildWar => Open<UIPage_InGameGuildWar>(),
        SceneType.EternalSanctum => Open<UIPage_InGameEternalSanctum>(),
        SceneType.EternalSanctum_Guild => Open<UIPage_InGameEternalSanctum_Guild>(),
        SceneType.BattleField => Open<UIPage_InGameBattleField>(),
        SceneType.ArenaPvp => Open<UIPage_InGameArenaPvp>(),
        SceneType.GuildDungeon => Open<UIPage_InGameGuildDungeon>(),
        SceneType.SiegeWar => Open<UIPage_InGameSiegeWar>(),
        SceneType.SiegeVisitField => Open<UIPage_InGameSiegeVisitField>(),
        SceneType.SiegeSkirmish => Open<UIPage_InGameSiegeSkirmishField>(),
        SceneType.GenocideDungeon => Open<UIPage_InGameGenocideDungeon>(),
        SceneType.HolyWar => Open<UIPage_InGameHolyWar>(),
        SceneType.DimensionRaid => Open<UIPage_InGameDimensionRaid>(),
        _ => null,
    };

    /// <summary>
    /// The type is passed on because Open stores it in the page, and CurrentPageType would
    /// otherwise report UIPage_Lobby. Types not listed are dropped silently.
    /// </summary>
    private void OpenRegisteredPage(PageType type)
    {
        switch (type)
        {
            case PageType.UIPage_Menu: Open<UIPage_MainMenu>(true, type); break;
            case PageType.UIPage_Arena: Open<UIPage_MenuArena>(true, type); break;
            case PageType.UIPage_Lobby: Open<UIPage_Lobby>(true, type); break;
            case PageType.UIPage_Mission: Open<UIPage_Mission>(true, type); break;
            // Sends a request instead of calling Open.
            case PageType.UIPage_SpecialDungeon: PacketFlow_SpecialDungeon.Send_CS_WeekDayDungeonInfo(); break;
            case PageType.UIPage_ArenaPvp: Open<UIPage_ArenaPvp>(true, type); break;
            case PageType.UIPage_Equipment: Open<UIPage_Inventory>(true, type); break;
            // The shop has an open condition, which only TryOpen checks; while the shop is locked,
            // the player gets the guide instead of the page.
            case PageType.UIPage_Shop: TryOpen<UIPage_Shop>(out _, true, type); break;
            case PageType.UIPage_Guild: Open<UIPage_Guild>(true, type); break;
            case PageType.UIPage_EternalSanctum: Open<UIPage_EternalSanctum>(true, type); break;
            case PageType.UIPage_Plaza: Open<UIPage_Plaza>(true, type); break;
        }
    }
}
