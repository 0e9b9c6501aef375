/*
 * Measures the time from construction to Dispose, so a using block is timed. A plain instance logs
 * its own figure; one made with total adds it to a static sum per label, which TotalLog reads
 * without resetting.
 */
using System.Diagnostics;

/// <summary>Says how long a block took, or adds it to the label's total.</summary>
public sealed class StopwatchLogger : IDisposable
{
    private static readonly Dictionary<string, long> m_totalTime = [];

    private readonly Stopwatch stopwatch = new();
    private readonly string m_label;
    private readonly bool m_total;

    public StopwatchLogger(string label, bool total = false)
    {
        m_label = label;
        m_total = total;
        // Dispose adds to this entry, so it must exist; TryAdd keeps what earlier blocks summed
        // up.
        if (total)
            m_totalTime.TryAdd(label, 0);
        stopwatch.Start();
    }

    public static long TotalLog(string label)
    {
        var total = m_totalTime[label];
        Debug.Log($"StopwatchLogger Total {label} : {total} milliSec");
        return total;
    }

    public void Dispose()
    {
        stopwatch.Stop();
        if (m_total)
            m_totalTime[m_label] += stopwatch.ElapsedMilliseconds;
        else
            Debug.Log($"StopwatchLogger {m_label} : {stopwatch.ElapsedMilliseconds} milliSec");
    }
}
