/*
 * Lets the player pick a rune symbol from a scrolling list, for all kinds or for one. Initialize
 * fills the lists from RuneCategoryDataTable, SetShapeFilter puts one on show, and a click leaves
 * through onClickFilter as the entry's symbol. SetSymbolFilter then sets the marks that the slots
 * draw. Initialize has to run first and SetShapeFilter next, because the rest depends on the list
 * it chose.
 */
using Engine;

/// <summary>A symbol to choose; 0 stands for all.</summary>
public sealed class RuneSymbolFilter
{
    public int SymbolType { get; set; }
    public string Name { get; set; } = "";
    public bool IsSelected { get; set; }
}

public sealed class RuneSymbolFilterDataSource : IDataSource
{
    private readonly List<RuneSymbolFilter> m_datas = [];

    /// <summary>True when there is no such entry.</summary>
    public bool IsValid(int index) => (uint)index >= (uint)m_datas.Count;

    public object? GetData(int index) => GetFilterData(index);

    /// <summary>
    /// IsValid is true for an index outside the list, so that case gives null and the others read
    /// the entry.
    /// </summary>
    public RuneSymbolFilter? GetFilterData(int index) => IsValid(index) ? null : m_datas[index];

    public int GetTotalCount() => m_datas.Count;

    public void Add(RuneSymbolFilter data) => m_datas.Add(data);

    public void Clear() => m_datas.Clear();

    public void SetSelectSymbol(int symbol) => m_datas.ForEach(entry => entry.IsSelected = entry.SymbolType == symbol);
}

/// <summary>The symbols of all runes or of one kind, to choose from. Its owner hears of a click, and decides what is marked.</summary>
public sealed class UI_RuneSymbolFilter : BComponent
{
    private const int All = 0;

    /// <summary>All kinds, then the three of them. An entry stands in two lists, and is marked in both.</summary>
    private readonly RuneSymbolFilterDataSource[] m_dataSources = [new(), new(), new(), new()];
    /// <summary>
    /// Stays -1, which is no list, until SetShapeFilter runs; SetSymbolFilter and Choose use it as
    /// an array index.
    /// </summary>
    private int m_shapeFilter = -1;

    public UI_ScrollViewTemplate m_uiScrollView;

    public XAction<int> onClickFilter { get; } = new();

    public void Initialize()
    {
        m_uiScrollView.SetOnClickSlot((index, _) => Choose(index));
        // One object goes into all four lists, and its SymbolType stays 0, so selecting All marks
        // it.
        var all = new RuneSymbolFilter { Name = TextEnum.MESSAGE_UI_RuneSymbolFilter_01.Text(), IsSelected = true };
        foreach (var source in m_dataSources)
        {
            source.Clear();
            source.Add(all);
        }

        var symbols = RuneCategoryDataTable.instance;
        // Counts up to the number of rows, so it relies on symbols without gaps: with 1, 2 and 4
        // the count is 3, and 4 would be missed.
        for (var symbol = 1; symbol <= symbols.GetTotalCount(); symbol++)
        {
            if (symbols.GetData(symbol) is not { } row)
                continue;

            var entry = new RuneSymbolFilter { SymbolType = symbol, Name = row.Name };
            m_dataSources[All].Add(entry);
            // RUNE_OF_ATTACK lands in list 0 + 1 = 1, and the next two enum values in 2 and 3.
            // Other shapes appear only under all kinds.
            if (((E_ITEM_SUB_TYPE)row.Shape).IsRune())
                m_dataSources[row.Shape - (int)E_ITEM_SUB_TYPE.RUNE_OF_ATTACK + 1].Add(entry);
        }
    }

    public void SetShapeFilter(int index)
    {
        if (index == m_shapeFilter)
            return;

        m_shapeFilter = index;
        // Drops a mark left from an earlier visit or from another list that shares the entry.
        m_dataSources[index].SetSelectSymbol(All);
        m_uiScrollView.SetDataSource(m_dataSources[index]);
        m_uiScrollView.UpdateRect(true);
    }

    public void SetSymbolFilter(int symbolType)
    {
        m_dataSources[m_shapeFilter].SetSelectSymbol(symbolType);
        m_uiScrollView.UpdateRect(true);
    }

    private void Choose(int index)
    {
        if (m_dataSources[m_shapeFilter].GetFilterData(index) is { } entry)
            onClickFilter.DoEach(entry.SymbolType);
    }
}

public sealed class UI_RuneSymbolFilterSlot : ScrollViewSlot
{
    public Label m_name;
    public SceneObject m_selectTag;

    public override void UpdateView(object? data, bool isSelected)
    {
        Owner.Active = data is RuneSymbolFilter;
        if (data is RuneSymbolFilter filter)
            (m_name.Text, m_selectTag.Active) = (filter.Name, filter.IsSelected);
    }
}
