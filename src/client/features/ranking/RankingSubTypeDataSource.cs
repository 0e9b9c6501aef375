/*
 * Keeps one adapter per ranking tab and hands them out by index. Choosing a tab writes IsSelected
 * into the adapters, and a slot copies that flag to its button when it is drawn, so a choice
 * becomes visible after the slots are updated again. SetAdapters has to come first; until then the
 * count is 0 and lookups give null.
 */
using Engine;

/// <summary>The rankings of one period as the tabs of a board, and which of them is chosen.</summary>
public sealed class RankingSubTypeDataSource : IDataSource
{
    private UI_RankingSubTypeItem.Adapter[]? m_tabRankingSubTypeScrollAdapters;

    public void SetAdapters(UI_RankingSubTypeItem.Adapter[] adapters) => m_tabRankingSubTypeScrollAdapters = adapters;

    public int GetTotalCount() => m_tabRankingSubTypeScrollAdapters?.Length ?? 0;

    public object? GetData(int index) => GetAdapter(index);

    /// <summary>
    /// An index below 0 or past the end gives null instead of throwing.
    /// </summary>
    public UI_RankingSubTypeItem.Adapter? GetAdapter(int index) => m_tabRankingSubTypeScrollAdapters?.ElementAtOrDefault(index);

    /// <summary>Null, with none chosen, when there is no such tab.</summary>
    public RankDataBase? Select(int tabIndex)
    {
        // With three tabs and tabIndex 5 the flags all become false, and the lookup below gives
        // null.
        foreach (var (index, adapter) in (m_tabRankingSubTypeScrollAdapters ?? []).Index())
            adapter.IsSelected = index == tabIndex;
        return GetAdapter(tabIndex)?.RankData;
    }
}

/// <summary>A tab for one ranking.</summary>
public class UI_RankingSubTypeItem : ScrollViewSlot
{
    public class Adapter(RankDataBase rankData)
    {
        public RankDataBase RankData { get; } = rankData;
        public bool IsSelected { get; set; }
    }

    [Optional] public UI_TabButton_Dynamic? m_tabButton;
    public Button m_button;

    public RankDataBase? RankData { get; private set; }

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is Adapter adapter)
            UpdateView(adapter);
    }

    protected virtual void UpdateView(Adapter adapter)
    {
        RankData = adapter.RankData;
        if (!m_tabButton.Exists())
            return;

        m_tabButton.TabName = adapter.RankData.RankName;
        m_tabButton.SetSelect(adapter.IsSelected);
        // The reward is looked up while drawing, so a tab shows a change after its next update.
        if (adapter.RankData.GetRankType() != RankDataBase.Types.Total)
            m_tabButton.SetTagAttention(IndicatorManager.RankIndicatorInformation.HasReward(adapter.RankData.RankIndex));
    }
}
