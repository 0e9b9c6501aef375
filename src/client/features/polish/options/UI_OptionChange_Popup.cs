/*
 * Shows a redraw's result, where the player keeps it, takes it back or draws again, and in a
 * second popup the chances of one slot. The result popup works on the same
 * ItemGrowInfo_OptionChange as the panel behind it, and its list of old options is the one that
 * RequestChange saved. Closing is enough to keep the new options; taking them back needs a
 * rollback packet.
 */
using Engine;
using SlotData = UI_OptionChange_ScrollViewSlot.SlotData;

/// <summary>An item's options before and after a change. The new ones stay unless the player takes them back.</summary>
public sealed class UI_OptionChange_Popup : UI_RedrawPopup
{
    private InvenItemClient? m_TargetItem;
    private int[] m_Locks = [];

    public SceneObject m_MainUI;
    public Label m_ItemName;
    public UI_ItemSlotHolder m_mainSlot;
    public UI_ScrollViewTemplate m_ItemOptionsBeforeScrollView, m_ItemOptionsAfterScrollView;
    public UI_OptionChangePrice m_Price;

    protected override InvenItemClient? Item => m_TargetItem;

    private static ItemGrowInfo_OptionChange Model => UserDataStorage.ItemGrowInfo_OptionChange.Value;

    public void Init(int newItemSerial)
    {
        if ((m_TargetItem = Store.GetInvenItemClient(newItemSerial)) is not { } item)
        {
            Close();
            return;
        }

        // The item must be set before the reads below, since the current options and the price
        // both come from the model's main item.
        Model.SetMain(item);
        // A copy, because the model's own list is emptied when its item is removed;
        // OnClickChangeAgain restores the locks from here.
        m_Locks = [.. Model.GetLockOptionList()];
        m_ItemOptionsBeforeScrollView.SetData(Model.GetOriginalOptions());
        m_ItemOptionsAfterScrollView.SetData(Model.CurrentOptions().Select(static option => new SlotData(option.StatusData)));
        m_mainSlot.UpdateView(item, createImmediate: true, null);
        (m_ItemName.Text, m_MainUI.Active) = (item.Name, false);
        m_Price.UpdateView(Model);
        TopBar.StopFade(0);
        // The main view was hidden above and comes back in Reveal.
        PlayEffectTotal();
    }

    public void OnClickApply()
    {
        Close();
        UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
    }

    public void OnClickCancel()
    {
        PacketFlow_Item.CS_ItemChangeRandomOptionRollback(m_TargetItem!.serial, isRollback: true);
        Close();
    }

    public void OnClickChangeAgain()
    {
        // A reconnect empties the panel behind, and the locks with it.
        if (Model.MainItem is null && Store.GetInvenItemClient(m_TargetItem!.serial) is { } item)
        {
            // The item goes in before the locks, because the panel clears all locks in its
            // SetMain_Success.
            Model.SetMain(item);
            foreach (var option in m_Locks)
                Model.SetOptionLock(option, isLock: true);
        }
        Model.RequestChange();
    }

    public override bool OnDownBackButton()
    {
        // Going back counts as keeping the new options; while IsDoing holds, the press does
        // nothing. Both cases return true.
        if (!IsDoing)
            OnClickApply();
        return true;
    }

    protected override void Reveal() => m_MainUI.Active = true;

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        // Tickets change with the inventory and cash with the currency flag, so the price listens
        // to both.
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => UpdatePrice());
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.CommonCurrency, UpdatePrice);
    }

    /// <summary>After a reconnect the panel behind is empty, and knows no price until the next change.</summary>
    private void UpdatePrice()
    {
        if (Model.MainItem is null)
            m_Price.m_TicketCount.Text = $"{Model.TicketsHeld}";
        else
            m_Price.UpdateView(Model);
    }
}

/// <summary>All that one slot of an item can draw, the best first.</summary>
public sealed class UI_OptionChangeInfo_Popup : UIPopup
{
    public UI_ScrollViewTemplate m_AvailableOptionsScrollView;

    /// <param name="option">The slot's present option, which a change never gives.</param>
    public void Init(ItemDataBlock.Handle itemData, int itemLevel, int index, int option)
    {
        // The present option is left out before the sum, so the rest share the whole chance. With
        // rates 50 (present), 30 and 20 the total is 50, and the 30 becomes 30 * 10,000 / 50 =
        // 6000, shown as 60.00%.
        var others = ItemOptionRandomDataTable.instance.Get(itemData.ref_option_random_index(index)).Where(row => row.option_index != option).ToArray();
        var total = others.Sum(static row => row.ChangeRate);
        // Rows missing from the pool are dropped here but still count in the total, so the chances
        // shown can add up to less than 100%.
        m_AvailableOptionsScrollView.SetData(
            from row in others
            let drawn = ItemOptionDataTable.instance.GetItemFromPool(row.option_index)
            where drawn is not null
            orderby drawn.Grade descending, drawn.StatusIndex
            select new SlotData(StatusDataTable.OptionOf(new(InvenItemClient.Create(itemData, itemLevel)!), ItemOptionKind.Rolled, index, drawn), row.ChangeRate * 10_000 / total));
    }
}
