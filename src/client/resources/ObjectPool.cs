/// <summary>
/// Spare objects of one kind, the one given back last handed out first. It never shrinks and does not notice an
/// object that is given back twice. Safe from any thread, because the table loader's tasks share the list pools.
/// </summary>
public sealed class ObjectPool<T>(Action<T>? actionOnGet, Action<T>? actionOnRelease) where T : new()
{
    private readonly Stack<T> m_Stack = new();
    private readonly Action<T>? m_ActionOnGet = actionOnGet;
    private readonly Action<T>? m_ActionOnRelease = actionOnRelease;

    public int countAll { get; private set; }
    public int countInactive => m_Stack.Count;
    public int countActive => countAll - countInactive;

    public T Get()
    {
        var element = TakeSpare(out var spare) ? spare : new T();
        m_ActionOnGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        m_ActionOnRelease?.Invoke(element);
        lock (m_Stack)
            m_Stack.Push(element);
    }

    private bool TakeSpare([System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out T spare)
    {
        lock (m_Stack)
        {
            if (m_Stack.TryPop(out spare))
                return true;
            countAll++;
            return false;
        }
    }
}
