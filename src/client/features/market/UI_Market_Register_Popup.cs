/*
 * Collects a quantity and a unit price for one inventory item and hands both to OnSubmit.
 * SetInvenItemClient has to run before anything else here, because the limits, the commission and
 * the submit check all read the item it stores. Clicks and typed digits end in SetQuantity or
 * SetPiecePrice, which ignore a value above its limit and then call InvalidatePrice. That method
 * redraws the amounts from the two stored numbers and decides whether the submit button can be
 * pressed.
 */
using Engine;
using static MarketLooks;

/// <summary>Sets the quantity and the price of a piece, on a number pad.</summary>
public sealed class UI_Market_Register_Popup : UIPopup
{
    /// <summary>One digit more than any price may have.</summary>
    private const long HighestTyped = 99_999_999_999;

    /// <summary>
    /// Null until SetInvenItemClient stores an item; Row, MostPieces and IsItemRegisterable
    /// dereference it without a check.
    /// </summary>
    private InvenItemClient m_InvenItemClient = null!;
    private long m_PiecePrice;
    private int m_Quantity;

    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_ItemNameText, m_CommissionRateText, m_MinPiecePriceText, m_MaxPiecePriceText, m_PiecePriceText, m_TotalPriceText, m_QuantityText, m_CommissionText;
    public Button m_NumpadMinButton, m_NumpadMaxButton, m_SubmitButton;

    /// <summary>With the quantity and the price of a piece. The popup stays open.</summary>
    public Action<int, long>? OnSubmit { get; set; }

    private ItemDataBlock.Handle Row => m_InvenItemClient.itemData;
    /// <summary>
    /// Capped at 32,767 because the sale request takes the quantity as a short: a stack of 40,000
    /// offers 32,767 pieces, a stack of 12 offers 12.
    /// </summary>
    private int MostPieces => Math.Min(m_InvenItemClient.stack_count, short.MaxValue);
    private bool IsItemRegisterable => !m_InvenItemClient.isLock && !UI_ItemInfo_Popup.IsInUse(m_InvenItemClient);

    /// <summary>The digits are no skills meanwhile.</summary>
    public override void OnAwake() => Input.KeepKeys(this);

    public void SetInvenItemClient(InvenItemClient item)
    {
        // Stored first, since Row, used for the bounds and the commission rate below, reads it.
        m_InvenItemClient = item;
        ShowItem(m_ItemSlotHolder, m_ItemNameText, item);
        ShowBound(m_MinPiecePriceText, m_NumpadMinButton, Row.ExchangeCostMin);
        ShowBound(m_MaxPiecePriceText, m_NumpadMaxButton, Row.ExchangeCostMax);
        m_CommissionRateText.Text = $"{MarketManager.GetCommissionPercentage(Row)}%";
        (m_Quantity, m_PiecePrice) = (0, 0);
        InvalidatePrice();
    }

    /// <summary>
    /// Appends the digit on the right: 125 and then 7 gives 1,257. From an empty price, a leading 0
    /// leaves it at 0.
    /// </summary>
    public void OnClick_Numpad(int digit) => SetPiecePrice(m_PiecePrice * 10 + digit);

    public void OnClick_NumpadDoubleZero() => SetPiecePrice(m_PiecePrice * 100);

    /// <summary>
    /// Integer division drops the last digit: 1,257 becomes 125, and 5 becomes 0.
    /// </summary>
    public void OnClick_NumpadBackspace() => SetPiecePrice(m_PiecePrice / 10);

    public void OnClick_NumpadClear() => SetPiecePrice(0);

    public void OnClick_NumpadMin() => SetPiecePrice(Row.ExchangeCostMin);

    public void OnClick_NumpadMax() => SetPiecePrice(Row.ExchangeCostMax);

    public void OnClick_QuantityButton(int value) => SetQuantity(value);

    public void OnClick_QuantityAll() => SetQuantity(MostPieces);

    public void OnClickSubmit() => OnSubmit?.Invoke(m_Quantity, m_PiecePrice);

    /// <summary>The keyboard's digits go to the price too.</summary>
    protected override void EachFrame()
    {
        // Skips typed keys while a confirmation or message box is open, so the price cannot change
        // behind the question being answered.
        if (uiFrame.IsAside || PacketFlow.TryGetScreen<UI_Market_Confirm_Popup>(out _) || PacketFlow.TryGetScreen<UI_BMessageBox>(out _))
            return;

        foreach (var letter in Input.Typed)
        {
            if (char.IsAsciiDigit(letter))
                OnClick_Numpad(letter - '0');
            else if (letter == RawInput.Backspace)
                OnClick_NumpadBackspace();
        }
    }

    /// <summary>
    /// A bound of 0 means that there is none: the label stays blank and the button that would jump
    /// to it is disabled.
    /// </summary>
    private static void ShowBound(Label label, Button button, int bound) => (label.Text, button.Interactable) = (bound == 0 ? "" : Amount(bound), bound != 0);

    /// <summary>
    /// A quantity above the stack is ignored, not lowered to the limit, so the previous one stays.
    /// </summary>
    private void SetQuantity(int quantity)
    {
        if (quantity <= MostPieces)
            m_Quantity = quantity;
        InvalidatePrice();
    }

    /// <summary>
    /// A price with too many digits is ignored as a whole: another digit after 99,999,999,999
    /// changes nothing.
    /// </summary>
    private void SetPiecePrice(long price)
    {
        if (price <= HighestTyped)
            m_PiecePrice = price;
        InvalidatePrice();
    }

    private void InvalidatePrice()
    {
        m_QuantityText.Text = Amount(m_Quantity);
        m_PiecePriceText.Text = m_PiecePrice == 0 ? "" : Amount(m_PiecePrice);
        m_TotalPriceText.Text = Amount(m_PiecePrice * m_Quantity);
        m_CommissionText.Text = Amount(MarketManager.CalculateCommission(Row, m_PiecePrice, m_Quantity));
        // OnClickSubmit passes the numbers on as they are, so validity is decided here: the item
        // is neither locked nor in use, there is at least one piece, and the price passes the
        // market rule for the item's bounds.
        m_SubmitButton.Interactable = IsItemRegisterable && m_Quantity >= 1 && MarketRules.IsPriceAllowed(m_PiecePrice, Row.ExchangeCostMin, Row.ExchangeCostMax);
    }
}
