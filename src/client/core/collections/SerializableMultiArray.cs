/*
 * Packs groups end to end into one value array and keeps each group's start in a second one; both
 * are marked for JSON. SetValues rebuilds the two together, and Get returns a view with a start, a
 * count and its owner. A view reads the owner's current array, so one taken before SetValues would
 * apply its old range to new values.
 */
using System.Collections;
using System.Text.Json.Serialization;

/// <summary>A list of lists in one array, read in place: no group is ever copied.</summary>
public class SerializableMultiArray<T>
{
    [JsonInclude] private int[] _offsets = [];
    [JsonInclude] private T[] _values = [];

    public void SetValues(List<List<T>> list)
    {
        _offsets = new int[list.Count];
        // Groups of 2, 0 and 3 items give the offsets 0, 2, 2.
        for (var i = 1; i < list.Count; i++)
            _offsets[i] = _offsets[i - 1] + list[i - 1].Count;
        _values = [.. list.SelectMany(group => group)];
    }

    public Collection Get(int index)
    {
        var begin = _offsets[index];
        // The last group has no next offset and ends with the values.
        var end = index + 1 < _offsets.Length ? _offsets[index + 1] : _values.Length;
        return new Collection(begin, end - begin, this);
    }

    /// <summary>One group. The default value stands for no group at all.</summary>
    public readonly struct Collection(int offset, int count, SerializableMultiArray<T> data) : IEnumerable<T>
    {
        private readonly int m_Offset = offset;
        private readonly int m_Count = count;
        private readonly SerializableMultiArray<T>? m_Data = data;

        public int Count => m_Count;

        public bool IsNull => m_Data is null;

        public T this[int index] => Segment[index];

        /// <summary>
        /// ArraySegment.Empty can be enumerated, whereas a default segment would throw.
        /// </summary>
        private ArraySegment<T> Segment => m_Data is null ? ArraySegment<T>.Empty : new(m_Data._values, m_Offset, m_Count);

        public T[] ToArray() => [.. Segment];

        public ArraySegment<T>.Enumerator GetEnumerator() => Segment.GetEnumerator();

        IEnumerator<T> IEnumerable<T>.GetEnumerator()
        {
            foreach (var value in Segment)
                yield return value;
        }

        IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<T>)this).GetEnumerator();
    }
}

public class IntSerializableMultiArray : SerializableMultiArray<int>;
