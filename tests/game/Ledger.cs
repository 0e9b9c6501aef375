/*
 * Keeps two books on the hero, one of what he gained and one of what he spent, each summed by
 * thing and by source. Follow hooks into the world's rewards and deeds and has to be called before
 * the play that is to be counted. Describe then joins both books by the name of the thing and
 * compares them with what he still holds. This works only because Name and the currency names give
 * the same text on both sides.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text;
using Server;

namespace Tests;

/// <summary>What came in by reason, and what went out by the feature that took it.</summary>
internal sealed class Ledger
{
    private readonly Dictionary<(string What, string From), long> gained = [], spent = [];

    public void Follow(global::Server.World world)
    {
        var hero = world.Players[0].Character;
        world.AddFiller((Character character, ref RewardToInvenResult result) =>
        {
            if (character != hero)
                return;
            foreach (var reward in result.rewardInvenItemUnmergeArr.Concat(result.rewardInvenWithoutItemArr))
                Add(gained, (Name(world, reward), $"{result.rewardWhy}"), reward.amount);
        });
        world.AddListener<Deed>(deed =>
        {
            if (deed.Character != hero)
                return;
            // Spender takes the nearest class derived from Feature on the call stack, so the deed
            // has to be raised while that feature's code is still running. If there is none, the
            // source is "?".
            if (deed.Kind == DeedKind.Spent)
                Add(spent, ($"{(CurrencyType)deed.Subject}", Spender()), deed.Count);
            else if (deed.Kind is DeedKind.UsedItem or DeedKind.SoldItem)
                Add(spent, (Name(world, Reward.Of(E_REWARD_TYPE.ITEM, 1, deed.Subject)), $"{deed.Kind}"), deed.Count);
        }, order: 0);
    }

    public string Describe(Character hero)
    {
        var text = new StringBuilder("\n");
        // Ordinal order puts items first, as their names begin with a digit, and compares the
        // numbers as text: 1000 comes before 200.
        foreach (var what in gained.Keys.Concat(spent.Keys).Select(static key => key.What).Distinct().Order(StringComparer.Ordinal))
        {
            // What is missing from the account: with 10 gained, 3 spent and 5 left, 2 went as
            // material. It is shown only for items and only above zero; things held before Follow
            // lower it.
            var used = Total(gained, what) - Total(spent, what) - Left(hero, what);
            text.AppendLine(CultureInfo.InvariantCulture, $"{what}: in {Sum(gained, what)}; out {Sum(spent, what)}{(char.IsDigit(what[0]) && used > 0 ? $", as material {used}" : "")}; left {Left(hero, what)}");
        }
        return text.ToString();
    }

    private static long Total(Dictionary<(string What, string From), long> book, string what) => book.Where(pair => pair.Key.What == what).Sum(static pair => pair.Value);

    private static string Sum(Dictionary<(string What, string From), long> book, string what)
    {
        var parts = book.Where(pair => pair.Key.What == what).OrderByDescending(static pair => pair.Value).ToList();
        return $"{Total(book, what)} ({string.Join(", ", parts.Select(static pair => $"{pair.Key.From} {pair.Value}"))})";
    }

    /// <summary>
    /// Reads the name back: a currency gives its balance, a leading item number the sum over all
    /// stacks, such as 20 + 5 = 25. Gear and tickets are neither and give 0.
    /// </summary>
    private static long Left(Character hero, string what) => Enum.TryParse<CurrencyType>(what, out var currency) ? hero.Balance(currency)
        : int.TryParse(what.Split(' ')[0], out var item) ? hero.State<Bag>().Items.Where(held => held.dwItemIndex == item).Sum(static held => held.wStackCnt)
        : 0;

    private static void Add(Dictionary<(string, string), long> book, (string, string) key, long amount) => book[key] = book.GetValueOrDefault(key) + amount;

    /// <summary>
    /// Coins, character cash and honour are mapped by hand because their names differ from the
    /// currency's by more than underscores and case, which is all that the last case evens out. A
    /// type without a matching currency keeps its own name.
    /// </summary>
    private static string Name(global::Server.World world, Reward reward) => reward.type switch
    {
        E_REWARD_TYPE.ITEM => world.Tables.Find<ItemRawData>(reward.refIndex) is { } row && row.Type != E_ITEM_TYPE.EQUIP ? $"{row.Index} {row.ItemName}" : "gear",
        E_REWARD_TYPE.TICKET => $"ticket {(E_TICKET_TYPE)reward.refIndex}",
        E_REWARD_TYPE.COIN => $"{CurrencyType.Gold}",
        E_REWARD_TYPE.CHAR_CASH => $"{CurrencyType.CharacterCash}",
        E_REWARD_TYPE.HONOR => $"{CurrencyType.HonorPoint}",
        _ => Enum.GetNames<CurrencyType>().FirstOrDefault(name => name.Equals($"{reward.type}".Replace("_", ""), StringComparison.OrdinalIgnoreCase)) ?? $"{reward.type}",
    };

    /// <summary>The feature whose handler is paying.</summary>
    private static string Spender() => new StackTrace().GetFrames().Select(static frame => frame.GetMethod()?.DeclaringType)
        .FirstOrDefault(static type => type?.IsSubclassOf(typeof(Feature)) == true)?.Name ?? "?";
}
