namespace Engine;

/// <summary>Work on another thread that ends in a frame of the main one.</summary>
public sealed class Work : Operation
{
    /// <summary>Without a worker, but not yet ended in a frame; by the order in which they began.</summary>
    private static readonly PriorityQueue<Work, long> Finished = new();
    private static long begun;
    private static int outstanding, running;

    private readonly long number = Interlocked.Increment(ref begun);
    private readonly Action? then;
    private readonly Intent intent = Intent.Current;
    private bool isDone;

    private Work(Action? then) => this.then = then;

    /// <summary>How many have begun and not yet ended in a frame.</summary>
    public static int Outstanding => outstanding;

    /// <summary>No worker is busy: all that is outstanding ends in the next frame.</summary>
    public static bool IsIdle => Volatile.Read(ref running) == 0;

    public override bool IsDone => isDone;

    /// <summary>
    /// Runs <paramref name="work"/> on a worker, then <paramref name="then"/> at the beginning of a frame. What began first comes
    /// first there, so the game does not depend on which worker was quicker.
    /// </summary>
    public static Work Run(Action work, Action? then = null)
    {
        var run = new Work(then);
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

            lock (Finished)
                Finished.Enqueue(run, run.number);
            MainThread.Post(EndFirst);
            Interlocked.Decrement(ref running);
        });
        return run;
    }

    /// <summary>A new host hears nothing of what the last one has begun.</summary>
    internal static void Forget()
    {
        lock (Finished)
            Finished.Clear();
    }

    private static void EndFirst()
    {
        Work? first;
        lock (Finished)
        {
            if (!Finished.TryDequeue(out first, out _))
                return;
        }
        Interlocked.Decrement(ref outstanding);
        first.isDone = true;
        using var scope = first.intent.Resume();
        first.then?.Invoke();
    }
}
