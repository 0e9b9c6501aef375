using Engine;

[PlainTemplate(false)]
public partial class UI_AwakenSoulInfo : UIPopup
{
    public void SelectTab(int index, bool forceSelect) { }

    public void ShowUIItemDevelopment(ItemGrowTypes growType, InvenItemClient? item) { }

    public void CloseItemInfoPopUp() { }
}
