/*
 * Runs a full-screen image through four states: clear, covering, covered and uncovering. The
 * public calls only record a colour, a duration and a start time through Begin; EachFrame then
 * works out the blend from the real time passed and moves the state on. A new call replaces
 * whatever fade was running, since they share the same fields.
 */
using Engine;

/// <summary>
/// Covers the screen with a colour and takes it away again, in real time. After a cover it can clear by itself, in case
/// whoever asked for it never comes back.
/// </summary>
public sealed class ImageFader : BComponent
{
    public enum FaderState
    {
        Clear = 0,
        FadingToBlack = 1,
        Black = 2,
        FadingToClear = 3,
    }

    private const float NearlyThere = 0.95f;
    private const float NearlyClear = 0.05f;
    private const float QuickFade = 0.01f;

    private FaderState m_curState;
    private double m_fadeStartTime;
    private float m_fadeDurationTime = 1;
    private float m_enableTime;
    private Color m_black = Color.Black;

    public Image m_Image;

    public FaderState State => m_curState;

    public bool IsFading() => m_curState is FaderState.FadingToBlack or FaderState.FadingToClear;

    /// <param name="enableTime">Seconds until it clears by itself, counted from now; 0 for never.</param>
    public void SetFadeToBlack(float fadeTime, float blackAlpha, float enableTime) => Cover(Color.Black, fadeTime, blackAlpha, enableTime);

    /// <inheritdoc cref="SetFadeToBlack"/>
    public void SetFadeToWhite(float fadeTime, float blackAlpha, float enableTime) => Cover(Color.White, fadeTime, blackAlpha, enableTime);

    public void SetFadeToClear(float fadeTime, float blackAlpha) => Uncover(Color.Black, fadeTime, blackAlpha);

    public void SetFadeToWhiteClear(float fadeTime, float blackAlpha) => Uncover(Color.White, fadeTime, blackAlpha);

    protected override void WhenCreated() => m_Image.Enabled = false;

    protected override void EachFrame()
    {
        var seconds = Clock.RealTime - m_fadeStartTime;
        // A duration of zero or less counts as finished, which avoids the division and completes
        // the fade on the next frame.
        var part = m_fadeDurationTime > 0 ? Math.Clamp((float)(seconds / m_fadeDurationTime), 0, 1) : 1;
        switch (m_curState)
        {
            case FaderState.FadingToBlack:
                m_Image.Color = Color.Mix(Color.Clear, m_black, part);
                if (part < NearlyThere)
                    break;

                m_Image.Color = m_black;
                m_curState = FaderState.Black;
                break;
            // Seconds still run from the start of the fade, not from full cover: with a fade of 1
            // and an enable time of 3, it stays covered for about 2.
            case FaderState.Black when m_enableTime != 0 && seconds > m_enableTime:
                SetFadeToClear(QuickFade, 1);
                break;
            case FaderState.FadingToClear:
                m_Image.Color = Color.Mix(m_black, Color.Clear, part);
                // Tests the alpha and not the part, so a fainter cover ends sooner: from alpha 1
                // at part 0.95, from alpha 0.5 at part 0.9.
                if (m_Image.Color.A > NearlyClear)
                    break;

                m_Image.Color = Color.Clear;
                m_Image.Enabled = false;
                m_curState = FaderState.Clear;
                break;
        }
    }

    private void Cover(Color color, float fadeTime, float alpha, float enableTime)
    {
        Begin(FaderState.FadingToBlack, color.WithAlpha(alpha), fadeTime, enableTime);
        m_Image.Color = Color.Clear;
    }

    private void Uncover(Color color, float fadeTime, float alpha)
    {
        Begin(FaderState.FadingToClear, color.WithAlpha(alpha), fadeTime, 0);
        // Must follow Begin, which puts the new colour into m_black; the image starts fully
        // covered before the first frame of the fade.
        m_Image.Color = m_black;
    }

    private void Begin(FaderState state, Color color, float fadeTime, float enableTime)
    {
        (m_curState, m_black, m_fadeDurationTime, m_enableTime) = (state, color, fadeTime, enableTime);
        m_fadeStartTime = Clock.RealTime;
        m_Image.Enabled = true;
    }
}
