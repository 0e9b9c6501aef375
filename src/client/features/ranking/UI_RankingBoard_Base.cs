/*
 * Turns a tap on a ranking's tab into a request for that ranking. A derived board fills the tabs
 * through SetRankings or SetTabs; a tap then reaches OnRankingSubTypeTabSelected, which notes the
 * index, looks the ranking up in the data source, stores it in CurrentRankData and calls the
 * abstract UpdateView. The popup class repeats this path for another base type, but leaves it to
 * its derived classes to fill the tabs and to connect the taps.
 */
using Engine;

/// <summary>A board with a tab for each ranking of a period. Those of other contents derive from it.</summary>
[PlainTemplate(false)]
public abstract class UI_RankingBoard_Base : UIBase
{
    protected RankingSubTypeDataSource m_rankingSubTypeDataSource { get; } = new();

    public UI_ScrollViewTemplate m_tabRankingSubTypeScroll;

    public int SelectedSubTypeIndex { get; private set; }

    /// <summary>The ranking that is shown; null before the first choice.</summary>
    public RankDataBase? CurrentRankData { get; protected set; }
    /// <summary>
    /// With no realm selected the right side is null, and a number compared with null gives false.
    /// </summary>
    public bool IsMyRealm => (int)m_realmIndex == UserDataStorage.AccountInfo.Value.SelectedRealm?.Index;

    protected RankDataBase.Types m_selectedRankType { get; private set; } = RankDataBase.Types.Daily;
    protected E_REALM m_realmIndex { get; private set; }

    public override void OnAwake() => m_tabRankingSubTypeScroll.SetOnClickSlot(OnRankingSubTypeTabSelected);

    /// <summary>Asks for the chosen ranking.</summary>
    public abstract void UpdateView();

    public virtual void UpdateSubTypeTab(E_REALM realm, RankDataBase.Types type) => (m_realmIndex, m_selectedRankType) = (realm, type);

    public virtual void OnRankingSubTypeTabSelected(int tabIndex, object? data = null)
    {
        // The index is kept even when the data source has no ranking for it; CurrentRankData then
        // stays as it was and nothing is asked for.
        SelectedSubTypeIndex = tabIndex;
        if (m_rankingSubTypeDataSource.Select(tabIndex) is { } ranking)
        {
            // Has to be set before UpdateView, since an override such as that of
            // UI_TotalRankingBoard reads it to know what to ask for.
            CurrentRankData = ranking;
            UpdateView();
        }
        UpdateSubTypeScroll();
    }

    public void UpdateSubTypeScroll()
    {
        if (m_tabRankingSubTypeScroll.Exists())
            m_tabRankingSubTypeScroll.UpdateRect(true);
    }

    protected void SetRankings(IEnumerable<RankDataBase> rankings) => SetTabs(rankings.Select(static ranking => new UI_RankingSubTypeItem.Adapter(ranking)));

    protected void SetTabs(IEnumerable<UI_RankingSubTypeItem.Adapter> tabs)
    {
        // Spreading runs the lazy query once, and the data source is filled before the scroll is
        // given it.
        m_rankingSubTypeDataSource.SetAdapters([.. tabs]);
        m_tabRankingSubTypeScroll.SetDataSource(m_rankingSubTypeDataSource);
    }
}

/// <summary>As <see cref="UI_RankingBoard_Base"/>, for boards that are a popup.</summary>
public abstract class UI_RankingBoard_Popup : UIPopup
{
    protected RankingSubTypeDataSource m_rankingSubTypeDataSource { get; } = new();

    [Optional] public UI_ScrollViewTemplate? m_tabRankingSubTypeScroll;

    public int SelectedSubTypeIndex { get; private set; }
    public RankDataBase? CurrentRankData { get; protected set; }
    public bool IsMyRealm => (int)m_realmIndex == UserDataStorage.AccountInfo.Value.SelectedRealm?.Index;

    protected RankDataBase.Types m_selectedRankType { get; private set; } = RankDataBase.Types.Daily;
    protected E_REALM m_realmIndex { get; private set; }

    public override bool OnDownBackButton() => true;

    public abstract void UpdateView();

    public virtual void UpdateSubTypeTab(E_REALM realm, RankDataBase.Types type) => (m_realmIndex, m_selectedRankType) = (realm, type);

    public void OnRankingSubTypeTabSelected(int tabIndex)
    {
        SelectedSubTypeIndex = tabIndex;
        if (m_rankingSubTypeDataSource.Select(tabIndex) is { } ranking)
        {
            CurrentRankData = ranking;
            UpdateView();
        }
        UpdateSubTypeScroll();
    }

    public void UpdateSubTypeScroll()
    {
        // The field is optional here, so a popup without tabs skips the redraw.
        if (m_tabRankingSubTypeScroll.Exists())
            m_tabRankingSubTypeScroll.UpdateRect(true);
    }
}
