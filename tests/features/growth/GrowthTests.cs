/*
 * Sends growth requests to a test server through a thin client and compares the player's items and
 * money before and after. The main theory runs once per row of `Operations`: `Stock` makes the
 * items, `BadMaterials` spoils copies of the material, and `Possessions` gives the state that a
 * refusal must leave alone. The other tests send requests that name too much or too little,
 * measure random outcomes over many tries, and use the cheats. The helpers change the bag inside
 * `server.Run`, while the operations go through `player.Ask`.
 */
using BNLib;
using Server;
using static Tests.GrowthStock;
using static Tests.PolishStock;

namespace Tests.Server;

/// <summary>What the server owes to every operation of growth. A new operation adds a row to <see cref="Operations"/>.</summary>
public class GrowthTests : ServerTest
{
    /// <summary>
    /// Typed as long so that `3 * Plenty` is computed as one: 3,000,000,000 would not fit into an
    /// int.
    /// </summary>
    private const long Plenty = 1_000_000_000;

    /// <summary>
    /// A null main item or material makes `Stock` name serial 0 for it, and the theory skips the
    /// checks that need it. Serials in `stacks` follow the order of `Stacks`, so a request that
    /// reads `stacks[0]` needs an entry there.
    /// </summary>
    private static readonly Dictionary<string, Operation> Operations = new()
    {
        ["level-up"] = Operation.Of<SC_ItemGrowLv>(new(RareAxe), new(PlainAxe), (main, material) => new CS_ItemGrowLv { itemSerialMain = main, itemSerialMaterialArr = Padded(material) }),
        ["upgrade"] = Operation.Of<SC_ItemGrowUpgrade>(new(RareAxe, Full), null, (main, _) => new CS_ItemGrowUpgrade { targetItem = main }) with { Stacks = [UpgradeStone] },
        ["compose"] = Operation.Of<SC_ItemGrowCompose>(
            new(RareAxe, Full), new(RareAxe, Full), (main, material) => new CS_ItemGrowCompose { itemSerialMain = main, itemSerialSub = material }),
        ["over-level"] = Operation.Of<SC_ItemGrowOverLv>(
            new(AncientAxe, Full), new(AncientAxe), (main, material, stacks) => new CS_ItemGrowOverLv { itemSerialMain = main, itemSerialMaterialArr = [material, stacks[0]] })
            with
        { Stacks = [TranscendEssence] },
        ["enchant"] = Operation.Of<SC_ItemMagicEnchant>(new(RareAxe), null, (main, _) => new CS_ItemMagicEnchant { itemSerial = main }) with { Stacks = [Dust] },
        ["succession"] = Operation.Of<SC_ItemSuccession>(
            new(RareAxe), new(RareAxe, Enchanted(2)), (heir, giver) => new CS_ItemSuccession { beforeItemSerial = giver, afterItemSerial = heir }) with
        { KeepsMaterial = true },
        ["attribute succession"] = Operation.Of<SC_ItemAttributeSuccession>(
            new(AncientAxe, Attributed(1)), new(AncientAxe, Attributed(4)), (heir, giver) => new CS_ItemAttributeSuccession { beforeItemSerial = giver, afterItemSerial = heir })
            with
        { KeepsMaterial = true, Stacks = [Dust] },
        ["transfer"] = Operation.Of<SC_ItemOptionTransfer>(
            new(SunsetTop, Full), new(StarlightTop, Full), (main, material) => new CS_ItemOptionTransfer { itemSerialMain = main, itemSerialMaterial = material }),
        ["decomposition"] = Operation.Of<SC_ItemDecomposition>(
            null, new(RareAxe), (_, material) => new CS_ItemDecomposition { itemSerialVec = [new() { itemSerial = material, itemCount = 1 }] }),
        ["option change"] = Operation.Of<SC_ChangeRandomOption>(
            new(AncientAxe, item => item with { pOptionIndex = [110008, 532201, 0, 0, 0, 0] }), null, (main, _) => new CS_ChangeRandomOption { itemSerialMain = main, lockOptionIndexArr = [110008] })
            with
        { Stacks = [Ticket] },
        ["polishing"] = Operation.Of<SC_ItemPolishGrowLv>(
            new(AncientAxe, Polished), new(DuskAxe), (main, material) => new CS_ItemPolishGrowLv { itemSerialMain = main, itemSerialMaterialArr = Padded(material) }),
        ["attribute"] = Operation.Of<SC_ItemAttributeGrowLv>(
            new(AncientAxe, With(Beast)), new(DuskAxe, With(Beast)), (main, material) => new CS_ItemAttributeGrowLv { itemSerialMain = main, itemMaterialArr = [new() { itemSerial = material, stackCount = 1 }] }),
        ["stone level-up"] = Operation.Of<SC_SoulStoneGrowLv>(
            new(AttackStone), new(DefenceStone), (main, material) => new CS_SoulStoneGrowLv { soulStoneSerialMain = main, soulStoneSerialMaterialArr = Padded(material) }),
        ["stone upgrade"] = Operation.Of<SC_SoulStoneUpgrade>(
            new(AttackStone, item => item with { nLv = 10 }), new(AttackStone), (main, material, stacks) => new CS_SoulStoneUpgrade { soulStoneMain = main, materialArr = Padded(material, stacks[0]) })
            with
        { Stacks = [AttackStone] },
        ["ethos level-up"] = Operation.Of<SC_ItemGrowLv>(new(EthosAxe), new(EthosAxe), (main, material) => new CS_ItemGrowLv { itemSerialMain = main, itemSerialMaterialArr = Padded(material) }),
        ["ethos over-level"] = Operation.Of<SC_ItemGrowOverLv>(
            new(EthosAxe, Full), new(EthosAxe), (main, material) => new CS_ItemGrowOverLv { itemSerialMain = main, itemSerialMaterialArr = [material, 0] }),
        ["carving"] = Operation.Of<SC_SoulStoneCarve>(new(AttackStone), new(DefenceStone), (main, material) => new CS_SoulStoneCarve { soulStoneMain = main, materialSn = material }),
    };

    /// <summary>Each makes a sound material one that must be refused, and returns the serial to name for it.</summary>
    private static readonly Dictionary<string, Func<Character, int, int, int>> BadMaterials = new()
    {
        ["locked"] = (character, _, material) => Change(character, material, item => item with { isLock = true }),
        ["expiring"] = (character, _, material) => Change(character, material, item => item with { nEpochTimeExpire = int.MaxValue }),
        ["the main item itself"] = (_, main, _) => main,
        ["not owned"] = (_, _, _) => 987_654,
        ["in use: worn in another preset"] = (character, _, material) => character.State<Outfit>()[1]!.Gear.snArr[0] = material,
        ["in use: holds a soul stone"] = (character, _, material) => Change(character, material, item => item with { soulStoneSocketArr = [5, 0, 0, 0, 0] }),
        ["in use: sits in an ethos weapon"] = (character, _, material) =>
        {
            // No weapon is made for serial 987_655; the socket entry alone puts the material in
            // use. It stays in the bag under its own serial, so the refusal has to come from the
            // sockets.
            character.State<Bag>().EthosSockets.Add(new() { mainItemSe = 987_655, socketItems = [material, 0, 0, 0] });
            return material;
        },
    };

    public static TheoryData<string> Names => [.. Operations.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void An_operation_happens_whole_or_not_at_all(string name)
    {
        var (player, operation) = (Play(new() { Level = 30 }), Operations[name]);
        var (main, material, stacks) = Stock(operation);
        AssertRefused("no money", main, material);

        server.Run(world => world.Grant(Owner(world), E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.COIN, Plenty), Reward.Of(E_REWARD_TYPE.CHAR_CASH, 1000)));
        if (main != 0)
            AssertRefused("a main item that is not owned", 987_654, material);
        // Each fault works on a fresh copy, since the spoiling lasts and the sound material is
        // needed for the success later. A row without a material skips all seven faults, and one
        // that keeps its material skips the three "in use". The spoiling is an argument, so it is
        // done before `AssertRefused` takes its snapshot.
        foreach (var (fault, spoil) in BadMaterials.Where(bad => material != 0 && !(operation.KeepsMaterial && bad.Key.StartsWith("in use", StringComparison.Ordinal))))
            AssertRefused(fault, main, server.Run(world => spoil(Owner(world), main, Put(world, operation.Material!.Index, 1, operation.Material.Change).itemSerial)));

        var before = server.Run(Possessions);
        Assert.Equal(E_RESULT.SUCCESSED, operation.Ask(player, main, material, stacks));
        var after = server.Run(Possessions);
        Assert.True(after.Money < before.Money && after.Items != before.Items);
        Assert.Equal(after, AfterKill(Possessions));
        Assert.True(main == 0 || server.Run(world => Owner(world).State<Bag>()[main].itemSerial == main), "The item has kept its serial.");
        // Where the material was consumed, its serial is gone by now. After a succession it is
        // still in the bag, so there the refusal cannot rest on a missing item.
        if (material != 0)
            AssertRefused("the same again", main, material);

        // Takes any result but `SUCCESSED` as a refusal, whatever its reason; the two snapshots
        // show that it cost nothing.
        void AssertRefused(string why, int namedMain, int namedMaterial)
        {
            var held = server.Run(Possessions);
            Assert.True(operation.Ask(player, namedMain, namedMaterial, stacks) != E_RESULT.SUCCESSED, $"Accepted: {why}");
            Assert.Equal(held, server.Run(Possessions));
        }
    }

    [Fact]
    public void Nothing_counts_twice_or_beyond_what_was_agreed()
    {
        var player = Play(new() { Gold = Plenty, Cash = 40, Rewards = [Reward.Of(E_REWARD_TYPE.USER_CASH, 500)] });
        var (axe, spare, crystals) = (Give(AncientAxe, 1, Full), Give(AncientAxe), Give(Crystal, 3));
        var (essence, second, source, target) = (Give(TranscendEssence), Give(TranscendEssence), Give(StarlightTop, 1, Full), Give(SunsetTop, 1, Full));
        // A tuple is evaluated from left to right, so `held` already contains the young axe. In
        // the other order the final comparison would fail by that item.
        var (young, held) = (Give(RareAxe), server.Run(Possessions));
        // Of three crystals, 4 are too many, -1 is below zero, and 2 + 2 names one stack twice for
        // 4 in all. `OverLevel` gets one copy twice, a copy without an essence, and two essences
        // without a copy. The transfer agrees to 59, where `GrowCostumes` shows 60 for the same
        // costumes and the same 40 of cash.
        E_RESULT[] results =
        [
            player.Ask<SC_ItemGrowLv>(new CS_ItemGrowLv { itemSerialMain = young, itemSerialMaterialArr = Padded(spare, spare) }).eResult,
            player.Ask<SC_ItemGrowLv>(new CS_ItemGrowLv { itemSerialMain = young, itemSerialMaterialArr = Padded(crystals) }).eResult,
            player.Ask<SC_ItemGrowLv>(new CS_ItemGrowLv { itemSerialMain = axe, itemSerialMaterialArr = Padded(spare) }).eResult,
            OverLevel(spare, spare), OverLevel(spare, 0), OverLevel(essence, second),
            Decompose((crystals, 4)), Decompose((crystals, -1)), Decompose((crystals, 2), (crystals, 2)),
            player.Ask<SC_ItemOptionTransfer>(new CS_ItemOptionTransfer { itemSerialMain = target, itemSerialMaterial = source, reqUseUserCash = 59 }).eResult,
        ];
        Assert.DoesNotContain(E_RESULT.SUCCESSED, results);
        Assert.Equal(held, server.Run(Possessions));

        E_RESULT OverLevel(params int[] materials) => player.Ask<SC_ItemGrowOverLv>(new CS_ItemGrowOverLv { itemSerialMain = axe, itemSerialMaterialArr = materials }).eResult;

        E_RESULT Decompose(params (int Serial, int Count)[] parts) => player.Ask<SC_ItemDecomposition>(
            new CS_ItemDecomposition { itemSerialVec = [.. parts.Select(part => new DecompositionItem { itemSerial = part.Serial, itemCount = part.Count })] }).result;
    }

    /// <summary>
    /// Without scroll and event a failure at 5 falls to 4; with both it stays at 5, and the chance
    /// rises from 50 to 60.
    /// </summary>
    [Theory]
    [InlineData(false, new int[0], 50, 4)]
    [InlineData(true, new[] { 520001 }, 60, 5)]
    public void The_shown_chance_of_an_enchantment_comes_true(bool useScroll, int[] events, int shownPercent, int levelAfterFailure)
    {
        const int Tries = 600;
        Restart(settings => settings with { BonusEvents = events });
        var player = Play(new() { Gold = Plenty });
        var axe = Give(RareAxe);
        Give(Dust, 9999);
        Give(Scroll, Tries);

        // `ToList` makes the tries happen once. The levels are read twice below, and a lazy
        // sequence would send 600 more requests for the second reading.
        var levels = Enumerable.Range(0, Tries).Select(_ =>
        {
            server.Run(world => Change(Owner(world), axe, Enchanted(5)));
            return player.Ask<SC_ItemMagicEnchant>(new CS_ItemMagicEnchant { itemSerial = axe, useScroll = useScroll }).magicEnchantLv;
        }).ToList();
        Assert.Equal([levelAfterFailure, 6], levels.Distinct().Order());
        // The division drops the fraction: for 50 percent, 270 to 335 successes pass, as 335 * 100
        // / 600 is 55.
        Assert.InRange(levels.Count(level => level == 6) * 100 / Tries, shownPercent - 5, shownPercent + 5);
    }

    [Fact]
    public void The_shown_chance_of_an_attribute_from_composing_comes_true()
    {
        const int Tries = 300;
        var player = Play(new() { Gold = Plenty });
        // Adds the rates of the rows that give an attribute and leaves out those with option index
        // 0. Rates count in hundredths of a percent, so a sum of 2,000 would become 20.
        var shownPercent = server.Run(world => world.Tables.Rows<ItemAttributeRateGroupData>()
            .Where(row => row.RateGroupID == world.Tables.Find<ItemRawData>(SunAxe)!.ComposeEitherAttributeRateGroupID && row.AttributeOptionIndex > 0).Sum(row => row.Rate)) / 100;
        var gained = Enumerable.Range(0, Tries).Count(_ =>
        {
            // Drops what earlier rounds left with an index above 181500, such as an AncientAxe at
            // 181700, so that it does not pile up over 300 rounds.
            server.Run(world => Owner(world).State<Bag>().Items.RemoveAll(item => item.dwItemIndex > SunAxe));
            var request = new CS_ItemGrowCompose { itemSerialMain = Give(SunAxe, 1, Full), itemSerialSub = Give(SunAxe, 1, Attributed(1)) };
            return player.Ask<SC_ItemGrowCompose>(request).newItem.attributeOptionIndex != 0;
        });
        // The lower bound stays at 1 or more, so a run without any gain fails even for a small
        // chance: with 5 shown, 5 - 7 would let it pass.
        Assert.InRange(gained * 100 / Tries, Math.Max(shownPercent - 7, 1), shownPercent + 7);
    }

    [Fact]
    public void A_succession_ends_anywhere_in_its_range_and_keeps_a_great_balance()
    {
        var player = Play(new() { Gold = 3 * Plenty });
        var (giver, heir) = (Give(RareAxe), Give(RareAxe));
        // The sequence is lazy: its 30 requests go out when the assertion below reads it. The
        // check of the coins must stay after that assertion, and a second reading would pay for 30
        // more.
        var levels = Enumerable.Range(0, 30).Select(_ =>
        {
            // The plus only joins two changes into one expression; its sum is unused. Each round
            // thus starts again with 7 to hand on and an heir at 0.
            server.Run(world => Change(Owner(world), giver, Enchanted(7)) + Change(Owner(world), heir, Enchanted(0)));
            return player.Ask<SC_ItemSuccession>(new CS_ItemSuccession { beforeItemSerial = giver, afterItemSerial = heir }).afterItemMagicEnchantLevel;
        });
        Assert.Equal([5, 6, 7], levels.Distinct().Order());
        player.CatchUp();
        // Thirty successions at 2,100 cost 63,000 and leave 2,999,937,000, which a balance cut
        // down to an int could not hold.
        Assert.Equal(3 * Plenty - 30 * 2100, player.TakeAll<SC_UpdateCoinCash>()[^1].coin);
    }

    [Fact]
    public void Cheats_grow_what_is_worn()
    {
        Restart(settings => settings with { AllowsCheats = true });
        var player = Play(new() { Gear = [RareAxe] });
        player.Ask<SC_Cheat>(new CS_Cheat { cheatType = E_CHEAT_TYPE.ALL_EQUIP_ITEM_GROW, cmd = "99" });
        player.Ask<SC_Cheat>(new CS_Cheat { cheatType = E_CHEAT_TYPE.ITEM_MAGIC_ENCHANT, cmd = "5" });
        // The last slot update must show both cheats together. The command asked for level 99 and
        // 30 is expected, so the cheat has to stop at the highest level.
        Assert.Contains(player.TakeAll<SC_ItemUpdateSlot>()[^1].invenItemArr, item => item is { dwItemIndex: RareAxe, nLv: 30, magicEnchantLv: 5 });
    }

    /// <summary>
    /// `global::` is needed because inside `Tests.Server` the plain name `Server` means this
    /// namespace. The player must be called "Player1" to be found.
    /// </summary>
    private static Character Owner(global::Server.World world) => world.Accounts.FindCharacter("Player1")!;

    /// <summary>
    /// Fills up with zeros to the length `MostMaterials`. More serials than that would ask for a
    /// negative array length and throw.
    /// </summary>
    private static int[] Padded(params int[] serials) => [.. serials, .. new int[GrowthRules.MostMaterials - serials.Length]];

    private static Func<InvenItem, InvenItem> Enchanted(byte level) => item => item with { magicEnchantLv = level };

    private static int Change(Character character, int serial, Func<InvenItem, InvenItem> change) => character.State<Bag>().Update(change(character.State<Bag>()[serial])).itemSerial;

    /// <summary>
    /// Money is the sum of gold and both kinds of cash, so a price in any of them shows. `Describe`
    /// sorts by serial, so the order in the bag does not matter, and the tuple compares by content.
    /// </summary>
    private static (string Items, long Money) Possessions(global::Server.World world) => (
        string.Join('\n', Describe(Owner(world).State<Bag>().Items)),
        new[] { CurrencyType.Gold, CurrencyType.CharacterCash, CurrencyType.UserCashPaid }.Sum(Owner(world).Balance));

    private int Give(int index, int count = 1, Func<InvenItem, InvenItem>? change = null) => server.Run(world => Put(world, index, count, change).itemSerial);

    /// <summary>
    /// A missing piece gives serial 0. A stack is as large as the item's table row allows but at
    /// most 99, so an item that does not stack comes as one.
    /// </summary>
    private (int Main, int Material, int[] Stacks) Stock(Operation operation) => (
        operation.Main is { } main ? Give(main.Index, 1, main.Change) : 0,
        operation.Material is { } material ? Give(material.Index, 1, material.Change) : 0,
        [.. operation.Stacks.Select(index => Give(index, server.Run(world => Math.Min(world.Tables.Find<ItemRawData>(index)!.MaxStack, 99))))]);

    private sealed record Piece(int Index, Func<InvenItem, InvenItem>? Change = null);

    /// <param name="Ask">Sends the request for the serials of the main item, the material and the stacks.</param>
    private sealed record Operation(Piece? Main, Piece? Material, Func<ThinClient, int, int, int[], E_RESULT> Ask)
    {
        /// <summary>Further items that it takes.</summary>
        public int[] Stacks { get; init; } = [];

        /// <summary>The material stays, so it may be in use.</summary>
        public bool KeepsMaterial { get; init; }

        public static Operation Of<TReply>(Piece? main, Piece? material, Func<int, int, Packet> request) where TReply : Packet =>
            Of<TReply>(main, material, (mainSerial, materialSerial, _) => request(mainSerial, materialSerial));

        /// <summary>
        /// Finds the result by its type, because replies name it differently: `eResult` in
        /// `SC_ItemGrowLv`, `result` in `SC_ItemDecomposition`. A reply without a public `E_RESULT`
        /// field makes `First` throw.
        /// </summary>
        public static Operation Of<TReply>(Piece? main, Piece? material, Func<int, int, int[], Packet> request) where TReply : Packet =>
            new(main, material, (player, mainSerial, materialSerial, stacks) =>
                (E_RESULT)typeof(TReply).GetFields().First(field => field.FieldType == typeof(E_RESULT)).GetValue(player.Ask<TReply>(request(mainSerial, materialSerial, stacks)))!);
    }
}
