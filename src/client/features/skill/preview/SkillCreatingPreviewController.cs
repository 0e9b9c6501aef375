/*
 * Makes StandIdle the resting state: the start of the AI (except in BossShowUp), the end of a
 * skill and the walk back lead to it, and UpdateStandIdle begins the next request from it.
 */
using Engine;

/// <summary>The model of the character creation. Between two skills it stands at ease.</summary>
public class SkillCreatingPreviewController : SkillPreviewController
{
    public override bool IsReadySkillPreview() => IsAtItsPlace() && API.GetCurrentAnimState() == AnimState.StandIdle && !m_attacking;

    /// <summary>
    /// A model without APINav needs neither target nor partner.
    /// </summary>
    public override bool IsValidInput() => IsReadySkillPreview() && (APINav is null || m_target.Exists() && IsPartnerReady());

    public override void LookAtTarget()
    {
        if (APINav is not null)
            FaceTarget();
    }

    protected override void StartAIFunctionImpl()
    {
        base.StartAIFunctionImpl();
        if (AIState != AIStateTypes.BossShowUp)
            API.SetAiState(AIStateTypes.StandIdle);
    }

    /// <summary>
    /// A request that starts now leaves m_attacking set, so the model does not count as ready while
    /// it performs.
    /// </summary>
    protected override void UpdateStandIdle()
    {
        if (!CheckAttackInput() && m_modelType != SkillPreviewModelType.Defender)
            m_attacking = false;
    }

    protected override void UpdateIdleMove() => ReturnToPlace(AIStateTypes.StandIdle);

    protected override void UpdateSkill() => API.CheckStandIdleStateAndSetStandIdle();
}
