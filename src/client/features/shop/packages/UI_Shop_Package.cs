/*
 * Builds the package tab of the shop and its list of plain packages. Initialize picks the sub tabs
 * that have something to offer, and OnSelectTab creates or reuses the page for the chosen tab,
 * hides the others and initializes it. Tab numbers are positions in the filtered list
 * m_SubCategoryInfos, so that list and the tab control must change together. In the plain list,
 * slots are reused while scrolling, so the list page remembers for each row how far its
 * description was scrolled.
 */
using System.Numerics;
using Engine;

/// <summary>The shop's tab of packages: a row of sub tabs, and one page for each kind of them.</summary>
public sealed class UI_Shop_Package : UI_ShopContentBase
{
    /// <summary>
    /// Pages are kept once they are created, one for each display type. Types that share the plain
    /// list prefab still get a page each.
    /// </summary>
    private readonly Dictionary<ShopDisplayTypes, UI_ShopContentBase> m_SubContentPages = [];
    private List<ShopDisplayTabData> m_SubCategoryInfos = [];

    public UI_TabControl_Dynamic m_TabControl;
    public ScrollArea m_TabScrollRect;
    public SceneObject m_SubPageAttachTransform;

    public override void Initialize(ShopDisplayTabData shopDisplayTabData)
    {
        var all = ShopDisplayTabDataTable.instance.GetSubDatasByCategoryType(shopDisplayTabData.CategoryType) ?? [];
        // The requested index counts all sub tabs, so it is resolved before the filter. It must
        // also be read before the reset below, which keeps the request from applying a second
        // time.
        var wanted = all.ElementAtOrDefault(UI_Shop.InitialSubTapIndex);
        UI_Shop.ResetSubTabIndex();

        m_SubCategoryInfos = all.FindAll(HasOffer);
        m_TabControl.ResizeTabCount(m_SubCategoryInfos.Count, createNewTab: true);
        foreach (var (index, tab) in m_SubCategoryInfos.Index())
            m_TabControl.SetTabName(index, tab.Name);
        // If the tabs are A, B and C, B has no offer and index 2 was asked for, C is now at 1. A
        // wanted tab that is missing or filtered out gives -1, which becomes the first tab.
        m_TabControl.SelectTabView(Math.Max(m_SubCategoryInfos.IndexOf(wanted!), 0));
        UpdateTabIndicator();
    }

    public void OnSelectTab(int tabIndex)
    {
        var tab = m_SubCategoryInfos.ElementAtOrDefault(tabIndex);
        // An index outside the list gives no page, and the loop below then hides them all.
        var shown = tab is null ? null : GetSubContentPage(tab.DisplayType);
        foreach (var page in m_SubContentPages.Values)
            page.ShowIf(page == shown);
        if (tab is null)
            return;

        UI_Shop.ShowCurrenciesOf(tab);
        // Runs at each selection, also for a page that already exists, so the page shows the
        // current state of its tab.
        if (shown.Exists())
            shown.Initialize(tab);
        m_TabScrollRect.EnsureTargetVisible(m_TabControl.TabButtonList[tabIndex].rectTransform, allowOverlap: false);
    }

    protected override void WhenCreated() => m_TabControl.OnSelectTabEvent.Add(OnSelectTab);

    protected override void WhenEnabled()
    {
        WhileShown.Add(IndicatorManager.ShopIndicatorInformation.OnNeedToCheckFreeItem, UpdateTabIndicator);
        WhileShown.Add(IndicatorManager.ShopIndicatorInformation.OnNeedToCheckSpecialPackageReward, UpdateTabIndicator);
    }

    /// <summary>A list of packages has no tab while nothing in it is on sale.</summary>
    private static bool HasOffer(ShopDisplayTabData tab)
    {
        if (tab.DisplayType != ShopDisplayTypes.NormalPackage)
            return true;

        var rows = ShopManager.instance.GetItems(tab, createCopy: false);
        // Whether a row is shown depends on the time, so the rows are marked for a new check
        // before they are counted.
        rows.SetDirty(ShopDisplayDataSource.DirtyContexts.ShowTime);
        return rows.GetTotalCount() > 0;
    }

    /// <summary>
    /// Types without a prefab of their own use the plain list.
    /// </summary>
    private static string TemplateOf(ShopDisplayTypes type) => "UI/Prefab/" + type switch
    {
        ShopDisplayTypes.FourWeeksPackage => "UI_Fourweeks",
        ShopDisplayTypes.GrowthPackage => "UI_Growth",
        ShopDisplayTypes.EquipCollectPackage => "UI_DailyReward_UltimatePackage",
        ShopDisplayTypes.StoryPackage => "UI_DailyReward_QuestPackage",
        ShopDisplayTypes.OneWeekPackage => "UI_Oneweek",
        _ => "UI_Shop_Package_List",
    };

    private UI_ShopContentBase? GetSubContentPage(ShopDisplayTypes type) => GetOrNew(m_SubContentPages, type, TemplateOf(type), m_SubPageAttachTransform);

    private void UpdateTabIndicator()
    {
        foreach (var (index, tab) in m_SubCategoryInfos.Index())
            m_TabControl.SetTabButtonTagAttention(index, IndicatorManager.ShopIndicatorInformation.HasAttentionInCategory(tab.CategoryType, tab.SubCategoryType));
    }
}

/// <summary>Plain packages. Their descriptions are long, and each stays where it was scrolled to while the slots are reused.</summary>
public sealed class UI_Shop_Package_List : UI_Shop_List
{
    /// <summary>
    /// Keyed by row and not by slot, because a slot shows other rows as the list scrolls.
    /// </summary>
    private readonly Dictionary<ShopDisplayData, float> m_SlotDescriptionScrollPositions = [];

    public override void Initialize(ShopDisplayTabData shopDisplayTabData)
    {
        // Cleared before the base fills the list, so that the descriptions start at the top again.
        m_SlotDescriptionScrollPositions.Clear();
        base.Initialize(shopDisplayTabData);
    }

    public void SetSlotDescriptionScrollPosition(ShopDisplayData row, float position) => m_SlotDescriptionScrollPositions[row] = position;

    /// <summary>1 is the top.</summary>
    public float GetSlotDescriptionScrollPosition(ShopDisplayData row) => m_SlotDescriptionScrollPositions.GetValueOrDefault(row, 1);
}

public sealed class UI_Shop_Package_List_Slot : UI_ShopDisplaySlotBase
{
    public ScrollArea m_DescriptionScrollRect;

    protected override bool AlwaysShowBottomDescription => true;
    protected override Vector2 PreviewAdjustPosition => new(-120, -5);

    private UI_Shop_Package_List Parent => Owner.GetAbove<UI_Shop_Package_List>()!;

    public void OnScrollMoved()
    {
        // Without a row in the slot there is nothing to store the position for.
        if (m_DisplayItem is { } row)
            Parent.SetSlotDescriptionScrollPosition(row, m_DescriptionScrollRect.Position.Y);
    }

    protected override void UpdateDescriptions(ShopDisplayData displayItem)
    {
        // Read before the text changes, since a scroll event during the change would overwrite the
        // stored position through OnScrollMoved.
        var position = Parent.GetSlotDescriptionScrollPosition(displayItem);
        base.UpdateDescriptions(displayItem);
        // The position is relative to the height of the content, so the new text must be laid out
        // before the position is set.
        m_DescriptionScrollRect.Content!.Owner.Get<LayoutGroup>()!.ArrangeNow();
        m_DescriptionScrollRect.Position = new(0, position);
    }
}
