using System.Numerics;
using Engine;
using Server;

namespace Tests;

/// <summary>The monsters and bots of a map, who would stroll into a test's line of fire or join its fight.</summary>
internal static class Bystanders
{
    /// <summary>Takes all but the spared off the player's map. Nobody has killed them, so they do not come back.</summary>
    public static void Remove(Walk walk, params uint[] spared)
    {
        walk.Server.Run(world =>
        {
            foreach (var actor in world.Players[0].Actor!.Host.Actors.Where(actor => !spared.Contains(actor.Id)).ToList())
            {
                if (actor is Monster { IsDead: false } monster)
                {
                    monster.Zone.Withdraw(monster);
                }
                else if (actor is Bot bot)
                {
                    // A guard walks his beat as long as he lives.
                    bot.Health = 0;
                    Bots.Dismiss(bot);
                }
            }
        });
        walk.Step(2);
    }

    /// <summary>Has a monster stand still on the client.</summary>
    public static void Pin(MonsterObject monster, Vector3 place)
    {
        monster.Controllers.BController.Enabled = false;
        monster.Owner.Get<NavigationAgent>()!.Enabled = false;
        monster.Owner.Position = place;
    }
}
