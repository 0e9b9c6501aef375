/*
 * Sells timed buffs for a guild, a realm or the whole world, and keeps them on everyone they are
 * meant for. Buy checks the request, takes the payment, adds a Feast to the one list in the
 * world's state, then informs and buffs the players who are there. Those who come later are
 * reached through events: entering the game, joining a guild, entering a host and reviving all go
 * through RunningFor. It matches feasts to a character by the number that GroupOf works out. A
 * feast carries its own end, so giving the buff again does not prolong it.
 */
namespace Server;

/// <summary>A buff that one player buys for his guild, his realm or everybody. It follows them from map to map until it ends.</summary>
internal sealed class Feasts : Feature
{
    protected override void Register()
    {
        On<CS_PlazaFeastBuy>(Buy);
        WhenInGame(Tell);
        When<GuildEntered>(entered => Welcome(entered.Character));
        When<HostEntered>(entered => Serve(entered.Actor), order: 1);
        When<Revived>(revived => Serve(revived.Actor));
        Updates<RunningFeasts>((_, running) =>
        {
            // The loop runs over a copy, because assigning to a place in a List while it is being
            // enumerated makes the enumeration throw.
            foreach (var (place, feast) in running.List.ToArray().Index())
            {
                // A feast whose row has left the table stays as it is, since BuffOf needs that
                // row.
                if (Tables.Find<PlazaFeastData>(feast.Index) is not null)
                    running.List[place] = feast with { End = Clock.Within(TimeSpan.FromSeconds(BuffOf(feast.Index).WorkTime), feast.End) };
            }
        });
    }

    private List<Feast> RunningFor(Character character)
    {
        var running = World.State<RunningFeasts>().List;
        // Ended feasts are dropped here, on reading, and for the whole world at once. An end equal
        // to the present moment already counts as over.
        running.RemoveAll(feast => feast.End <= Clock.Now);
        // The group is worked out from each feast's own row, so guild 2 is not compared with realm
        // 2.
        return running.FindAll(feast => Tables.Find<PlazaFeastData>(feast.Index) is { } row && feast.Guests == GroupOf(character, row));
    }

    /// <summary>The number of the character's guild or realm; 0 without a guild.</summary>
    private long GroupOf(Character character, PlazaFeastData row) => row.ApplyTarget switch
    {
        ApplyTargetTypes.GUILD => World.Get<Summaries>().Of(character).guildNo,
        ApplyTargetTypes.REALM => (long)character.Realm,
        _ => ServerNames.Domain,
    };

    /// <summary>
    /// Call it only with the index of an existing feast row. RunningFor and Check have made sure of
    /// that for those who use it.
    /// </summary>
    private StateData BuffOf(int feastIndex) => Tables.Find<StateData>(Tables.Find<PlazaFeastData>(feastIndex)!.StateIndex)!;

    private void Buy(Player player, CS_PlazaFeastBuy request)
    {
        var (buyer, row) = (player.Character, Tables.Find<PlazaFeastData>(request.feastIndex));
        var result = Check(buyer, row, request.userCashToUse);

        // The client subtracts the price when it reads this, so the new balances must come after it.
        player.Send(new SC_PlazaFeastBuy { result = result });
        if (result != E_RESULT.SUCCESSED || !World.TryPay(buyer, out _, new Money(row!.PriceType, row.Price)))
            return;

        var words = PlayerText.Sanitize(request.buyingMsg, PlayerText.LongestWish);
        var feast = new Feast(row.Index, GroupOf(buyer, row), Clock.Now.AddSeconds(BuffOf(row.Index).WorkTime), buyer.Name, words);
        World.State<RunningFeasts>().List.Add(feast);
        // Players without a selected character are left out, as they have no group to compare.
        foreach (var guest in World.Players.Where(guest => guest.Selected is { } character && GroupOf(character, row) == feast.Guests))
        {
            guest.Send(feast.Describe());
            // Without an actor there is nobody to carry the buff yet. HostEntered gives it later.
            if (guest.Actor is { } actor)
                Serve(actor, feast);
        }
    }

    /// <summary>
    /// The arms are tried from the top: the missing row must come first, because the others read
    /// it. The cash named by the client has to equal what the server works out from the balance,
    /// and only then is the price itself checked.
    /// </summary>
    private E_RESULT Check(Character buyer, PlazaFeastData? row, int userCashToUse) => row switch
    {
        null => E_RESULT.FAILED_NOT_EXIST,
        _ when GroupOf(buyer, row) == 0 => E_RESULT.FAILED_NOT_EXIST_GUILD,
        _ when RunningFor(buyer).Exists(feast => feast.Index == row.Index) => E_RESULT.FAILED_ALREADY_EXIST,
        _ when userCashToUse != row.GetNeedUserCash(buyer.Balance(CurrencyType.CharacterCash)) => E_RESULT.FAILED_WRONG_INPUT1,
        _ => new Money(row.PriceType, row.Price).Check(buyer),
    };

    private void Tell(Player guest) => RunningFor(guest.Character).ForEach(feast => guest.Send(feast.Describe()));

    /// <summary>A new member takes part in what his guild celebrates.</summary>
    private void Welcome(Character member)
    {
        if (World.PlayerOf(member) is not { } guest)
            return;
        Tell(guest);
        if (guest.Actor is { } actor)
            Serve(actor);
    }

    private void Serve(PlayerActor actor) => RunningFor(actor.Character).ForEach(feast => Serve(actor, feast));

    /// <summary>
    /// The buff lasts until the feast ends, not for a full term. With a WorkTime of 3600 bought at
    /// 12:00, a player who revives at 12:50 has it until 13:00.
    /// </summary>
    private void Serve(PlayerActor actor, Feast feast) => World.Get<States>().Apply(actor, BuffOf(feast.Index), actor, until: feast.End);

    /// <param name="Guests">See <see cref="GroupOf"/>.</param>
    private sealed record Feast(int Index, long Guests, DateTime End, string Buyer, string Words)
    {
        public SC_PlazaFeastOffered Describe() => new() { feastIndex = Index, expireEpoch = ServerClock.ToEpoch(End), buyingCharNick = Buyer, buyingMsg = Words };
    }

    private sealed class RunningFeasts
    {
        public List<Feast> List { get; } = [];
    }
}
