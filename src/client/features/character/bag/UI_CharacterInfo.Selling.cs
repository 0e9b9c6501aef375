using System.Collections;
using Engine;

// Selling one item, or many at once.
public sealed partial class UI_CharacterInfo
{
    private const int SellBatchSize = 200;
    private const int SellWaitSteps = 20;
    private const float SellWaitSeconds = 0.1f;

    private E_RESULT m_batchResult;
    private long m_soldCoin;

    public void OnClick_SellAuto()
    {
        if (m_IsCostumeMode)
            UI_CostumePopupAutoSell.Show().OnClosed.Add(OnCostumeAutoSellClosed);
        else
            UIManager.instance.Open<UI_ItemAutoSell_Popup>().OnClosed.Add(OnAutoSellClosed);
    }

    private static void itemPopup_ClickSell(UI_ItemInfo_Popup popup, InvenItemClient item)
    {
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

    private void OnCostumeAutoSellClosed(DialogResults result, List<int> itemSerials) =>
        Sell(result, itemSerials, UIManager.instance.Delete<UI_CostumePopupAutoSell>);

    private void Sell(DialogResults result, List<int> itemSerials, Action deletePopup)
    {
        if (result == DialogResults.Ok)
            StartRoutine(CoSellItem([.. itemSerials], deletePopup));
        else
            deletePopup();
    }

    /// <summary>One batch at a time; the first that fails or is not answered ends the sale.</summary>
    private IEnumerator CoSellItem(int[] itemSerials, Action deletePopup)
    {
        m_soldCoin = 0;
        foreach (var batch in itemSerials.Chunk(SellBatchSize))
        {
            m_batchResult = E_RESULT.REASON_NONE;
            PacketFlow_Shop.OnItemsSelled.Add(OnBatchSold);
            PacketFlow_Shop.Send_CS_ItemListSell(batch, batch.Length);
            for (var step = 0; step < SellWaitSteps && m_batchResult == E_RESULT.REASON_NONE; step++)
                yield return Wait.Seconds(SellWaitSeconds);
            PacketFlow_Shop.OnItemsSelled.Remove(OnBatchSold);
            if (m_batchResult == E_RESULT.SUCCESSED)
                continue;

            deletePopup();
            Notice(ErrorMessageTable.instance.GetDescription(m_batchResult));
            yield break;
        }

        deletePopup();
        yield return null;
        Notice(TextEnum.MESSAGE_InvenItemInformation_01.Text(m_soldCoin));
    }

    private void OnBatchSold(E_RESULT result, int soldCoin) => (m_batchResult, m_soldCoin) = (result, m_soldCoin + soldCoin);
}
