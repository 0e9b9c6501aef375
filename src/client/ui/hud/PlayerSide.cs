using Engine;

/// <summary>Chooses targets for the player: his own controller, or that of the object that he steers.</summary>
public interface ITargetingController
{
    LivingObject? ManualTarget { get; }

    /// <summary>The stick is held.</summary>
    bool IsManualMoving { get; }

    XAction<LivingObject?> AutoTargetChangedEvent { get; }

    bool IsManualTargetExist();

    bool IsManualTargetEnemy();

    void ManualTargeting(LivingObject? target);

    void ClearManualTarget();

    void UpdateTopGaugeUI();
}

public sealed partial class PlayerController : ITargetingController;

public partial class ControllableObjectController : ITargetingController;

/// <summary>Who acts for the player: his character, or the object that he has boarded.</summary>
public static class PlayerSide
{
    public static CharacterObject? Player => CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;

    public static ControllableObject? Vehicle =>
        !GameAppPrePlay.IsPrePlay && ControllableObjectManager.instance is var objects && objects.Exists() ? objects.PlayerControllableObject : null;

    public static bool IsBoarding => Player is var player && player.Exists() && player.CompareAIState(AIStateTypes.ControllableObjectBoarding);

    /// <summary>The boarded object, else the character.</summary>
    public static LivingObject? Actor => IsBoarding && Vehicle is var vehicle && vehicle.Exists() ? vehicle : Player;

    public static PlayerController? Controller => ControllerOf<PlayerController>(Player);

    public static ControllableObjectController? VehicleController => ControllerOf<ControllableObjectController>(Vehicle);

    /// <summary>Whether the player, or the object that he steers, has chosen this target by hand.</summary>
    public static bool IsManualTarget(LivingObject target) =>
        (Controller is var own && own.Exists() && own.ManualTarget == target)
        || (VehicleController is var steered && steered.Exists() && steered.ManualTarget == target);

    public static void ClearManualTargets()
    {
        if (Controller is var own && own.Exists() && own.IsManualTargetExist())
            own.ClearManualTarget();
        if (VehicleController is var steered && steered.Exists() && steered.IsManualTargetExist())
            steered.ClearManualTarget();
    }

    private static T? ControllerOf<T>(LivingObject? actor) where T : BController => actor.Exists() ? actor.Controllers?.BController as T : null;
}
