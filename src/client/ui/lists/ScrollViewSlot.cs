/// <summary>A row or cell of a <see cref="UI_ScrollViewTemplate"/>. It shows one item after the other.</summary>
public class ScrollViewSlot : BComponent
{
    /// <summary>Set by the list, and called with this slot when it is clicked.</summary>
    public Action<ScrollViewSlot>? m_OnClickSlot;

    /// <summary>For a second button in the row.</summary>
    public Action<ScrollViewSlot>? m_OnClickSlotSub;

    internal int DataIndex { get; set; } = -1;

    /// <param name="data">The item from the list's source.</param>
    public virtual void UpdateView(object? data, bool isSelected) { }

    public void RaiseClick() => m_OnClickSlot?.Invoke(this);

    public void RaiseClickSub() => m_OnClickSlotSub?.Invoke(this);
}
