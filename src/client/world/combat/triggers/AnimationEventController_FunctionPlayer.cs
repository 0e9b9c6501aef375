using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;
using FindTargetOption = LivingObjectUtilityController.FindTargetOption;

/// <summary>Carries out the functions of a skill's triggers for one actor. This part aims; the others hit, launch and present.</summary>
public sealed partial class AnimationEventController_FunctionPlayer(AnimationEventController parent)
{
    /// <summary>How far beyond a skill's reach the player, and a monster, look for a target.</summary>
    private const float MIN_DIST_TARGETING = 2.5f, MIN_DIST_MONSTER_TARGETING = 2;

    private readonly AnimationEventController m_Parent = parent;

    // Which function is running.
    private int m_SkillIndex, m_TriggerIndex, m_FunctionIndex;

    private static PlayerController? LocalController =>
        CharacterManager.instance.Player is var player && player.Exists() ? player.Controllers?.BController as PlayerController : null;

    private LivingObject Owner => m_Parent.Actor;
    private ControllerCollection Controllers => Owner.Controllers;
    private LivingObjectUtilityController Utility => Controllers.LivingObjectUtilityController;
    private bool IsLocalCharacter => Owner == CharacterManager.instance.Player;
    private float Reach => Controllers.ActiveSkillController.SkillLevelDataCurrent is { IsNotNull: true } level ? level.Distance : 0;

    public static bool IsPlayerManualMoving() => LocalController is var player && player.Exists() && player.IsManualMoving;

    /// <summary>What to face and to shoot at: a point on the target's body where one is known.</summary>
    public static bool GetTargetPosition(AnimationEventController parent, [NotNullWhen(true)] out SceneObject? aim)
    {
        var target = TargetOf(parent);
        aim = !IsDriven(parent) && parent.CurrentTargetLink.Exists() ? parent.CurrentTargetLink : target.Exists() ? target.Owner : null;
        return aim.Exists();
    }

    private static bool IsDriven(AnimationEventController parent) => parent.Actor.Controllers.BController is NetObjectController driven && driven.Exists();

    /// <summary>The server names the target of the actors that it drives; they never look for one.</summary>
    private static LivingObject? TargetOf(AnimationEventController parent) =>
        IsDriven(parent) ? ((NetObjectController)parent.Actor.Controllers.BController).GetMoveToTargetActor() : parent.CurrentTarget;

    public void SetFuntionIndices(int skillIndex, int triggerIndex, int functionIndex) =>
        (m_SkillIndex, m_TriggerIndex, m_FunctionIndex) = (skillIndex, triggerIndex, functionIndex);

    [SkillTriggerFuncType("Finds a new target and makes it the current one"), SkillTriggerFuncServer]
    public void FindTarget()
    {
        if (Controllers.NavigationController is null || Controllers.BController is NetObjectController)
            return;

        if (Owner.IsMob)
        {
            m_Parent.CurrentTarget = Utility.FindLivingObject_Neareast_AsTarget(
                Reach + MIN_DIST_MONSTER_TARGETING, FindTargetOption.Targetable);
            return;
        }

        // The stick and the chosen target are the player's, or his vehicle's; a bot beside him aims for itself.
        var player = Controllers.BController as ITargetingController;
        if (player is { IsManualMoving: true })
        {
            m_Parent.CurrentTarget = null;
            return;
        }

        var target = player?.IsManualTargetEnemy() == true
            ? player.ManualTarget
            : Controllers.BController.API_FindTargetMonster(Reach + MIN_DIST_TARGETING);
        if (target == m_Parent.CurrentTarget)
            m_Parent.UpdateCurrentTargetLink();
        else
            m_Parent.CurrentTarget = target;
    }

    [SkillTriggerFuncType("Turns toward a point of the world")]
    public void LookAt(Vector3 worldPosition) => Utility.LookAtPos(worldPosition);

    [SkillTriggerFuncType("Turns toward the current target, or along the stick")]
    public void LookAtCurrentTarget()
    {
        if (Controllers.BController is PlayerController { IsManualMoving: true } player)
        {
            LookAlongStick(player.InputForward);
            return;
        }

        if (GetTargetPosition(m_Parent, out var aim))
        {
            Utility.LookAtPos(aim.Position);
            var camera = CameraController.instance;
            if (IsLocalCharacter && camera.Exists() && camera.ViewPointMode == CameraController.ViewPointModes.Back &&
                camera.IsOutOfRange())
                camera.SetOnCameraToBackward(false);
        }
        if (Owner.LivingData is MonsterObjectData monster && !GameAppPrePlay.IsPrePlay && IsFacingShared(monster) &&
            Owner.IsPlayerOwnerObject())
            PacketFlow.Send_CS_MobMove(
                Owner.ActorID, Utility.AIState, Owner.Owner.Position, Owner.Owner.WorldAngles, Owner.Owner.Position, 0, 0);
    }

    /// <summary>Where many fight one boss, all must see it face the same way.</summary>
    private static bool IsFacingShared(MonsterObjectData monster) => monster.Record.Type == E_MOB_TYPE.FIELD_BOSS ||
        SceneManager.instance.IsGuildDungeonScene() || SceneManager.instance.IsDungeonPartyRaidScene();

    /// <summary>Keys know eight directions only, so each also means the enemy who stands a little beside it, above all the chosen one.</summary>
    private SceneObject? FindAhead()
    {
        const float Beside = 0.8f;
        if (Controllers.BController is ITargetingController player && player.IsManualTargetEnemy() && IsAhead(player.ManualTarget)
            && Utility.CanAttack(player.ManualTarget, Controllers.ActiveSkillController.SkillLevelDataCurrent))
        {
            return player.ManualTarget!.Owner;
        }
        return Controllers.BController.API_FindTargetMonster(Reach + MIN_DIST_TARGETING) is var enemy && IsAhead(enemy) ? enemy!.Owner : null;

        bool IsAhead(LivingObject? enemy) => enemy.Exists() && Utility.CheckAttackTargetAngle(enemy, Beside);
    }

    private void LookAlongStick(Vector3 direction)
    {
        Utility.LookAtDir(direction);
        if (FindAhead() is var enemy && enemy.Exists())
            Utility.LookAtPos(enemy.Position);
        if (!GameAppPrePlay.IsPrePlay && Owner.LivingData is CharacterObjectData character)
            PacketFlow.Send_PN_CharacterMove(character.CharacterNumber, Owner.Owner.Position, Owner.Owner.Position + Owner.Owner.Forward * 0.01f);
    }
}
