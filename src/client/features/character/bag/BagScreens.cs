using Engine;

/// <summary>What the screens of the different bags do alike.</summary>
public static class BagScreens
{
    /// <summary>A bag has to know what every preset holds. If that fails, the player tries again or leaves.</summary>
    public static void LoadPresets(UIBase screen) => PresetHandler.LoadAllPresetInfo(isSucceeded =>
    {
        if (isSucceeded || !screen.Exists())
            return;

        var box = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_CHARACTERINFO_FAILED_PRESET);
        box.OnOK = () => LoadPresets(screen);
        box.OnCancel = UIManager.instance.uiGameSystemTopBar.OnClickPrevButton;
    });

    public static void OfferExpansion(InventoryOfCharacter.Bag bag, int limit, ShopItemKey product)
    {
        var size = UserDataStorage.ItemInventoryInfo.Value.GetBagSize(bag);
        if (size < limit)
            ShopManager.instance.ShowBuyPopup(product, isShowShortage: false);
        else
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.MESSAGE_UI_CharacterInfo_02.Text(size));
    }

    /// <summary>Asks, and for a precious item asks once more.</summary>
    public static void ConfirmSale(InvenItemClient item) => UI_BMessageBox_Sell.ShowOkCancelWithItem(item).OnOK = () =>
    {
        var warning = TextEnum.UI_DELETE_WARNING_MSG;
        var isPrecious = UtilCode.IsItemToAskForSale(item.itemData, item.AttributeOptionIndex, ref warning);
        if (item.itemData.Type == E_ITEM_TYPE.PET)
            UtilCode.CheckItemTierAndGrade(isPrecious, Sell, isPet: true);
        else
            UtilCode.CheckItemTierAndGrade(isPrecious, warning, Sell);

        void Sell() => PacketFlow_Shop.Send_CS_ItemSell(item);
    };

    public static void ShowFigure(bool show)
    {
        if (SceneManager.instance.IsLobbyScene())
            Main_Lobby.Instance.ShowPreviewCharacter(show);
        else
            UIPage_Inventory.FieldPreviewCharacterObject.ShowIf(show);
    }
}
