namespace Server;

/// <summary>Keeps the battles that players are invited to until they come, and sends home those whose battle is gone.</summary>
internal sealed class Contests : Feature
{
    private static readonly TimeSpan TimeToCome = TimeSpan.FromMinutes(2);

    private readonly Dictionary<long, Invitation> invitations = [];

    /// <summary>A battle that was arranged. Its host opens with the first who comes.</summary>
    private sealed record Invitation(SceneData Map, Battle Battle, HashSet<long> Awaited)
    {
        public MapHost? Host { get; set; }
    }

    protected override void Register() => Cheat("n", static (player, _) =>
    {
        if (player.Actor?.Host.Rules is not Contest contest)
            return false;
        contest.SkipPhase();
        return true;
    });

    /// <summary>Realm against realm. Residents of about the players' level complete both sides.</summary>
    /// <param name="size">Of a side.</param>
    /// <param name="handicap">So many levels lower are the residents of a side that has fewer players: they wear the best of their level, and who has just come does not.</param>
    public Side[] DivideByRealm(List<Character> players, int size, int handicap = 0)
    {
        var level = players.Average(static player => player.Level);
        return [SideOf(E_REALM.TARSK), SideOf(E_REALM.HOLLIN)];

        Side SideOf(E_REALM realm)
        {
            var own = players.FindAll(player => player.Realm == realm);
            var fitting = level - (own.Count < players.Count - own.Count ? handicap : 0);
            var residents = World.Get<Residents>().In(realm).OrderBy(resident => Math.Abs(resident.Level - fitting)).Take(Math.Max(0, size - own.Count));
            return new(realm, World.Get<Parties>().NewKey(), [.. own, .. residents]);
        }
    }

    /// <returns>The key that the players' join requests bring.</returns>
    public long Invite(SceneData map, Battle battle, List<Character> players)
    {
        var key = World.Get<Parties>().NewKey();
        invitations.Add(key, new(map, battle, [.. players.Select(player => player.Number)]));
        World.After(TimeToCome, () =>
        {
            if (invitations.Remove(key, out var invitation) && invitation.Host is { HasEnded: false })
                players.Where(player => invitation.Awaited.Contains(player.Number)).ToList().ForEach(battle.CountOut);
        });
        return key;
    }

    /// <summary>The battle that the character is still awaited in.</summary>
    public Battle? Find(Character character, long key) =>
        invitations.GetValueOrDefault(key) is { Battle: { State: not RunState.Over } battle } invitation && invitation.Awaited.Contains(character.Number) ? battle : null;

    /// <summary>Lets an awaited player in. Each comes once.</summary>
    public ClientHostEntryInfo Admit(Player player, long key)
    {
        var (hosts, invitation) = (World.Get<Hosts>(), invitations[key]);
        invitation.Awaited.Remove(player.Character.Number);
        if (invitation.Host is not { HasEnded: false })
            invitation.Host = hosts.Open(invitation.Map, invitation.Battle);
        invitation.Battle.FiguresOf(player.Character);
        return hosts.Invite(player, invitation.Host, invitation.Battle.PlaceOf(player.Character));
    }
}
