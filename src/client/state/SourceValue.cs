/// <summary>Goes with each notice; holders only pass it on.</summary>
public enum ParameterType
{
    None = 0,
    UICharacterInfo_UpdateOnly = 1,
}

/// <summary>
/// A value whose listeners are called at once, in their order, whenever it is set or a change in it is announced.
/// Listeners are equal when they call the same method on the same object.
/// </summary>
public class SourceValue<T>(T val)
{
    public delegate void OnValueChangeDelegate(T val, ParameterType param1);

    // A removed listener leaves its place empty, so that removing during a notice moves nobody.
    private readonly List<OnValueChangeDelegate?> m_listenerDelegateList = [];
    private T m_value = val;

    public SourceValue() : this(default!) { }

    /// <summary>Setting an equal value tells the listeners too.</summary>
    public T Value
    {
        get => m_value;
        set
        {
            m_value = value;
            NotifyValueChange(ParameterType.None);
        }
    }

    /// <summary>Says that the held object was changed in place. A listener that throws is logged and dropped.</summary>
    public void NotifyValueChange(ParameterType param1)
    {
        for (var i = 0; i < m_listenerDelegateList.Count; i++)
        {
            var listener = m_listenerDelegateList[i];
            try
            {
                listener?.Invoke(m_value, param1);
            }
            catch (Exception exception)
            {
                RemoveListenerDelegate(listener!);
                Debug.LogException(exception);
            }
        }
    }

    /// <param name="getValue">Also calls the listener now.</param>
    public void AddListenerDelegate(OnValueChangeDelegate? listenerDelegate, bool getValue, ParameterType param1 = ParameterType.None)
    {
        if (listenerDelegate is null)
            return;

        if (!m_listenerDelegateList.Contains(listenerDelegate))
        {
            var free = m_listenerDelegateList.IndexOf(null);
            if (free < 0)
                m_listenerDelegateList.Add(listenerDelegate);
            else
                m_listenerDelegateList[free] = listenerDelegate;
        }

        if (getValue)
            listenerDelegate(m_value, param1);
    }

    public void RemoveListenerDelegate(OnValueChangeDelegate listenerDelegate)
    {
        var index = m_listenerDelegateList.IndexOf(listenerDelegate);
        if (index >= 0)
            m_listenerDelegateList[index] = null;
    }

    public void RemoveAllListenerDelegates()
    {
        for (var i = 0; i < m_listenerDelegateList.Count; i++)
            m_listenerDelegateList[i] = null;
    }

    /// <summary>Forgets value and listeners without telling anyone.</summary>
    public void Clear()
    {
        m_value = default!;
        RemoveAllListenerDelegates();
    }
}

public sealed class SourceValue_float : SourceValue<float>;

public sealed class SourceValue_int : SourceValue<int>;

/// <summary>Ties a listener to one holder at a time: binding it to another one takes it off the first.</summary>
public static class SourceValueManager<T>
{
    private static readonly Dictionary<SourceValue<T>.OnValueChangeDelegate, SourceValue<T>> m_managedDelegates = [];

    public static void Bind(SourceValue<T>.OnValueChangeDelegate valueChangeDelegate, SourceValue<T> sourceValue, bool getValue)
    {
        if (m_managedDelegates.TryGetValue(valueChangeDelegate, out var bound))
            bound.RemoveListenerDelegate(valueChangeDelegate);
        m_managedDelegates[valueChangeDelegate] = sourceValue;
        sourceValue.AddListenerDelegate(valueChangeDelegate, getValue);
    }

    public static void Unbind(SourceValue<T>.OnValueChangeDelegate valueChangeDelegate)
    {
        if (m_managedDelegates.Remove(valueChangeDelegate, out var bound))
            bound.RemoveListenerDelegate(valueChangeDelegate);
    }
}
