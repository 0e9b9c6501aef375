namespace Engine;

/// <summary>Work on another thread that ends in a frame of the main one.</summary>
public sealed class Work : Operation
{
    private static int outstanding, running;

    private bool isDone;

    private Work() { }

    /// <summary>How many have begun and not yet ended in a frame.</summary>
    public static int Outstanding => outstanding;

    /// <summary>No worker is busy: all that is outstanding ends in the next frame.</summary>
    public static bool IsIdle => Volatile.Read(ref running) == 0;

    public override bool IsDone => isDone;

    /// <summary>Runs <paramref name="work"/> on a worker, then <paramref name="then"/> at the beginning of a frame.</summary>
    public static Work Run(Action work, Action? then = null)
    {
        var run = new Work();
        Interlocked.Increment(ref outstanding);
        Interlocked.Increment(ref running);
        _ = Task.Run(() =>
        {
            try
            {
                work();
            }
            catch (Exception exception)
            {
                MainThread.Post(() => Log.Exception(exception));
            }

            MainThread.Post(() =>
            {
                Interlocked.Decrement(ref outstanding);
                run.isDone = true;
                then?.Invoke();
            });
            Interlocked.Decrement(ref running);
        });
        return run;
    }
}
