/*
 * Offers a buff to players who stay long enough in a town. Welcome starts a timer for each row of
 * the town when a player enters, and Offer notes the row in the character's TownBuffsDue once its
 * time is up. Claim takes that note away again and gives the buff.
 */
namespace Server;

/// <summary>By town, the row whose buff a character may fetch there. It waits until he does.</summary>
internal sealed class TownBuffsDue : Dictionary<int, int>;

/// <summary>Who stays in a town for the time of a row of <c>TBL_TOWN_TIME_REWARD</c> may fetch its buff from an NPC.</summary>
internal sealed class TownBuffs : Feature
{
    protected override void Register()
    {
        OnInHost<CS_BuyTownTimeBuff>(Claim);
        When<HostEntered>(entered => Welcome(entered.Actor), order: 1);
        Cheat(E_CHEAT_TYPE.BUY_TOWN_TIME_BUFF, OfferByCheat);
    }

    /// <summary>
    /// Also called by timers, when the player may already have left the host; then nothing is noted
    /// or sent.
    /// </summary>
    private static void Offer(PlayerActor actor, TownTimeRewardData row)
    {
        if (!actor.Host.Players.Contains(actor))
            return;
        // There is one entry per town, so a later offer replaces one not yet fetched: after rows
        // of 10 and 30 minutes, only the second waits.
        actor.Character.State<TownBuffsDue>()[row.Mapindex] = row.Index;
        actor.Send(new SC_TownTimeInfo { mapIndex = row.Mapindex, canBuyTimeSec = row.Time, curTimeSec = row.Time });
    }

    private IEnumerable<TownTimeRewardData> RowsOf(MapHost host) => Tables.Rows<TownTimeRewardData>().Where(row => row.Mapindex == host.Map.SceneID);

    private void Welcome(PlayerActor actor)
    {
        var due = actor.Character.State<TownBuffsDue>().GetValueOrDefault(actor.Host.Map.SceneID);
        foreach (var row in RowsOf(actor.Host))
        {
            // A buff still waiting from an earlier visit is offered again at once. The other rows
            // are timed from this entry, so time from earlier visits does not count.
            if (row.Index == due)
                Offer(actor, row);
            else
                actor.Host.After(TimeSpan.FromSeconds(row.Time), () => Offer(actor, row));
        }
    }

    private void Claim(PlayerActor actor, CS_BuyTownTimeBuff request)
    {
        // Remove both tests for the offer and uses it up, so a second request finds nothing until
        // the next offer.
        if (!actor.Character.State<TownBuffsDue>().Remove(actor.Host.Map.SceneID, out var index)
            || RowsOf(actor.Host).FirstOrDefault(row => row.Index == index) is not { } row || Tables.Find<StateData>(row.StateIndex) is not { } buff)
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
        // Picks the town's row with the longest time, and fails for a player without an actor.
        if (player.Actor is not { } actor || RowsOf(actor.Host).MaxBy(row => row.Time) is not { } row)
            return false;
        Offer(actor, row);
        return true;
    }
}
