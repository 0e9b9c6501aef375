/*
 * Fires the projectiles of skill triggers, each from one row of a data block. The public methods
 * differ mainly in the callback that they hand to Launch. Launch works out the start, asks
 * ProjectileManager for a carrier and, once it arrives, fills it from the block, runs the callback
 * and calls Init. The callbacks choose the target through AimShot, which respects server-driven
 * actors, or directly through AimAtCurrentTarget.
 */
using System.Numerics;
using Engine;
using FindTargetOption = LivingObjectUtilityController.FindTargetOption;

// A launch fixes its start and its skill at the trigger: the actor's current skill may be the next one already while the
// motions blend. The carrier may have to be loaded first, and takes the target of the moment at which it arrives.
public sealed partial class AnimationEventController_FunctionPlayer
{
    [SkillTriggerFuncType("Fires a projectile that flies on through what it hits"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void FireProjectile_MultiHit(FireProjectile_MultiHitDataBlock block, int row) => Launch(block, row, Quaternion.Identity, carrier =>
    {
        AimShot(carrier, block, row);
        // Follows AimShot so that it can take the target away again. With a limit of 3, a current
        // target 2 away leaves the shot without one. The distance is that at the carrier's
        // arrival.
        var target = m_Parent.CurrentTarget;
        if (target.Exists() && Vector3.Distance(Owner.Owner.Position, target.Owner.Position) < block.m_YLimitDistance[row])
            (carrier.Target, carrier.TargetLink) = (null, null);
    });

    [SkillTriggerFuncType("Fires a fan of projectiles that vanish at their first hit"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void FireProjectile_SingleHitMultiShot(FireProjectile_SingleHitMultiShotDataBlock block, int row)
    {
        var (count, angle) = (block.m_Count[row], block.m_Angle[row]);
        // A single shot goes straight ahead; the formula below would divide by zero for it.
        if (count == 1)
        {
            FireProjectile_SingleHit(block, row);
            return;
        }

        // Shared by the whole fan; each carrier joins when it arrives. Three shots over 60 degrees
        // get yaws of -30, 0 and 30, and a count of 0 fires nothing.
        var group = new ProjectileGroup();
        for (var i = 0; i < count; i++)
            FireProjectile_SingleHit(block, row, angle * i / (count - 1) - angle / 2, group);
    }

    /// <param name="yaw">Degrees by which it turns from the middle of its fan.</param>
    [SkillTriggerFuncType("Fires a projectile that vanishes at its first hit"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void FireProjectile_SingleHit(SingleHitProjectileDataBlock block, int row, float yaw = 0, ProjectileGroup? group = null)
    {
        // Used twice: Launch turns the start offset with it, and the callback turns the velocity,
        // so that a shot of the fan both starts and flies in its own direction.
        var turn = Angles.ToRotation(new(0, yaw, 0));
        Launch(block, row, turn, carrier =>
        {
            AimShot(carrier, block, row);
            carrier.Velocity = Vector3.Transform(carrier.Velocity, turn);
            group?.AddProjectile(carrier);
        });
    }

    /// <summary>
    /// Aims without AimShot, so m_DontLookAt does not keep the target from the carrier, and the
    /// current target is used even for actors that the server drives.
    /// </summary>
    [SkillTriggerFuncType("Fires a projectile that explodes at its first hit"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void FireProjectile_SingleHitWithExplosion(FireProjectile_SingleHitWithExplosionDataBlock block, int row) =>
        Launch(block, row, Quaternion.Identity, carrier => AimAtCurrentTarget(carrier, block, row));

    [SkillTriggerFuncType("Fires a projectile that explodes after a time"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void FireProjectile_Bomb(FireProjectile_BombDataBlock block, int row) =>
        Launch(block, row, Quaternion.Identity, carrier => AimAtCurrentTarget(carrier, block, row));

    [SkillTriggerFuncType("Fires a projectile on a ballistic arc that explodes at its first hit"), SkillTriggerFuncServer, SkillTriggerFuncServerParameters]
    public void FireArcProjectile_SingleHitWithExplosion(FireArcProjectile_SingleHitWithExplosionDataBlock block, int row)
    {
        // Read at the trigger, so the arc ends where the aim was then, however long the carrier
        // takes to load. It is null if the row allows no targeting or there is nothing to aim at.
        Vector3? goal = block.m_AllowTargeting[row] && AimObject is var aim && aim.Exists() ? aim.Position : null;
        Launch(block, row, Quaternion.Identity, carrier =>
        {
            // StartLocation is already set when this runs. From (0, 1, 0) to (4, 4, 0) the
            // distance is 5, height included, and DeltaY is 3. Without a goal the row's expiry
            // distance is used on level ground.
            AimAtCurrentTarget(carrier, block, row);
            (carrier.MovingDistance, carrier.DeltaY) = goal is { } place
                ? (Vector3.Distance(carrier.StartLocation, place), place.Y - carrier.StartLocation.Y)
                : (block.m_ExpiredDistance[row], 0);
        });
    }

    /// <summary>
    /// Looked up anew at each read and possibly missing, so a caller keeps the result and checks
    /// it.
    /// </summary>
    private SceneObject? AimObject
    {
        get
        {
            GetTargetPosition(m_Parent, out var aim);
            return aim;
        }
    }

    /// <summary>Who steers has no target. What falls from the sky then must not come down behind the enemy that he runs at.</summary>
    private SceneObject? FindInWay(float reach)
    {
        const float Width = 3, Height = 6;
        var owner = Owner.Owner;
        // The centre lies half the reach ahead, 5 for a reach of 10, so that the search covers the
        // way in front of the owner and not the space behind him.
        var center = owner.Position + owner.Forward * (reach / 2);
        if (Utility.FindLivingObjectsInCube_Basic(FindTargetOption.Attackable, DecisionTargetTypes.Enemy, null, center, new(Width, Height, reach), owner.Rotation) is not { } found)
            return null;

        UtilCode.Object3D.FindNearestObjectInList(owner.Position, found, out var nearest);
        found.Clear();
        return nearest.Exists() ? nearest.Owner : null;
    }

    /// <param name="turn">Turns the row's start offset.</param>
    /// <param name="prepare">Sets what is special to the kind, just before the flight begins.</param>
    private void Launch(ProjectileDataBlock block, int row, Quaternion turn, Action<ProjectileCarrier> prepare)
    {
        // Begin may run much later, so it works with these locals and not with the fields, which
        // may belong to another trigger by then.
        var (attacker, name) = (Owner, block.m_ProjectileEffectName[row]);
        var skills = attacker.Controllers.ActiveSkillController;
        var (skill, level) = (skills.GetSkillBySkillIndex(m_SkillIndex), skills.GetSkillLevelDataBySkillIndex(m_SkillIndex));
        var offset = Vector3.Transform(block.m_StartOffset[row], turn);
        var from = block.m_StartObject[row] == TargetTypes.Target ? AimObject : attacker.Owner;
        // If the wanted object is missing, the nearest enemy ahead takes its place.
        if (!from.Exists())
            from = FindInWay(level.Distance);
        if (!from.Exists())
        {
            // With no enemy either, the start moves forward from the attacker by the skill's
            // distance: an offset of 1 and a distance of 8 put it 9 ahead.
            from = attacker.Owner;
            offset.Z += level.Distance;
        }

        // The offset is in the space of the start object, so it turns with that object. This
        // precedes LookAtCurrentTarget, so the attacker's turn there does not shift the start.
        var start = from.Position + Vector3.Transform(offset, from.Rotation);
        var (uid, trigger, function) = (skills.GetSkillUid_Current(level.Index), m_TriggerIndex, m_FunctionIndex);
        var projectiles = ProjectileManager.Current!;
        projectiles.GetAsync(name, Begin, attacker.Owner, offset);
        if (!block.m_DontLookAt[row])
            LookAtCurrentTarget();

        void Begin(ProjectileCarrier? carrier)
        {
            // The attacker may have gone while the carrier was loading, or no carrier may have
            // come; the manager then gets back whatever there is.
            if (!attacker.Exists() || !carrier.Exists())
            {
                projectiles.Return(name, carrier);
                return;
            }

            carrier.SetUsingSkillInfo(level.Index, uid, trigger, function);
            (carrier.Attacker, carrier.StartLocation) = (attacker, start);
            (carrier.UsingSkill, carrier.UsingSkillLevelData, carrier.UsingSkillTriggerIndex) = (skill, level, trigger);
            // The order matters: the callback may override or turn what Configure has set, and
            // both must be done before Init.
            block.Configure(carrier, row);
            prepare(carrier);
            carrier.Init();
        }
    }

    /// <summary>Actors that the server drives aim at whom it names.</summary>
    private void AimShot(ProjectileCarrier carrier, ProjectileDataBlock block, int row)
    {
        // A shot that starts elsewhere than at the attacker, or does not look at its target, keeps
        // the target that the carrier already has.
        if (block.m_DontLookAt[row] || block.m_StartObject[row] != TargetTypes.Self)
            return;

        if (Owner.Controllers.BController is MonsterController monster)
            carrier.Target = ActorManager.instance.Get(monster.MoveToTargetActorID);
        else if (Owner.Controllers.BController is NetPlayerController player)
            carrier.Target = player.GetTargetObjectFromServer();
        else
            AimAtCurrentTarget(carrier, block, row);
    }

    private void AimAtCurrentTarget(ProjectileCarrier carrier, ProjectileDataBlock block, int row)
    {
        // Target and link change together or not at all, so they belong to the same enemy.
        if (block.m_StartObject[row] == TargetTypes.Self && m_Parent.CurrentTarget.Exists())
            (carrier.Target, carrier.TargetLink) = (m_Parent.CurrentTarget, m_Parent.CurrentTargetLink);
    }
}
