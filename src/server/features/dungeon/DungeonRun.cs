namespace Server;

/// <summary>One group in one dungeon: each cleared zone opens its gate, and the last ends the run.</summary>
/// <param name="key">The join key of a party; 0 for one player.</param>
/// <param name="bots">The rows of the bots that fill the party up.</param>
internal sealed class DungeonRun(IndunRuleData rule, long key, int[] bots) : TimedRun
{
    public IndunRuleData Rule => rule;

    public override BotParty Party { get; } = new(E_SQUAD_TYPE.DUNGEON_SUQAD, key, bots);

    public override (IndunRuleData, E_INDUN_ENTRY_MODE)? WayBack => IsParty ? (rule, Dungeons.ModeOf(rule)) : null;

    private bool IsParty => rule.IndunType is IndunTypes.Party or IndunTypes.HolyWar;

    public override void OnEntered(PlayerActor actor)
    {
        Resume();
        actor.Send(new SC_FieldInfo { state = IsParty ? FIELD_STATE.INDUN_ELITE : FIELD_STATE.INDUN_NORMAL });
        foreach (var zone in Host.Actors.OfType<Monster>().Select(monster => monster.Zone).Distinct().Where(zone => zone.IsCleared))
            actor.Send(zone.DescribeCleared(TimeSpan.Zero));
        World.Get<Dungeons>().Guide(actor, rule);
        if (IsParty)
            Party.Join(actor, Start);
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
        PayAll(character => [World.Get<Dungeons>().Clear(character, rule, (int)Elapsed.TotalSeconds, FiguresOf(character).Dealt)]);
    }
}
