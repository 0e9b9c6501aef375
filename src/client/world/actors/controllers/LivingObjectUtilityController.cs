/*
 * Gives the controllers of one actor shared reads and small actions: health, body geometry,
 * facing, and tests of what kind of actor this is and who drives it. It holds no state here. The
 * private properties go through the parent collection on each use, so nothing is cached. Facing
 * calls narrow down from target to position to flat direction, and the moving controller does the
 * turning. The camera and shake tests build on IsNetworkPlayer.
 */
using System.Numerics;
using Engine;

/// <summary>What all controllers of an actor share: changing its AI state, testing its skills, facing, and finding targets.</summary>
public sealed partial class LivingObjectUtilityController(ControllerCollection parent)
{
    private LivingObject Actor => parent.Owner;
    private SceneObject Root => parent.Owner.Owner;
    private LivingObjectData Data => parent.Owner.LivingData;
    private BController Controller => parent.BController;
    private ActiveSkillController Skills => parent.ActiveSkillController;
    private AnimationController Animation => parent.AnimationController;

    private bool IsLocalPlayer => Actor == CharacterManager.instance.Player;

    public float GetHealth() => Data.Health.Value;

    public void AddHealth(int health)
    {
        var most = Data.MaxHealth.Value;
        // A negative amount lowers health. With 30 of 100 left, -50 gives 0 and +90 gives 100. The
        // inner Math.Max keeps the upper bound from dropping below 0, where Math.Clamp would
        // throw.
        Data.Health.Value = Math.Clamp(Data.Health.Value + health, 0, Math.Max(0, most));
        // Raised after the store, even if the clamp left the value as it was, so listeners get the
        // clamped health and not the requested change.
        Actor.OnHPChanged.Do(Actor, most, Data.Health.Value);
    }

    public Vector3 GetPosition() => Root.Position;

    public float GetColliderHeight() => Controller.m_colliderHeight;

    public float GetColliderCenterY() => Controller.m_colliderCenterY;

    /// <summary>
    /// Half the collider's height above the root: at height 2 the point lies 1 above it.
    /// </summary>
    public Vector3 GetBodyPos() => Root.Position + new Vector3(0, GetColliderHeight() / 2, 0);

    public Vector3 GetForwardPosFromBodyPos(float dist) => GetBodyPos() + Root.Forward * dist;

    public void LookAtDir(Vector3 dir)
    {
        // A turn requested while rotation is locked is dropped, not queued. LookAtPos and
        // LookAtTarget end here, so the lock holds for them too.
        if (Data.RotateLock.IsUnlock)
            parent.MovingController.LookAtDir(dir);
    }

    public void LookAtPos(Vector3 pos) => LookAtDir(FlatDirectionTo(pos));

    public void LookAtTarget()
    {
        if (GetTarget() is var target && target.Exists())
            LookAtPos(target.Owner.Position);
    }

    public void LookAtTargetSmooth(float speed)
    {
        // A target straight above or below leaves no flat direction to turn to, so the actor keeps
        // its facing.
        if (GetTarget() is var target && target.Exists() && FlatDirectionTo(target.Owner.Position) is var direction && direction != Vector3.Zero)
            parent.MovingController.LookAtTargetSmooth(Root.Rotation, Angles.Looking(direction), Clock.Delta * speed);
    }

    public bool IsBot() => Actor.IsBot;

    public bool IsMonster() => Actor.IsMob;

    /// <summary>Another player's character, or a vehicle that another player drives.</summary>
    public bool IsNetworkPlayer() => IsNetworkPlayer(Actor) || Controller is NetControllableObjectController;

    /// <summary>
    /// Null, or an actor that is no CharacterObject, fails the pattern and gives false.
    /// </summary>
    public static bool IsNetworkPlayer(LivingObject? attackerObject) => attackerObject is CharacterObject { CharacterType: CharacterTypes.NetPlayer };

    /// <summary>A monster, bot or character without a player whose AI runs on this client.</summary>
    public bool IsPlayerOwnerMonster() => (Actor.IsMob || Actor.IsBot || Actor is CharacterObject { CharacterType: CharacterTypes.ArenaEnemyBot })
        && CharacterManager.instance.IsPlayerNumber(Actor.OwnerCharacterNumber);

    /// <summary>The actor's skills may drive the camera.</summary>
    public bool IsCamAnimationAllowedPlayer() => !IsNetworkPlayer() && Actor switch
    {
        BotObject => false,
        CharacterObject character => character.CharacterType == CharacterTypes.Player,
        MonsterObject monster => Controller is MonsterController_TutorialTypeA || (monster.m_zone.Exists() && monster.m_zone.IsPlayerInZone),
        _ => true,
    };

    /// <summary>
    /// The two view types fail the camera test, which wants CharacterTypes.Player, and are let in
    /// here.
    /// </summary>
    public bool IsCamShakeAllowedPlayer() => IsCamAnimationAllowedPlayer() ||
        Actor is CharacterObject { CharacterType: CharacterTypes.SkillAnimationView or CharacterTypes.AwakenSkillAnimationView };

    public void SetAttackedAggro(int chance) => parent.AggroController.SetChanceOfTargetChange(chance);

    /// <summary>The draw is from 0 to 98, so 99 always passes, too.</summary>
    public bool CheckProbability(int percent) => Chance.Source.Next(99) < percent;

    /// <summary>
    /// Without the height, a target on higher ground turns the actor but does not tilt it.
    /// </summary>
    private Vector3 FlatDirectionTo(Vector3 point) => PhysicsUtility.GetDirection(Root.Position, point, ignoreHeight: true);
}
