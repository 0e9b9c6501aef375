/*
 * Covers a popup in dark and then white, calls the caller's reveal behind the white, and fades
 * both covers away. Play starts CoPlay as a routine on the popup and keeps its handle in
 * m_Running, which Stop and IsDoing use. Clear sits in a finally block, so it runs at the normal
 * end and when a step throws; after a stop midway it runs once the iterator is disposed.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>For a popup that shows a roll: it fades to dark and to white around the item's card, and comes back with the result.</summary>
[Record]
public sealed class RevealPresentation
{
    private Routine? m_Running;

    public Image DarkImage;
    public Color DarkFadeOutEndColor = new(0, 0, 0, 0.95f);
    public float DarkFadeOutDuration = 0.2f;
    public float DarkFadeInDuration = 0.4f;

    public Image WhiteImage;
    public Color WhiteFadeOutEndColor = new(0.9f, 0.9f, 0.9f, 0.9f);
    public float WhiteFadeOutDuration = 0.15f;
    public float WhiteFadeInDuration = 0.5f;

    public UI_ItemSlotHolder MainItemClone;
    public SceneObject Effect;
    public float EffectDuration = 0.7f;
    public float Shake_Delay = 0.1f;
    public float Shake_Duration = 0.3f;
    public Vector3 Shake_Strength = new(6, 6, 0);
    public int Shake_Bibrato = 30;

    /// <summary>Shines on the item's own slot once the result is seen.</summary>
    [Optional] public SceneObject? MainItem_Effect;
    [Optional] public EffectSoundPropertyCollection Sound = new();

    /// <summary>
    /// The handle stays set after a run has ended, so a null test alone would not do.
    /// </summary>
    public bool IsDoing => m_Running is { IsRunning: true };

    /// <summary>Begins anew if it runs.</summary>
    /// <param name="reveal">Draws the result while the popup is hidden.</param>
    public void Play(BComponent popup, ItemClient item, Action reveal)
    {
        // Two runs would drive the same covers and clone, and m_Running can hold only one of them.
        Stop();
        m_Running = popup.StartRoutine(CoPlay(popup.rectTransform, item, reveal));
    }

    public void Stop() => m_Running?.Stop();

    private static void FadeTopBar(UI_GameSystemTopBar.FadeDirections direction, float seconds)
    {
        // The var pattern also matches null, so the Exists calls do the checking; without a
        // manager or a bar nothing fades.
        if (UIManager.instance.Exists() && UIManager.instance.uiGameSystemTopBar is var topBar && topBar.Exists())
            topBar.Fade(direction, seconds);
    }

    /// <summary>
    /// Starts from the target colour at zero opacity, so nothing of an earlier run's colour shows.
    /// It returns at once, and the caller waits the same seconds.
    /// </summary>
    private static void FadeOut(Image cover, Color color, float seconds)
    {
        (cover.Owner.Active, cover.Color) = (true, color with { A = 0 });
        cover.ColorTo(color, seconds);
    }

    private IEnumerator CoPlay(Box popup, ItemClient item, Action reveal)
    {
        try
        {
            SoundManager.instance.PlayUISoundByKey(Sound.Start);
            FadeTopBar(UI_GameSystemTopBar.FadeDirections.Out, DarkFadeOutDuration);
            FadeOut(DarkImage, DarkFadeOutEndColor, DarkFadeOutDuration);
            yield return Wait.Seconds(DarkFadeOutDuration);

            SoundManager.instance.PlayUISoundByKey(Sound.Effect);
            Effect.Active = MainItemClone.Owner.Active = true;
            MainItemClone.UpdateView(item, createImmediate: true, null);
            popup.Shake(Shake_Duration, Shake_Strength.AsVector2(), Shake_Bibrato).Delayed(Shake_Delay);
            yield return Wait.Seconds(EffectDuration);

            FadeOut(WhiteImage, WhiteFadeOutEndColor, WhiteFadeOutDuration);
            yield return Wait.Seconds(WhiteFadeOutDuration);

            // The white is at its peak here, by default 0.2 + 0.7 + 0.15 = 1.05 s after the start,
            // so the swap happens behind it.
            Effect.Active = MainItemClone.Owner.Active = false;
            reveal();
            SoundManager.instance.PlayUISoundByKey(Sound.Result);
            MainItem_Effect.ShowIf(true);
            DarkImage.FadeTo(0, DarkFadeInDuration);
            WhiteImage.FadeTo(0, WhiteFadeInDuration);
            // Waits for the slower fade, by default 0.5 s, so that Clear does not cut it short.
            yield return Wait.Seconds(Math.Max(DarkFadeInDuration, WhiteFadeInDuration));
        }
        finally
        {
            Clear();
        }
    }

    private void Clear()
    {
        FadeTopBar(UI_GameSystemTopBar.FadeDirections.In, DarkFadeInDuration / 2);
        foreach (var cover in (ReadOnlySpan<Image>)[DarkImage, WhiteImage])
        {
            // A tween left from an interrupted fade would go on changing the cover's colour.
            Tweens.StopOn(cover);
            cover.ShowIf(false);
        }
        Effect.ShowIf(false);
        MainItemClone.ShowIf(false);
        MainItem_Effect.ShowIf(false);
    }
}
