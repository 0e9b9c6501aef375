using Engine;

/// <summary>The swatch of one colour in which a costume comes.</summary>
public sealed class CostumeColorButton(Image coloricon, Image colorSelected)
{
    /// <summary>The costume in this colour; null while the swatch is hidden.</summary>
    public WikiItemGroup? wikiGroup { get; private set; }

    public void Show(WikiItemGroup? group, bool isSelected)
    {
        wikiGroup = group;
        coloricon.ShowIf(group is not null);
        colorSelected.ShowIf(isSelected);
        if (group?.ColorData is { } color)
            coloricon.Color = color.IconColor;
    }
}
