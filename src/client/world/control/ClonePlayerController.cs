/*
 * Settles target and input first in each frame, then lets the current state act on them. In Idle
 * and Move it searches for a target anew, and the state's update turns the input into an attack, a
 * skill or a dash before it. During Attack it searches only within the first attack's dash
 * distance. In other states target and input stay as they were.
 */
using Engine;
using static AIStateTypes;

/// <summary>Lets a character fight on its own, where it stands: it picks its targets and uses its attack and its six skills.</summary>
public sealed class ClonePlayerController : BController
{
    /// <summary>The attack or skill that it wants to use; <see cref="None"/> without a target.</summary>
    private AIStateTypes m_input;

    protected override void EachFrame()
    {
        base.EachFrame();
        UpdateControl();
        if (m_aiState is Idle or Move or Attack or (>= Skill01 and <= Skill06) or Hitten or KnockBack or KnockDown or Die)
            UpdateState();
    }

    protected override void UpdateIdle() => CheckAttackInput();

    protected override void UpdateMove()
    {
        if (!CheckAttackInput())
            API.SetAiState(Idle);
    }

    /// <summary>
    /// Without a target UpdateControl turns an input of Attack into None, which lets the flag be
    /// lowered here once m_checkIdleState is set.
    /// </summary>
    protected override void UpdateAttack()
    {
        if (m_checkIdleState && m_input != Attack)
            API.SetAniFlag(AnimatorHash.Attack, false);
        API.CheckIdleStateAndSetIdle();
    }

    /// <summary>
    /// An order outside Attack1 and Skill01 to Skill06 becomes Skill04.
    /// </summary>
    private static AIStateTypes InputFor(ActiveSkillTypes order) =>
        order is ActiveSkillTypes.Attack1 or (>= ActiveSkillTypes.Skill01 and <= ActiveSkillTypes.Skill06) ? order.ToAiStateTypes() : Skill04;

    private void UpdateControl()
    {
        if (m_aiState is Idle or Move)
        {
            m_attackTarget = API.FindTargetMonsterAutomaticially(BattlePlayType.Auto, null, out var order);
            m_input = m_attackTarget.Exists() ? InputFor(order) : None;
            if (!m_attackTarget.Exists())
                return;

            if (APINav.IsNavigationRunning())
                APINav.StopNavigation();
            API.LookAtPos(m_attackTarget.Owner.Position);
        }
        else if (m_aiState == Attack)
        {
            m_attackTarget = API_FindTargetMonster(API.FirstAttackLevel.DistanceDash);
            if (!m_attackTarget.Exists() && m_input == Attack)
                m_input = None;
        }
    }

    private bool CheckAttackInput()
    {
        if (m_input == None)
            return false;

        // Noted before the state changes, so that the dash already knows what is to follow it.
        if (IsDashAvailable)
            m_aiStateAfterDash = m_input;
        API.SetAiState(IsDashAvailable ? Dash : m_input);
        return true;
    }
}
