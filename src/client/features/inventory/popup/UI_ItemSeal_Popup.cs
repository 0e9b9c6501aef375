/*
 * Previews the sealing of an item: the item, its result, the price and how many seals the player
 * can afford. Open looks up the seal row, draws the three slots and sets the range from the full
 * balance; UpdateText then writes the amounts for the chosen Count. The price is either a material
 * or a currency, and the private properties hide that difference from the rest of the class.
 */
using Engine;

/// <summary>Shows what sealing items for the market would take. The protocol has no request for it yet, so nothing is sent.</summary>
public sealed class UI_ItemSeal_Popup : UI_ItemConvert_Popup
{
    private const long MostCounted = 9_999_999;

    /// <summary>
    /// This and m_ResealData are set together in Open, once a row is found. UpdateText and
    /// OnClickItemSeal read them unchecked, so Open must come first.
    /// </summary>
    private InvenItemClient m_MainItem = null!;
    private ItemSealData m_ResealData = null!;

    public UI_ItemSlotHolder m_MainItemSlot, m_ResultItemSlot, m_MaterialItemIcon;
    public Label m_MainItemName, m_SealMainItemCountText, m_SealCountText, m_ResultItemName, m_MaterialName, m_MaterialCountText;

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    private bool CostsMaterial => m_ResealData.SealPriceType == E_PRICE_TYPE.NONE;

    private int PricePerSeal => CostsMaterial ? m_ResealData.MaterialCount : m_ResealData.SealPrice;

    private int MaterialsHeld => Store.GetPlayerInventory().GetStackableItemCount(m_ResealData.MaterialIndex);

    /// <summary>Of cash, the character's own is shown, though diamonds count too.</summary>
    private long ShownBalance => CostsMaterial ? MaterialsHeld : Math.Min(Account.GetCurrency(UtilCode.ConvertToCurrencyType(m_ResealData.SealPriceType), 0), MostCounted);

    /// <summary>
    /// Sets the limit, while ShownBalance is only displayed. With 300 own cash, 500 in full and a
    /// price of 100, five seals can be chosen, and four read 400/300 in the lacking colour.
    /// </summary>
    private long FullBalance => CostsMaterial ? MaterialsHeld : Math.Min(Account.GetCurrency(m_ResealData.SealPriceType), MostCounted);

    public static void TrySealItem(InvenItemClient? item)
    {
        if (item is not null)
            UIManager.instance.GetOrNew<UI_ItemSeal_Popup>().Open(item);
    }

    public void Open(InvenItemClient item)
    {
        if (!ItemSealDataTable.instance.Get(item.itemData.Index, out var row))
        {
            Close();
            return;
        }

        (m_MainItem, m_ResealData) = (item, row);
        // CostsMaterial and PricePerSeal read m_ResealData, so the row must be assigned before
        // this.
        var priceType = CostsMaterial ? E_REWARD_TYPE.ITEM : UtilCode.ConvertToRewardType(row.SealPriceType);
        Draw(m_MainItemSlot, m_MainItemName, item);
        Draw(m_ResultItemSlot, m_ResultItemName, Reward(E_REWARD_TYPE.ITEM, row.ResultItemIndex, 1));
        Draw(m_MaterialItemIcon, m_MaterialName, Reward(priceType, row.MaterialIndex, PricePerSeal));
        // Whole seals only: a balance of 250 at a price of 100 gives 2, even for a stack of 5. A
        // price of 0 gives a maximum of 0, which also avoids the division by zero.
        SetRange(MIN_COUNT, PricePerSeal > 0 ? (int)Math.Min(FullBalance / PricePerSeal, item.stack_count) : 0);
    }

    /// <summary>
    /// A full bag is reported before anything else, even if nothing is affordable. Cash goes
    /// through CashPayment, whose callback supplies the amount to charge; other prices pass 0.
    /// </summary>
    public void OnClickItemSeal()
    {
        if (Store.GetPlayerInventory()[InventoryOfCharacter.Bag.item].IsFull)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_DECOMPOSITION_ALERT_INVEN);
        else if (MaxCount <= 0)
            Close();
        else if (m_ResealData.SealPriceType == E_PRICE_TYPE.CASH)
            CashPayment.TryPay(Count * PricePerSeal, "PRODUCT_INFO_ITEMSEAL", (userCash, _) => RequestItemSealToServer(userCash));
        else
            RequestItemSealToServer(0);
    }

    protected override void UpdateText()
    {
        m_MaterialCountText.Text = MakeAamountText(Count * PricePerSeal, ShownBalance);
        m_SealMainItemCountText.Text = MakeAamountText(Count, m_MainItem.stack_count);
        // Keeps the text at 0/0 when nothing can be sealed but Count is still 1.
        m_SealCountText.Text = $"{Math.Min(Count, MaxCount)}/{MaxCount}";
    }

    /// <summary>
    /// Both colour constants must contain an opening colour tag, since the closing one is written
    /// here. Holding exactly the needed amount counts as enough.
    /// </summary>
    private static string MakeAamountText(long needed, long held) => $"{(held < needed ? LackingColor : EnoughColor)}{needed}</color>/{held}";

    private static RewardItem? Reward(E_REWARD_TYPE type, int index, int amount) =>
        RewardItem.CreateRewardItem(type, index, amount, CharacterManager.instance.SelectedCharacterIndex.Value, isUnique: false);

    private static void Draw(UI_ItemSlotHolder slot, Label name, ItemClient? item)
    {
        slot.UpdateView(item);
        name.Text = item?.item_name ?? "";
    }

    private void RequestItemSealToServer(int useUserCash) =>
        Debug.Log($"No request seals {Count} of item {m_MainItem.serial} for {useUserCash} diamonds.");
}
