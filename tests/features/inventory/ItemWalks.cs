/*
 * Checks that client and server hold the same items, gear, currencies and stats after what a
 * player does. The walks act through the client's packets or straight on the server's world, step
 * the client so that the answers arrive, and then call AssertAgreement, which compares both sides.
 * RandomActions does this after each of many seeded steps and loses the server now and then. Views
 * instead looks at what the client derives by itself: sorting, best gear, reward lists and preset
 * names. The static properties read the current client store at each use.
 */
using Brask;
using Brask.DataTypes;
using Engine;
using Tests.Server;

namespace Tests;

/// <summary>Items between the real client and the real server.</summary>
public class ItemWalks
{
    private const int Potion = 3000400, Box = 180021, KnightsBox = 180022, Shard = 180031, Hide = 180011, FleetingRing = 180041;
    private const int FirstAxe = 110110, RareAxe = 110120, RareBow = 110220, LegendaryAxe = 181600, PlainEarring = 187103, GoodEarring = 187203, Bracelet = 187104;
    private const int RareNecklace = 187301, EpicNecklace = 187401, Stone = 520001, Scroll = 520003, SealedStone = 520004, SealedScroll = 520006, OptionTicket = 530001, Herb = 180014;

    /// <summary>
    /// Serves as a pool for random grants and as the test for what is granted twelve at a time.
    /// Numbers 520004 to 520006 have to stay adjacent, because the broken seal draws from that
    /// range.
    /// </summary>
    private static readonly int[] Materials = [Stone, 520002, Scroll, SealedStone, 520005, SealedScroll, OptionTicket, Herb];

    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    private static InventoryOfCharacter Inventory => Store.GetPlayerInventory();
    /// <summary>
    /// A sorted copy: the order by serial matches the server's list in AssertAgreement and makes a
    /// seeded pick repeatable, and the copy survives changes to the bag.
    /// </summary>
    private static List<InvenItemClient> Items => [.. Inventory[InventoryOfCharacter.Bag.item].Items.OrderBy(item => item.serial)];

    [Fact]
    public void A_kill_drops_an_item_and_a_potion_heals() => Walk.Run(DropAndPotion);

    [Fact]
    public void Client_and_server_agree_after_whatever_the_player_does() => Walk.Run(RandomActions);

    [Fact]
    public void The_bag_is_sorted_judged_and_its_rewards_are_listed() => Walk.Run(Views);

    [Fact]
    public void What_runs_out_while_nobody_plays_the_character_leaves_the_bag() => Walk.Run(ComeBack);

    private static void DropAndPotion()
    {
        using var walk = Walk.InField(new() { Level = 5, Position = new(-9, 1.4f, -2) });
        var data = walk.Player.CharacterData;
        Assert.Equal(20, Inventory.GetStackableItemCount(Potion));

        // Counts pieces, not entries, because a drop may join a stack that is already there.
        var owned = Items.Sum(item => item.stack_count);
        // Drops are a matter of chance, so monsters die until the sum changes; the twentieth kill
        // without a drop ends the walk.
        for (var kills = 0; Items.Sum(item => item.stack_count) == owned; kills++)
        {
            Assert.True(kills < 20, "Nothing drops.");
            walk.Server.Run(world =>
            {
                var hero = world.Players.Single().Actor!;
                // The lowest Id makes the choice independent of the order in which the actors are
                // listed.
                var monster = hero.Host.Actors.OfType<Monster>().Where(monster => !monster.IsDead).MinBy(monster => monster.Id)!;
                // Damage equal to the monster's health kills in one blow, and the hero is named as
                // the one who dealt it.
                world.Get<Vitals>().Hurt(monster, hero, monster.Health, isShown: false);
            });
            walk.StepSeconds(0.6);
        }
        walk.Keep("Drop");

        // Paying with potions is not drinking them, so the next one can be drunk at once.
        walk.Server.Run(world => Assert.True(world.TryPay(world.Players.Single().Character, out _, new ItemCost(Potion, 5))));
        // Lets the payment reach the client, so that the count taken next is already without the
        // five potions.
        walk.Step(3);
        var potions = Inventory.GetStackableItemCount(Potion);
        // Two thirds are sure to end below half from full health: of 300, 200 go and 100 stay,
        // under the 150 that the next wait asks for. Multiplying first keeps the whole-number
        // division exact enough.
        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players.Single().Actor!, world.Players.Single().Actor!, (uint)data.MaxHealth.Value * 2 / 3, isShown: false));
        walk.Await(() => data.Health.Value < data.MaxHealth.Value / 2, "the wound", seconds: 1);
        walk.Press("Potion");
        // Asks for the health and for exactly one potion less, within one second; a cooldown
        // started by the payment would let this run out.
        walk.Await(() => data.Health.Value > data.MaxHealth.Value / 2 && Inventory.GetStackableItemCount(Potion) == potions - 1, "the potion", seconds: 1);
        walk.StepSeconds(0.3);
        walk.Keep("Potion");
        AssertAgreement(walk, "the potion");
    }

    private static void RandomActions()
    {
        using var walk = Walk.InField(new() { Level = 30 }, WalkSetup.Unseen);
        // The fixed seed makes a failing step repeatable. A further draw anywhere in the actions
        // shifts all the steps after it.
        var random = new System.Random(7);
        (string Name, int Weight, Action Do)[] actions =
        [
            ("a grant", 8, Grant),
            ("a training", 6, Train),
            ("a use", 5, () => PacketFlow_Item.CS_FieldUseItem((Items.Find(item => item.itemData.IsBox()) ?? Any()).serial, (ushort)random.Next(3), 0)),
            ("a sale", 2, () => PacketFlow_Shop.Send_CS_ItemSell(Any())),
            ("a sale of a part", 2, () => PacketFlow_Shop.Send_CS_ItemCountSell(Any().serial, (ushort)random.Next(4))),
            ("a sale of a list", 2, () => PacketFlow_Shop.Send_CS_ItemListSell([Any().serial, Any().serial, Any().serial], 3)),
            ("a lock", 2, () => PacketFlow_Item.CS_ItemLock(Any(), random.Next(2) == 0)),
            ("a combine", 1, () => PacketFlow_Item.CS_ItemCombine((Inventory.GetStackableItem(Shard) ?? Any()).serial, 10)),
            ("a change of gear", 8, () => Equip(Any())),
            ("a switch of presets", 2, () => PresetHandler.ChangePresetIndex(1 - PresetHandler.CurrentPresetIndex, forceChange: false)),
            ("a set", 2, () => PacketFlow_Item.CS_CharacterSetCurrentItemSet(Data().CharacterNumber, (uint)random.Next(180014, 180016), PresetHandler.CurrentPresetType)),
            ("a level", 5, () => PacketFlow.LockAndSend(new CS_ItemGrowLv { itemSerialMain = Gear(), itemSerialMaterialArr = [Gear()] })),
            ("an upgrade", 3, () => PacketFlow.LockAndSend(new CS_ItemGrowUpgrade { targetItem = Trained() })),
            ("a composition", 2, () => PacketFlow.LockAndSend(new CS_ItemGrowCompose { itemSerialMain = Trained(), itemSerialSub = Trained() })),
            ("an enchantment", 5, () => PacketFlow.LockAndSend(new CS_ItemMagicEnchant { itemSerial = Trained(), useScroll = random.Next(2) == 0 })),
            ("a succession", 2, () => PacketFlow.LockAndSend(new CS_ItemSuccession { beforeItemSerial = Trained(), afterItemSerial = Trained() })),
            ("new options", 2, () => PacketFlow.LockAndSend(new CS_ChangeRandomOption { itemSerialMain = Trained(), itemSerialMaterial = Stack(OptionTicket) })),
            ("a decomposition", 3, () => PacketFlow_Item.CS_ItemDecomposition(Gear())),
            ("a craft", 2, () => PacketFlow_Item.CS_CraftItem(540101, random.Next(3), 0)),
            ("a broken seal", 3, () => PacketFlow_Item.CS_SealedItemOpenMulti([new() { itemSerial = Stack(random.Next(SealedStone, SealedScroll + 1)), useCount = random.Next(4) }])),
            ("a payment", 2, () => walk.Server.Run(world => world.TryPay(world.Players.Single().Character, out _, new ItemCost(Hide, 1), new Money(E_PRICE_TYPE.COIN, 5)))),
            ("half an hour", 1, () => walk.Server.Advance(TimeSpan.FromMinutes(31))),
        ];

        // Each action fills as many lots as its weight, so a plain draw respects the weights: "a
        // grant" holds 8 of the 70 lots.
        var lots = actions.SelectMany(action => Enumerable.Repeat(action, action.Weight)).ToList();
        // Counting from 1 puts the restarts at steps 120, 240, 360 and 480, and the number in a
        // failure message is the number of actions done.
        for (var step = 1; step <= 480; step++)
        {
            var action = lots[random.Next(lots.Count)];
            action.Do();

            // Every so often the reply is lost with the server.
            if (step % 120 == 0)
                Restart(walk);
            // Gives the packet and its answer time to pass before the two sides are compared.
            walk.Step(3);
            // A refused action may open a message box, and one may follow another; left open, they
            // would pile up over the steps. The step after each click lets it take effect.
            while (PacketFlow.TryGetScreen<UI_BMessageBox>(out var box))
            {
                box.OnClickOK();
                walk.Step();
            }
            AssertAgreement(walk, $"step {step}, {action.Name}");
        }

        CharacterObjectData Data() => walk.Player.CharacterData;

        // Needs at least one item in the bag, since index 0 of an empty list throws.
        InvenItemClient Any() => Items[random.Next(Items.Count)];

        // Two calls may return the same serial, so an action can name one item as both main and
        // material. The server's verdict on that is compared like any other.
        int Gear() => OneOf(Items.FindAll(static item => item.itemData.Type == E_ITEM_TYPE.EQUIP));

        // Matches the necklaces that Train makes, and gives 0 as long as there are none.
        int Trained() => OneOf(Items.FindAll(static item => item is { level: 30, itemData.SubType: E_ITEM_SUB_TYPE.EQUIP_ACC_NECK }));

        // Serial 0 stands for no item. The packet is sent all the same, so that refusals are tried
        // as well.
        int OneOf(List<InvenItemClient> items) => items.Count == 0 ? 0 : items[random.Next(items.Count)].serial;

        // Without such a stack another item takes its place, which sends the packet with an
        // unfitting kind.
        int Stack(int index) => (Inventory.GetStackableItem(index) ?? Any()).serial;

        // Takes the item off if it is worn and puts it on otherwise. A thing without a slot, such
        // as a potion, is aimed at the head, which the server has to judge.
        void Equip(InvenItemClient item) => PacketFlow_Item.CS_CharacterEquipSet(
            Data(), ItemDataTable.SubTypeToCharacterEquipSlots(item.itemData.SubType)?[0] ?? E_CHARACTER_EQUIP_SLOT.HEAD, item, !Data().Equipments.IsEquipped(item));

        void Grant() => walk.Server.Run(world =>
        {
            // KnightsBox stands in the list twice and so comes twice as often. Shards and
            // materials come by twelve, the rest by one or two, as the upper bound of Next is
            // exclusive.
            var (player, item) = (world.Players.Single(), random.GetItems([Box, KnightsBox, KnightsBox, Shard, Hide, Potion, FleetingRing, RareBow, .. Materials], 1)[0]);
            var result = world.Grant(player.Character, E_REWARD_WHY.CHEAT,
                Item(item, item == Shard || Materials.Contains(item) ? 12 : random.Next(1, 3)), Reward.Of(E_REWARD_TYPE.OPAL, 3), Reward.Of(E_REWARD_TYPE.COIN, 5000));
            // World.Grant changes the server's side and returns the result; this packet tells the
            // client. Without it the next comparison would fail.
            player.Send(new SC_RewardToInvenResult { result = E_RESULT.SUCCESSED, invenResult = result });
        });

        // What takes hours of play: two necklaces that are ready for every step of growth.
        void Train() => walk.Server.Run(world =>
        {
            var player = world.Players.Single();
            var result = world.Grant(player.Character, E_REWARD_WHY.CHEAT, Item(random.GetItems([RareNecklace, EpicNecklace], 1)[0], 2));
            // The loop variable is a reference into the result's array, so the raised levels end
            // up both in the server's bag and in the packet sent below. A copy would leave the
            // client with untrained necklaces.
            foreach (ref var stack in result.rewardInvenItemArr.AsSpan())
                stack.invenItem = player.Character.State<Bag>().Update(stack.invenItem with { nLv = 30, magicEnchantLv = (byte)random.Next(4) });
            player.Send(new SC_RewardToInvenResult { result = E_RESULT.SUCCESSED, invenResult = result });
        });
    }

    private static void ComeBack()
    {
        // The language is fixed because the warning is compared word for word.
        using var walk = Walk.InField(new() { Gear = [FleetingRing] }, WalkSetup.Unseen with { Language = Languages.Japanese });
        Assert.True(PacketFlow.TryGetScreen<UI_SystemMessage>(out var warning));
        Assert.Equal("うたかたの指輪：残り 29分", warning.m_txtMessage.Text);
        // The character leaves before the clock moves, so the ring runs out while nobody plays it;
        // 31 minutes are more than the 29 it has left.
        SceneManager.ReturnToCharacters();
        // The button is pressed only once it can be used, as the scene needs a while to load.
        var characters = walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable);
        walk.Server.Advance(TimeSpan.FromMinutes(31));
        walk.Press(characters.m_characterInfo.m_btnSelect);
        walk.AwaitField();
        // A ring that only one side has removed shows up here as a difference between the bags.
        AssertAgreement(walk, "the return");
    }

    private static void Views()
    {
        using var walk = Walk.InField(
            new() { Level = 10, Rewards = [Item(RareBow, 1), Item(LegendaryAxe, 1), Item(RareAxe, 1), Item(PlainEarring, 1), Item(GoodEarring, 1), Item(Bracelet, 2)] }, WalkSetup.Unseen);
        var (data, warrior) = (walk.Player.CharacterData, (int)E_CHARACTER_INDEX.WARRIOR);

        Store.SetFilterItemPartType(ItemPartTypes.WEAPON, doSort: true);
        // FirstAxe is not among the rewards; it belongs to the gear that the character starts
        // with.
        Assert.Equal([FirstAxe, LegendaryAxe, RareBow, RareAxe], Store.FilterPassedItems.Select(item => item.itemData.Index));
        // Entry 2 is the bow. With its level at 0, on the client only, the forced sort has to move
        // it behind RareAxe to entry 3.
        Inventory.AddOrUpdate(Store.FilterPassedItems[2].ToInvenItem() with { nLv = 0 }, isInit: false);
        Store.SortForce(initComparer: false);
        Assert.Equal(RareBow, Store.FilterPassedItems[3].itemData.Index);
        Store.SetFilterComparer(new ItemComparer_SortByIndex { FirstItemSerial = Store.FilterPassedItems[3].serial }, doSort: true);
        // The chosen serial goes first and the rest follow by index, so 110220 stands before
        // 110110, 110120 and 181600.
        Assert.Equal([RareBow, FirstAxe, RareAxe, LegendaryAxe], Store.FilterPassedItems.Select(item => item.itemData.Index));
        // One earring and two bracelets receive levels 2, 3 and 1 in the order of their serials,
        // which differs from the sorted order expected next.
        foreach (var (item, level) in Items.Where(item => item.itemData.Index is PlainEarring or Bracelet).Zip([2, 3, 1]))
            Inventory.AddOrUpdate(item.ToInvenItem() with { nLv = level }, isInit: false);
        Store.SetFilterComparer(ItemPartTypes.ACCESSORY, new ItemComparer_SortByGrade(), doSort: true);
        // Grade counts before level and both fall, so grade 2 at level 1 stands ahead of grade 1
        // at level 3.
        Assert.Equal([(2, 1), (1, 3), (1, 2), (1, 1), (1, 1)], Store.FilterPassedItems.Select(item => (item.grade, item.level)));

        // Parts and grades are bit masks, hence the shift of the part's number; no weapon here
        // passes both masks.
        Assert.Empty(Inventory.GetSellItemSerialsItem(1 << (int)ItemPartTypes.WEAPON, gradeBitFlag: 1, isSelectEssence: false));

        // What the arrow promises is what the server gives.
        var best = Inventory.GetBestItemDataSet();
        // For this warrior of level 10 neither the bow nor the legendary axe is chosen, though
        // both are in the bag.
        Assert.Equal(RareAxe, best[(int)E_CHARACTER_EQUIP_SLOT.WEAPON]!.itemData.Index);
        // The delta is measured against what is worn now, so it has to be taken before the packet
        // changes the weapon.
        var promised = data.TotalAttack + UtilCode.CalculateStatDelta(best[(int)E_CHARACTER_EQUIP_SLOT.WEAPON]);
        PacketFlow_Item.CS_CharacterEquipSet(data, E_CHARACTER_EQUIP_SLOT.WEAPON, best[(int)E_CHARACTER_EQUIP_SLOT.WEAPON], equip: true);
        walk.Step(3);
        Assert.Equal(promised, data.TotalAttack);

        // Of two earrings the better one goes to the first slot and the other to the second.
        Assert.Equal((GoodEarring, PlainEarring),
            (best[(int)E_CHARACTER_EQUIP_SLOT.ACC_EARRING]!.itemData.Index, best[(int)E_CHARACTER_EQUIP_SLOT.ACC_EARRING2]!.itemData.Index));
        // The position in the array is the slot, and serial 0 fills the slots for which there is
        // no suggestion.
        PacketFlow_Item.CS_CharacterEquipSet(data, [.. best.Select(item => item?.serial ?? 0)]);
        walk.Step(3);
        // Once the best is worn, no slot may have a suggestion left; otherwise the client would
        // offer the same change forever.
        Assert.All(Inventory.GetBestItemDataSet(), Assert.Null);

        // An upgrade may outgrow its wearer, who keeps it.
        data.Equipments.Items.Equip(E_CHARACTER_EQUIP_SLOT.WEAPON, Items.Find(item => item.itemData.Index == LegendaryAxe));
        // RareAxe is back in the bag, yet it must not be suggested in place of the stronger axe.
        Assert.All(Inventory.GetBestItemDataSet(), Assert.Null);

        var contents = new RewardInformation(E_REWARD_TYPE.PACKAGE, ItemDataTable.instance.GetItemFromPool(Box).RewardRefIndex, 1);
        // Without details the package is summed up in two icons; with details, further down, its
        // items are listed and filtered by class, so the warrior sees the axe but not the bow.
        Assert.Equal(["Item_Gold", "Item_Randombox"], RewardItem.CreateRewardItems(contents, warrior, getDetailList: false).Select(entry => entry.icon_name));
        Assert.Equal("Icon_ItemBox_Reward", RewardItem.CreateRewardItem(contents, warrior)!.icon_name);
        var listed = RewardItem.CreateRewardItems(contents, warrior, getDetailList: true).Select(entry => entry.invenItemClient?.itemData.Index).ToList();
        Assert.True(listed.Contains(RareAxe) && !listed.Contains(RareBow));

        // An event's bonus is shown once, and never takes more from a stack than was added.
        var stack = new RewardInvenItem { addStackCount = 2, invenItem = Inventory.GetStackableItem(Potion)!.ToInvenItem() };
        // Two potions were added and the event accounts for three. Taking three from two must not
        // go below zero, so the ordinary entry vanishes and a single event entry of 3 remains.
        var shown = new RewardResultData(new RewardToInvenResult { rewardInvenItemArr = [stack], rewardEventItemArr = [Item(Potion, 3)] }, warrior);
        Assert.Equal([(3, true)], shown.RewardItems.Select(entry => (entry.stack_count, entry.IsEvent)));

        // Three axes that found no room are three.
        shown = new(new RewardToInvenResult { rewardToMailArr = [Item(RareAxe, 3), Item(Potion, 3)] }, warrior);
        // Axes do not stack, so a count of 3 becomes three entries, while three potions stay one.
        Assert.Equal([RareAxe, RareAxe, RareAxe, Potion], shown.RewardItems.Select(static entry => entry.invenItemClient!.itemData.Index));

        PresetHandler.SetPresetName(1, "Boss");
        PresetHandler.WritePresetCharInfo();
        PresetHandler.ReadPresetCharInfo(null);
        PresetHandler.ReadPresetCharInfo(data);
        // The short form keeps the first two letters, so "Boss" becomes "Bo".
        Assert.Equal("Bo", PresetHandler.GetPresetName(1, needShort: true));

        // A default name is not written down, so it follows the player's language.
        var saved = new PresetCharInfo { presetNames = [] };
        // Reads the file past PresetHandler, which would put the default names in. Serialize reads
        // here and writes further down, depending on what it is given.
        Assert.True(UtilCode.TryReadBinaryFile(UtilCode.GetCharacterFilePath("PresetCharInfo", createDir: false, data), record => saved.Serialize(record)));
        Assert.Equal(["", "Boss", "", "", ""], saved.presetNames);
        Assert.Equal(PresetHandler.GetPresetDefaultName(0), PresetHandler.GetPresetName(0, needShort: false));

        // Older files hold them, in the language of their time.
        foreach (var beast in new[] { "야수", "野獣" })
        {
            saved.presetNames[0] = beast;
            // Has to hold the whole record; GetOffset tells how many bytes of it are used, and
            // only these are encrypted and written.
            var buffer = new byte[256];
            SerializerWriter writer = new(buffer);
            saved.Serialize(writer);
            UtilCode.Encrypt(buffer, writer.GetOffset());
            UtilCode.WriteBinaryToFile(UtilCode.GetCharacterFilePath("PresetCharInfo", createDir: false, data), buffer, writer.GetOffset());
            PresetHandler.ReadPresetCharInfo(data);
            // An old default in either language turns into today's default, while the name that
            // the player chose stays.
            Assert.Equal([PresetHandler.GetPresetDefaultName(0), "Boss"], new[] { 0, 1 }.Select(index => PresetHandler.GetPresetName(index, needShort: false)));
        }

        // Another character's bag is another list, even if nothing has changed in it.
        Store.SortForce(initComparer: false);
        // The sort just before leaves nothing to do for the old character, so only the change of
        // character can make the next one rebuild the list.
        UserDataStorage.AccountInfo.Value.SelectedCharacter = null;
        Store.SortForce(initComparer: false);
        Assert.Empty(Store.FilterPassedItems);
    }

    /// <summary>
    /// Reward.Of takes the count before the index, the other way round from this helper.
    /// </summary>
    private static Reward Item(int index, int count) => Reward.Of(E_REWARD_TYPE.ITEM, count, index);

    private static void Restart(Walk walk)
    {
        walk.StopServer();
        // The client has to notice the loss before the server is back, or the reconnect would not
        // be tried at all.
        walk.Await(() => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        walk.StartServer();
        // A player may be missing or still without an actor while the client reconnects; both
        // count as not yet.
        walk.Await(() => walk.Server.Run(world => world.Players.SingleOrDefault()?.Actor is not null), "the reconnect", seconds: 60);
        // The last action's reply is lost, so its lock ends only with its time; one second more
        // makes sure that the next action is not held back.
        walk.StepSeconds(PacketLock<CS_ItemSell>.WAIT_SECONDS + 1);
    }

    /// <summary>
    /// Reads both sides within one server call, so the world does not move on between the
    /// comparisons.
    /// </summary>
    private static void AssertAgreement(Walk walk, string after) => walk.Server.Run(world =>
    {
        var (character, data, account) = (world.Players.Single().Character, walk.Player.CharacterData, UserDataStorage.AccountInfo.Value);
        var (outfit, status, sum) = (character.State<Outfit>(), world.Get<Stats>().Of(character), new StatusCollection());
        // Sums the client's stats afresh into a collection of its own, to be compared with the
        // server's list one by one.
        data.CalcStatus(sum, exceptPetEquipment: false, excludeMoonstoneEquipStats: false);

        Same(character.State<Bag>().Items.OrderBy(item => item.itemSerial).Select(Describe), Items.Select(item => Describe(item.ToInvenItem())));
        // Appending the active preset lets one comparison cover the worn serials and the preset
        // they belong to.
        Same(outfit.Worn().Gear.snArr.Append(outfit.Active), data.Equipments.Items.equiped_serials.Append(PresetHandler.CurrentPresetIndex));
        Same([character.Balance(CurrencyType.Gold), character.Balance(CurrencyType.Opal), character.Profile.Experience],
            [account.GetCurrency(CurrencyType.Gold, 0), account.GetCurrency(CurrencyType.Opal, 0), data.Exp.Value]);
        Same([(int)status.totalAttackPoint, (int)status.totalDefencePoint], [data.TotalAttack, data.TotalDefence]);
        Same(status.statArr, sum.List.Select(stat => stat.Value_Total));

        // One text per item makes a difference readable: twenty potions with serial 7 begin with
        // "7:3000400x20". Both sides pass through it as InvenItem, so a field added here is
        // compared on both.
        static string Describe(InvenItem item) => $"{item.itemSerial}:{item.dwItemIndex}x{item.wStackCnt} {item.isLock} {item.nEpochTimeExpire} L{item.nLv}/{item.i64Exp} +{item.magicEnchantLv} {string.Join('/', item.pOptionIndex)}";

        // The message is built even when all is well, so both sequences are run through more than
        // once and must give the same each time.
        void Same<T>(IEnumerable<T> server, IEnumerable<T> client) =>
            Assert.True(server.SequenceEqual(client), $"After {after}:\nserver {string.Join(", ", server)}\nclient {string.Join(", ", client)}");
    });
}
