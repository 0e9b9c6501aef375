namespace Server;

/// <summary>Puts bots on hosts for the modes of play that want them, and passes on what their owners' clients report.</summary>
internal sealed class Bots : Feature
{
    /// <summary>Far above the ids of map objects and characters.</summary>
    private const uint FirstId = 0xB000_0000;

    private static readonly TimeSpan TimeDead = TimeSpan.FromSeconds(15);

    protected override void Register()
    {
        OnInHost<CS_BotMove>(Move);
        When<HostEntered>(entered => Show(entered.Actor));
        When<HostLeft>(left => Release(left.Actor));
        When<Died>(died =>
        {
            if (died.Victim is Bot bot)
                bot.Host.After(TimeDead, () => Revive(bot));
        });

        Cheat(E_CHEAT_TYPE.PARTY_BOT_TEST, SpawnByCheat);

        // Nothing here depends on the area or zone that a bot is in.
        Ignore<CS_BotRegion>();
    }

    private bool SpawnByCheat(Player player, string[] arguments)
    {
        if (player.Actor is not { } actor || arguments is not [var text] || !int.TryParse(text, out var index) || Tables.Find<BotData>(index) is null)
            return false;

        Spawn(actor.Host, index, actor.Position, actor);
        return true;
    }

    /// <param name="master">Makes it that player's companion.</param>
    public Bot Spawn(MapHost host, int botIndex, Pos3D position, PlayerActor? master = null)
    {
        var row = Tables.Find<BotData>(botIndex) ?? throw new InvalidDataException($"There is no bot {botIndex}.");
        var id = FirstId;
        while (host.Find(id) is not null)
            id++;

        var bot = host.Add(new Bot(host, id, row) { Position = position, Master = master, Owner = master });
        host.Broadcast(new SC_ActorSpawn { actorInfo = bot.Describe() });
        return bot;
    }

    public static void Dismiss(Bot bot)
    {
        bot.Owner = null;
        bot.Host.Remove(bot);
        bot.Host.Broadcast(new SC_ActorRemove { actorId = bot.Id });
    }

    /// <summary>From now on it thinks in that player's client.</summary>
    public static void HandOver(Bot bot, PlayerActor? owner)
    {
        if (bot.Owner == owner)
            return;

        bot.Owner = owner;
        foreach (var player in bot.Host.Players)
            TellOwner(bot, player, owner);
    }

    public static void TellOwner(Bot bot, PlayerActor player, PlayerActor? owner) =>
        player.Send(new SC_ActorOwnerChange { actorId = bot.Id, ownerUser = owner?.Character.Number ?? 0, coolInfos = [] });

    private static void Show(PlayerActor newcomer)
    {
        var records = newcomer.Host.Actors.OfType<Bot>().Select(bot => bot.Describe()).ToArray();
        if (records.Length > 0)
            newcomer.Send(new SC_ActorListStatic { infoCount = (short)records.Length, staticActorInfo = records, isLast = true });
    }

    private static void Release(PlayerActor leaver)
    {
        foreach (var bot in leaver.Host.Actors.OfType<Bot>().Where(bot => bot.Owner == leaver).ToList())
        {
            if (bot.Master == leaver)
                Dismiss(bot);
            else
                HandOver(bot, null);
        }
    }

    private static void Move(PlayerActor sender, CS_BotMove move)
    {
        if (sender.FindControlled(move.actorId) is not Bot { IsDead: false } bot || !move.currentPos.IsValid || !move.currentDirection.IsValid || !move.targetPos.IsValid)
            return;

        bot.MoveTo(move.currentPos);
        var notice = new SC_BotMove { actorId = bot.Id, currentPos = move.currentPos, currentDirection = move.currentDirection, targetPos = move.targetPos };
        sender.Host.Broadcast(notice, except: sender);
    }

    private static void Revive(Bot bot)
    {
        // After a run's end its companions are hidden, and the light in which they return would stand alone beside the victor.
        if (bot.Host.Find(bot.Id) != bot || bot.Host.Rules is TimedRun { State: RunState.Over })
            return;

        (bot.Health, bot.Position) = (bot.MaxHealth, bot.Master?.Position ?? bot.Position);
        bot.Host.Broadcast(new SC_ActorSpawn { actorInfo = bot.Describe() });
    }
}
