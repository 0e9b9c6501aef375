using System.Numerics;
using Engine;

/// <summary>A monster with a character's body: it fights with the four-step combo and uses its skills in slot order.</summary>
[NamedController]
public class HumanoidMonsterController : MonsterNormalController
{
    public override void SetActionFromServer(
        AIStateTypes state, LivingObject? livingObject, Vector3 forward, Vector3 position, AIStateTypes afterActionState)
    {
        m_aiStateAfterDash = afterActionState;
        base.SetActionFromServer(state, livingObject, forward, position, afterActionState);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (AIState is (>= AIStateTypes.Attack2 and <= AIStateTypes.Attack4) or AIStateTypes.Ending or AIStateTypes.FieldEnding)
            UpdateState();
    }

    protected override void UpdateIdle()
    {
        base.UpdateIdle();
        API.LookAtTargetSmooth(LookAtSpeed);
    }

    protected override void UpdateIdleDelay()
    {
        API.LookAtTargetSmooth(LookAtSpeed);
        base.UpdateIdleDelay();
    }

    protected override void UpdateAttack()
    {
        var animation = m_Owner.Controllers.AnimationController;
        if (animation.Animator is var animator && !animator.Exists())
        {
            API.SetAiState(AIStateTypes.Idle);
            return;
        }

        var playing = animator.State().Hash;
        FollowComboStep(playing);

        var target = API.GetTarget();
        if (!target.Exists() || target.LivingData.Health.Value <= 0 || !API.CanAttack(target, MonsterAI.BasicAttack(this)))
            animation.ClearAttackAnimFlag();
        if (!IsEnteringComboStep(animator.Transition()) && playing == AnimatorHash.Idle && !API.GetAniFlag(AnimatorHash.Attack))
            API.SetAiState(AIStateTypes.Idle);
    }

    protected override bool TryUseOneOf(ReadOnlySpan<int> readySlots, LivingObject target)
    {
        foreach (var slot in readySlots)
        {
            if (API.IsActiveSkillAvailable((AIStateTypes.Skill01 + slot).ToActiveSkillTypes()) && TryUseSkill(slot, target))
                return true;
        }
        return false;
    }

    private static bool IsEnteringComboStep(int transition) => transition == AnimatorHash.AnyToAttack || transition == AnimatorHash.AnyToAttack2 ||
        transition == AnimatorHash.AnyToAttack3 || transition == AnimatorHash.AnyToAttack4;

    /// <summary>The animator leads the combo, so the state is only noted: entering it would start the step again.</summary>
    private void FollowComboStep(int playing)
    {
        for (var step = AIStateTypes.Attack; step <= AIStateTypes.Attack4; step++)
        {
            if (step != m_aiState && playing == GetAIStateHash(step))
                (m_aiState, m_stateChanged) = (step, true);
        }
    }
}
