/*
 * Runs the merge animation as one timed routine, MoveCards: the slot effects shine, both cloned
 * cards fly along their paths over a darkened scene, the merge effect shows, and a flash leads
 * into scene.Midway. Fly only starts tweens and returns at once, so the waits in MoveCards set the
 * pace and have to match the tween durations. Vanishing decides whether the merge effect follows
 * the flight or runs along with it.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>The cards of the main item and the material fly into each other.</summary>
[Record]
public sealed class MergePresentation : GrowthPresentation
{
    public enum Card
    {
        None,
        Main,
        Material,
    }

    /// <summary>The card that is gone when the two meet. Without one, they melt in a light that burns from the start.</summary>
    public Card Vanishing;
    public UI_ItemSlotHolder MaterialItemClone;
    public Vector3[] MainItemClone_MovingPositions = [];
    public Vector3[] MaterialItemClone_MovingPositions = [];
    public Vector3 MainItemClone_StartScale = CardScale;
    public Vector3 MaterialItemClone_StartScale = CardScale;
    public Vector3 MainItemClone_EndMovingPosition;
    public Vector3 MaterialItemClone_EndMovingPosition;

    /// <summary>
    /// Shared by the path, the turn and the scaling, and also the time MoveCards waits before it
    /// hides the vanishing card.
    /// </summary>
    public float Clone_MovingDuration = 1;
    public Ease Clone_MovingEase = Ease.InExpo;
    public Vector3 Clone_RotateValue = new(360, 360, 0);
    public Ease Clone_RotateEase = Ease.InExpo;
    public float Clone_Scale = 2;
    public Ease Clone_ScaleEase = Ease.InExpo;
    public float Clone_EndMovingDuration = 0.5f;
    public Ease Clone_EndMovingEase = Ease.InExpo;

    public SceneObject MergeEffect;
    public float MergeEffectDuration = 1;
    /// <summary>
    /// Counted from the start of the flight, not from the moment the cards meet.
    /// </summary>
    public float MergeShake_Delay = 0.2f;
    public float MergeShake_Duration = 0.2f;
    public Vector3 MergeShake_Strength;
    public int MergeShake_Bibrato = 30;

    public override float TopBarFadeDuration => UI_GameSystemTopBar.FADE_TIME;

    public override void Clear()
    {
        base.Clear();
        Hide(MaterialItemClone.Owner, MergeEffect);
    }

    protected override IEnumerator MoveCards(GrowthScene scene)
    {
        MainItem_Effect.Active = true;
        MaterialItem_Effect.ShowIf(true);
        yield return Wait.Seconds(MainItem_EffectInterval);

        Hide(MainItem_Effect, MaterialItem_Effect);
        PlaySound(scene.Sounds.Effect);
        Darken();
        Fly(Lift(MainItemClone, scene.MainSlot, MainItemClone_StartScale), MainItemClone_MovingPositions, MainItemClone_EndMovingPosition);
        Fly(Lift(MaterialItemClone, scene.MaterialSlot, MaterialItemClone_StartScale), MaterialItemClone_MovingPositions, MaterialItemClone_EndMovingPosition);
        scene.Host.Shake(MergeShake_Duration, MergeShake_Strength.AsVector2(), MergeShake_Bibrato).Delayed(MergeShake_Delay);
        // By default a vanishing card puts the effect at 1 to 2 s, after the flight; with None it
        // runs from 0 to 1 s, during the flight.
        if (Vanishing != Card.None)
        {
            yield return Wait.Seconds(Clone_MovingDuration);
            Hide((Vanishing == Card.Main ? MainItemClone : MaterialItemClone).Owner);
        }
        MergeEffect.Active = true;
        yield return Wait.Seconds(MergeEffectDuration);

        Flash();
        // Without a vanishing card Midway comes one PopupOpenDelay after the flash, otherwise at
        // once.
        if (Vanishing == Card.None)
            yield return Wait.Seconds(PopupOpenDelay);
        scene.Midway();
        yield return Wait.Seconds(PopupOpenDelay);
    }

    private void Fly(SceneObject card, Vector3[] path, Vector3 end)
    {
        // The closing move waits for the path to complete, because both drive the card's position;
        // turn and scale run beside the path.
        card.Follow(path, Clone_MovingDuration, isCurved: false).Eased(Clone_MovingEase)
            .WhenComplete(() => card.MoveLocalTo(end, Clone_EndMovingDuration).Eased(Clone_EndMovingEase));
        card.TurnLocalTo(Clone_RotateValue, Clone_MovingDuration, Turn.AddLocal).Eased(Clone_RotateEase);
        card.ScaleTo(new(Clone_Scale), Clone_MovingDuration).Eased(Clone_ScaleEase);
    }
}
