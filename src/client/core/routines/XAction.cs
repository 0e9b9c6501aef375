/// <summary>
/// An event as an object: an ordered list of listeners, each called as often as it was added. Raising it calls a
/// snapshot, so listeners may come and go meanwhile; a listener that throws ends the raise.
/// <c>+</c> and <c>-</c> change the left operand and return it.
/// </summary>
public sealed class XAction : ListenerList<XAction, XAction.Func>
{
    public delegate void Func();

    public void Do()
    {
        using var scope = Snapshot(out var listeners);
        foreach (var listener in listeners)
            listener();
    }

    /// <summary>As <see cref="Do"/>, but a listener that throws is logged and costs only itself.</summary>
    public void DoEach()
    {
        using var scope = Snapshot(out var listeners);
        foreach (var listener in listeners)
        {
            try
            {
                listener();
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }
}

/// <inheritdoc cref="XAction"/>
public sealed class XAction<T1> : ListenerList<XAction<T1>, XAction<T1>.Func>
{
    public delegate void Func(T1 t1);

    public void Do(T1 t1)
    {
        using var scope = Snapshot(out var listeners);
        foreach (var listener in listeners)
            listener(t1);
    }

    /// <inheritdoc cref="XAction.DoEach"/>
    public void DoEach(T1 t1)
    {
        using var scope = Snapshot(out var listeners);
        foreach (var listener in listeners)
        {
            try
            {
                listener(t1);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }
}

/// <inheritdoc cref="XAction"/>
public sealed class XAction<T1, T2> : ListenerList<XAction<T1, T2>, XAction<T1, T2>.Func>
{
    public delegate void Func(T1 t1, T2 t2);

    public void Do(T1 t1, T2 t2)
    {
        using var scope = Snapshot(out var listeners);
        foreach (var listener in listeners)
            listener(t1, t2);
    }

    /// <inheritdoc cref="XAction.DoEach"/>
    public void DoEach(T1 t1, T2 t2)
    {
        using var scope = Snapshot(out var listeners);
        foreach (var listener in listeners)
        {
            try
            {
                listener(t1, t2);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }
}

/// <inheritdoc cref="XAction"/>
public sealed class XAction<T1, T2, T3> : ListenerList<XAction<T1, T2, T3>, XAction<T1, T2, T3>.Func>
{
    public delegate void Func(T1 t1, T2 t2, T3 t3);

    public void Do(T1 t1, T2 t2, T3 t3)
    {
        using var scope = Snapshot(out var listeners);
        foreach (var listener in listeners)
            listener(t1, t2, t3);
    }

    /// <summary>Calls the listeners last to first on the live list: a listener may remove itself, but none before it.</summary>
    public void DoBackward(T1 t1, T2 t2, T3 t3)
    {
        for (var i = m_List.Count - 1; i >= 0; i--)
            m_List[i](t1, t2, t3);
    }
}

/// <summary>An <see cref="XAction"/> whose listeners return something, which nobody reads.</summary>
public sealed class XFunc<RETURN, T1, T2, T3> : ListenerList<XFunc<RETURN, T1, T2, T3>, XFunc<RETURN, T1, T2, T3>.Func>
{
    public delegate RETURN Func(T1 t1, T2 t2, T3 t3);

    public void Do(T1 t1, T2 t2, T3 t3)
    {
        using var scope = Snapshot(out var listeners);
        foreach (var listener in listeners)
            listener(t1, t2, t3);
    }
}

/// <summary>What the events of every arity share. Listeners are equal when they call the same method on the same object.</summary>
public abstract class ListenerList<TSelf, TFunc>
    where TSelf : ListenerList<TSelf, TFunc>
    where TFunc : Delegate
{
    private protected List<TFunc> m_List = [];

    public void Add(TFunc func) => m_List.Add(func);

    public void AddRange(List<TFunc> list) => m_List.AddRange(list);

    /// <summary>Removes the first of the equal listeners; false when there is none.</summary>
    public bool Remove(TFunc func) => m_List.Remove(func);

    /// <summary>Removes every occurrence of every given listener.</summary>
    public void RemoveRange(List<TFunc> list)
    {
        var rest = ListPool<TFunc>.Get();
        foreach (var listener in m_List)
        {
            if (!list.Contains(listener))
                rest.Add(listener);
        }
        ListPool<TFunc>.Release(m_List);
        m_List = rest;
    }

    public void Clear() => m_List.Clear();

    public bool Contains(TFunc func) => m_List.Contains(func);

    public bool IsEmpty() => m_List.Count == 0;

    public bool IsUseThis() => m_List.Count > 0;

    public static TSelf operator +(ListenerList<TSelf, TFunc> action, TFunc func)
    {
        action.Add(func);
        return (TSelf)action;
    }

    public static TSelf operator -(ListenerList<TSelf, TFunc> action, TFunc func)
    {
        action.Remove(func);
        return (TSelf)action;
    }

    public static TSelf operator +(ListenerList<TSelf, TFunc> action, TSelf other)
    {
        action.AddRange(other.m_List);
        return (TSelf)action;
    }

    public static TSelf operator -(ListenerList<TSelf, TFunc> action, TSelf other)
    {
        action.RemoveRange(other.m_List);
        return (TSelf)action;
    }

    private protected ListPoolScope<TFunc> Snapshot(out List<TFunc> listeners)
    {
        var scope = new ListPoolScope<TFunc>(out listeners);
        listeners.AddRange(m_List);
        return scope;
    }
}
