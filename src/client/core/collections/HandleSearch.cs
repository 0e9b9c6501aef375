namespace Brask.DataBlock.Generic;

/// <summary>
/// Searches over the rows of a table or a list of them. A comparison answers where the row it is given stands: before
/// the sought key (negative), on it (0) or after it (positive); the rows are in that order.
/// </summary>
public static class Algorithm
{
    public enum BinarySearchModes
    {
        /// <summary>A row that matches, or −1.</summary>
        ExactlyMatch = 0,

        /// <summary>
        /// Without a match, the row next to where the key would stand: before or after it, or the number of rows.
        /// </summary>
        InRange = 1,
    }

    public static THandle? Find<THandle>(IHandleProvider<THandle>? handleProvider, Predicate<THandle>? predicate)
    {
        if (handleProvider is null || predicate is null)
            return default;

        var count = handleProvider.GetHandleCount();
        for (var i = 0; i < count; i++)
        {
            var handle = handleProvider.GetOffsetHandle(i);
            if (predicate(handle))
                return handle;
        }
        return default;
    }

    public static int BinarySearch<THandle>(
        IHandleProvider<THandle>? handleProvider, Func<THandle, int>? compare, BinarySearchModes searchMode) =>
        BinarySearch(handleProvider, compare, searchMode, out _);

    public static int BinarySearch<THandle>(
        IHandleProvider<THandle>? handleProvider, Func<THandle, int>? compare, BinarySearchModes searchMode, out THandle? resultHandle) =>
        BinarySearchImpl(
            handleProvider?.GetHandleCount() ?? 0, handleProvider is null ? null : handleProvider.GetOffsetHandle, compare, searchMode,
            out resultHandle);

    public static int BinarySearch<THandle>(
        IReadOnlyList<THandle>? list, Func<THandle, int>? compare, BinarySearchModes searchMode) =>
        BinarySearch(list, compare, searchMode, out _);

    public static int BinarySearch<THandle>(
        IReadOnlyList<THandle>? list, Func<THandle, int>? compare, BinarySearchModes searchMode, out THandle? resultHandle) =>
        BinarySearchImpl(list?.Count ?? 0, list is null ? null : index => list[index], compare, searchMode, out resultHandle);

    /// <summary>
    /// Of several matching rows it gives the one that halving meets first, and callers of <see cref="BinarySearchModes.InRange"/>
    /// rely on the side on which halving ends: the steps are part of the result.
    /// </summary>
    public static int BinarySearchImpl<THandle>(
        int handleCount, Func<int, THandle>? getHandle, Func<THandle, int>? compare, BinarySearchModes searchMode, out THandle? resultHandle)
    {
        resultHandle = default;
        if (getHandle is null || compare is null)
            return -1;

        var low = 0;
        var high = handleCount;
        while (high - low > 1)
        {
            var middle = low + (high - low) / 2;
            var handle = getHandle(middle);
            var order = compare(handle);
            if (order == 0)
            {
                resultHandle = handle;
                return middle;
            }
            if (order < 0)
                low = middle + 1;
            else
                high = middle;
        }

        if (low >= handleCount)
            return searchMode == BinarySearchModes.InRange ? handleCount : -1;

        var last = getHandle(low);
        if (searchMode != BinarySearchModes.InRange && (searchMode != BinarySearchModes.ExactlyMatch || compare(last) != 0))
            return -1;
        resultHandle = last;
        return low;
    }
}
