/*
 * Each call of CountSecond stands for one second: it puts those whom the conflict includes into
 * their realm's squad and counts the absence of the others, while Disband releases everybody at
 * once.
 */
using static E_SQUAD_TYPE;

namespace Server;

/// <summary>The fighters of each realm are a squad. Whoever leaves the ground has a moment to come back.</summary>
internal sealed class ConflictSquads(Conflict conflict)
{
    private const int SecondsToReturn = 10;

    private readonly Dictionary<E_REALM, long> keys = new[] { E_REALM.TARSK, E_REALM.HOLLIN }.ToDictionary(static realm => realm, _ => conflict.Host.World.Get<Parties>().NewKey());
    private readonly Dictionary<CharacterActor, int> secondsAway = [];

    public void CountSecond()
    {
        foreach (var actor in conflict.Host.Actors.OfType<CharacterActor>().ToList())
        {
            if (conflict.Includes(actor))
            {
                // Coming back wipes the count: after nine seconds away and one inside, the full
                // ten are granted again.
                secondsAway.Remove(actor);
                // Who is in the conflict squad already is passed over, so nobody joins anew each
                // second.
                if (actor.Squad.Type is NONE or PARTY_SUQAD && keys.TryGetValue(actor.Realm, out var key))
                    actor.JoinSquad(CONFLICT_SUQAD, key);
            }
            else if (actor.Squad.Type == CONFLICT_SUQAD && (secondsAway[actor] = secondsAway.GetValueOrDefault(actor) + 1) >= SecondsToReturn)
            {
                Release(actor);
            }
        }
    }

    public void Disband()
    {
        foreach (var actor in conflict.Host.Actors.OfType<CharacterActor>().Where(static actor => actor.Squad.Type == CONFLICT_SUQAD).ToList())
            Release(actor);
    }

    private static void Release(CharacterActor actor)
    {
        // The conflict squad is left before the player is regrouped; other characters stay without
        // a squad.
        actor.JoinSquad(NONE, 0);
        if (actor is PlayerActor player)
            player.Host.World.Get<Parties>().Regroup(player);
    }
}
