using Engine;

/// <summary>
/// The plate of a notice that passes by. While a page or window is open it keeps to the bar at the top, and does not lie on what the player reads. It
/// stands below a banner with a button.
/// </summary>
[Addition]
public sealed class PassingNotice : BComponent
{
    private const float InsetInBar = 4, InsetBelowOffer = 280;

    private float m_usualPlace;
    private bool m_isInBar;

    private static bool IsReading => UIManager.instance.PageController.PageCount > 1 || UIManager.instance.IsAnyShown(static frame => frame.IsWindow);

    protected override void WhenCreated() => m_usualPlace = Box.Of(Frame).Place.Y;

    protected override void WhenEnabled() => KeepClear();

    protected override void EachFrame() => KeepClear();

    private SceneObject Frame => Owner.GetAbove<UIFrame>()!.Owner;

    private void KeepClear()
    {
        var (box, isInBar) = (Box.Of(Frame), IsReading);
        var place = isInBar ? PlaceAt(InsetInBar, box) : OfferPlate.IsShown ? MathF.Min(m_usualPlace, PlaceAt(InsetBelowOffer, box)) : m_usualPlace;
        if (box.Place.Y != place)
            box.Place = box.Place with { Y = place };
        if (isInBar == m_isInBar)
            return;

        m_isInBar = isInBar;
        Owner.Get<Image>()!.Sprite = GameResourceManager.instance.GetSpriteFromPool(isInBar ? "Popup" : "Strip");
    }

    private static float PlaceAt(float inset, Box box) => -inset - box.Height * (1 - box.Pivot.Y);
}

/// <summary>The plate of a banner with a button, which nothing that passes by may cover.</summary>
[Addition]
public sealed class OfferPlate : BComponent
{
    private static int s_shown;

    public static bool IsShown => s_shown > 0;

    protected override void WhenEnabled() => s_shown++;

    protected override void WhenDisabled() => s_shown--;
}
