/*
 * Gives orders to the bot characters of a siege, in one pass over the character list per call. A
 * pass first gathers the gates, the throne and the court, then sets each living bot's post,
 * settles its target and sends it off if it stands idle. Nothing is remembered here between
 * passes: the target is kept by the bot's own controller. The local functions choose the target,
 * with IsWorthIt as the test for whoever is in sight.
 */
using System.Numerics;
using Engine;

/// <summary>
/// Those who fill the ranks of a siege and are moved by this client. They fight whom they see on their side of the walls; else the
/// besiegers go for a gate, and as soon as one has fallen, everybody goes to the throne. Who takes it fights no more until he has it.
/// </summary>
public static class SiegeStandIns
{
    /// <summary>Farther than any archer shoots: nobody watches how his comrade is shot.</summary>
    private const float Sight = 14;

    /// <summary>Once a second is enough.</summary>
    public static void Direct(SiegeMapRuleData rule)
    {
        var gates = rule.DefenseStatusBoardIndex.Select(static index => MonsterManager.instance.GetMonsterByFieldObjectID((uint)index))
            .OfType<MonsterObject>().Where(static gate => gate.Exists()).ToList();
        var place = SiegeManager.instance.Throne;
        var throne = InteractableObjectManager.instance.InteractableObjects.FirstOrDefault(thing => thing.MapObjectData == place);
        var court = SiegeManager.instance.Court;
        var isOpen = gates.Exists(static gate => gate.IsDie());

        foreach (var character in CharacterManager.instance.CharacterList)
        {
            if (!character.Exists() || character.Controllers.BController is not ArenaEnemyBotController controller || character.IsDie())
                continue;

            controller.Post = isOpen ? place?.Position : null;
            var utility = controller.API;
            if (throne.Exists() && throne.CurrentInteractingActorId == character.ActorID)
            {
                // Without a target he has nobody to turn to, and the continue below keeps the rest
                // of the pass from sending him to chase.
                utility.ClearTarget();
                if (character.CompareAIState(AIStateTypes.Idle))
                    throne.StartCharacterInteractState(character);
                continue;
            }
            // A character in sight is kept even if another comes nearer. Gates, weapons and
            // monsters are chosen anew in each pass, which lets a character who turns up take
            // precedence over them.
            if (utility.GetTarget() is not CharacterObject seen || !IsWorthIt(character, seen, Sight * Sight))
            {
                var enemy = FindEnemy(character);
                if (enemy != utility.GetTarget())
                {
                    utility.ClearTarget();
                    if (enemy.Exists())
                        utility.SetTarget(enemy);
                }
            }
            if (character.CompareAIState(AIStateTypes.Idle) && (utility.GetTarget().Exists() || !controller.IsAtPost))
                utility.SetAiState(AIStateTypes.Chase);
        }

        // The distance is squared, so Sight gives 14 * 14 = 196. While the gates hold, both must
        // be inside the court or both outside.
        bool IsWorthIt(LivingObject fighter, LivingObject? other, float distance) => other.Exists() && other.Owner.Active && !other.IsDie()
            && Vector3.DistanceSquared(fighter.Owner.Position, other.Owner.Position) < distance
            && (isOpen || !court.Exists() || court.Includes(fighter.Owner.Position) == court.Includes(other.Owner.Position))
            && fighter.Controllers.BattleStateController.IsEnemyRelationWith(other);

        LivingObject? FindEnemy(LivingObject fighter)
        {
            var enemy = Nearest(fighter, CharacterManager.instance.CharacterList);
            if (!enemy.Exists())
                enemy = Nearest(fighter, ControllableObjectManager.instance.ControllableObjects.Where(static weapon => weapon.Player.Exists()));
            if (!enemy.Exists())
                enemy = Nearest(fighter, MonsterManager.instance.MonstersByFieldObjectID.Values);
            // Gates are chosen without regard to Sight, so a besieger far away still has a goal.
            return enemy.Exists() || isOpen ? enemy : FindGate(fighter);
        }

        LivingObject? Nearest<T>(LivingObject fighter, IEnumerable<T> others) where T : LivingObject
        {
            // The radius shrinks with each find: with squared distances of 100, 64 and 81 it goes
            // from 196 to 100 to 64, and 81 is then too far.
            var (nearest, shortest) = ((LivingObject?)null, Sight * Sight);
            foreach (var other in others)
            {
                if (IsWorthIt(fighter, other, shortest))
                    (nearest, shortest) = (other, Vector3.DistanceSquared(fighter.Owner.Position, other.Owner.Position));
            }
            return nearest;
        }

        LivingObject? FindGate(LivingObject fighter) => gates
            .Where(gate => fighter.Controllers.BattleStateController.IsEnemyRelationWith(gate)).MinBy(gate => Vector3.DistanceSquared(gate.Owner.Position, fighter.Owner.Position));
    }
}
