using System.Collections;

/// <summary>Sells many items, one batch after the other. The first that fails or is not answered ends it; what was sold before stays sold.</summary>
public sealed class BatchSale(IReadOnlyList<int> itemSerials)
{
    /// <summary>Of the last batch.</summary>
    public E_RESULT Result { get; private set; } = E_RESULT.SUCCESSED;

    /// <summary>What the confirmed batches have brought.</summary>
    public long SoldCoin { get; private set; }

    /// <summary>Sells what was chosen in a popup, and tells what that has brought, also when a later batch failed.</summary>
    public static IEnumerator Run(UIBase popup, IReadOnlyList<int> itemSerials)
    {
        popup.SetActiveObject(false);
        var sale = new BatchSale(itemSerials);
        yield return sale.Run();

        popup.Close();
        if (sale.SoldCoin > 0)
            UI_BMessageBox.Show(TextEnum.MESSAGE_InvenItemInformation_01.Text(sale.SoldCoin));
        if (sale.Result != E_RESULT.SUCCESSED)
            UI_BMessageBox.Show(ErrorMessageTable.instance.GetDescription(sale.Result));
    }

    public IEnumerator Run()
    {
        PacketFlow_Shop.OnItemsSelled.Add(OnBatchSold);
        try
        {
            foreach (var batch in itemSerials.Chunk((int)E_INVENTORY.MAX_ITEM_SELL_CNT))
            {
                Result = E_RESULT.REASON_NONE;
                PacketFlow_Shop.Send_CS_ItemListSell(batch, batch.Length);
                while (Result == E_RESULT.REASON_NONE && PacketLock<CS_ItemListSell>.IsLock)
                    yield return null;
                if (Result != E_RESULT.SUCCESSED)
                    yield break;
            }
        }
        finally
        {
            PacketFlow_Shop.OnItemsSelled.Remove(OnBatchSold);
        }
    }

    private void OnBatchSold(E_RESULT result, int soldCoin) => (Result, SoldCoin) = (result, SoldCoin + soldCoin);
}
