using Engine;

/// <summary>The plate of a notice that passes by. While a page or window is open it keeps to the bar at the top, and does not lie on what the player reads.</summary>
[Addition]
public sealed class PassingNotice : BComponent
{
    private const float InsetInBar = 4;

    private float m_usualPlace;
    private bool m_isInBar;

    private static bool IsReading => UIManager.instance.PageController.PageCount > 1 || UIManager.instance.IsAnyShown(static frame => frame.IsWindow);

    protected override void WhenCreated() => m_usualPlace = Box.Of(Frame).Place.Y;

    protected override void WhenEnabled() => KeepClear();

    protected override void EachFrame() => KeepClear();

    private SceneObject Frame => Owner.GetAbove<UIFrame>()!.Owner;

    private void KeepClear()
    {
        if (IsReading == m_isInBar)
            return;

        m_isInBar = !m_isInBar;
        var box = Box.Of(Frame);
        box.Place = box.Place with { Y = m_isInBar ? -InsetInBar - box.Height * (1 - box.Pivot.Y) : m_usualPlace };
        Owner.Get<Image>()!.Sprite = GameResourceManager.instance.GetSpriteFromPool(m_isInBar ? "Popup" : "Strip");
    }
}
