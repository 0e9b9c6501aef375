using Engine;

/// <summary>
/// A list whose items and rows have types of their own. All rows get one shared value besides.
/// The screen's own list class derives from it and keeps the rows.
/// </summary>
public abstract class XScrollView<TData, TSharedData> : ScrollGrid
{
    private XScrollViewDataSource<TData>? m_DataSource;
    private Action<int, TData?>? m_OnClickSlot;
    private TSharedData? sharedData;

    /// <summary>The row that is copied.</summary>
    public abstract XScrollViewSlot Proto { get; }

    public abstract int Count { get; }

    /// <summary>Given to all rows.</summary>
    public TSharedData SharedData
    {
        set
        {
            sharedData = value;
            for (var i = 0; i < Count; i++)
                GetAt(i).SetSharedData(value);
        }
    }

    private protected override Box? Prototype => Proto.Exists() ? Proto.rectTransform : null;
    private protected override int CellCount => Count;

    public abstract void Add(XScrollViewSlot slot);

    public abstract XScrollViewSlot GetAt(int index);

    /// <summary>Forgets the rows; it does not destroy them.</summary>
    public abstract void Clear();

    public void Initialize(int minCount) => CreateInsufficientSlot(minCount);

    /// <summary>Makes the rows that the view has room for, or a number of lines if that is more.</summary>
    public void CreateInsufficientSlot(int minCount)
    {
        Begin();
        MakeCells(minCount);
        Resize();
    }

    /// <summary>Shows the items of a source. After they have changed, do it again or call <see cref="ScrollGrid.UpdateRect"/>.</summary>
    public void SetDataSource(XScrollViewDataSource<TData>? dataSource)
    {
        m_DataSource = dataSource;
        Resize(dataSource?.GetTotalCount() ?? 0);
    }

    public void SetOnClickSlot(Action<int, TData?>? onClick) => m_OnClickSlot = onClick;

    public void OnClickSlot(XScrollViewSlot slot)
    {
        if (slot.DataIndex >= 0)
            m_OnClickSlot?.Invoke(slot.DataIndex, m_DataSource is null ? default : m_DataSource.GetData(slot.DataIndex));
    }

    /// <summary>The item that a row showed last; -1 when it never showed one.</summary>
    public int GetDataIndexOf(XScrollViewSlot slot) => slot.DataIndex;

    public void UpdateSlotDataIndex(XScrollViewSlot slot, int indexData) => slot.DataIndex = indexData;

    public XScrollViewSlot? GetSlotByIndexUI(int indexUI) => (uint)indexUI < (uint)Count ? GetAt(indexUI) : null;

    /// <summary>The row that showed an item last, also when it is out of view by now.</summary>
    public XScrollViewSlot? GetSlotByDataIndex(int dataIndex)
    {
        for (var i = 0; i < Count; i++)
        {
            if (GetAt(i) is var slot && slot.DataIndex == dataIndex)
                return slot;
        }
        return null;
    }

    public void GetItems(List<XScrollViewSlot> slots)
    {
        for (var i = 0; i < Count; i++)
            slots.Add(GetAt(i));
    }

    public void OnUpdateRect(int indexUI, int indexData)
    {
        var slot = GetSlotByIndexUI(indexUI);
        if (!slot.Exists())
            return;

        slot.DataIndex = indexData;
        slot.UpdateView(m_DataSource is null ? default : m_DataSource.GetData(indexData));
    }

    private protected override Box? CellAt(int index) => GetAt(index) is var slot && slot.Exists() ? slot.rectTransform : null;

    private protected override void ForgetCells() => Clear();

    private protected override void AddCell(SceneObject made)
    {
        var slot = made.Get<XScrollViewSlot>()!;
        slot.SetOnClickSlot(OnClickSlot);
        slot.m_SharedData = sharedData;
        Add(slot);
    }

    private protected override void Fill(int cell, int dataIndex, bool isNew)
    {
        if (m_DataSource is not null)
            OnUpdateRect(cell, dataIndex);
    }

    /// <summary>A row. It shows one item after the other.</summary>
    public abstract class XScrollViewSlot : BComponent
    {
        public OnClick? m_OnClickSlot;
        public TSharedData? m_SharedData;

        public delegate void OnClick(XScrollViewSlot sender);

        internal int DataIndex { get; set; } = -1;

        public void SetSharedData(TSharedData parent) => m_SharedData = parent;

        public void SetOnClickSlot(OnClick? onClick) => m_OnClickSlot = onClick;

        public virtual void UpdateView(TData? data) { }

        public void RaiseClick() => m_OnClickSlot?.Invoke(this);
    }
}

/// <summary>A list whose rows share nothing.</summary>
public abstract class XScrollView<TData> : XScrollView<TData, bool>;
