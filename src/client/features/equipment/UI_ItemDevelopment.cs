using Engine;

/// <summary>The ways in which an item can grow, one a tab.</summary>
[PlainTemplate(false)]
public partial class UI_ItemDevelopment : BComponent
{
    public ItemGrowTypes SelectedTab { get; set; } = ItemGrowTypes.None;
}
