/*
 * Measures what a purchase costs without and with its event and compares the two to the coin.
 * Prices pairs an event type with the action that spends, and its keys feed the theory. A case
 * runs Spend on the first server, restarts with just the one event and a fresh account file, and
 * runs Spend again. Results of the requests are not looked at; a purchase that takes no money
 * shows as a full price of zero and fails.
 */
using Server;
using static Tests.GrowthStock;

namespace Tests.Server;

/// <summary>What an event makes cheaper is really paid so. Whatever asks for a price gets a row here.</summary>
public sealed class DiscountTests : ServerTest
{
    private const int Hide = 6307001, ArtifactScroll = 705001, Errands = 311104, DailyDungeon = 4501, TodaysDungeon = 4521;

    /// <summary>
    /// A new row is tested without further work. Names must differ, for a second entry under the
    /// same key silently replaces the first. Requests with a fixed number of materials are filled
    /// up with zeros.
    /// </summary>
    private static readonly Dictionary<string, (E_EVENT_TYPE Event, Action<DiscountTests, ThinClient> Buy)> Prices = new()
    {
        ["composing"] = (E_EVENT_TYPE.ITEM_COMPOSE_COST, static (test, player) =>
            player.Ask<SC_ItemGrowCompose>(new CS_ItemGrowCompose { itemSerialMain = test.Give(RareAxe, Full), itemSerialSub = test.Give(RareAxe, Full) })),
        ["a costume's level"] = (E_EVENT_TYPE.COSTUME_LEVELUP_COST, static (test, player) =>
            player.Ask<SC_ItemGrowLv>(new CS_ItemGrowLv { itemSerialMain = test.Give(StarlightTop), itemSerialMaterialArr = [test.Give(StarlightTop), .. new int[GrowthRules.MostMaterials - 1]] })),
        ["reinforcing a rune"] = (E_EVENT_TYPE.RUNE_REINFORCE_COST, static (test, player) =>
            player.Ask<SC_RuneReinforce>(new CS_RuneReinforce { charNo = test.Hero.Number, itemSerial = test.Give(Hide), numOfMaterials = 1, materialSerials = [test.Give(Hide)] })),
        ["raising an artifact"] = (E_EVENT_TYPE.ARTIFACT_ENCHANT_COST, static (test, player) =>
        {
            // The scrolls are given beforehand so that the request lacks no material and only the
            // money decides.
            test.Give(ArtifactScroll, count: 50);
            player.Ask<SC_CharacterArtifactEnchant>(new CS_CharacterArtifactEnchant { artifactIndex = 1, slotIndex = 1 });
        }
        ),
        ["a mission at once"] = (E_EVENT_TYPE.MISSION_COMPLETE_COST, static (_, player) =>
            player.Ask<SC_MissionComplete>(new CS_MissionComplete { missionIndex = Errands, isForce = 1 })),
        ["today's dungeon again"] = (E_EVENT_TYPE.WEEKDAY_DUNGEON_TODAY_COST, static (_, player) =>
        {
            // Both entries go into the sum that Spend returns, so the first must be free or
            // cheaper by the same share.
            Enter(player, TodaysDungeon, DayOfWeek.Wednesday);
            Enter(player, TodaysDungeon, DayOfWeek.Wednesday);
        }
        ),
        ["another day's dungeon"] = (E_EVENT_TYPE.WEEKDAY_DUNGEON_OTHER_DAYS_COST, static (_, player) => Enter(player, DailyDungeon, DayOfWeek.Monday)),
    };

    public static TheoryData<string> Names => [.. Prices.Keys];

    /// <summary>
    /// Asked anew at each use, so after a restart it is the character of the new world.
    /// </summary>
    private Character Hero => server.Run(static world => world.Players[0].Character);

    [Theory]
    [MemberData(nameof(Names))]
    public void A_price_is_lower_to_the_coin_while_its_event_runs(string name)
    {
        var (type, _) = Prices[name];
        var (index, discount) = server.Run(world => world.Tables.Rows<EventInfoData>().Where(row => row.ContentsType == type).Select(static row => (row.EventIndex, row.ContentsIndex[0])).First());
        // The full price is taken first, and holds only if the event does not run under the
        // default settings.
        var full = Spend(name);
        // The second account file makes Play start with a new character, so nothing bought before
        // changes the price.
        Restart(settings => settings with { Accounts = Path.Combine(folder, "second.db"), BonusEvents = [index] });
        // The discount counts in ten-thousandths and the rest is rounded up: 1001 coins at 3000
        // off are 700.7, so 701. Comparing full > 0 as well keeps 0 against 0 from passing.
        Assert.Equal((true, (long)Math.Ceiling(full * (10_000 - discount) / 10_000m)), (full > 0, Spend(name)));
    }

    private static void Enter(ThinClient player, int map, DayOfWeek day) => player.Ask<SC_WeekDayDungeonStart>(
        new CS_WeekDayDungeonStart { playMapIndex = (uint)map, playDayOfWeek = (byte)day, dayOfWeek = (byte)DayOfWeek.Wednesday });

    /// <summary>
    /// A currency that grew counts as nothing spent: 500 gold gained and 20 cash paid make 20, not
    /// -480.
    /// </summary>
    private long Spend(string name)
    {
        var player = Play(new() { Level = 21, Gold = 1_000_000_000, Cash = 1000 });
        var before = Money();
        Prices[name].Buy(this, player);
        // A mission pays gold at once.
        return before.Zip(Money()).Sum(static money => Math.Max(money.First - money.Second, 0));

        List<long> Money() => server.Run(world => new[] { CurrencyType.Gold, CurrencyType.CharacterCash }.Select(world.Players[0].Character.Balance).ToList());
    }

    private int Give(int item, Func<InvenItem, InvenItem>? change = null, int count = 1) => server.Run(world => Put(world, item, count, change).itemSerial);
}
