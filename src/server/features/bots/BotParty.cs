namespace Server;

/// <summary>A matched party on its host, with the bots that fill it up. They come with the first player and stay with those who play on.</summary>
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
            actor.Host.World.Get<Bots>().Spawn(actor.Host, row, start with { fX = start.fX + (index % 2 == 0 ? Spacing : -Spacing) * (index / 2 + 1) }, actor).JoinSquad(squadType, key);
        haveCome = true;
        foreach (var stray in actor.Host.Actors.OfType<Bot>().Where(bot => bot.Master is null))
        {
            stray.Master = actor;
            Bots.HandOver(stray, actor);
        }
    }

    public static void Leave(PlayerActor actor)
    {
        foreach (var bot in actor.Host.Actors.OfType<Bot>().Where(bot => bot.Master == actor))
        {
            bot.Master = actor.Host.Players.FirstOrDefault();
            Bots.HandOver(bot, bot.Master);
        }
    }
}
