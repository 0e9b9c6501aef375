/*
 * Holds the state behind a redraw of an item's random options: which are locked, what the redraw
 * costs, and how the options stood just before it. Locks are kept as option indices, not slot
 * positions; a lock takes one option out of the ticket count and adds one share to the cash price.
 * RequestChange must save the options before it sends, because the result popup reads them back
 * through GetOriginalOptions. Clear does not drop the locks itself but raises OnMainItemRemoved,
 * on which the panel clears them.
 */
using SlotDataEx = UI_OptionChange_ScrollViewSlotEx.SlotDataEx;

/// <summary>Draws an item's random options anew: tickets for each that is drawn, cash for each that is locked.</summary>
public sealed class ItemGrowInfo_OptionChange : ItemGrowInfo_Base
{
    public const string LockPriceKey = "RandomOptionLockCash", LockPriceTypeKey = "RandomOptionLockCashType";

    private readonly List<int> m_LockOptionList = [];
    private List<SlotDataEx> m_OriginalOptions = [];
    private int m_LastOptionChangeTicketId;

    public XAction OnMainItemRemoved { get; } = new();

    /// <summary>Without an item, the ticket of the last one.</summary>
    public int OptionChangeTicketId => m_LastOptionChangeTicketId = TicketCost?.CostItemIndex ?? m_LastOptionChangeTicketId;
    public int RandomOptionCount => MainItem is null ? 0 : StatusDataTable.instance.GetStatus_RandomByBase(MainItem, isEthosEquip: false).Count;
    public int TicketsHeld => HeldCount(OptionChangeTicketId);
    public int TicketsNeeded => TicketCost is { } cost ? TicketsFor(cost, RandomOptionCount, m_LockOptionList.Count) : 0;
    /// <summary>
    /// With every option locked the need is 0, yet one ticket must still be held. Without an item
    /// or a cost row for its type this is false.
    /// </summary>
    public bool HasEnoughTicket => TicketCost is not null && TicketsHeld >= Math.Max(TicketsNeeded, 1);

    public override bool CanGrow => m_LockOptionList.Count < RandomOptionCount;
    /// <summary>
    /// Without a lock there is no price at all, so HasEnoughPrice passes without asking the base.
    /// </summary>
    public override E_PRICE_TYPE CostType => MainItem is null || m_LockOptionList.Count == 0 ? E_PRICE_TYPE.NONE : (E_PRICE_TYPE)CommonConfigDataTable.instance.FindIntValue(LockPriceTypeKey, 0);
    public override bool HasEnoughPrice => CostType == E_PRICE_TYPE.NONE || base.HasEnoughPrice;

    private ItemChangeRandomOptionCostData? TicketCost => MainItem?.itemData is { } item ? ItemChangeRandomOptionCostDataTable.instance.Get(item.Type, item.SubType) : null;

    /// <summary>
    /// With 4 options, 1 lock and a CostAmount of 2 this gives (4 - 1) * 2 = 6. The floor of 0
    /// keeps surplus locks from making the need negative.
    /// </summary>
    public static int TicketsFor(ItemChangeRandomOptionCostData cost, int options, int locked) => Math.Max(options - locked, 0) * cost.CostAmount;

    public override bool IsVisible_In_Inventory(InvenItemClient? item) => item is { nEpochTimeExpire: < 1, itemData.IsRandomOptionChangeable: true };

    public override long CalcMaterialsValue_Cost() => MainItem is null ? 0 : GetLockOptionCost();

    public long GetLockOptionCost() => (long)CommonConfigDataTable.instance.FindIntValue(LockPriceKey, 0) * m_LockOptionList.Count;

    /// <summary>The part of the locks' price that the character's own cash does not cover.</summary>
    public long CalculateUserCashCost() => CostType == E_PRICE_TYPE.CASH && new CashSplit(CalcMaterialsValue_Cost()) is { IsSplit: true } split ? split.FromAccount : 0;

    public void SetOptionLock(int optionIndex, bool isLock)
    {
        if (!isLock)
            m_LockOptionList.Remove(optionIndex);
        else if (!m_LockOptionList.Contains(optionIndex))
            m_LockOptionList.Add(optionIndex);
    }

    public void ClearOptionLock() => m_LockOptionList.Clear();

    /// <summary>
    /// This is the live list, which ClearOptionLock empties; a caller that needs the locks later
    /// must copy them.
    /// </summary>
    public List<int> GetLockOptionList() => m_LockOptionList;

    /// <summary>
    /// Options and stats are paired by position after options missing from the pool are dropped, so
    /// a row number need not equal the slot number in main.options.
    /// </summary>
    public List<SlotDataEx> CurrentOptions() => MainItem is not { } main ? [] :
    [
        .. main.options.Select(static option => (int)option).Where(static option => ItemOptionDataTable.instance.GetItemFromPool(option) is not null)
            .Zip(StatusDataTable.instance.GetStatus_RandomByBase(main, isEthosEquip: false), (option, stat) => new SlotDataEx(option, stat, m_LockOptionList.Contains(option))),
    ];

    public void SaveOriginalOptionInfo() => m_OriginalOptions = CurrentOptions();

    public List<SlotDataEx> GetOriginalOptions() => m_OriginalOptions;

    /// <summary>Remembers the options as they are, and asks for new ones.</summary>
    public void RequestChange()
    {
        SaveOriginalOptionInfo();
        PacketFlow_Item.CS_ItemChangeRandomOption(MainSerial, Store.GetPlayerInventory().GetStackableItem(OptionChangeTicketId), GetLockOptionList(), CalculateUserCashCost());
    }

    public override void Clear()
    {
        base.Clear();
        OnMainItemRemoved.DoEach();
    }
}
