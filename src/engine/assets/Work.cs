namespace Engine;

/// <summary>Work on another thread that ends in a frame of the main one.</summary>
public sealed class Work : Operation
{
    private static int outstanding;

    private bool isDone;

    private Work() { }

    /// <summary>How many have begun and not yet ended in a frame.</summary>
    public static int Outstanding => outstanding;

    public override bool IsDone => isDone;

    /// <summary>Runs <paramref name="work"/> on a worker, then <paramref name="then"/> at the beginning of a frame.</summary>
    public static Work Run(Action work, Action? then = null)
    {
        var run = new Work();
        Interlocked.Increment(ref outstanding);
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
        });
        return run;
    }
}
