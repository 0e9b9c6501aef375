/*
 * Directs the bots of the guilds while the battle is fought. Each message rebuilds m_bases, then
 * every living bot keeps its target, takes the nearest enemy in sight, or is sent to a base, in
 * this order. ChooseBase relies on the list of bases being filled before any bot is directed.
 */
using System.Numerics;
using Engine;

/// <summary>Members of the guilds whom nobody plays and who are moved by this client: they go for the bases, and fight whom they meet.</summary>
public static class GuildWarStandIns
{
    /// <summary>
    /// An enemy is noticed below 10 but kept as a target below 20, so one at 12 is still pursued
    /// though it would not be picked anew. This keeps bots from wavering at the edge of sight.
    /// </summary>
    private const float Sight = 10, Apart = 0.8f;

    private static readonly List<(Area Area, long Holder)> m_bases = [];

    /// <summary>Once a second, with the state of the bases.</summary>
    public static void Direct(SC_GuildWarMatchupPlayInfo packet)
    {
        if (packet.state != GuildWarMatchupState.MATCH_IN_PLAY)
            return;

        m_bases.Clear();
        foreach (var stat in packet.conquestStats)
        {
            // The remainder turns the server's area index into the map's own; an area that the map
            // does not have is left out.
            if (AreaManager.instance.GetArea((int)(stat.areaIndex % SceneManager.SERVER_SCENEID_BASE_NUMBER)) is var area && area.Exists())
                m_bases.Add((area, stat.ownGuild));
        }
        foreach (var character in CharacterManager.instance.CharacterList)
        {
            if (character.Exists() && character.CharacterType == CharacterTypes.ArenaEnemyBot && !character.IsDie() && character.Controllers.BController is ArenaEnemyBotController controller)
                Direct(character, controller);
        }
    }

    private static void Direct(CharacterObject fighter, ArenaEnemyBotController controller)
    {
        var utility = fighter.Controllers.LivingObjectUtilityController;
        if (utility.GetTarget() is var target && target.Exists() && !target.IsDie() && Vector3.Distance(target.Owner.Position, fighter.Owner.Position) < 2 * Sight)
            return;

        if (FindEnemy(fighter, utility) is var enemy && enemy.Exists())
        {
            utility.SetTarget(enemy);
            utility.SetAiState(AIStateTypes.Chase);
            return;
        }
        // Reached only without an enemy. The old target, dead or too far away, must go before the
        // bot heads for its post.
        utility.ClearTarget();
        controller.Post = ChooseBase(fighter);
        if (!controller.IsAtPost)
            utility.SetAiState(AIStateTypes.Chase);
    }

    /// <summary>One that the guild does not hold, or one to guard. Comrades have different ones, as far as there are any, and stand apart.</summary>
    private static Vector3? ChooseBase(CharacterObject fighter)
    {
        if (m_bases.Count == 0)
            return null;
        // The bot's rank in its guild by character number. The fallen count too, so a death alone
        // does not reshuffle the posts.
        var number = CharacterManager.instance.CharacterList.Count(other => other.Exists() && other.GuildNumber == fighter.GuildNumber
            && other.CharacterData.CharacterNumber < fighter.CharacterData.CharacterNumber);
        var wanted = m_bases.FindAll(place => place.Holder != fighter.GuildNumber);
        var places = wanted.Count > 0 ? wanted : m_bases;
        // With two wanted bases, ranks 0, 1 and 2 get bases 0, 1 and 0. Ranks 0 and 2 share one,
        // but their angles of 0 and 4 radians put them about 1.46 apart.
        var (sin, cos) = MathF.SinCos(2 * number);
        return places[number % places.Count].Area.Owner.Position + new Vector3(sin, 0, cos) * Apart;
    }

    /// <summary>
    /// Null when nobody qualifies. The cheap tests come first, so IsTargetable is asked only about
    /// living strangers in sight.
    /// </summary>
    private static CharacterObject? FindEnemy(CharacterObject fighter, LivingObjectUtilityController utility) => CharacterManager.instance.CharacterList
        .Where(other => other.Exists() && other.GuildNumber != fighter.GuildNumber && !other.IsDie() && Vector3.Distance(other.Owner.Position, fighter.Owner.Position) < Sight
            && utility.IsTargetable(other, LivingObjectUtilityController.FindTargetOption.Targetable, DecisionTargetTypes.Enemy))
        .MinBy(other => Vector3.DistanceSquared(other.Owner.Position, fighter.Owner.Position));
}
