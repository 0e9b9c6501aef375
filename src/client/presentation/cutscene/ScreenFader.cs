/*
 * Drives one black image through a small state machine. SetFadeToBlack and SetFadeToClear note the
 * start, length and opacity of a fade, and EachFrame derives the current opacity from the real
 * time passed since then. SetToBlack and SetToClear touch the image alone and leave the state as
 * it is, so State and IsFading tell of fades, not of what can be seen.
 */
using Engine;

/// <summary>Darkness over the whole screen that comes and goes, in real time: a slowed or halted game still fades.</summary>
public sealed partial class ScreenFader : Component
{
    public enum FaderState
    {
        Clear = 0,
        FadingToBlack = 1,
        Black = 2,
        FadingToClear = 3,
    }

    private const float ClearSeconds = 0.01f;
    private const string TopLayer = "WEBVIEW";

    private FaderState m_curState;
    private double m_fadeStartTime;
    private float m_fadeDurationTime = 1;
    private float m_enableTime;
    private float m_blackAlpha = 1;
    private Image m_overlay = null!;

    /// <summary>Called once, when the screen is clear again.</summary>
    public Action? OnFadeEnd { get; set; }

    public FaderState State => m_curState;

    public bool IsFading => m_curState is FaderState.FadingToBlack or FaderState.FadingToClear;

    /// <summary>Something of the darkness is there.</summary>
    public bool IsEnabled() => m_overlay.Enabled;

    /// <param name="enableTime">Seconds after which it goes by itself; 0 for never.</param>
    public void SetFadeToBlack(float fadeTime, float blackAlpha, float enableTime)
    {
        Begin(FaderState.FadingToBlack, fadeTime, blackAlpha);
        m_enableTime = enableTime;
        Show(0);
    }

    public void SetFadeToClear(float fadeTime, float blackAlpha)
    {
        Begin(FaderState.FadingToClear, fadeTime, blackAlpha);
        m_enableTime = 0;
        Show(blackAlpha);
    }

    /// <summary>
    /// Lasts until SetToClear or a fade if the state is Clear, where EachFrame leaves the image
    /// alone; during a fade the next frame sets the opacity anew.
    /// </summary>
    public void SetToBlack() => Show(1);

    /// <summary>A running fade stays hidden.</summary>
    public void SetToClear() => m_overlay.Enabled = false;

    protected override void WhenCreated()
    {
        var canvas = Owner.Add<Canvas>();
        (canvas.Layer, canvas.Order, canvas.TakesInput) = (TopLayer, 1, false);
        m_overlay = new SceneObject("Darkness", Owner).Add<Image>();
        Box.Of(m_overlay.Owner).Cover();
        SetToClear();
    }

    protected override void EachFrame()
    {
        if (m_curState == FaderState.Clear)
            return;

        var passed = (float)(Clock.RealTime - m_fadeStartTime);
        // A fade of length 0 counts as complete, which avoids a division by zero; it ends in the
        // next frame.
        var part = m_fadeDurationTime > 0 ? Math.Clamp(passed / m_fadeDurationTime, 0, 1) : 1;
        switch (m_curState)
        {
            case FaderState.FadingToBlack:
                // The last twentieth is skipped: a fade of 2 seconds jumps to its full opacity at
                // 1.9.
                SetAlpha(part < 0.95f ? m_blackAlpha * part : m_blackAlpha);
                if (part >= 0.95f)
                    m_curState = FaderState.Black;
                break;
            // Counted from the start of the fade, not from full black: with a fade of 1 second and
            // an enableTime of 3, the full darkness lasts about 2.
            case FaderState.Black when m_enableTime != 0 && passed > m_enableTime:
                SetFadeToClear(ClearSeconds, 1);
                break;
            // The limit is the opacity left, not the time: from 1 the fade ends at 95 % of its
            // length, from 0.5 at 90 %.
            case FaderState.FadingToClear when m_blackAlpha * (1 - part) > 0.05f:
                SetAlpha(m_blackAlpha * (1 - part));
                break;
            case FaderState.FadingToClear:
                m_curState = FaderState.Clear;
                SetToClear();
                var ended = OnFadeEnd;
                // Forgotten before the call, so that the callback can start another fade and set
                // its own OnFadeEnd without losing it.
                OnFadeEnd = null;
                ended?.Invoke();
                break;
        }
    }

    private void Begin(FaderState state, float fadeTime, float blackAlpha) =>
        (m_curState, m_fadeStartTime, m_fadeDurationTime, m_blackAlpha) = (state, Clock.RealTime, fadeTime, blackAlpha);

    private void Show(float alpha)
    {
        m_overlay.Enabled = true;
        SetAlpha(alpha);
    }

    private void SetAlpha(float alpha) => m_overlay.Color = Color.Black with { A = alpha };
}
