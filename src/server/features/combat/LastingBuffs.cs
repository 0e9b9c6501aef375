namespace Server;

/// <summary>When the character's buffs end that follow it, by state.</summary>
internal sealed class BuffEnds
{
    public Dictionary<int, DateTime> ByState { get; } = [];
}

/// <summary>Buffs that follow a character to other maps, through its death, and into its next session.</summary>
internal sealed class LastingBuffs : Feature
{
    public void Give(PlayerActor actor, StateData buff)
    {
        actor.Character.State<BuffEnds>().ByState[buff.Index] = Clock.Now.AddSeconds(buff.WorkTime);
        Restore(actor);
    }

    protected override void Register()
    {
        When<HostEntered>(entered => Restore(entered.Actor), order: 1);
        When<Revived>(revived => Restore(revived.Actor));
    }

    private void Restore(PlayerActor actor)
    {
        var ends = actor.Character.State<BuffEnds>().ByState;
        foreach (var (index, end) in ends.ToList())
        {
            if (end <= Clock.Now || Tables.Find<StateData>(index) is not { } buff)
            {
                ends.Remove(index);
                continue;
            }

            World.Get<States>().Apply(actor, buff, actor, until: ends[index] = Clock.Within(TimeSpan.FromSeconds(buff.WorkTime), end));
        }
    }
}
