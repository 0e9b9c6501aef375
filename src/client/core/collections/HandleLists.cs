/*
 * Presents chosen rows of a table as read-only lists of handles, holding row positions and asking
 * the provider for a handle at each read. The indexer checks the list position, ToOffsetIndex
 * turns it into a table row, and GetHandleAt checks that row against the table's present size. The
 * subclasses differ in where the rows come from: a start and a count, or a stored list of row
 * numbers.
 */
using System.Collections;

namespace Brask.DataBlock.Generic.Collections;

/// <summary>Rows of one table by position. Reading beside the list or beside the table gives the empty handle.</summary>
public abstract class AbstractList<THandle>(IHandleProvider<THandle>? handleProvider) : IReadOnlyList<THandle> where THandle : struct
{
    /// <summary>
    /// Replacing the provider keeps the row positions, which then name rows of the new table.
    /// </summary>
    public IHandleProvider<THandle>? HandleProvider { get; set; } = handleProvider;

    public abstract int Count { get; }

    public virtual THandle this[int index] => index >= 0 && index < Count ? GetHandleAt(ToOffsetIndex(index)) : default;

    /// <summary>
    /// Does no range check of its own in the serial list; the indexer checks before it calls.
    /// </summary>
    public abstract int ToOffsetIndex(int index);

    public THandle GetHandleAt(int offsetIndex) =>
        HandleProvider is not null && offsetIndex >= 0 && offsetIndex < HandleProvider.GetHandleCount()
            ? HandleProvider.GetOffsetHandle(offsetIndex)
            : default;

    public HandleListEnumerator GetEnumerator() => new(this);

    IEnumerator<THandle> IEnumerable<THandle>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Walks to the end that the list has by then.</summary>
    public struct HandleListEnumerator(AbstractList<THandle> list) : IEnumerator<THandle>
    {
        private readonly AbstractList<THandle> m_List = list;
        private int m_Index = -1;

        public readonly THandle Current => m_List[m_Index];

        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => ++m_Index < m_List.Count;

        public void Reset() => m_Index = -1;

        public readonly void Dispose()
        {
        }
    }
}

/// <summary>Rows that follow one another in the table.</summary>
public class SerialRangeList<THandle>(IHandleProvider<THandle>? handleProvider, int offset, int count)
    : AbstractList<THandle>(handleProvider) where THandle : struct
{
    private readonly int m_OffsetBegin = offset;
    private readonly int m_Count = count;

    public override int Count => m_Count;

    /// <summary>
    /// With offset 10 and count 3, index 2 gives row 12. In a table of 12 rows GetHandleAt answers
    /// that with the empty handle, while Count stays 3.
    /// </summary>
    public override int ToOffsetIndex(int index) => m_OffsetBegin + index;
}

/// <summary>Any rows in any order. Without a table it stays empty for good.</summary>
public class MutableList<THandle> : AbstractList<THandle> where THandle : struct
{
    /// <summary>
    /// Null only after the parameterless constructor. Count is then 0, which keeps the indexer from
    /// reaching it.
    /// </summary>
    private readonly List<int>? m_OffsetIndices;

    public MutableList() : base(null)
    {
    }

    public MutableList(IHandleProvider<THandle>? handleProvider, int capacity = 0) : base(handleProvider) =>
        m_OffsetIndices = new List<int>(capacity);

    public override int Count => m_OffsetIndices?.Count ?? 0;

    public override int ToOffsetIndex(int index) => m_OffsetIndices![index];

    public void Add(int offsetIndex) => m_OffsetIndices!.Add(offsetIndex);

    /// <summary>
    /// Takes a table row, where RemoveAt takes a list position: in [7, 3, 9], Remove(3) drops the
    /// middle entry and RemoveAt(2) drops the 9.
    /// </summary>
    public bool Remove(int offsetIndex) => m_OffsetIndices!.Remove(offsetIndex);

    public void RemoveAt(int index) => m_OffsetIndices!.RemoveAt(index);

    /// <summary>
    /// Reorders the stored row numbers, not the table. Rows that compare equal may change places.
    /// </summary>
    public void Sort(Comparison<THandle> comparison) =>
        m_OffsetIndices!.Sort((left, right) => comparison(GetHandleAt(left), GetHandleAt(right)));
}
