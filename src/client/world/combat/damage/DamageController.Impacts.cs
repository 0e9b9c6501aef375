/*
 * Moves the target of a blow and reports the movement. SendDeathImpact slides a dying target, and
 * SendImpact lifts, juggles or pushes a surviving one according to its kind, its armour and the
 * impact. SendImpact then sets the target's AI state and, outside pre-play, passes the destination
 * to ReportImpact, which picks the packet.
 */
using System.Numerics;
using Engine;
using Level = SkillLevelDataBlock.Handle;
using MonsterProperty = Brask.DataTypes.MonsterDataRecordBlock.Handle.MonsterProperty;

// How a blow moves its target.
public sealed partial class DamageController
{
    private const float BossPushShare = 0.3f, PushTime = 0.2f;

    /// <summary>
    /// Used for impacts of the Default death type, whatever distance and time they carry.
    /// </summary>
    private static readonly DeathImpact DefaultDeathImpact = new() { DeathDistance = 2, DeathTime = 0.4f, EaseType = Ease.OutQuad };

    private static int Walls => SceneManager.instance.LayerMasks.MapCollision;

    public static void SendDeathImpact(LivingObject target, DeathImpact deathImpact, float stopMotionTime, Vector3 impactDir)
    {
        // Characters, boardable objects and monsters with MOVEHOLD die where they stand.
        if (target is CharacterObject or ControllableObject || HasProperty(target, MonsterProperty.MOVEHOLD))
            return;

        var moving = target.Controllers.MovingController;
        if (!moving.Exists())
        {
            CrashReporter.instance.Log("target.Controllers.MovingController is null in SendDeathImpact ");
            return;
        }

        var slide = deathImpact.DeathType == DeathImpactTypes.Default ? DefaultDeathImpact : deathImpact;
        moving.MoveUsingTweener(
            slide.DeathDistance, slide.DeathTime, stopMotionTime, impactDir, Walls, slide.EaseType, passCollider: false, null, null, null,
            enumMoveReason.baseValue);
    }

    /// <summary>
    /// Works out three things together: the reaction, the destination and the height. A reaction of
    /// None can still come with a slide.
    /// </summary>
    public void SendImpact(
        LivingObject target, Impact impact, AttackTypes attackType, ArmorTypes armorType, float stopMotionTime, Level skillLevelData)
    {
        var mobType = target.LivingData is MonsterObjectData monster ? monster.Record.Type : E_MOB_TYPE.NONE;
        if (mobType == E_MOB_TYPE.FIELD_BOSS || HasProperty(target, MonsterProperty.KNOCKBACKHOLD))
            return;
        // The cast gives null for a target that isn't a character, and the check receives that
        // null.
        if (impact.ImpactType == ImpactTypes.Airborne && UtilCode.IsAwakenTransformation(target as CharacterObject))
            return;

        var moving = target.Controllers.MovingController;
        // A boss moves 30% as far: a power of 10 becomes 3.
        var power = mobType == E_MOB_TYPE.BOSS ? impact.Power * BossPushShare : impact.Power;
        // The destination starts as the present position, so an impact that moves nothing reports
        // no change of place.
        var (destination, direction) = (target.Owner.Position, DirectionOf(impact, target));
        // Compares the numbers of two different enums, so the order of their members decides which
        // attack beats which armour. Equal numbers don't break it.
        var breaksArmor = (int)armorType < (int)attackType;
        var (reaction, height) = (AIStateTypes.None, 0f);
        // The branches are tried in order: a launch that beats the armour, then another hit on a
        // target already in the air, then a push along the ground. An Airborne impact that fails
        // against the armour skips the second and ends as a plain push.
        if (impact.ImpactType == ImpactTypes.Airborne && breaksArmor)
        {
            (reaction, height) = (AIStateTypes.Airborne, impact.Height);
            moving.AirborneUsingTween(out destination, power, 0, direction, Walls, AirborneData.DefaultIndex, passCollider: false, height);
        }
        else if (impact.ImpactType != ImpactTypes.Airborne &&
            moving.AirborneUsingTween_OnAir(out destination, direction, out height, Walls))
        {
            // The hit in the air keeps the target Airborne whatever its armour, as breaksArmor
            // isn't asked here.
            reaction = AIStateTypes.Airborne;
        }
        else if (impact.ImpactType != ImpactTypes.None)
        {
            // Of another player his own client tells where he stands; only a stagger is reported to it.
            reaction = breaksArmor ? StaggerOf(impact.ImpactType) : AIStateTypes.None;
            // With no power there is no slide, but a stagger found above still takes effect.
            if (power != 0 && (reaction != AIStateTypes.None || !target.Controllers.DamageController.IsNetworkPlayer()))
            {
                moving.MoveUsingTweener(
                    out destination, power, PushTime, stopMotionTime, direction, Walls, Ease.OutQuad, passCollider: false, null, null, null,
                    enumMoveReason.sendImpact);
            }
        }

        // None leaves the present state alone, so a mere push doesn't interrupt what the target is
        // doing.
        if (reaction != AIStateTypes.None)
            target.Controllers.LivingObjectUtilityController.SetAiState(reaction);
        if (!GameAppPrePlay.IsPrePlay)
            ReportImpact(target, reaction, skillLevelData, destination, stopMotionTime, height);
    }

    /// <summary>
    /// Airborne gives None as well, since a launch is settled before this is asked.
    /// </summary>
    private static AIStateTypes StaggerOf(ImpactTypes type) => type switch
    {
        ImpactTypes.KnockBack => AIStateTypes.KnockBack,
        ImpactTypes.KnockDown => AIStateTypes.KnockDown,
        _ => AIStateTypes.None,
    };

    /// <summary>
    /// False for an actor without monster data, so the hold properties never bind players.
    /// </summary>
    private static bool HasProperty(LivingObject actor, MonsterProperty property) =>
        actor.LivingData is MonsterObjectData monster && monster.Record.HasProperty(property);

    /// <summary>People do not push each other about, nobody pushes or is pushed by an object that is boarded, and who has taken off flies on.</summary>
    private static bool CanPush(LivingObject attacker, LivingObject target) =>
        !(IsPerson(attacker) && IsPerson(target)) && attacker is not ControllableObject && target is not ControllableObject && !target.CompareAIState(AIStateTypes.WingFly);

    /// <summary>
    /// A humanoid monster or bot counts as a person too, and so isn't pushed by characters.
    /// </summary>
    private static bool IsPerson(LivingObject actor) => actor is CharacterObject || actor.Controllers.BController.IsHumanoid;

    /// <summary>During a skill an actor wears that skill's armour.</summary>
    private static ArmorTypes ArmorOf(LivingObject target)
    {
        var state = target.Controllers.LivingObjectUtilityController.AIState;
        if (state is not ((>= AIStateTypes.Attack and <= AIStateTypes.Evade) or AIStateTypes.AwakenTransformAttack))
            return target.LivingData.ArmorType;
        // A skill state without level data is logged, and the actor's ordinary armour serves
        // instead.
        if (target.Controllers.ActiveSkillController.SkillLevelDataCurrent is { IsNotNull: true } level)
            return level.ArmorType;

        CrashReporter.instance.Log($"DamageController.SendDamageProcess : {target.Name}'s SkillLevelDataCurrent is null");
        return target.LivingData.ArmorType;
    }

    /// <summary>Who stands right on the centre of a blow is pushed the way the attacker faces.</summary>
    private Vector3 DirectionOf(Impact impact, LivingObject target)
    {
        var outward = target.Owner.Position - impact.ImpactPosition;
        // The small limit keeps a near-zero vector out of Normalize, which would give NaN for a
        // zero one. An impact that doesn't spread from its centre also takes the attacker's
        // facing.
        var direction = impact.IsImpactFromCenter && outward.LengthSquared() > 1e-6f ? Vector3.Normalize(outward) : Owner.Owner.Forward;
        // The impact's angle then turns the direction about the vertical axis.
        return Vector3.Transform(direction, Angles.ToRotation(new(0, impact.Angle, 0)));
    }

    /// <summary>
    /// Chooses at most one packet. A mob is reported even when it neither staggers nor moves; other
    /// targets need a stagger or a changed position.
    /// </summary>
    private void ReportImpact(LivingObject target, AIStateTypes reaction, Level level, Vector3 destination, float delay, float height)
    {
        var (position, angles) = (target.Owner.Position, target.Owner.WorldAngles);
        if (target.IsMob)
        {
            PacketFlow.Send_CS_MobMove(target.ActorID, reaction, position, angles, destination, delay, height);
        }
        else if (reaction is AIStateTypes.KnockBack or AIStateTypes.KnockDown &&
            (target == CharacterManager.instance.Player || target.Controllers.DamageController.IsNetworkPlayer()))
        {
            // The stagger is reported under the attacker's skill, so the id comes from this
            // actor's controller and not the target's.
            var uid = m_Parent.ActiveSkillController.GetSkillUid_Current(level.Index);
            PacketFlow_Actor.CS_ActorClientStateBySkill(
                Owner.ActorID, target.ActorID, uid, level.Index, reaction, position, angles, destination, delay, height);
        }
        else if (destination != position && target is CharacterObject player && player.IsPlayer())
        {
            // A push without a stagger sends only the place where the player will end up.
            PacketFlow.Send_PN_CharacterMove(player.CharacterData.CharacterNumber, destination, destination);
        }
    }
}
