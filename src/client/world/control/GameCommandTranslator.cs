using Engine;

/// <summary>Turns what the player presses into commands for an actor.</summary>
public partial class GameCommandTranslator : Component
{
    /// <summary>Asked in this order.</summary>
    private readonly List<InputListenBehaviourBase> m_inputListenBehaviourList = [];

    public T AddListenerType<T>() where T : InputListenBehaviourBase, new()
    {
        var listener = new T();
        m_inputListenBehaviourList.Add(listener);
        return listener;
    }

    public void InitInputListener()
    {
        foreach (var listener in m_inputListenBehaviourList)
            listener.Init();
    }
}

/// <summary>Keeps what a device was asked for until the translator takes it.</summary>
public abstract partial class InputListenBehaviourBase
{
    public virtual void Init() { }
}
