/*
 * Lights a coloured glow while a reason is locked in m_ScreenWarning, whose changes reach
 * OnScreenWarningChanged through the subscription made in WhenCreated. A lock creates the effect
 * screen if there is none, lets ShowReason set colour and looping, and starts the fader. An unlock
 * stops a fader that is active.
 */
using Engine;

/// <summary>Why the edge of the screen glows.</summary>
[Flags]
public enum ScreenWarningTypes
{
    LowHeath = 2,
    Fear = 4,

    /// <summary>One pulse; it unlocks itself.</summary>
    CriticalDamage = 8,
}

/// <summary>The glow at the edge of the screen.</summary>
[PlainTemplate(false)]
public sealed class UI_ScreenWarningEffect : UIBase
{
    public TweenUIImageFader m_Fader;

    public TweenUIImageFader Fader => m_Fader;
}

public sealed partial class UIManager
{
    public Color ScreenWarningLowHeath = new(1, 0, 0);
    public Color ScreenWarningFear = new(0.49f, 0, 1);

    private readonly BehaveiorFlag<ScreenWarningTypes> m_ScreenWarning = new();
    private TweenUIImageFader? m_ScreenWarningFader;

    /// <summary>Lock a reason to let the edge glow, and unlock it when it is over.</summary>
    public BehaveiorFlag<ScreenWarningTypes> ScreenWarning => m_ScreenWarning;

    private void OnScreenWarningChanged(bool isLock, uint flags)
    {
        if (!isLock)
        {
            if (m_ScreenWarningFader.Exists() && m_ScreenWarningFader.Owner.Active)
                m_ScreenWarningFader.Stop();
            return;
        }

        // Made on first use, and again when DeleteAll has ended the screen.
        if (!m_ScreenWarningFader.Exists())
        {
            var screen = New<UI_ScreenWarningEffect>();
            if (!screen.Exists())
                return;

            m_ScreenWarningFader = screen.Fader;
            m_ScreenWarningFader.Initialize();
        }

        var fader = m_ScreenWarningFader;
        // Read before ShowReason overwrites isLoop: a loop that is already running only changes
        // colour and does not start over.
        var isPulsing = fader.Owner.Active && fader.isLoop;
        ShowReason((ScreenWarningTypes)flags, fader);
        if (isPulsing)
            return;

        fader.Owner.Active = true;
        fader.Play();
    }

    private void ShowReason(ScreenWarningTypes reasons, TweenUIImageFader fader)
    {
        // Low health outranks fear: both together (2 + 4 = 6) give ScreenWarningLowHeath, Fear
        // alone ScreenWarningFear.
        var isAfraid = reasons.HasFlag(ScreenWarningTypes.Fear) && !reasons.HasFlag(ScreenWarningTypes.LowHeath);
        // Only CriticalDamage alone (8) gives a single pulse; with LowHeath (10) the glow loops.
        fader.isLoop = reasons != ScreenWarningTypes.CriticalDamage;
        fader.flashImage.Color = isAfraid ? ScreenWarningFear : ScreenWarningLowHeath;
        if (!fader.isLoop)
            m_ScreenWarning.Unlock(ScreenWarningTypes.CriticalDamage);
    }
}
