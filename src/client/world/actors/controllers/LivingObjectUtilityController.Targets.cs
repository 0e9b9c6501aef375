/*
 * Narrows the sphere search down to enemies worth attacking and picks one of them.
 * FindLivingObjectsInSphere filters the shared result list in place; the nearest searches pass it
 * on to UtilCode.Object3D, while the low-angle search compares alignments in BestAligned. Since
 * that list is reused, a result kept from an earlier search may not survive these calls.
 */
using System.Numerics;
using Engine;

// Choosing one enemy: the nearest, or the one most straight ahead.
public sealed partial class LivingObjectUtilityController
{
    /// <summary>The enemies around a point that are worth attacking now.</summary>
    public List<LivingObject>? FindLivingObjectsInSphere(Vector3 position, float radius, FindTargetOption findOption)
    {
        // An actor who may not be attacked himself finds nobody, unless the option is None.
        if (findOption != FindTargetOption.None && !Actor.IsAttackable)
            return null;

        var found = FindLivingObjectsInSphere_Basic(position, radius, findOption, DecisionTargetTypes.Enemy);
        if (found is null || GameAppPrePlay.IsPrePlay)
            return found;

        var passesMonstersBy = IsOnTheWaySomewhere();
        // Backwards, so that removing an entry does not shift those still to be visited.
        for (var i = found.Count - 1; i >= 0; i--)
        {
            if ((passesMonstersBy && found[i].IsMob) || !IsWorthAttacking(found[i]))
                found.RemoveAt(i);
        }
        ZoneManager.instance.SetCurrentPlayerZonesHadBattleFlag(found.Count > 0);
        return OrNull(found);
    }

    public LivingObject? FindLivingObject_Nearest(Vector3 position, float radius, FindTargetOption findOption)
    {
        if (FindLivingObjectsInSphere(position, radius, findOption) is not { } found)
            return null;

        UtilCode.Object3D.FindNearestObjectInList(position, found, out var nearest);
        found.Clear();
        return nearest;
    }

    /// <summary>Gives the nearest enemy aggro. The answer is the target after that, which may be an earlier one.</summary>
    public LivingObject? FindLivingObject_Neareast_AsTarget(float distance, FindTargetOption findOption)
    {
        if (distance <= 0)
            return null;

        // The distance is counted from the actor's surface: with a collider radius of 0.5 and a
        // distance of 3 the sphere reaches 3.5 from his position.
        SetTarget(FindLivingObject_Nearest(Root.Position, Actor.ColliderRadius + distance, findOption));
        return Actor.TargetObject;
    }

    /// <summary>The nearest enemy, where those behind count as further away.</summary>
    public LivingObject? FindTarget_Nearest(Vector3 position, Vector3 forward, float radius, FindTargetOption findOption)
    {
        if (FindLivingObjectsInSphere(position, radius, findOption) is not { } found)
            return null;

        var weight = GameAppPrePlay.IsPrePlay ? GameAppPrePlay.instance.DirWeightForFindingMob : GameApp.instance.m_dirWeightForFindingMob;
        UtilCode.Object3D.FindNearestObjectInListByDirWeight(position, forward, weight, found, out var nearest);
        found.Clear();
        return nearest;
    }

    public LivingObject? FindAttackableLivingObject_LowAngleAroundMe(float distance) =>
        FindAttackableLivingObject_LowAngle(Root.Position, Root.Forward, Actor.ColliderRadius + distance);

    /// <summary>The enemy that lies most nearly in a direction. Automatic battle prefers characters, if it may attack them.</summary>
    public LivingObject? FindAttackableLivingObject_LowAngle(Vector3 position, Vector3 dir, float distance)
    {
        if (distance <= 0 || FindLivingObjectsInSphere(position, distance, FindTargetOption.Targetable) is not { } found)
            return null;

        for (var i = found.Count - 1; i >= 0; i--)
        {
            if (IsSpared(found[i]))
                found.RemoveAt(i);
        }
        // A single candidate is taken whatever his direction.
        if (found is [var only])
            return only;

        var (character, other) = (BestAligned(found, position, dir, characters: true), BestAligned(found, position, dir, characters: false));
        found.Clear();

        // With a character at alignment 0.2 and a monster at 0.9, automatic battle takes the
        // character; otherwise the monster wins. A side without candidates has negative infinity
        // and no actor, so if both are empty the answer is null.
        var takesCharacter = Controller is PlayerController { IsAutoBattle: true } ? character.Actor.Exists() : character.Alignment > other.Alignment;
        return takesCharacter ? character.Actor : other.Actor;
    }

    /// <summary>The one furthest from straight ahead.</summary>
    public LivingObject? FindLowAngle(List<LivingObject>? livingObjects) =>
        livingObjects is null ? null : BestAligned(livingObjects, Root.Position, -Root.Forward, characters: null).Actor;

    /// <summary>
    /// True looks only at characters, false only at the others, null at everybody. On a tie the
    /// earlier entry stays.
    /// </summary>
    private static (LivingObject? Actor, float Alignment) BestAligned(List<LivingObject> actors, Vector3 from, Vector3 direction, bool? characters)
    {
        (LivingObject? Actor, float Alignment) best = (null, float.NegativeInfinity);
        foreach (var actor in actors)
        {
            if ((characters is null || actor is CharacterObject == characters) && Alignment(from, direction, actor) is var alignment && alignment > best.Alignment)
                best = (actor, alignment);
        }
        return best;
    }

    /// <summary>The player travels a route, or to the place of his quest. Who stands still for words may have to strike back.</summary>
    private static bool IsOnTheWaySomewhere()
    {
        if (PlayerController.TryGetCurrent(out var player) && player.OnlyStrikesBack)
            return false;

        var (field, quests) = (FieldManager.instance, QuestManager.instance);
        // A patrol does not count as travelling, so monsters along it are not passed by on its
        // account.
        return (field.IsTracing && field.TracingType != TracingType.Patrol) ||
            (quests.IsAutoBattleForQuestTarget() && !quests.IsPlayerInQuestTargetZones() && !EventSayManager.instance.IsWaitTalkEvent);
    }

    /// <summary>
    /// Applies to the local player alone. His PK lock spares all characters, automatic battle those
    /// that MayAttack refuses.
    /// </summary>
    private bool IsSpared(LivingObject candidate) => candidate is CharacterObject && IsLocalPlayer &&
        (Data.PkLock.IsLock || Controller is PlayerController { IsAutoBattle: true } player && !player.MayAttack(candidate));

    /// <summary>
    /// A missing state controller means no immunity. Characters skip the test for friendly
    /// relations, and a vehicle counts only with a player in it.
    /// </summary>
    private bool IsWorthAttacking(LivingObject candidate) =>
        candidate.Controllers.StateController?.IsImmuneBy(Actor.UserType) != true &&
        (candidate is CharacterObject || !parent.BattleStateController.IsFriendRelationWith(candidate)) &&
        (candidate is not ControllableObject vehicle || vehicle.Player.Exists());
}
