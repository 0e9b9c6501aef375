/*
 * Plays the full-screen effects of a moonstone development: the moonstone flying out of its slot,
 * a light rising behind it, a shaking layer, and a flash that gives way to a shade. Each Start
 * method puts its part in a known state and then starts tweens, so it can be called again for the
 * next run. The layers and the slot stay visible when their tweens end, until the matching Reset
 * method takes them away. The top bar goes out with the background light and comes back only in
 * the second step of the foreground sequence, so the two belong together.
 */
using System.Numerics;
using Engine;

/// <summary>Lies over the whole moonstone screen. On it the ways to develop a moonstone play their effects.</summary>
public sealed class UI_MoonstoneDevelopmentEffectPanel : BComponent
{
    private const float GrownScale = 3.2f;

    private static readonly Vector2 ShakeStrength = new(20, 20);
    private static readonly Color FlashColor = Extension.FromBytes(204, 204, 204, 204), ShadeColor = Extension.FromBytes(0, 0, 0, 151);

    public Image m_BackgroundFadingLayerImage, m_ForegroundFadingLayerImage, m_MainMoonstoneSlotIconImage;

    /// <summary>What is shaken.</summary>
    public SceneObject m_MidgroundLayerTransform;
    public SceneObject m_MoonstoneForegroundLayerTransform, m_MainMoonstoneSlotTransform;

    public SceneObject MoonstoneForegroundLayerTransform => m_MoonstoneForegroundLayerTransform;

    private static UI_GameSystemTopBar TopBar => UIManager.instance.uiGameSystemTopBar;

    /// <summary>The moonstone flies from its slot to the middle.</summary>
    public void StartMainMoonstoneSlotAnimatingSequence(InvenItemClient moonstone, Vector3 from, float duration)
    {
        var slot = m_MainMoonstoneSlotTransform;
        ItemLooks.SetSprite(m_MainMoonstoneSlotIconImage, moonstone.icon_name);
        (slot.Active, slot.Position, slot.LocalScale, slot.LocalRotation) = (true, from, Vector3.One, Quaternion.Identity);
        // Both turns are full circles, so the moonstone ends as upright as it began. AddLocal
        // makes them count as turns to add, not as a target that is already reached.
        slot.TurnLocalTo(new(0, 360, 360), duration, Turn.AddLocal).Eased(Ease.InExpo);
        // The start was set as a world position, but the end is local: the middle is the origin of
        // the slot's parent.
        slot.MoveLocalTo(Vector3.Zero, duration).Eased(Ease.InExpo);
        slot.ScaleTo(new(GrownScale), duration);
    }

    /// <summary>The top bar goes with the light.</summary>
    public void StartBackgroundFadeTo(Color endColor, float duration)
    {
        (m_BackgroundFadingLayerImage.Owner.Active, m_BackgroundFadingLayerImage.Color) = (true, Color.Clear);
        // The colour starts from clear, set just above, so a light left from an earlier run does
        // not show through.
        m_BackgroundFadingLayerImage.ColorTo(endColor, duration);
        TopBar.Fade(UI_GameSystemTopBar.FadeDirections.Out, duration);
    }

    /// <summary>A flash, then a shade for the result to lie on.</summary>
    public void StartForegroundFadeSequence(float fadeOutDuration, float fadeInDuration)
    {
        (m_ForegroundFadingLayerImage.Owner.Active, m_ForegroundFadingLayerImage.Color) = (true, FlashColor);
        // Fading to the same colour with alpha 0 changes only the opacity. The shade waits for the
        // end of this fade, so with 0.5 and 0.3 seconds it is complete after 0.8.
        m_ForegroundFadingLayerImage.ColorTo(FlashColor.WithAlpha(0), fadeOutDuration).WhenComplete(() =>
        {
            m_ForegroundFadingLayerImage.ColorTo(ShadeColor, fadeInDuration);
            TopBar.Fade(UI_GameSystemTopBar.FadeDirections.In, fadeInDuration);
        });
    }

    /// <summary>
    /// The Placement of the midground layer must be a Box, or the cast throws. Half a second gives
    /// about 15 jolts.
    /// </summary>
    public void ShakeMiddleLayer(float duration) => ((Box)m_MidgroundLayerTransform.Placement!).Shake(duration, ShakeStrength, joltsPerSecond: 30);

    public void ResetMainMoonstoneSlot() => Hide(m_MainMoonstoneSlotTransform, m_MainMoonstoneSlotTransform);

    public void ResetBackgroundFadingLayer() => Hide(m_BackgroundFadingLayerImage, m_BackgroundFadingLayerImage.Owner);

    public void ResetForegroundFadingLayer() => Hide(m_ForegroundFadingLayerImage, m_ForegroundFadingLayerImage.Owner);

    /// <summary>
    /// The tweens are stopped first, or they would go on changing a hidden part and disturb the
    /// next start. They are looked up by the object they move: the slot itself for the flight, but
    /// the image for a change of colour, whose Owner is what gets hidden.
    /// </summary>
    private static void Hide(object moving, SceneObject part)
    {
        Tweens.StopOn(moving);
        part.Active = false;
    }
}
