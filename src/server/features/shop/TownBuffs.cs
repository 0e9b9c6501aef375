namespace Server;

/// <summary>The buff that a character has got for a stay in a town.</summary>
internal sealed class TownBlessing
{
    public int State { get; set; }
    public DateTime End { get; set; }
}

/// <summary>Who stays in a town for the time of a row of <c>TBL_TOWN_TIME_REWARD</c> may fetch its buff from an NPC.</summary>
internal sealed class TownBuffs : Feature
{
    protected override void Register()
    {
        OnInHost<CS_BuyTownTimeBuff>(Claim);
        When<HostEntered>(entered => Welcome(entered.Actor), order: 1);
        When<HostLeft>(left => left.Actor.Host.State<Earned>().Remove(left.Actor));
        When<Revived>(revived => Bless(revived.Actor));
        Cheat(E_CHEAT_TYPE.BUY_TOWN_TIME_BUFF, OfferByCheat);
    }

    private static void Offer(PlayerActor actor, TownTimeRewardData row)
    {
        if (!actor.Host.Players.Contains(actor))
            return;
        actor.Host.State<Earned>()[actor] = row;
        actor.Send(new SC_TownTimeInfo { mapIndex = row.Mapindex, canBuyTimeSec = row.Time, curTimeSec = row.Time });
    }

    private IEnumerable<TownTimeRewardData> RowsOf(MapHost host) => Tables.Rows<TownTimeRewardData>().Where(row => row.Mapindex == host.Map.SceneID);

    private void Welcome(PlayerActor actor)
    {
        Bless(actor);
        foreach (var row in RowsOf(actor.Host))
            actor.Host.After(TimeSpan.FromSeconds(row.Time), () => Offer(actor, row));
    }

    private void Claim(PlayerActor actor, CS_BuyTownTimeBuff request)
    {
        if (!actor.Host.State<Earned>().Remove(actor, out var row) || Tables.Find<StateData>(row.StateIndex) is not { } buff)
        {
            actor.Send(new SC_BuyTownTimeBuff { result = E_RESULT.FAILED_NOT_EXIST });
            return;
        }

        var blessing = actor.Character.State<TownBlessing>();
        (blessing.State, blessing.End) = (row.StateIndex, Clock.Now.AddSeconds(buff.WorkTime));
        Bless(actor);
        actor.Send(new SC_BuyTownTimeBuff { result = E_RESULT.SUCCESSED, stateIndexVec = [row.StateIndex] });
        World.Raise(new Acted(actor.Character, CONTENTS_ACTION.GET_TOWN_BUFF_COUNT));
    }

    private void Bless(PlayerActor actor)
    {
        if (actor.Character.State<TownBlessing>() is var blessing && blessing.End > Clock.Now && Tables.Find<StateData>(blessing.State) is { } buff)
            World.Get<States>().Apply(actor, buff, actor, until: blessing.End);
    }

    private bool OfferByCheat(Player player, string[] arguments)
    {
        if (player.Actor is not { } actor || RowsOf(actor.Host).MaxBy(row => row.Time) is not { } row)
            return false;
        Offer(actor, row);
        return true;
    }

    private sealed class Earned : Dictionary<PlayerActor, TownTimeRewardData>;
}
