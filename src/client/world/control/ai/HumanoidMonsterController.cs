/*
 * Runs the attack steps as one combo and tries the ready skills in slot order, where the base
 * class picks a single slot at random.
 */
using System.Numerics;

/// <summary>A monster with a character's body: it fights with the four-step combo and uses its skills in slot order.</summary>
[NamedController]
public class HumanoidMonsterController : MonsterNormalController
{
    public override void SetActionFromServer(
        AIStateTypes state, LivingObject? livingObject, Vector3 forward, Vector3 position, AIStateTypes afterActionState)
    {
        // Stored before the base call, which enters the new state at once and makes no use of this
        // value itself.
        m_aiStateAfterDash = afterActionState;
        base.SetActionFromServer(state, livingObject, forward, position, afterActionState);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        // MonsterAI.HasUpdate leaves these states out, so the base class does not update them.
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

    protected override void UpdateAttack() => UpdateCombo(MonsterAI.BasicAttack(this));

    protected override bool TryUseOneOf(ReadOnlySpan<int> readySlots, LivingObject target)
    {
        // With slots 0, 2 and 3 ready and 0 out of reach, slot 2 is used and 3 is not tried.
        foreach (var slot in readySlots)
        {
            if (API.IsActiveSkillAvailable((AIStateTypes.Skill01 + slot).ToActiveSkillTypes()) && TryUseSkill(slot, target))
                return true;
        }
        return false;
    }
}
