public static partial class UtilCode
{
    /// <summary>What covers a range of numbers or moments.</summary>
    public interface IRangeElement
    {
        long MinValue { get; set; }
        long MaxValue { get; set; }
    }

    /// <summary>Finds the range that holds a key, its end not counted, in a list that is sorted.</summary>
    /// <returns>Its index, or the complement (~) of the index at which such a range would stand.</returns>
    public static int RangeBinarySearch<T>(IReadOnlyList<T> source, int start, int count, long key) where T : IRangeElement =>
        FindRange(source, start, count, key, withMaxValue: false);

    /// <summary>As <see cref="RangeBinarySearch{T}(IReadOnlyList{T}, int, int, long)"/>, the ends counted.</summary>
    public static int RangeBinarySearchWithMaxValue<T>(IReadOnlyList<T> source, int start, int count, long key) where T : IRangeElement =>
        FindRange(source, start, count, key, withMaxValue: true);

    public static int RangeBinarySearch<T>(IReadOnlyList<T> source, long key, bool withMaxValue) where T : IRangeElement =>
        FindRange(source, 0, source.Count, key, withMaxValue);

    private static int FindRange<T>(IReadOnlyList<T> source, int start, int count, long key, bool withMaxValue) where T : IRangeElement
    {
        var (low, high) = (start, start + count - 1);
        while (high >= low)
        {
            var middle = low + (high - low) / 2;
            var range = source[middle];
            if (key < range.MinValue)
                high = middle - 1;
            else if (key < range.MaxValue || withMaxValue && key == range.MaxValue)
                return middle;
            else
                low = middle + 1;
        }
        return ~low;
    }
}
