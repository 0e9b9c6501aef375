/*
 * Lets the player pick a category and then either unfolds the list of its entries or, when it has
 * a single entry, opens that page at once. Clicks and the return to the menu both pass through
 * UpdateCategoryListUI, and two flags keep the return from opening a page by itself. The last
 * chosen slot is static and outlives the menu. It must still hold the old slot while the lists are
 * updated, since the list that is left behind is found through it.
 */
using Engine;

/// <summary>The main menu: a row of categories, the entries of the chosen one, and a row of shortcuts. The tables say what it holds.</summary>
[PlainTemplate(false)]
public sealed class UI_MenuMain : PageScreen
{
    /// <summary>A category of one entry has opened that entry since it was clicked.</summary>
    private bool m_IsMenuListNum1;
    /// <summary>
    /// Holds from each disabling until the next list update, so the update in WhenEnabled never
    /// opens the page of a one-entry category.
    /// </summary>
    private bool m_IsMenuUIFirstOpen = true;

    /// <summary>By category slot.</summary>
    public UI_MenuMainCategoryButtonState[] m_MenuMainCategoryButtonStates = [];
    /// <summary>By category slot.</summary>
    public UI_MenuMainCategoryList[] m_MenuMainCategoryList = [];
    /// <summary>The first shortcut; the others are copies of it.</summary>
    public UI_MenuMainShortcutButtonState m_ShortcutButtonStatePrototype;

    public static MainMenuCategorySlotType LastSelectedCategorySlotType { get; private set; }

    private static MainMenuCategoryDataTable Table => MainMenuCategoryDataTable.instance;

    public static void ResetLastSelectedCategorySlotType() => LastSelectedCategorySlotType = MainMenuCategorySlotType.CategorySlot_1;

    public void OnClickMenuCategory(MainMenuCategorySlotType categorySlotType)
    {
        LatePresses.TakeAsOne();
        // A new click may open the single entry again.
        m_IsMenuListNum1 = false;
        UpdateCategoryListUI(categorySlotType);
        // Stored last, because UpdateCategoryListUI compares the new slot with the old one. Going
        // from slot 1 to slot 2 resets the list of slot 1, which would be missed if the value had
        // already changed.
        LastSelectedCategorySlotType = categorySlotType;
    }

    public void OnIndicatorStateChanged(IndicatorState indicatorState, int categoryIndex) =>
        m_MenuMainCategoryButtonStates[categoryIndex].SetIndicatorState(indicatorState);

    protected override void WhenEnabled()
    {
        for (var slot = 0; slot < m_MenuMainCategoryButtonStates.Length; slot++)
        {
            // Slots without a category, or whose target is Max, get no listener. The slot number
            // is handed over at registration and comes back as categoryIndex.
            if (CategoryAt(slot)?.GetIndCatorTarget() is { } target and not IndicatorTarget.Max)
                IndicatorManager.AddMainMenuIndicatorStateChangeListener(target, OnIndicatorStateChanged, callNow: true, slot);
        }

        // Whoever comes back from a page finds the entries that he left.
        m_MenuMainCategoryList[(int)LastSelectedCategorySlotType].InitOpenCategory();
        // The list was marked as closed just before, so this filling slides it in; otherwise it
        // could count as open and slide out.
        UpdateCategoryListUI(LastSelectedCategorySlotType);
        UIManager.instance.HideGargetLayerByMainMenu(true);

        if (TutorialManager.instance is var tutorial && tutorial.Exists() && tutorial.TutorialUILayerPlay)
        {
            // A tutorial starts with no list in view. Hiding does not mark a list as closed, so
            // that is done separately, and the next click slides it in.
            HideLists();
            m_MenuMainCategoryList[(int)LastSelectedCategorySlotType].InitOpenCategory();
        }
    }

    protected override void WhenStarted()
    {
        var (rows, first) = (Table.MainMenuShortcutDataList, m_ShortcutButtonStatePrototype);
        for (var i = 0; i < rows.Count; i++)
        {
            // The first row uses the prototype itself and each further row a copy beside it: three
            // rows make two copies.
            var button = i == 0 ? first : first.Owner.Copy(first.Owner.Parent).Get<UI_MenuMainShortcutButtonState>()!;
            button.SetActive(true);
            button.Init(rows[i]);
        }
    }

    protected override void WhenDisabled()
    {
        m_IsMenuUIFirstOpen = true;
        // The manager may be gone by the time the menu is disabled.
        if (UIManager.instance is var manager && manager.Exists())
            manager.HideGargetLayerByMainMenu(false);

        // Also while it is out of view: the button on the play screen brings it back.
        if (DirectionManager.instance is var directions && directions.Exists())
            directions.Stop(DirectionType.MainMenu);
    }

    private static MainMenuCategoryData? CategoryAt(int slot) => Table.GetMainMenuCategoryData((MainMenuCategorySlotType)slot);

    /// <summary>
    /// Shows the given slot and hides the lists of the others. Clicking the selected slot again
    /// folds its list away, as UpdateCategoryList toggles.
    /// </summary>
    private void UpdateCategoryListUI(MainMenuCategorySlotType slot)
    {
        // Without a category or entries nothing changes, neither lists nor marks nor flags.
        if (CategoryAt((int)slot) is not { } category || Table.GetMainMenuListDataList(category.CategoryType) is not [var first, ..] entries)
            return;

        // Settled before an entry opens: that hides the menu, which must then count as not yet opened.
        var opensEntry = entries.Count == 1 && !m_IsMenuListNum1 && !m_IsMenuUIFirstOpen;
        m_IsMenuUIFirstOpen = false;
        HideLists();
        // A single entry gets no list, since its page takes that place.
        if (entries.Count > 1)
        {
            m_MenuMainCategoryList[(int)slot].SetActiveObject(true);
            m_MenuMainCategoryList[(int)slot].UpdateCategoryList(category.CategoryType);
        }
        // The list left behind counts as closed from now on, so it slides in when its category is
        // chosen again.
        if (slot != LastSelectedCategorySlotType)
            m_MenuMainCategoryList[(int)LastSelectedCategorySlotType].InitOpenCategory();
        UpdateCategoryMarks(slot);

        if (!opensEntry)
            return;

        // Set before the page opens, because opening it hides the menu.
        m_IsMenuListNum1 = true;
        UIManager.instance.PageController.OnMenuContentPageOpen(first);
    }

    private void UpdateCategoryMarks(MainMenuCategorySlotType selected)
    {
        for (var slot = 0; slot < m_MenuMainCategoryButtonStates.Length; slot++)
        {
            var button = m_MenuMainCategoryButtonStates[slot];
            button.SetSelectMark(slot == (int)selected);
            button.setEventState(CategoryAt(slot) is { } category && MenuEvents.IsNewIn(category.CategoryType));
        }
    }

    /// <summary>
    /// Only takes the lists out of view; whether each counts as open stays with the list.
    /// </summary>
    private void HideLists()
    {
        foreach (var list in m_MenuMainCategoryList)
            list.SetActiveObject(false);
    }
}

/// <summary>Where the main menu shows the mark of a running event.</summary>
internal static class MenuEvents
{
    /// <summary>
    /// A category is marked as soon as one of its entries is, so Journal lights up for quests or
    /// achievements alike.
    /// </summary>
    public static bool IsNewIn(MainMenuCategoryType category) => category switch
    {
        MainMenuCategoryType.Journal => IsNewIn(MainMenuListType.Quest) || IsNewIn(MainMenuListType.Achievement),
        MainMenuCategoryType.Assignment => IsNewIn(MainMenuListType.Mission),
        MainMenuCategoryType.Shop => IsNewIn(MainMenuListType.Shop),
        _ => false,
    };

    public static bool IsNewIn(MainMenuListType entry) => entry switch
    {
        MainMenuListType.Quest => Events.IsQuestEventNew(),
        MainMenuListType.Mission => Events.IsMissionEventNew(),
        MainMenuListType.Achievement => Events.IsAchieveEventNew(false),
        MainMenuListType.Shop => ShopManager.instance.HasPurchasableOmakeItem(false) is not null || Events.IsEventContent(E_EVENT_TYPE.GACHA_RATE_UP),
        _ => false,
    };

    private static InGameEventInformation Events => UserDataStorage.InGameEventInfo.Value;
}
