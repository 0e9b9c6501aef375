using System.Numerics;
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>The radar of a large battlefield: it shows the area that the player is in, or at a click the whole field.</summary>
public abstract class AreaRadar : UI_BattleRadar
{
    /// <summary>Around an area, on each side.</summary>
    private const float Margin = 10;

    private (Vector3 Low, Vector3 High)? m_area;
    private bool m_isExpanded;

    public Box m_RadarRectTransform;
    public Vector2 m_ShrinkRadarSize = Vector2.One, m_ExpandRadarSize = Vector2.One, m_RadarBorderOffset = Vector2.One;

    /// <summary>Hidden or shown while the whole field is seen.</summary>
    public SceneObject[] m_ExpandHideObjects = [], m_ExpandShowObjects = [];

    /// <summary>Points at the button that shows the whole field, until it was used.</summary>
    [Optional] public SceneObject? m_Indicator;

    public SceneObject CameraTypeBtn => m_ChangeCameraTypeButton.Owner;

    /// <summary>What the map's picture shows.</summary>
    private (Vector3 Low, Vector3 High)? Field => field ??= Loaded.Object("Minimap_point") is var corners && corners.Exists()
        && corners.FindPath("Point_A") is var low && low.Exists() && corners.FindPath("Point_B") is var high && high.Exists() ? (low.Position, high.Position) : null;

    /// <returns>False without an area that could be shown.</returns>
    public bool SetArea(Area? area)
    {
        if ((area.Exists() ? area.GetExtent() : null) is not var (low, high))
            return false;

        m_area = (low - new Vector3(Margin), high + new Vector3(Margin));
        if (!m_isExpanded)
            OnClickShrink();
        return true;
    }

    public void OnClickExpand()
    {
        if (Field is null)
            return;

        Resize(isExpanded: true);
        // The menus around it are no smaller for that.
        Owner.MoveLast();
        Show(Field);
        m_Indicator.ShowIf(false);
    }

    public void OnClickShrink()
    {
        Resize(isExpanded: false);
        Show(m_area);
    }

    public void OnClickExitButton()
    {
        if (!UI_Exit_Popup.IsShow())
            UI_Exit_Popup.Show();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        m_Indicator.ShowIf(!m_isExpanded);
    }

    private void Resize(bool isExpanded)
    {
        m_isExpanded = isExpanded;
        m_ImageMap.Box.Size = isExpanded ? m_ExpandRadarSize : m_ShrinkRadarSize;
        m_RadarRectTransform.Size = m_ImageMap.Box.Size + m_RadarBorderOffset;
        foreach (var part in m_ExpandHideObjects)
            part.Active = !isExpanded;
        foreach (var part in m_ExpandShowObjects)
            part.Active = isExpanded;
    }

    private void Show((Vector3 Low, Vector3 High)? part)
    {
        if (part is not var (low, high))
            return;
        SetMinimap(DungeonLooks.SpriteOf(SceneManager.instance.CurrentScene?.MapImageName), new(high.X - low.X, high.Z - low.Z));
        SetMinimapCenterPosition((low + high) / 2);
    }
}
