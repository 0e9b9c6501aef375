/*
 * Turns the item rows into columns and finds them again by item index, by set or by market kind,
 * handing out handles that hold just an offset and the block. Build fills the columns and the
 * offset table from the same list, so that an offset names the same row in both. The searches by
 * set and market kind scan a whole column, while an ItemDataCollection keeps only offsets and
 * makes its handles as it is enumerated.
 */
using System.Collections;

/// <summary>The definitions of all items, kept as columns and read through handles.</summary>
public sealed partial class ItemDataBlock : DataBlockBase<ItemRawData>
{
    public const string ASSET_NAME = nameof(ItemDataBlock);

    public OffsetTable m_OffsetTable = new();
    public bool IsPreplay;

    public static ItemDataBlock? Load() => LoadBlock<ItemDataBlock>();

    public static int SortByIndex(Handle lhs, Handle rhs) => lhs.Index.CompareTo(rhs.Index);

    public override void Build(List<ItemRawData> rows)
    {
        FillColumns(rows);
        CraftGroupIndex.SetValues([.. rows.Select(row => row.CraftGroupIndex.ToList())]);
        for (var offset = 0; offset < rows.Count; offset++)
            m_OffsetTable.Add(rows[offset].Index, offset);
    }

    public bool TryGetValue(int index, out Handle handle)
    {
        var found = m_OffsetTable.TryGetValue(index, out var offset);
        // A miss gives the default handle, whose IsNull is true, so the handle alone also tells
        // whether the item exists.
        handle = found ? new Handle(offset, this) : default;
        return found;
    }

    public List<Handle> GetSetItems(int setIndex)
    {
        List<Handle> items = [.. RowsWith(refSetItemIndex, setIndex).Select(row => new Handle(row, this))];
        items.Sort(SortByIndex);
        return items;
    }

    public List<int> GetSetItemIndices(int setIndex) => GetSetItems(setIndex).ConvertAll(item => item.Index);

    public void GetByMarketExchangeType(E_EXCHANGE_TYPE exchangeType, ItemDataCollection collection)
    {
        // This also drops the collection's block, so Initialize has to come after it.
        collection.Clear();
        collection.Offset.AddRange(RowsWith(ExchangeType, exchangeType));
        collection.Initialize(this);
    }

    /// <summary>
    /// Lazy: the column is read while the result is enumerated, and rows come in offset order, not
    /// by item index.
    /// </summary>
    private static IEnumerable<int> RowsWith<T>(T[] column, T value) =>
        Enumerable.Range(0, column.Length).Where(row => EqualityComparer<T>.Default.Equals(column[row], value));

    public sealed class OffsetTable : SerializableDictionary<int, int>;
}

/// <summary>Chosen rows of an <see cref="ItemDataBlock"/>.</summary>
public sealed class ItemDataCollection(ItemDataBlock? block = null) : IEnumerable<ItemDataBlock.Handle>
{
    private readonly List<int> m_Offsets = [];
    private ItemDataBlock? m_DataBlock = block;

    public List<int> Offset => m_Offsets;

    public void Initialize(ItemDataBlock block) => m_DataBlock = block;

    public void Clear()
    {
        m_Offsets.Clear();
        m_DataBlock = null;
    }

    public IEnumerator<ItemDataBlock.Handle> GetEnumerator() => m_Offsets.Select(offset => new ItemDataBlock.Handle(offset, m_DataBlock)).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
