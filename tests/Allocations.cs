namespace Tests;

public static class Allocations
{
    /// <summary>Bytes that a warm call allocates on this thread: the least of several, as the runtime allocates now and then itself.</summary>
    public static long Of(Action body, int times = 10)
    {
        var least = long.MaxValue;
        for (var i = 0; i < times; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            body();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
