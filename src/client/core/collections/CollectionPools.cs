/// <summary>Empty lists to borrow, one pool per element type. Borrow through <see cref="ListPoolScope{T}"/> where a block will do.</summary>
public static class ListPool<T>
{
    private static readonly ObjectPool<List<T>> s_ListPool = new(null, OnRelease);

    public static List<T> Get() => s_ListPool.Get();

    public static void Release(List<T> toRelease) => s_ListPool.Release(toRelease);

    public static ObjectAutoReleasePool<List<T>> GetAutoReleasePool() => new(s_ListPool);

    public static void OnRelease(List<T> collection) => collection.Clear();
}

/// <summary>Empty stacks to borrow, one pool per element type.</summary>
public static class StackPool<T>
{
    private static readonly ObjectPool<Stack<T>> Pool = new(null, OnRelease);

    public static Stack<T> Get() => Pool.Get();

    public static void Release(Stack<T> stack) => Pool.Release(stack);

    public static ObjectAutoReleasePool<Stack<T>> GetAutoReleasePool() => new(Pool);

    public static void OnRelease(Stack<T> collection) => collection.Clear();
}

/// <summary>Lends a list for the length of a block: <c>using var scope = new ListPoolScope&lt;int&gt;(out var ids);</c></summary>
public readonly struct ListPoolScope<T> : IDisposable
{
    private readonly List<T> m_ScopedListPool;

    public ListPoolScope(out List<T> list) => list = m_ScopedListPool = ListPool<T>.Get();

    public void Dispose() => ListPool<T>.Release(m_ScopedListPool);
}

/// <summary>Hands out objects of a pool and gives all of them back when it is disposed, once.</summary>
public readonly struct ObjectAutoReleasePool<T>(ObjectPool<T> objectPool) : IDisposable where T : new()
{
    private readonly ObjectPool<T> m_ObjectPool = objectPool;
    private readonly List<T> m_InstanceList = ListPool<T>.Get();

    public T Get()
    {
        var instance = m_ObjectPool.Get();
        m_InstanceList.Add(instance);
        return instance;
    }

    public void Dispose()
    {
        for (var i = 0; i < m_InstanceList.Count; i++)
            m_ObjectPool.Release(m_InstanceList[i]);
        ListPool<T>.Release(m_InstanceList);
    }
}
