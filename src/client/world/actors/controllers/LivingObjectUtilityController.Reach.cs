using System.Numerics;
using Engine;
using LevelData = SkillLevelDataBlock.Handle;

// The current target, what is within reach, and what automatic battle does next.
public sealed partial class LivingObjectUtilityController
{
    private const int TargetAggro = 100;

    /// <summary>The player's attacks reach this much further than the tables say.</summary>
    private const float PlayerExtraReach = 1.5f;

    /// <summary>So near, what reaches the target needs no straight path to it.</summary>
    private const float PointBlank = 3;

    private static readonly Quaternion ROT_90_QUAT = Angles.ToRotation(new(0, 90, 0));

    /// <summary>In the order in which automatic battle tries them.</summary>
    private static readonly ActiveSkillTypes[] m_useSkillTypes =
    [
        ActiveSkillTypes.SpecializeSiege, ActiveSkillTypes.Specialize03, ActiveSkillTypes.Specialize02, ActiveSkillTypes.Specialize01,
        ActiveSkillTypes.Skill06, ActiveSkillTypes.Skill05, ActiveSkillTypes.Skill04, ActiveSkillTypes.Skill03, ActiveSkillTypes.Skill02,
        ActiveSkillTypes.Skill01,
    ];

    /// <summary>The level data of the first basic attack; empty without one.</summary>
    public LevelData FirstAttackLevel => Skills.AttackLevelDatas.Count > 0 ? Skills.AttackLevelDatas[0] : default;

    public LivingObject? GetAttackTarget() => Controller.m_attackTarget;

    public void SetTarget(LivingObject? target)
    {
        parent.AggroController.SetEnemyAggro(target, TargetAggro);
        Actor.TargetObject = parent.AggroController.GetTargetObject();
    }

    public void ClearTarget()
    {
        parent.AggroController?.ClearEnemys();
        Actor.TargetObject = null;
    }

    /// <summary>The server names the target of the actors that it drives; the others follow their aggro.</summary>
    public LivingObject? GetTarget() =>
        Actor.TargetObject = Controller is NetObjectController driven ? driven.GetMoveToTargetActor() : parent.AggroController.GetTargetObject();

    public Vector3 GetTargetPosition() => Actor.TargetObject.Exists() ? Actor.TargetObject.Owner.Position : Vector3.Zero;

    public float GetDistanceFromTarget() => GetTarget() is var target && target.Exists() ? DistanceTo(target) : 0;

    /// <summary>Some monster of the zone would chase the target that far from its spawn point.</summary>
    public bool CheckTargetInZone(LivingObject? target, Zone? zone)
    {
        if (!target.Exists() || !zone.Exists())
            return false;

        foreach (var monster in zone.Monsters)
        {
            if (monster.Exists() && monster.LivingData is MonsterObjectData data &&
                Vector3.Distance(monster.Controllers.BController.m_spawnPos, target.Owner.Position) < monster.ColliderRadius + data.Record.ChaseRange)
                return true;
        }
        return false;
    }

    /// <param name="angle">A cosine, not degrees.</param>
    public bool CheckAttackTargetAngle(LivingObject target, float angle) => Alignment(Root.Position, Root.Forward, target) > angle;

    /// <summary>The two face opposite ways.</summary>
    public bool CheckTargetFront(LivingObject target) => Vector3.Dot(Root.Forward, target.Owner.Forward) < 0;

    public float GetSkillRange(LevelData data) => data.IsNull ? 0 : Actor.ColliderRadius + data.Distance;

    public bool CanAttack(LivingObject? target, LevelData data) =>
        target.Exists() && !data.IsNull && GetSkillRange(data) + target.ColliderRadius >= DistanceTo(target) - ExtraReach;

    /// <param name="dist">To the current target; 0 has it measured.</param>
    public bool CanAttackTarget(LevelData data, float dist)
    {
        var target = Actor.TargetObject;
        if (!target.Exists() || target.CompareAIState(AIStateTypes.Die))
            return false;

        return (dist == 0 ? GetDistanceFromTarget() : dist) - target.ColliderRadius - ExtraReach < GetSkillRange(data);
    }

    public bool CanDashToTarget(LevelData skillLevelData, LivingObject? target) =>
        target.Exists() && !skillLevelData.IsNull && GapTo(target) <= skillLevelData.DistanceDash;

    /// <summary>And nothing stands in his way there. What reaches the target from where he is, as an arrow or a spell, needs none; a leap does.</summary>
    public bool HasWayToDash(LevelData skillLevelData, LivingObject? target) => CanDashToTarget(skillLevelData, target)
        && (IsDashPathStraight(skillLevelData, target!) || GapTo(target!) <= skillLevelData.Distance && SkillDataTable.instance.GetSkill(skillLevelData.SkillIndex) is not { IsRush: true });

    /// <summary>Nothing but <paramref name="ignoreObject"/> stands in a corridor a little wider than the actor.</summary>
    public bool CheckDashAvailable(Vector3 dir, float maxDist, int layerMask, SceneObject? ignoreObject)
    {
        var (origin, side) = (GetBodyPos(), Vector3.Transform(dir, ROT_90_QUAT) * (Actor.ColliderRadius * 1.1f));
        var (left, right, way) = (origin - side, origin + side, dir * maxDist);
        if (ignoreObject.Exists() && (IsBlocked(origin, dir, ignoreObject) || IsBlocked(left, dir, ignoreObject) || IsBlocked(right, dir, ignoreObject)))
            return false;
        return !IsBlocked(left + way, -dir, Root) && !IsBlocked(right + way, -dir, Root);

        bool IsBlocked(Vector3 from, Vector3 direction, SceneObject except) =>
            Physics.CastRay(from, direction, maxDist, layerMask, out CastHit hit) && hit.Collider.Owner != except;
    }

    /// <summary>A target for the skill, if that is available.</summary>
    public LivingObject? FindTargetMonsterAutomaticially(ActiveSkillTypes skillOrder, LivingObject? autoTarget)
    {
        if (!TryGetAutomaticSkill(skillOrder, out var level, out var reach) || Controller.API_FindTargetMonster(reach) is var target && !target.Exists())
            return null;

        return !Controller.IsDashAvailable || (IsDashPathStraight(level, target) && CanDashToTarget(level, target)) ? target : null;
    }

    /// <summary>The best available skill that has a target, and that target.</summary>
    public LivingObject? FindTargetMonsterAutomaticially(BattlePlayType battlePlayType, LivingObject? autoTarget, out ActiveSkillTypes skillOrder) =>
        ChooseSkill(battlePlayType, autoTarget, out skillOrder, static (self, target, skill) => self.FindTargetMonsterAutomaticially(skill, target));

    /// <summary>The target, if the skill is available and reaches it.</summary>
    public LivingObject? CheckTargetMonsterAttackable(LivingObject? target, ActiveSkillTypes skillOrder)
    {
        if (!target.Exists() || !TryGetAutomaticSkill(skillOrder, out var level, out var reach) || reach < DistanceTo(target) - target.ColliderRadius)
            return null;

        return !Controller.IsDashAvailable || IsDashPathStraight(level, target) ? target : null;
    }

    public LivingObject? CheckTargetMonsterAttackable(LivingObject? targetObj, BattlePlayType battlePlayType, out ActiveSkillTypes skillOrder) =>
        ChooseSkill(battlePlayType, targetObj, out skillOrder, static (self, target, skill) => self.CheckTargetMonsterAttackable(target, skill));

    private float ExtraReach => IsLocalPlayer ? PlayerExtraReach : 0;

    /// <summary>The cosine between a direction and the line from a point to an actor.</summary>
    private static float Alignment(Vector3 from, Vector3 direction, LivingObject actor) =>
        Vector3.Dot(PhysicsUtility.GetDirection(Vector3.Zero, direction, false), PhysicsUtility.GetDirection(from, actor.Owner.Position, false));

    private float DistanceTo(LivingObject target) => Vector3.Distance(Root.Position, target.Owner.Position);

    /// <summary>The distance between the two bodies.</summary>
    private float GapTo(LivingObject target) => DistanceTo(target) - Actor.ColliderRadius - target.ColliderRadius;

    private bool IsDashPathStraight(LevelData level, LivingObject target) => GapTo(target) is var gap && gap <= MathF.Min(level.Distance, PointBlank) ||
        UtilCode.Object3D.CheckDashAvailable(Root.Position, PhysicsUtility.GetDirection(Root.Position, target.Owner.Position, false), gap);

    private bool TryGetAutomaticSkill(ActiveSkillTypes skillType, out LevelData level, out float reach)
    {
        (level, reach) = (default, 0);
        if (skillType is >= ActiveSkillTypes.Specialize01 and <= ActiveSkillTypes.SpecializeSiege ||
            !IsActiveSkillAvailable(skillType) || Skills.GetSkillByActiveSkilllType(skillType) is not { } skill)
            return false;

        level = Skills.GetSkillLevelDataBySkillIndex(skill.Index);
        if (level.IsNull)
            return false;

        reach = Controller.IsDashAvailable ? level.DistanceDash : level.Distance;
        return true;
    }

    private LivingObject? ChooseSkill(
        BattlePlayType playType, LivingObject? candidate, out ActiveSkillTypes skillOrder,
        Func<LivingObjectUtilityController, LivingObject?, ActiveSkillTypes, LivingObject?> findTarget)
    {
        skillOrder = ActiveSkillTypes.Attack1;
        if (playType == BattlePlayType.Manual)
            return null;

        foreach (var skill in (playType & BattlePlayType.AutoSkillAttack) != 0 ? m_useSkillTypes : [])
        {
            if (findTarget(this, candidate, skill) is var target && !target.Exists())
                continue;

            skillOrder = skill;
            return target;
        }
        return findTarget(this, candidate, ActiveSkillTypes.Attack1);
    }
}
