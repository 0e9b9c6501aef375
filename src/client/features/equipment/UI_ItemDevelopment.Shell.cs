using Engine;

[PlainTemplate(false)]
public partial class UI_ItemDevelopment : BComponent
{
    public ItemGrowTypes SelectedTab { get; set; } = ItemGrowTypes.None;

    public void InitSelectedTabDevelopmentPopup() { }
}
