/*
 * Sells through three ways in: the popup's sell button for one item, and the automatic sale popups
 * for gear and for costumes. Both automatic ways meet in Sell, which either starts the CoSellItem
 * routine or just deletes the popup that asked.
 */
using System.Collections;
using Engine;

// Selling one item, or many at once.
public sealed partial class UI_CharacterInfo
{
    public void OnClick_SellAuto()
    {
        // What they show may be among what is sold.
        HideItemPopups();
        if (m_IsCostumeMode)
            ShowCostumeAutoSell();
        else
            UIManager.instance.Open<UI_ItemAutoSell_Popup>().OnClosed.Add(OnAutoSellClosed);
    }

    private static void itemPopup_ClickSell(UI_ItemInfo_Popup popup, InvenItemClient item)
    {
        // Stackable items go to an amount popup. Worn items and those holding soul stones are not
        // sold, and their popup stays open.
        if (item.IsStackable)
            UIManager.instance.Open<UI_SellItemAmountManualPopup>().UpdateView(item.serial);
        else if (Selected?.Equipments.Items.IsEquipped(item) == true || item.EquippedSoulStoneCount > 0)
            return;
        else
            BagScreens.ConfirmSale(item);
        Hide(popup);
    }

    private void OnAutoSellClosed(UI_ItemAutoSell_Popup.ClosingEventArgs answer) =>
        Sell(answer.Result, answer.ItemSerials, UIManager.instance.Delete<UI_ItemAutoSell_Popup>);

    private void ShowCostumeAutoSell()
    {
        var popup = UI_CostumePopupAutoSell.Show();
        popup.OnClose.Add(result =>
        {
            // Read before Sell, which may delete the popup. OK with nothing selected counts as
            // Cancel.
            var itemSerials = popup.GetSelectedItemSerials();
            Sell(itemSerials.Count > 0 ? result : DialogResults.Cancel, itemSerials, UIManager.instance.Delete<UI_CostumePopupAutoSell>);
        });
    }

    private void Sell(DialogResults result, List<int> itemSerials, Action deletePopup)
    {
        // The routine gets an array of its own, so later changes to the list cannot reach the
        // sale.
        if (result == DialogResults.Ok)
            StartRoutine(CoSellItem([.. itemSerials], deletePopup));
        else
            deletePopup();
    }

    private IEnumerator CoSellItem(int[] itemSerials, Action deletePopup)
    {
        var sale = new BatchSale(itemSerials);
        // Result and SoldCoin are read only after this wait.
        yield return sale.Run();

        deletePopup();
        // On success the notice follows one frame after the popup is deleted; an error is shown in
        // the same frame.
        if (sale.Result == E_RESULT.SUCCESSED)
            yield return null;
        Notice(sale.Result == E_RESULT.SUCCESSED ? TextEnum.MESSAGE_InvenItemInformation_01.Text(sale.SoldCoin) : ErrorMessageTable.instance.GetDescription(sale.Result));
    }
}
