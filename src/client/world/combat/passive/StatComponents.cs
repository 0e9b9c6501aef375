/*
 * Changes an actor's stats for a time by writing to its StatusModify and then having StatusCurrent
 * updated. The simple components pass a stat and a value to PassiveSkillComponentStat, which adds
 * the value at the start and its negative at the end. Reducing the attack works otherwise: it
 * replaces the modifier and puts the remembered one back.
 */
using StatusTypes = StatusData.StatusTypes;

/// <summary>Adds to one of the actor's stat modifiers while it lasts.</summary>
public abstract class PassiveSkillComponentStat(LivingObject actor, float time, StatusTypes stat, float value, bool allowDuplicate = false)
    : PassiveSkillComponentBase(actor, time)
{
    /// <summary>
    /// Where this is false, a second component is dropped while the first runs: AddValues is not
    /// overridden, so the first keeps its value and time.
    /// </summary>
    public override bool AllowDuplicate => allowDuplicate;

    public override void OnInit() => Modify(value);

    public override void OnDisposing() => Modify(-value);

    /// <summary>
    /// Infinity less any frame time stays infinite, so the time-out is never reached and only a
    /// removal ends the component.
    /// </summary>
    protected static float EndlessAtZero(float time) => time == 0 ? float.PositiveInfinity : time;

    /// <summary>
    /// Adding to the modifier lets several components share a stat: 0.1 and 0.2 make 0.3, and the
    /// end of the first leaves 0.2.
    /// </summary>
    protected virtual void Modify(float change)
    {
        var data = Parent.LivingData;
        data.StatusModify.SetValue(stat, data.StatusModify.GetValue(stat) + change);
        data.UpdateStatusCurrent();
    }
}

public sealed class PassiveSkillComponentAttackRatio(LivingObject actor, float time, float value)
    : PassiveSkillComponentStat(actor, time, StatusTypes.AttackRatio, value, allowDuplicate: true);

public sealed class PassiveSkillComponentDefenseRatio(LivingObject actor, float time, float value)
    : PassiveSkillComponentStat(actor, time, StatusTypes.DefenceRatio, value, allowDuplicate: true);

public sealed class PassiveSkillComponentCriticaleRatio(LivingObject actor, float time, float value)
    : PassiveSkillComponentStat(actor, time, StatusTypes.CriticalRatio, value, allowDuplicate: true);

/// <summary>
/// The sign is turned: a fixValue of 50 lowers the attack modifier by 50, and the end adds 50
/// again.
/// </summary>
public sealed class PassiveSkillComponentFixedAttack(LivingObject actor, float time, float fixValue)
    : PassiveSkillComponentStat(actor, time, StatusTypes.Attack, -fixValue);

public sealed class PassiveSkillComponentFixedDefence(LivingObject actor, float time, float fixValue)
    : PassiveSkillComponentStat(actor, time, StatusTypes.Defence, -fixValue);

/// <summary>
/// PassiveSkill_SkillSpeed reads this stat when a skill state begins, so a motion already running
/// keeps its speed.
/// </summary>
public sealed class PassiveSkillComponentAddAttackSpeed(LivingObject actor, float time, float value)
    : PassiveSkillComponentStat(actor, EndlessAtZero(time), StatusTypes.AttackSpeedRatio, value);

public sealed class PassiveSkillComponentAddMovingSpeed(LivingObject actor, float time, float value)
    : PassiveSkillComponentStat(actor, EndlessAtZero(time), StatusTypes.MovingSpeed, value)
{
    protected override void Modify(float change)
    {
        base.Modify(change);
        // Comes after the base call, so that the speed is set from the updated stats, at the start
        // and at the end alike.
        Parent.Controllers.SetSpeed();
    }
}

/// <summary>Takes a share of the attack away, in place of whatever else modifies it.</summary>
public sealed class PassiveSkillComponentAttackReduce(LivingObject actor, float time, float ratio) : PassiveSkillComponentBase(actor, time)
{
    private float previous;

    public override bool AllowDuplicate => false;

    public override void OnInit()
    {
        // Must be read before SetModifier overwrites it. A current attack of 200 with a ratio of
        // 0.3 then makes the modifier -60.
        previous = Parent.LivingData.StatusModify.GetValue(StatusTypes.Attack);
        SetModifier(-(Parent.LivingData.StatusCurrent.GetValue(StatusTypes.Attack) * ratio));
    }

    public override void OnDisposing() => SetModifier(previous);

    private void SetModifier(float value)
    {
        Parent.LivingData.StatusModify.SetValue(StatusTypes.Attack, value);
        Parent.LivingData.UpdateStatusCurrent();
    }
}
