/*
 * Plays the model's animations and steers its head. A tap on the body goes to TapCharacter, which
 * picks an emotion by height; one beside it, or in none of the bands, goes to TapBeside, which
 * plays the pet's emotions in shuffled order. UpdateRandomEmotion and UpdateNeck run once a frame
 * and count time in fields. PopulateTraceCamera only computes the wanted neck angle when the
 * camera is placed; UpdateNeck moves the current angle towards it. Emotion triggers pass through
 * AnimatorOf, which gives null unless the animator is ready.
 */
using System.Numerics;
using Engine;
using PetState = PetObject.PETSTATE;

// What the model does: it follows the camera with its head, answers taps and fidgets when left alone.
public sealed partial class PreviewController
{
    private const int m_NeckLayerIndex = 1;
    private const float EMOTION_DELAY = 2;
    private const float PetRestSeconds = 10;
    private const float NeckDegrees = 150;
    private const float NeckSpeed = 6;
    private const float NeckStep = 0.03f;

    private readonly PetState[] m_PetEmotions = [PetState.Emotion1, PetState.Emotion2, PetState.Emotion3];

    // Parts of the model's height, from the feet.
    private RangeF m_CharacterPartTop = new(0.8f, 1), m_CharacterPartMiddle = new(0.5f, 0.8f), m_CharacterPartBottom = new(0, 0.5f);
    private Vector2 m_NeckAngle, m_NeckAngleCurrent;
    private float m_RandomEmotionTrigger = PreviewStyles.RandomEmotionTriggerTime;
    private int m_emotion;
    /// <summary>
    /// Seconds since the last pet emotion: taps count again after EMOTION_DELAY, and the idle pose
    /// returns after PetRestSeconds.
    /// </summary>
    private float m_emoDelta;
    private bool m_UseEmotion = true;

    public void SetUseEmotion(bool useEmotion) => m_UseEmotion = useEmotion;

    public void PlayPetEmotion(PetState state)
    {
        if (Pet is var pet && !pet.Exists())
            return;

        pet.PlayAnim(state);
        m_emoDelta = 0;
    }

    public void PlayEmotionRandom(LivingObject? actor)
    {
        if (Style.AllowTouchCharacter)
            PlayEmotion(actor, AnimatorHash.EmotionRandom, AnimatorHash.EmotionRandomValue, variants: 1);
    }

    public void PlayEmotionTop(LivingObject? actor) => PlayEmotion(actor, AnimatorHash.EmotionTop, AnimatorHash.EmotionTopValue, variants: 1);

    public void PlayEmotionMiddle(LivingObject? actor) => PlayEmotion(actor, AnimatorHash.EmotionMiddle, AnimatorHash.EmotionMiddleValue, variants: 2);

    public void PlayEmotionSelect() => PlayEmotionSelect(Actor);

    public void PlayEmotionSelect(LivingObject? actor) => Trigger(actor, AnimatorHash.EmotionSelect);

    public void PlayEmotionSelect02(LivingObject? actor) => Trigger(actor, AnimatorHash.EmotionSelect02);

    private static Animator? AnimatorOf(LivingObject? actor) =>
        actor.Exists() && actor.Controllers.AnimationController.Animator is var animator && animator.Exists() && animator.IsReady ? animator : null;

    private static void Trigger(LivingObject? actor, int trigger)
    {
        if (AnimatorOf(actor) is var animator && animator.Exists())
            animator.Set(trigger, true);
    }

    private static void PlayEmotion(LivingObject? actor, int trigger, int variant, int variants)
    {
        if (AnimatorOf(actor) is var animator && !animator.Exists())
            return;

        // Next excludes its bound: 1 variant gives 1, 2 give 1 or 2. The value is set before the
        // trigger so that the transition finds it.
        animator.Set(variant, Chance.Source.Next(variants) + 1);
        animator.Set(trigger, true);
    }

    private void TakeBands(CharacterDataRecord record)
    {
        // The record holds percent: 80 becomes 0.8.
        m_CharacterPartTop = new(record.PartTopMin / 100f, record.PartTopMax / 100f);
        m_CharacterPartMiddle = new(record.PartMiddleMin / 100f, record.PartMiddleMax / 100f);
        m_CharacterPartBottom = new(record.PartBottomMin / 100f, record.PartBottomMax / 100f);
    }

    private void PlayStartAnimation(AnimState state)
    {
        if (state == AnimState.EmotionSelect02)
            PlayEmotionSelect02(Actor);
        else if (state == AnimState.EmotionSelect01)
            PlayEmotionSelect();
        else if (m_curLivingObjType is LivingObjectTypes.Character or LivingObjectTypes.NPC && Actor.Exists())
            Actor.Controllers.AnimationController.SetAnimState(state);
    }

    private void RestActor()
    {
        if (m_curLivingObjType is not (LivingObjectTypes.Character or LivingObjectTypes.NPC) || AnimatorOf(Actor) is var animator && !animator.Exists())
            return;

        Actor!.Controllers.AnimationController.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.StandIdleTrigger);
        // UpdateNeck no longer runs after Disable, so the weight it raised would stay.
        if (m_curLivingObjType == LivingObjectTypes.Character && animator.LayerCount > m_NeckLayerIndex)
            animator.SetWeight(m_NeckLayerIndex, 0);
    }

    /// <summary>False when the tap lies in none of the body's bands.</summary>
    private bool TapCharacter(Vector2 pixel)
    {
        // A miss shows the UI and counts as handled, so OnTouchUp does not go on to TapBeside.
        if (!Pick(pixel, out var hit) || hit.Collider.Owner.GetAbove<LivingObject>() is var actor && !actor.Exists())
        {
            ShowUI();
            return true;
        }

        var top = actor.Owner.Get<CapsuleCollider>() is var capsule && capsule.Exists() ? capsule.Center + Vector3.UnitY * capsule.Height / 2
            : !Pet.Exists() ? Vector3.Zero : Vector3.UnitY * PetHeight / 2;
        // With the capsule's top at 1.8, a hit 1.53 from the feet gives 0.85, in the top band by
        // default. The distance is straight, not vertical, so a hit off the axis counts a little
        // higher.
        var height = Vector3.Distance(hit.Point, actor.Owner.Position) / top.Length();
        // Bands are tried from the top, so a height shared by two goes to the upper one. A tap in
        // the bottom band is handled without an emotion.
        if (m_CharacterPartTop.Contains(height))
            PlayEmotionTop(actor);
        else if (m_CharacterPartMiddle.Contains(height))
            PlayEmotionMiddle(actor);
        else
            return m_CharacterPartBottom.Contains(height);
        return true;
    }

    private void TapBeside()
    {
        // Within 2 seconds of a pet emotion a tap does nothing here, not even show the UI.
        if (m_emoDelta <= EMOTION_DELAY)
            return;

        ShowUI();
        if (!Pet.Exists() || !m_UseEmotion)
            return;

        PlayPetEmotion(m_PetEmotions[m_emotion]);
        // Each emotion plays once before the order is drawn anew, and the reshuffle returns the
        // index to 0 before it can run past the array.
        if (++m_emotion == m_PetEmotions.Length)
            ShufflePetEmotions();
    }

    private void ResetPetEmotions()
    {
        // The first tick lifts the count above the delay, so a tap counts right after the start.
        m_emoDelta = EMOTION_DELAY;
        ShufflePetEmotions();
    }

    private void ShufflePetEmotions()
    {
        Chance.Source.Shuffle(m_PetEmotions);
        m_emotion = 0;
    }

    /// <summary>
    /// NextSingle stays below 1, so the pause is 15 to just under 25 seconds.
    /// </summary>
    private void ResetRandomEmotionTrigger() => m_RandomEmotionTrigger = PreviewStyles.RandomEmotionTriggerTime + 10 * Chance.Source.NextSingle();

    private void UpdateRandomEmotion()
    {
        if ((m_RandomEmotionTrigger -= Clock.Delta) < 0)
        {
            ResetRandomEmotionTrigger();
            PlayEmotionRandom(Actor);
        }
        if ((m_emoDelta += Clock.Delta) > PetRestSeconds && Pet is var pet && pet.Exists() && pet.AnimState != AnimState.Idle)
            pet.PlayAnim(PetState.Idle);
    }

    /// <summary>Works out where the head has to look.</summary>
    private void PopulateTraceCamera()
    {
        if (!PreviewObject.Exists() || !CameraObject.Exists() || PreviewObject.Get<CapsuleCollider>() is var capsule && !capsule.Exists())
            return;

        var headHeight = (1 - (m_CharacterPartTop.Min + m_CharacterPartTop.Max) / 200) * capsule.Height;
        var toCamera = Vector3.Normalize(CameraObject.Position - PreviewObject.Position - Vector3.UnitY * headHeight);
        var aside = float.RadiansToDegrees(MathF.Atan2(toCamera.X, toCamera.Z)) - PreviewObject.WorldAngles.Y;
        // IEEERemainder wraps into -180 to 180: 350 becomes -10, and -10 / 150 is -0.07. The pitch
        // is divided by 90, so 45 degrees up is 0.5.
        m_NeckAngle = new(MathF.IEEERemainder(aside, 360) / NeckDegrees, float.RadiansToDegrees(MathF.Asin(toCamera.Y)) / 90);
    }

    private void UpdateNeck()
    {
        // PreviewObject exists here because EachFrame asks IsRunning first.
        if (m_curLivingObjType != LivingObjectTypes.Character || !PreviewObject!.Active || UtilCode.IsAwakenTransformation(Actor)
            || AnimatorOf(Actor) is var animator && (!animator.Exists() || animator.LayerCount <= m_NeckLayerIndex))
            return;

        var traces = Style.AllowTraceCamera && animator.State().Hash == AnimatorHash.StandIdle;
        // The weight moves by 1 a second, so the neck layer fades in and out instead of jumping.
        animator.SetWeight(m_NeckLayerIndex, Math.Clamp(animator.Weight(m_NeckLayerIndex) + (traces ? Clock.Delta : -Clock.Delta), 0, 1));

        // In a frame of 0.02 seconds a step covers 12 percent of the gap; the Min keeps a long
        // frame from overshooting. Sideways a step is held to 0.18.
        var step = (m_NeckAngle - m_NeckAngleCurrent) * MathF.Min(Clock.Delta * NeckSpeed, 1);
        step.X = Math.Clamp(step.X, -NeckStep * NeckSpeed, NeckStep * NeckSpeed);
        // When tracing stops the angle drops to 0 at once, and the next tracing starts from there.
        m_NeckAngleCurrent = traces ? m_NeckAngleCurrent + step : Vector2.Zero;
        animator.Set(AnimatorHash.NeckVertical, m_NeckAngleCurrent.Y);
        animator.Set(AnimatorHash.NeckHorizontal, m_NeckAngleCurrent.X);
    }
}
