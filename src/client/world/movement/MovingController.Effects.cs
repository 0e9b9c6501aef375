/*
 * Creates and removes the effects that accompany a running actor. The ground effect follows the
 * material underfoot, and the hold effect follows the sprint level and whether the SprintIdle
 * animation plays. For both, the last index is remembered, so an effect is replaced only when its
 * index changes. The request lists hold what has to be removed later.
 */
using MaterialTypes = FieldMaterial.MaterialTypes;

// What is seen of a run: the dust of the ground, the effect of the sprint level, the puff of the stop.
public sealed partial class MovingController
{
    private const int NoEffect = -1;

    private readonly List<EffectObjectRequest> m_SprintEffectRequest = [];
    private readonly List<EffectObjectRequest> m_GroundEffectRequest = [];
    private MaterialTypes m_currentFieldMaterialType = MaterialTypes.None;
    private int m_prevHoldEffect = NoEffect;
    private int m_prevGroundEffect = NoEffect;

    private void UpdateGroundEffect(MaterialTypes kind)
    {
        if (CurrentSprintData?.GetFootStep(kind) is not { } step)
            return;

        // Stored even when the effect stays the same, because UpdateStopEffect picks its puff by
        // this material.
        m_currentFieldMaterialType = kind;
        if (step.GroundHoldEffect == m_prevGroundEffect)
            return;

        ClearGroundEffect();
        // While standing, the old effect is gone and the remembered index is NoEffect, so the next
        // call during a move creates the effect afresh.
        if (!isMoving)
            return;

        m_prevGroundEffect = step.GroundHoldEffect;
        CreateEffect(step.GroundHoldEffect, m_GroundEffectRequest);
    }

    private void ClearGroundEffect()
    {
        EffectManager.instance.StopEmittingAndRemove(m_GroundEffectRequest, Actor);
        m_prevGroundEffect = NoEffect;
    }

    /// <summary>
    /// Needs a loaded sprint list and an index within it; OnAnimStateChanged checks the list before
    /// it gets here.
    /// </summary>
    private int GetHoldEffect(int sprintIndex)
    {
        var level = m_SprintDataList![sprintIndex];
        return Animation?.CheckCurrentAnim(AnimatorHash.SprintIdle) == true ? level.HoldEffect_2 : level.HoldEffect_1;
    }

    private void UpdateHoldEffect(int nextIndex)
    {
        var key = GetHoldEffect(nextIndex);
        if (key == m_prevHoldEffect)
            return;

        ClearHoldEffect();
        CreateEffect(key, m_SprintEffectRequest);
        m_prevHoldEffect = key;
    }

    private void ClearHoldEffect()
    {
        foreach (var request in m_SprintEffectRequest)
            EffectManager.instance.RemoveUsing(request, Actor);
        m_SprintEffectRequest.Clear();
    }

    private void OnAnimStateChanged(int prevHash, int currentHash)
    {
        // Only entering or leaving SprintIdle can change the choice made in GetHoldEffect.
        if (m_SprintDataList is not null && (prevHash == AnimatorHash.SprintIdle || currentHash == AnimatorHash.SprintIdle))
            UpdateHoldEffect(currentSprintSpeedIndex);
    }

    private void UpdateStopEffect()
    {
        // A negative index such as NoEffect means no puff. Nothing is kept for removal, hence the
        // null list.
        if (CurrentSprintData?.GetFootStep(m_currentFieldMaterialType) is { GroundStopEffect: >= 0 } step)
            CreateEffect(step.GroundStopEffect, null);
    }

    /// <param name="requests">Receives what is to be removed later.</param>
    private void CreateEffect(int index, List<EffectObjectRequest>? requests)
    {
        // An index without a table row creates nothing.
        if (EffectExpressionDataTable.instance.Get(index) is { } effect)
            EffectManager.instance.CreateEffect(effect, Actor, Actor, null, LOAD_PRIORITY.EFFECT, true, requests, false);
    }
}
