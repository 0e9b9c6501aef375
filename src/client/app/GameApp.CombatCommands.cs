/*
 * Each command that inflicts a condition hands Afflict its targets and a function that makes the
 * condition. Afflict adds the result to the skills of every target that exists. BattleModeEnable
 * works differently: it refreshes the battle time and state of the player directly.
 */
using Engine;

// For developers: puts conditions on the player or on all monsters, without the server.
public sealed partial class GameApp
{
    /// <summary>
    /// Shared by stun and fear; poison brings its own duration.
    /// </summary>
    private const float CommandedConditionTime = 10;

    private static IEnumerable<LivingObject> AllMonsters => MonsterManager.instance.MonstersByFieldObjectID.Values;

    [ExposeMethod]
    public void Stun() =>
        Afflict([CharacterManager.instance.Player], static actor => new PassiveSkillComponentStun(actor, CommandedConditionTime));

    [ExposeMethod]
    public void Fear() =>
        Afflict([CharacterManager.instance.Player], static actor => new PassiveSkillComponentFear(actor, CommandedConditionTime));

    [ExposeMethod]
    public void StunAll() =>
        Afflict(AllMonsters, static actor => new PassiveSkillComponentStun(actor, CommandedConditionTime));

    [ExposeMethod]
    public void FearAll() =>
        Afflict(AllMonsters, static actor => new PassiveSkillComponentFear(actor, CommandedConditionTime));

    /// <summary>
    /// The player is passed for both actor arguments of the poison.
    /// </summary>
    [ExposeMethod]
    public void Poison() => Afflict(
        [CharacterManager.instance.Player], static actor => new PassiveSkillComponentPoison(actor, actor, duration: 5, tick: 1, damage: 22));

    [ExposeMethod]
    public void BattleModeEnable()
    {
        if (CharacterManager.instance.Player is var player && !player.Exists())
            return;

        player.Controllers.BattleStateController.RefreshBattleTime();
        player.Controllers.BattleStateController.RefreshBattleState(false);
    }

    /// <summary>
    /// Calls the function once for each actor, with that actor as its argument. Entries may be
    /// null, as when there is no player; Exists filters them out.
    /// </summary>
    private static void Afflict(IEnumerable<LivingObject?> actors, Func<LivingObject, PassiveSkillComponentBase> condition)
    {
        foreach (var actor in actors)
        {
            if (actor.Exists())
                actor.Controllers.PassiveSkillController.Skills.Add(condition(actor));
        }
    }
}
