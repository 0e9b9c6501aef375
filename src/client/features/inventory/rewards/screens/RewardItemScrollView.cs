/*
 * Shows rewards in a scroll view, each paired with a flag that says whether it was received. The
 * view keeps the slots handed to Add; a slot draws its reward, switches the received mark on or
 * off, and raises its own click when its item holder is clicked.
 */
using Engine;

public readonly record struct RewardItemSlotData(RewardItem RewardItem, bool Received);

/// <summary>A list of rewards in which those that were received are marked.</summary>
public sealed class RewardItemScrollView : XScrollView<RewardItemSlotData>
{
    /// <summary>
    /// Holds slots and not data, so Count is the number of slots.
    /// </summary>
    private readonly List<XScrollViewSlot> m_CellRectList = [];

    public RewardItemScrollViewSlot m_Proto;

    public override XScrollViewSlot Proto => m_Proto;
    public override int Count => m_CellRectList.Count;

    public override void Add(XScrollViewSlot slot) => m_CellRectList.Add(slot);

    public override XScrollViewSlot GetAt(int index) => m_CellRectList[index];

    public override void Clear() => m_CellRectList.Clear();
}

public sealed class RewardItemScrollViewSlot : RewardItemScrollView.XScrollViewSlot
{
    public UI_ItemSlotHolder m_ItemSlot;
    public SceneObject m_Received;

    public override void UpdateView(RewardItemSlotData data)
    {
        m_ItemSlot.UpdateView(data.RewardItem);
        m_Received.Active = data.Received;
    }

    protected override void WhenStarted() => m_ItemSlot.AddOnClick(_ => RaiseClick());
}
