using Engine;

/// <summary>Tells of one kind of item that the player got.</summary>
public sealed class UI_AlarmGetItem : UIPopupTween
{
    /// <summary>In place of a time: only what is shown changes.</summary>
    public const float StaysAsItIs = -1;

    private const string Dots = "...";
    private const string ColorTag = "<color=";
    private const string ColorEnd = "</color>";

    public UI_ItemIcon m_itemIcon;
    public Label m_itemNameText;
    public Label m_itemCountText;

    /// <param name="delay">Seconds until it begins to close.</param>
    /// <param name="itemIndex">0 for something that is in no bag.</param>
    public void UpdateView(int count, string itemName, string iconName, int grade, float delay, int itemIndex)
    {
        SetItemNameText(itemName);
        m_itemNameText.Color = ItemDataTable.GetGradeColor(grade, E_ITEM_SUB_TYPE.NONE);
        m_itemCountText.Text = count > 1 ? count.ToString() : "";
        m_itemIcon.UpdateView(iconName, grade);
        if (itemIndex > 0)
            m_itemIcon.UpdateViewMoonstoneRarity(ItemDataTable.instance.GetItemFromPool((uint)itemIndex));
        if (delay <= StaysAsItIs)
            return;

        // Also when it was hidden before it had closed.
        Reopen();
        Tweens.StopTagged(m_itemIcon);
        Tweens.Call(delay, Close).Tagged(m_itemIcon);
    }

    /// <summary>Fills it without opening it.</summary>
    public void UpdateView(int count, ItemDataBlock.Handle itemData)
    {
        UpdateView(count, itemData.ItemName, itemData.IconName, itemData.grade, StaysAsItIs, itemData.Index);
        m_itemNameText.Color = ItemDataTable.GetGradeColor(itemData.grade, itemData.SubType);
    }

    protected override void WhenDestroyed()
    {
        Tweens.StopTagged(m_itemIcon);
        base.WhenDestroyed();
    }

    /// <summary>Cuts a name that is too long, and never a tag of it.</summary>
    private void SetItemNameText(string name)
    {
        m_itemNameText.Text = name;
        for (var length = name.Length - 2; length >= 0 && m_itemNameText.PreferredHeight > m_itemNameText.Box.Height; length--)
        {
            var start = name[..length];
            if (start.LastIndexOf('<') > start.LastIndexOf('>'))
                continue;

            var isColored = start.LastIndexOf(ColorTag, StringComparison.Ordinal) > start.LastIndexOf(ColorEnd, StringComparison.Ordinal);
            m_itemNameText.Text = start + (isColored ? ColorEnd : "") + Dots;
        }
    }
}
