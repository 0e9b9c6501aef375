namespace Server;

/// <summary>Who stays in a town for the time of a row of <c>TBL_TOWN_TIME_REWARD</c> may fetch its buff from an NPC.</summary>
internal sealed class TownBuffs : Feature
{
    protected override void Register()
    {
        OnInHost<CS_BuyTownTimeBuff>(Claim);
        When<HostEntered>(entered => Welcome(entered.Actor), order: 1);
        Cheat(E_CHEAT_TYPE.BUY_TOWN_TIME_BUFF, OfferByCheat);
    }

    private static void Offer(PlayerActor actor, TownTimeRewardData row)
    {
        if (!actor.Host.Players.Contains(actor))
            return;
        actor.Host.State<Earned>()[actor.Character.Number] = row;
        actor.Send(new SC_TownTimeInfo { mapIndex = row.Mapindex, canBuyTimeSec = row.Time, curTimeSec = row.Time });
    }

    private IEnumerable<TownTimeRewardData> RowsOf(MapHost host) => Tables.Rows<TownTimeRewardData>().Where(row => row.Mapindex == host.Map.SceneID);

    private void Welcome(PlayerActor actor)
    {
        foreach (var row in RowsOf(actor.Host))
            actor.Host.After(TimeSpan.FromSeconds(row.Time), () => Offer(actor, row));
    }

    private void Claim(PlayerActor actor, CS_BuyTownTimeBuff request)
    {
        if (!actor.Host.State<Earned>().Remove(actor.Character.Number, out var row) || Tables.Find<StateData>(row.StateIndex) is not { } buff)
        {
            actor.Send(new SC_BuyTownTimeBuff { result = E_RESULT.FAILED_NOT_EXIST });
            return;
        }

        World.Get<LastingBuffs>().Give(actor, buff);
        actor.Send(new SC_BuyTownTimeBuff { result = E_RESULT.SUCCESSED, stateIndexVec = [row.StateIndex] });
        World.Raise(new Acted(actor.Character, CONTENTS_ACTION.GET_TOWN_BUFF_COUNT));
    }

    private bool OfferByCheat(Player player, string[] arguments)
    {
        if (player.Actor is not { } actor || RowsOf(actor.Host).MaxBy(row => row.Time) is not { } row)
            return false;
        Offer(actor, row);
        return true;
    }

    /// <summary>By character number: a lost connection costs nobody his buff.</summary>
    private sealed class Earned : Dictionary<long, TownTimeRewardData>;
}
