/*
 * Lists the achievements for growing equipment that suit the player, under one main tab for items
 * in the bag and another for all of them. Tab and filter clicks store the choice and go through
 * ShowChoice to UpdateView, which rebuilds the list, the attention marks and the filters from
 * Entries; updates from AchieveManager go to UpdateView directly. The sub tab is remembered by
 * main tab, and the filter by sub tab. Each row picks a copy of its item to show, and a click on
 * it opens the popup for that entry.
 */
using Engine;

public sealed class UIPage_ItemOverLevelBook : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UI_OVERLEVEL_BOOK_ALL_TITLE;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_ItemOverLevelBook>();
    }
}

/// <summary>The items whose growth is rewarded. Each entry is an achievement, or a chain of them.</summary>
public sealed class UI_ItemOverLevelBook : PageScreen
{
    /// <summary>By main tab.</summary>
    private readonly SubTabTypes[] m_SubTabSelectedIndices = [SubTabTypes.All, SubTabTypes.Weapon];
    /// <summary>
    /// A sub tab whose filter was never chosen has no key here, and Filter then gives the enum's
    /// default value.
    /// </summary>
    private readonly Dictionary<SubTabTypes, E_ITEM_SUB_TYPE> m_SubFilterSelectedTypes = [];

    public UI_Tab m_TabMain, m_TabSub;
    public UI_ScrollViewTemplate m_ScrollView;
    public Label m_TextEmpty, m_TextFilter;
    public Button m_ButtonFilter;
    public SceneObject m_FilterContainer;
    public UI_ItemOverLevelBookSubFilterItem[] m_Filters = [];

    /// <summary>
    /// The values serve as positions in m_TabMain.TabNodes and in m_SubTabSelectedIndices, so the
    /// order of all three must agree.
    /// </summary>
    public enum MainTabTypes
    {
        Mine = 0,
        All = 1,
    }

    /// <summary>
    /// The values are positions in m_TabSub.TabNodes, and UpdateView_TabIndicator casts positions
    /// back to this enum.
    /// </summary>
    public enum SubTabTypes
    {
        All = 0,
        Weapon = 1,
        Armor = 2,
        Accessory = 3,
    }

    /// <summary>
    /// A lazy query: each enumeration reads the manager's list again, so it reflects the current
    /// achievements but repeats the filtering.
    /// </summary>
    private static IEnumerable<IAchieveData> Entries => AchieveManager.instance.AchieveListByType[(int)AchieveTurnType.Forever].Where(static entry =>
        entry.Data is { record.ShowUIType: E_SHOW_UI_TYPE.EQUIP_ITEM_GROWLV, ItemData: { IsNotNull: true } item } && AchieveManager.SuitsPlayer(item));

    private bool ShowsMine => m_TabMain.SelectedIndex == (int)MainTabTypes.Mine;

    private SubTabTypes Kind => (SubTabTypes)m_TabSub.SelectedIndex;

    private E_ITEM_SUB_TYPE Filter => m_SubFilterSelectedTypes.GetValueOrDefault(Kind);

    /// <summary>
    /// Reads the bag alone, so a copy kept in another inventory does not count as owned in the
    /// book.
    /// </summary>
    public static IEnumerable<InvenItemClient> BagItems => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.item].Items;

    public static IEnumerable<InvenItemClient> CopiesOf(IAchieveData entry) => BagItems.Where(item => item.index == entry.Data.ItemData.Index);

    /// <summary>
    /// False when there is no object data for the selected character.
    /// </summary>
    public static bool IsWorn(InvenItemClient item) => CharacterManager.instance.GetSelectedCharacterObjectData()?.Equipments.Items.IsEquipped(item) ?? false;

    public void tabMain_SelectedIndexChanged(int index)
    {
        // The sub tab for all kinds exists only under Mine. That is why the remembered sub tab for
        // the other main tab starts at Weapon.
        m_TabSub.TabNodes[(int)SubTabTypes.All].ShowIf(ShowsMine);
        m_TabSub.SelectedIndex = (int)m_SubTabSelectedIndices[index];
        ShowChoice();
    }

    public void tabSub_SelectedIndexChanged(int index)
    {
        // Stored under the main tab that is selected now, so m_TabMain.SelectedIndex must be up to
        // date before this runs.
        m_SubTabSelectedIndices[m_TabMain.SelectedIndex] = (SubTabTypes)index;
        ShowChoice();
    }

    public void btnFilter_Click() => m_FilterContainer.Active = !m_FilterContainer.Active;

    protected override void WhenStarted()
    {
        Array.ForEach(m_Filters, filter => filter.m_Button.OnClick.Add(() => subFilter_Click(filter)));
        m_ScrollView.SetOnClickSlot(static (_, entry) => item_Click((IAchieveData)entry!));
        WhileAlive.Listen(AchieveManager.instance, achieveManager_Updated);
        // Calls the handler with the value just assigned, so the first view is built whether or
        // not the assignment raises an event.
        tabMain_SelectedIndexChanged(m_TabMain.SelectedIndex = (int)MainTabTypes.Mine);
    }

    private static bool IsOfKind(E_ITEM_SUB_TYPE subType, SubTabTypes kind) => kind switch
    {
        SubTabTypes.Weapon => subType.IsWeapon(),
        SubTabTypes.Armor => subType.IsArmor(),
        SubTabTypes.Accessory => subType.IsAccessory(),
        _ => true,
    };

    private static void item_Click(IAchieveData entry) =>
        UIManager.instance.GetOrNewAsync<UI_ItemOverLevelBookPopup>((_, popup) => ((UI_ItemOverLevelBookPopup)popup).UpdateView(entry));

    /// <summary>
    /// Drops entries without a copy in the bag, then sorts by the best copy, a worn one before one
    /// that can over-level. True sorts first under descending, so an entry ready to claim comes
    /// before a worn item at 90% progress. The item index settles ties.
    /// </summary>
    private static IEnumerable<IAchieveData> OwnedInOrder(IEnumerable<IAchieveData> entries) =>
        from entry in entries
        let best = CopiesOf(entry).OrderByDescending(IsWorn).ThenByDescending(static copy => copy.CanOverLevel).FirstOrDefault()
        where best is not null
        orderby entry.Data.IsReadyComplete descending, IsWorn(best) descending, entry.Data.Progress descending, best.CanOverLevel descending, best.index
        select entry;

    private void achieveManager_Updated(AchieveData? data) => UpdateView();

    private void subFilter_Click(UI_ItemOverLevelBookSubFilterItem sender)
    {
        // Armour and accessories keep separate filters because the key is the current sub tab.
        m_SubFilterSelectedTypes[Kind] = sender.m_ItemSubType;
        ShowChoice();
    }

    private void ShowChoice()
    {
        m_FilterContainer.Active = false;
        UpdateView();
    }

    private void UpdateView()
    {
        UpdateView_TabIndicator();
        UpdateView_SubFilter();
        // The filter narrows this further only under the All main tab. Mine ignores it and has its
        // own order.
        var ofKind = Entries.Where(entry => IsOfKind(entry.Data.ItemData.SubType, Kind));
        List<IAchieveData> shown = ShowsMine
            ? [.. OwnedInOrder(ofKind)]
            : [.. ofKind.Where(entry => Filter == E_ITEM_SUB_TYPE.NONE || entry.Data.ItemData.SubType == Filter).OrderBy(static entry => entry.Data.ItemData.Index)];
        m_ScrollView.SetData(shown);
        m_TextEmpty.ShowIf(shown.Count == 0);
    }

    private void UpdateView_TabIndicator()
    {
        // Made into a list because the marks below go through it several times, and Entries would
        // run its query anew each time.
        var claimable = Entries.Where(static entry => entry.Data.IsReadyComplete).ToList();
        // A reward for an item that is not in the bag therefore marks the All tab but not Mine.
        var owned = claimable.FindAll(static entry => CopiesOf(entry).Any());
        (m_TabMain.TabNodes[(int)MainTabTypes.Mine]!.IsAttention, m_TabMain.TabNodes[(int)MainTabTypes.All]!.IsAttention) = (owned.Count > 0, claimable.Count > 0);
        foreach (var (kind, node) in m_TabSub.TabNodes.Index())
            node!.IsAttention = (ShowsMine ? owned : claimable).Exists(entry => IsOfKind(entry.Data.ItemData.SubType, (SubTabTypes)kind));
    }

    private void UpdateView_SubFilter()
    {
        // The "or" belongs to the pattern after "is", so !ShowsMine applies to armour and
        // accessories alike.
        m_ButtonFilter.ShowIf(!ShowsMine && Kind is SubTabTypes.Armor or SubTabTypes.Accessory);
        foreach (var filter in m_Filters)
        {
            filter.SetActiveObject(filter.m_ItemSubType == E_ITEM_SUB_TYPE.NONE || IsOfKind(filter.m_ItemSubType, Kind));
            filter.m_ImageSelected.ShowIf(filter.m_ItemSubType == Filter);
            // Must come before the text is copied to m_TextFilter below, or that label could keep
            // the wording of the previous language.
            filter.m_TextName.UpdateLocale();
            if (filter.m_ItemSubType == Filter)
                m_TextFilter.Text = filter.m_TextName.Text;
        }
    }
}

/// <summary>A choice that narrows the armour or the accessories to one kind.</summary>
public sealed class UI_ItemOverLevelBookSubFilterItem : BComponent
{
    /// <summary>NONE for all kinds.</summary>
    public E_ITEM_SUB_TYPE m_ItemSubType;
    public Button m_Button;
    public LocaleText m_TextName;
    public Image m_ImageSelected;
}

/// <summary>An entry of the book, with the player's best copy of its item.</summary>
public sealed class UI_ItemOverLevelBookItem : ScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_TextName, m_TextActive, m_TextNormal, m_TextDisable;
    public Button m_ButtonActive, m_ButtonNormal, m_ButtonDisable;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not IAchieveData { Data: var step } entry)
            return;

        // Tuples compare from left to right, so level decides first: an unworn copy at level 12
        // beats a worn one at level 11. At equal level, one that can over-level with the materials
        // in the bag wins, then a worn one.
        var copy = UI_ItemOverLevelBook.CopiesOf(entry)
            .OrderByDescending(static item => (item.level, item.CanOverLevel && item.CanOverLevel_EnoughMaterials(UI_ItemOverLevelBook.BagItems), UI_ItemOverLevelBook.IsWorn(item)))
            .FirstOrDefault();
        // Without a copy in the bag, an item made from the definition fills the slot.
        m_ItemSlotHolder.UpdateView(copy ?? InvenItemClient.Create(step.ItemData));
        m_TextName.Text = step.ItemData.ItemName;
        m_TextActive.Text = m_TextNormal.Text = TextEnum.UI_OVERLEVEL_BOOK_ALL_BTN_ACTIVE.Text(step.GoalCount);
        m_TextDisable.Text = TextEnum.UI_OVERLEVEL_BOOK_ALL_BTN_DISABLE.Text();
        m_ButtonActive.ShowIf(step.IsReadyComplete);
        m_ButtonNormal.ShowIf(!step.IsReached);
        m_ButtonDisable.ShowIf(step.State == AchieveState.Completed);
    }
}
