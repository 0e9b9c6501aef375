using Engine;

/// <summary>The stones that are set into an item. It grows with their number, so it serves a wing's five as well.</summary>
public sealed class UI_SoulStoneTooltip : BComponent
{
    public UI_SoulStoneTooltip_Element[] m_defaultElements = [];

    public void UpdateView(InvenItemClient? item)
    {
        SetActiveObject(item?.EquippedSoulStoneCount > 0);
        foreach (var (socket, line) in m_defaultElements.Index())
            line.DefaultUpdate(item?.GetSoulStone(socket));
    }

    public void OnClick_Close() => SetActiveObject(false);
}

public sealed class UI_SoulStoneTooltip_Element : BComponent
{
    public Label m_name;
    public UI_ItemSlotHolder m_slot;
    public UI_ItemStatusList m_status;

    public void DefaultUpdate(InvenItemClient? item)
    {
        SetActiveObject(item?.itemData.Type == E_ITEM_TYPE.SOULSTONE);
        if (item is null || !Owner.Active)
            return;

        (m_name.Text, m_name.Color) = (item.Name, item.grade_color);
        m_slot.UpdateView(item, createImmediate: true, null);
        m_status.UpdateView_Status(item, null, isPictorial: false);
    }
}
