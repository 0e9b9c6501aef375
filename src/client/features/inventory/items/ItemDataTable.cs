/*
 * Keeps the loaded item definitions in one block and answers lookups by item index, set or
 * exchange type, mostly as handles. LoadPool swaps in a freshly loaded block and registers item
 * names for noun substitution. Before that, and after ClearList, NoItems stands in, so the lookups
 * have a block to ask without a null check.
 */
using Engine;

/// <summary>Items that the game's rules name.</summary>
public enum SpecialItemIndex
{
    Potion = 3000400,
    Immunity = 3000401,
    ReviveTicket = 3000700,
}

/// <summary>The item definitions, and everything about an item that depends on its definition alone.</summary>
public sealed partial class ItemDataTable : Singleton<ItemDataTable>, ITable
{
    private static readonly ItemDataBlock NoItems = new();

    private ItemDataBlock m_ItemDataBlock = NoItems;

    public void LoadPool()
    {
        using var stopwatch = new StopwatchLogger("ItemDataBlock.Load()");
        LoadPoolCSV();
        // The callback looks the item up when it is asked, so names come from the block held at
        // that moment. An unknown index gives null.
        NounSubstitutionUtil.AddNames("item", index => TryGetValue(index, out var item) ? item.ItemName : null);
    }

    /// <summary>
    /// A load whose result fails Exists() leaves NoItems in place, not the previous block.
    /// </summary>
    public void LoadPoolCSV() => m_ItemDataBlock = ItemDataBlock.Load() is var block && block.Exists() ? block : NoItems;

    public void ClearList() => m_ItemDataBlock = NoItems;

    /// <summary>The null handle for an unknown item.</summary>
    public ItemDataBlock.Handle GetItemFromPool(int itemIndex) => TryGetValue(itemIndex, out var handle) ? handle : default;

    /// <inheritdoc cref="GetItemFromPool(int)"/>
    public ItemDataBlock.Handle GetItemFromPool(uint itemIndex) => GetItemFromPool((int)itemIndex);

    public bool TryGetValue(int itemIndex, out ItemDataBlock.Handle handle) => m_ItemDataBlock.TryGetValue(itemIndex, out handle);

    public ItemDataBlock.Handle BeginIteration() => ItemDataBlock.Handle.BeginIteration(m_ItemDataBlock);

    /// <summary>
    /// Walks the block from its start and stops at the first match, so the cost grows with the
    /// table. No match gives the null handle.
    /// </summary>
    public ItemDataBlock.Handle Find(Predicate<ItemDataBlock.Handle> predicate)
    {
        var item = BeginIteration();
        while (item.MoveNextIteration())
        {
            if (predicate(item))
                return item;
        }
        return default;
    }

    public List<ItemDataBlock.Handle> GetSetItems(int setIndex) => m_ItemDataBlock.GetSetItems(setIndex);

    public List<int> GetSetItemIndices(int setIndex) => m_ItemDataBlock.GetSetItemIndices(setIndex);

    public void GetByMarketExchangeType(E_EXCHANGE_TYPE exchangeType, ItemDataCollection collection) =>
        m_ItemDataBlock.GetByMarketExchangeType(exchangeType, collection);
}
