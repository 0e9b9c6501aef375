/*
 * Fills a thumbnail from one item, or hides the icon and blanks the number for null.
 */
using Engine;

/// <summary>An item in a row of items: icon, grade and number.</summary>
public partial class UI_ItemThumbnail : BComponent
{
    public UI_ItemIcon m_icon;
    public Label m_count;

    public ItemClient? item { get; private set; }

    public void UpdateView(ItemClient? shown)
    {
        item = shown;
        m_icon.SetActiveObject(shown is not null);
        // A CollectItemCount above 0 wins over stack_count: 5 and 20 show 5, while 1 shows no
        // number.
        var count = shown is { CollectItemCount: > 0 } ? shown.CollectItemCount : shown?.stack_count ?? 0;
        m_count.Text = count > 1 ? StringUtil.StringThousandsSeperate(count) : "";
        if (shown is not null)
            m_icon.UpdateView(shown.icon_name, shown.grade);
    }
}
