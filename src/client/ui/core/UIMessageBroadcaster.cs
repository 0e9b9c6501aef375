using Engine;

/// <summary>Sends a message to all screens that listen. Its content stands in components of the broadcaster's own object.</summary>
public sealed class UIMessageBroadcaster : SingletonBehaviour<UIMessageBroadcaster>
{
    private readonly HashSet<UIBase> m_listener = [];

    public void AddListener(UIBase uiBase) => m_listener.Add(uiBase);

    public void RemoveListener(UIBase uiBase) => m_listener.Remove(uiBase);

    /// <summary>The component to fill in before <see cref="CastMessage"/>.</summary>
    public T GetMessageTemplate<T>() where T : Component => Owner.Get<T>() is var made && made.Exists() ? made : Owner.Add<T>();

    public void CastMessage()
    {
        using var scope = new ListPoolScope<UIBase>(out var listeners);
        listeners.AddRange(m_listener);
        foreach (var listener in listeners)
        {
            if (!listener.Exists())
                continue;

            try
            {
                listener.OnUIMessageReceive(Owner);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }
}
