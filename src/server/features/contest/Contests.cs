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

    protected override void Register()
    {
        When<MatchDeclined>(declined => Excuse(declined.Character, declined.JoinKey));
        Cheat("n", static (player, _) =>
        {
            if (player.Actor?.Host.Rules is not Contest contest)
                return false;
            contest.SkipPhase();
            return true;
        });
    }

    /// <summary>Everybody who has a place in a battle, also in one that nobody has come to yet.</summary>
    public IEnumerable<Character> Fighters => invitations.Values.Where(static invitation => invitation.Host is not { HasEnded: true }).Select(static invitation => invitation.Battle)
        .Concat(World.Get<Hosts>().Running.Select(static host => host.Rules).OfType<Battle>()).SelectMany(static battle => battle.Sides).SelectMany(static side => side.Fighters);

    /// <summary>Realm against realm. Residents complete both sides; null when none is free for an empty one.</summary>
    /// <param name="size">Of a side.</param>
    public Side[]? DivideByRealm(List<Character> players, int size)
    {
        List<Character>[] teams = [players.FindAll(static player => player.Realm == E_REALM.TARSK), players.FindAll(static player => player.Realm == E_REALM.HOLLIN)];
        return World.Get<Residents>().TryComplete(teams, [E_REALM.TARSK, E_REALM.HOLLIN], size)
            ? [new(E_REALM.TARSK, World.Get<Parties>().NewKey(), teams[0]), new(E_REALM.HOLLIN, World.Get<Parties>().NewKey(), teams[1])]
            : null;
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

    /// <summary>A battle that nobody comes to any more keeps no resident from another.</summary>
    private void Excuse(Character character, long key)
    {
        if (invitations.GetValueOrDefault(key) is not { } invitation || !invitation.Awaited.Remove(character.Number))
            return;
        if (invitation is { Awaited.Count: 0, Host: null })
            invitations.Remove(key);
        else
            invitation.Battle.Excuse(character, World.Get<Residents>().Free(World.Get<Stats>().StrengthOf(character), character.Realm).FirstOrDefault());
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
