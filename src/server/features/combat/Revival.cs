namespace Server;

/// <param name="PaidWith"><see cref="ResurrectCostType.NONE"/> where it cost nothing.</param>
internal sealed record Revived(PlayerActor Actor, ResurrectCostType PaidWith);

/// <summary>A dead character stands up at its camp for nothing, or on the spot for a price that rises while it keeps dying.</summary>
internal sealed class Revival : Feature
{
    private RevivalPrices Prices => field ??= new(Tables.Find<CommonConfigData>);

    protected override void Register()
    {
        OnInHost<CS_CharacterResurrect>(Revive);
        When<RegionEntered>(static entered =>
        {
            if (Areas.IsInCamp(entered.Actor))
                StartAnew(entered.Actor);
        });
    }

    /// <summary>The next revival costs what the first did. The client counts anew at the same moments: in a camp and before a round.</summary>
    public static void StartAnew(PlayerActor actor) => actor.Revivals = actor.Revivals with { InRow = 0 };

    /// <summary>The revivals on the spot that count towards the price and the limit of the next.</summary>
    public int InRow(PlayerActor actor) => actor.Host.Rules.RevivalsOf(actor) ?? (Clock.Now < actor.Revivals.Last.AddSeconds(Prices.PenaltySeconds) ? actor.Revivals.InRow : 0);

    /// <summary>Whether he may stand up on the spot once more for nothing.</summary>
    public bool IsFreeOnTheSpot(PlayerActor actor) => InRow(actor) < actor.Host.Rules.FreeRevivals;

    /// <summary>Whether the place lets him stand up on the spot once more, for its price.</summary>
    public bool IsAllowedOnTheSpot(PlayerActor actor) => !World.Get<Infiltrations>().IsCaught(actor)
        && (actor.Host.Rules.RevivalLimit ?? Prices.GetLimit(actor.Host.Map.Type)) is var limit && (limit == RevivalPrices.NoLimit || PaidInRow(actor) < limit);

    /// <summary>He lives again, with all his health.</summary>
    public void StandUp(PlayerActor actor, ResurrectPos place, ResurrectCostType paidWith)
    {
        var isOnTheSpot = place == ResurrectPos.CURR_POS;
        actor.Revivals = (isOnTheSpot ? InRow(actor) + 1 : 0, Clock.Now);
        if (!isOnTheSpot)
        {
            var point = place == ResurrectPos.NEAREST_REVIVE_POS ? actor.Host.Rules.RevivePointOf(actor) : actor.Host.Rules.CampOf(actor);
            actor.Position = World.Get<Hosts>().FreePlaceAt(actor.Host, point);
        }
        actor.Health = actor.MaxHealth;
        actor.Cooldowns.Clear();
        actor.Host.Broadcast(new SC_CharacterResurrectHost
        {
            charNo = actor.Character.Number,
            currentHP = actor.Health,
            currentPos = actor.Position,
            isRegionCleared = !isOnTheSpot,
        });
        World.Get<Equipment>().TellCooldowns(actor);
        World.Raise(new Revived(actor, paidWith));
    }

    private int PaidInRow(PlayerActor actor) => Math.Max(0, InRow(actor) - actor.Host.Rules.FreeRevivals);

    private void Revive(PlayerActor actor, CS_CharacterResurrect request)
    {
        var isPaid = request.pos == ResurrectPos.CURR_POS && !IsFreeOnTheSpot(actor);
        var result = !actor.IsDead ? E_RESULT.FAILED_INVALID_USER_HOST_STATE
            : isPaid ? Pay(actor, request.costType)
            : actor.Host.Rules.CheckRevival(actor);
        actor.Send(Currencies.WithTotals(actor.Character, new SC_CharacterResurrect { result = result }));
        if (result != E_RESULT.SUCCESSED)
            return;

        StandUp(actor, request.pos, isPaid ? request.costType : ResurrectCostType.NONE);
    }

    private E_RESULT Pay(PlayerActor actor, ResurrectCostType costType)
    {
        if (costType == ResurrectCostType.SIEGEWAR_TICKET)
            return actor.Host.Rules.TakeRevivalTicket(actor);

        var (scene, inRow) = (actor.Host.Map.Type, PaidInRow(actor));
        if (!IsAllowedOnTheSpot(actor))
            return E_RESULT.FAILED_PROHIBIT;

        if (costType == ResurrectCostType.STATE)
            return actor.Host.Rules.TryPayRevival(actor) ? E_RESULT.SUCCESSED : E_RESULT.FAILED_PROHIBIT;

        var tickets = actor.Host.Rules.RevivalTickets ?? Prices.GetTickets(scene, inRow);
        Cost? cost = costType switch
        {
            ResurrectCostType.CASH => new Money(E_PRICE_TYPE.CASH, actor.Host.Rules.RevivalCash ?? Prices.GetCash(scene, tickets, inRow)),
            ResurrectCostType.ITEM => new ItemCost(RevivalPrices.TicketItemIndex, tickets),
            _ => null,
        };
        if (cost is null)
            return E_RESULT.FAILED_WRONG_INPUT1;
        if (World.TryPay(actor.Character, out var result, cost) && costType == ResurrectCostType.ITEM)
            World.Raise(new Deed(actor.Character, DeedKind.UsedItem, RevivalPrices.TicketItemIndex, tickets));
        return result;
    }
}
