using System.Numerics;
using Engine;

/// <summary>
/// Those who fill the ranks of a conflict and are moved by this client: they fight whoever comes near their post. In a holy war
/// their posts are the altars that their realm has yet to take.
/// </summary>
public static class ConflictStandIns
{
    private const float Sight = 9;

    /// <summary>Gives each who has none a target. Once a second is enough.</summary>
    public static void Direct(SC_ConflictFieldNoti? notice)
    {
        var altars = SceneManager.instance.IsHolyWarScene() ? notice?.baseConquestStats ?? [] : [];
        foreach (var character in CharacterManager.instance.CharacterList)
        {
            if (!character.Exists() || character.Controllers.BController is not ArenaEnemyBotController fighter || character.IsDie())
                continue;

            var utility = character.Controllers.LivingObjectUtilityController;
            if (utility.GetTarget() is var target && target.Exists() && !target.IsDie())
            {
                if (TakesPart(target))
                    continue;
                utility.ClearTarget();
            }
            if (altars.Length > 0)
                fighter.Post = FindPost(character, altars);
            if (FindEnemy(character, utility) is var enemy && enemy.Exists())
            {
                // On a field he comes back there afterwards.
                fighter.Post ??= character.Owner.Position;
                utility.SetTarget(enemy);
            }
            else if (fighter.IsAtPost)
            {
                continue;
            }
            utility.SetAiState(AIStateTypes.Chase);
        }
    }

    /// <summary>Players do: in a holy war wherever they stand, on a field within the conflict's area.</summary>
    private static bool TakesPart(LivingObject other) => SceneManager.instance.IsHolyWarScene() || other switch
    {
        _ when other.IsPlayer() => ConflictManager.instance.IsPlayerInConflictArea(),
        CharacterObject { CharacterType: CharacterTypes.NetPlayer } => ConflictManager.instance.CurrentConflictArea is var area && area.Exists() && area.Includes(other.Owner.Position),
        _ => true,
    };

    /// <summary>They share the altars out among themselves; with all in their hands, they stay where they are.</summary>
    private static Vector3? FindPost(CharacterObject fighter, BaseConquestStat[] altars)
    {
        var open = Array.FindAll(altars, altar => altar.ownRealm != fighter.Realm);
        return open.Length > 0 && AreaManager.instance.GetArea(open[fighter.CharacterData.CharacterNumber % open.Length].GetAreaId()) is var area && area.Exists()
            ? area.Owner.Position : null;
    }

    private static CharacterObject? FindEnemy(CharacterObject fighter, LivingObjectUtilityController utility)
    {
        CharacterObject? nearest = null;
        var shortest = Sight * Sight;
        foreach (var other in CharacterManager.instance.CharacterList)
        {
            if (other.Exists() && other.Realm != fighter.Realm && !other.IsDie() && TakesPart(other)
                && Vector3.DistanceSquared(other.Owner.Position, fighter.Owner.Position) is var distance && distance < shortest
                && utility.IsTargetable(other, LivingObjectUtilityController.FindTargetOption.Targetable, DecisionTargetTypes.Enemy))
            {
                (nearest, shortest) = (other, distance);
            }
        }
        return nearest;
    }
}
