namespace Server;

/// <summary>
/// A matched party on its host, with the bots that fill it up. They come with the first player and stay with those who play on,
/// and one more takes the place of a player who has left, or who does not come back in time after a lost connection.
/// </summary>
/// <param name="key">The party's join key.</param>
/// <param name="rows">Of the bots.</param>
internal sealed class BotParty(E_SQUAD_TYPE squadType, long key, IEnumerable<int> rows)
{
    /// <summary>How far apart the bots appear.</summary>
    private const float Spacing = 1.5f;

    private static readonly TimeSpan TimeToReturn = TimeSpan.FromSeconds(20);

    private readonly Dictionary<long, Bot> substitutes = [];
    private bool haveCome;

    /// <summary>Of the bots that come with the first player.</summary>
    public List<int> Rows { get; } = [.. rows];

    public void Join(PlayerActor actor, Pos3D start)
    {
        actor.JoinSquad(squadType, key);
        if (substitutes.Remove(actor.Character.Number, out var substitute))
            Bots.Dismiss(substitute);
        foreach (var (index, row) in (haveCome ? [] : Rows).Index())
            Add(row, start with { fX = start.fX + (index % 2 == 0 ? Spacing : -Spacing) * (index / 2 + 1) }, actor);
        haveCome = true;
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

    /// <summary>For a member who has left, or does not come.</summary>
    public void Replace(MapHost host, Character absent)
    {
        if (host.Rules is TimedRun { State: RunState.Over } || host.Players.FirstOrDefault() is not { } heir
            || substitutes.ContainsKey(absent.Number) || host.Players.Any(player => player.Character.Number == absent.Number))
        {
            return;
        }

        foreach (var row in ChooseFor(host.World, absent, host.Actors.OfType<Bot>().Select(static bot => bot.Row.Index)))
            substitutes[absent.Number] = Add(row, heir.Position with { fX = heir.Position.fX + Spacing }, heir);
    }

    /// <summary>The row of the bot that suits him best, unless all are there.</summary>
    public static IEnumerable<int> ChooseFor(World world, Character absent, IEnumerable<int> present) => world.Get<Matcher>().ChooseBots([absent]).Except(present).Take(1);

    private Bot Add(int row, Pos3D position, PlayerActor master)
    {
        var bot = master.Host.World.Get<Bots>().Spawn(master.Host, row, position, master);
        bot.JoinSquad(squadType, key);
        return bot;
    }
}
