/*
 * Draws an item in a slot with a caption of name and count, or shows the placeholder when the item
 * is null. The click handler is attached while the icon is enabled and removed when it is
 * disabled.
 */
using Engine;

/// <summary>A reward with its name and count, or a placeholder where there is none. A click shows what it is.</summary>
public class UI_RewardIcon : ScrollViewSlot
{
    private string m_displayName = "";

    [Optional] public Label? m_rewardText;
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Image m_ItemSlotHolderDisable;
    public bool m_useItemName = true;

    public Label? RewardText => m_rewardText;

    /// <summary>
    /// Takes effect at the next UpdateView, which builds the caption.
    /// </summary>
    public void SetDisplayName(string name) => m_displayName = name;

    public void ShowRewardInfo(bool show) => ItemLooks.SetShown(m_rewardText, show);

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is ItemClient item)
            UpdateView(item, false);
    }

    public void UpdateView(ItemClient? item, bool createImmediate)
    {
        m_ItemSlotHolder.SetActiveObject(item is not null);
        ItemLooks.SetShown(m_ItemSlotHolderDisable, item is null);
        if (item is null)
            return;

        m_ItemSlotHolder.UpdateView(item, createImmediate, null);
        if (m_rewardText.Exists())
            (m_rewardText.Enabled, m_rewardText.Text) = (true, Caption(item));
    }

    protected virtual void itemSlotHolder_Click(ItemClient? item) => UI_RewardPopupUtility.ShowPopup(item, 0, true, null);

    /// <summary>
    /// Undoes the AddOnClick of WhenEnabled; without it, each new enabling would add the handler
    /// again.
    /// </summary>
    protected virtual void OnDisableEvent() => m_ItemSlotHolder.RemoveOnClick(itemSlotHolder_Click);

    protected override void WhenEnabled() => m_ItemSlotHolder.AddOnClick(itemSlotHolder_Click);

    protected override void WhenDisabled() => OnDisableEvent();

    private string Caption(ItemClient item)
    {
        var name = !m_useItemName ? "" : m_displayName.Length > 0 ? m_displayName : item.item_name;
        // Counts of 0 and 1 are not written. With no name the text would begin with a space, which
        // TrimStart takes off.
        return item.stack_count < 2 ? name : $"{name} x{ItemLooks.Number(item.stack_count)}".TrimStart();
    }
}
