/*
 * Holds the players of a map; entering goes through the old host's Leave, so nobody is in two.
 */
namespace Server;

/// <summary>One map that is being played, and who is in it.</summary>
internal sealed class FieldHost
{
    private readonly List<Player> players = [];

    public void Enter(Player player)
    {
        player.Host?.Leave(player);
        player.Host = this;
        players.Add(player);
    }

    public void Leave(Player player)
    {
        // Taken out before the loop, so the leaver gets no notice about himself.
        players.Remove(player);
        player.Host = null;
        foreach (var other in players)
            other.Send(new SC_ActorRemove { actorId = player.ActorId });
    }

    public IEnumerable<Player> OthersThan(Player player) => players.Where(other => other != player);
}
