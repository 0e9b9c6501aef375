/*
 * Plays the effect of one attempt: the material travels to the rune, the main effect appears, then
 * the success or the fail effect. PlayEffect ends whatever still runs and starts CoPlayEffect,
 * which steps through the times in EffectCollection. While IsTrying is set, OnInventoryChanged and
 * UpdateView_Material return early, so the screen keeps its old state until the result is shown.
 * WhenDisabled can cut the effect off at any step through StopEffect.
 */
using System.Collections;
using System.Numerics;
using Engine;

// The material flies into the rune, which then shows whether it has gained a level.
public sealed partial class UI_RuneDevelopmentReinforce
{
    private Routine? m_Effect;

    public EffectCollection m_Effects = new();

    /// <summary>The material has reached the rune.</summary>
    public XAction OnPlayEffectCompleted_MovingMaterial { get; } = new();
    public XAction OnPlayEffectCompleted { get; } = new();

    public void PlayEffect(bool success, E_ITEM_SUB_TYPE materialKind)
    {
        // This has to come first, since it sets IsTrying to false.
        StopEffect();
        IsTrying = true;
        m_Effect = StartRoutine(CoPlayEffect(success, materialKind));
    }

    private void StopEffect()
    {
        StopRoutine(m_Effect);
        // The timer was started with After and runs apart from the routine, so stopping the
        // routine alone would let it switch off the main effect of a later attempt.
        CancelTimer(HideMainEffect);
        (m_Effect, IsTrying) = (null, false);
        EndTravel();
        m_Effects.mainEffect.Active = m_Effects.resultEffectSuccess.Active = m_Effects.resultEffectFail.Active = false;
    }

    private void EndTravel()
    {
        // Its last step would take the material to the rune once more.
        Tweens.StopOn(m_Effects.materialItem);
        m_Effects.materialItem.LocalPosition = Vector3.Zero;
        m_Effects.materialEffect.Active = false;
    }

    private void HideMainEffect() => m_Effects.mainEffect.Active = false;

    private IEnumerator CoPlayEffect(bool success, E_ITEM_SUB_TYPE materialKind)
    {
        using var normalTime = new SlowMotionScope(1, null);
        var (effects, stone) = (m_Effects, m_Effects.materialItem);
        stone.Position = effects.mainEffect.Position;
        // Putting the stone at the main effect and reading its local position turns that place
        // into the stone's own coordinates. The stone then goes back to zero, where the path
        // starts.
        var end = stone.LocalPosition;
        stone.LocalPosition = Vector3.Zero;
        stone.Follow([.. effects.materialEffect_MovingPositions, end], effects.materialEffect_MovingDuration, isCurved: false).Eased(effects.materialEffect_MovingEase);
        effects.materialEffect.Active = true;
        yield return Wait.Seconds(effects.materialEffect_MovingDuration);

        EndTravel();
        OnPlayEffectCompleted_MovingMaterial.DoEach();
        // The delays count from the start of the attempt, so each wait is the difference to the
        // step before. With the defaults the steps fall at 1, 2, 3, 4 and 5 seconds.
        yield return Wait.Seconds(effects.mainEffect_OnDelay - effects.materialEffect_MovingDuration);

        effects.mainEffect.Active = true;
        After(effects.mainEffect_OnDuration, HideMainEffect);
        yield return Wait.Seconds(effects.resultEffect_OnDelay - effects.mainEffect_OnDelay);

        // It must be false before the notification below, or OnInventoryChanged would return at
        // once and neither the used material nor the new level would show up.
        IsTrying = false;
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        SoundManager.instance.PlayUISoundByKey(success ? UI_RuneDevelopment.ResultSound : UI_RuneDevelopment.FailSound);
        (effects.resultEffectSuccess.Active, effects.resultEffectFail.Active) = (success, !success);
        effects.resultEffectFailStoneAttack.Active = materialKind == E_ITEM_SUB_TYPE.RUNE_OF_ATTACK;
        effects.resultEffectFailStoneBuff.Active = materialKind == E_ITEM_SUB_TYPE.RUNE_OF_BUFF;
        effects.resultEffectFailStoneDefence.Active = materialKind == E_ITEM_SUB_TYPE.RUNE_OF_DEFENCE;
        UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
        yield return Wait.Seconds(effects.resultEffect_OnDuration);

        effects.resultEffectSuccess.Active = effects.resultEffectFail.Active = false;
        yield return Wait.Seconds(effects.totalDuration - effects.resultEffect_OnDelay - effects.resultEffect_OnDuration);

        // Cleared before the handlers run, so that one that calls PlayEffect does not stop the
        // routine it is called from.
        m_Effect = null;
        OnPlayEffectCompleted.DoEach();
    }

    /// <summary>What is seen during an attempt, and when: seconds from its start.</summary>
    [Record]
    public sealed class EffectCollection
    {
        public SceneObject materialItem, materialEffect, mainEffect;

        /// <summary>Where the material passes on its way, from its own place.</summary>
        public Vector3[] materialEffect_MovingPositions = [];
        public float materialEffect_MovingDuration = 1;
        public Ease materialEffect_MovingEase = Ease.InExpo;
        public float mainEffect_OnDelay = 2;
        public float mainEffect_OnDuration = 2;
        public SceneObject resultEffectSuccess, resultEffectFail;

        /// <summary>The pieces of a material that was lost, by its kind.</summary>
        public SceneObject resultEffectFailStoneAttack, resultEffectFailStoneBuff, resultEffectFailStoneDefence;
        public float resultEffect_OnDelay = 3;
        public float resultEffect_OnDuration = 1;
        public float totalDuration = 5;
    }
}
