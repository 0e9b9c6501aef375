namespace Server;

/// <summary>One group in one dungeon: each cleared zone opens its gate, and the last ends the run.</summary>
/// <param name="key">The join key of a party; 0 for one player.</param>
/// <param name="bots">The rows of the bots that fill the party up.</param>
internal sealed class DungeonRun(IndunRuleData rule, long key, int[] bots) : TimedRun
{
    /// <summary>How far apart the bots appear.</summary>
    private const float Spacing = 1.5f;

    public IndunRuleData Rule => rule;

    private bool IsParty => rule.IndunType == IndunTypes.Party;

    public override void OnEntered(PlayerActor actor)
    {
        if (State == RunState.Over)
            return;
        var isFirst = State == RunState.Waiting;
        Resume();
        actor.Send(new SC_FieldInfo { state = IsParty ? FIELD_STATE.INDUN_ELITE : FIELD_STATE.INDUN_NORMAL });
        foreach (var zone in Host.Actors.OfType<Monster>().Select(monster => monster.Zone).Distinct().Where(zone => zone.IsCleared))
            actor.Send(zone.DescribeCleared(TimeSpan.Zero));
        Guide(actor);
        if (IsParty)
            JoinParty(actor, isFirst);
    }

    /// <summary>The bots stay with those who play on.</summary>
    public override void OnLeft(PlayerActor actor)
    {
        base.OnLeft(actor);
        foreach (var bot in Host.Actors.OfType<Bot>().Where(bot => bot.Master == actor))
        {
            bot.Master = Host.Players.FirstOrDefault();
            Bots.HandOver(bot, bot.Master);
        }
    }

    public override void OnWaveCleared(SpawnZone zone, int wave)
    {
        if (zone.IsCleared)
            World.Get<MapEvents>().InvokeCleared(zone);
        base.OnWaveCleared(zone, wave);
    }

    protected override void OnEnded(RunEnd end)
    {
        Host.Broadcast(new SC_FieldInfo { state = FIELD_STATE.INDUN_IDLE });
        foreach (var actor in Host.Players.ToList())
            actor.Send(World.Get<Dungeons>().Clear(actor.Character, rule, (int)Elapsed.TotalSeconds, FiguresOf(actor.Character).Dealt));
    }

    /// <summary>The dungeon's own quest leads through its zones, unless another one that brought the player here does.</summary>
    private void Guide(PlayerActor actor)
    {
        var guide = World.Tables.Rows<QuestGroupData>().FirstOrDefault(group => group.QuestType == QUEST_TYPE.DUNGEON && group.RefMapIndex == rule.RefMapIndex);
        if (guide is not null && !World.Get<Dungeons>().ServesQuest(actor.Character, rule))
            World.Get<Quests>().Begin(actor.Player, guide.QuestGroupIndex);
    }

    private void JoinParty(PlayerActor actor, bool isFirst)
    {
        actor.JoinSquad(E_SQUAD_TYPE.DUNGEON_SUQAD, key);
        foreach (var (index, row) in (isFirst ? bots : []).Index())
            World.Get<Bots>().Spawn(Host, row, Start with { fX = Start.fX + (index % 2 == 0 ? Spacing : -Spacing) * (index / 2 + 1) }, actor).JoinSquad(E_SQUAD_TYPE.DUNGEON_SUQAD, key);
        foreach (var stray in Host.Actors.OfType<Bot>().Where(bot => bot.Master is null))
        {
            stray.Master = actor;
            Bots.HandOver(stray, actor);
        }
    }
}
