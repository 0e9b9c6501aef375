using System.Numerics;
using Engine;

/// <summary>Those who fill the ranks of a conflict and are moved by this client: they fight whoever comes near their post.</summary>
public static class ConflictStandIns
{
    private const float Sight = 9;

    /// <summary>Gives each who has none a target. Once a second is enough.</summary>
    public static void Direct()
    {
        foreach (var character in CharacterManager.instance.CharacterList)
        {
            if (!character.Exists() || character.CharacterType != CharacterTypes.ArenaEnemyBot || character.IsDie())
                continue;

            var utility = character.Controllers.LivingObjectUtilityController;
            if (utility.GetTarget() is var target && target.Exists() && !target.IsDie())
                continue;
            if (FindEnemy(character, utility) is var enemy && !enemy.Exists())
                continue;
            utility.SetTarget(enemy);
            utility.SetAiState(AIStateTypes.Chase);
        }
    }

    private static CharacterObject? FindEnemy(CharacterObject fighter, LivingObjectUtilityController utility)
    {
        CharacterObject? nearest = null;
        var shortest = Sight * Sight;
        foreach (var other in CharacterManager.instance.CharacterList)
        {
            if (other.Exists() && other.Realm != fighter.Realm && !other.IsDie() && (!other.IsPlayer() || ConflictManager.instance.IsPlayerInConflictArea())
                && Vector3.DistanceSquared(other.Owner.Position, fighter.Owner.Position) is var distance && distance < shortest
                && utility.IsTargetable(other, LivingObjectUtilityController.FindTargetOption.Targetable, DecisionTargetTypes.Enemy))
            {
                (nearest, shortest) = (other, distance);
            }
        }
        return nearest;
    }
}
