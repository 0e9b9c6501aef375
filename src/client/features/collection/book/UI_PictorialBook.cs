/*
 * Drives the book's tabs and lists and passes the player's choices on to two shared objects: Book,
 * which filters the items, and Models, which dresses the figure. Choosing a class, a mode or a tab
 * ends in a filter call or in a refill of the parts list. The lists are not redrawn by the clicks
 * themselves but by the events hooked up in OnAwake: a new filter result fills the scroll view,
 * and a change on the figure refreshes the slots and the visible cells.
 */
using Engine;

/// <summary>
/// The catalogue of all gear and costumes. The player picks a class, and tries everything on its figure. The book shows what
/// the figure wears, not what the player owns.
/// </summary>
public sealed class UI_PictorialBook : PageScreen
{
    /// <summary>In the order of their tabs. Weapons and wings have tabs of their own.</summary>
    private static readonly E_CHARACTER_COSTUME_SLOT[] PartsSlots =
    [
        E_CHARACTER_COSTUME_SLOT.HEAD, E_CHARACTER_COSTUME_SLOT.TOP, E_CHARACTER_COSTUME_SLOT.BOTTOMS,
        E_CHARACTER_COSTUME_SLOT.GLOVES, E_CHARACTER_COSTUME_SLOT.SHOES, E_CHARACTER_COSTUME_SLOT.FACE,
    ];

    public UI_EquipmentPictorialBook m_Equipment;

    /// <summary>By <see cref="JobTypes"/>.</summary>
    public UI_TabControl_Basic m_jobTab;

    /// <summary>The tabs of gear, and those of costumes.</summary>
    public UI_TabControl_Basic m_tabControl, m_tabCostumeControl;
    public UI_TabControl_Basic m_CostumePartsTab;
    public SceneObject m_EquipView, m_CostumeView, m_CostumePartsView;
    public UI_ScrollViewTemplateMultiple m_scrollView, m_CostumeSetView;
    public UI_ScrollViewTemplate m_CostumePartsScrollView;
    public Button m_ButtonCharacterInfo, m_ButtonCostumeInfo;
    public SceneObject m_Empty;

    public bool IsCostume { get; private set; }

    public JobTypes SelectedJobType { get; private set; } = JobTypes.None;

    private static WikiItemInformation Book => UserDataStorage.WikiItemInfo.Value;
    private static WikiModelInformation Models => UserDataStorage.WikiModelInfo.Value;

    /// <summary>
    /// No chosen tab may give a negative index, which is raised to 0 and so means HEAD.
    /// </summary>
    private E_CHARACTER_COSTUME_SLOT SelectedParts => PartsSlots[Math.Max(m_CostumePartsTab.SelectedIndex, 0)];
    /// <summary>
    /// Asked from Book at each use, so it follows the class and the parts tab without a copy to
    /// keep in step.
    /// </summary>
    private List<ItemDataBlock.Handle> Parts => Book.GetCostumePartsDatasBySlotType(SelectedParts);

    /// <summary>
    /// The model and the parts are set for the class first, because the tab counts, the filter and
    /// the slots below depend on them.
    /// </summary>
    public void OnSelectedJob(int jobIndex)
    {
        SelectedJobType = (JobTypes)jobIndex;
        Models.SelectModel(SelectedJobType);
        Book.SetCostumePartsDatasByJob(SelectedJobType);
        // Tab i belongs to PartsSlots[i], so both must keep the same order. A tab without items
        // for this class is hidden.
        for (var i = 0; i < PartsSlots.Length; i++)
            m_CostumePartsTab.TabButtonList[i].SetActiveObject(Book.GetCostumePartsDatasCountBySlotType(PartsSlots[i]) > 0);
        Book.FilterWikiItem(SelectedJobType);
        UpdateView_EquipedItemSlot();
        // The parts list does not come from the filter, so it needs its own refresh when it is the
        // open one.
        if (Book.CurrentWikiItemTab == WikiItemTabTypes.CostumeParts)
            OnSelectedCostumeParts(m_CostumePartsTab.SelectedIndex);
    }

    public void OnClickCostumeInfo() => SetCostumeMode(true);

    public void OnClickCharacterInfo() => SetCostumeMode(false);

    /// <summary>With the mode changes the book's half and the slots around the figure. Only costumes can be tried together with gear.</summary>
    public void SetCostumeMode(bool value)
    {
        // Set first, since SelectTab and the list updates use it to decide which scroll view they
        // fill.
        IsCostume = value;
        m_ButtonCharacterInfo.ShowIf(value);
        m_ButtonCostumeInfo.ShowIf(!value);
        (m_EquipView.Active, m_CostumeView.Active) = (!value, value);
        m_Equipment.SetCostumeMode(value);
        if (!value)
        {
            // Going back to gear takes the tried costumes off the figure and leaves the near view
            // of the face.
            Models.WearCostumes(static outfit => outfit.ClearCostumeSet());
            UpdatePreviewStyle(false);
        }
        (value ? m_tabCostumeControl : m_tabControl).SelectTabView(0);
    }

    public void OnSelectWikiTab(int tabIndex) => SelectTab((WikiItemTabTypes)tabIndex);

    /// <summary>
    /// Costume tabs count from 0, but their types start at CostumeSet: tab 0 is CostumeSet, tab 1
    /// the value after it.
    /// </summary>
    public void OnSelectWikiCostumeTab(int tabIndex) => SelectTab(WikiItemTabTypes.CostumeSet + tabIndex);

    public void OnSelectedCostumeParts(int index)
    {
        // The new size goes in before the redraw, because the cells ask for data by position.
        m_CostumePartsScrollView.Resize(Parts.Count);
        m_CostumePartsScrollView.UpdateRect(true);
        m_Empty.Active = Parts.Count == 0;
        UpdatePreviewStyle(SelectedParts == E_CHARACTER_COSTUME_SLOT.FACE);
    }

    public override void OnAwake()
    {
        // The callbacks are given before Initialize, so the view has them by the time it sets
        // itself up.
        m_CostumePartsScrollView.SetUpdateRectDelegate(UpdateView_CostumeParts);
        m_CostumePartsScrollView.SetOnClickSlot((position, _) => OnCostumePartsSlotClick(position));
        m_CostumePartsScrollView.Initialize();
        if (UserDataStorage.ContentLimitInfo.Value.HasContentHideParams(E_CONTENT_TYPE.WING_SLOTLIMIT))
            m_tabControl.TabButtonList[(int)WikiItemTabTypes.Wing].SetActiveObject(false);

        // Both events lead to the same refresh, so trying an item on needs no redraw at the click.
        WhileAlive.Add(Models.OnEquipedItemAction, UpdateView_EquipedItemSlot);
        WhileAlive.Add(Models.OnEquipedCostumeAction, UpdateView_EquipedItemSlot);
        WhileAlive.Add(Book.UpdateFilteredWikiItemList, UpdateView_ScrollView);
        WhileAlive.Add(m_Equipment.OnClickItem, OnEquippedItemSlotClick);
    }

    protected override void WhenStarted()
    {
        // Book is shared and may still hold the tab of an earlier visit. Set before the class, it
        // keeps OnSelectedJob from refreshing costume parts at the start.
        Book.CurrentWikiItemTab = WikiItemTabTypes.Weapon;
        m_jobTab.SelectTabView((int)UtilCode.GetJobTypeByCharacterIndex(CharacterManager.instance.SelectedCharacterIndex.Value));
        SetCostumeMode(false);
    }

    protected override void WhenDestroyed() => UI_ItemInfoPopupBoth.HideAll();

    private static void OnEquippedItemSlotClick(ItemClient item)
    {
        // An item without an inventory entry opens no popup.
        if (item.invenItemClient is { } worn)
            UI_ItemInfoPopupBoth.ShowRightForPictorial(worn.itemData, worn.level);
    }

    private void SelectTab(WikiItemTabTypes tab)
    {
        Book.CurrentWikiItemTab = tab;
        var isParts = tab == WikiItemTabTypes.CostumeParts;
        (m_CostumePartsView.Active, m_CostumeSetView.Owner.Active) = (isParts, !isParts);
        // Parts have their own view and inner tabs, so this branch leaves before the filter. Their
        // list is filled by OnSelectedCostumeParts.
        if (isParts)
        {
            m_CostumePartsTab.SelectTabView(0);
            return;
        }

        Book.FilterWikiItem(SelectedJobType);
        // Leaves the face view that a parts tab may have set. In gear mode SetCostumeMode has
        // already done so.
        if (IsCostume)
            UpdatePreviewStyle(false);
    }

    private void UpdateView_ScrollView()
    {
        (IsCostume ? m_CostumeSetView : m_scrollView).SetDataSource(Book.FilteredWikiItemList);
        m_Empty.Active = Book.FilteredWikiItemList.Count == 0;
    }

    /// <summary>The figure wears something else.</summary>
    private void UpdateView_EquipedItemSlot()
    {
        m_Equipment.UpdateView();
        // Redraws only the list in sight, so that its marks for worn items match the figure. Both
        // tests are needed, as the parts view sits inside the costume half.
        if (m_CostumePartsView.Active && IsCostume)
            m_CostumePartsScrollView.UpdateRect(true);
        else
            (IsCostume ? m_CostumeSetView : m_scrollView).UpdateRect(true);
    }

    /// <summary>
    /// indexUI is the cell on screen and indexData the item's place in the list. Cells past the
    /// last item, or not there, are skipped.
    /// </summary>
    private void UpdateView_CostumeParts(int indexUI, int indexData)
    {
        if (indexData < Parts.Count && m_CostumePartsScrollView.GetSlotByIndexUI<UI_ItemSlot>(indexUI) is var cell && cell.Exists())
            cell.UpdateViewByItemData(Parts[indexData], SystemDefine.WIKI_ITEM_BASELEVEL, Models.IsEquipedCostume(Parts[indexData].Index));
    }

    private void OnCostumePartsSlotClick(int dataIndex)
    {
        // A position outside the list gives a default handle instead of an exception, and null
        // handles stop at the next test.
        var item = Parts.ElementAtOrDefault(dataIndex);
        if (item.IsNull)
            return;

        LatePresses.TakeAsOne();
        // A click toggles: a worn costume comes off, another one is put on.
        if (Models.IsEquipedCostume(item.Index))
            Models.UnEquipWikiCostume(item.Index);
        else
            Models.EquipWikiCostume(item.Index);
    }

    /// <param name="value">Shows the face from near.</param>
    private void UpdatePreviewStyle(bool value)
    {
        // Without a figure there is nothing to frame, and its ID is needed for the near style.
        if (Models.Figure is not { } figure)
            return;

        var preview = UIManager.instance.PreviewSystem;
        // Uses a clone, so changes made to the preview's style do not reach the shared one.
        preview.Style = (value ? UIManager.instance.GetHairDyeCharStyle(figure.ID) : Main_Lobby.Instance.PreviewStyles.Wiki).Clone();
        preview.UpdatePopulate();
    }
}
