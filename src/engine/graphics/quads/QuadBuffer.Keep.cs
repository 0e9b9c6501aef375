using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What was added to a buffer between two moments.</summary>
public readonly record struct QuadSpan(int First, int Count, int Run);

public sealed partial class QuadBuffer
{
    private readonly List<QuadRun> oldRuns = [];
    private QuadVertex[] oldVertices = [];

    /// <summary>Where the next picture begins; the start of a span.</summary>
    public QuadSpan Here => new(count, 0, runs.Count);

    public QuadSpan Since(QuadSpan start) => start with { Count = count - start.First };

    /// <summary>Clears, but keeps what was there at hand for <see cref="Keep"/>.</summary>
    public void Restart()
    {
        (vertices, oldVertices) = (oldVertices.Length == 0 ? new QuadVertex[vertices.Length] : oldVertices, vertices);
        oldRuns.Clear();
        oldRuns.AddRange(CollectionsMarshal.AsSpan(runs));
        Clear();
    }

    /// <summary>Takes over, unchanged, what was a span of the buffer before the last restart.</summary>
    public QuadSpan Keep(QuadSpan span)
    {
        var start = Here;
        var (from, end, round) = (span.First, span.First + span.Count, Round);
        // A span that began within a run of its predecessor has that run before it.
        for (var i = Math.Max(0, span.Run - 1); from < end; i++)
        {
            var run = oldRuns[i];
            var length = Math.Min(end, run.First + run.Count) - from;
            if (length <= 0)
                continue;

            Round = run.Round;
            oldVertices.AsSpan(from, length).CopyTo(Reserve(run.Texture, length, run.HasLook));
            from += length;
        }
        Round = round;
        return Since(start);
    }
}
