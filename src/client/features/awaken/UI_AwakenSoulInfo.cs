using Engine;

/// <summary>The soul items that are worn, the bag, and how they grow.</summary>
[PlainTemplate(false)]
public partial class UI_AwakenSoulInfo : UIPopup
{
    public void SelectTab(int index, bool forceSelect) { }

    public void ShowUIItemDevelopment(ItemGrowTypes growType, InvenItemClient? item) { }

    public void CloseItemInfoPopUp() { }
}
