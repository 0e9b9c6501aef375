/*
 * Counts the vigor a character has spent today and derives what is left from the table's maximum.
 * Access to the counts goes through Today, which clears them when the day has changed, so no job
 * has to visit offline characters. Kills reach Spend through Deed events, and Reset sells a refill
 * at a price that depends on the number of refills already bought that day.
 */
namespace Server;

/// <summary>Each kill takes a point of vigor, and a character without any gains less. It returns with the day, or for cash.</summary>
internal sealed class Vigors : Feature
{
    private uint FullVigor => Tables.Rows<VigorConditionData>().Max(row => row.Max);

    protected override void Register()
    {
        On<CS_ResetCharacterVigor>(Reset);
        WhenInGame(Send);
        // Sending is enough to refill, because Send reads through Today, which starts the new
        // day's counts.
        When<DayBegan>(_ => World.Players.Where(player => player.Selected is not null).ToList().ForEach(Send));
        When<Deed>(deed =>
        {
            if (deed.Kind == DeedKind.Killed)
                Spend(deed.Character, (uint)deed.Count);
        });
        Cheat(E_CHEAT_TYPE.VIGOR_REDUCE, Cheats.WithNumber((player, points) => Spend(player.Character, (uint)points)));
        Cheat(E_CHEAT_TYPE.VIGOR_INITRESETCOUNT, (player, _) =>
        {
            Today(player.Character).Resets = 0;
            Send(player);
            return true;
        });
    }

    /// <summary>
    /// First throws when no row matches, so the rows must cover each value from 0 to FullVigor.
    /// </summary>
    public VigorConditionData ConditionOf(Character character) => Tables.Rows<VigorConditionData>().First(row => row.Covers(PointsOf(character)));

    public void Spend(Character character, uint points)
    {
        // Takes no more than is left: with 5 points remaining, a request for 10 spends 5. At 0
        // nothing changes and no message is sent.
        if (Math.Min(points, PointsOf(character)) is not (> 0 and var spent))
            return;

        Today(character).Spent += spent;
        if (World.PlayerOf(character) is { } player)
            Send(player);
    }

    /// <summary>
    /// The Min keeps the unsigned subtraction from wrapping should Spent exceed a maximum that the
    /// table has since lowered.
    /// </summary>
    private uint PointsOf(Character character) => FullVigor - Math.Min(Today(character).Spent, FullVigor);

    private VigorOfDay Today(Character character)
    {
        var vigor = character.State<VigorOfDay>();
        // Spent and Resets belong to the stored day, so all three change together.
        if (vigor.Day != Clock.Day)
            (vigor.Day, vigor.Spent, vigor.Resets) = (Clock.Day, 0, 0);
        return vigor;
    }

    private void Send(Player player) => player.Send(new SC_CharacterVigor { vigor = PointsOf(player.Character), resetCount = Today(player.Character).Resets });

    private void Reset(Player player, CS_ResetCharacterVigor request)
    {
        var (character, vigor) = (player.Character, Today(player.Character));
        var result = Check(character, vigor, request);
        // TryPay runs only after Check has agreed, and it replaces the result. The counts change
        // only once the payment has gone through.
        if (result == E_RESULT.SUCCESSED
            && World.TryPay(character, out result, new Money(E_PRICE_TYPE.CHAR_CASH, request.reqUseCharCash), new Money(E_PRICE_TYPE.USER_CASH, request.reqUseUserCash)))
            (vigor.Spent, vigor.Resets) = (0, vigor.Resets + 1);
        player.Send(Currencies.WithTotals(character, new SC_ResetCharacterVigor { eResult = result, charNo = character.Number }));
        Send(player);
    }

    /// <summary>Diamonds pay only for what the character's own cash does not.</summary>
    private E_RESULT Check(Character character, VigorOfDay vigor, CS_ResetCharacterVigor request)
    {
        if (request.charNo != character.Number)
            return E_RESULT.FAILED_NOT_EXIST_CHARACTER;
        // Rows are looked up by the number of the coming reset, so the first of the day uses row
        // 1. When no row is left, the day's resets are used up.
        if (vigor.Spent == 0 || Tables.Find<VigorResetData>(vigor.Resets + 1) is not { } price)
            return E_RESULT.FAILED_PROHIBIT;

        // The client must send exactly this split: at a cost of 50 with 30 of the character's
        // cash, it has to ask for 30 and 20.
        var cash = Math.Min(price.Cost, character.Balance(CurrencyType.CharacterCash));
        return request.reqUseCharCash == cash && request.reqUseUserCash == price.Cost - cash ? E_RESULT.SUCCESSED : E_RESULT.FAILED_RESET_VIGOR_PRICE;
    }

    private sealed class VigorOfDay : DayCounts
    {
        public uint Spent { get; set; }
        public uint Resets { get; set; }
    }
}
