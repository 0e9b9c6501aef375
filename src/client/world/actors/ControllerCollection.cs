using Engine;

/// <summary>
/// What moves, animates, fights and thinks for an actor. Its parts reach each other through it; which of them an actor
/// has depends on its kind.
/// </summary>
public sealed partial class ControllerCollection
{
    public ControllerCollection(LivingObject owner)
    {
        Owner = owner;
        AnimationController = new(this);
        NavigationController = new(this);
        LivingObjectUtilityController = new(this);
    }

    public LivingObject Owner { get; }

    public AnimationController AnimationController { get; }
    public NavigationController NavigationController { get; }
    public LivingObjectUtilityController LivingObjectUtilityController { get; }
    public ActiveSkillController ActiveSkillController { get; } = new();
    public PassiveSkillController PassiveSkillController { get; } = new();
    public BattleStateController BattleStateController { get; } = new();

    /// <summary>None for models on a page, which nobody steers.</summary>
    public BController? BController { get; set; }
    public MovingController? MovingController { get; private set; }

    /// <summary>Only players are called back to the camp.</summary>
    public ReturnController? ReturnController { get; private set; }

    public DamageController DamageController { get; } = new();

    /// <summary>For a character that somebody plays.</summary>
    public void Init_PlayerController(CharacterTypes characterType)
    {
        Steer(characterType switch
        {
            CharacterTypes.Player => Owner.Owner.Add<PlayerController>(),
            CharacterTypes.NetPlayer => Owner.Owner.Add<NetPlayerController>(),
            _ => throw new ArgumentOutOfRangeException(nameof(characterType), $"not specified character type : {characterType}"),
        });
        Init();
        ReturnController = new();
        BController!.InitData();
        SetSpeed();
    }

    /// <summary>For a model that is only shown.</summary>
    public void Init_Preview()
    {
        if (Owner.Owner.Get<NavigationAgent>() is var agent && agent.Exists())
            agent.Enabled = false;
        AnimationController.InitController();
    }

    /// <summary>Takes its speed from its stats, as it is after each change of them.</summary>
    public void SetSpeed() =>
        NavigationController.SetSpeed(Owner.LivingData.StatusCurrent.GetValue(StatusData.StatusTypes.MovingSpeed));

    public void Clear()
    {
        NavigationController.Clear();
        if (MovingController.Exists())
            MovingController.Clear();
    }

    private void Steer(BController controller)
    {
        BController = controller;
        controller.m_Owner = Owner;
    }

    private void Init()
    {
        MovingController = Owner.Owner.Get<MovingController>() is var moving && moving.Exists() ? moving : Owner.Owner.Add<MovingController>();
        AnimationController.InitController();
        MovingController.Init(this);
        NavigationController.Init();
        BController!.Clear();
    }
}
