/*
 * Pins down the exact behaviour of the collection helpers, edge cases included: changes during a
 * walk, duplicates, missing keys and empty input. The tests share no state; each builds its own
 * small collections and compares contents or return values.
 */
using Brask;

namespace Tests.Core;

public class CollectionTests
{
    [Fact]
    public void Walks_allocate_nothing()
    {
        var list = new List<int> { 1, 2 };
        var map = new Dictionary<int, int> { [1] = 10, [2] = 20 };
        var sum = 0;

        Assert.Equal(0, Allocations.Of(() =>
        {
            foreach (var item in list.AsEnumerable())
                sum += item;
            foreach (var (key, value) in map.AsEnumerable())
                sum += key + value;
            foreach (var key in map.Keys.AsEnumerable())
                sum += key;
            foreach (var value in map.Values.AsEnumerable())
                sum += value;
        }));
        // One run adds 3 for the list, 33 for the pairs, 3 for the keys and 30 for the values. The
        // expected 690 is ten times that, so Allocations.Of has to run the action ten times in
        // all.
        Assert.Equal(10 * (3 + 33 + 3 + 30), sum);
    }

    [Fact]
    public void A_list_may_change_while_it_is_walked()
    {
        var list = new List<string> { "a", "b", "c" };
        var seen = "";
        // Removing "a" moves "b" to index 0 while the walk goes on at index 1, so "b" is skipped.
        // "d", added during the last item, is still visited.
        foreach (var item in list.AsEnumerable())
        {
            seen += item;
            if (item == "a")
                list.Remove("a");
            if (item == "c")
                list.Add("d");
        }
        Assert.Equal("acd", seen);
    }

    [Fact]
    public void A_linked_queue_gives_up_its_middle()
    {
        var queue = new LinkedQueue<char>();
        foreach (var item in "abcabd")
            queue.Enqueue(item);
        // Remove takes only the first 'a', which leaves b, c, a, b, d. RemoveIf then takes every
        // match, which leaves c, a.
        queue.Remove('a');
        queue.RemoveIf(item => item is 'b' or 'd');

        Assert.Equal(['c', 'a'], [queue.Dequeue(), queue.Dequeue()]);
        Assert.Equal("...", Assert.Throws<InvalidOperationException>(() => queue.Dequeue()).Message);
    }

    [Fact]
    public void A_multi_dictionary_keeps_a_key_whose_values_are_gone()
    {
        var groups = new MultiDictionary<string, int>();
        groups.Add("a", 1);
        groups.Add("a", 1);
        groups.AddRange("b", [2, 3]);
        Assert.Equal([1, 1, 2, 3], groups.Values);
        Assert.Same(groups.Values, groups.Values);

        // Equal values are held separately, so it takes two removals to use up the two ones. The
        // key "a" then stays with no values.
        Assert.True(groups.RemoveValue("a", 1));
        Assert.True(groups.RemoveValue("a", 1));
        Assert.False(groups.RemoveValue("a", 1));
        Assert.False(groups.RemoveValue("c", 1));
        Assert.Equal(["a", "b"], groups.Keys);
        // Reading a missing key adds it with no values, unlike RemoveValue above, which left the
        // keys as they were.
        Assert.Empty(groups["c"]);
        Assert.True(groups.ContainsKey("c"));
    }

    [Fact]
    public void A_key_chain_drops_the_levels_that_become_empty()
    {
        var map = new MultiKeyDictionary<int, int, int, int, string>();
        map.Add(1, 2, 3, 4, "x");
        map.Add(1, 3, 3, 4, "y");
        Assert.Throws<ArgumentException>(() => map.Add(1, 2, 3, 4, "z"));
        Assert.True(map.TryGetValue(1, 2, 3, 4, out var value));
        Assert.Equal("x", value);

        Assert.True(map.Remove(1, 2, 3, 4));
        Assert.False(map.Remove(1, 2, 3, 4));
        // With its only value gone, the whole branch under 2 disappears; removing the last value
        // then empties the map itself.
        Assert.Equal([3], map[1].Keys);
        Assert.True(map.Remove(1, 3, 3, 4));
        Assert.Empty(map);
    }

    [Fact]
    public void Small_operations_on_collections()
    {
        var map = new Dictionary<int, int>();
        Assert.Equal(7, map.AddIfNotContained(5, 7));
        // Returns the value already held, 7, and ignores the 9.
        Assert.Equal(7, map.AddIfNotContained(5, 9));
        // Renaming a key to itself must not lose its entry.
        map.RenameKey(5, 5);
        map.RenameKey(5, 6);
        Assert.Equal([new(6, 7)], map);

        var lists = new Dictionary<int, List<int>>();
        Assert.Same(lists.AddIfNotContained(1), lists.AddIfNotContained(1));

        var list = new List<char> { 'a' };
        list.AddRangeIfNotContains(['b', 'c', 'c', 'a']);
        Assert.Equal(['a', 'b', 'c'], list);
        Assert.Equal(['c', 'b', 'a'], list.Swap(0, 2));

        // Of equal minima the first one counts, index 1 and not 3.
        Assert.Equal(1, new float[] { 3, 1, 2, 1 }.IndexOfMin());
        Assert.Equal(-1, Array.Empty<float>().IndexOfMin());
        Assert.True(0b0110.HasFlag(0b0010));
        // All bits asked for must be set; here only one of the two is.
        Assert.False(0b0110.HasFlag(0b0011));
    }
}
