/*
 * Plays the part of GrowthPresentation.Play between the start and result sounds: the slots light
 * up, the main item's card grows on its way to the middle, the screen shakes, and a flash closes
 * the scene. MoveCards fixes this order and leaves the opening to LightSlots, which the level-up
 * variant replaces with its own timing and sound.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>The main item's card flies to the middle and lights up.</summary>
[Record]
public class CardPresentation : GrowthPresentation
{
    private const float GrownScale = 1.5f;

    public float MaterialItem_EffectInterval;
    public Vector3 MainItemClone_EndingPosition;
    public Vector3 MainItemClone_RotateValue;
    public float MainItemClone_Duration = 0.2f;
    public Ease MainItemClone_MovingEase = Ease.InOutExpo;
    public Ease MainItemClone_RoatationEase = Ease.InOutExpo;
    public SceneObject MainItemClone_Effect;
    public float MainItemClone_EffectDuration = 1;
    public float MainItemClone_ShakeDuration = 0.2f;
    public Vector3 MainItemClone_ShakeStrength;
    public int MainItemClone_ShakeBibrato = 30;

    /// <summary>Colours the light on the card, and the darkness around it.</summary>
    public void Tint(Color color)
    {
        // Inactive images are included because the effect stays hidden until MoveCards shows it.
        foreach (var light in MainItemClone_Effect.GetAllBelow<Image>(inactiveToo: true))
            light.Color = color;
        // An eighth of each channel gives a dark shade of the same hue: a red of 0.8 becomes 0.1.
        // Alpha is kept, so the darkness stays as dense as before.
        BlackFaderEndColor = new(color.R / 8, color.G / 8, color.B / 8, BlackFaderEndColor.A);
    }

    public override void Clear()
    {
        base.Clear();
        Hide(MainItemClone_Effect);
    }

    protected override IEnumerator MoveCards(GrowthScene scene)
    {
        yield return LightSlots(scene);

        PlaySound(scene.Sounds.Effect);
        Darken();
        // Lift resets scale and rotation, so the turn added below starts from the same pose on
        // each replay.
        var card = Lift(MainItemClone, scene.MainSlot, CardScale);
        card.TurnLocalTo(MainItemClone_RotateValue, MainItemClone_Duration, Turn.AddLocal).Eased(MainItemClone_RoatationEase);
        card.MoveLocalTo(MainItemClone_EndingPosition, MainItemClone_Duration).Eased(MainItemClone_MovingEase);
        card.ScaleTo(new(GrownScale), MainItemClone_Duration);
        // The three moves run side by side without being waited for, and this wait covers them: by
        // default 0.2 s of movement within 1 s. A movement longer than the wait would be lit up in
        // mid-flight.
        yield return Wait.Seconds(MainItemClone_EffectDuration);

        scene.Host.Shake(MainItemClone_ShakeDuration, MainItemClone_ShakeStrength.AsVector2(), MainItemClone_ShakeBibrato);
        MainItemClone_Effect.Active = true;
        scene.Midway();
        yield return Wait.Seconds(PopupOpenDelay);
        // Not waited for: Play goes on to the result sound while the flash still fades.
        Flash();
    }

    protected virtual IEnumerator LightSlots(GrowthScene scene)
    {
        MainItem_Effect.Active = true;
        yield return Wait.Seconds(MainItem_EffectInterval);
        MaterialItem_Effect.ShowIf(true);
        yield return Wait.Seconds(MaterialItem_EffectInterval);
    }
}

/// <summary>The same for a level-up, where the materials are heard going in.</summary>
[Record]
public sealed class LevelUp_EffectPropertyCollection : CardPresentation
{
    public float MainItemEffect_EndingInterval = 0.2f;
    public float SubItemEffect_Interval = 0.3f;
    public float SubItemEffect_EndingInterval = 0.3f;

    protected override IEnumerator LightSlots(GrowthScene scene)
    {
        MainItem_Effect.Active = true;
        // By default 0.2 + 0.3 = 0.5 s pass before the shuffle sound, and 0.3 s after it. The
        // intervals that the inherited LightSlots reads have no effect here.
        yield return Wait.Seconds(MainItemEffect_EndingInterval + SubItemEffect_Interval);
        PlaySound(scene.Sounds.Shuffle);
        MaterialItem_Effect.ShowIf(true);
        yield return Wait.Seconds(SubItemEffect_EndingInterval);
    }
}
