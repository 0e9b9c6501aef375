/*
 * Declares the soul item popup, which also serves as an owner for item development.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_AwakenSoulInfo : UIPopup, IEquipDevelopmentBaseOwner
{
    public UI_ItemInfo_Popup ItemInfoPopupPrefab => null!;

    /// <summary>
    /// One comparer shared by all users of the class; readonly fixes the reference, not what is
    /// inside.
    /// </summary>
    public static readonly ItemComparer_Complex SoulItemComparerComplex = new();

    public void SelectTab(int index, bool forceSelect) { }

    public void ShowUIItemDevelopment(ItemGrowTypes growType, InvenItemClient? item) { }

    public void CloseItemInfoPopUp() { }

    /// <summary>
    /// Null at each read, so callers have to check it.
    /// </summary>
    public UI_ItemDevelopment_Awaken? ItemDev => null;
}
