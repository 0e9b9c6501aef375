/*
 * Chooses a raid boss's next action at each state timer, once FollowOrders allows it. Special
 * skills are tried first, then ordinary ones, then the basic attack. A drawn skill that cannot hit
 * yet is reserved by its slot, and later turns try that slot again instead of drawing anew. The
 * ready list is shared by both kinds, so one must be used up before the other is asked for.
 */
using Engine;

/// <summary>A boss that picks its own skills, and waits with one until it reaches the target.</summary>
[NamedController]
public class BossMonsterController_RaidBase : BossMonsterController
{
    /// <summary>
    /// Ordinary skills hold slots 0 to 9, and the two special ones 10 and 11.
    /// </summary>
    private const int NoSlot = -1, FirstSpecialSlot = 10;

    private readonly List<int> m_readySlots = [];
    /// <summary>
    /// At most one of the two is set, since making a reservation clears the other.
    /// </summary>
    private int m_ReservedSpecialSkillIndex = NoSlot, m_ReservedSkillIndex = NoSlot;

    private ActiveSkillController Skills => m_Owner.Controllers.ActiveSkillController;

    /// <summary>The list is reused by the next call.</summary>
    public List<int> GetActiveSpecialSkills()
    {
        var allowed = m_Owner.LivingData.SpecialSkill;
        m_readySlots.Clear();
        // Here a set flag admits the skill; without it the slot is left out even when cooled down.
        if (allowed.HasLockFlag(SpecialSkillType.SpecialSkill1))
            AddIfReady(FirstSpecialSlot);
        if (allowed.HasLockFlag(SpecialSkillType.SpecialSkill2))
            AddIfReady(FirstSpecialSlot + 1);
        return m_readySlots;
    }

    /// <inheritdoc cref="GetActiveSpecialSkills"/>
    public List<int> GetActiveSkills()
    {
        m_readySlots.Clear();
        for (var slot = 0; slot < FirstSpecialSlot; slot++)
            AddIfReady(slot);
        return m_readySlots;
    }

    protected override void OnStart() => (LookAtSpeed, LookAtDelay) = (0, 0.3f);

    /// <summary>The raid's result screen tells of it.</summary>
    protected override void ShowDieMessage() { }

    protected override void OnStateTimer()
    {
        if (!FollowOrders())
            return;

        var target = GetMoveToTargetActor();
        // A waiting ordinary skill keeps a special one from being drawn over it. The second list
        // is built after the first Choose has returned, which the shared list requires.
        if (Choose(GetActiveSpecialSkills(), target, ref m_ReservedSpecialSkillIndex, ref m_ReservedSkillIndex, mayPick: m_ReservedSkillIndex == NoSlot) ||
            Choose(GetActiveSkills(), target, ref m_ReservedSkillIndex, ref m_ReservedSpecialSkillIndex, mayPick: true))
        {
            return;
        }
        if (API.CanAttack(target, API.FirstAttackLevel))
            API.SetAiState(AIStateTypes.Attack);
    }

    private void AddIfReady(int slot)
    {
        // The cooldown counts upwards: with a maximum of 8, the slot is ready from 8 on. Slots
        // beyond the list and empty ones are passed over.
        if (slot < Skills.Skills.Count && Skills.Skills[slot] is not null && Skills.SkillCoolDownTimeCurrent[slot] >= Skills.SkillCoolDownTimeMax[slot])
            m_readySlots.Add(slot);
    }

    /// <summary>True when a skill has begun or is waited for.</summary>
    private bool Choose(List<int> ready, LivingObject? target, ref int reserved, ref int otherReserved, bool mayPick)
    {
        // With nothing ready the reservation is dropped, so the boss does not wait for a skill
        // that is cooling down.
        if (ready.Count == 0)
        {
            reserved = NoSlot;
            return false;
        }
        if (ready.Contains(reserved))
        {
            // Out of reach the reservation stays and true is returned, which holds back the other
            // choices for this turn.
            if (TryUse(reserved, target))
                reserved = NoSlot;
            return true;
        }
        if (!mayPick)
            return false;

        // The upper bound is exclusive, so with three ready slots the index is 0, 1 or 2.
        var slot = ready[Chance.Source.Next(ready.Count)];
        if (TryUse(slot, target))
            return true;

        (reserved, otherReserved) = (slot, NoSlot);
        return false;
    }

    private bool TryUse(int slot, LivingObject? target)
    {
        if (!API.CanAttack(target, Skills.SkillLevelDatas[slot]))
            return false;

        // Relies on the skill states following Skill01 in slot order: slot 2 becomes Skill01 + 2.
        API.SetAiState(AIStateTypes.Skill01 + slot);
        return true;
    }
}
