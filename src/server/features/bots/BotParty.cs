namespace Server;

/// <summary>
/// A matched party on its host, with the bots that fill it up. They come with the first player and stay with those who play on,
/// and one more takes the place of a player who has left.
/// </summary>
/// <param name="key">The party's join key.</param>
/// <param name="rows">Of the bots.</param>
internal sealed class BotParty(E_SQUAD_TYPE squadType, long key, int[] rows)
{
    /// <summary>How far apart the bots appear.</summary>
    private const float Spacing = 1.5f;

    private bool haveCome;

    public void Join(PlayerActor actor, Pos3D start)
    {
        actor.JoinSquad(squadType, key);
        foreach (var (index, row) in (haveCome ? [] : rows).Index())
            Add(row, start with { fX = start.fX + (index % 2 == 0 ? Spacing : -Spacing) * (index / 2 + 1) }, actor);
        haveCome = true;
        foreach (var stray in actor.Host.Actors.OfType<Bot>().Where(bot => bot.Master is null))
        {
            stray.Master = actor;
            Bots.HandOver(stray, actor);
        }
    }

    public void Leave(PlayerActor actor, bool isOver)
    {
        var (heir, bots) = (actor.Host.Players.FirstOrDefault(), actor.Host.Actors.OfType<Bot>().ToList());
        foreach (var bot in bots.Where(bot => bot.Master == actor))
        {
            bot.Master = heir;
            Bots.HandOver(bot, heir);
        }

        // Who has lost the connection may come back.
        if (heir is null || isOver || actor.Player.IsLoggingOut)
            return;

        var choice = actor.Host.World.Get<Matcher>().ChooseBots([actor.Character]).Where(row => !bots.Exists(bot => bot.Row.Index == row));
        foreach (var row in choice.Take(1))
            Add(row, heir.Position with { fX = heir.Position.fX + Spacing }, heir);
    }

    private void Add(int row, Pos3D position, PlayerActor master) =>
        master.Host.World.Get<Bots>().Spawn(master.Host, row, position, master).JoinSquad(squadType, key);
}
