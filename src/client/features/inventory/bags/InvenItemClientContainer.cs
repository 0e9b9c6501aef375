/// <summary>One bag. Its size is the server's to enforce.</summary>
public sealed class InvenItemClientContainer
{
    private readonly Dictionary<long, InvenItemClient> serialToItems = [];
    /// <summary>
    /// Holds only stackable items, by item index; each of them is in serialToItems too.
    /// </summary>
    private readonly Dictionary<uint, InvenItemClient> indexToStackableItems = [];

    public int size { get; set; }
    /// <summary>
    /// Raised by each change to the contents, and lowered when the sorter calls Sorted.
    /// </summary>
    public bool need_to_sort { get; private set; }

    /// <summary>In no order.</summary>
    public Dictionary<long, InvenItemClient>.ValueCollection Items => serialToItems.Values;
    public int count => serialToItems.Count;
    /// <summary>
    /// A bag of size 30 is full at 30 items, and one of size 0 even when empty.
    /// </summary>
    public bool IsFull => count >= size;

    public InvenItemClient? this[long serial] => serialToItems.GetValueOrDefault(serial);

    public InvenItemClient? GetStackableItem(uint index) => indexToStackableItems.GetValueOrDefault(index);

    public int GetStackableItemCount(uint index) => GetStackableItem(index)?.stack_count ?? 0;

    public bool Add(InvenItemClient? item)
    {
        // TryAdd comes last, so a refused item leaves no trace. A serial already in the bag is
        // refused, not overwritten.
        if (item is null || !item.IsValidSerial() || item.stack_count <= 0 || !serialToItems.TryAdd(item.serial, item))
            return false;

        // A later stack of the same index takes over this entry, while both stay in serialToItems.
        if (item.IsStackable)
            indexToStackableItems[item.index] = item;
        return need_to_sort = true;
    }

    /// <summary>The soul stones in its sockets go with it.</summary>
    public bool Remove(long serial)
    {
        // Taken out before its stones, so the calls below cannot come back to it; a socket serial
        // that is not in the bag is passed over.
        if (!serialToItems.Remove(serial, out var item))
            return false;

        if (item.EquipableSoulStoneCount > 0)
        {
            foreach (var stone in item.soul_stones)
                Remove(stone);
        }
        // The entry may belong to another stack of the same index, which must keep it.
        if (GetStackableItem(item.index) == item)
            indexToStackableItems.Remove(item.index);
        return need_to_sort = true;
    }

    /// <summary>A count of 0 removes the item.</summary>
    public bool UpdateItemCount(long serial, ushort count)
    {
        if (this[serial] is not { } item)
            return false;

        item.stack_count = count;
        if (count == 0)
            Remove(serial);
        return need_to_sort = true;
    }

    /// <summary>
    /// Keeps size, which Clear sets to 0 as well.
    /// </summary>
    public void ItemClear()
    {
        serialToItems.Clear();
        indexToStackableItems.Clear();
        need_to_sort = true;
    }

    public void Clear()
    {
        ItemClear();
        size = 0;
    }

    public void Sorted() => need_to_sort = false;
}
