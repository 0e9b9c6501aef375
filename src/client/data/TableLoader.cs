/*
 * Runs LoadPool on its tables, either all on the calling thread or split between the main thread
 * and the workers. Both ways draw from one list through PopTable until it is used up. With
 * workers, Load returns early and Complete, posted to the main thread, later sets the outcome;
 * without them, an exception goes straight to the caller and IsDone stays false.
 */
using Engine;

namespace Brask.DataTypes;

/// <summary>
/// Loads tables one after the other, or beside the frames: four workers take them from one list, while the main thread
/// loads those that need the engine.
/// </summary>
public class TableLoader(ITable[]? mainThreadTables, ITable[] tables, bool useMultiThread)
{
    private const int WorkerCount = 4;

    private readonly ITable[]? m_MainThreadTables = mainThreadTables;
    private readonly ITable[] m_Tables = tables;
    private readonly bool m_UseMultiThread = useMultiThread;
    private int m_TableHeadIndex = -1;

    public bool IsDone { get; private set; }
    public bool IsLoading { get; private set; }

    /// <summary>What stopped a load beside the frames. It ends as done, but not every table is there.</summary>
    public Exception? Failure { get; private set; }

    public void Load()
    {
        if (IsLoading)
            return;

        IsDone = false;
        IsLoading = true;
        Failure = null;
        m_TableHeadIndex = 0;
        if (m_UseMultiThread)
        {
            _ = LoadInMultiThread();
            return;
        }

        try
        {
            LoadMainThreadTables();
            LoadTables();
            IsDone = true;
        }
        finally
        {
            IsLoading = false;
        }
    }

    private async Task LoadInMultiThread()
    {
        var onMainThread = new TaskCompletionSource();
        MainThread.Post(() =>
        {
            try
            {
                LoadMainThreadTables();
                onMainThread.SetResult();
            }
            catch (Exception exception)
            {
                // The exception must go into the task: WhenAll waits for it and would otherwise
                // never finish.
                onMainThread.SetException(exception);
            }
        });

        try
        {
            // A failure ends only the worker it hits. The others go on through the list, and
            // Complete comes after all have stopped.
            await Task.WhenAll(Enumerable.Range(0, WorkerCount).Select(_ => Task.Run(LoadTables)).Append(onMainThread.Task)).ConfigureAwait(false);
            MainThread.Post(() => Complete(null));
        }
        catch (Exception exception)
        {
            MainThread.Post(() => Complete(exception));
        }
    }

    private void Complete(Exception? failure)
    {
        Failure = failure;
        IsDone = true;
        IsLoading = false;
    }

    private void LoadMainThreadTables()
    {
        foreach (var table in m_MainThreadTables ?? [])
            table.LoadPool();
    }

    private void LoadTables()
    {
        while (PopTable() is { } table)
            table.LoadPool();
    }

    private ITable? PopTable()
    {
        // Increment returns the new value, so the first caller gets 1 - 1 = 0, and no two threads
        // get the same index.
        var index = Interlocked.Increment(ref m_TableHeadIndex) - 1;
        return index < m_Tables.Length ? m_Tables[index] : null;
    }
}
