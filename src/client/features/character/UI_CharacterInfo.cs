using Engine;

/// <summary>A character's equipment, bags and growth.</summary>
[PlainTemplate(false)]
public partial class UI_CharacterInfo : UIBase
{
    /// <summary>Missing while nothing grows.</summary>
    public UI_ItemDevelopment? ItemDev { get; private set; }

    /// <summary>Going back from the growth leaves the screen too.</summary>
    public bool PrevCloseCharInfo { get; set; }

    public void ClearStackGrawType() { }

    public void SelectTab(int index, bool forceSelect) { }

    public void OnClickCostumeInfo() { }

    public void ShowUIItemDevelopment(ItemGrowTypes growType, InvenItemClient? item, ItemPartTypes partType) { }

    /// <summary>Shown again when the player goes back.</summary>
    public void AddStackGrawType(ItemGrowTypes growType) { }
}
