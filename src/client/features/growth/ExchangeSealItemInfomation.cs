/*
 * Opens sealed items when an operation lacks the material they contain. Callers either add
 * shortages one by one and then call CheckItem, or hand all needs to CoversShortage, which does
 * both. If the sealed stacks suffice and the player agrees, Exchange sends one request for all of
 * them, waits until its packet lock is released, clears the state and calls the OnFinish
 * listeners. The list of shortages and IsExchangeRun are shared by these steps, so nothing can be
 * added while an exchange runs.
 */
using System.Collections;
using Engine;

/// <summary>Lets sealed items count as the material inside them, and opens as many as an operation lacks.</summary>
public sealed class ExchangeSealItemInfomation
{
    private const float PauseSeconds = 0.3f;

    private readonly List<ExchangeItemsInfo> m_ExchangeItemsInfo = [];
    private Action? OnFinish;

    /// <summary>The player's switch.</summary>
    public bool Use { get; set; } = true;
    /// <summary>
    /// Set from the start of Exchange until its request is done, the pause included, so a second
    /// operation cannot open the same stacks.
    /// </summary>
    public bool IsExchangeRun { get; private set; }

    private static InventoryOfCharacter Inventory => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();

    /// <summary>
    /// Forgets the shortages but keeps the player's switch and the listeners.
    /// </summary>
    public void Initialize()
    {
        m_ExchangeItemsInfo.Clear();
        IsExchangeRun = false;
    }

    /// <param name="count">How many of the material are missing.</param>
    public void AddItem(uint itemIndex, int count)
    {
        // A second request for the same material is ignored and the first count stays. A material
        // without a sealed form is not recorded either, so false from CheckItem does not prove
        // that the materials suffice.
        if (count > 0 && !IsExchangeRun && !m_ExchangeItemsInfo.Exists(request => request.ItemIndex == itemIndex) && ExchangeSealItemDataTable.instance.Get((int)itemIndex) is not null)
            m_ExchangeItemsInfo.Add(new(itemIndex, count));
    }

    public void DeleteItem(uint itemIndex) => m_ExchangeItemsInfo.RemoveAll(request => request.ItemIndex == itemIndex);

    public int GetItemCount(uint itemIndex) => Use ? SealedStacks(itemIndex).Sum(stack => stack.stack_count) : 0;

    /// <summary>Red when even the sealed items are too few, yellow when they fill the gap.</summary>
    public string CountText(int current, int needed, uint itemIndex, bool needShowOnly)
    {
        var total = current + GetItemCount(itemIndex);
        // With 3 of 5 in hand, 4 sealed ones make 7 and yellow, while a single one makes 4 and
        // red. Grey means that nothing is needed.
        var color = needed < 1 ? "#BEBEBE" : total < needed ? "#FF0000" : current < needed ? "#FADC0A" : "#FFFFFF";
        return needShowOnly ? $"<color={color}>{needed}</color>" : $"<color={color}>{total}</color><color=#BEBEBE>/{needed}</color>";
    }

    /// <summary>True when the exchange takes over, and the caller's operation has to wait.</summary>
    public bool CheckItem(Action? onUserCancel)
    {
        if (m_ExchangeItemsInfo.Count == 0 || !Use)
            return false;
        if (IsExchangeRun)
            return true;

        // All shortages have to be covered before any stack is opened. Otherwise the player sees a
        // message and the caller still has to stop, without onUserCancel being called.
        if (m_ExchangeItemsInfo.Exists(request => GetItemCount(request.ItemIndex) < request.Count))
        {
            UI_BMessageBox.Show(TextEnum.GrowthTooFewSealedItems);
            return true;
        }

        var box = UI_BMessageBox.ShowOkCancel(TextEnum.SEALED_ITEM_MSG1);
        (box.OnOK, box.OnCancel) = (() => GameApp.instance.StartRoutine(Exchange()), onUserCancel);
        return true;
    }

    /// <summary>The whole check of an operation: true when it has to wait for sealed items to be opened.</summary>
    public bool CoversShortage(params ReadOnlySpan<(int ItemIndex, int Needed)> materials)
    {
        // Has to come before Initialize, which would clear the running exchange's state.
        if (IsExchangeRun)
            return true;

        Initialize();
        // Needing 10 with 4 in hand adds a shortage of 6; zero or less is dropped by AddItem.
        foreach (var (index, needed) in materials)
            AddItem((uint)index, needed - Inventory.GetStackableItemCount(index));
        return CheckItem(null);
    }

    /// <summary>
    /// Replaces all listeners, including those from AddOnFinish.
    /// </summary>
    public void SetOnFinish(Action? listener) => OnFinish = listener;

    public void AddOnFinish(Action listener) => OnFinish += listener;

    public void DeleteOnFinish(Action listener) => OnFinish -= listener;

    /// <summary>
    /// Distinct keeps a stack from being counted twice when the columns name the same item, and
    /// OfType drops items the player does not have.
    /// </summary>
    private static IEnumerable<InvenItemClient> SealedStacks(uint material) => ExchangeSealItemDataTable.instance.Get((int)material) is { } row
        ? new[] { row.SearchItemIndex1, row.SearchItemIndex2, row.SearchItemIndex3 }.Distinct().Select(Inventory.GetStackableItem).OfType<InvenItemClient>()
        : [];

    private static IEnumerable<UseItem> StacksToOpen(ExchangeItemsInfo request)
    {
        var missing = request.Count;
        // Stacks are taken one at a time, so the condition sees the reduced count. With 7 missing
        // and stacks of 5 and 4, it uses 5 and then 2.
        foreach (var stack in SealedStacks(request.ItemIndex).TakeWhile(_ => missing > 0))
        {
            yield return new UseItem { itemSerial = stack.serial, useCount = Math.Min(missing, stack.stack_count) };
            missing -= stack.stack_count;
        }
    }

    private IEnumerator Exchange()
    {
        // Ends without calling the listeners, as nothing was opened.
        if (PacketLock<CS_SealedItemOpenMulti>.IsLock || m_ExchangeItemsInfo.Count == 0)
            yield break;

        IsExchangeRun = true;
        try
        {
            UseItem[] useItem = [.. m_ExchangeItemsInfo.SelectMany(StacksToOpen)];
            yield return Wait.Seconds(PauseSeconds);
            PacketFlow_Item.CS_SealedItemOpenMulti(useItem);
            yield return Wait.While(static () => PacketLock<CS_SealedItemOpenMulti>.IsLock);
        }
        finally
        {
            // Clears the state before the listeners run, so that one of them can repeat its
            // operation without being told to wait.
            Initialize();
        }
        OnFinish?.Invoke();
    }

    private readonly record struct ExchangeItemsInfo(uint ItemIndex, int Count);
}
