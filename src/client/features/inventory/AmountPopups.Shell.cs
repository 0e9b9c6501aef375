public partial class UI_UseItemAmountManualPopup
{
    public static void TryUseItem(InvenItemClient item, string title, long option) => PacketFlow_Item.CS_FieldUseItem(item.serial, 1, option);
}

public partial class UI_ItemSeal_Popup
{
    public static void TrySealItem(InvenItemClient item) { }
}

public partial class UI_BMessageBox_ItemUse
{
    public static UI_BMessageBox Show(string notice, string detailNotice, string guide) => UI_BMessageBox.ShowOkCancel(notice, guide);
}
