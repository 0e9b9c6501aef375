/*
 * Answers a client's request to use a skill whose targets the server picks itself. A request has
 * to pass the check of Attacks, then the time window of chain skills, then the search for targets.
 * Only when somebody is found does the attack begin, and each state of the level is put on each
 * target. Targets are living actors of the user's host who pass three tests: side, area and
 * filter. A refusal returns before Begin, so a refused use puts no state on anybody.
 */
using System.Numerics;

namespace Server;

/// <summary>Skills without a motion, such as the active specialisations: the server finds their targets and puts the level's states on them.</summary>
internal sealed class TargetedSkills : Feature
{
    /// <summary>Clocks and connections are not exact.</summary>
    private static readonly TimeSpan ChainTolerance = TimeSpan.FromSeconds(1);

    /// <summary>A client takes whoever touches the area. What is known here are the middles of bodies, a moment ago.</summary>
    private const float AreaTolerance = 2.5f;

    protected override void Register() => OnInHost<CS_ActorUseServerTargetSkill>((sender, use) =>
        sender.Send(new SC_ActorUseSkillResult { userActorId = use.userActorId, skillUid = use.skillUid, result = Use(sender, use) }));

    /// <summary>
    /// A squad of type NONE is no party, so with TARGET_PARTY such a user reaches only himself. A
    /// side that is not listed matches nobody, which ends in the refusal for no target.
    /// </summary>
    private static bool IsOnSide(Actor user, Actor other, E_TARGETOR side) => side switch
    {
        E_TARGETOR.TARGET_ENEMY => user.IsEnemyOf(other),
        E_TARGETOR.TARGET_ALLY => other == user || other.Realm == user.Realm && !user.IsEnemyOf(other),
        E_TARGETOR.TARGET_PARTY => other == user || user.Squad.Type != E_SQUAD_TYPE.NONE && other.Squad == user.Squad,
        _ => false,
    };

    private static bool IsInArea(ActiveSkillTargetor rule, Actor center, Actor other, Pos3D direction)
    {
        // Height is dropped, so the area is an upright cylinder: a radius of 5 takes bodies up to
        // 7.5 away on the ground, however high they stand.
        var offset = (other.Position.ToVector3() - center.Position.ToVector3()) with { Y = 0 };
        // The centre is decided by CenterInclude or a radius of 0 alone; a radius of 0 takes
        // nobody else. Angle is compared with a dot product, so for a direction of length 1 it is
        // a cosine: 0.5 means 60 degrees to either side, and 0 or less means all around.
        return other == center ? rule.CenterInclude || rule.Radius == 0
            : rule.Radius > 0 && offset.Length() <= rule.Radius + AreaTolerance && (rule.Angle <= 0 || Vector3.Dot(Vector3.Normalize(offset), direction.ToVector3()) >= rule.Angle);
    }

    /// <summary>A filter by state replaces the one by health.</summary>
    private static bool PassesFilter(ActiveSkillTargetor rule, Actor other) => rule.StateCategory > 0 || rule.StateBuffType > 0 || rule.StateIndex > 0
        ? other.States.Exists(state => state.Row.Matches(rule.StateCategory, rule.StateBuffType, rule.StateIndex))
        : UtilCode.CheckHpTargetType(rule.HpType, rule.HpPercent, other.Health, other.MaxHealth);

    private E_RESULT Use(PlayerActor sender, CS_ActorUseServerTargetSkill use)
    {
        var attacks = World.Get<Attacks>();
        // The lookups below use "!" and rely on this check having refused an unknown actor or
        // level.
        if (attacks.Check(sender.FindControlled(use.userActorId), use.skillLevelIndex) is not E_RESULT.SUCCESSED and var refusal)
            return refusal;

        var (user, level) = (sender.FindControlled(use.userActorId)!, Tables.Find<SkillLevelData>(use.skillLevelIndex)!);
        if (user is PlayerActor player && IsChainedTooLate(player, level))
            return E_RESULT.FAILED_SKILL_FAILED_STATE;

        var targets = TargetsOf(user, level, use);
        if (targets.Count == 0)
            return E_RESULT.FAILED_SKILL_FAILED_NO_TARGET;

        attacks.Begin(user, level);
        foreach (var state in level.ActiveStateIndices.Select(index => Tables.Find<StateData>(index)).OfType<StateData>())
            targets.ForEach(target => World.Get<States>().Apply(target, state, user));
        return E_RESULT.SUCCESSED;
    }

    /// <summary>A chain skill follows the active specialisation of the same slot.</summary>
    private bool IsChainedTooLate(PlayerActor user, SkillLevelData level)
    {
        var specializations = World.Get<Specializations>();
        // Slots pair the two lists by position. A level that is no chain skill gives -1 and is not
        // held to the window.
        var slot = Array.FindIndex(specializations.SkillsIn(user.Character, SpecializeActiveType.ChainSkill), skill => skill.levelIndex == level.Index);
        if (slot is < 0 or >= SpecializeInformation.ActiveSlots)
            return false;

        var opener = specializations.SkillsIn(user.Character, SpecializeActiveType.ActiveSkill)[slot].levelIndex;
        var window = TimeSpan.FromMilliseconds(Tables.Config(Keys.ChainSpecializeAvailableMaxMs).IntValue) + ChainTolerance;
        // An opener that was never used counts as too late as well. With 3000 ms in the config the
        // window is 4 s: an opener used 3.5 s ago still lets the chain through, one used 4.5 s ago
        // does not.
        return !user.SkillUses.Any(used => used.Key.Index == opener && Clock.Now - used.Value.Last <= window);
    }

    private List<Actor> TargetsOf(Actor user, SkillLevelData level, CS_ActorUseServerTargetSkill use)
    {
        if (Tables.Find<TargetorData>(level.ActiveTargetorIndex) is not { } row)
            return [];

        var rule = new ActiveSkillTargetor(row.ActiveTargetType, row.ActiveTargetValue);
        var center = rule.Center == E_TARGETOR_CENTER.TARGET_CENTER_USER ? user : user.Host.Find(use.selActorId);
        // Positions are multiplied by 100 to compare with centimetres: 12 apart is 1200. Unlike
        // the area, this range includes height.
        if (center is null || center != user && Vector3.Distance(center.Position.ToVector3(), user.Position.ToVector3()) * 100 > level.DistanceCm)
            return [];
        return [.. user.Host.Actors.Where(other => !other.IsDead && IsOnSide(user, other, rule.TargetType) && IsInArea(rule, center, other, use.userDirection) && PassesFilter(rule, other))];
    }
}
