namespace Server;

/// <summary>
/// A matched party on its host, with the bots that fill it up. They come with the first player and stay with those who play on,
/// and one more takes the place of a player who has left, or who does not come back in time after a lost connection.
/// </summary>
/// <param name="key">The party's join key.</param>
/// <param name="rows">Of the bots.</param>
internal sealed class BotParty(E_SQUAD_TYPE squadType, long key, int[] rows)
{
    /// <summary>How far apart the bots appear.</summary>
    private const float Spacing = 1.5f;

    private static readonly TimeSpan TimeToReturn = TimeSpan.FromSeconds(20);

    private readonly Dictionary<long, Bot> substitutes = [];

    /// <summary>Whose substitutes come with the next player, as nobody was there.</summary>
    private readonly List<Character> missing = [];
    private bool haveCome;

    public void Join(PlayerActor actor, Pos3D start)
    {
        actor.JoinSquad(squadType, key);
        if (substitutes.Remove(actor.Character.Number, out var substitute))
            Bots.Dismiss(substitute);
        foreach (var (index, row) in (haveCome ? [] : rows).Index())
            Add(row, start with { fX = start.fX + (index % 2 == 0 ? Spacing : -Spacing) * (index / 2 + 1) }, actor);
        haveCome = true;
        missing.ForEach(absent => Replace(actor.Host, absent));
        missing.Clear();
        foreach (var stray in actor.Host.Actors.OfType<Bot>().Where(bot => bot.Master is null))
        {
            stray.Master = actor;
            Bots.HandOver(stray, actor);
        }
    }

    public void Leave(PlayerActor actor)
    {
        var heir = actor.Host.Players.FirstOrDefault();
        foreach (var bot in actor.Host.Actors.OfType<Bot>().Where(bot => bot.Master == actor).ToList())
        {
            bot.Master = heir;
            Bots.HandOver(bot, heir);
        }

        if (actor.Player.IsLoggingOut)
            actor.Host.After(TimeToReturn, () => Replace(actor.Host, actor.Character));
        else
            Replace(actor.Host, actor.Character);
    }

    /// <summary>For a member who has left, or does not come. The bot that suits him best takes his place, unless all are there.</summary>
    /// <param name="host">Null while it has yet to open.</param>
    public void Replace(MapHost? host, Character absent)
    {
        if (host?.Players.FirstOrDefault() is not { } heir)
        {
            missing.Add(absent);
            return;
        }
        if (host.Rules is TimedRun { State: RunState.Over } || substitutes.ContainsKey(absent.Number) || host.Players.Any(player => player.Character.Number == absent.Number))
            return;

        // One who looks like a bot that is there comes only if there is nobody else.
        var present = host.Actors.OfType<Bot>().Select(static bot => bot.Row).ToList();
        var free = host.World.Get<Matcher>().ChooseBots([absent]).Except(present.Select(static row => row.Index));
        foreach (var row in free.OrderBy(row => present.Exists(other => other.AppearanceCharacterIndex == host.World.Tables.Find<BotData>(row)!.AppearanceCharacterIndex)).Take(1))
            substitutes[absent.Number] = Add(row, Hosts.PlaceAround(heir.Position, substitutes.Count + 1), heir);
    }

    private Bot Add(int row, Pos3D position, PlayerActor master)
    {
        var bot = master.Host.World.Get<Bots>().Spawn(master.Host, row, position, master);
        bot.JoinSquad(squadType, key);
        return bot;
    }
}
