/*
 * Draws single aspects of an item, such as its frame, icon, level, tag or selection, for screens
 * that call UpdateView themselves. Nothing is returned, so each class sets its texts and switches
 * its parts directly on every call. A null item is valid input and ends in empty texts or in parts
 * that are switched off. The frame shares its drawing with UI_ItemExpressionFrame, which keeps the
 * two alike.
 */
using Engine;
using static ItemLooks;

/// <summary>A plain decorator that no slot collects: the screen that has one draws it.</summary>
public abstract class UI_ItemThumbnailDeco : BComponent
{
    public abstract void UpdateView(ItemClient? item);
}

public sealed class UI_ItemThumbnailDecoFrame : UI_ItemThumbnailDeco
{
    public Label m_name, m_grade, m_level;

    public override void UpdateView(ItemClient? item) => UI_ItemExpressionFrame.Draw(item, m_name, m_grade, m_level);
}

public sealed class UI_ItemThumbnailDecoFrameSimple : UI_ItemThumbnailDeco
{
    public Label m_textCount;

    /// <summary>
    /// A stack of one is shown here, whereas UI_ItemExpressionFrameSimple starts at two.
    /// </summary>
    public override void UpdateView(ItemClient? item) => (m_textCount.Enabled, m_textCount.Text) = (item?.stack_count > 0, Number(item?.stack_count ?? 0));
}

public sealed class UI_ItemThumbnailDecoGrade : UI_ItemThumbnailDeco
{
    public Image m_imgItemGrade;

    /// <summary>
    /// Without an item the sprite for grade 0 is still assigned, but the image is disabled.
    /// </summary>
    public override void UpdateView(ItemClient? item) =>
        (m_imgItemGrade.Enabled, m_imgItemGrade.Sprite) = (item is not null, ItemDataTable.GetGradeSprite(item?.grade ?? 0));
}

public sealed class UI_ItemThumbnailDecoIcon : UI_ItemThumbnailDeco
{
    public Image m_uiItemIcon;

    public override void UpdateView(ItemClient? item)
    {
        m_uiItemIcon.Enabled = item is not null;
        // Also runs without an item, with a null name; the image is already disabled by then.
        SetSprite(m_uiItemIcon, item?.icon_name, resourcesFirst: true);
    }
}

public sealed class UI_ItemThumbnailDecoLevel : UI_ItemThumbnailDeco
{
    public Image m_levelBack;
    public Label m_level;

    public override void UpdateView(ItemClient? item)
    {
        // Any item type with an invenItemClient shows its level here, while UI_ItemExpressionLevel
        // goes by a list of types.
        m_levelBack.Enabled = m_level.Enabled = item?.invenItemClient is not null;
        m_level.Text = Number(item?.invenItemClient?.level ?? 0);
    }
}

public sealed class UI_ItemThumbnailDecoSelectSign : UI_ItemThumbnailDeco
{
    /// <summary>
    /// Switches the whole object; a null item fails the pattern and counts as not selected.
    /// </summary>
    public override void UpdateView(ItemClient? item) => SetActiveObject(item is { selected: true });
}

public sealed class UI_ItemThumbnailDecoTags : UI_ItemThumbnailDeco
{
    public Image m_imgBack;
    public Label m_txtInfo;

    public override void UpdateView(ItemClient? item)
    {
        // Both checks in TagOf need the character, so without one there is no tag.
        var tag = item?.invenItemClient is { } owned && Character is { } character ? TagOf(owned, character) : null;
        m_imgBack.Enabled = m_txtInfo.Enabled = tag is not null;
        m_txtInfo.Text = tag ?? "";
    }

    /// <summary>
    /// Being worn goes before the class text. Null means that neither applies, which disables both
    /// parts.
    /// </summary>
    private static string? TagOf(InvenItemClient item, CharacterObjectData character) =>
        character.Equipments.IsEquipped(item) ? Text(TextEnum.MESSAGE_UI_ItemExpressionTags_01) : OtherClassText(item, character);
}

public sealed class UI_ItemThumbnailDecoGradeText : UI_ItemThumbnailDeco
{
    public Label m_grade;

    public override void UpdateView(ItemClient? item)
    {
        // A missing item gives a null type, which is not equal to EQUIP, so the block below can
        // rely on item being there.
        m_grade.Enabled = item?.invenItemClient?.itemData.Type == E_ITEM_TYPE.EQUIP;
        if (m_grade.Enabled)
            SetText(m_grade, ItemDataTable.GetGradeText(item!.grade), ItemDataTable.GetGradeColor(item));
    }
}

public sealed class UI_ItemThumbnailDecoItemName : UI_ItemThumbnailDeco
{
    public Label m_itemName;

    public override void UpdateView(ItemClient? item) => SetText(m_itemName, item?.item_name ?? "", item is null ? Color.White : ItemDataTable.GetGradeColor(item));
}

public sealed class UI_ItemThumbnailDecoTagNewSign : UI_ItemThumbnailDeco
{
    public Image m_imgNewSign;

    /// <summary>
    /// Only a SetItem can carry the sign; any other item, or null, turns it off.
    /// </summary>
    public override void UpdateView(ItemClient? item) => m_imgNewSign.Enabled = item is SetItem { SetItem_New: true };
}
