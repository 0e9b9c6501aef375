/*
 * Fades the screens through the alpha of m_canvasGroup, with the blurred picture's colour beside
 * it, and flashes single targets through a TweenUIFader. UIFadeIn, UIFadeOut and UIFadeRestore
 * share two tween fields and stop what these hold before setting values, so that an earlier fade
 * can't write over them. Flashes are not kept there, so KillBlurTweener does not reach them.
 */
using Engine;

public sealed partial class UIManager
{
    private const float FadeInDelay = 0.5f;

    private Tween? m_uiFadeTweener;
    private Tween? m_uiFadeRawImageTweener;

    /// <summary>Flashes over a layer: up to the colour and back to clear.</summary>
    /// <param name="color">Black when none is given.</param>
    public TweenUIFader? Flash(UIFrame.Layer layer, Color? color, float openDuration, float closeDuration) =>
        (int)layer is >= 0 and < (int)UIFrame.Layer.COUNT ? Flash(GetLayer(layer).rectTransform, color, openDuration, closeDuration) : null;

    /// <inheritdoc cref="Flash(UIFrame.Layer, Color?, float, float)"/>
    public TweenUIFader? Flash(Box? target, Color? color, float openDuration, float closeDuration)
    {
        if (!target.Exists())
            return null;

        var fader = TweenUIFader.Open(target);
        fader.Color = color ?? Color.Black;
        fader.OpenParam.duration = openDuration;
        fader.CloseParam.duration = closeDuration;
        return fader;
    }

    /// <summary>Brings all screens up from nothing, after a moment.</summary>
    public Tween UIFadeIn(float duration)
    {
        KillBlurTweener();
        m_canvasGroup.Alpha = 0;
        // The alpha is 0 from the call on, and the delay comes before the duration: a duration of
        // 1 is done after 1.5.
        m_uiFadeTweener = m_canvasGroup.FadeTo(1, duration).Delayed(FadeInDelay);
        if (m_renderedSceneBluredImage.Exists())
        {
            m_renderedSceneBluredImage.Color = Color.Clear;
            // Takes 1 whatever the duration and has no delay, so the returned tween does not tell
            // when the picture is done.
            m_uiFadeRawImageTweener = m_renderedSceneBluredImage.ColorTo(m_blurImageDefaultColor, 1);
        }
        return m_uiFadeTweener;
    }

    public Tween UIFadeOut(float duration)
    {
        KillBlurTweener();
        if (m_renderedSceneBluredImage.Exists())
            m_renderedSceneBluredImage.Color = Color.Clear;
        // Only the screens fade; the picture is already clear.
        return m_uiFadeTweener = m_canvasGroup.FadeTo(0, duration);
    }

    public void UIFadeRestore()
    {
        KillBlurTweener();
        m_canvasGroup.Alpha = 1;
        if (m_renderedSceneBluredImage.Exists())
            m_renderedSceneBluredImage.Color = m_blurImageDefaultColor;
    }

    public void KillBlurTweener()
    {
        m_uiFadeTweener?.Stop();
        m_uiFadeRawImageTweener?.Stop();
    }
}
