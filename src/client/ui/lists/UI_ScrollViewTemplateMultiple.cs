using System.Numerics;
using Engine;

/// <summary>
/// A list of items of several classes, each shown by rows of its own kind and size. A row keeps its item while that is
/// in view.
/// </summary>
public class UI_ScrollViewTemplateMultiple : UIBase
{
    private readonly Dictionary<Type, SlotPrefabData> m_SlotPrefabDataDictionary = [];
    private readonly List<object> m_DataSources = [];

    /// <summary>Where each item starts, counted from the start of the content.</summary>
    private readonly List<float> m_PositionDatas = [];
    private List<UI_ScrollViewTemplateMultipleSlot?> m_CurrentSlots = [];
    private List<UI_ScrollViewTemplateMultipleSlot?> m_TempSlots = [];
    private ViewRectSlot m_currentViewRectSlot;
    private PullWatch pull;
    private ScrollArea m_ScrollRect;
    private bool m_IsInitialized;
    private Action<UI_ScrollViewTemplateMultipleSlot>? m_OnClickSlotDelegate;

    public Box m_RectViewPort;
    public Box m_RectContent;

    public ScrollType m_ScrollType = ScrollType.Vertical;

    /// <summary>The kinds of rows. Without any, the rows that stand beside the content, each as large as it is.</summary>
    public SlotPrefabData[] m_SlotPrefabDatas = [];

    /// <summary>Room after each row that does not say its own.</summary>
    public float Spacing;

    public enum ScrollType
    {
        Horizontal = 0,
        Vertical = 1,
    }

    /// <summary>The list was pulled over its start, or over its end.</summary>
    public XAction OnMinBounce { get; } = new();
    public XAction OnMaxBounce { get; } = new();

    /// <summary>How far the content is scrolled.</summary>
    public float ContentPosition
    {
        get => IsVertical ? m_RectContent.Place.Y : -m_RectContent.Place.X;
        set => m_RectContent.Place = IsVertical ? m_RectContent.Place with { Y = value } : m_RectContent.Place with { X = -value };
    }

    public float ContentSize => Along(m_RectContent.Size);
    public float ViewPortSize => Along(m_RectViewPort.Size);

    private bool IsVertical => m_ScrollType == ScrollType.Vertical;

    public override void OnAwake() => Begin();

    /// <summary>Shows a copy of the list. Items that no row is for are left out.</summary>
    public void SetDataSource(IEnumerable<object> dataSource)
    {
        m_DataSources.Clear();
        m_DataSources.AddRange(dataSource);
        Resize();
    }

    public void Resize()
    {
        Begin();
        m_DataSources.RemoveAll(item => !m_SlotPrefabDataDictionary.ContainsKey(item.GetType()));
        m_PositionDatas.Clear();
        var offset = 0f;
        foreach (var item in m_DataSources)
        {
            var kind = m_SlotPrefabDataDictionary[item.GetType()];
            m_PositionDatas.Add(offset);
            offset += kind.Size + kind.Spacing;
        }

        var size = m_RectContent.Size;
        m_RectContent.Size = IsVertical ? size with { Y = offset } : size with { X = offset };
        UpdateRect(true);
    }

    /// <summary>Puts the rows in view in their places.</summary>
    /// <param name="force">Fills also those that show the right item.</param>
    public void UpdateRect(bool force)
    {
        Begin();
        var range = CalculateViewRectSlot();
        if (range == m_currentViewRectSlot && !force)
            return;

        m_currentViewRectSlot = range;
        m_TempSlots.Clear();
        var last = Math.Min(range.Max, m_DataSources.Count - 1);
        for (var i = range.Min; i <= last; i++)
            m_TempSlots.Add(Take(m_CurrentSlots, i, static (slot, item) => slot.Data == item));
        for (var i = range.Min; i <= last; i++)
        {
            var slot = m_TempSlots[i - range.Min];
            if (!slot.Exists())
                slot = Take(m_CurrentSlots, i, static (slot, item) => slot.DataType == item.GetType());
            if (!slot.Exists())
                slot = Wake(i);
            m_TempSlots[i - range.Min] = slot;
            Put(slot, i, force);
        }

        foreach (var slot in m_CurrentSlots)
        {
            if (slot.Exists())
                Retire(slot);
        }
        m_CurrentSlots.Clear();
        (m_CurrentSlots, m_TempSlots) = (m_TempSlots, m_CurrentSlots);
    }

    /// <summary>The first and the last item in view.</summary>
    public ViewRectSlot CalculateViewRectSlot()
    {
        var first = m_PositionDatas.BinarySearch(ContentPosition);
        var behind = m_PositionDatas.BinarySearch(ContentPosition + ViewPortSize);
        return new(Math.Max(0, first < 0 ? ~first - 1 : first), Math.Max(0, (behind < 0 ? ~behind : behind) - 1));
    }

    public void SetOnClickSlotDelegate(Action<UI_ScrollViewTemplateMultipleSlot>? onClick)
    {
        m_OnClickSlotDelegate = onClick;
        foreach (var slot in m_CurrentSlots)
            slot!.m_OnClickSlotDelegate = onClick;
    }

    /// <summary>Puts the start of an item at the start of the view, as far as the list goes.</summary>
    public void ScrollToDataIndex(int index)
    {
        if ((uint)index < (uint)m_PositionDatas.Count)
            ScrollTo(m_PositionDatas[index]);
    }

    public void ScrollToMin() => ScrollToDataIndex(0);

    public void ScrollToMax() => ScrollToDataIndex(m_DataSources.Count - 1);

    public void ScrollToData(object data) => ScrollToDataIndex(m_DataSources.IndexOf(data));

    /// <summary>Brings an item into view.</summary>
    /// <param name="fitToMin">Puts it at the start of the view, also if it is seen already.</param>
    /// <param name="fitToMax">The same with the end.</param>
    public void Ensure(int index, bool fitToMin, bool fitToMax) => Ensure(index, index, fitToMin, fitToMax);

    public void Ensure(object data, bool fitToMin, bool fitToMax) => Ensure(data, data, fitToMin, fitToMax);

    public void Ensure(object minData, object maxData, bool fitToMin, bool fitToMax) =>
        Ensure(m_DataSources.IndexOf(minData), m_DataSources.IndexOf(maxData), fitToMin, fitToMax);

    /// <summary>Brings the items from one to another into view, by the shorter way.</summary>
    public void Ensure(int minIndex, int maxIndex, bool fitToMin, bool fitToMax)
    {
        if (m_DataSources.Count == 0)
            return;

        minIndex = Math.Clamp(minIndex, 0, m_DataSources.Count - 1);
        maxIndex = Math.Clamp(maxIndex, minIndex, m_DataSources.Count - 1);
        var (at, room) = (ContentPosition, Math.Min(ContentSize, ViewPortSize));
        var toMin = m_PositionDatas[minIndex] - at;
        var toMax = m_PositionDatas[maxIndex] + m_SlotPrefabDataDictionary[m_DataSources[maxIndex].GetType()].Size - at - room;
        toMin = toMin < 0 || fitToMin ? toMin : 0;
        toMax = toMax > 0 || fitToMax ? toMax : 0;
        var way = toMin == 0 || toMax != 0 && Math.Abs(toMin) > Math.Abs(toMax) ? toMax : toMin;
        if (way != 0)
            ScrollTo(at + way);
    }

    /// <summary>The row that shows an item; null while it is out of view.</summary>
    public UI_ScrollViewTemplateMultipleSlot? GetSlot(object data) => m_CurrentSlots.Find(slot => slot!.Data == data);

    public UI_ScrollViewTemplateMultipleSlot? GetSlot(int index) =>
        (uint)index < (uint)m_DataSources.Count ? GetSlot(m_DataSources[index]) : null;

    private void Begin()
    {
        if (m_IsInitialized)
            return;

        m_IsInitialized = true;
        m_ScrollRect = Owner.Get<ScrollArea>()!;
        m_ScrollRect.Content = m_RectContent;
        (m_ScrollRect.Horizontal, m_ScrollRect.Vertical) = (!IsVertical, IsVertical);
        m_ScrollRect.OnChange.Add(OnScrollMoved);

        // The content begins at the start of the view and is as broad as that.
        (m_RectContent.AnchorMin, m_RectContent.AnchorMax, m_RectContent.Pivot) = IsVertical
            ? (Vector2.UnitY, Vector2.One, new Vector2(0.5f, 1))
            : (Vector2.Zero, Vector2.UnitY, new Vector2(0, 0.5f));
        (m_RectContent.Place, m_RectContent.ExtraSize) = (Vector2.Zero, Vector2.Zero);

        if (m_SlotPrefabDatas.Length == 0)
        {
            var rows = m_RectViewPort.Owner.GetAllBelow<UI_ScrollViewTemplateMultipleSlot>(inactiveToo: true);
            m_SlotPrefabDatas = [.. rows.Select(row => new SlotPrefabData { Prefab = row, Spacing = Spacing })];
        }
        foreach (var kind in m_SlotPrefabDatas)
        {
            if (m_SlotPrefabDataDictionary.TryAdd(kind.Prefab.DataType, kind))
                MakeRows(kind);
        }
    }

    /// <summary>The most that can be in view at once. The prototype is none of them, as a copy would keep what a row has filled in.</summary>
    private void MakeRows(SlotPrefabData kind)
    {
        var box = kind.Prefab.rectTransform;
        if (kind.Prefab.Owner.Get<LayoutGroup>() is var layout && layout.Exists())
            layout.ArrangeNow();
        var size = box.Size;
        if (kind.Size < 1)
            kind.Size = Math.Max(1, Along(size));

        kind.Prefab.Owner.Active = false;
        kind.Prefab.Owner.SetParent(m_RectContent.Owner);
        (box.AnchorMin, box.AnchorMax, box.Pivot) = IsVertical
            ? (box.AnchorMin with { Y = 1 }, box.AnchorMax with { Y = 1 }, box.Pivot with { Y = 1 })
            : (box.AnchorMin with { X = 0 }, box.AnchorMax with { X = 0 }, box.Pivot with { X = 0 });
        box.Size = size;
        for (var i = (int)MathF.Ceiling(ViewPortSize / kind.Size); i >= 0; i--)
            kind.Idle.Push(Copy(kind));
    }

    private UI_ScrollViewTemplateMultipleSlot Copy(SlotPrefabData kind) =>
        kind.Prefab.Owner.Copy(m_RectContent.Owner).Get<UI_ScrollViewTemplateMultipleSlot>()!;

    private UI_ScrollViewTemplateMultipleSlot? Take(
        List<UI_ScrollViewTemplateMultipleSlot?> slots, int index, Func<UI_ScrollViewTemplateMultipleSlot, object, bool> fits)
    {
        for (var i = 0; i < slots.Count; i++)
        {
            var slot = slots[i];
            if (!slot.Exists() || !fits(slot, m_DataSources[index]))
                continue;

            slots[i] = null;
            return slot;
        }
        return null;
    }

    private UI_ScrollViewTemplateMultipleSlot Wake(int index)
    {
        var kind = m_SlotPrefabDataDictionary[m_DataSources[index].GetType()];
        var slot = kind.Idle.TryPop(out var idle) && idle.Exists() ? idle : Copy(kind);
        slot.Owner.Active = true;
        slot.m_OnClickSlotDelegate = m_OnClickSlotDelegate;
        return slot;
    }

    private void Put(UI_ScrollViewTemplateMultipleSlot slot, int index, bool force)
    {
        var box = slot.rectTransform;
        box.Place = IsVertical ? box.Place with { Y = -m_PositionDatas[index] } : box.Place with { X = m_PositionDatas[index] };
        slot.SetData(m_DataSources[index], force);
    }

    private void Retire(UI_ScrollViewTemplateMultipleSlot slot)
    {
        slot.SetData(null, false);
        slot.m_OnClickSlotDelegate = null;
        slot.Owner.Active = false;
        m_SlotPrefabDataDictionary[slot.DataType].Idle.Push(slot);
    }

    private void ScrollTo(float position)
    {
        m_ScrollRect.Stop();
        ContentPosition = Math.Clamp(position, 0, Math.Max(0, ContentSize - ViewPortSize));
        UpdateRect(false);
    }

    private void OnScrollMoved(Vector2 position)
    {
        UpdateRect(false);
        var over = pull.Follow(IsVertical ? position.Y : 1 - position.X);
        if (over < 0)
            OnMaxBounce.DoEach();
        else if (over > 0)
            OnMinBounce.DoEach();
    }

    private float Along(Vector2 size) => IsVertical ? size.Y : size.X;

    public readonly record struct ViewRectSlot(int Min, int Max);

    /// <summary>A kind of row.</summary>
    [Record]
    public sealed class SlotPrefabData
    {
        public UI_ScrollViewTemplateMultipleSlot Prefab;

        /// <summary>Its extent along the list; 0 takes that of the row as it stands in the template.</summary>
        public float Size;

        /// <summary>Room after it.</summary>
        public float Spacing;

        internal Stack<UI_ScrollViewTemplateMultipleSlot> Idle { get; } = [];
    }
}
