namespace Engine;

/// <summary>Work on another thread that ends in a frame of the main one.</summary>
public sealed class Work : Operation
{
    private bool isDone;

    private Work() { }

    public override bool IsDone => isDone;

    /// <summary>Runs <paramref name="work"/> on a worker, then <paramref name="then"/> at the beginning of a frame.</summary>
    public static Work Run(Action work, Action? then = null)
    {
        var run = new Work();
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
                run.isDone = true;
                then?.Invoke();
            });
        });
        return run;
    }
}
