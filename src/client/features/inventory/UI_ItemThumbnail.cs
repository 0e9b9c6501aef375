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
        m_count.Text = shown?.stack_count > 1 ? StringUtil.StringThousandsSeperate(shown.stack_count) : "";
        if (shown is not null)
            m_icon.UpdateView(shown.icon_name, shown.grade);
    }
}
