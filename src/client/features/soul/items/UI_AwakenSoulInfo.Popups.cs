/*
 * Builds a popup from one prefab the first time its side needs it, then hides and shows that copy
 * again. ShowItemPopup fills the popup, CreateItemPopup ties its events to the handlers below, and
 * those pass the item on to sale, equipping or development. The left popup is opened from the worn
 * slots and the right one from the bag list, so both can be open at once.
 */
using Engine;

// The two item popups, one for the bag and one for what is worn, and what their buttons do.
public sealed partial class UI_AwakenSoulInfo
{
    private UI_ItemInfo_Popup? m_ItemPopupLeft;
    private UI_ItemInfo_Popup? m_ItemPopupRight;

    public UI_ItemInfo_Popup m_PrefabItemPopup;
    public SceneObject m_PanelPopupLeft;
    public SceneObject m_PanelPopupRight;

    public UI_ItemInfo_Popup ItemInfoPopupPrefab => m_PrefabItemPopup;

    public void CloseItemInfoPopUp()
    {
        OnClickItemInfoPopUpClose(m_ItemPopupLeft);
        OnClickItemInfoPopUpClose(m_ItemPopupRight);
    }

    /// <summary>
    /// With no character selected the comparison is null == true, so the item counts as not worn.
    /// </summary>
    private static bool IsWorn(InvenItemClient item) => Selected?.Equipments.SoulItem.IsEquipped(item) == true;

    private static void OnClickItemInfoPopUpClose(UI_ItemInfo_Popup? popup)
    {
        // CloseItemInfoPopUp closes both sides without asking, so a side that was never opened
        // arrives here as null.
        if (!popup.Exists())
            return;

        popup.SetObjectHide();
        popup.SetActiveObject(false);
    }

    private static void OnClickItemInfoPopUpSell(UI_ItemInfo_Popup popup, InvenItemClient item)
    {
        // Materials are tested first and go to a popup that gets their serial. A worn item returns
        // early, which leaves its popup open; the other two ways go on to close it.
        if (item.itemData.Type.IsSoulItemMaterialType())
            UIManager.instance.Open<UI_SellItemAmountManualPopup>().UpdateView(item.serial);
        else if (IsWorn(item))
            return;
        else
            BagScreens.ConfirmSale(item);
        popup.SetActiveObject(false);
    }

    /// <summary>
    /// The popup is passed by ref so that a new copy lands in the caller's field and is found there
    /// the next time.
    /// </summary>
    private void ShowItemPopup(ref UI_ItemInfo_Popup? popup, SceneObject panel, ItemClient item)
    {
        if (!popup.Exists())
            popup = CreateItemPopup(panel);
        popup.SetActiveObject(true);
        popup.UpdateView(item, showFunctionButtons: true, isForPictorial: false, isShowDescription: false);
    }

    private UI_ItemInfo_Popup CreateItemPopup(SceneObject panel)
    {
        var popup = m_PrefabItemPopup.ShowCopy(panel);
        popup.UseLinkToContents = true;
        // Handlers are added only when the copy is made. Adding them in ShowItemPopup would add
        // them again at each showing of the same copy.
        popup.OnRequestClosing.Add(OnClickItemInfoPopUpClose);
        popup.OnSell.Add(OnClickItemInfoPopUpSell);
        popup.OnEquip.Add(OnClickItemInfoPopUpEquip);
        popup.OnSoulItemEnchant.Add(OnClickItemInfoPopUpSoulItemEnchant);
        popup.OnDecomposition.Add(OnClickIteminfoPopupSoulItemDecomposition);
        return popup;
    }

    private void OnClickItemInfoPopUpEquip(UI_ItemInfo_Popup popup, InvenItemClient item)
    {
        if (UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(ItemDataTable.SubTypeToContentType(item.itemData.SubType)))
            return;

        // The one button works both ways: a worn item is sent with equip false, any other with
        // equip true.
        PacketFlow_Item.CS_CharacterSoulItemEquipSet(Selected, item, equip: !IsWorn(item));
        CloseItemInfoPopUp();
    }

    private void OnClickItemInfoPopUpSoulItemEnchant(UI_ItemInfo_Popup popup, InvenItemClient item) => GrowUnlessLocked(ItemGrowTypes.SoulItemStrong, item);

    private void OnClickIteminfoPopupSoulItemDecomposition(UI_ItemInfo_Popup popup, InvenItemClient item) => GrowUnlessLocked(ItemGrowTypes.ItemDecomposition, item);

    private void GrowUnlessLocked(ItemGrowTypes growType, InvenItemClient item)
    {
        if (item.isLock)
            UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.AWAKEN_SOUL_ITEM_MSG_64);
        else
            OpenSoulItemDevelopment(growType, item);
    }
}
