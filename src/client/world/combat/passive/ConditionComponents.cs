/*
 * Runs timed conditions on one actor: immunity, stun, fear, poison, scaling and a special skill
 * switched for a while. A PassiveSkillComponentCollection calls OnInit when it adds a component,
 * OnUpdate at each of its own updates and OnDisposing when it removes it; locks, effects and sizes
 * set at the start are taken back at the end. All but scaling, which ends with its second tween,
 * carry the time-out condition that the base constructor adds. That condition has no Init, so a
 * class may leave out the base OnInit, but immunity needs it for its attack event.
 */
using System.Numerics;
using Engine;

/// <summary>One of a kind at a time; a second sets the time anew.</summary>
public abstract class PassiveSkillComponentRenewable(LivingObject actor, float time) : PassiveSkillComponentBase(actor, time)
{
    public override bool AllowDuplicate => false;

    /// <summary>
    /// The other component was never started, but its constructor has already given it its full
    /// time. This replaces what is left even when it is shorter: 8 seconds left and a new 3 make 3.
    /// </summary>
    public override void AddValues(PassiveSkillComponentBase other) => RemainTime = other.RemainTime;
}

/// <summary>Some kinds of attackers cannot hit the actor, until it attacks.</summary>
public sealed class PassiveSkillComponentImmunity : PassiveSkillComponentRenewable
{
    private const CreateOptions CreateOptions = CreateOptions.Link | CreateOptions.EnsureCreation | CreateOptions.CreateRequest;

    private readonly int m_Index;
    /// <summary>
    /// Held here as well as in the base's list, so that a merge can change its CancelType without a
    /// new subscription.
    /// </summary>
    private readonly ExpireCondition_OnAttack m_OnAttack;
    private string m_EffectName;
    private EffectObjectRequest? m_EffectRequest;

    public PassiveSkillComponentImmunity(LivingObject actor, float time, BuffData buff, UserTypes immuneType, UserTypes cancelType)
        : base(actor, time)
    {
        (m_Index, m_EffectName, IconName, ImmuneType) = (buff.Index, buff.Effect, buff.Icon, immuneType);
        expireConditions.Add(m_OnAttack = new(this, cancelType));
    }

    public UserTypes ImmuneType { get; private set; }
    public UserTypes CancelType => m_OnAttack.CancelType;

    /// <summary>Despite the name, true when attackers of that kind can not.</summary>
    public bool CanAttack(UserTypes userType) => (userType & ImmuneType) != 0;

    public override void OnInit()
    {
        // Subscribes m_OnAttack to the attack event; without it a hit would not end the immunity.
        base.OnInit();
        ChangeEffect(m_EffectName);
    }

    public override void AddValues(PassiveSkillComponentBase other)
    {
        var newer = (PassiveSkillComponentImmunity)other;
        (ImmuneType, m_OnAttack.CancelType) = (newer.ImmuneType, newer.CancelType);
        // An effect of the same name plays on undisturbed when the immunity is renewed.
        if (newer.m_EffectName != m_EffectName)
            ChangeEffect(newer.m_EffectName);
        base.AddValues(other);
    }

    public override void OnDisposing()
    {
        ChangeEffect("");
        CustomPacket.Send_ActorRemoveBuff(Parent.ActorID, m_Index);
        // Unsubscribes from the attack event, which would otherwise keep this ended component
        // alive and listening.
        base.OnDisposing();
    }

    public void ChangeEffect(string effectName)
    {
        // Stored before the check for a manager, so that the next merge compares with the name
        // last asked for even if nothing was shown.
        m_EffectName = effectName;
        if (EffectManager.instance is var effects && !effects.Exists())
            return;

        // The old request must go before the field is overwritten, since the field is what
        // identifies it for removal.
        effects.RemoveUsing(m_EffectRequest, Parent);
        m_EffectRequest = effectName == ""
            ? null
            : effects.CreateEffectAsync(effectName, Parent, Parent.Owner, CreateOptions, null, LOAD_PRIORITY.IMMEDIATELY);
    }
}

public sealed class PassiveSkillComponentStun(LivingObject actor, float time) : PassiveSkillComponentRenewable(actor, time)
{
    /// <summary>
    /// A renewal changes only the time, so the locks are set once and released once however often
    /// the stun is renewed.
    /// </summary>
    public override void OnInit() => Stuns.Set(Parent, ActionLockType.Stun, MoveLockType.Stun, true);

    public override void OnDisposing() => Stuns.Set(Parent, ActionLockType.Stun, MoveLockType.Stun, false);
}

/// <summary>The actor runs about aimlessly.</summary>
public sealed class PassiveSkillComponentFear(LivingObject actor, float time) : PassiveSkillComponentRenewable(actor, time)
{
    private const float MostTurnPerFrame = 10;

    private float heading = Chance.Source.Next(360);

    public override void OnInit()
    {
        SetLocks(true);
        Parent.Controllers.LivingObjectUtilityController.SetAiState(AIStateTypes.Move);
    }

    public override void OnUpdate()
    {
        // The time runs on even while the check below keeps the actor idle.
        base.OnUpdate();
        var (controllers, utility) = (Parent.Controllers, Parent.Controllers.LivingObjectUtilityController);
        if (!Parent.LivingData.MoveLock.LockFlagEquals(MoveLockType.Fear))
        {
            utility.SetAiState(AIStateTypes.Idle);
            return;
        }

        // Noise of 0.5 keeps the heading, 0.75 turns it by 5 degrees. The turns add up, so the
        // path bends instead of jumping.
        heading += (Noise.At(2 * Clock.Time, 0) * 2 - 1) * MostTurnPerFrame;
        var moveDir = Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(new(0, heading, 0)));
        utility.SetAiState(AIStateTypes.Move);
        controllers.MovingController.Move(moveDir);
        utility.LookAtDir(moveDir);
        controllers.BController.API_MovePosition(Parent.Owner.Position, moveDir);
    }

    public override void OnDisposing() => SetLocks(false);

    private void SetLocks(bool isOn)
    {
        Parent.LivingData.ActionLock.Lock(ActionLockType.Fear, isOn);
        Parent.LivingData.MoveLock.Lock(MoveLockType.Fear, isOn);
    }
}

/// <summary>Shows a number at each tick; it takes no health.</summary>
public sealed class PassiveSkillComponentPoison(LivingObject actor, LivingObject attacker, float duration, float tick, float damage)
    : PassiveSkillComponentBase(actor, duration)
{
    private float m_CurrentTickTime;

    public override bool AllowDuplicate => false;

    public override void OnUpdate()
    {
        base.OnUpdate();
        if ((m_CurrentTickTime += Clock.UnscaledDelta) <= tick)
            return;

        // Subtracting keeps the surplus, so ticks do not drift: with a tick of 1, a sum of 1.1
        // shows one number and leaves 0.1. One update shows at most one number.
        m_CurrentTickTime -= tick;
        EffectManager.instance.CreateEffectDamage(damage, attacker, Parent, null, UI_Damage.EffectType.Heal);
        Parent.FlashHit();
    }
}

/// <summary>The actor grows or shrinks, stays so, and returns to its size.</summary>
public sealed class PassiveSkillComponentScaling(
    LivingObject actor, float scale, float changingTime, float delayTime, float returningTime, Ease changingEasy, Ease returningEasy)
    : PassiveSkillComponentBase(actor)
{
    private Vector3 original;
    private Tween? tween;

    public override bool AllowDuplicate => false;

    public override void OnInit()
    {
        var body = Parent.Owner;
        original = body.LocalScale;
        // The field holds whichever tween is running, so that OnDisposing can stop it in either
        // phase. A size of 2 with scale 1.5 goes to 3 and back to 2, and only then does the
        // component expire.
        tween = body.ScaleTo(original * scale, changingTime).Eased(changingEasy).WhenComplete(() =>
            tween = body.ScaleTo(original, returningTime).Delayed(delayTime).Eased(returningEasy).WhenComplete(() => IsExpired = true));
    }

    public override void OnDisposing()
    {
        // On an early removal the tween must stop first, or it would go on changing the size that
        // is restored next.
        tween?.Stop();
        Parent.Owner.LocalScale = original;
    }
}

/// <summary>Grants or withdraws a special skill.</summary>
public sealed class PassiveSkillComponentSpecialSkill(LivingObject actor, SpecialSkillType skill, bool onOff, float time)
    : PassiveSkillComponentBase(actor, time)
{
    public override void OnInit() => Parent.LivingData.SpecialSkill.Lock(skill, onOff);

    public override void OnDisposing() => Parent.LivingData.SpecialSkill.Lock(skill, !onOff);
}
