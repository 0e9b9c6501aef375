/*
 * Draws the slots of item sets from the SetItem data of the item. Each decorator tests for SetItem
 * itself, so for null or another kind of item it shows nothing. The grade, grade text and icon
 * decorators finish with Show, while the selected sign and the tags switch single widgets with
 * SetShown and return the outcome.
 */
using Engine;
using static ItemLooks;

// An item set has no name, icon or grade of its own, so its slots carry these decorators and no others.

public class UI_ItemExpressionSetItemGrade : UI_ItemExpression
{
    public Image m_Image;

    public override bool UpdateView(ItemClient? item)
    {
        if (item is SetItem set)
            m_Image.Sprite = ItemDataTable.GetGradeSprite(set.SetItem_Grade);
        return Show(item is SetItem);
    }
}

public class UI_ItemExpressionSetItemGradeText : UI_ItemExpression
{
    public Label m_Text;

    public override bool UpdateView(ItemClient? item)
    {
        if (item is SetItem { SetItem_Grade: var grade })
            SetText(m_Text, ItemDataTable.GetGradeText(grade), ItemDataTable.GetGradeColor(grade, E_ITEM_SUB_TYPE.NONE));
        return Show(item is SetItem);
    }
}

public class UI_ItemExpressionSetItemIcon : UI_ItemExpression
{
    public Image m_ImageIcon;

    public override bool UpdateView(ItemClient? item)
    {
        // A set index without a row gives a null name, and the decorator is still shown.
        if (item is SetItem set)
            SetSprite(m_ImageIcon, ItemSetDataTable.instance.GetSetItem(set.SetItem_Index)?.IconName);
        return Show(item is SetItem);
    }
}

public class UI_ItemExpressionSetItemSelected : UI_ItemExpression
{
    public Image m_Image;

    public override bool UpdateView(ItemClient? item) => SetShown(m_Image, item is SetItem { SetItem_Selected: true });
}

public class UI_ItemExpressionSetItemTags : UI_ItemExpression
{
    public Label m_TextStatus;
    public Image m_ImageNew, m_ImageDisable;

    /// <summary>
    /// The single | matters: with || the first tag shown would skip the rest and leave them as the
    /// last item set them. The pattern for m_ImageDisable also keeps it off for null.
    /// </summary>
    public override bool UpdateView(ItemClient? item) =>
        SetShown(m_TextStatus, item is SetItem { SetItem_Applied: true })
        | SetShown(m_ImageNew, item is SetItem { SetItem_New: true })
        | SetShown(m_ImageDisable, item is SetItem { Setitem_Enabled: false });
}

/// <summary>
/// Adds nothing to its base, so a change there changes both kinds.
/// </summary>
public sealed class UI_ItemThumbnailDecoSetItemGrade : UI_ItemExpressionSetItemGrade;

public sealed class UI_ItemThumbnailDecoSetItemGradeText : UI_ItemExpressionSetItemGradeText;

public sealed class UI_ItemThumbnailDecoSetItemIcon : UI_ItemExpressionSetItemIcon;

public sealed class UI_ItemThumbnailDecoSetItemSelected : UI_ItemExpressionSetItemSelected;

public sealed class UI_ItemThumbnailDecoSetItemTags : UI_ItemExpressionSetItemTags;
