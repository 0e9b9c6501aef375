using Engine;

/// <summary>
/// What moves, animates, fights and thinks for one actor; the controllers reach each other through it. A fighter has all
/// that are not marked as optional. A preview, a pet or a resource has only those that its set-up names; the others are null.
/// </summary>
public sealed partial class ControllerCollection(LivingObject owner)
{
    /// <summary>From an actor, or from the base object of its transformation, to the animated model.</summary>
    public const string ModelPath = "Object/Model";

    public LivingObject Owner { get; } = owner;

    public BController BController { get; set; } = null!;
    public LivingObjectUtilityController LivingObjectUtilityController { get; private set; } = null!;

    public MovingController MovingController { get; private set; } = null!;
    public NavigationController NavigationController { get; private set; } = null!;
    public HelpController HelpController { get; private set; } = null!;
    public TraceController? TraceController { get; private set; }
    public ReturnController? ReturnController { get; private set; }

    public ActiveSkillController ActiveSkillController { get; private set; } = null!;
    public PassiveSkillController PassiveSkillController { get; private set; } = null!;
    public DamageController DamageController { get; private set; } = null!;
    public AggroController AggroController { get; private set; } = null!;
    public StateController StateController { get; private set; } = null!;
    public BattleStateController BattleStateController { get; private set; } = null!;
    public ReservationController? ReservationController { get; private set; }
    public PotionController? PotionController { get; private set; }

    public AnimationController AnimationController { get; private set; } = null!;
    public EffectController EffectController { get; private set; } = null!;

    /// <summary>Both stand on the model, so they are missing while that is not loaded.</summary>
    public AnimationEventController AnimationEventController { get; private set; } = null!;
    public AnimationEventController_Effect AnimationEventControllerEffect { get; private set; } = null!;
    public WingAnimationController? WingAnimationController { get; private set; }
    public AwakenTransformWeaponAnimationController? AwakenTransformWeaponAnimationController { get; private set; }

    public void CreateEffectController() => EffectController ??= new(this);

    /// <summary>Takes the walking speed from the stats.</summary>
    public void SetSpeed() => NavigationController.SetSpeed(Owner.LivingData.MovingSpeed);

    /// <summary>Moves the listeners of clip events to the model that is in use now.</summary>
    public void ChangeAnimationEventController(bool isAwakenTransform)
    {
        var root = isAwakenTransform ? Owner.Appearance.CharacterData.PartGameObjectInfo?.AwakenTransformBaseObject : Owner.Owner;
        if (!root.Exists() || root.FindPath(ModelPath) is var model && !model.Exists())
            return;

        AttachAnimationEvents(model);
        AttachTrace(model);
    }

    public void Update() => BattleStateController?.Update();

    public void Clear()
    {
        if (!SceneManager.instance.Exists())
            return;

        BattleStateController?.Clear();
        ReturnController?.Clear();
        EffectController?.Clear();
        StateController?.Clear();
        PotionController?.Clear();
        NavigationController?.Clear();
    }
}
