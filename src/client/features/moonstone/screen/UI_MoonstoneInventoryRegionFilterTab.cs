using Engine;

/// <summary>Narrows the list to regions of the page that is shown. Several may be on; the first tab stands for all.</summary>
public sealed class UI_MoonstoneInventoryRegionFilterTab : UI_Tab
{
    public const int NoFilterTabIndex = 0;

    /// <summary>In the order of their slots; each has the tab behind its place.</summary>
    private readonly List<SceneData> m_RegionFilterSceneList = [];

    /// <summary>By map. While all regions are shown they keep what they were.</summary>
    private readonly Dictionary<int, bool> m_RegionFilterIndicesOn = [];
    private MoonstonePageData? m_RegionFilterPageData;
    private bool m_NoFilter;

    /// <summary>The player, or who narrowed the list for him, has changed the choice.</summary>
    public XAction OnSelectionChanged { get; } = new();

    public bool HasAnyRegionFilterOn => m_RegionFilterIndicesOn.ContainsValue(true);

    public void SetRegionFilterPageData(MoonstonePageData? pageData)
    {
        if (pageData?.Page == m_RegionFilterPageData?.Page)
            return;

        m_RegionFilterPageData = pageData;
        m_RegionFilterSceneList.Clear();
        m_RegionFilterIndicesOn.Clear();
        var slots = pageData is null ? [] : MoonstoneSlotDataTable.instance.GetListInPage(pageData.Page) ?? [];
        foreach (var map in slots.Select(static slot => slot.LimitLinkMapIndex).Distinct())
        {
            if (SceneDataTable.instance.Get(map) is not { } region)
                continue;
            m_RegionFilterSceneList.Add(region);
            m_RegionFilterIndicesOn.Add(map, false);
        }

        SetTabNormalText(NoFilterTabIndex, TextEnum.UI_MOONSTONE_MSG_90.Text());
        for (var tab = 1; tab < TabNodes.Length; tab++)
        {
            var isUsed = tab <= m_RegionFilterSceneList.Count;
            TabNodes[tab].ShowIf(isUsed);
            if (isUsed)
                SetTabNormalText(tab, TextEnum.UI_MOONSTONE_MSG_88.Text(m_RegionFilterSceneList[tab - 1].OrderMain));
        }
        m_NoFilter = true;
        UpdateTabNodes();
    }

    public void ActivateSingleRegionFilterBy(MoonstoneSlotData slotData) => ActivateSingleRegionFilterByLinkMapIndex(slotData.LimitLinkMapIndex);

    /// <summary>A region that the page does not have shows all.</summary>
    public void ActivateSingleRegionFilterByLinkMapIndex(int linkMapIndex)
    {
        SetOnly(linkMapIndex);
        OnChanged();
    }

    public bool MoonstoneInvenItemFilter(InvenItemClient? moonstone) => m_NoFilter
        || (moonstone is not null && m_RegionFilterIndicesOn.GetValueOrDefault(MoonstoneMapLinkDataTable.instance.FindMapIndexFromItem((int)moonstone.index)));

    public override void UI_Tab_OnButtonClick(UI_TabNode obj)
    {
        LatePresses.TakeAsOne();
        var tab = System.Array.IndexOf(TabNodes, obj);
        if (tab == NoFilterTabIndex)
            ToggleAll();
        else if (m_NoFilter)
            SetOnly(MapOf(tab));
        else
            Toggle(MapOf(tab));
        OnChanged();
    }

    private int MapOf(int tab) => m_RegionFilterSceneList[tab - 1].SceneID;

    private void SetOnly(int map)
    {
        foreach (var region in m_RegionFilterSceneList)
            m_RegionFilterIndicesOn[region.SceneID] = region.SceneID == map;
        m_NoFilter = !HasAnyRegionFilterOn;
    }

    private void Toggle(int map)
    {
        m_RegionFilterIndicesOn[map] = !m_RegionFilterIndicesOn[map];
        m_NoFilter = !HasAnyRegionFilterOn;
    }

    /// <summary>What was chosen before comes back; else each region is shown as chosen.</summary>
    private void ToggleAll()
    {
        m_NoFilter = !m_NoFilter;
        if (m_NoFilter || HasAnyRegionFilterOn)
            return;
        foreach (var region in m_RegionFilterSceneList)
            m_RegionFilterIndicesOn[region.SceneID] = true;
    }

    private void OnChanged()
    {
        UpdateTabNodes();
        OnSelectionChanged.DoEach();
    }

    private void UpdateTabNodes()
    {
        foreach (var (tab, node) in TabNodes.Index())
            node!.IsSelected = tab == NoFilterTabIndex ? m_NoFilter : !m_NoFilter && tab <= m_RegionFilterSceneList.Count && m_RegionFilterIndicesOn[MapOf(tab)];
    }
}
