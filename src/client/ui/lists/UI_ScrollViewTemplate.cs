using Engine;

/// <summary>
/// The list of most screens. Give it its items, by <see cref="SetData"/> or <see cref="SetDataSource"/>: its rows are
/// <see cref="ScrollViewSlot"/>s then. Or fill the rows yourself: <see cref="SetUpdateRectDelegate"/>.
/// </summary>
public class UI_ScrollViewTemplate : ScrollGrid
{
    private readonly List<Box> m_cellRectList = [];
    private IDataSource? m_DataSource;
    private int m_SelectedDataIndex = -1;
    private Action<int, object?>? m_OnClickSlot;
    private Action<int>? m_OnClickSlotSub;
    private OnUpdateRectDelegate? m_onUpdateRectDelegate;
    private Action<int, int>? m_onUpdateItemDelegate;

    /// <summary>The row that is copied; when missing, what lies beside the content.</summary>
    [Optional] public Box? m_proto;

    /// <param name="indexUI">Of the cell, as in <see cref="Children"/>.</param>
    public delegate void OnUpdateRectDelegate(int indexUI, int indexData);

    /// <summary>The cells. A destroyed one stays among them until <see cref="ScrollGrid.CreateSlot"/>.</summary>
    public IReadOnlyList<Box> Children
    {
        get
        {
            Begin();
            return m_cellRectList;
        }
    }

    private protected override Box? Prototype => m_proto.Exists() ? m_proto : m_proto = FindPrototype();
    private protected override int CellCount => m_cellRectList.Count;
    private protected override bool MayGrow => m_onUpdateRectDelegate is null && m_onUpdateItemDelegate is null;

    /// <summary>Makes the cells that the view has room for.</summary>
    public void Initialize()
    {
        Begin();
        MakeCells();
        Resize();
    }

    /// <summary>Shows these items, as they are now.</summary>
    public void SetData<T>(IEnumerable<T> items)
    {
        var source = new ScrollViewDataSource<T>();
        source.AddRange(items);
        SetDataSource(source);
        UpdateRect(true);
    }

    /// <summary>Shows the items of a source. After they have changed, do it again or call <see cref="UpdateRect"/>.</summary>
    public void SetDataSource(IDataSource? dataSource)
    {
        m_DataSource = dataSource;
        Resize(dataSource?.GetTotalCount() ?? 0);
    }

    /// <summary>Has the screen fill each cell, in place of a data source.</summary>
    public void SetUpdateRectDelegate(OnUpdateRectDelegate? onUpdateRect)
    {
        m_onUpdateRectDelegate = onUpdateRect;
        Forget();
    }

    /// <summary>Has the screen told of each cell that shows another item than before.</summary>
    public void SetUpdateItemDelegate(Action<int, int>? onUpdateItem)
    {
        m_onUpdateItemDelegate = onUpdateItem;
        Forget();
    }

    public override void UpdateRect(bool forceUpdate) => Arrange(true, forceUpdate);

    /// <param name="onClick">Gets the data index and the item.</param>
    public void SetOnClickSlot(Action<int, object?>? onClick) => m_OnClickSlot = onClick;

    public void SetOnClickSlotSub(Action<int>? onClick) => m_OnClickSlotSub = onClick;

    public void OnClickSlot(ScrollViewSlot slot)
    {
        if (slot.DataIndex >= 0)
            m_OnClickSlot?.Invoke(slot.DataIndex, m_DataSource?.GetData(slot.DataIndex));
    }

    public void OnClickSlotSub(ScrollViewSlot slot)
    {
        if (slot.DataIndex >= 0)
            m_OnClickSlotSub?.Invoke(slot.DataIndex);
    }

    /// <summary>The item that a cell shows; -1 when it never showed one.</summary>
    public int GetDataIndexOf(ScrollViewSlot slot)
    {
        if (slot.DataIndex < 0)
            CrashReporter.instance.Log("UI_ScrollViewTemplate.GetDataIndexOf(ScrollViewSlot) : given slot not found");
        return slot.DataIndex;
    }

    public void UpdateSlotDataIndex(ScrollViewSlot slot, int indexData) => slot.DataIndex = indexData;

    public void UpdateSlotDataIndexByIndexUI(int indexUI, int indexData)
    {
        if (GetSlotByIndexUI<ScrollViewSlot>(indexUI) is var slot && slot.Exists())
            slot.DataIndex = indexData;
    }

    public void OnUpdateRect(int indexUI, int indexData, bool isSelected)
    {
        UpdateSlotDataIndexByIndexUI(indexUI, indexData);
        if (GetSlotByIndexUI<ScrollViewSlot>(indexUI) is var slot && slot.Exists())
            slot.UpdateView(m_DataSource?.GetData(indexData), isSelected);
    }

    /// <summary>Marks an item, at the latest in the next frame. False when there is no such item.</summary>
    public bool SetSelectedDataIndex(int index)
    {
        if (index < 0 || m_DataSource is null || index >= m_DataSource.GetTotalCount())
            return false;

        Select(index);
        return true;
    }

    public void InitializeSelectedDataIndex() => Select(-1);

    /// <summary>The component of a class on each cell, null where there is none.</summary>
    public T?[] GetItems<T>() where T : class => [.. Children.Select(static cell => Part<T>(cell))];

    public void GetItems<T>(List<T?> items) where T : class
    {
        foreach (var cell in Children)
            items.Add(Part<T>(cell));
    }

    public T? GetSlotByIndexUI<T>(int indexUI) where T : class =>
        (uint)indexUI < (uint)Children.Count ? Part<T>(m_cellRectList[indexUI]) : null;

    private protected override Box? CellAt(int index) => m_cellRectList[index];

    private protected override void ForgetCells() => m_cellRectList.Clear();

    private protected override void AddCell(SceneObject made)
    {
        m_cellRectList.Add(Box.Of(made));
        if (made.Get<ScrollViewSlot>() is var slot && slot.Exists())
            (slot.m_OnClickSlot, slot.m_OnClickSlotSub) = (OnClickSlot, OnClickSlotSub);
    }

    private protected override void Show(Box cell) => cell.Owner.Active = true;

    private protected override void Hide(Box cell)
    {
        cell.Owner.Active = false;
        base.Hide(cell);
    }

    private protected override void Fill(int cell, int dataIndex, bool isNew)
    {
        if (m_onUpdateRectDelegate is null && m_DataSource is not null)
            OnUpdateRect(cell, dataIndex, dataIndex == m_SelectedDataIndex);
        else
            UpdateSlotDataIndexByIndexUI(cell, dataIndex);

        m_onUpdateRectDelegate?.Invoke(cell, dataIndex);
        if (isNew)
            m_onUpdateItemDelegate?.Invoke(cell, dataIndex);
    }

    private void Select(int index)
    {
        if (m_SelectedDataIndex == index)
            return;

        m_SelectedDataIndex = index;
        Forget();
    }

    private static T? Part<T>(Box cell) where T : class => cell.Exists() ? cell.Owner.Get<T>() : null;

    private Box? FindPrototype()
    {
        foreach (var child in m_rectViewPort.Owner.Children)
        {
            if (child != m_rectContent.Owner && child.Placement is Box box)
                return box;
        }
        return null;
    }
}
