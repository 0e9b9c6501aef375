// How the items of the character grow.
public partial class UI_CharacterInfo
{
    /// <summary>Missing while nothing grows.</summary>
    public UI_ItemDevelopment? ItemDev { get; private set; }

    /// <summary>Going back from the growth leaves the screen too.</summary>
    public bool PrevCloseCharInfo { get; set; }

    public void SelectTab(int index, bool forceSelect) { }

    public void OnClickCostumeInfo() { }

    public void ShowUIItemDevelopment(ItemGrowTypes growType, InvenItemClient? item, ItemPartTypes partType) { }

    /// <summary>Shown again when the player goes back.</summary>
    public void AddStackGrawType(ItemGrowTypes growType) { }
}
