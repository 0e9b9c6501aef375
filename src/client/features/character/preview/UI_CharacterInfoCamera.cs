using Engine;

/// <summary>An area that lets the player tilt the camera of a preview while he holds it.</summary>
public sealed class UI_CharacterInfoCamera : BComponent
{
    private const float LowestAngle = -30, HighestAngle = 50;

    private float m_viewCenterMin, m_viewCenterMax;

    private static PreviewController Preview => UIManager.instance.PreviewSystem;

    public void OnPointerDown()
    {
        var (style, center) = (Preview.Style, Preview.Style.ViewCenter);
        (style.AllowSwipeAngleY, style.SwipeAngleY.Min, style.SwipeAngleY.Max) = (true, LowestAngle, HighestAngle);
        (m_viewCenterMin, m_viewCenterMax) = (center.Min, center.Max);
        center.Min = center.Max = center.Current;
    }

    public void OnPointerUp()
    {
        var style = Preview.Style;
        (style.ViewCenter.Min, style.ViewCenter.Max, style.AllowSwipeAngleY) = (m_viewCenterMin, m_viewCenterMax, false);
        if (Preview.CameraContaier is var container && container.Exists())
            container.LocalAngles = new(style.SwipeAngleY.Current, style.SwipeAngleX.Current, container.LocalRotation.Z);
    }
}
