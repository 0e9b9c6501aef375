namespace Server;

/// <summary>When the character's buffs end that follow it, by state.</summary>
internal sealed class BuffEnds
{
    public Dictionary<int, DateTime> ByState { get; } = [];

    /// <summary>How long each was to last when it was given, as several drinks add up. An end further ahead comes of a wrong clock.</summary>
    public Dictionary<int, TimeSpan> Lengths { get; } = [];
}

/// <summary>Buffs that follow a character to other maps, through its death, and into its next session.</summary>
internal sealed class LastingBuffs : Feature
{
    /// <param name="isAdded">To what is left of the same buff: the player has paid for both.</param>
    public void Give(PlayerActor actor, StateData buff, bool isAdded = false)
    {
        var (ends, now) = (actor.Character.State<BuffEnds>(), Clock.Now);
        var left = isAdded && ends.ByState.TryGetValue(buff.Index, out var end) && end > now ? end - now : TimeSpan.Zero;
        ends.ByState[buff.Index] = now + (ends.Lengths[buff.Index] = left + TimeSpan.FromSeconds(buff.WorkTime));
        Restore(actor);
    }

    protected override void Register()
    {
        When<HostEntered>(entered => Restore(entered.Actor), order: 1);
        When<Revived>(revived => Restore(revived.Actor));
    }

    private void Restore(PlayerActor actor)
    {
        var (ends, lengths) = (actor.Character.State<BuffEnds>().ByState, actor.Character.State<BuffEnds>().Lengths);
        foreach (var (index, end) in ends.ToList())
        {
            if (end <= Clock.Now || Tables.Find<StateData>(index) is not { } buff)
            {
                ends.Remove(index);
                continue;
            }

            World.Get<States>().Apply(actor, buff, actor, until: ends[index] = Clock.Within(lengths.GetValueOrDefault(index, TimeSpan.FromSeconds(buff.WorkTime)), end));
        }
    }
}
