/*
 * Translates an AnimState into the animator parameters that request it, and raises, reads or
 * withdraws them. RequestFor is the single mapping: most states have a flag of their own, while
 * attacks, skills and special skills share one flag per group plus an integer that tells them
 * apart. Writes go through Write, which does nothing without an animator. Bool parameters are
 * listed once per state machine, so that flags the machine lacks are not touched by the methods
 * that consult the list.
 */
using System.Runtime.CompilerServices;
using Engine;
using static AnimState;

// The parameters that ask the state machine for a state.
public sealed partial class AnimationController
{
    /// <summary>A bool or a trigger; for attacks and skills also the integer that tells which of them.</summary>
    private readonly record struct Request(int Flag, int SlotParameter = 0, int Slot = 0);

    /// <summary>The bool parameters of each state machine, read once.</summary>
    private static readonly ConditionalWeakTable<StateMachine, int[]> m_ParameterHashCacheTable = [];

    /// <summary>
    /// Keyed by machine, so animators with the same machine share the list. The table holds its
    /// keys weakly and does not keep a machine alive.
    /// </summary>
    private int[] BoolParameters => Animator.Exists() && Animator.Machine.Exists()
        ? m_ParameterHashCacheTable.GetValue(Animator.Machine, static machine =>
            [.. machine.Parameters.Where(static parameter => parameter.Kind == ParameterKind.Bool).Select(static parameter => parameter.Hash)])
        : [];

    private bool HasFlagOfCurrentState => BoolParameters.AsSpan().Contains(GetAnimStateHash(AnimState));

    /// <summary>
    /// The enum value is the index, so TriggerHashes must follow the order of
    /// AnimationTriggerTypes.
    /// </summary>
    public void SetAnimaionTrigger(AnimationTriggerTypes trigger) => Write(TriggerHashes[(int)trigger], 1);

    /// <summary>
    /// Lowers bool parameters alone; the integers that select an attack or skill keep their values.
    /// </summary>
    public void ClearAllAnimFlag()
    {
        foreach (var flag in BoolParameters)
            Write(flag, 0);
    }

    public void SetCurrentAnimFlag()
    {
        // Skipped for states that have no bool of their own name, such as a numbered skill that is
        // asked for by integer.
        if (HasFlagOfCurrentState)
            Write(GetAnimStateHash(AnimState), 1);
    }

    /// <summary>The request for the current state is still up.</summary>
    public bool GetCurrentAnimFlag()
    {
        if (!Animator.Exists())
            return false;

        var request = RequestFor(AnimState);
        // A slot state is up when the shared integer names it: for Skill03 that is 3, so a request
        // for Skill04 does not count. Other states are judged by their own bool.
        return request.Slot > 0
            ? Animator.GetInt(request.SlotParameter) == request.Slot
            : HasFlagOfCurrentState && Animator.GetBool(GetAnimStateHash(AnimState));
    }

    /// <summary>Takes back the request for a state that plays once, so that it does not play again.</summary>
    public void ClearCurrentAnimFlag()
    {
        if (AnimState is (>= Attack and <= SpecialSkill02) or Evade or Block or Parry or KnockBack or KnockDown or MoveBack or TurnLeft or TurnRight
            or SkillFury or SiegeLoop or AwakenTransform or AwakenTransformAttack)
            Lower(AnimState);
    }

    public void ClearSprintAnimFlag()
    {
        // Sprinting is asked for in two ways, by its flag and by the trigger that leads into it;
        // both are withdrawn.
        Lower(Sprint);
        Write(AnimatorHash.ToSprintTrigger, 0);
    }

    public void ClearSkillAnimFlag()
    {
        // One member is enough to lower a whole group, since Skill01 to Skill10 share flag and
        // integer, as do the two special skills.
        Lower(Skill01);
        Lower(SpecialSkill01);
        Lower(SkillFury);
    }

    public void ClearAttackAnimFlag() => Lower(Attack);

    /// <summary>
    /// Slots count from 1 so that 0 can mean no request: Skill03 is Skill01 + 2 and gets slot 3.
    /// None and Idle ask for nothing. States without a case here use the hash of their own name.
    /// </summary>
    private static Request RequestFor(AnimState state) => state switch
    {
        None or Idle => default,
        >= Attack and <= Attack4 => new(AnimatorHash.Attack, AnimatorHash.AttackValue, state - Attack + 1),
        >= Skill01 and <= Skill10 => new(AnimatorHash.Skill, AnimatorHash.SkillValue, state - Skill01 + 1),
        SpecialSkill01 or SpecialSkill02 => new(AnimatorHash.SpecialSkill, AnimatorHash.SpecialSkillValue, state - SpecialSkill01 + 1),
        EmotionSelect01 => new(AnimatorHash.EmotionSelect),
        WingFly => new(AnimatorHash.WingFly),
        WingFlyEnd => new(AnimatorHash.WingFlyEnd),
        WingFlySecond => new(AnimatorHash.WingFlySecond),
        WingFlyLoop => new(AnimatorHash.WingFlyLoop),
        Controlling => new(AnimatorHash.Idle),
        _ => new(GetAnimStateHash(state)),
    };

    private void Raise(Request request)
    {
        Write(request.Flag, 1);
        Write(request.SlotParameter, request.Slot);
    }

    /// <summary>
    /// Resets the integer along with the flag, so that GetCurrentAnimFlag no longer finds the slot.
    /// </summary>
    private void Lower(AnimState state)
    {
        var request = RequestFor(state);
        Write(request.Flag, 0);
        Write(request.SlotParameter, 0);
    }

    /// <summary>
    /// Bools, triggers and integers all pass through here as numbers, with 1 for up and 0 for down.
    /// </summary>
    private void Write(int parameter, float value)
    {
        if (Animator.Exists())
            Animator.Set(parameter, value);
    }
}
