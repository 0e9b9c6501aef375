using System.Collections;
using System.Numerics;
using Engine;

/// <summary>What a presentation plays on, and what it tells its panel.</summary>
/// <param name="Host">The screen that it covers and shakes.</param>
/// <param name="Midway">Called once the overlays hide the panel.</param>
public readonly record struct GrowthScene(Box Host, Component? MainSlot, Component? MaterialSlot, EffectSoundPropertyCollection Sounds, Action Midway);

[Record]
public sealed class EffectSoundPropertyCollection
{
    public SoundManager.SoundKeyDelay Start = new("UI#Growth#Start", 0);
    public SoundManager.SoundKeyDelay Shuffle = new("UI#Growth#Shuffle", 0);
    public SoundManager.SoundKeyDelay Effect = new("UI#Growth#Effect", 0);
    public SoundManager.SoundKeyDelay Result = new("UI#Growth#Result", 0);
}

/// <summary>How a result is shown: the screen darkens, cards fly, and a flash leaves a shade for the result to stand on.</summary>
[Record]
public abstract class GrowthPresentation
{
    /// <summary>Holds the overlays and the cards. It moves out of its panel to lie over the whole host.</summary>
    public SceneObject Stage;
    public SceneObject MainItem_Effect;
    [Optional] public SceneObject? MaterialItem_Effect;
    public float MainItem_EffectInterval;
    public UI_ItemSlotHolder MainItemClone;

    public Image BlackFaderImage;
    public Color BlackFaderStartColor = Color.Clear;
    public Color BlackFaderEndColor = new(0, 0, 0, 0.8f);
    public float BlackFaderDuration = 0.2f;

    public Image WhiteFaderImage;
    public Color WhiteFaderStartColor = new(0.8f, 0.8f, 0.8f, 0.8f);
    public Color WhiteFaderMiddleColor = new(0.8f, 0.8f, 0.8f, 0);
    public Color WhiteFaderEndColor = new(0, 0, 0, 0.5f);
    public float WhiteFaderOpeningDuration = 0.6f;
    public float WhiteFaderClosingDuration = 0.6f;

    public float PopupOpenDelay = 2;
    public float PopupShakeDelay = 0.2f;
    public float Popup_ShakeDuration = 0.2f;
    public Vector3 Popup_ShakeStrength;
    public int Popup_ShakeBibrato = 30;

    /// <summary>How long the top bar takes to come back with the result.</summary>
    public virtual float TopBarFadeDuration => WhiteFaderOpeningDuration;

    protected static Vector3 CardScale => new(0.85f, 0.85f, 1);

    /// <summary>Runs until the result is due.</summary>
    public IEnumerator Play(GrowthScene scene)
    {
        Clear();
        ClearFlash();
        Stage.SetParent(scene.Host.Owner);
        Stage.MoveLast();
        Stage.Active = BlackFaderImage.Owner.Active = true;
        BlackFaderImage.Color = BlackFaderStartColor;
        yield return null;

        PlaySound(scene.Sounds.Start);
        yield return MoveCards(scene);
        PlaySound(scene.Sounds.Result);
    }

    /// <summary>The result lands.</summary>
    public void Settle(Box host)
    {
        host.Shake(Popup_ShakeDuration, Popup_ShakeStrength.AsVector2(), Popup_ShakeBibrato);
        Clear();
    }

    /// <summary>Hides all but the shade that the flash leaves.</summary>
    public virtual void Clear() => Hide(MainItem_Effect, MaterialItem_Effect, MainItemClone.Owner, BlackFaderImage.Owner);

    /// <summary>Lays the shade under a result that no flash came before, too. Returns it, as a click on it closes the result.</summary>
    public Button? Shade()
    {
        if (!WhiteFaderImage.Owner.Active)
            (WhiteFaderImage.Owner.Active, WhiteFaderImage.Color) = (true, WhiteFaderEndColor);
        return WhiteFaderImage.Owner.Get<Button>();
    }

    public void ClearFlash()
    {
        Tweens.StopOn(WhiteFaderImage);
        Hide(WhiteFaderImage.Owner);
    }

    protected static void PlaySound(SoundManager.SoundKeyDelay sound) => SoundManager.instance.PlayUISoundByKey(sound);

    protected static void Hide(params ReadOnlySpan<SceneObject?> parts)
    {
        foreach (var part in parts)
        {
            if (!part.Exists())
                continue;
            Tweens.StopOn(part);
            part.Active = false;
        }
    }

    /// <summary>Shows a card where its slot is.</summary>
    protected static SceneObject Lift(UI_ItemSlotHolder card, Component? slot, Vector3 scale)
    {
        (card.Owner.Active, card.Owner.LocalScale, card.Owner.LocalRotation) = (true, scale, Quaternion.Identity);
        if (slot.Exists())
            card.Owner.Position = slot.Owner.Position;
        return card.Owner;
    }

    protected abstract IEnumerator MoveCards(GrowthScene scene);

    protected void Darken() => BlackFaderImage.ColorTo(BlackFaderEndColor, BlackFaderDuration);

    protected void Flash()
    {
        (WhiteFaderImage.Owner.Active, WhiteFaderImage.Color) = (true, WhiteFaderStartColor);
        WhiteFaderImage.ColorTo(WhiteFaderMiddleColor, WhiteFaderOpeningDuration).WhenComplete(() => WhiteFaderImage.ColorTo(WhiteFaderEndColor, WhiteFaderClosingDuration));
    }
}
