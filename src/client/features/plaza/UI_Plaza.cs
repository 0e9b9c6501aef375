/*
 * Switches the plaza window between its tabs and tells the page which one is on. WhenStarted
 * selects the tab requested in UIPage_Plaza.PageTypes, and the tab control's event leads to
 * OnSelectTab, which shows the content and passes the choice on.
 */
using Engine;

/// <summary>The window of the plaza page, with a tab for yesterday's rumours and the feasts, and one for the news.</summary>
public sealed class UI_Plaza : PageScreen
{
    public enum PageTypes
    {
        NewsYesterday = 0,
        News = 1,
        Max = 2,
    }

    public SceneObject[] m_uiTabContents = [];
    public UI_TabControl_Basic m_uiTab;
    public Image m_bgImg;
    public UI_Plaza_YesterdaysNews m_uiPlaza_YesterdaysNews;

    public XAction<PageTypes> OnSelectTabEvent { get; } = new();

    public override void OnAwake()
    {
        m_uiTab.InitSelectTab = false;
        WhileAlive.Add(m_uiTab.OnSelectTabEvent, OnSelectTab);
        WhileAlive.Bind(IndicatorTarget.Plaza, OnPlazaIndicatorStateChanged);
    }

    public void RefreshPlazaFeastOffered() => m_uiPlaza_YesterdaysNews.SetPlazaBuff();

    protected override void WhenStarted()
    {
        m_uiTab.OnSelectTab((int)UIPage_Plaza.PageTypes);
        // A request counts for one opening; without a new one the next window starts on the
        // rumours.
        UIPage_Plaza.PageTypes = PageTypes.NewsYesterday;
    }

    private void OnSelectTab(int tabIndex)
    {
        if (tabIndex < 0 || tabIndex >= m_uiTabContents.Length)
            return;
        // The picture gives way on the rumours tab when a 3D host is used, since it would cover
        // the model.
        m_bgImg.Enabled = (PageTypes)tabIndex == PageTypes.News || !PlazaManager.instance.Use3DNpc;
        m_uiTabContents.ShowOnly(tabIndex);
        OnSelectTabEvent.DoEach((PageTypes)tabIndex);
    }

    private void OnPlazaIndicatorStateChanged(IndicatorState state) => m_uiTab.SetTabButtonTagAttention((int)PageTypes.News, state.HasFlag(IndicatorState.Attention));
}
