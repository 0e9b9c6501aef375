/*
 * Draws an item's icon over its grade sprite, with a converted background and optional moonstone
 * stars; the overloads call down from moonstone to definition to plain name and grade, and the
 * plain one does the common drawing.
 */
using Engine;

/// <summary>The icon of an item in the frame of its grade.</summary>
public sealed class UI_ItemIcon : BComponent
{
    public Image m_imgGrade;
    public Image m_imgIcon;
    public UI_ItemExpressionConvertedBack m_imgConvertBack;
    [Optional] public UI_ItemExpressionMoonstoneRarity? m_ItemExpressionMoonstoneRarity;

    public void UpdateView(string iconName, int grade)
    {
        m_imgGrade.Sprite = ItemDataTable.GetGradeSprite(grade);
        ItemLooks.SetSprite(m_imgIcon, iconName, resourcesFirst: true);
        HideViewMoonstoneRarity();
    }

    public void UpdateView(ItemDataBlock.Handle itemData)
    {
        m_imgConvertBack.UpdateView(itemData);
        UpdateView(itemData.IconName, itemData.grade);
    }

    public void UpdateViewMoonstone(ItemDataBlock.Handle itemData)
    {
        UpdateView(itemData);
        // Must come after the call above, since the plain overload ends by hiding the stars.
        UpdateViewMoonstoneRarity(itemData);
    }

    /// <summary>Shows the stars of a moonstone.</summary>
    public void UpdateViewMoonstoneRarity(ItemDataBlock.Handle itemData)
    {
        // Templates without stars leave the field empty.
        if (m_ItemExpressionMoonstoneRarity.Exists())
            m_ItemExpressionMoonstoneRarity.UpdateViewByItemData(itemData);
    }

    public void HideViewMoonstoneRarity() => ItemLooks.SetShown(m_ItemExpressionMoonstoneRarity, false);
}
