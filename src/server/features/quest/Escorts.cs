using static QUEST_TARGET;

namespace Server;

/// <summary>The bot that each player on a host escorts.</summary>
internal sealed class EscortedBots : Dictionary<PlayerActor, Bot>;

/// <summary>
/// The escort steps of quests. Their targets are the bot, then the map objects: the start for <c>ESCORT_START</c>, start and end for
/// <c>ESCORT_MOVE</c>, the end for <c>ESCORT_END</c>. Nothing is stored: who comes back finds the bot at the start again.
/// </summary>
internal sealed class Escorts : Feature
{
    /// <summary>The bot waits for a player who is farther away.</summary>
    private const float Leash = 14;

    private static readonly TimeSpan Tick = TimeSpan.FromSeconds(0.5);

    private Quests Quests => World.Get<Quests>();

    protected override void Register()
    {
        When<HostOpened>(opened =>
        {
            if (Tables.Rows<MapObjectData>(opened.Host.Map).Any(place => place.MapObjectType == MapObjectData.DataType.EscortBotStartPos))
                opened.Host.Every(Tick, () => opened.Host.Players.ToList().ForEach(Think));
        });

        // The bot leaves with its master.
        When<HostLeft>(left => left.Actor.Host.State<EscortedBots>().Remove(left.Actor));
    }

    private void Think(PlayerActor player)
    {
        var step = Quests.CurrentSteps(player.Character)
            .FirstOrDefault(step => step.TargetType is >= ESCORT_START and <= ESCORT_EVENT && step.RefMapIndex == player.Host.Map.SceneID);
        if (step is null && player.Host.State<EscortedBots>().Remove(player, out var idle))
            Bots.Dismiss(idle);
        if (step is not (null or { TargetType: ESCORT_EVENT }) && Lead(player, step))
            Quests.Count(player.Character, step.TargetType, other => other == step);
    }

    /// <summary>The bot stands at the start and at the end until the player is there too, and leads him from one to the other. True when that is done.</summary>
    private bool Lead(PlayerActor player, QuestRawData step)
    {
        var (host, isMove) = (player.Host, step.TargetType == ESCORT_MOVE);
        if (!host.State<EscortedBots>().TryGetValue(player, out var bot))
            host.State<EscortedBots>()[player] = bot = World.Get<Bots>().Spawn(host, step.Targets[0], PointOf(host, step, 1), player);

        var place = PointOf(host, step, isMove ? 2 : 1);
        var goal = !isMove || bot.Position.DistanceTo(player.Position) <= Leash ? place : bot.Position;
        player.Send(new SC_QuestHint { questIndex = (uint)step.QuestIndex, targetType = step.TargetType, actorId = bot.Id });
        host.Broadcast(new SC_ActorMove { actorId = bot.Id, pos = bot.Position, posTarget = goal });
        return isMove
            ? !bot.IsDead && bot.Position.DistanceTo(place) <= Tables.Config(Keys.QuestArriveDistBot).FloatValue
            : player.Position.DistanceTo(place) <= Tables.Config(Keys.QuestArriveDistPlayer).FloatValue;
    }

    private Pos3D PointOf(MapHost host, QuestRawData step, int entry) =>
        Tables.Rows<MapObjectData>(host.Map).First(place => host.IndexOf(place.ID) == step.Targets[entry]).Position.ToPos3D();
}
