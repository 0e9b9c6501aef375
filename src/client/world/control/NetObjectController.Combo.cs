using Engine;

// The four-step combo of monsters and bots with a character's body.
public abstract partial class NetObjectController
{
    /// <summary>Goes on for as long as the target lives and the attack reaches it.</summary>
    protected void UpdateCombo(SkillLevelDataBlock.Handle attack)
    {
        var animation = m_Owner.Controllers.AnimationController;
        if (animation.Animator is var animator && !animator.Exists())
        {
            API.SetAiState(AIStateTypes.Idle);
            return;
        }

        var playing = animator.State().Hash;
        FollowComboStep(animator, playing);

        var target = API.GetTarget();
        if (!target.Exists() || target.LivingData.Health.Value <= 0 || !API.CanAttack(target, attack))
            animation.ClearAttackAnimFlag();
        if (!IsEnteringComboStep(animator) && playing == AnimatorHash.Idle && !API.GetAniFlag(AnimatorHash.Attack))
            API.SetAiState(AIStateTypes.Idle);
    }

    /// <summary>The animator leads the combo, so the state is only noted: entering it would start the step again.</summary>
    private void FollowComboStep(Animator animator, int playing)
    {
        for (var step = AIStateTypes.Attack; step <= AIStateTypes.Attack4; step++)
        {
            if (step == m_aiState || playing != GetAIStateHash(step))
                continue;

            (m_preAIState, m_aiState, m_stateChanged) = (m_aiState, step, true);
            AskForNextComboStep(animator, step);
        }
    }
}
