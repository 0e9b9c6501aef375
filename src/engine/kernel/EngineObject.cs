using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// What can be destroyed while others still hold it: scene objects, components, assets. A destroyed one counts as
/// missing wherever it is kept, so it is never compared with null: ask <see cref="EngineObjects.Exists"/>.
/// </summary>
public abstract class EngineObject
{
    private static int lastId;

    /// <summary>Unique and never used again in a run.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public abstract string Name { get; set; }

    public bool IsDestroyed { get; private protected set; }

    /// <summary>Destroys it at the end of the frame; until then it answers, but is neither drawn nor hit.</summary>
    public abstract void Destroy();

    public abstract void DestroyNow();
}

public static class EngineObjects
{
    /// <summary>False for null and for a destroyed object.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? target) => target is { IsDestroyed: false };
}
