using Engine;

/// <summary>Changes an actor for a time. Its end undoes its start.</summary>
public abstract class PassiveSkillComponentBase(LivingObject parent)
{
    protected readonly List<ExpireCondition> expireConditions = [];

    /// <summary>One that ends after so many seconds.</summary>
    protected PassiveSkillComponentBase(LivingObject parent, float time) : this(parent) =>
        expireConditions.Add(new ExpireCondition_TimeOut(this, time));

    public LivingObject Parent { get; } = parent;

    /// <summary>It goes at the next update of its collection.</summary>
    public bool IsExpired { get; set; }
    public float RemainTime { get; set; } = -1;
    public string IconName { get; set; } = "";

    public virtual bool AllowDuplicate => true;

    /// <summary>Takes what it wants of a second one of its type, where none is allowed.</summary>
    public virtual void AddValues(PassiveSkillComponentBase other) { }

    public virtual void OnInit() => expireConditions.ForEach(static condition => condition.Init());

    public virtual void OnUpdate() => expireConditions.ForEach(static condition => condition.Update());

    public virtual void OnDisposing() => expireConditions.ForEach(static condition => condition.Dispose());
}

/// <summary>Ends a component.</summary>
public abstract class ExpireCondition(PassiveSkillComponentBase owner)
{
    public PassiveSkillComponentBase Owner { get; } = owner;

    public virtual void Init() { }

    public virtual void Update() { }

    public virtual void Dispose() { }
}

public sealed class ExpireCondition_TimeOut : ExpireCondition
{
    public ExpireCondition_TimeOut(PassiveSkillComponentBase owner, float time) : base(owner) => owner.RemainTime = time;

    public override void Update()
    {
        Owner.RemainTime = MathF.Max(Owner.RemainTime - Clock.UnscaledDelta, 0);
        Owner.IsExpired |= Owner.RemainTime <= 0;
    }
}

/// <summary>Ends it when its actor hits somebody of these kinds.</summary>
public sealed class ExpireCondition_OnAttack(PassiveSkillComponentBase owner, UserTypes cancelType) : ExpireCondition(owner)
{
    public UserTypes CancelType { get; set; } = cancelType;

    public override void Init() => Owner.Parent.Controllers.DamageController.OnAttackEvent += OnAttack;

    public override void Dispose() => Owner.Parent.Controllers.DamageController.OnAttackEvent -= OnAttack;

    private void OnAttack(LivingObject attacker, LivingObject target, float damage) =>
        Owner.IsExpired |= (target.UserType & CancelType) != 0;
}
