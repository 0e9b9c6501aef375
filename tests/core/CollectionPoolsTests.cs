/*
 * Checks that pooled lists come back empty, in order and to one holder at a time. Each test that
 * uses the static ListPool has a record type of its own, so the two do not draw on the same lists.
 */
namespace Tests.Core;

public class CollectionPoolsTests
{
    private sealed record Item(int Number);

    private sealed record Shared(int Number);

    [Fact]
    public void A_scope_gives_its_list_back_empty_with_its_room()
    {
        List<Item> first;
        try
        {
            using var scope = new ListPoolScope<Item>(out first);
            for (var i = 0; i < 100; i++)
                first.Add(new Item(i));
            // Leaves the scope by an exception, so the list must be given back by Dispose alone.
            throw new InvalidOperationException();
        }
        catch (InvalidOperationException)
        {
            first = ListPool<Item>.Get();
        }

        Assert.Empty(first);
        Assert.True(first.Capacity >= 100);
        // The first list is still out, so the pool has to hand over another.
        Assert.NotSame(first, ListPool<Item>.Get());
    }

    [Fact]
    public void An_auto_release_pool_gives_everything_back()
    {
        var released = new List<List<int>>();
        var pool = new ObjectPool<List<int>>(null, released.Add);
        List<int> a, b;
        using (var lent = new ObjectAutoReleasePool<List<int>>(pool))
        {
            a = lent.Get();
            b = lent.Get();
            Assert.Equal(2, pool.countActive);
        }

        Assert.Equal([a, b], released);
        Assert.Equal(0, pool.countActive);
        // The list released last is lent first.
        Assert.Same(b, pool.Get());
    }

    [Fact]
    public void Threads_never_get_the_same_list()
    {
        var clashes = 0;
        Parallel.For(0, 8, _ =>
        {
            for (var i = 0; i < 20_000; i++)
            {
                using var scope = new ListPoolScope<Shared>(out var list);
                list.Add(new Shared(i));
                // A list held by two threads at once could show a second item or the other
                // thread's number.
                if (list.Count != 1 || list[0].Number != i)
                    Interlocked.Increment(ref clashes);
            }
        });
        Assert.Equal(0, clashes);
    }
}
