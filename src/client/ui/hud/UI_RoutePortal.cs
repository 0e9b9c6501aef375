using Engine;

/// <summary>A route marker that shows whether its warp gate is open.</summary>
[PlainTemplate(false)]
public sealed class UI_RoutePortal : UIBase
{
    public SceneObject m_portalOn;
    public SceneObject m_portalOff;

    private WarpPortalEventObject? m_warpPortal;

    public void SetPortalInfo(WarpPortalEventObject portal)
    {
        m_warpPortal = portal;
        UpdatePortalInfo();
    }

    public void UpdatePortalInfo()
    {
        m_portalOn.Active = m_warpPortal.Exists() && m_warpPortal.IsActivePortal;
        m_portalOff.Active = !m_portalOn.Active;
    }
}
