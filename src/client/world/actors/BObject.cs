using Engine;

/// <summary>An object of the world that map events can be attached to.</summary>
public abstract partial class BObject : Component
{
    protected MapEventHandler? m_eventHandler;

    public MapEventHandler GetEventHandler() => m_eventHandler ??= new();
}
