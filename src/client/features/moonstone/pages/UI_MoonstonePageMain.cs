/*
 * Shows the moonstone pages of one character behind a row of tabs. LoadMoonstoneEquipments sets
 * whose moonstones are meant and selects the first tab; each selection arrives in ShowPage, which
 * makes the page if needed, draws it and reports it. Presses on slots are passed on from the pages
 * through OnClickSlot. The candidate moonstone is kept here, and the slots are drawn against it.
 * Hidden pages are not kept up to date, because ShowPage draws a page whenever it is shown.
 */
using Engine;

/// <summary>The moonstone pages of a character, of which one is shown. The player's own also say where a chosen moonstone fits.</summary>
public sealed class UI_MoonstonePageMain : BComponent
{
    /// <summary>In the table's order. A page is made when it is first shown.</summary>
    private readonly UI_MoonstonePage?[] m_MoonstonePages = new UI_MoonstonePage?[Pages.NumberOfPages];
    private UI_MoonstonePage? m_SelectedMoonstonePage;

    public UI_TabControl_Basic m_PageTab;
    public SceneObject m_PagePanel;
    public Label m_PageTitleText, m_PageDescriptionText;

    public XAction<MoonstonePageData> OnActivatePage { get; } = new();
    public XAction<MoonstoneSlotData> OnClickSlot { get; } = new();

    public AbstractMoonstoneEquipments? MoonstoneEquipments { get; private set; }
    public InvenItemClient? EquipCandidateMoonstone { get; private set; }
    public MoonstonePageData? ActivePageData => m_SelectedMoonstonePage.Exists() ? m_SelectedMoonstonePage.PageData : null;
    public MoonstoneSlotData? SelectedSlotData => m_SelectedMoonstonePage.Exists() ? m_SelectedMoonstonePage.ActiveSlotData : null;

    private static MoonstonePageDataTable Pages => MoonstonePageDataTable.instance;

    public void LoadMoonstoneEquipments(AbstractMoonstoneEquipments? moonstoneEquipments)
    {
        // The equipments are set before the tab is selected, because ShowPage does nothing while
        // they are null.
        MoonstoneEquipments = moonstoneEquipments;
        m_PageTab.SelectTabView(0);
    }

    public void SetEquipCandidateMoonstone(InvenItemClient? moonstone)
    {
        EquipCandidateMoonstone = moonstone;
        UpdatePages();
    }

    /// <summary>Turns to the first page with slots for the moonstone; false when there is none.</summary>
    public bool ActivateCompatibleSlotsPage(InvenItemClient? moonstone)
    {
        // The default of -1 tells no match from a match at index 0. If the pages at 2 and 4 both
        // fit, the one at 2 is taken.
        var index = Enumerable.Range(0, m_MoonstonePages.Length).FirstOrDefault(index => MoonstoneManager.HasCompatibleSlotsInPage(Pages.GetOrderedDataAtIndex(index), moonstone), -1);
        if (index >= 0)
            m_PageTab.OnSelectTab(index);
        return index >= 0;
    }

    /// <summary>The others are drawn when they are shown.</summary>
    public void UpdatePages()
    {
        MarkTabs();
        if (m_SelectedMoonstonePage.Exists())
            m_SelectedMoonstonePage.UpdateView();
    }

    public void UpdatePage(short page)
    {
        // The page number is not a position in the array; the table translates it. A page that is
        // not made yet or is hidden is passed over.
        if (!Pages.TryGetDataWithOrderedIndex(page, out _, out var index))
            Debug.LogWarning($"invalid page {page}");
        else if (m_MoonstonePages[index] is var view && view.Exists() && view.Owner.Active)
            view.UpdateView();
    }

    protected override void WhenCreated()
    {
        foreach (var (index, button) in m_PageTab.TabButtonList.Index())
        {
            // Tab buttons beyond the number of pages are hidden: with 6 buttons and 4 pages the
            // last two go.
            button.SetActiveObject(index < m_MoonstonePages.Length);
            button.SetLabelText(Pages.GetOrderedDataAtIndex(index)?.Title ?? "");
        }
        m_PageTab.OnSelectTabEvent.Add(ShowPage);
    }

    private void ShowPage(int index)
    {
        // A tab may report before any equipments are loaded. The slots could not be drawn then.
        if (MoonstoneEquipments is null)
            return;
        if (Pages.GetOrderedDataAtIndex(index) is not { } row)
        {
            Debug.LogWarning($"MoonstonePageDataTable.GetOrderedDataAtIndex() out of index {index}");
            return;
        }

        (m_PageTitleText.Text, m_PageDescriptionText.Text) = (row.Title, row.Description);
        m_SelectedMoonstonePage.ShowIf(false);
        // TryCreate writes straight into the array, so a page that was made once is found there
        // the next time. After a failure the entry stays null and the next selection tries again.
        if (!m_MoonstonePages[index].Exists() && !TryCreate(row, out m_MoonstonePages[index]))
            return;

        m_SelectedMoonstonePage = m_MoonstonePages[index]!;
        m_SelectedMoonstonePage.SetActiveObject(true);
        // The candidate or the equipment may have changed while the page was hidden, so it is
        // drawn even if it is not new.
        m_SelectedMoonstonePage.UpdateView();
        MarkTabs();
        // Listeners come last, so that ActivePageData already names the new page when they read
        // it.
        OnActivatePage.DoEach(row);
    }

    /// <summary>The slot that waits for a moonstone may be on another page.</summary>
    private void MarkTabs()
    {
        for (var index = 0; index < m_MoonstonePages.Length; index++)
        {
            // Only the player's own pages ask for attention. The pattern is also false for null,
            // which clears the marks.
            m_PageTab.SetTabButtonTagAttention(index, MoonstoneEquipments is { IsPlayerMoonstoneEquipments: true }
                && MoonstoneManager.instance.HasAnyEmptyEquipableSlots(Pages.GetOrderedDataAtIndex(index)?.Page));
        }
    }

    private bool TryCreate(MoonstonePageData row, out UI_MoonstonePage? page)
    {
        var template = UIManager.instance.GetPrefab<UI_MoonstonePage>("UI/Prefab/Moonstone/" + row.PrefabName);
        page = template.Exists() ? template.ShowCopy(m_PagePanel) : null;
        if (page.Exists())
            page.Init(this, row, OnClickSlot.DoEach);
        return page.Exists();
    }
}
