/*
 * Works out what a trade costs or brings and has the player confirm it. The caller first calls Ask
 * with the action to run, then one of the Set methods, which pass item, piece price and visible
 * rows to Fill. OnClickSubmit closes the popup and runs the action; closing it in another way
 * leaves the action unrun.
 */
using Engine;
using static MarketLooks;
using static MarketManager;

/// <summary>Asks before a purchase, a listing or the collection of an income. Each label's parent is its row.</summary>
public sealed class UI_Market_Confirm_Popup : UIPopup
{
    private Action? m_OnSubmit;

    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_TitleText, m_ItemNameText, m_RemainTimeLabelText;
    public Label m_CommissionRateText, m_RemainTimeText, m_PiecePriceText, m_TotalPriceText, m_CommissionText, m_GainText, m_AlertMessageText;
    public Button m_CancelButton, m_SubmitButton;

    public static UI_Market_Confirm_Popup Ask(Action onSubmit)
    {
        var popup = UIManager.instance.New<UI_Market_Confirm_Popup>();
        popup.m_OnSubmit = onSubmit;
        return popup;
    }

    public void SetMarketPurchaseConfirm(MarketItemViewData listing)
    {
        Fill(TextEnum.Exchange_UI_Confirm_Buy, listing.InvenItemClient, listing.PiecePrice, m_RemainTimeText, m_PiecePriceText, m_AlertMessageText);
        m_RemainTimeLabelText.Text = TextEnum.Exchange_UI_Time_Remind.Text();
        ShowRemainTime(m_RemainTimeText, listing);
        // A balance equal to the price is enough. The purse may change while the popup is open, so
        // UI_Market_Purchase tests it again on submit.
        m_SubmitButton.Interactable = Sapphires >= listing.TotalPrice;
        m_TotalPriceText.Color = WarnIf(!m_SubmitButton.Interactable);
        if (!m_SubmitButton.Interactable)
            m_AlertMessageText.Text = TextEnum.MarketNeedsSapphires.Text();
    }

    public void SetMarketSellIncomePreview(MarketItemViewData listing)
    {
        Fill(TextEnum.Exchange_UI_Confirm_Sell, listing.InvenItemClient, listing.PiecePrice, m_CommissionRateText, m_CommissionText, m_GainText, m_AlertMessageText);
        m_CancelButton.Owner.Active = false;
    }

    public void SetMarketRegisterConfirm(InvenItemClient item, int quantity, long unitPrice)
    {
        // Fill takes the count from stack_count, so the chosen quantity is put on the item that
        // Create returns, not on the caller's.
        var listed = InvenItemClient.Create(item);
        listed.stack_count = quantity;
        Fill(TextEnum.Exchange_UI_Confirm_Register, listed, unitPrice, m_CommissionRateText, m_RemainTimeText, m_CommissionText);
        (m_RemainTimeLabelText.Text, m_RemainTimeText.Text) = (TextEnum.Exchange_UI_Time_Period.Text(), TextEnum.Exchange_UI_Time_2day.Text());
    }

    public void OnClickSubmit()
    {
        // Closes first, since the action may open a message of its own.
        Close();
        m_OnSubmit?.Invoke();
    }

    /// <param name="shown">The rows beside the total.</param>
    private void Fill(TextEnum title, InvenItemClient item, long piecePrice, params Label[] shown)
    {
        // Both amounts cover the whole stack: 3 pieces at 100 with a commission of 15 give a total
        // of 300 and a gain of 285.
        var (total, commission) = (piecePrice * item.stack_count, CalculateCommission(item.itemData, piecePrice, item.stack_count));
        m_TitleText.Text = title.Text();
        ShowItem(m_ItemSlotHolder, m_ItemNameText, item);
        m_CommissionRateText.Text = $"{GetCommissionPercentage(item.itemData)}%";
        (m_PiecePriceText.Text, m_TotalPriceText.Text) = (Amount(piecePrice), Amount(total));
        (m_CommissionText.Text, m_GainText.Text) = (Amount(commission), Amount(total - commission));
        // Rows passed in are turned on, the others off. A new optional label must join this list
        // too, or naming it in shown has no effect.
        foreach (var label in (Label[])[m_CommissionRateText, m_RemainTimeText, m_PiecePriceText, m_CommissionText, m_GainText, m_AlertMessageText])
            label.Owner.Parent!.Active = shown.Contains(label);
    }
}
