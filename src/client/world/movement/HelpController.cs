using Engine;

/// <summary>Switches an actor's navigation agent a frame late, when the mesh has caught up with the switch of its obstacle.</summary>
public sealed class HelpController : Component
{
    private ControllerCollection m_Parent = null!;
    private bool m_AgentChange;

    /// <summary>The request has waited for a frame.</summary>
    private bool m_LastAgentChange;
    private bool m_AgentEnable;

    public void Init(ControllerCollection parent) => m_Parent = parent;

    public void AgentChange(bool enable)
    {
        if (IsLive)
            (m_AgentChange, m_AgentEnable) = (true, enable);
    }

    protected override void EachFrame()
    {
        if (m_LastAgentChange)
            m_Parent.NavigationController?.AgentEableForMovingController(m_AgentEnable);
        (m_LastAgentChange, m_AgentChange) = (m_AgentChange, false);
    }

    protected override void WhenDisabled() => m_AgentChange = m_LastAgentChange = m_AgentEnable = false;
}
