/*
 * Chooses attacks on the state timer, after FollowOrders has dealt with queued states and the
 * server's skills. MonsterNormalController goes on to TryTransitionToAttackState, which tries a
 * skill and then the basic attack; MonsterFuryController stops at the orders. Their shared base
 * turns the monster to its target while idle and shows a mark when a player becomes its target.
 */
using System.Numerics;
using Engine;

/// <summary>A monster that keeps facing its target while it waits for its next attack.</summary>
public abstract class MonsterFighterController : MonsterController
{
    [Optional] public float fxChaseMarkHeightOffset = 1.2f;

    /// <summary>
    /// Counted once in WhenStarted; at 0 the search for ready skills is skipped.
    /// </summary>
    protected int skillCount;

    /// <summary>Marks the monster that has noticed the player.</summary>
    public void OnBattleStateChanged(bool battle)
    {
        if (battle)
        {
            EffectManager.instance.CreateEffectAsync("FX_PlayUserCatchMark", m_Owner, Owner, CreateOptions.Link,
                (_, mark, _) => Lift(mark), LOAD_PRIORITY.EFFECT);
        }
    }

    /// <summary>The server names a target when the monster begins to fight.</summary>
    public override void SetMoveToFromServer(Vector3 currentPosFromServer, Vector3 moveToPosFromServer, uint moveToTargetActorID)
    {
        // Read before the base call, which can replace the target. Only a change from no target to
        // a player shows the mark, not a switch between two players.
        var fought = GetMoveToTargetActor().Exists();
        base.SetMoveToFromServer(currentPosFromServer, moveToPosFromServer, moveToTargetActorID);
        if (!fought && GetMoveToTargetActor() is var target && target.Exists() && target.IsPlayer())
            OnBattleStateChanged(true);
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        // Has to follow the base call, which sets a delay of 0.5 seconds through
        // MonsterAI.ApplyDefaults.
        API.IdleDelayTime = 0;
        skillCount = API.GetSkillsCount();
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

    private void Lift(Effect? mark)
    {
        if (mark.Exists())
            mark.Owner.LocalPosition = new Vector3(0, m_colliderHeight + fxChaseMarkHeightOffset, 0);
    }
}

/// <summary>Attacks only as the server's AI says.</summary>
[NamedController(IsSpare = true)]
public class MonsterFuryController : MonsterFighterController
{
    /// <summary>
    /// The result is ignored, so a monster that the server does not control makes no attack of its
    /// own here.
    /// </summary>
    protected override void OnStateTimer() => FollowOrders();
}

/// <summary>On each tick tries one of its ready skills, picked at random, and otherwise its basic attack.</summary>
[NamedController]
public class MonsterNormalController : MonsterFighterController
{
    public bool TryTransitionToAttackState()
    {
        var target = GetMoveToTargetActor();
        if (!target.Exists() || m_Owner.LivingData.AttackLock.IsLock || IsSparing(target))
            return false;
        // A closed ActionLock rules out skills only, and the basic attack is still tried.
        // AttackLock, checked above, rules out both.
        return (m_Owner.LivingData.ActionLock.IsUnlock && TryTransitionToSkillAttackState(target)) || TryTransitionToNormalAttackState(target);
    }

    public bool TryTransitionToSkillAttackState(LivingObject moveToTargetActor)
    {
        if (skillCount == 0)
            return false;

        var ready = API.GetActiveSkills(out var count);
        // Only the first count entries are valid. An empty span must not reach TryUseOneOf, which
        // picks an index from it.
        return count > 0 && TryUseOneOf(ready[..count], moveToTargetActor);
    }

    public bool TryTransitionToNormalAttackState(LivingObject moveToTargetActor)
    {
        if (!API.CanAttack(moveToTargetActor, MonsterAI.BasicAttack(this)))
            return false;

        API.SetAiState(AIStateTypes.Attack);
        return true;
    }

    /// <summary>A newcomer may take his time to read.</summary>
    private static bool IsSparing(LivingObject target) =>
        target.IsPlayer() && TutorialManager.instance is var tutorials && tutorials.Exists() && tutorials.HoldsPlayer;

    protected virtual bool TryUseOneOf(ReadOnlySpan<int> readySlots, LivingObject target) =>
        TryUseSkill(readySlots[Chance.Source.Next(readySlots.Length)], target);

    protected bool TryUseSkill(int slot, LivingObject target)
    {
        // The slot counts from 0 and serves both as index here and as distance from Skill01 below,
        // so the two orders must match.
        if (!API.CanAttack(target, m_Owner.Controllers.ActiveSkillController.SkillLevelDatas[slot]))
            return false;

        API.SetAiState(AIStateTypes.Skill01 + slot);
        return true;
    }

    protected override void OnStateTimer()
    {
        if (FollowOrders())
            TryTransitionToAttackState();
    }
}
