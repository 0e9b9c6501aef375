using System.Collections.Concurrent;

namespace Engine;

internal enum LeftoverKind
{
    Texture,
    Frame,
    VertexArray,
    VertexBuffer,
}

/// <summary>What collected objects held on the graphics card. Only the drawing thread may free it, so it waits here.</summary>
internal static class Leftovers
{
    private static readonly ConcurrentQueue<(LeftoverKind Kind, uint Handle)> Waiting = new();

    public static void Add(LeftoverKind kind, uint handle)
    {
        if (handle != 0)
            Waiting.Enqueue((kind, handle));
    }

    public static bool TryTake(out (LeftoverKind Kind, uint Handle) leftover) => Waiting.TryDequeue(out leftover);
}
