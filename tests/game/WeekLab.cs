using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;
using BNLib;
using Engine;
using Server;
using Tests.Features;
using Tests.Server;

namespace Tests;

/// <summary>
/// A week of the world with heroes who take part: automatic play follows their quests, and between they run their errands and join
/// each contest. It ends with a table of all that they got, from what, and where it went. Not among the tests of every day:
/// <c>./test -method "*WeekLab*" -explicit only</c> writes to <c>build/balance/</c>.
/// </summary>
public class WeekLab
{
    private const int Days = 7, SecondsOfPlay = 2400, BetweenChores = 600, SecondsOfContest = 60, MostSeconds = 3600;

    /// <summary>Those of each day: over the week he comes to all.</summary>
    private const int ContestsPerDay = 4;

    /// <summary>What quests ask for there. He has his hours for that, so it counts as done.</summary>
    private static readonly List<CONTENTS_ACTION> Elsewhere =
    [
        CONTENTS_ACTION.INFILTRATION_PLAY, CONTENTS_ACTION.INFILTRATION_CLEAR, CONTENTS_ACTION.WEEKDAY_DUNGEON_PLAY, CONTENTS_ACTION.WEEKDAY_DUNGEON_CLEAR, CONTENTS_ACTION.ENTER_ELITE_DUNGEON,
        CONTENTS_ACTION.ARENA_PVP_RANKED_PLAY, CONTENTS_ACTION.ARENA_PVP_WIN, CONTENTS_ACTION.ARENA_COLOSSEUM_WIN, CONTENTS_ACTION.TOWER_SINGLE_DUNGEON_CLEAR,
    ];

    private static readonly string[] Closing =
        ["UI_BMessageBox/m_uiButtonOk", "UI_DuringRestPopup/Ok", "ConflictRewardOk", "BossRewardOk", "ReviveNear", "ReviveCamp", "ReviveHere", "WearOffer"];

    [Theory(Explicit = true)]
    [InlineData("WARRIOR 15")]
    [InlineData("ARCHER 20")]
    [InlineData("MAGE 25")]
    [InlineData("TITAN 30")]
    public void Week(string hero) => FreshProcess.Run(PlayWeek, hero, MostSeconds, SourceFile());

    private static string SourceFile([CallerFilePath] string path = "") => path;

    private static void PlayWeek(string hero)
    {
        var (name, level) = (hero.Split(' ')[0], int.Parse(hero.Split(' ')[1], CultureInfo.InvariantCulture));
        using var walk = Walk.InField(new() { Class = Enum.Parse<E_CHARACTER_INDEX>(name), Level = level, Gold = 20_000 }, WalkSetup.Unseen with { HasConflicts = true, BonusEvents = null }, hero);
        var (player, ledger, report, began) = (new StoryPlayer(walk), new Ledger(), new StringBuilder(), Stopwatch.StartNew());
        walk.Server.Run(world =>
        {
            ledger.Follow(world);
            var character = world.Players[0].Character;
            character.State<TowerClimb>().Floors[0] = 2;
            world.Get<GuildJoining>().Found(character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        walk.Frame = 0.1;
        var contests = new Queue<string>(ContestCourse.All.Keys);
        try
        {
            for (var day = 1; day <= Days; day++)
            {
                PlayOn(walk, player);
                for (var i = 0; i < ContestsPerDay; i++)
                {
                    var contest = contests.Dequeue();
                    contests.Enqueue(contest);
                    report.AppendLine(CultureInfo.InvariantCulture, $"day {day}: {contest} {TakePart(walk, contest)}");
                }
                Chores(walk);
                report.AppendLine(CultureInfo.InvariantCulture,
                    $"day {day}: level {walk.Player.CharacterData.Level}, {GC.GetTotalMemory(forceFullCollection: true) / 1_000_000} MB, {began.Elapsed.TotalMinutes:0} min\n");
                Write(hero, walk, ledger, report);
                SleepUntilNoon(walk);
            }
        }
        catch (Exception exception)
        {
            report.AppendLine(exception.ToString());
            throw;
        }
        finally
        {
            Write(hero, walk, ledger, report);
        }
    }

    private static void Write(string hero, Walk walk, Ledger ledger, StringBuilder report) =>
        BalanceLab.Write($"week-{hero}", report + walk.Server.Run(world => ledger.Describe(world.Players[0].Character)));

    /// <summary>A quest has led him to the page of another mode of play, and waits for him to decide.</summary>
    private static bool IsSentElsewhere => (Loaded.First<UI_Arena>() is var page && page.Exists() && page.IsLive)
        || (PlayerController.TryGetCurrent(out var controller) && $"{controller.GetAutoQuestState()}".EndsWith("UI", StringComparison.Ordinal));

    private static void PlayOn(Walk walk, StoryPlayer player)
    {
        for (var end = Clock.Time + SecondsOfPlay; Clock.Time < end;)
        {
            ToHud(walk);
            var next = Math.Min(end, Clock.Time + BetweenChores);
            player.PlayUntil(() => Clock.Time >= next || IsSentElsewhere);
            if (IsSentElsewhere)
                walk.Server.Run(static world => Elsewhere.ForEach(action => world.Raise(new Acted(world.Players[0].Character, action))));
            Chores(walk);
        }
    }

    /// <returns>What became of it.</returns>
    private static string TakePart(Walk walk, string name)
    {
        var course = ContestCourse.All[name];
        try
        {
            ToHud(walk);
            if (course.Ticket != E_TICKET_TYPE.NONE && walk.Server.Run(world => world.Get<Tickets>().CountOf(world.Players[0].Character, course.Ticket)) == 0)
                return "has no ticket";
            var home = SceneManager.instance.CurrentScene!.SceneID;
            course.Ask(walk);
            walk.Await(() => ContestCourse.HasCome(walk, course.Phases[0]), "the contest", seconds: 240);
            walk.StepSeconds(SecondsOfContest);
            walk.Await(() => ContestCourse.HasCome(walk, course.Phases[^1]) || walk.Server.Run(static world => world.Players[0].Actor?.Host.Rules is not Contest), "the end", seconds: 240);
            ContestCourse.GoHome(walk, course.Home == course.Start ? home : course.Home);
            ToHud(walk);

            // Some lead back to a lobby.
            if (SceneManager.instance.CurrentScene!.SceneID != home)
            {
                SceneManager.instance.GoToNextScene(home, partyMatch: false);
                walk.AwaitMap(home);
            }
            return "is over";
        }
        catch (Exception exception) when (exception is Xunit.Sdk.XunitException or InvalidOperationException)
        {
            return exception.Message.Split('\n')[0];
        }
    }

    private static void ToHud(Walk walk)
    {
        for (var page = 0; page < 12; page++)
        {
            if (VisibleWidgets.FindAny(Closing) is var (button, _))
                walk.Press(button);
            else if (IsFree("UI_PlayButtonSystem/MainMenu"))
                return;
            else
                walk.Press(Key.Escape);
            walk.StepSeconds(1);
        }
    }

    /// <summary>Nothing lies on the button.</summary>
    private static bool IsFree(string button) => VisibleWidgets.Find(button) is var node && node.Exists()
        && CanvasSystem.Running!.HitAt(Box.Of(node).ToScreen(Box.Of(node).Rect.Center)) is var hit && hit.Exists() && hit.Owner.IsWithin(node);

    /// <summary>He stays where he is, as somebody who has left the game running.</summary>
    private static void SleepUntilNoon(Walk walk)
    {
        for (var noon = walk.Server.Now.Date.AddDays(walk.Server.Now.Hour < 12 ? 0.5 : 1.5); walk.Server.Now < noon;)
        {
            walk.Server.Advance(TimeSpan.FromMinutes(5));
            walk.Step(5);
        }
    }

    /// <summary>Everything that a player looks after between two fights, by the requests that its screens send.</summary>
    private static void Chores(Walk walk)
    {
        for (var round = 0; round < 4; round++)
        {
            foreach (var request in walk.Server.Run(world => Errands.Of(world, world.Players[0]).ToList()))
            {
                NetworkManager.instance.SendToGameServer(request);
                walk.Step(2);
            }
        }
        ToHud(walk);
    }

    private static class Errands
    {
        private const int EnoughPotions = 30, Savings = 50_000, HighestWorthless = 2, MostFed = 5;

        /// <summary>Upgrade stones and dust.</summary>
        private static readonly uint[] Materials = [280122, 280123];

        public static IEnumerable<Packet> Of(global::Server.World world, Player player)
        {
            var hero = player.Character;
            var bag = hero.State<Bag>();
            if (world.Get<Mails>().LettersOf(hero).Where(static letter => letter.Reward.type is not (E_REWARD_TYPE.NONE or E_REWARD_TYPE.SELECT_PACKAGE)).Take(20).Select(static letter => letter.Id).ToArray() is { Length: > 0 } letters)
                yield return new CS_MailRetrieveArr { mailIds = letters };
            foreach (var (index, count) in hero.State<MissionBook>().Counts.Where(pair => pair.Value >= world.Tables.Find<MissionDataRecord>(pair.Key)!.GoalCount))
                yield return new CS_MissionComplete { missionIndex = (uint)index };
            foreach (var index in hero.State<AchievementBook>().Done)
                yield return new CS_AchieveComplete { achieveIndex = (uint)index };
            yield return new CS_AttendanceMonthCheck();
            yield return new CS_GuildAttend();
            yield return new CS_GuildAttendanceRewardReceive();

            foreach (var item in bag.Items)
            {
                var row = world.Tables.Find<ItemRawData>(item.dwItemIndex)!;
                if (row.SubType is E_ITEM_SUB_TYPE.USE_RANDOMBOX)
                    yield return new CS_FieldUseItem { itemSerial = item.itemSerial, useCount = (ushort)Math.Min(item.wStackCnt, row.MaxUseCount) };
            }

            var spare = bag.Items.Where(item => item.itemType == E_ITEM_TYPE.EQUIP && world.Get<Inventory>().CheckSpendable(hero, item.itemSerial, 1) == E_RESULT.SUCCESSED)
                .ToLookup(item => world.Tables.Find<ItemRawData>(item.dwItemIndex)!.grade <= HighestWorthless, static item => item.itemSerial);
            var weapon = hero.State<Outfit>().Worn().Gear.snArr[(int)E_CHARACTER_EQUIP_SLOT.WEAPON];
            if (spare[true].Take(MostFed).ToArray() is { Length: > 0 } food)
                yield return new CS_ItemGrowLv { itemSerialMain = weapon, itemSerialMaterialArr = food };
            if (spare[true].Skip(MostFed).ToArray() is { Length: > 0 } goods)
                yield return new CS_ItemListSell { itemSerialArrCnt = (ushort)goods.Length, itemSerialArr = goods };
            if (spare[false].ToArray() is { Length: > 0 } scrap)
                yield return new CS_ItemDecomposition { itemSerialVec = [.. scrap.Select(static serial => new DecompositionItem { itemSerial = serial, itemCount = 1 })] };
            yield return new CS_ItemMagicEnchant { itemSerial = weapon };
            yield return new CS_ItemGrowUpgrade { targetItem = weapon };
            if (bag.StackOf(PotionController.HPPotionIndex).wStackCnt < EnoughPotions)
                yield return new CS_ShopBuyProduct { shopProductIndex = ShopTests.Potions, orderCount = 1, charNo = hero.Number };
            foreach (var material in hero.Balance(CurrencyType.Gold) > Savings ? Materials : [])
                yield return new CS_ShopBuyProduct { shopProductIndex = material, orderCount = 1, charNo = hero.Number };
        }
    }

    /// <summary>What came in by reason, and what went out by the feature that took it.</summary>
    private sealed class Ledger
    {
        private readonly Dictionary<(string What, string From), long> gained = [], spent = [];

        public void Follow(global::Server.World world)
        {
            world.AddFiller((Character character, ref RewardToInvenResult result) =>
            {
                foreach (var reward in result.rewardInvenItemUnmergeArr.Concat(result.rewardInvenWithoutItemArr))
                    Add(gained, (Name(world, reward), $"{result.rewardWhy}"), reward.amount);
            });
            world.AddListener<Deed>(deed =>
            {
                if (deed.Kind == DeedKind.Spent)
                    Add(spent, ($"{(CurrencyType)deed.Subject}", Spender()), deed.Count);
                else if (deed.Kind is DeedKind.UsedItem or DeedKind.SoldItem)
                    Add(spent, (Name(world, Reward.Of(E_REWARD_TYPE.ITEM, 1, deed.Subject)), $"{deed.Kind}"), deed.Count);
            }, order: 0);
        }

        public string Describe(Character hero)
        {
            var text = new StringBuilder("\n");
            foreach (var what in gained.Keys.Concat(spent.Keys).Select(static key => key.What).Distinct().Order(StringComparer.Ordinal))
            {
                text.AppendLine(CultureInfo.InvariantCulture, $"{what}: in {Sum(gained, what)}; out {Sum(spent, what)}; left {Left(hero, what)}");
            }
            return text.ToString();
        }

        private static string Sum(Dictionary<(string What, string From), long> book, string what)
        {
            var parts = book.Where(pair => pair.Key.What == what).OrderByDescending(static pair => pair.Value).ToList();
            return $"{parts.Sum(static pair => pair.Value)} ({string.Join(", ", parts.Select(static pair => $"{pair.Key.From} {pair.Value}"))})";
        }

        private static long Left(Character hero, string what) => Enum.TryParse<CurrencyType>(what, out var currency) ? hero.Balance(currency)
            : int.TryParse(what.Split(' ')[0], out var item) ? hero.State<Bag>().Items.Where(held => held.dwItemIndex == item).Sum(static held => held.wStackCnt)
            : 0;

        private static void Add(Dictionary<(string, string), long> book, (string, string) key, long amount) => book[key] = book.GetValueOrDefault(key) + amount;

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
}
