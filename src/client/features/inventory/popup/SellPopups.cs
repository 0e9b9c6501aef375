/*
 * Sells items from the bag in two ways. The first popup takes a count out of one stack: UpdateView
 * stores the serial and price, the buttons move the slider, OnSliderSellCount turns the slider's
 * value into the count and the texts, and OnClickSell sends the request. UpdateView must therefore
 * run before a sale. The second popup rebuilds its list of serials from the toggles in
 * UpdateOption. It sends no request of its own but hands the list, or a cancel, to the listeners
 * of OnClosed.
 */
using Engine;

/// <summary>Sells a part of a stack.</summary>
public sealed class UI_SellItemAmountManualPopup : UIPopup
{
    private int m_itemSerial, m_sellItemPrice;
    private ushort m_sellItemCount;

    public UI_ItemSlotHolder m_ItemSlot;
    public Label m_itemName, m_itemCount, m_totalSellGold;
    public Slider m_sliderSell;
    public UI_HoldButton m_sellPlus, m_sellMinus;

    public override void OnAwake()
    {
        m_sellMinus.OnHolding.Add(OnClickSellMinus);
        m_sellPlus.OnHolding.Add(OnClickSellPlus);
    }

    public void UpdateView(int itemSerial)
    {
        // An unknown serial leaves the popup showing what it showed before.
        if (UserDataStorage.ItemInventoryInfo.Value.GetInvenItemClient(itemSerial) is not { } item)
            return;

        m_ItemSlot.UpdateView(RewardItem.CreateRewardItem(item));
        (m_itemSerial, m_sellItemPrice, m_itemName.Text) = (itemSerial, item.itemData.price, item.itemData.ItemName);
        (m_sliderSell.Max, m_sliderSell.Min, m_sliderSell.Value) = (item.stack_count, 1, 1);
        // Called directly so that the count and texts fit the new item even if the slider already
        // stood at 1.
        OnSliderSellCount(1);
    }

    public void OnSliderSellCount(float value)
    {
        // The cast drops the fraction, so 2.9 sells 2.
        m_sellItemCount = (ushort)value;
        m_itemCount.Text = $"{StringUtil.StringThousandsSeperate(m_sellItemCount)}/{StringUtil.StringThousandsSeperate((int)m_sliderSell.Max)}";
        // Widened to long before multiplying: a price of 100,000 times 50,000 pieces is
        // 5,000,000,000, too much for an int.
        m_totalSellGold.Text = StringUtil.StringThousandsSeperate((long)m_sellItemPrice * m_sellItemCount);
    }

    /// <summary>
    /// Steps from the stored count, not from the slider. At 1 the result would be 0, so Min holds
    /// it at 1.
    /// </summary>
    public void OnClickSellMinus() => m_sliderSell.Value = Math.Max(m_sellItemCount - 1, m_sliderSell.Min);

    public void OnClickSellPlus() => m_sliderSell.Value = Math.Min(m_sellItemCount + 1, m_sliderSell.Max);

    public void OnClickSell()
    {
        PacketFlow_Shop.Send_CS_ItemCountSell(m_itemSerial, m_sellItemCount);
        Close();
    }
}

/// <summary>Chooses many items by kind and grade. Its opener sells them and deletes it.</summary>
public sealed class UI_ItemAutoSell_Popup : UIPopup
{
    /// <summary>
    /// The fourth kind toggle. Its bit is taken out of the part mask and passed on as a flag.
    /// </summary>
    private const int EssenceBit = 1 << 3;

    public Label m_totalText, m_priceText;
    public Toggle[] m_slotTypeChecks = [];
    public Toggle[] m_gradeChecks = [];
    public Toggle m_selectAll;
    public Button m_sellButton;

    public sealed record ClosingEventArgs(DialogResults Result, List<int> ItemSerials);

    public XAction<ClosingEventArgs> OnClosed { get; } = new();

    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;

    private List<int> m_sellItems { get; set; } = [];
    /// <summary>
    /// Evaluated anew at each use, so it reads the store as it is then. OfType skips a serial whose
    /// lookup gives null.
    /// </summary>
    private IEnumerable<InvenItemClient> Chosen => m_sellItems.Select(serial => Store.GetPlayerInventory()[serial]).OfType<InvenItemClient>();

    public void UpdateOption()
    {
        // Switched silently, because OnSelectAll would otherwise overwrite the toggles that are
        // being read here.
        m_selectAll.Switch(m_slotTypeChecks.Concat(m_gradeChecks).All(static toggle => toggle.IsOn), notify: false);
        var parts = Bits(m_slotTypeChecks);
        // With kind toggles 0 and 3 on, parts is 1 + 8 = 9. The mask passed is then 1 and the
        // essence flag is true.
        m_sellItems = Store.GetPlayerInventory().GetSellItemSerialsItem(parts & ~EssenceBit, Bits(m_gradeChecks), (parts & EssenceBit) != 0);
        m_sellButton.Interactable = m_sellItems.Count > 0;
        m_totalText.Text = TextDataTable.instance.GetTextFormat(TextEnum.MESSAGE_UI_ItemAutoSell_Popup_01, m_sellItems.Count);
        // A stack count of 0 is priced as one piece.
        m_priceText.Text = StringUtil.StringThousandsSeperate(Chosen.Sum(item => (long)item.itemData.price * Math.Max(item.stack_count, 1)));
    }

    /// <summary>
    /// All bits set turns each toggle on, and 0 turns each off.
    /// </summary>
    public void OnSelectAll() => Preset(m_selectAll.IsOn ? ~0 : 0, m_selectAll.IsOn ? ~0 : 0);

    public void OnClickOk()
    {
        var warning = TextEnum.UI_DELETE_WARNING_MSG;
        // Stops at the first item that needs a question. The check may replace the default warning
        // through the ref.
        var hasPrecious = Chosen.Any(item => UtilCode.IsItemToAskForSale(item.itemData, item.AttributeOptionIndex, ref warning));
        UtilCode.CheckItemTierAndGrade(hasPrecious, warning, SellItems);
    }

    public void OnClickCancel() => OnClosed.DoEach(new(DialogResults.Cancel, []));

    public override bool OnDownBackButton()
    {
        OnClickCancel();
        return true;
    }

    /// <summary>
    /// Ticks the kind the bag is filtered by, and the grades kept from the last confirmed sale.
    /// Part type 2 gives mask 4, which is toggle 2 alone.
    /// </summary>
    protected override void WhenEnabled() => Preset(1 << (int)Store.SortingFilter.ItemPartType, UserDataStorage.AccountLocalInfo.AutoSellGradeOption);

    /// <summary>
    /// Each toggle adds its own power of two, so the sum equals a bitwise or: toggles 0 and 2 give
    /// 5. An int has room for 32 toggles.
    /// </summary>
    private static int Bits(Toggle[] toggles) => toggles.Select((toggle, i) => toggle.IsOn ? 1 << i : 0).Sum();

    private static void SetBits(Toggle[] toggles, int bits)
    {
        foreach (var (i, toggle) in toggles.Index())
            toggle.Switch((bits & (1 << i)) != 0, notify: false);
    }

    private void Preset(int parts, int grades)
    {
        SetBits(m_slotTypeChecks, parts);
        SetBits(m_gradeChecks, grades);
        UpdateOption();
    }

    private void SellItems()
    {
        // Stored on a confirmed sale, so cancelling leaves the remembered grades alone.
        UserDataStorage.AccountLocalInfo.AutoSellGradeOption = Bits(m_gradeChecks);
        // An empty choice is reported as a cancel. Listeners get a copy of the list.
        OnClosed.DoEach(new(m_sellItems.Count > 0 ? DialogResults.Ok : DialogResults.Cancel, [.. m_sellItems]));
    }
}
