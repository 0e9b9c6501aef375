/*
 * Plays the show around a redrawn item in two routines that run side by side: a fade through dark
 * and white overlays, and a card that flashes over the popup. A derived popup supplies Item and
 * can override Reveal, which the card routine calls while the card is up. PlayEffectTotal starts
 * both, and each can be started alone. Objects, colours, times and sounds come from
 * m_EffectProperties.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>A popup for options that were drawn anew. The screen fades, the item's card lights up, and the result stands behind the flash.</summary>
public abstract class UI_RedrawPopup : UIPopup
{
    /// <summary>
    /// Kept so that a restart can stop the run before it; two runs would drive the same objects.
    /// </summary>
    private Routine? m_FaderCoroutine, m_CardCoroutine;

    public EffectPropertyCollection m_EffectProperties = new();

    /// <summary>
    /// Turns false when both routines are through. The fader reports done as its last fade begins,
    /// so the overlays may still be clearing.
    /// </summary>
    public bool IsDoing => m_EffectProperties.Fader.m_IsDoing || m_EffectProperties.Card.m_IsDoing;

    protected static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    protected static UI_GameSystemTopBar TopBar => UIManager.instance.uiGameSystemTopBar;

    /// <summary>The item on the card.</summary>
    protected abstract InvenItemClient? Item { get; }

    public void PlayEffectFader()
    {
        StopRoutine(m_FaderCoroutine);
        m_FaderCoroutine = StartRoutine(m_EffectProperties.Fader.CoPlay(m_EffectProperties.Sound));
    }

    public void PlayEffect_Card()
    {
        StopRoutine(m_CardCoroutine);
        m_CardCoroutine = StartRoutine(m_EffectProperties.Card.CoPlay(this));
    }

    public void PlayEffectTotal()
    {
        PlayEffectFader();
        PlayEffect_Card();
    }

    /// <summary>The card covers the popup now.</summary>
    protected virtual void Reveal() { }

    protected override void WhenDisabled()
    {
        // The top bar is shared and outlives the popup. If the fader is cut off before its fade
        // in, nothing else here would bring the bar back. The Exists checks cover the time when
        // the UI itself is going away.
        if (m_EffectProperties.Fader.m_IsDoing && UIManager.instance.Exists() && TopBar.Exists())
            TopBar.StopFade(1);
        base.WhenDisabled();
    }

    private static void Play(SoundManager.SoundKeyDelay sound) => SoundManager.instance.PlayUISoundByKey(sound);

    [Record]
    public sealed class EffectPropertyCollection
    {
        public FaderEffectCollection Fader = new();
        public CardEffectCollection Card = new();
        public EffectSoundPropertyCollection Sound = new();
    }

    [Record]
    public sealed class FaderEffectCollection
    {
        public Image DarkImage, WhiteImage;
        public float DarkFadeOutDelay, DarkFadeOutDuration, WhiteFadeOutDelay, WhiteFadeOutDuration, FadeInDelay, DarkFadeInDuration, WhiteFadeInDuration;
        public Color DarkFadeOutStartColor, DarkFadeOutEndColor, WhiteFadeOutStartColor, WhiteFadeOutEndColor;
        public Color DarkFadeInStartColor, DarkFadeInEndColor, WhiteFadeInStartColor, WhiteFadeInEndColor;

        public bool m_IsDoing { get; private set; }

        public IEnumerator CoPlay(EffectSoundPropertyCollection sounds)
        {
            m_IsDoing = true;
            Play(sounds.Start);
            Show(WhiteImage, Color.Clear);
            Show(DarkImage, DarkFadeOutStartColor);
            yield return Wait.Seconds(DarkFadeOutDelay);

            TopBar.Fade(UI_GameSystemTopBar.FadeDirections.Out, DarkFadeOutDuration);
            DarkImage.ColorTo(DarkFadeOutEndColor, DarkFadeOutDuration);
            // Runs from the start of the dark fade, not from its end: with a duration of 1 and a
            // delay of 0.5, white starts halfway through the darkening.
            yield return Wait.Seconds(WhiteFadeOutDelay);

            Show(WhiteImage, WhiteFadeOutStartColor).ColorTo(WhiteFadeOutEndColor, WhiteFadeOutDuration);
            yield return Wait.Seconds(FadeInDelay);

            TopBar.Fade(UI_GameSystemTopBar.FadeDirections.In, DarkFadeInDuration / 2);
            // The two overlays clear at their own speeds, so each is hidden when its own tween
            // completes.
            Show(DarkImage, DarkFadeInStartColor).ColorTo(DarkFadeInEndColor, DarkFadeInDuration).WhenComplete(() => DarkImage.ShowIf(false));
            Show(WhiteImage, WhiteFadeInStartColor).ColorTo(WhiteFadeInEndColor, WhiteFadeInDuration).WhenComplete(() => WhiteImage.ShowIf(false));
            // From here the top bar is already fading in, so WhenDisabled need not restore it.
            m_IsDoing = false;
        }

        private static Image Show(Image overlay, Color color)
        {
            // A tween left from an earlier run would go on changing the colour set below.
            Tweens.StopOn(overlay);
            (overlay.Owner.Active, overlay.Color) = (true, color);
            return overlay;
        }
    }

    [Record]
    public sealed class CardEffectCollection
    {
        public SceneObject MainItem_Effect, Effect;
        public UI_ItemSlotHolder MainItemClone;
        public float StartInterval, EffectDuration, OffDelay, MainItem_EffectInterval, MainItem_EffectDuration, Shake_Delay, Shake_Duration;
        public Vector3 Shake_Strength;
        public int Shake_Bibrato;

        public bool m_IsDoing { get; private set; }

        public IEnumerator CoPlay(UI_RedrawPopup popup)
        {
            m_IsDoing = true;
            // Filled at the start, while the card is still to be hidden, so it is ready when the
            // flash begins.
            MainItemClone.UpdateView(popup.Item, createImmediate: true, null);
            // Also clears what a run stopped halfway left on.
            MainItem_Effect.Active = Effect.Active = MainItemClone.Owner.Active = false;
            yield return Wait.Seconds(StartInterval);

            Play(popup.m_EffectProperties.Sound.Effect);
            Effect.Active = MainItemClone.Owner.Active = true;
            // Not waited for: the shake runs beside the steps below on its own delay and duration.
            popup.rectTransform.Shake(Shake_Duration, Shake_Strength.AsVector2(), Shake_Bibrato).Delayed(Shake_Delay);
            yield return Wait.Seconds(EffectDuration);

            // The card and flash are still active here, so the popup can change its contents
            // behind them. They go after OffDelay.
            popup.Reveal();
            yield return Wait.Seconds(OffDelay);

            Effect.Active = MainItemClone.Owner.Active = false;
            yield return Wait.Seconds(MainItem_EffectInterval);

            Play(popup.m_EffectProperties.Sound.Result);
            MainItem_Effect.Active = true;
            yield return Wait.Seconds(MainItem_EffectDuration);

            // The run ends after the five waits together: 0.5, 1, 0.2, 0.3 and 1 seconds would
            // make 3.
            MainItem_Effect.Active = m_IsDoing = false;
        }
    }
}
