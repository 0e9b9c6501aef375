using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

/// <summary>
/// A list or grid of any length over a few cells: only the places in view have one. It scrolls down by rows of
/// <see cref="m_slotLimitWidth"/>, or sideways by columns of <see cref="m_slotLimitHeight"/>.
/// </summary>
public abstract partial class ScrollGrid : UIBase
{
    /// <summary>Where idle cells wait, above the content.</summary>
    public static readonly Vector2 HIDE_POSITION = new(0, 1000);

    private const int Nothing = -1;
    private static readonly Vector2 TopLeft = new(0, 1);

    /// <summary>The data index that each cell shows, or <see cref="Nothing"/> when it is to be filled anew.</summary>
    private readonly List<int> shown = [];
    private Vector2 m_cellSize;
    private RectSlotResult m_currentViewSlotRect;
    private ScrollArea? m_ScrollRect;
    private bool m_isInited;

    /// <summary>What scrolls. The cells lie in it.</summary>
    public Box m_rectContent;
    public Box m_rectViewPort;

    /// <summary>Room before each cell.</summary>
    public Vector2 m_spacing;
    public int m_itemCount = 1;
    public int m_slotLimitWidth = 1;
    public int m_slotLimitHeight = 1;
    public bool m_isScrollWidth = true;

    /// <summary>Scrolls down; this goes before <see cref="m_isScrollWidth"/>.</summary>
    public bool m_isScrollHeight;

    /// <summary>An item keeps its cell while it is in view, so that only what comes into view is filled.</summary>
    public bool m_CircularUpdateMode;

    public int ItemCount => m_itemCount;

    private protected abstract Box? Prototype { get; }
    private protected abstract int CellCount { get; }

    /// <summary>More cells may be made when the view has grown; not if the screen knows its cells one by one.</summary>
    private protected virtual bool MayGrow => true;

    /// <summary>From cell to cell; nothing without a prototype, which leaves all cells idle.</summary>
    private Vector2 PitchNow => Prototype is var prototype && prototype.Exists() ? prototype.Size + m_spacing : Vector2.Zero;

    public override void OnAwake() => Begin();

    public void SetCircularUpdateMode(bool value) => m_CircularUpdateMode = value;

    public void Resize(int itemCount)
    {
        m_itemCount = itemCount;
        Resize();
    }

    public void Resize(int itemCount, int widthCount)
    {
        m_slotLimitWidth = widthCount;
        Resize(itemCount);
    }

    /// <summary>Fits the content to the number of items. The cells are filled anew, at the latest in the next frame.</summary>
    public virtual void Resize()
    {
        Begin();
        m_cellSize = PitchNow;
        for (var i = 0; i < CellCount; i++)
        {
            if (CellAt(i) is var cell && cell.Exists())
                cell.Size = m_cellSize - m_spacing;
        }

        m_rectContent.Size = m_cellSize * (m_isScrollHeight ? LinesFor(ref m_slotLimitWidth)
            : m_isScrollWidth ? Turn(LinesFor(ref m_slotLimitHeight))
            : Vector2.Zero);
        Forget();
        if (!m_currentViewSlotRect.CalcViewRectSlot(m_rectViewPort, m_rectContent, m_cellSize))
            UpdateRect(false);
    }

    /// <summary>Destroys the cells; they stay in the list's memory until <see cref="CreateSlot"/>.</summary>
    public void ClearSlot()
    {
        Begin();
        for (var i = 0; i < CellCount; i++)
        {
            if (CellAt(i) is var cell && cell.Exists() && cell != Prototype)
                cell.Owner.Destroy();
        }
    }

    /// <summary>Makes all cells again, after the prototype has changed.</summary>
    public void CreateSlot()
    {
        ClearSlot();
        ForgetCells();
        MakeCells();
        Resize();
    }

    /// <summary>Puts the cells in view in their places and fills them.</summary>
    /// <param name="forceUpdate">Also those that show the right item already.</param>
    public virtual void UpdateRect(bool forceUpdate) => Arrange(forceUpdate, forceUpdate);

    private protected abstract Box? CellAt(int index);

    private protected abstract void AddCell(SceneObject made);

    private protected abstract void ForgetCells();

    /// <param name="isNew">It showed something else before.</param>
    private protected abstract void Fill(int cell, int dataIndex, bool isNew);

    private protected virtual void Show(Box cell) { }

    private protected virtual void Hide(Box cell) => cell.Place = HIDE_POSITION;

    /// <summary>Has every cell filled at the next occasion.</summary>
    private protected void Forget()
    {
        // Not emptied: a row that is being filled may ask for this.
        CollectionsMarshal.AsSpan(shown).Fill(Nothing);
        Enabled = true;
    }

    /// <summary>Makes what is missing to fill the view, and one line more before and behind it.</summary>
    /// <param name="leastLines">The fewest lines along each way that it scrolls, if above 1.</param>
    private protected void MakeCells(int leastLines = 0)
    {
        var prototype = Prototype;
        if (!prototype.Exists())
            return;

        var pitch = PitchNow;
        var needed = Lines(m_rectViewPort.Width, pitch.X, m_isScrollWidth) * Lines(m_rectViewPort.Height, pitch.Y, m_isScrollHeight);
        while (CellCount < needed)
        {
            var made = prototype.Owner.Copy(m_rectContent.Owner);
            made.Active = true;
            var cell = Box.Of(made);
            (cell.AnchorMin, cell.AnchorMax, cell.Pivot, cell.Size) = (TopLeft, TopLeft, TopLeft, prototype.Size);
            AddCell(made);
            Hide(cell);
        }

        int Lines(float room, float step, bool scrolls)
        {
            if (step < 1)
                return 0;

            var lines = Math.Max(1, (int)(room / step)) + (scrolls ? 2 : 0);
            return scrolls && leastLines > 1 ? Math.Max(lines, leastLines) : lines;
        }
    }

    /// <summary>Fills what changed since the last frame, then sleeps until the next change.</summary>
    protected override void EachFrame()
    {
        Enabled = false;
        Arrange(false, false);
    }

    /// <summary>The list may be used by its screen before its own created hook has run.</summary>
    private protected void Begin()
    {
        if (m_isInited)
            return;

        m_isInited = true;
        m_ScrollRect = Owner.Get<ScrollArea>();
        if (m_ScrollRect.Exists())
        {
            m_ScrollRect.Content = m_rectContent;
            (m_ScrollRect.Horizontal, m_ScrollRect.Vertical) = (m_isScrollWidth, m_isScrollHeight);
            if (m_ScrollRect.VerticalBar.Exists())
                m_ScrollRect.VerticalBar.Owner.Active = m_isScrollHeight;
            m_ScrollRect.OnChange.Add(OnScrollMoved);
        }

        if (Prototype is var prototype && prototype.Exists())
        {
            if (prototype.Owner.Get<LayoutGroup>() is var layout && layout.Exists())
                layout.ArrangeNow();
            prototype.Owner.Active = false;
        }
        MakeCells();
        Resize();
        Scrolled = Vector2.Zero;
    }

    private void OnScrollMoved(Vector2 position)
    {
        if (PitchNow != m_cellSize)
            Resize();
        Arrange(false, false);
        TellPull(position.Y);
    }

    /// <summary>Gives the places in view their cells, the others rest.</summary>
    /// <param name="all">Fills also those that show the right item.</param>
    /// <param name="isNew">Fills them as if they had shown something else.</param>
    private protected void Arrange(bool all, bool isNew)
    {
        Begin();
        if (MayGrow)
            MakeCells();

        var count = CellCount;
        while (shown.Count < count)
            shown.Add(Nothing);

        m_currentViewSlotRect.CalcViewRectSlot(m_rectViewPort, m_rectContent, m_cellSize);
        var view = m_currentViewSlotRect;
        var cell = m_CircularUpdateMode && count > 0 ? (int)(FirstIndex(view) % count) : 0;
        var placed = 0;

        // A line that holds no item ends the list, so no more lines than cells need a look.
        for (var i = 0; i <= Math.Min(view.bottom - view.top, count); i++)
        {
            for (var j = 0; j <= Math.Min(view.right - view.left, count) && placed < count; j++)
            {
                if (!TryGetIndex(view.left + j, view.top + i, out var index))
                    continue;

                Put(cell, index, new(view.left + j, view.top + i), all, isNew);
                placed++;
                cell = (cell + 1) % count;
            }
        }

        for (; placed < count; placed++, cell = (cell + 1) % count)
        {
            shown[cell] = Nothing;
            if (CellAt(cell) is var idle && idle.Exists())
                Hide(idle);
        }
    }

    private void Put(int cell, int index, Vector2 place, bool all, bool isNew)
    {
        var box = CellAt(cell);
        if (!box.Exists())
            return;

        box.Place = new Vector2(1, -1) * (m_cellSize * place + m_spacing);
        Show(box);
        isNew |= shown[cell] != index;
        shown[cell] = index;
        if (!all && !isNew)
            return;

        try
        {
            Fill(cell, index, isNew);
        }
        catch (Exception exception)
        {
            // One faulty item costs only its own cell.
            Log.Exception(exception, box);
        }
    }

    private bool TryGetIndex(int column, int row, out int index)
    {
        var (line, place, limit) = m_isScrollHeight || !m_isScrollWidth ? (row, column, m_slotLimitWidth) : (column, row, m_slotLimitHeight);
        var found = (long)line * limit + place;
        index = (int)found;
        return !m_isScrollHeight && !m_isScrollWidth || place < limit && found < m_itemCount;
    }

    private long FirstIndex(in RectSlotResult view) =>
        m_isScrollHeight ? (long)view.top * m_slotLimitWidth + view.left
        : m_isScrollWidth ? (long)view.left * m_slotLimitHeight + view.top
        : 0;

    /// <summary>How many cells the content is wide and high, for a list that scrolls down.</summary>
    private Vector2 LinesFor(ref int limit)
    {
        var across = Math.Min(limit, m_itemCount);
        limit = Math.Max(1, limit);
        return new(Math.Max(0, across), (m_itemCount + limit - 1) / limit);
    }

    private static Vector2 Turn(Vector2 size) => new(size.Y, size.X);
}
