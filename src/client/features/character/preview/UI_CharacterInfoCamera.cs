using Engine;

/// <summary>While the player holds it, dragging tilts the camera over the previewed character in place of moving its look-at point.</summary>
public sealed class UI_CharacterInfoCamera : BComponent, IPressTarget, IDragTarget
{
    private const float LowestTilt = -30, HighestTilt = 50;

    /// <summary>The bounds to give back when it is let go.</summary>
    private float m_viewCenterMin, m_viewCenterMax;

    private static PreviewController Preview => UIManager.instance.PreviewSystem;

    public void WhenPressed(Pointer pointer)
    {
        var style = Preview.Style;
        style.AllowSwipeAngleY = true;
        (style.SwipeAngleY.Min, style.SwipeAngleY.Max) = (LowestTilt, HighestTilt);
        (m_viewCenterMin, m_viewCenterMax) = (style.ViewCenter.Min, style.ViewCenter.Max);
        style.ViewCenter.Min = style.ViewCenter.Max = style.ViewCenter.Current;
    }

    public void WhenReleased(Pointer pointer)
    {
        var style = Preview.Style;
        (style.ViewCenter.Min, style.ViewCenter.Max) = (m_viewCenterMin, m_viewCenterMax);
        style.AllowSwipeAngleY = false;
    }

    public void WhenDragBegan(Pointer pointer) { }

    public void WhenDragged(Pointer pointer) => Preview.Swipe(pointer.Delta);

    public void WhenDragEnded(Pointer pointer) { }
}
