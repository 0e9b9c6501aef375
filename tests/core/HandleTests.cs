/*
 * Checks the lists and searches that work on handles instead of row values. Block supplies the
 * rows: its handles are one higher than the index, and KeyOf leads from a handle to the value that
 * sorting and searching compare.
 */
using Brask.DataBlock.Generic;
using Brask.DataBlock.Generic.Collections;
using static Brask.DataBlock.Generic.Algorithm.BinarySearchModes;

namespace Tests.Core;

public class HandleTests
{
    /// <summary>A handle is the row's number from one; 0 names no row.</summary>
    private sealed class Block(params int[] keys) : IHandleProvider<int>
    {
        public int GetOffsetHandle(int offsetIndex) => offsetIndex >= 0 && offsetIndex < keys.Length ? offsetIndex + 1 : 0;

        public int GetOffsetIndex(int handle) => handle - 1;

        public int GetHandleCount() => keys.Length;

        public int KeyOf(int handle) => keys[handle - 1];
    }

    [Fact]
    public void A_range_past_the_end_reads_as_empty_handles()
    {
        // Starts at index 10 of 12 rows, so the third place lies past the end and reads as 0.
        var range = new SerialRangeList<int>(new Block(new int[12]), 10, 3);
        Assert.Equal([11, 12, 0], range);
        Assert.Equal([0, 0], [range[-1], range[3]]);
        Assert.Empty(new MutableList<int>());
    }

    [Fact]
    public void A_list_of_rows_is_sorted_by_what_they_hold()
    {
        var block = new Block(30, 10, 20);
        // Rows are added by index but read as handles: 0, 1, 2, 1 become 1, 2, 3, 2. Their keys
        // are 30, 10, 20, 10, which gives the sorted order 2, 2, 3, 1.
        var list = new MutableList<int>(block) { 0, 1, 2, 1 };
        list.Sort((left, right) => block.KeyOf(left) - block.KeyOf(right));
        Assert.Equal([2, 2, 3, 1], list.ToArray());
        Assert.True(list.Remove(1));
        Assert.False(list.Remove(7));
        Assert.Equal([2, 3, 1], list.ToArray());
    }

    /// <summary>
    /// The near place may lie on either side: 35 leads to 40 above it, 45 to 40 below it. 60 leads
    /// to 5, one past the last row, where the handle is 0.
    /// </summary>
    [Theory]
    [InlineData(30, 2, 2)]
    [InlineData(35, -1, 3)]
    [InlineData(45, -1, 3)]
    [InlineData(5, -1, 0)]
    [InlineData(10, 0, 0)]
    [InlineData(60, -1, 5)]
    public void Search_finds_a_row_or_the_place_beside_it(int key, int exact, int near)
    {
        var block = new Block(10, 20, 30, 40, 50);
        Assert.Equal(exact, Algorithm.BinarySearch(block, handle => block.KeyOf(handle) - key, ExactlyMatch, out var found));
        Assert.Equal(exact + 1, found);
        Assert.Equal(near, Algorithm.BinarySearch(block, handle => block.KeyOf(handle) - key, InRange, out found));
        Assert.Equal(near < 5 ? near + 1 : 0, found);
    }

    /// <summary>
    /// Here a key beyond all rows gives the last index, 3, and no rows at all give 0.
    /// </summary>
    [Theory]
    [InlineData(new int[0], 90, -1, 0)]
    [InlineData(new[] { 10 }, 10, 0, 0)]
    [InlineData(new[] { 10, 20, 30, 40 }, 90, -1, 3)]
    public void Search_in_few_rows(int[] keys, int key, int exact, int near)
    {
        Assert.Equal(exact, Algorithm.BinarySearch(keys, row => row - key, ExactlyMatch));
        Assert.Equal(near, Algorithm.BinarySearch(keys, row => row - key, InRange));
    }
}
