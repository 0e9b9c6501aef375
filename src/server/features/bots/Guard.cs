namespace Server;

/// <summary>
/// A bot that walks a beat at a camp and attacks the monsters that come near. An owned bot joins its owner's fights wherever they
/// are, and in a camp only one's own bots are seen. So each player in the camp is told that it is his, until he leaves.
/// </summary>
internal sealed class Guard(Bot bot, Pos3D[] beat)
{
    private const float Sight = 6, Leash = 12, Arrival = 1.5f;

    private static readonly TimeSpan Tick = TimeSpan.FromSeconds(0.5), Halt = TimeSpan.FromSeconds(4);

    /// <summary>Who was told that it is his. The first one's client moves it.</summary>
    private List<PlayerActor> owners = [];
    private int goal;
    private DateTime leavesAt;
    private Monster? enemy;

    /// <summary>The map's bot positions that name the same bot are one guard's beat.</summary>
    public static void PostAll(MapHost host)
    {
        var places = host.World.Tables.Rows<MapObjectData>(host.Map).Where(place => place.MapObjectType == MapObjectData.DataType.PlayerBotPos);
        foreach (var post in places.OrderBy(place => place.ID).GroupBy(place => place.ObjectID, place => place.Position.ToPos3D()))
            host.Every(Tick, new Guard(host.World.Get<Bots>().Spawn(host, post.Key, post.First()), [.. post]).Think);
    }

    private void Think()
    {
        if (bot.IsDead)
            return;

        if (enemy is null || enemy.IsDead || DistanceFromBeat(enemy) > Leash)
            enemy = bot.Host.Actors.OfType<Monster>().FirstOrDefault(IsIntruder);
        HandOver([.. bot.Host.Players.Where(player => player == enemy?.Owner || Areas.IsInCamp(player)).OrderByDescending(player => player == enemy?.Owner)]);
        if (enemy is null)
            Patrol();
        else
            Send(enemy.Position, enemy.Id);
    }

    private bool IsIntruder(Monster monster) => !monster.IsDead && DistanceFromBeat(monster) <= Sight && bot.IsEnemyOf(monster);

    private float DistanceFromBeat(Actor actor) => beat.Min(point => point.DistanceTo(actor.Position));

    private void HandOver(List<PlayerActor> players)
    {
        // When its first owner leaves, it is taken from all.
        if (bot.Owner is null)
            owners.Clear();
        foreach (var player in owners.Except(players))
            Bots.TellOwner(bot, player, owner: null);
        foreach (var player in players.Except(owners))
            Bots.TellOwner(bot, player, player);
        (owners, bot.Owner) = (players, players.FirstOrDefault());
    }

    private void Patrol()
    {
        var now = bot.Host.World.Clock.Now;
        Vitals.Heal(bot, bot.MaxHealth);
        if (bot.Position.DistanceTo(beat[goal]) <= Arrival)
        {
            if (now >= leavesAt)
                goal = (goal + 1) % beat.Length;
            return;
        }

        leavesAt = now + Halt;
        Send(beat[goal], 0);
        if (bot.Owner is null)
            bot.Position = bot.Position.Towards(beat[goal], bot.GetValue(StatusData.StatusTypes.MovingSpeed) * (float)Tick.TotalSeconds);
    }

    private void Send(Pos3D place, uint targetId) =>
        bot.Host.Broadcast(new SC_ActorMove { actorId = bot.Id, pos = bot.Position, posTarget = place, targetActorId = targetId });
}
