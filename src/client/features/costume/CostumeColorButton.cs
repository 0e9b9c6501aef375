using System.Diagnostics.CodeAnalysis;
using Engine;

/// <summary>The swatch of one colour in which a costume comes.</summary>
public sealed class CostumeColorButton
{
    public CostumeColorButton(Image? icon, Image? selected, WikiItemGroup data, CharacterCostumeColorData? colorData = null)
    {
        if (!icon.Exists() || !selected.Exists())
            return;

        (coloricon, colorSelected, wikiGroup) = (icon, selected, data);
        icon.Owner.Active = true;
        if (colorData is not null || TryGetColorData(data, out colorData))
            icon.Color = colorData.IconColor;
    }

    public Image? coloricon { get; }
    public Image? colorSelected { get; }
    public WikiItemGroup? wikiGroup { get; }

    public static bool TryGetColorData(WikiItemGroup data, [NotNullWhen(true)] out CharacterCostumeColorData? colorData)
    {
        var item = ItemDataTable.instance.GetItemFromPool(data.GetFirstItemColorIndex());
        colorData = item.IsNotNull && CostumeColorDataTable.instance.GetCostumeColorData(item.Index) is { } row
            ? CharacterCostumeColorDataTable.instance.GetCharacterCostumeColorData(row.colorIndex)
            : null;
        return colorData is not null;
    }

    public void SetSelected(bool value) => colorSelected.ShowIf(value);
}
